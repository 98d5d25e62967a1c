#pragma once

#include "framework/util/Utilities.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"

/// Files in the persistent folder, by their name in it; names that leave it throw. And what is made of texts and bytes.
namespace FileUtilities
{
	bool		WriteToFile(const std::string& inFile, const Bytes& inData);		// makes its folders; a failure is logged and gives false
	bool		WriteToFile(const std::string& inFile, const Bytes& inData, const std::string& inFolder);	// of the persistent folder
	void		WriteToFile(const std::string& inFile, const std::string& inText);
	std::string	ReadFromFile(const std::string& inFile);
	std::optional<Bytes> ReadBytes(const std::string& inFile);		// none when there is no such file
	bool		FileExists(const std::string& inFile);
	void		Delete(const std::string& inFile);
	uint64_t	GetFileSize(const std::string& inFile);
	void		CreateDirectoryRecursively(const std::string& inFolder);
	int			CleanDirectory(const std::string& inFolder, const std::string& inPattern);	// deletes "*.txt" and the like, in subfolders too; tells how many
	bool		HasBOM(const std::string& inFile);					// the mark of UTF-8 at its start
	std::string	GetTimeStamp(const std::string& inFile);			// "log.txt" becomes "log-5-3-2026(14-7).txt"

	// Records as XML
	using Utilities::Serialize;
	using Utilities::SerializeToXMLWithUTF8;
	using Utilities::Deserialize;

	/// As in `Utilities`, but with a key the failure is passed on exactly when the preferences hold that key.
	template <class T>
	std::optional<T> DeserializeFromXml(const std::string& inXml, const std::string& inKey, bool inRethrow = false)
	{
		return Utilities::DeserializeFromXml<T>(inXml, inKey, inKey.empty() ? inRethrow : Preferences::Has(inKey));
	}
	template <class T> void WriteToXMLFile(const T& inRecord, const std::string& inFile) { WriteToFile(inFile, Serialize(inRecord)); }

	// Digests, 32 digits in lower case
	std::string	GetMD5OfText(const std::string& inText);
	std::string	GetMD5OfBytes(const Bytes& inBytes);
	std::string	GetMD5OfFile(const std::string& inFile);			// "NA" when there is no such file

	using Utilities::Encode;
	using Utilities::Decode;
	using Utilities::EncryptOrDecrypt;
	using Utilities::EncryptAndEncode;
	using Utilities::DecryptAndDecode;

	/// Keeps a downloaded asset, as a file or as a preference, and notes its version in the cache map.
	bool		AddToCache(const std::string& inFile, const Bytes& inData);
	void		AddToCache(const std::string& inFile, const std::string& inText);
}
