#include "platform/render/Material.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/render/AllOf.h"
#include "platform/render/Shaders.h"
#include "platform/render/card/MaterialOnCard.h"

#include <map>

namespace
{
	struct StandardMaterials
	{
		std::map<std::string, AssetOf<Material>> mByShader;
	};
}

AssetOf<Material> Material::Create(const std::string& inShader, std::string inName)
{
	return Asset(inName, AssetKind::Material, std::make_shared<Material>(inShader, inName));
}

AssetOf<Material> Material::Standard(const std::string& inShader)
{
	AssetOf<Material>& material = State<StandardMaterials>().mByShader[inShader];
	return material ? material : material = Create(inShader, inShader);
}

Material::Material(const std::string& inShader, std::string inName) : mName(std::move(inName)), mShader(nullptr)
{
	AllOf<Material>::Add(this);
	pShader(inShader);
}

Material::~Material()
{
	AllOf<Material>::Remove(this);
}

std::string Material::pShader() const
{
	return std::string(mShader->mName);
}

void Material::pShader(const std::string& inShader)
{
	const ShaderInfo* shader = Shaders::Find(inShader);
	const bool known = shader != nullptr;
	if (!known)
	{
		Log::Error("The material \"" + mName + "\" wants the unknown shader \"" + inShader + "\"");
		shader = Shaders::Find("Unlit");
	}
	if (shader == mShader)
		return;

	std::vector<Property> properties(shader->mProperties.size());
	for (size_t i = 0; i < properties.size(); ++i)
	{
		const int old = mShader ? mShader->Find(shader->mProperties[i].mName) : -1;
		properties[i] = old >= 0 ? mProperties[static_cast<size_t>(old)] : Property{shader->mProperties[i].mStart, {}};
	}
	mProperties = std::move(properties);
	mShader = shader;
	++mVersion;
	if (!known)
		pColor({1.0f, 0.0f, 1.0f, 1.0f});
}

const Material::Property* Material::Find(std::string_view inProperty) const
{
	const int index = mShader->Find(inProperty);
	return index >= 0 ? &mProperties[static_cast<size_t>(index)] : nullptr;
}

bool Material::Has(std::string_view inProperty) const
{
	return mShader->Find(inProperty) >= 0;
}

void Material::Set(std::string_view inProperty, Vec4 inValue)
{
	const int index = mShader->Find(inProperty);
	if (index < 0 || mProperties[static_cast<size_t>(index)].mValue == inValue)
		return;
	mProperties[static_cast<size_t>(index)].mValue = inValue;
	++mVersion;
}

void Material::Set(std::string_view inProperty, float inValue)	{ Set(inProperty, Vec4{inValue, 0.0f, 0.0f, 0.0f}); }
void Material::Set(std::string_view inProperty, Color inValue)	{ Set(inProperty, Vec4{inValue.r, inValue.g, inValue.b, inValue.a}); }

void Material::Set(std::string_view inProperty, AssetOf<Texture> inTexture)
{
	const int index = mShader->Find(inProperty);
	if (index < 0)
		return;
	mProperties[static_cast<size_t>(index)].mTexture = std::move(inTexture);
	++mVersion;
}

float Material::GetFloat(std::string_view inProperty) const
{
	const Property* property = Find(inProperty);
	return property ? property->mValue.x : 0.0f;
}

Vec4 Material::GetVector(std::string_view inProperty) const
{
	const Property* property = Find(inProperty);
	return property ? property->mValue : Vec4{};
}

Color Material::GetColor(std::string_view inProperty) const
{
	const Property* property = Find(inProperty);
	return property ? Color{property->mValue.x, property->mValue.y, property->mValue.z, property->mValue.w} : Color{};
}

AssetOf<Texture> Material::GetTexture(std::string_view inProperty) const
{
	const Property* property = Find(inProperty);
	return property ? property->mTexture : AssetOf<Texture>();
}

void Material::CopyFrom(const Material& inOther)
{
	mShader = inOther.mShader;
	mProperties = inOther.mProperties;
	mMainOffset = inOther.mMainOffset;
	mMainScale = inOther.mMainScale;
	++mVersion;
}

AssetOf<Material> Material::Copy(std::string inName) const
{
	const auto copy = std::make_shared<Material>(std::string(mShader->mName), inName);
	copy->CopyFrom(*this);
	return Asset(std::move(inName), AssetKind::Material, copy);
}

void Material::DecodeAhead() const
{
	for (const Property& property : mProperties)
		if (Texture* texture = property.mTexture.Get())
			texture->DecodeAhead();
}

const std::shared_ptr<MaterialOnCard>& Material::OnCard()
{
	if (!mOnCard)
		mOnCard = std::make_shared<MaterialOnCard>();
	return mOnCard;
}
