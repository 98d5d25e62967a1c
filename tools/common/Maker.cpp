/*
 * Runs a generator over its recipes and keeps the folder of made files in step with them. RunMaker
 * gives each recipe a MadeAssets of its own; whatever is added there ends as bytes in Write, which
 * notes the name and leaves a file with equal content alone. When the recipe is done, the
 * destructor compares the noted names with the list of the last run, removes what is no longer
 * made and saves the new list.
 */
#include "common/Maker.h"

#include "common/Painting.h"
#include "common/Source.h"
#include "platform/render/MeshData.h"

#include <fstream>
#include <iostream>

namespace fs = std::filesystem;

static Bytes ReadFile(const fs::path& inFile)
{
	std::ifstream file(inFile, std::ios::binary);
	return Bytes(std::istreambuf_iterator<char>(file), {});
}

MadeAssets::MadeAssets(fs::path inFolder, std::string inMaker) : mFolder(std::move(inFolder)), mMaker(std::move(inMaker))
{
}

fs::path MadeAssets::ListFile() const
{
	return mFolder / "made" / (mMaker + ".txt");
}

MadeAssets::~MadeAssets()
{
	// While an exception unwinds, mWritten may be incomplete, so the old files and the old list
	// stay as they are.
	if (std::uncaught_exceptions() > 0)
		return;
	std::ifstream before(ListFile());
	for (std::string file; std::getline(before, file);)
		if (!mWritten.contains(file))
			fs::remove(mFolder / file);
	before.close();

	fs::create_directories(ListFile().parent_path());
	std::ofstream list(ListFile());
	for (const std::string& file : mWritten)
		list << file << '\n';
}

void MadeAssets::Add(const MeshData& inMesh, const std::string& inPath)
{
	Add(inMesh.ToBytes(), inPath + ".mesh");
}

void MadeAssets::Add(const Painting& inPicture, const std::string& inPath)
{
	Add(inPicture.ToPng(), inPath + ".png");
}

void MadeAssets::Add(const Bytes& inContent, const std::string& inPathWithEnding)
{
	Write(inContent, "bundles/" + inPathWithEnding);
}

void MadeAssets::Add(const std::string& inText, const std::string& inPathWithEnding)
{
	Add(Bytes(inText.begin(), inText.end()), inPathWithEnding);
}

void MadeAssets::AddLoose(const std::string& inText, const std::string& inFile)
{
	Write(Bytes(inText.begin(), inText.end()), "data/" + inFile);
}

void MadeAssets::Write(const Bytes& inContent, const std::string& inFile)
{
	// Noted before the comparison, so that an unchanged file still counts as made and the
	// destructor keeps it.
	mWritten.insert(inFile);
	const fs::path file = mFolder / inFile;
	if (fs::exists(file) && ReadFile(file) == inContent)
		return;
	fs::create_directories(file.parent_path());
	std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(inContent.data()), static_cast<std::streamsize>(inContent.size()));
}

int RunMaker(int inCount, char** inArguments, const std::function<void(const fs::path& inRecipe, MadeAssets& outAssets)>& inMake)
{
	if (inCount < 4)
	{
		std::cerr << "usage: " << inArguments[0] << " <palette> <folder for what it makes> <recipe>...\n";
		return 2;
	}
	try
	{
		Palette::Read(inArguments[1]);
		for (int i = 3; i < inCount; ++i)
		{
			const fs::path recipe = inArguments[i];
			// The stem names the list file, so recipes need different stems: with a shared one,
			// the second would remove what the first alone had made.
			MadeAssets assets(inArguments[2], recipe.stem().string());
			inMake(recipe, assets);
		}
		return 0;
	}
	catch (const std::exception& error)
	{
		std::cerr << error.what() << '\n';
		return 1;
	}
}
