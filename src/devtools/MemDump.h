#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// One loaded asset in the report.
struct MemDumpData
{
	std::string _Name, _Info;
	int64_t _Size = 0;												// bytes
	std::string _RefererringObjects;								// not looked for
};

/// Writes what all loaded assets take up in memory.
class MemDump
{
public:
	/// Into the persistent folder, named after the scene and the identifier; gives the path.
	static std::string	WriteToFile(const std::string& inIdentifier);

	static bool&		mSortBySize();								// the largest first; else by name, from the last to the first
	static std::string	GetFormattedSize(int64_t inSize);			// "1.50 KB" of 1024 bytes
	static bool			SortBySize(const MemDumpData& inData1, const MemDumpData& inData2)	{ return inData1._Size > inData2._Size; }
	static bool			SortByName(const MemDumpData& inData1, const MemDumpData& inData2)	{ return inData1._Name > inData2._Name; }

private:
	/// Lists all loaded assets of a type and gives what they take up together.
	template <class T>
	static int64_t		Enlist(std::vector<MemDumpData>& outData);
	static void			Dump(std::string_view inTag, std::vector<MemDumpData>& ioData);
	static void			DumpResources();
};
