#include "check_content/Faults.h"

#include <algorithm>
#include <fstream>

std::filesystem::path Faults::FileOf(const std::string& inName) const
{
	if (const SourceFile* source = mSources.Find(inName))
		return source->mFile;
	const auto loose = mSources.mLoose.find(inName);
	return loose == mSources.mLoose.end() ? std::filesystem::path(inName) : loose->second;
}

void Faults::Add(const std::string& inPlace, const std::string& inWhat)
{
	const size_t colon = inPlace.find(':');
	std::string line = FileOf(inPlace.substr(0, colon)).string() + (colon == std::string::npos ? ":1" : inPlace.substr(colon)) + ": " + inWhat;
	if (std::find(mLines.begin(), mLines.end(), line) == mLines.end())
		mLines.push_back(std::move(line));
}

void Faults::AddLine(const std::string& inLine)
{
	const size_t end = inLine.find(": ");
	Add(end == std::string::npos ? "content" : inLine.substr(0, end), end == std::string::npos ? inLine : inLine.substr(end + 2));
}

void Faults::AddAt(const std::string& inAsset, std::string_view inText, const std::string& inWhat)
{
	std::ifstream file(FileOf(inAsset));
	std::string line;
	int number = 1;
	while (std::getline(file, line) && line.find(inText) == std::string::npos)
		++number;
	Add(inAsset + ":" + std::to_string(file ? number : 1), inWhat);
}

bool Faults::Has(std::string_view inPart) const
{
	return std::any_of(mLines.begin(), mLines.end(), [&](const std::string& line) { return line.find(inPart) != std::string::npos; });
}
