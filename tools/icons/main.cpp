#include "avatar/articles/WomensPictures.h"
#include "common/Painting.h"
#include "common/Source.h"
#include "platform/animation/Animations.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/desktop/Window.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/render/Light.h"
#include "platform/render/Material.h"
#include "platform/render/Quality.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Transform.h"

#include <cstdio>
#include <filesystem>
#include <fstream>

// Takes a picture of each article of the catalogue, of each costume, of the faces that players can choose and of the stadiums
// that stand behind menus, and lays it among the sources: icons <shipped folder> <content folder> [part of a name]...

static constexpr int cPixels = 192, cPixelsWhole = 768;			// of a picture
static constexpr int cFine = 4, cFineWhole = 2;						// times as large it is drawn
static constexpr float cBust = 0.5f, cAbove = 0.04f;				// metres, from the top of the hair, and above it in a portrait
static constexpr int cBackWidth = 1440, cBackHeight = 1152, cBackFine = 3;		// coarse pictures look out of focus

namespace
{
	struct Article
	{
		std::string mId, mAsset, mIcon;
		std::vector<std::string> mParts;							// of a costume or portrait, which has no asset of its own
		bool mIsWhole = false;										// from head to foot, and large
		std::string mSkin = "medium";								// of the one who wears it
		std::optional<Color> mDisc = {};							// behind a portrait
		bool mIsOnWoman = false;

		bool pIsBust() const
		{
			return mDisc || std::ranges::any_of(std::array{"hairicons", "beardicons", "eyewearicons", "faceicons", "skinicons"}, [&](const char* inFolder) { return mIcon.starts_with(inFolder); });
		}
	};

	const Source& Member(const Source& inMap, const char* inName)
	{
		if (const Source* found = inMap.Find(inName))
			return *found;
		inMap.Fail(std::string("expected \"") + inName + "\"");
	}

	const char* AssetOn(bool inIsWoman)								{ return inIsWoman ? "femaleAssetId" : "maleAssetId"; }

	/// The bare parts of the body between the clothes.
	const char* ArmsOf(const Source& inTop)
	{
		const std::string cut = Member(inTop, "subcategory").pText();
		return cut == "JerseySS" ? "arms" : cut == "None" ? "arms_bare" : "hands";
	}

	std::vector<Article> Articles(const std::filesystem::path& inContent)
	{
		const Source items = Source::Read(inContent / "data/offline/gameItems.json");
		std::vector<Article> articles;
		const auto add = [&](const Article& inArticle) {
			if (!inArticle.mIsOnWoman || OnWoman(inArticle.mIcon) != inArticle.mIcon)
				articles.push_back(inArticle);
		};
		for (size_t i = 0; i < items.Size(); ++i)
			if (const Source* asset = items[i].Find("maleAssetId"); asset && !asset->pText().empty() && items[i].Find("previewImgId"))		// cards have neither; "none" borrows a face
				for (const bool isOnWoman : {false, true})
					add({.mId = items.Key(i), .mAsset = Member(items[i], AssetOn(isOnWoman)).pText(), .mIcon = items[i].Find("previewImgId")->pText(), .mIsOnWoman = isOnWoman});
		const Source costumes = Member(Source::Read(inContent / "bundles/strikoradata/CostumeData.data.json"), "_Costumes");
		for (size_t i = 0; i < costumes.Size(); ++i)
		{
			const Source& costume = costumes[i];
			const auto itemOf = [&](const char* inPlace) -> const Source& {
				const Source& id = Member(costume, inPlace);
				if (const Source* item = items.Find(id.pText()))
					return *item;
				id.Fail("there is no article \"" + id.pText() + "\"");
			};
			for (const bool isOnWoman : {true, false})
			{
				Article article{.mId = Member(costume, "_CostumeName").pText(), .mIcon = Member(costume, "_CostumeIcon").pText(),
					.mParts = {"eyes", ArmsOf(itemOf("_TopGameItemId"))}, .mIsOnWoman = isOnWoman};
				if (Member(itemOf("_BottomGameItemId"), "type").pText() == "Shorts")
					article.mParts.push_back("knees");
				for (const char* place : {"_TopGameItemId", "_BottomGameItemId", "_SocksGameItemId", "_ShoesGameItemId", "_HeadGearGameItemId"})
					article.mParts.push_back(Member(itemOf(place), AssetOn(isOnWoman)).pText());
				add(article);
				article.mIcon = Member(costume, "_CostumeRewardIcon").pText();
				article.mIsWhole = true;
				add(article);
			}
		}
		const Source portraits = Source::Read(inContent / "data/portraits.json");
		for (size_t i = 0; i < portraits.Size(); ++i)
		{
			const auto text = [&](const char* inName) { return Member(portraits[i], inName).pText(); };
			articles.push_back({text("picture"), "", "avatars/" + text("picture"), {"eyes", "arms", "torso/" + text("shirt"), "hair/" + text("hair")}, false, text("skin"),
				Color::FromHex(static_cast<uint32_t>(std::stoul(text("disc").substr(1), nullptr, 16))), portraits[i].Find("isWoman") != nullptr});
		}
		return articles;
	}

	/// With his hands on his hips. What is put below him moves with him.
	SceneObject& ProudOne()
	{
		SceneObject& figure = SceneObject::Copy(Assets::Find("figures/Kicker").As<Template>()->pRoot());
		for (const Ref<SkinnedRenderer>& own : figure.AllBelow<SkinnedRenderer>(true))
			own->pEnabled(false);
		const Ref<ClipPlayer> moves = figure.Get<ClipPlayer>();
		moves->Stop();
		ClipState* pose = (*moves)["Idle3"];
		pose->pEnabled(true);
		moves->Sample();
		pose->pEnabled(false);
		return figure;
	}

	/// The template itself; skin and hair are shown on a bust.
	SceneObject& Build(const Article& inArticle)
	{
		const Asset asset = Assets::Find(inArticle.mAsset);
		const auto* source = asset ? asset.As<Template>() : nullptr;
		const bool isBeard = inArticle.mIcon.starts_with("beardicons"), isEyewear = inArticle.mIcon.starts_with("eyewearicons");
		const bool isHair = isEyewear || inArticle.mIcon.starts_with("hairicons");
		if (source && !isHair)
			return SceneObject::Copy(source->pRoot());
		SceneObject& head = inArticle.mIsWhole ? ProudOne() : SceneObject::Create("Head");
		const auto add = [&](const char* inMesh, const Asset& inMaterial) {
			auto& renderer = SceneObject::Create(inMesh, head).Add<SkinnedRenderer>();
			renderer.pMesh(Assets::Find(std::string("figures/") + inMesh));
			renderer.SetMaterial(inMaterial);
		};
		for (const std::string& part : inArticle.mParts)
			if (part.find('/') != std::string::npos)
				SceneObject::Copy(Assets::Find(part).As<Template>()->pRoot(), head);
			else
				add((part + "_mesh").c_str(), Assets::Find(part == "eyes" ? "figures/eyes" : "skin/" + inArticle.mSkin + "_body"));
		const char* face = inArticle.mIsOnWoman ? "head_female_mesh" : "head_mesh";
		if (!inArticle.mParts.empty())
		{
			add(face, Assets::Find("skin/" + inArticle.mSkin + "_head"));
			return head;
		}
		const std::string skin = isHair || isBeard ? "skin/medium" : inArticle.mAsset.substr(0, inArticle.mAsset.rfind('_'));
		add(face, Assets::Find(skin + "_head"));
		if (isBeard)
			head.Below<SkinnedRenderer>()->OwnMaterial()->Set("_Tattoo5Texture", AssetOf<Texture>(asset));
		add("eyes_mesh", Assets::Find("figures/eyes"));
		if (isHair)
			SceneObject::Copy(source->pRoot(), head);
		if (isBeard || isEyewear || inArticle.mIcon.starts_with("faceicons"))
			SceneObject::Copy(Assets::Find(inArticle.mIsOnWoman ? "hair/hair_long_brown" : "hair/hair_short").As<Template>()->pRoot(), head);
		add("arms_mesh", Assets::Find(skin + "_body"));
		SceneObject::Copy(Assets::Find("torso/shirt_home").As<Template>()->pRoot(), head);
		return head;
	}

	/// Fills the picture with the object, seen a little from the side and from above.
	Camera& Film(SceneObject& inObject, const Article& inArticle)
	{
		const bool isBust = inArticle.pIsBust(), isWhole = inArticle.mIsWhole;
		Bounds bounds;
		for (const Ref<Renderer>& renderer : inObject.AllBelow<Renderer>(true))
			if (renderer->pRuns())
				bounds.Add(renderer->pBounds());
		if (!isWhole && !inArticle.mParts.empty())
			bounds.mMin.y = Blend(bounds.mMin.y, bounds.mMax.y, 0.64f);
		if (inArticle.mDisc)
			bounds.mMax.y += cAbove;
		if (isBust)
			bounds.mMin.y = bounds.mMax.y - cBust;
		const bool isBall = static_cast<bool>(inObject.Below<MeshRenderer>(true));
		const Quat look = Quat::FromEuler(isBall ? 12.0f : 8.0f, isBall ? 0.0f : isWhole ? 172.0f : 205.0f, 0.0f);	// figures look along +z
		SceneObject& eye = SceneObject::Create("Camera");
		eye.pTag("MainCamera");
		eye.pTransform().pRotation(look);
		eye.pTransform().pPosition(bounds.Centre() - look * Vec3{0.0f, 0.0f, 3.0f});
		Camera& camera = eye.Add<Camera>();
		const Vec3 half = bounds.HalfSize();
		camera.pFlatHeight(2.05f * (isBust ? half.y * 1.04f : std::max({half.y * 1.04f, half.x * 1.12f, half.z * 0.7f})));
		camera.pClear(ClearMode::Color);
		SceneObject& sun = SceneObject::Create("Sun");
		sun.pTransform().pRotation(look * Quat::FromEuler(38.0f, 30.0f, 0.0f));
		sun.Add<Light>();
		return camera;
	}

	/// Shoulders end in an arc, not at the picture's edges. A portrait fills a disc.
	void RoundOff(Painting& ioBust, std::optional<Color> inDisc)
	{
		const float radius = static_cast<float>(ioBust.pWidth()) / 2.0f;
		ioBust.Paint([&](Vec2 p, Color inColor) {
			if (inDisc)
				inColor = {Blend(inDisc->r, inColor.r, inColor.a), Blend(inDisc->g, inColor.g, inColor.a), Blend(inDisc->b, inColor.b, inColor.a), 1.0f};
			inColor.a *= !inDisc && p.y > radius ? 1.0f : Clamp01(radius - Distance(p, Vec2{radius, radius}));
			return inColor;
		});
	}

	/// Nobody sees the difference, and the file is a third smaller.
	Color Coarse(Color inColor)
	{
		constexpr float cShades = 63.0f;
		const auto round = [](float inPart) { return std::round(Clamp01(inPart) * cShades) / cShades; };
		return {round(inColor.r), round(inColor.g), round(inColor.b), inColor.a};
	}

	/// An engine with all content and a window of its own.
	class Studio
	{
	public:
		Studio(const std::filesystem::path& inShipped, int inWidth, int inHeight)
		{
			Log::AddListener([](const std::string& inText, LogKind) { std::fprintf(stderr, "%s\n", inText.c_str()); });
			Clock::UseVirtual({});
			mWindow = Window::Open("Icons", inWidth, inHeight);
			if (!mWindow)
				throw std::runtime_error("there is no screen");
			Scenes::Install();
			SceneFiles::Install();
			Graphics::Install();
			Animations::Install();
			Graphics::StartInWindow(mWindow->pNative());
			Files::SetFolder(Place::Shipped, inShipped.string());
			for (const FilePath& file : Files::List(FilePath(Place::Shipped, "Data")))
				if (const std::string name = file.pName().substr(5); name.find('.') == std::string::npos && name != "Data_Android")
					mBundles.push_back(Bundle::Open(name, file));
		}
		~Studio()													{ mBundles.clear(); Engine::Reset(); }

	private:
		std::unique_ptr<Window> mWindow;
		std::vector<std::shared_ptr<Bundle>> mBundles;
	};

	void Write(const Painting& inPicture, const std::filesystem::path& inFile)
	{
		std::filesystem::create_directories(inFile.parent_path());
		const Bytes png = inPicture.ToPng();
		std::ofstream(inFile, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
	}

	/// Its crowd wears what the player wears at first.
	void DressCrowd(const SceneObject& inStadium)
	{
		const AssetOf<Material> shirt = Assets::Find("torso/shirt_home").As<Template>()->pRoot().Below<Renderer>(true)->Materials().front();
		for (const Ref<Renderer>& renderer : inStadium.AllBelow<Renderer>(true))
			for (const AssetOf<Material>& fans : renderer->Materials())
				for (const auto& [own, from] : {std::pair{"_HeroColor", "_FanColor1"}, {"_Color1", "_FanColor2"}, {"_Color2", "_FanColor3"}, {"_Color3", "_FanColor4"}, {"_Color4", "_FanColor5"}})
					if (fans->Has(own))
						fans.Get()->Set(own, shirt->GetColor(from));
	}

	/// What the menu's camera would see if its figure stood on the pitch.
	Painting PhotoOfStadium(const char* inTemplate)
	{
		for (const char* part : {inTemplate, "match/GoalFrame"})
			DressCrowd(SceneObject::Copy(Assets::Find(part).As<Template>()->pRoot()));
		SceneObject& eye = SceneObject::Create("Camera");
		eye.pTag("MainCamera");
		eye.pTransform().pPosition({0.0f, 1.15f, -24.0f});
		eye.pTransform().pRotation(Quat::FromEuler(1.2f, 0.0f, 0.0f));
		eye.Add<Camera>().pFieldOfView(41.0f);
		Quality::pLevel(4);
		Graphics::pDrawsFrames(false);
		Engine::Advance(90);										// the crowd has taken its seats
		const AssetOf<Texture> screen = Graphics::ReadScreen();
		Painting picture(cBackWidth, cBackHeight);
		picture.Paint([&](Vec2 p, Color) { return screen->At(static_cast<int>(p.x), static_cast<int>(p.y)); });
		return picture;
	}

	/// The goal with its surroundings, for a card of this shape.
	Painting Cut(const Painting& inPhoto, float inHeightOfWidth)
	{
		constexpr int cWidth = cBackWidth * 9 / 10, cGoal = cBackHeight * 54 / 100;		// its middle, from below
		const int height = static_cast<int>(inHeightOfWidth * cWidth);
		Painting cut(cWidth, height);
		cut.Paint([&](Vec2 p, Color) { return inPhoto.At((cBackWidth - cWidth) / 2 + static_cast<int>(p.x), cGoal - height * 2 / 5 + static_cast<int>(p.y)); });
		return cut.Shrunk(2);
	}

	/// Its middle, for somebody who stands.
	Painting Upright(const Painting& inPicture)
	{
		Painting upright(inPicture.pWidth() * 5 / 8, inPicture.pHeight());
		const int left = (inPicture.pWidth() - upright.pWidth()) / 2;
		upright.Paint([&](Vec2 p, Color) { return inPicture.At(left + static_cast<int>(p.x), static_cast<int>(p.y)); });
		return upright;
	}

	Painting Photo(Camera& inCamera, Color inBackground)
	{
		inCamera.pClearColor(inBackground);
		Engine::Advance(3);
		const AssetOf<Texture> screen = Graphics::ReadScreen();
		Painting picture(screen->pWidth(), screen->pHeight());
		picture.Paint([&](Vec2 p, Color) { return screen->At(static_cast<int>(p.x), static_cast<int>(p.y)); });
		return picture;
	}

	void TakeAll(Arguments& ioArguments, const std::filesystem::path& inShipped, const std::filesystem::path& inContent)
	{
		if (!std::filesystem::exists(inShipped / "Data"))
			throw std::runtime_error(inShipped.string() + " holds no content of the game");
		const std::vector<Article> articles = Articles(inContent);
		struct Stadium { const char *mName, *mTemplate, *mCity; };	// without a city it is no arena either: only results show it
		for (const Stadium& stadium : {Stadium{"National", "national/National", "Paris"}, {"Street", "street/Street", "Rio"}, {"CityPlayground", "cityplayground/CityPlayground", "New York"},
									   {"OverSea", "oversea/OverSea", nullptr}, {"SnowCliff", "snowcliff/SnowCliff", nullptr}})
			if (ioArguments.Wants(stadium.mName))
			{
				const Studio studio(inShipped, cBackWidth, cBackHeight);
				const Painting photo = PhotoOfStadium(stadium.mTemplate), picture = photo.Shrunk(cBackFine);
				const auto file = [&](const char* inBundle, const std::string& inName) { return inContent / "bundles" / inBundle / (inName + ".png"); };
				Write(picture, file("stagebackgrounds", stadium.mName));
				if (!stadium.mCity)
					continue;
				Write(picture.Shrunk(8), file("stagebackgrounds", std::string(stadium.mName) + "_Blurred"));
				Write(Cut(photo, 0.2f), file("tierimages", stadium.mName));
				Write(Cut(photo, 0.377f), file("stageselection", stadium.mCity));
			}
		for (const Article& article : articles)
		{
			if (!ioArguments.Wants(article.mId))
				continue;
			const int fine = article.mIsWhole ? cFineWhole : cFine, window = fine * (article.mIsWhole ? cPixelsWhole : cPixels);
			const Studio studio(inShipped, window, window);
			Quality::pLevel(1);
			SceneObject& object = Build(article);
			Engine::Advance();
			Camera& camera = Film(object, article);
			Painting icon = Photo(camera, {0.0f, 0.0f, 0.0f, 1.0f});
			const Painting onWhite = Photo(camera, {1.0f, 1.0f, 1.0f, 1.0f});
			icon.Paint([&](Vec2 p, Color inOnBlack) {			// what the background changes is not part of the article
				const Color& white = onWhite.At(static_cast<int>(p.x), static_cast<int>(p.y));
				const float alpha = Clamp01(1.0f - (white.g - inOnBlack.g));
				return alpha < 0.004f ? Color{0.0f, 0.0f, 0.0f, 0.0f} : Color{inOnBlack.r / alpha, inOnBlack.g / alpha, inOnBlack.b / alpha, alpha};
			});
			if (article.pIsBust())
				RoundOff(icon, article.mDisc);
			icon = article.mIsWhole ? Upright(icon.Shrunk(fine)) : icon.Shrunk(fine);
			icon.SpreadColors(4);

			icon.Paint([](Vec2, Color inColor) { return Coarse(inColor); });
			Write(icon, inContent / "bundles" / ((article.mIsOnWoman ? OnWoman(article.mIcon) : article.mIcon) + ".png"));
		}
	}
}

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	const auto shipped = arguments.Next(), content = arguments.Next();
	if (!content)
	{
		std::fprintf(stderr, "usage: %s <shipped folder> <content folder> [part of an id, costume, face or stadium]...\n", inArguments[0]);
		return 2;
	}
	try { TakeAll(arguments, std::filesystem::absolute(*shipped), *content); }
	catch (const std::exception& error)
	{
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
	return arguments.AllKnown() ? 0 : 1;
}
