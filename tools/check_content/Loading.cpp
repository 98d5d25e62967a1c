#include "check_content/Checks.h"

#include "avatar/articles/WomensPictures.h"
#include "common/Source.h"
#include "platform/scene/SceneFile.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

static std::string PathOf(const std::string& inBundle, const SourceFile& inAsset)
{
	return inBundle == SourceTree::cBuiltin ? inAsset.mName : inBundle + "/" + inAsset.mName;
}

void CheckLoading(const SourceTree& inSources, Faults& outFaults)
{
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
		{
			const std::string path = PathOf(bundle, asset);
			if (asset.mKind == AssetKind::Texture || asset.mKind == AssetKind::Mesh || asset.mKind == AssetKind::Sound)
				continue;									// made by generators, which know their forms
			if (asset.mKind == AssetKind::Scene && bundle != SourceTree::cBuiltin && asset.mName != bundle)
				continue;									// a part: read with its scene
			if (asset.mKind != AssetKind::Scene)
				Assets::Find(path).Load();					// complaints reach the faults by the log
			else
			{
				std::ostringstream text;
				text << std::ifstream(asset.mFile).rdbuf();
				for (SceneObject* root : SceneFiles::ReadScene(path, text.str()))
					root->DestroyNow();
			}
		}
}

namespace
{
	bool SameSpelling(const std::string& inBundle, const std::string& inOther)
	{
		return std::equal(inBundle.begin(), inBundle.end(), inOther.begin(), inOther.end(), [](char a, char b) { return std::tolower(a) == std::tolower(b); });
	}

	void FollowPath(const std::string& inPath, const Source& inText, const SourceTree& inSources, Faults& outFaults)
	{
		for (const auto& [bundle, assets] : inSources.mBundles)
			if (SameSpelling(bundle, inPath.substr(0, inPath.find('/'))) && !inSources.Find(inPath))
			{
				const std::string similar = inSources.Similar(inPath);
				outFaults.Add(inText.pFile() + ":" + std::to_string(inText.pLine()),
							  "there is no asset \"" + inPath + "\"" + (similar.empty() ? "" : "; there is one called \"" + similar + "\""));
			}
	}

	void FollowPaths(const Source& inText, const SourceTree& inSources, Faults& outFaults)
	{
		const std::string& path = inText.pText();
		if (inText.pKind() == Source::Kind::Text && path.find('/') != std::string::npos && path.find(' ') == std::string::npos && path.find('.') == std::string::npos)
			for (const std::string& picture : std::set{path, OnWoman(path)})
				FollowPath(picture, inText, inSources, outFaults);
		for (size_t i = 0; i < inText.Size(); ++i)
			FollowPaths(inText[i], inSources, outFaults);
	}
}

void CheckPaths(const SourceTree& inSources, Faults& outFaults)
{
	const auto check = [&](const std::filesystem::path& inFile) {
		try { FollowPaths(Source::Read(inFile), inSources, outFaults); }
		catch (const SourceError& error) { outFaults.AddLine(error.what()); }
	};
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
			if (asset.mKind == AssetKind::Data)				// elsewhere the loaders know which texts are paths
				check(asset.mFile);
	for (const auto& [name, file] : inSources.mLoose)
		if (file.extension() == ".json")
			check(file);
}

void CheckAll(const SourceTree& inSources, Faults& outFaults)
{
	for (const auto check : {&CheckLoading, &CheckPaths, &CheckScreens, &CheckTouching, &CheckFigures, &CheckAnimation, &CheckGoal, &CheckFreeKicks, &CheckLevels, &CheckRecords, &CheckTables, &CheckCatalogue, &CheckTexts, &CheckSounds})
		check(inSources, outFaults);
}
