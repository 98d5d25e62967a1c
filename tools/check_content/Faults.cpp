#include "check_content/Faults.h"

#include <algorithm>
#include <fstream>

void Faults::Add(const std::string& inPlace, const std::string& inWhat)
{
	const size_t colon = inPlace.find(':');
	std::string file = inPlace.substr(0, colon);
	if (const SourceFile* source = mSources.Find(file))
		file = source->mFile.string();
	std::string line = file + (colon == std::string::npos ? ":1" : inPlace.substr(colon)) + ": " + inWhat;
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
	int number = 0;
	if (const SourceFile* source = mSources.Find(inAsset))
	{
		std::ifstream file(source->mFile);
		std::string line;
		for (number = 1; std::getline(file, line) && line.find(inText) == std::string::npos; ++number)
			;
		if (!file)
			number = 1;
	}
	Add(inAsset + ":" + std::to_string(std::max(number, 1)), inWhat);
}

bool Faults::Has(std::string_view inPart) const
{
	return std::any_of(mLines.begin(), mLines.end(), [&](const std::string& line) { return line.find(inPart) != std::string::npos; });
}
