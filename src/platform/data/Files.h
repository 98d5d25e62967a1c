#pragma once

#include "platform/data/Bytes.h"

#include <fstream>
#include <string>
#include <string_view>
#include <vector>

/// The game's own folders.
enum class Place
{
	Persistent,														// written by the game, stays between runs
	Shipped															// came with the game, only read
};

/// A file or folder inside one of the game's own folders. Other paths can't be made: absolute names and names that
/// leave their folder throw.
class FilePath
{
public:
	FilePath(Place inPlace, std::string_view inName);

	/// From a full path, or a "file://" address, of something inside the game's folders.
	static FilePath Of(std::string_view inFullPath);

	Place				pPlace() const								{ return mPlace; }
	const std::string&	pName() const								{ return mName; }	// within its place; empty for the place itself
	const std::string&	pFull() const								{ return mFull; }

private:
	Place mPlace;
	std::string mName, mFull;
};

namespace Files
{
	/// The one check of names that come from data, for files, assets and downloads: relative, and never out of their folder.
	bool		IsSafeName(std::string_view inName);

	std::string	Folder(Place inPlace);								// full path; empty until it is set
	void		SetFolder(Place inPlace, std::string inFullPath);

	// Failures throw. All but `SetFolder` may be called from any thread.
	bool		Exists(const FilePath& inPath);
	uint64_t	Size(const FilePath& inPath);
	Bytes		Read(const FilePath& inPath);
	std::string	ReadText(const FilePath& inPath);
	void		Write(const FilePath& inPath, ByteView inContent);	// the whole file or nothing; makes its folders
	void		Rename(const FilePath& inFrom, const FilePath& inTo);
	void		Delete(const FilePath& inPath);						// nothing when there is none
	void		MakeFolder(const FilePath& inPath);
	void		DeleteFolder(const FilePath& inPath);				// with all in it; never a place itself, never through links

	/// Files below a folder, by names like "*.txt", in alphabetical order.
	std::vector<FilePath> List(const FilePath& inFolder, std::string_view inPattern = "*", bool inSubfolders = false);
}

/// Writes a text line by line; each one is in the file at once.
class TextWriter
{
public:
	explicit TextWriter(const FilePath& inPath);					// replaces an old file
	void Line(std::string_view inText);

private:
	std::ofstream mFile;
};
