#pragma once

#include "build_content/SourceTree.h"

/// What is wrong with the content: one line for each fault, with the source's file and line.
class Faults
{
public:
	explicit Faults(const SourceTree& inSources) : mSources(inSources) { }

	/// A place is a file, the path of an asset, or one of both with a line: "match/Net:6".
	void	Add(const std::string& inPlace, const std::string& inWhat);
	/// "place: what", as loaders write it.
	void	AddLine(const std::string& inLine);
	/// The line on which a text stands for the first time in the source of an asset, or in a loose file.
	void	AddAt(const std::string& inAsset, std::string_view inText, const std::string& inWhat);

	const std::vector<std::string>& All() const				{ return mLines; }
	bool	Has(std::string_view inPart) const;

private:
	std::filesystem::path FileOf(const std::string& inName) const;

	const SourceTree& mSources;
	std::vector<std::string> mLines;
};
