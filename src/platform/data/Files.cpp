#include "platform/data/Files.h"

#include "platform/core/Service.h"

#include <fcntl.h>
#include <fnmatch.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <filesystem>
#include <system_error>

namespace fs = std::filesystem;

namespace
{
	struct FolderState
	{
		std::array<std::string, 2> mFolders;						// by place
	};

	[[noreturn]] void Fail(const char* inWhat, const FilePath& inPath)
	{
		throw std::system_error(errno, std::generic_category(), std::string(inWhat) + " \"" + inPath.pName() + "\"");
	}

	/// Closes itself.
	class Handle
	{
	public:
		Handle(const std::string& inFullPath, int inFlags) : mHandle(open(inFullPath.c_str(), inFlags | O_CLOEXEC, 0644))	{ }
		~Handle()													{ if (mHandle >= 0) close(mHandle); }
		Handle(const Handle&) = delete;
		operator int() const										{ return mHandle; }

	private:
		int mHandle;
	};

	bool WriteAll(int inHandle, ByteView inContent)
	{
		for (size_t done = 0; done < inContent.size();)
		{
			const ssize_t count = write(inHandle, inContent.data() + done, inContent.size() - done);
			if (count < 0 && errno != EINTR)
				return false;
			done += count > 0 ? static_cast<size_t>(count) : 0;
		}
		return fsync(inHandle) == 0;
	}
}

bool Files::IsSafeName(std::string_view inName)
{
	if (inName.starts_with('/') || inName.find('\0') != std::string_view::npos)
		return false;
	for (size_t at = 0; at <= inName.size();)
	{
		const size_t end = std::min(inName.find('/', at), inName.size());
		if (inName.substr(at, end - at) == "..")
			return false;
		at = end + 1;
	}
	return true;
}

FilePath::FilePath(Place inPlace, std::string_view inName) : mPlace(inPlace)
{
	const std::string folder = Files::Folder(inPlace);
	if (!Files::IsSafeName(inName))
		throw std::invalid_argument("the name \"" + std::string(inName) + "\" leaves its folder");
	if (folder.empty())
		throw std::logic_error("the folder of \"" + std::string(inName) + "\" is not known");
	mName = fs::path(inName).lexically_normal();
	while (mName.ends_with('/') || mName == ".")
		mName.pop_back();
	mFull = mName.empty() ? folder : folder + "/" + mName;
}

FilePath FilePath::Of(std::string_view inFullPath)
{
	std::string_view path = inFullPath;
	if (path.starts_with("file://"))
		path.remove_prefix(7);
	while (path.starts_with("//"))
		path.remove_prefix(1);
	for (const Place place : {Place::Persistent, Place::Shipped})
	{
		const std::string folder = Files::Folder(place);
		if (!folder.empty() && path.starts_with(folder + "/"))
			return {place, path.substr(folder.size() + 1)};
	}
	throw std::invalid_argument("\"" + std::string(inFullPath) + "\" lies outside of the game's folders");
}

std::string Files::Folder(Place inPlace)
{
	return State<FolderState>().mFolders[static_cast<size_t>(inPlace)];
}

void Files::SetFolder(Place inPlace, std::string inFullPath)
{
	while (inFullPath.ends_with('/'))
		inFullPath.pop_back();
	State<FolderState>().mFolders[static_cast<size_t>(inPlace)] = std::move(inFullPath);
}

bool		Files::Exists(const FilePath& inPath)		{ return fs::exists(inPath.pFull()); }
uint64_t	Files::Size(const FilePath& inPath)			{ return fs::file_size(inPath.pFull()); }

Bytes Files::Read(const FilePath& inPath)
{
	const Handle file(inPath.pFull(), O_RDONLY);
	if (file < 0)
		Fail("can't open", inPath);
	Bytes bytes(fs::file_size(inPath.pFull()));
	size_t done = 0;
	while (done < bytes.size())
	{
		const ssize_t count = read(file, bytes.data() + done, bytes.size() - done);
		if (count < 0 && errno != EINTR)
			Fail("can't read", inPath);
		if (count == 0)
			break;													// it has become shorter meanwhile
		done += count > 0 ? static_cast<size_t>(count) : 0;
	}
	bytes.resize(done);
	return bytes;
}

std::string Files::ReadText(const FilePath& inPath)
{
	return std::string(ByteView(Read(inPath)).Text());
}

void Files::Write(const FilePath& inPath, ByteView inContent)
{
	fs::create_directories(fs::path(inPath.pFull()).parent_path());
	const std::string fresh = inPath.pFull() + ".new";
	const Handle file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
	if (file < 0 || !WriteAll(file, inContent) || std::rename(fresh.c_str(), inPath.pFull().c_str()) != 0)
	{
		const int error = errno;
		unlink(fresh.c_str());
		errno = error;
		Fail("can't write", inPath);
	}
}

void Files::Rename(const FilePath& inFrom, const FilePath& inTo)
{
	fs::create_directories(fs::path(inTo.pFull()).parent_path());
	fs::rename(inFrom.pFull(), inTo.pFull());
}

void Files::Delete(const FilePath& inPath)
{
	if (unlink(inPath.pFull().c_str()) != 0 && errno != ENOENT)
		Fail("can't delete", inPath);
}

void Files::MakeFolder(const FilePath& inPath)
{
	fs::create_directories(inPath.pFull());
}

void Files::DeleteFolder(const FilePath& inPath)
{
	if (inPath.pName().empty())
		throw std::invalid_argument("a place of the game's files is never deleted");
	fs::path step = Folder(inPath.pPlace());
	for (const fs::path& part : fs::path(inPath.pName()))
		if (fs::is_symlink(step /= part))
			throw std::invalid_argument("\"" + inPath.pName() + "\" leads through a link");
	fs::remove_all(inPath.pFull());									// removes links as such
}

std::vector<FilePath> Files::List(const FilePath& inFolder, std::string_view inPattern, bool inSubfolders)
{
	std::vector<FilePath> files;
	const std::string pattern(inPattern);
	const auto add = [&](const auto& inEntries) {
		for (const fs::directory_entry& entry : inEntries)
			if (entry.is_regular_file() && fnmatch(pattern.c_str(), entry.path().filename().c_str(), 0) == 0)
				files.push_back({inFolder.pPlace(), fs::path(entry.path()).lexically_relative(Folder(inFolder.pPlace())).string()});
	};
	if (!fs::is_directory(inFolder.pFull()))
		return files;
	if (inSubfolders)
		add(fs::recursive_directory_iterator(inFolder.pFull()));
	else
		add(fs::directory_iterator(inFolder.pFull()));
	std::sort(files.begin(), files.end(), [](const FilePath& a, const FilePath& b) { return a.pName() < b.pName(); });
	return files;
}

TextWriter::TextWriter(const FilePath& inPath)
{
	fs::create_directories(fs::path(inPath.pFull()).parent_path());
	mFile.open(inPath.pFull(), std::ios::trunc | std::ios::binary);
	if (!mFile)
		Fail("can't write", inPath);
}

void TextWriter::Line(std::string_view inText)
{
	mFile << inText << std::endl;
}
