/*
 * Turns a material into a filament material instance ready to draw with, and sends it only the
 * parameters that differ from what it last got. A material has two uses, one for surfaces and one
 * for things in the air, each with its own instance and record of what was sent. The program is
 * chosen first, because a change of program discards both instance and record. Lamps come from the
 * caller with a version of their own, apart from the material's.
 */
#include "platform/render/card/MaterialOnCard.h"

#include "platform/core/Time.h"
#include "platform/render/Material.h"
#include "platform/render/card/ShaderPrograms.h"
#include "platform/render/card/TextureOnCard.h"

using filament::math::float4;

static ShaderFile ProgramFor(const Material& inMaterial, bool inInAir)
{
	const ShaderFile file = inMaterial.pShaderInfo().mFile;
	if (inInAir)
		return ShaderFile::Air;
	// A material without _Trans, or with 1 or more, keeps the solid program; 0.4 picks the
	// see-through one. The value is read on each call, so a fade can swap programs on its way.
	if (file == ShaderFile::Lit && inMaterial.Has("_Trans") && inMaterial.GetFloat("_Trans") < 1.0f)
		return ShaderFile::LitSeeThrough;
	return file;
}

static bool IsLit(ShaderFile inFile)
{
	return inFile == ShaderFile::Lit || inFile == ShaderFile::LitSeeThrough || inFile == ShaderFile::LitPicture || inFile == ShaderFile::Skin;
}

filament::MaterialInstance* MaterialOnCard::Prepare(Material& inMaterial, bool inInAir, const LampList& inLamps)
{
	Use& use = mUses[inInAir];
	const ShaderFile program = ProgramFor(inMaterial, inInAir);
	if (!use.mInstance || use.mProgram != program)
	{
		// Resets the versions to 0 and the textures to null, so nothing sent to the old instance
		// counts as known to the new one.
		use = {};
		use.mInstance = ShaderPrograms::Get(program)->createInstance();
		use.mProgram = program;
		if (program == ShaderFile::Flat || program == ShaderFile::Air)	// what not every shader of this program has
		{
			use.mInstance->setParameter("tint", float4(1.0f));
			use.mInstance->setParameter("saturation", 1.0f);
			use.mInstance->setParameter("glow", inMaterial.pShaderInfo().mGlows ? 0.65f : 0.0f);
			use.mInstance->setParameter("paint", inMaterial.pShaderInfo().mIsPrint ? 0.0f : 1.0f);
		}
	}

	const auto& properties = inMaterial.pShaderInfo().mProperties;
	const bool changed = use.mVersion != inMaterial.pVersion();
	use.mVersion = inMaterial.pVersion();
	size_t texture = 0;
	for (size_t i = 0; i < properties.size(); ++i)
	{
		const ShaderInfo::Property& property = properties[i];
		const bool isTexture = property.mKind == ShaderInfo::Kind::Texture;
		// Filament does not accept a parameter its material lacks. Skipped textures take no slot,
		// so the limit of four counts only those the program has.
		if (!property.mParameter || !use.mInstance->getMaterial()->hasParameter(property.mParameter))
			continue;
		if (isTexture)
		{
			Texture* source = inMaterial.TextureAt(i);
			if (!source)
				source = (property.mName == "_MainTex" ? Texture::White() : Texture::Clear()).Get();
			// Textures are compared on each call, whatever the material's version says, since the
			// object on the card or the sampler can differ without it.
			const filament::Texture* onCard = source->OnCard()->Prepare(*source);
			const filament::TextureSampler sampler = TextureOnCard::Sampler(*source);
			if (use.mTextures[texture] != onCard || use.mSamplers[texture] != sampler.getSamplerParams().u)
				use.mInstance->setParameter(property.mParameter, onCard, sampler);
			use.mTextures[texture] = onCard;
			use.mSamplers[texture] = sampler.getSamplerParams().u;
			++texture;
		}
		else if (changed)
		{
			const Vec4 value = inMaterial.ValueAt(i);
			if (property.mKind == ShaderInfo::Kind::Number)
				use.mInstance->setParameter(property.mParameter, value.x);
			else
				use.mInstance->setParameter(property.mParameter, float4{value.x, value.y, value.z, value.w});
		}
	}
	if (changed)
	{
		const Vec2 scale = inMaterial.pMainScale(), offset = inMaterial.pMainOffset();
		use.mInstance->setParameter("mainPlace", float4{scale.x, scale.y, offset.x, offset.y});
	}
	if (IsLit(program) && use.mLampVersion != inLamps.mVersion)
	{
		use.mLampVersion = inLamps.mVersion;
		use.mInstance->setParameter("lampPlaces", inLamps.mPlaces.data(), inLamps.mPlaces.size());
		use.mInstance->setParameter("lampColors", inLamps.mColors.data(), inLamps.mColors.size());
		use.mInstance->setParameter("lampDirections", inLamps.mDirections.data(), inLamps.mDirections.size());
		use.mInstance->setParameter("lampCount", inLamps.mCount);
		use.mInstance->setParameter("sunShadow", inLamps.mSunShadow);
	}
	// Wrapped each hour so that the float keeps its fine steps: 3725 seconds are sent as 125.
	if (program == ShaderFile::Crowd)
		use.mInstance->setParameter("time", static_cast<float>(std::fmod(Time::pGameExact(), 3600.0)));
	return use.mInstance.Get();
}
