/*
 * Turns the JSON text of a material into a Material. The shader comes first, because its list of
 * properties decides how the value of each key is read. Settings of the main texture wait until
 * all keys are through, since only then is that texture known.
 */
#include "platform/render/MaterialReader.h"

#include "platform/data/Json.h"
#include "platform/render/Shaders.h"

std::shared_ptr<Material> ReadMaterial(const std::string& inName, const Bytes& inBytes)
{
	const std::string_view text(reinterpret_cast<const char*>(inBytes.data()), inBytes.size());
	const Value data = Json::Parse(text, inName);
	ReadContext context;
	context.mFile = inName;
	context.mText = text;
	// The third argument gives both the type to read and the value to start from.
	const auto read = [&](const std::string& inKey, const Value& inValue, auto inField) {
		context.mPath = inKey;
		ReadValue(inValue, cFieldType<decltype(inField)>, &inField, context);
		return inField;
	};

	const auto material = std::make_shared<Material>(data["shader"].AsText(), inName);
	for (const auto& [key, value] : data.GetMap())
	{
		const int index = material->pShaderInfo().Find(key);
		if (index >= 0)
			switch (material->pShaderInfo().mProperties[static_cast<size_t>(index)].mKind)
			{
			case ShaderInfo::Kind::Number:	material->Set(key, read(key, value, 0.0f)); break;
			case ShaderInfo::Kind::Vector:	material->Set(key, read(key, value, Vec4())); break;
			case ShaderInfo::Kind::Colour:	material->Set(key, read(key, value, Color())); break;
			case ShaderInfo::Kind::Texture:	material->Set(key, read(key, value, AssetOf<Texture>())); break;
			}
		else if (key == "scale")
			material->pMainScale(read(key, value, Vec2{1.0f, 1.0f}));
		else if (key == "offset")
			material->pMainOffset(read(key, value, Vec2()));
		else if (key == "repeat" || key == "sharpness")				// of the main texture, when it is there
			continue;
		else if (key != "shader")
			context.Report("the shader \"" + material->pShader() + "\" has no such property", key, key, "Material");
	}
	// This changes the texture itself, so other materials that hold the same one are affected too.
	// Without "sharpness" the texture keeps its own, and a false "repeat" leaves the wrap alone.
	if (Texture* texture = material->pMainTexture().Get())
	{
		if (data["repeat"].AsBool())
			texture->pWrap(TextureWrap::Repeat);
		texture->pSharpness(static_cast<int>(data["sharpness"].AsWhole(texture->pSharpness())));
	}
	return material;
}
