#include "platform/data/Files.h"

#include "platform/data/TempFolder.h"

#include <gtest/gtest.h>

#include <fstream>

TEST(FilesTest, NamesThatLeaveTheirFolderAreRefused)
{
	const TempFolder temp;
	for (const char* name : {"../x", "/x", "a/../../x", "a/..", "..", "/"})
	{
		EXPECT_FALSE(Files::IsSafeName(name)) << name;
		EXPECT_THROW(FilePath(Place::Persistent, name), std::invalid_argument) << name;
	}
	EXPECT_FALSE(Files::IsSafeName(std::string_view("a\0b", 3)));
	for (const char* name : {"a/b.txt", "..a", "a..b/c", "Panel - Goal Feedback", ".hidden"})
		EXPECT_EQ(FilePath(Place::Persistent, name).pFull(), temp.mPath + "/saved/" + name);

	EXPECT_EQ(FilePath::Of("file:///" + temp.mPath + "/shipped/Data/x").pName(), "Data/x");
	for (const std::string& path : {std::string("/etc/passwd"), temp.mPath + "/saved/../x", temp.mPath + "/savedx/y", std::string("file://x"), std::string()})
		EXPECT_THROW(FilePath::Of(path), std::invalid_argument) << path;
}

TEST(FilesTest, WritesWholeFilesAndTheirFolders)
{
	const TempFolder temp;
	const FilePath file(Place::Persistent, "a/b/c.txt");
	EXPECT_FALSE(Files::Exists(file));
	EXPECT_THROW(Files::Read(file), std::system_error);

	Files::Write(file, "first, and long");
	Files::Write(file, "second");
	EXPECT_EQ(Files::ReadText(file), "second");
	EXPECT_EQ(Files::Size(file), 6u);

	Files::Rename(file, {Place::Persistent, "d/e.log"});
	Files::Write({Place::Persistent, "d/f.txt"}, "");
	Files::Write({Place::Persistent, "d/g/h.txt"}, "");
	const auto names = [](const std::vector<FilePath>& inFiles) {
		std::vector<std::string> all;
		for (const FilePath& each : inFiles)
			all.push_back(each.pName());
		return all;
	};
	EXPECT_EQ(names(Files::List({Place::Persistent, "d"})), (std::vector<std::string>{"d/e.log", "d/f.txt"}));
	EXPECT_EQ(names(Files::List({Place::Persistent, ""}, "*.txt", true)), (std::vector<std::string>{"d/f.txt", "d/g/h.txt"}));
	EXPECT_TRUE(Files::List({Place::Persistent, "nowhere"}).empty());

	Files::Delete({Place::Persistent, "d/e.log"});
	Files::Delete({Place::Persistent, "d/e.log"});
	EXPECT_FALSE(Files::Exists({Place::Persistent, "d/e.log"}));
}

TEST(FilesTest, FoldersAreNeverDeletedThroughLinks)
{
	const TempFolder temp;
	const FilePath outside(Place::Shipped, "precious/file.txt");
	Files::Write(outside, "x");
	Files::Write({Place::Persistent, "cache/file.txt"}, "x");
	std::filesystem::create_directory_symlink(temp.mPath + "/shipped", temp.mPath + "/saved/link");
	std::filesystem::create_directory_symlink(temp.mPath + "/shipped", temp.mPath + "/saved/cache/link");

	EXPECT_THROW(Files::DeleteFolder({Place::Persistent, ""}), std::invalid_argument);
	EXPECT_THROW(Files::DeleteFolder({Place::Persistent, "."}), std::invalid_argument);
	EXPECT_THROW(Files::DeleteFolder({Place::Persistent, "link"}), std::invalid_argument);
	EXPECT_THROW(Files::DeleteFolder({Place::Persistent, "link/precious"}), std::invalid_argument);
	Files::DeleteFolder({Place::Persistent, "cache"});
	EXPECT_FALSE(Files::Exists({Place::Persistent, "cache"}));
	EXPECT_TRUE(Files::Exists(outside));
}

TEST(FilesTest, EachLineOfATextWriterIsInTheFileAtOnce)
{
	const TempFolder temp;
	const FilePath file(Place::Persistent, "TimeLogger.txt");
	TextWriter writer(file);
	writer.Line("one");
	EXPECT_EQ(Files::ReadText(file), "one\n");
	writer.Line("two");
	EXPECT_EQ(Files::ReadText(file), "one\ntwo\n");
}
