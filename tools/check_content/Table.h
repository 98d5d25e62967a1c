#pragma once

#include "check_content/Faults.h"
#include "common/Source.h"

#include <fmt/format.h>

/// A loose file of the game, or an asset, as it is written; its faults name file and line.
class Table
{
public:
	Table(const SourceTree& inSources, const char* inName, Faults& outFaults) : mFaults(outFaults)
	{
		const auto loose = inSources.mLoose.find(inName);
		const SourceFile* asset = inSources.Find(inName);
		if (loose == inSources.mLoose.end() && !asset)
			outFaults.Add(inName, "there is no such file");
		else
			try { mTable = Source::Read(asset ? asset->mFile : loose->second); }
			catch (const SourceError& error) { outFaults.AddLine(error.what()); }
	}

	const Source& operator*() const						{ return mTable; }
	const Source& Part(const Source& inIn, const char* inName)
	{
		static const Source none;
		const Source* part = inIn.Find(inName);
		if (!part && inIn.pKind() != Source::Kind::None)
			Fail(inIn, fmt::format("expected \"{}\"", inName));
		return part ? *part : none;
	}
	void Fail(const Source& inAt, const std::string& inWhat)	{ mFaults.Add(fmt::format("{}:{}", inAt.pFile(), inAt.pLine()), inWhat); }

private:
	Source mTable;
	Faults& mFaults;
};
