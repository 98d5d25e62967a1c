#include "platform/data/Preferences.h"

#include "platform/core/Log.h"
#include "platform/data/TempFolder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace std::string_view_literals;

static void Restart(const TempFolder& inTemp)
{
	Engine::Reset();
	inTemp.SetFolders();
}

TEST(PreferencesTest, SetValuesReadBackAndSavedOnesStay)
{
	const TempFolder temp;
	Preferences::SetText("name", "Zoë\0!"sv);
	Preferences::SetWhole("level", 1ll << 40);
	Preferences::SetNumber("volume", 0.1f);
	Preferences::SetNumber("whole", 5.0f);
	Preferences::SetText("gone", "x");
	Preferences::Save();
	Preferences::Delete("gone");
	Preferences::Save();
	Preferences::SetWhole("level", 8);
	EXPECT_EQ(Preferences::Whole("level"), 8);

	Restart(temp);													// as after the program was killed: the 8 was never saved
	EXPECT_EQ(Preferences::Text("name"), "Zoë\0!"sv);
	EXPECT_EQ(Preferences::Whole("level"), 1ll << 40);
	EXPECT_EQ(Preferences::Number("volume"), 0.1f);
	EXPECT_EQ(Preferences::Number("whole"), 5.0f);
	EXPECT_FALSE(Preferences::Has("gone"));

	EXPECT_TRUE(Preferences::Has("level"));							// of any kind
	EXPECT_EQ(Preferences::Text("level", "other kind"), "other kind");
	EXPECT_EQ(Preferences::Whole("absent", 3), 3);

	Preferences::DeleteAll();
	Preferences::Save();
	Restart(temp);
	EXPECT_FALSE(Preferences::Has("name"));
}

TEST(PreferencesTest, WhatAFrameHasChangedIsThereAfterAKillWithoutASave)
{
	const TempFolder temp;
	static std::optional<std::string> sGoods;						// none while they weren't read yet
	Preferences::Keep("broken", []() -> std::optional<std::string> { throw std::runtime_error("on purpose"); });
	Preferences::Keep("goods", [] { return sGoods; });
	sGoods = "a ball";
	Preferences::SetWhole("purse", 5);
	Engine::Advance();
	sGoods = {};
	Engine::Advance();
	sGoods = "never seen by a frame's end";

	Restart(temp);
	EXPECT_EQ(Preferences::Text("goods"), "a ball");
	EXPECT_EQ(Preferences::Whole("purse"), 5);
}

TEST(PreferencesTest, WithoutAFolderValuesLiveAsLongAsTheProgram)
{
	Engine::Reset();
	Preferences::SetWhole("level", 8);
	Preferences::Save();
	EXPECT_EQ(Preferences::Whole("level"), 8);
	EXPECT_EQ(Log::pErrors(), 0);
	Engine::Reset();
}

TEST(PreferencesTest, ADamagedFileIsKeptAsideAndTheValuesOfTheLastStartCount)
{
	const TempFolder temp;
	const std::string file = temp.mPath + "/saved/preferences.db";
	for (const size_t from : {size_t{0}, size_t{4096}})				// its head, or only the values
	{
		std::filesystem::remove_all(temp.mPath + "/saved");
		Restart(temp);
		Preferences::SetWhole("level", 7);
		Preferences::Save();
		Restart(temp);
		for (int i = 0; i < 300; ++i)								// until the log has gone over into the file
		{
			Preferences::SetText("document", std::string(20000, 'x') + std::to_string(i));
			Preferences::Save();
		}
		Restart(temp);
		{
			std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
			stream.seekp(static_cast<std::streamoff>(from));
			stream << std::string(4096, '\x5A');
		}
		std::ofstream(file + "-wal") << "newest values";

		EXPECT_EQ(Preferences::Whole("level"), 7);
		EXPECT_FALSE(Preferences::Has("document"));
		EXPECT_EQ(Log::pErrors(), 1);
		Preferences::SetWhole("level", 1);
		Preferences::Save();
		EXPECT_EQ(Log::pErrors(), 1);
		EXPECT_TRUE(std::filesystem::exists(temp.mPath + "/saved/damaged-preferences.db"));
		EXPECT_TRUE(std::filesystem::exists(temp.mPath + "/saved/damaged-preferences.db-wal"));
		Restart(temp);
		EXPECT_EQ(Preferences::Whole("level"), 1);
	}
}

TEST(PreferencesTest, WhereTheTableIsGoneTheValuesOfTheLastStartCount)
{
	const TempFolder temp;
	const std::string file = temp.mPath + "/saved/preferences.db";
	const auto change = [&](const char* inCommand) {
		sqlite3* database = nullptr;
		sqlite3_open(file.c_str(), &database);
		EXPECT_EQ(sqlite3_exec(database, inCommand, nullptr, nullptr, nullptr), SQLITE_OK);
		sqlite3_close(database);
	};
	for (const char* damage : {"ALTER TABLE preferences RENAME COLUMN key TO kez", "ALTER TABLE preferences RENAME TO preferencez", ""})
	{
		SCOPED_TRACE(damage);
		Restart(temp);
		Preferences::SetWhole("level", 7);
		Preferences::Save();
		Restart(temp);
		EXPECT_EQ(Preferences::Whole("level"), 7);					// a copy is kept
		Restart(temp);
		if (*damage)
			change(damage);
		else														// the power failed
			for (const char* ending : {"", "-wal"})
				std::ofstream(file + ending, std::ios::trunc);
		EXPECT_EQ(Preferences::Whole("level"), 7);
		Preferences::SetWhole("level", 8);
		Preferences::Save();
		EXPECT_TRUE(Preferences::pCanSave());
		Restart(temp);
		EXPECT_EQ(Preferences::Whole("level"), 8);
	}
	Preferences::DeleteAll();
	Preferences::Save();
	Restart(temp);
	EXPECT_FALSE(Preferences::Has("level")) << "given up by the player";
}

TEST(PreferencesTest, AKilledProgramLosesNothingThatWasSaved)
{
	const TempFolder temp;
	int64_t saved = 0;
	for (int round = 0; round < 40; ++round)
	{
		int ends[2];
		ASSERT_EQ(pipe(ends), 0);
		const pid_t child = fork();
		if (child == 0)
		{
			for (int64_t i = saved + 1;; ++i)
			{
				Preferences::SetWhole("count", i);
				Preferences::SetText("document", std::string(static_cast<size_t>(i % 50) * 200, 'x') + std::to_string(i));
				Preferences::Save();
				if (write(ends[1], &i, sizeof i) != sizeof i)
					_exit(1);
			}
		}
		close(ends[1]);
		int64_t told = saved;
		for (int i = 0; i <= round % 7; ++i)						// let it work, then kill it wherever it is
			ASSERT_EQ(read(ends[0], &told, sizeof told), static_cast<ssize_t>(sizeof told));
		usleep(static_cast<useconds_t>(round * 37 % 1000));
		kill(child, SIGKILL);
		waitpid(child, nullptr, 0);
		while (read(ends[0], &told, sizeof told) == static_cast<ssize_t>(sizeof told))
			;
		close(ends[0]);

		Restart(temp);
		saved = Preferences::Whole("count");
		EXPECT_GE(saved, told);
		EXPECT_LE(saved, told + 1);
		EXPECT_TRUE(Preferences::Text("document").ends_with("x" + std::to_string(saved)) || saved % 50 == 0);
		EXPECT_EQ(Log::pErrors(), 0);
		Restart(temp);
	}
}

TEST(PreferencesTest, TwoRunningGamesShareTheFile)
{
	const TempFolder temp;
	const pid_t child = fork();
	const char* own = child == 0 ? "theirs" : "ours";
	for (int i = 1; i <= 300; ++i)
	{
		Preferences::SetWhole(own, i);
		Preferences::Save();
	}
	if (child == 0)
		_exit(Log::pErrors());
	int status = 0;
	waitpid(child, &status, 0);
	EXPECT_EQ(status, 0);
	EXPECT_EQ(Log::pErrors(), 0);
	Restart(temp);
	EXPECT_EQ(Preferences::Whole("ours"), 300);
	EXPECT_EQ(Preferences::Whole("theirs"), 300);
}

TEST(PreferencesTest, WhatCouldntBeStoredIsStoredTheNextTime)
{
	const TempFolder temp;
	Preferences::SetWhole("coins", 1);
	Preferences::Save();
	sqlite3* other = nullptr;
	sqlite3_open(FilePath(Place::Persistent, "preferences.db").pFull().c_str(), &other);
	sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr);
	Preferences::SetWhole("coins", 2);
	Preferences::Save();
	EXPECT_FALSE(Preferences::pCanSave());
	sqlite3_close(other);
	Preferences::SetWhole("gems", 3);
	Preferences::Save();
	Restart(temp);
	EXPECT_EQ(Preferences::Whole("coins"), 2);
}

TEST(PreferencesTest, WhatIsPlayedOnAFullDiskIsStoredOnceThereIsRoom)
{
	signal(SIGXFSZ, SIG_IGN);
	const auto fillDisk = [](bool inFull) {
		rlimit most{};
		getrlimit(RLIMIT_FSIZE, &most);
		most.rlim_cur = inFull ? 0 : most.rlim_max;
		setrlimit(RLIMIT_FSIZE, &most);
	};
	const TempFolder temp;
	for (const bool isNew : {true, false})
	{
		SCOPED_TRACE(isNew ? "a new player" : "one who has played before");
		if (!isNew)
		{
			Restart(temp);
			std::filesystem::remove(temp.mPath + "/saved/preferences.db-shm");
		}
		fillDisk(true);
		const int64_t coins = Preferences::Whole("coins");
		EXPECT_EQ(coins, isNew ? 0 : 600);
		Preferences::SetWhole("coins", coins + 600);
		Preferences::SetText(isNew ? "name" : "ball", "Sunset");
		Preferences::Save();
		EXPECT_FALSE(Preferences::pCanSave());
		fillDisk(false);
		Preferences::Save();
		EXPECT_TRUE(Preferences::pCanSave());
	}
	Restart(temp);
	EXPECT_EQ(Preferences::Whole("coins"), 1200);
	EXPECT_TRUE(Preferences::Has("name") && Preferences::Has("ball"));
}

TEST(PreferencesTest, ASecondGameHearsThatOneIsOpen)
{
	const TempFolder temp;
	int ready[2], done[2];
	ASSERT_TRUE(pipe(ready) == 0 && pipe(done) == 0);
	const pid_t other = fork();
	char sign = 0;
	if (other == 0)
	{
		const bool isOwn = Preferences::Claim();
		_exit(write(ready[1], &sign, 1) == 1 && read(done[0], &sign, 1) == 1 && isOwn ? 0 : 1);
	}
	ASSERT_EQ(read(ready[0], &sign, 1), 1);
	EXPECT_FALSE(Preferences::Claim());
	ASSERT_EQ(write(done[1], &sign, 1), 1);
	int status = 0;
	waitpid(other, &status, 0);
	EXPECT_EQ(status, 0);
	EXPECT_TRUE(Preferences::Claim()) << "the other one has ended";
}

TEST(PreferencesTest, AFileOfANewerVersionTakesValues)
{
	const TempFolder temp;
	sqlite3* file = nullptr;
	sqlite3_open((temp.mPath + "/saved/preferences.db").c_str(), &file);
	sqlite3_exec(file, "CREATE TABLE preferences (key TEXT PRIMARY KEY, value, changed) WITHOUT ROWID; INSERT INTO preferences VALUES ('level', 3, 'today')", nullptr, nullptr, nullptr);
	sqlite3_close(file);
	EXPECT_EQ(Preferences::Whole("level"), 3);
	Preferences::SetWhole("level", 4);
	Preferences::Save();
	EXPECT_TRUE(Preferences::pCanSave());
	Restart(temp);
	EXPECT_EQ(Preferences::Whole("level"), 4);
}
