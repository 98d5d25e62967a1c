#include "platform/render/card/ShaderPrograms.h"

#include "platform/core/Service.h"

#include <array>

#define SHADER(name) extern "C" const unsigned char cShader##name[], cShader##name##End[];
SHADER(Lit) SHADER(LitSeeThrough) SHADER(LitPicture) SHADER(Skin) SHADER(Crowd) SHADER(Plain) SHADER(Flat) SHADER(TwoPictures) SHADER(Air) SHADER(Sky)
#undef SHADER

std::span<const unsigned char> ShaderPrograms::Bytes(ShaderFile inFile)
{
#define SHADER(name) case ShaderFile::name: return {cShader##name, cShader##name##End};
	switch (inFile)
	{
	SHADER(Lit) SHADER(LitSeeThrough) SHADER(LitPicture) SHADER(Skin) SHADER(Crowd) SHADER(Plain) SHADER(Flat) SHADER(TwoPictures) SHADER(Air) SHADER(Sky)
	default: return {};
	}
#undef SHADER
}

namespace
{
	/// They end with the drawing: the library wants every material gone before.
	struct Programs
	{
		std::array<filament::Material*, static_cast<size_t>(ShaderFile::Count)> mMaterials{};
		uint32_t mRun = 0;
	};
}

filament::Material* ShaderPrograms::Get(ShaderFile inFile)
{
	Programs& programs = State<Programs>();
	if (programs.mRun != Card::pRun())
		programs = {{}, Card::pRun()};
	filament::Material*& material = programs.mMaterials[static_cast<size_t>(inFile)];
	if (!material)
	{
		const auto bytes = Bytes(inFile);
		material = filament::Material::Builder().package(bytes.data(), bytes.size()).build(*Card::pEngine());
	}
	return material;
}
