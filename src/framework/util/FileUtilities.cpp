#include "framework/util/FileUtilities.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/KDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Time.h"

static FilePath Saved(std::string_view inName)
{
	return {Place::Persistent, inName};
}

bool FileUtilities::WriteToFile(const std::string& inFile, const Bytes& inData)
{
	return WriteToFile(inFile, inData, "");
}

bool FileUtilities::WriteToFile(const std::string& inFile, const Bytes& inData, const std::string& inFolder)
{
	try
	{
		Files::Write(Saved(inFolder.empty() ? inFile : inFolder + "/" + inFile), inData);
		return true;
	}
	catch (const std::exception& error)
	{
		KDebug::LogException(error);
		return false;
	}
}

void		FileUtilities::WriteToFile(const std::string& inFile, const std::string& inText)	{ Files::Write(Saved(inFile), inText); }
std::string	FileUtilities::ReadFromFile(const std::string& inFile)				{ return Files::ReadText(Saved(inFile)); }
bool		FileUtilities::FileExists(const std::string& inFile)				{ return Files::Exists(Saved(inFile)); }
void		FileUtilities::Delete(const std::string& inFile)					{ Files::Delete(Saved(inFile)); }
uint64_t	FileUtilities::GetFileSize(const std::string& inFile)				{ return Files::Size(Saved(inFile)); }
void		FileUtilities::CreateDirectoryRecursively(const std::string& inFolder)	{ Files::MakeFolder(Saved(inFolder)); }

std::optional<Bytes> FileUtilities::ReadBytes(const std::string& inFile)
{
	return FileExists(inFile) ? std::optional(Files::Read(Saved(inFile))) : std::nullopt;
}

int FileUtilities::CleanDirectory(const std::string& inFolder, const std::string& inPattern)
{
	const auto files = Files::List(Saved(inFolder), inPattern, true);
	for (const FilePath& file : files)
		Files::Delete(file);
	return static_cast<int>(files.size());
}

bool FileUtilities::HasBOM(const std::string& inFile)
{
	return ReadFromFile(inFile).starts_with("\xEF\xBB\xBF");
}

std::string FileUtilities::GetTimeStamp(const std::string& inFile)
{
	const std::string name = inFile.substr(inFile.rfind('/') + 1);
	const size_t dot = std::min(name.rfind('.'), name.size());
	const CalendarDate now = CalendarDate::Of(Clock::pLocal());
	return Format("{0}-{1}-{2}-{3}({4}-{5}){6}", name.substr(0, dot), now.mDay, now.mMonth, now.mYear, now.mHour, now.mMinute, name.substr(dot));
}

std::string FileUtilities::GetMD5OfText(const std::string& inText)		{ return Hashes::Hex(Hashes::Md5(inText)); }
std::string FileUtilities::GetMD5OfBytes(const Bytes& inBytes)			{ return Hashes::Hex(Hashes::Md5(inBytes)); }
std::string FileUtilities::GetMD5OfFile(const std::string& inFile)		{ return FileExists(inFile) ? GetMD5OfText(ReadFromFile(inFile)) : "NA"; }

static void NoteInCacheMap(const std::string& inFile)
{
	ResourceManager::AddToCache(inFile, ResourceManager::GetVersionAssetHash(inFile));
	KDebug::Log("loaded & cached : " + inFile, KDebug::Mask::Resources | KDebug::Mask::UpdateManager);
}

bool FileUtilities::AddToCache(const std::string& inFile, const Bytes& inData)
{
	if (!WriteToFile(inFile, inData))
		return false;
	NoteInCacheMap(inFile);
	return true;
}

void FileUtilities::AddToCache(const std::string& inFile, const std::string& inText)
{
	Preferences::SetText(inFile, inText);
	NoteInCacheMap(inFile);
}
