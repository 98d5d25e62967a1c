#include "devtools/MemDump.h"

#include "framework/assets/AssetUtilities.h"
#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/MobileUtilities.h"
#include "platform/animation/ClipData.h"
#include "platform/audio/SoundClip.h"
#include "platform/core/Time.h"
#include "platform/data/LoadedAssets.h"
#include "platform/render/AllOf.h"
#include "platform/render/Mesh.h"
#include "platform/render/Shaders.h"

#include <malloc.h>

namespace
{
	struct Report
	{
		bool mSortBySize = true;
		std::unique_ptr<TextWriter> fOut;
		std::vector<MemDumpData> mTextures, mMeshes, mAudioClip, mMaterials, mAnimationClips;
	};

	void Line(std::string_view inText)								{ State<Report>().fOut->Line(inText); }
	void Rule()														{ Line(std::string(63, '-')); }

	MemDumpData Describe(const Texture& inTexture)
	{
		return {inTexture.pName(), Format("{0}x{1} ({2})", inTexture.pWidth(), inTexture.pHeight(), inTexture.pFormat()), AssetUtilities::CalculateTextureSizeBytes(&inTexture), {}};
	}
	MemDumpData Describe(const Mesh& inMesh)						{ return {inMesh.pName(), {}, static_cast<int64_t>(inMesh.pMemory()), {}}; }
	MemDumpData Describe(const Material& inMaterial)
	{
		const AssetOf<Texture> texture = inMaterial.pMainTexture();
		return {inMaterial.pName(), inMaterial.pShader() + (texture ? ", Texture : " + texture->pName() : ""), static_cast<int64_t>(sizeof(Material) + inMaterial.pShaderInfo().mProperties.size() * (sizeof(Vec4) + sizeof(AssetOf<Texture>))), {}};
	}

	template <class T> constexpr AssetKind cKind = AssetKind::Sound;
	template <> constexpr AssetKind cKind<ClipData> = AssetKind::Clip;
}

bool& MemDump::mSortBySize()										{ return State<Report>().mSortBySize; }

std::string MemDump::GetFormattedSize(int64_t inSize)
{
	constexpr int64_t cKilo = 1024, cMega = cKilo * cKilo;
	const auto text = [&](int64_t inUnit, const char* inName) { return ToText(static_cast<double>(inSize) / static_cast<double>(inUnit), "0.00") + inName; };
	return inSize < cKilo ? text(1, " Bytes") : inSize < cMega ? text(cKilo, " KB") : text(cMega, " MB");
}

template <class T>
int64_t MemDump::Enlist(std::vector<MemDumpData>& outData)
{
	outData.clear();
	if constexpr (requires(const T& t) { Describe(t); })
		for (const T* asset : AllOf<T>::Get())
			outData.push_back(Describe(*asset));
	else
		for (const Asset& asset : Assets::Loaded(cKind<T>))			// they don't know their names themselves
			outData.push_back({asset.pName(), {}, static_cast<int64_t>(asset.Load()->pMemory()), {}});
	int64_t total = 0;
	for (const MemDumpData& data : outData)
		total += data._Size;
	return total;
}

std::string MemDump::WriteToFile(const std::string& inIdentifier)
{
	const FilePath path(Place::Persistent, "MemDump_" + ResourceManager::pCurrentScene() + inIdentifier + ".txt");
	Report& report = State<Report>();
	report.fOut = std::make_unique<TextWriter>(path);

	Line("Platform : " + EnumName(PlatformUtilities::GetCurrentPlatform()));
	Line("Time : " + ToText(Clock::pLocal()));
	Line("");
	Rule();
	int64_t all = 0;
	const auto total = [&](const char* inTag, int64_t inSize) {
		Line(std::string("Total Memory of all ") + inTag + " : " + GetFormattedSize(inSize));
		all += inSize;
	};
	total("Textures", Enlist<Texture>(report.mTextures));
	total("AudioClip", Enlist<SoundClip>(report.mAudioClip));
	total("Meshes", Enlist<Mesh>(report.mMeshes));
	total("Materials", Enlist<Material>(report.mMaterials));
	total("AnimationClips", Enlist<ClipData>(report.mAnimationClips));
	Rule();
	const struct mallinfo2 heap = mallinfo2();						// what the system has given: in many pieces, and whole large ones
	const auto reserved = static_cast<int64_t>(heap.arena + heap.hblkhd), unused = static_cast<int64_t>(heap.fordblks);
	Line("Used Heap Size : " + GetFormattedSize(reserved - unused));
	Line("Ruvo Used Size : " + GetFormattedSize(MobileUtilities::GetGCMemory()));
	Line("Total Reserved Size : " + GetFormattedSize(reserved));
	Line("Total Unused Size : " + GetFormattedSize(unused));
	Rule();
	Line("Total Memory of all Assets in Memory : " + GetFormattedSize(all));

	Dump("Textures", report.mTextures);
	Dump("Meshes", report.mMeshes);
	Dump("AudioClip", report.mAudioClip);
	Dump("Materials", report.mMaterials);
	Dump("AnimationClips", report.mAnimationClips);
	DumpResources();
	report.fOut = nullptr;
	Log::Info("Memory usage dumped to : " + path.pFull());
	return path.pFull();
}

void MemDump::Dump(std::string_view inTag, std::vector<MemDumpData>& ioData)
{
	std::ranges::stable_sort(ioData, mSortBySize() ? &SortBySize : &SortByName);
	const std::string border(54, '=');
	Line("\n\n" + border + "\n" + border);
	Line(Format("Total {0} : {1}", inTag, ioData.size()));
	int64_t total = 0;
	for (const MemDumpData& data : ioData)
	{
		Line(Format("{0,-35}{1,25} : {2,20:F}", data._Name, data._Info, Utilities::FormatBytes(data._Size)));
		total += data._Size;
	}
	Line(std::string(54, '-'));
	Line(Format("Total {0} Memory :  : {1}", inTag, Utilities::FormatBytes(total)));
}

void MemDump::DumpResources()
{
	ResourceManager::Dump(*State<Report>().fOut);
}
