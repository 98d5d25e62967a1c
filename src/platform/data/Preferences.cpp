#include "platform/data/Preferences.h"

#include "platform/core/EndOfFrame.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Value.h"
#include "platform/data/Files.h"
#include "platform/data/Hashes.h"

#include <sqlite3.h>

#include <filesystem>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>

static void SaveNow();

namespace
{
	constexpr std::string_view cFile = "preferences.db";
	constexpr std::string_view cCopy = "preferences-copy.db";		// as of the last start
	constexpr std::string_view cClaim = "running.lock";
	constexpr int cBusyTime = 2000;									// milliseconds; a second running game writes, too
	constexpr int cClosingTime = 500;								// milliseconds; a game that is being closed has gone by then

	struct Damaged : std::runtime_error
	{
		using std::runtime_error::runtime_error;
	};

	using Handle = std::unique_ptr<sqlite3, int (*)(sqlite3*)>;

	/// The file: one row for each value.
	class Database
	{
	public:
		explicit Database(const std::string& inFile)
		{
			Connect(inFile);
			if (sqlite3_db_readonly(pHandle(), "main") == 1)
				throw std::runtime_error("the file can't be written");
			int result = KeepLog();
			if (result == SQLITE_IOERR)								// a full disk has no room for what several games share
			{
				Connect(inFile);
				Run("PRAGMA locking_mode = EXCLUSIVE");
				result = KeepLog();
			}
			Check(result);
			Run("PRAGMA synchronous = NORMAL");
			Run("PRAGMA journal_size_limit = 0");					// old pages in the log may pass for new ones after a kill
			Run("CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
		}

		void Check(int inResult) const
		{
			if (inResult == SQLITE_CORRUPT || inResult == SQLITE_NOTADB || inResult == SQLITE_ERROR)		// a right command fails at a damaged table
				throw Damaged(sqlite3_errmsg(pHandle()));
			if (inResult != SQLITE_OK && inResult != SQLITE_ROW && inResult != SQLITE_DONE)
				throw std::runtime_error(sqlite3_errmsg(pHandle()));
		}
		/// SQLite doesn't wait by itself while another game does the same with a new file.
		int KeepLog() const
		{
			constexpr int cPause = 10;								// milliseconds
			int result = SQLITE_BUSY;
			for (int waited = 0; result == SQLITE_BUSY && waited < cBusyTime; waited += cPause)
			{
				if (waited > 0)
					sqlite3_sleep(cPause);
				result = sqlite3_exec(pHandle(), "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
			}
			return result;
		}
		void Run(const char* inCommand) const						{ Check(sqlite3_exec(pHandle(), inCommand, nullptr, nullptr, nullptr)); }
		sqlite3* pHandle() const									{ return mHandle.get(); }

	private:
		void Connect(const std::string& inFile)
		{
			sqlite3* handle = nullptr;
			const int result = sqlite3_open(inFile.c_str(), &handle);
			mHandle.reset(handle);									// there is one even when it failed
			Check(result);
			sqlite3_busy_timeout(handle, cBusyTime);
			sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);		// else closing a damaged file takes its log away
		}

		Handle mHandle{nullptr, &sqlite3_close_v2};
	};

	class Statement
	{
	public:
		Statement(const Database& inDatabase, const char* inCommand) : mDatabase(inDatabase)
		{
			inDatabase.Check(sqlite3_prepare_v2(inDatabase.pHandle(), inCommand, -1, &mHandle, nullptr));
		}
		~Statement()												{ sqlite3_finalize(mHandle); }
		Statement(const Statement&) = delete;

		bool Next()													// false after the last row
		{
			const int result = sqlite3_step(mHandle);
			mDatabase.Check(result);
			return result == SQLITE_ROW;
		}
		Value Column(int inIndex) const
		{
			switch (sqlite3_column_type(mHandle, inIndex))
			{
				case SQLITE_INTEGER:	return sqlite3_column_int64(mHandle, inIndex);
				case SQLITE_FLOAT:		return sqlite3_column_double(mHandle, inIndex);
				default:
				{
					const void* text = sqlite3_column_blob(mHandle, inIndex);
					return std::string(text ? static_cast<const char*>(text) : "", static_cast<size_t>(sqlite3_column_bytes(mHandle, inIndex)));
				}
			}
		}
		void Do(std::initializer_list<const Value*> inValues)		// for commands without an answer
		{
			int index = 0;
			for (const Value* value : inValues)
				mDatabase.Check(Bind(++index, *value));
			Next();
			sqlite3_reset(mHandle);
		}

	private:
		int Bind(int inIndex, const Value& inValue)
		{
			if (inValue.pKind() == ValueKind::Whole)
				return sqlite3_bind_int64(mHandle, inIndex, inValue.GetWhole());
			if (inValue.pKind() == ValueKind::Double)
				return sqlite3_bind_double(mHandle, inIndex, inValue.GetDouble());
			const std::string& text = inValue.GetText();
			return sqlite3_bind_text64(mHandle, inIndex, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
		}

		const Database& mDatabase;
		sqlite3_stmt* mHandle = nullptr;
	};

	struct PreferenceState
	{
		std::map<std::string, Value, std::less<>> mValues;
		std::set<std::string, std::less<>> mChanged;				// and not stored yet
		std::map<std::string, std::optional<std::string> (*)(), std::less<>> mRecords;
		std::unique_ptr<Database> mDatabase;
		Handle mClaim{nullptr, &sqlite3_close_v2};
		bool mOpened = false, mRead = false, mCanSave = true;
		bool mIsDue = false;										// a full disk isn't tried again before something has changed
		bool mIsOver = false;										// all was deleted: this run stores nothing more
	};

	void Open(PreferenceState& outState, const std::string& inFile = FilePath(Place::Persistent, cFile).pFull())
	{
		outState.mDatabase = std::make_unique<Database>(inFile);
		Statement all(*outState.mDatabase, "SELECT key, value FROM preferences");
		while (all.Next())
			outState.mValues.insert_or_assign(all.Column(0).GetText(), all.Column(1));
		outState.mRead = true;
	}

	/// All values go into the file. One that could never be read is left alone, unless it is empty.
	void OpenAnew(PreferenceState& ioState)
	{
		Files::MakeFolder({Place::Persistent, ""});
		auto database = std::make_unique<Database>(FilePath(Place::Persistent, cFile).pFull());
		if (!ioState.mRead && Statement(*database, "SELECT key FROM preferences").Next())
			throw std::runtime_error("the file holds what this run doesn't know");
		ioState.mDatabase = std::move(database);
		for (const auto& [key, value] : ioState.mValues)
			ioState.mChanged.insert(key);
	}

	/// The file, or its folder, belongs to somebody else or is write-protected: the player sees what he has all the same.
	void OpenForReading(PreferenceState& outState)
	{
		outState.mDatabase = nullptr;
		const auto folder = std::filesystem::temp_directory_path() / ("freekick-" + Hashes::RandomId());
		std::filesystem::create_directory(folder);
		for (const std::string_view ending : {"", "-wal"})			// the newest values stand in the log
			if (const FilePath file(Place::Persistent, std::string(cFile) + std::string(ending)); Files::Exists(file))
			{
				const Bytes bytes = Files::Read(file);
				std::ofstream(folder / file.pName(), std::ios::binary).write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
			}
		Guarded("Preferences", [&] { Open(outState, (folder / cFile).string()); });
		outState.mDatabase = nullptr;
		std::filesystem::remove_all(folder);
	}

	/// The newest values stand in the log beside the file, so both are kept under another name.
	void SetAside(PreferenceState& ioState, const Damaged& inError)
	{
		ioState.mDatabase = nullptr;
		for (const std::string_view ending : {"", "-wal", "-shm"})
		{
			const std::string name = std::string(cFile) + std::string(ending);
			if (Files::Exists({Place::Persistent, name}))
				Files::Rename({Place::Persistent, name}, {Place::Persistent, "damaged-" + name});
		}
		Log::Error("The preferences were damaged (" + std::string(inError.what()) + "); the file is kept as damaged-" + std::string(cFile));
	}

	/// Another running game may do the same at this moment; one of them will do.
	void KeepCopy(const PreferenceState& inState)
	{
		sqlite3_int64 size = 0;
		const std::unique_ptr<unsigned char, void (*)(void*)> content(sqlite3_serialize(inState.mDatabase->pHandle(), "main", &size, 0), &sqlite3_free);
		try
		{
			if (content)
				Files::Write({Place::Persistent, cCopy}, std::string_view(reinterpret_cast<const char*>(content.get()), static_cast<size_t>(size)));
		}
		catch (const std::exception& error)
		{
			Log::Warning("The preferences have no new copy: " + std::string(error.what()));
		}
	}

	/// What was saved since the last start is lost; all else is there again.
	void OpenCopy(PreferenceState& outState)
	{
		outState.mValues.clear();
		if (!Files::Exists({Place::Persistent, cCopy}))
			return Open(outState);
		Files::Rename({Place::Persistent, cCopy}, {Place::Persistent, cFile});
		try
		{
			Open(outState);
		}
		catch (const Damaged&)
		{
			outState.mDatabase = nullptr;
			outState.mValues.clear();
			Files::Delete({Place::Persistent, cFile});
			Open(outState);
		}
	}

	/// Reads the file at the first use. For one that can't be opened now, but isn't damaged, `SaveNow` tries again.
	PreferenceState& Get()
	{
		PreferenceState& state = State<PreferenceState>();
		if (state.mOpened || Files::Folder(Place::Persistent).empty())
			return state;
		state.mOpened = true;
		AtEndOfEachFrame(&SaveNow);
		const bool opened = Guarded("Preferences", [&] {
			Files::MakeFolder({Place::Persistent, ""});
			try
			{
				Open(state);
				if (state.mValues.empty() && Files::Exists({Place::Persistent, cCopy}))
					throw Damaged("all values are gone");
			}
			catch (const Damaged& error)
			{
				SetAside(state, error);
				OpenCopy(state);
			}
		});
		state.mCanSave = opened;
		if (opened && !state.mValues.empty())
			KeepCopy(state);
		else if (!opened)
			Guarded("Preferences", [&] { OpenForReading(state); });
		return state;
	}

	void Store(const PreferenceState& inState)
	{
		const Database& database = *inState.mDatabase;
		database.Run("BEGIN IMMEDIATE");
		try
		{
			Statement set(database, "INSERT OR REPLACE INTO preferences (key, value) VALUES (?, ?)");
			Statement remove(database, "DELETE FROM preferences WHERE key = ?");
			for (const std::string& key : inState.mChanged)
			{
				const Value name = key;
				if (const auto found = inState.mValues.find(key); found != inState.mValues.end())
					set.Do({&name, &found->second});
				else
					remove.Do({&name});
			}
			database.Run("COMMIT");
		}
		catch (...)
		{
			sqlite3_exec(database.pHandle(), "ROLLBACK", nullptr, nullptr, nullptr);
			throw;
		}
	}

	const Value& Find(std::string_view inKey, ValueKind inKind)
	{
		static const Value none;
		const auto& values = Get().mValues;
		const auto found = values.find(inKey);
		return found != values.end() && found->second.pKind() == inKind ? found->second : none;
	}

	void Set(std::string_view inKey, Value inValue)
	{
		PreferenceState& state = Get();
		const auto [place, fresh] = state.mValues.try_emplace(std::string(inKey));
		if (!fresh && place->second.pKind() == inValue.pKind() && place->second == inValue)
			return;
		place->second = std::move(inValue);
		state.mChanged.emplace(inKey);
		state.mIsDue = true;
	}
}

bool		Preferences::Has(std::string_view inKey)									{ return Get().mValues.contains(inKey); }
std::string	Preferences::Text(std::string_view inKey, std::string_view inDefault)		{ return Find(inKey, ValueKind::Text).AsText(inDefault); }
int64_t		Preferences::Whole(std::string_view inKey, int64_t inDefault)				{ return Find(inKey, ValueKind::Whole).AsWhole(inDefault); }
float		Preferences::Number(std::string_view inKey, float inDefault)				{ return Find(inKey, ValueKind::Double).AsFloat(inDefault); }

void		Preferences::SetText(std::string_view inKey, std::string_view inValue)		{ Set(inKey, inValue); }
void		Preferences::SetWhole(std::string_view inKey, int64_t inValue)				{ Set(inKey, inValue); }
void		Preferences::SetNumber(std::string_view inKey, float inValue)				{ Set(inKey, inValue); }

void Preferences::Delete(std::string_view inKey)
{
	PreferenceState& state = Get();
	if (const auto found = state.mValues.find(inKey); found != state.mValues.end())
	{
		state.mValues.erase(found);
		state.mChanged.emplace(inKey);
		state.mIsDue = true;
	}
}

void Preferences::Keep(std::string_view inKey, std::optional<std::string> (*inText)())
{
	Get().mRecords.insert_or_assign(std::string(inKey), inText);
}

static void SaveNow()
{
	PreferenceState& state = Get();
	if (state.mIsOver)
		return;
	for (const auto& [key, text] : state.mRecords)
		Guarded(key, [&] {											// a broken one keeps no other from being stored
			if (const auto now = text())
				Set(key, *now);
		});
	if (!state.mOpened || !std::exchange(state.mIsDue, false) || state.mChanged.empty())
		return;
	state.mCanSave = Guarded("Preferences::Save", [&] {
		try
		{
			if (!state.mDatabase)									// the player may have made room meanwhile
				OpenAnew(state);
			Store(state);
		}
		catch (const Damaged& error)								// while the game runs, nothing is lost
		{
			SetAside(state, error);
			OpenAnew(state);
			Store(state);
		}
		state.mChanged.clear();
	});
}

void Preferences::DeleteAll()
{
	PreferenceState& state = Get();
	for (const auto& [key, value] : state.mValues)
		state.mChanged.insert(key);
	state.mValues.clear();
	if (state.mOpened)
		Guarded("Preferences::DeleteAll", [] { Files::Delete({Place::Persistent, cCopy}); });
	state.mRecords.clear();
	state.mIsDue = true;
	SaveNow();
	state.mIsOver = state.mCanSave;
}

void Preferences::Save()
{
	Get().mIsDue = true;
	if (!IsInFrame())
		SaveNow();
}

bool Preferences::pCanSave()										{ return Get().mCanSave; }

bool Preferences::Claim()
{
	Guarded("Preferences::Claim", [] { Files::MakeFolder({Place::Persistent, ""}); });
	sqlite3* handle = nullptr;
	sqlite3_open(FilePath(Place::Persistent, cClaim).pFull().c_str(), &handle);
	State<PreferenceState>().mClaim.reset(handle);
	sqlite3_busy_timeout(handle, cClosingTime);
	return sqlite3_exec(handle, "BEGIN EXCLUSIVE", nullptr, nullptr, nullptr) != SQLITE_BUSY;		// where nobody can write, nothing gets lost
}
