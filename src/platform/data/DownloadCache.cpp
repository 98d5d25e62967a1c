#include "platform/data/DownloadCache.h"

#include "platform/data/Files.h"
#include "platform/data/Hashes.h"

// Addresses and hashes come from outside: digests of them make safe file names.

static FilePath FolderOf(const std::string& inAddress)
{
	return {Place::Persistent, "downloads/" + Hashes::Hex(Hashes::Md5(inAddress))};
}

static FilePath FileOf(const std::string& inAddress, const std::string& inHash)
{
	return {Place::Persistent, FolderOf(inAddress).pName() + "/" + Hashes::Hex(Hashes::Md5(inHash))};
}

bool DownloadCache::Has(const std::string& inAddress, const std::string& inHash)
{
	return Files::Exists(FileOf(inAddress, inHash));
}

std::optional<Bytes> DownloadCache::Get(const std::string& inAddress, const std::string& inHash)
{
	return Has(inAddress, inHash) ? std::optional(Files::Read(FileOf(inAddress, inHash))) : std::nullopt;
}

void DownloadCache::Put(const std::string& inAddress, const std::string& inHash, ByteView inBytes)
{
	const FilePath file = FileOf(inAddress, inHash);
	Files::Write(file, inBytes);
	for (const FilePath& other : Files::List(FolderOf(inAddress)))
		if (other.pName() != file.pName())
			Files::Delete(other);
}

void DownloadCache::Remove(const std::string& inAddress)
{
	Files::DeleteFolder(FolderOf(inAddress));
}

void DownloadCache::Clear()
{
	Files::DeleteFolder({Place::Persistent, "downloads"});
}
