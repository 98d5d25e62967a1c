#pragma once

#include "platform/data/Asset.h"

#include <filesystem>
#include <functional>
#include <set>

struct MeshData;
class Painting;

/// Takes the assets that a generator makes and lays them out like the hand-made ones: `bundles/<bundle>/<asset><ending>`.
/// Files that stay the same are not written, so nothing that depends on them is made again.
class MadeAssets
{
public:
	/// What this maker wrote the last time and doesn't write now is removed at the end.
	MadeAssets(std::filesystem::path inFolder, std::string inMaker);
	~MadeAssets();

	void	Add(const MeshData& inMesh, const std::string& inPath);				// "national/Stand"
	void	Add(const Painting& inPicture, const std::string& inPath);
	void	Add(const Bytes& inContent, const std::string& inPathWithEnding);	// "sounds/Whistle.wav"
	void	Add(const std::string& inText, const std::string& inPathWithEnding);
	void	AddLoose(const std::string& inText, const std::string& inFile);		// a file that lies beside the bundles: "offline/common.json"

private:
	void	Write(const Bytes& inContent, const std::string& inFile);
	std::filesystem::path ListFile() const;

	std::filesystem::path mFolder;
	std::string mMaker;
	std::set<std::string> mWritten;
};

/// The main function of a generator: `program <palette> <folder for what it makes> <recipe>...`
/// An error goes to the screen as one line, and the program ends with 1.
int RunMaker(int inCount, char** inArguments, const std::function<void(const std::filesystem::path& inRecipe, MadeAssets& outAssets)>& inMake);
