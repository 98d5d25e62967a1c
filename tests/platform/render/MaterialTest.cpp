#include "platform/render/RenderTest.h"
#include "platform/render/MaterialReader.h"
#include "platform/render/Renderer.h"

using MaterialTest = RenderTest;

TEST_F(MaterialTest, APrivateCopyChangesAlone)
{
	const AssetOf<Material> leather = Material::Create("Lit/Ball", "Leather");
	auto& first = SceneObject::Create("First").Add<MeshRenderer>();
	auto& second = SceneObject::Create("Second").Add<MeshRenderer>();
	first.SetMaterial(leather);
	second.SetMaterial(leather);

	first.OwnMaterial()->Set("_Trans", 0.25f);
	EXPECT_EQ(first.OwnMaterial()->pName(), "Leather (Instance)");
	EXPECT_EQ(first.SharedMaterials().front()->GetFloat("_Trans"), 0.25f);
	EXPECT_EQ(second.SharedMaterials().front()->GetFloat("_Trans"), 1.0f);

	leather->Set("_Trans", 0.5f);
	EXPECT_EQ(first.OwnMaterial()->GetFloat("_Trans"), 0.25f);
	EXPECT_EQ(second.SharedMaterials().front()->GetFloat("_Trans"), 0.5f);
}

TEST_F(MaterialTest, UnknownPropertiesAreNothingAndUnknownShadersAreLoud)
{
	const AssetOf<Material> skin = Material::Create("Lit/Skin", "Face");
	EXPECT_TRUE(skin->Has("_PosScale5"));
	EXPECT_FALSE(skin->Has("_Trans"));
	skin->Set("_Trans", 0.5f);
	EXPECT_EQ(skin->GetFloat("_Trans"), 0.0f);

	const int errors = Log::pErrors();
	EXPECT_EQ(Material::Create("Lit/Marble", "Statue")->pColor(), (Color{1.0f, 0.0f, 1.0f, 1.0f}));
	EXPECT_EQ(Log::pErrors(), errors + 1);
}

TEST_F(MaterialTest, IsReadFromItsText)
{
	const std::string text = R"({"shader": "Lit/Ball", "_Trans": 0.5, "_Color": "#FF0000", "scale": [4, 2], "_Shine": 1})";
	const int errors = Log::pErrors();
	const auto material = ReadMaterial("balls/red", Bytes(text.begin(), text.end()));
	EXPECT_EQ(Log::pErrors(), errors + 1);							// "_Shine"
	EXPECT_EQ(material->pShader(), "Lit/Ball");
	EXPECT_EQ(material->GetFloat("_Trans"), 0.5f);
	EXPECT_EQ(material->pColor(), (Color{1.0f, 0.0f, 0.0f, 1.0f}));
	EXPECT_EQ(material->pMainScale(), (Vec2{4.0f, 2.0f}));
}

TEST_F(MaterialTest, PicturesKeepTheirPixelsThroughAFile)
{
	const AssetOf<Texture> picture = Texture::Create("Flag", 3, 2);
	picture->Set(0, 0, {1.0f, 0.0f, 0.0f, 1.0f});
	picture->Set(2, 1, {0.0f, 0.0f, 1.0f, 0.5f});
	Bytes png = picture->ToPng();

	const AssetOf<Texture> read = Texture::FromBytes("Flag", png);
	EXPECT_EQ(read->pSize(), (Vec2{3.0f, 2.0f}));
	EXPECT_EQ(read->At(0, 0), (Color{1.0f, 0.0f, 0.0f, 1.0f}));
	EXPECT_NEAR(read->At(2, 1).a, 0.5f, 0.01f);
	EXPECT_EQ(read->At(2, 1).b, 1.0f);

	const int errors = Log::pErrors();
	png.resize(png.size() / 2);										// the size can be read, the pixels can't
	const AssetOf<Texture> torn = Texture::FromBytes("Torn", png);
	const AssetOf<Texture> none = Texture::FromBytes("None", {1, 2, 3});
	for (const AssetOf<Texture>& broken : {torn, none})
		EXPECT_EQ(broken->At(0, 0), (Color{1.0f, 0.0f, 1.0f, 1.0f}));
	EXPECT_EQ(Log::pErrors(), errors + 2);
}
