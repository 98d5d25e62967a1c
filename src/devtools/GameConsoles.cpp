#include "devtools/GameConsoles.h"

#include "devtools/DebugConsole.h"
#include "devtools/UiConsole.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "match/hud/UiWindInfo.h"
#include "platform/data/DownloadCache.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/render/Light.h"
#include "platform/render/Quality.h"
#include "player/backend/GSBallCheats.h"
#include "player/profile/UserData.h"
#include "presentation/effects/QualityManager.h"
#include "services/accounts/TDGooglePlayAchievementManager.h"

REGISTER(BallConsole)
REGISTER(CacheConsole)
REGISTER(LightConsole)
REGISTER(GPGSConsole)
REGISTER(StoreConsole)
REGISTER(WindConsole)
REGISTER(QualityConsole)
REGISTER(UiCurrencyConsole)
REGISTER(EnergyConsole)

// Balls ---------------------------------------------------------------------------------------------------------------

static Callback<bool> TellWhether(const char* inWell, const char* inBadly)
{
	return Callback<bool>::Free([=](bool inGood) { UiConsole::WriteLine(inGood ? inWell : inBadly); });
}

bool BallConsole::OnExecute(const Words& inArgs, const std::string&)
{
	if (inArgs[0] == "add")
	{
		if (inArgs.size() == 2 && inArgs[1] == "all")
			GSBallCheats::AddAllBalls("me", TellWhether("Successfully added all balls to players inventory!", "Something went wrong while adding balls to players inventory!"));
		else
			UiConsole::WriteLine("Invalid arguments!, try \"ball add all\"");
	}
	else if (inArgs[0] == "level")
	{
		if (inArgs.size() == 2)
			GSBallCheats::SetAllBallLevel("me", Whole(inArgs[1]), TellWhether("Successfully set players ball level!", "Something went wrong while setting players ball level!"));
		else
			UiConsole::WriteLine("Invalid arguments!, try \"ball level level_id\"");
	}
	else
		Refuse(inArgs);
	return true;
}

// Caches --------------------------------------------------------------------------------------------------------------

bool CacheConsole::OnExecute(const Words& inArgs, const std::string&)
{
	if (EqualsIgnoringCase(inArgs[0], "clear") || EqualsIgnoringCase(inArgs[0], "cls"))
		ClearAll();
	else if (EqualsIgnoringCase(inArgs[0], "vantorcls"))
		ClearDownloads();
	else
		Refuse(inArgs);
	return true;
}

void CacheConsole::ClearAll()
{
	UiConsole::WriteLine("Successfully cleared cache.");
	for (const FilePath& file : Files::List({Place::Persistent, ""}, "*", true))
	{
		const size_t slash = file.pName().find('/');
		if (file.pName().starts_with("preferences.db"))				// the game has it open; it is emptied below
			continue;
		if (slash == std::string::npos)
			Files::Delete(file);
		else
			Files::DeleteFolder({Place::Persistent, file.pName().substr(0, slash)});
	}
	Preferences::DeleteAll();
}

void CacheConsole::ClearDownloads()
{
	const bool isClear = Guarded("Cache", [] { DownloadCache::Clear(); });
	const std::string text = isClear ? "Vantor Cache cleared" : "Failed to clear vantor cache";
	UiConsole::WriteLine(text);
	Log::Info(text);
}

// What is drawn -------------------------------------------------------------------------------------------------------

bool LightConsole::OnExecute(const Words& inArgs, const std::string&)
{
	static constexpr std::pair<std::string_view, LightKind> cKinds[] = {{"point", LightKind::Point}, {"spot", LightKind::Spot}, {"dir", LightKind::Sun}};
	const std::vector<Ref<Light>> lights = Scenes::All<Light>();
	for (const auto& [name, kind] : cKinds)
		if (inArgs[0] == name)
		{
			for (const Ref<Light>& light : lights)
				if (light->pKind() == kind)
					light->pEnabled(!light->pEnabled());
			return true;
		}
	const auto strength = inArgs[0] == "str" && inArgs.size() == 2 ? ParseNumber(inArgs[1]) : std::nullopt;
	if (!strength)
	{
		UiConsole::WriteLine("Invalid Command try dir, spot or point");
		UiConsole::WriteLine("Invalid Command try \"light str number\"");
		return false;
	}
	for (const Ref<Light>& light : lights)
		if (light->pKind() == LightKind::Sun)
			light->pShadowStrength(static_cast<float>(*strength));
	return true;
}

bool WindConsole::OnExecute(const Words& inArgs, const std::string&)
{
	if (inArgs.size() != 2 || inArgs[0] != "info")
		return false;
	for (const Ref<UiWindInfo>& info : Scenes::All<UiWindInfo>(true))
		info->pObject().pActive(inArgs[1] == "on");
	return true;
}

bool QualityConsole::OnExecute(const Words& inArgs, const std::string&)
{
	if (inArgs[0] == "get")
		TellLevel();
	else if (inArgs[0] == "au" && inArgs.size() == 2)
	{
		const Ref<QualityManager> manager = Scenes::First<QualityManager>(true);
		if (!manager)
			UiConsole::WriteLine("Could not find QualityManager.");
		else
		{
			manager->pEnabled(inArgs[1] == "1" || inArgs[1] == "on");
			DebugConsole::Tell(Format("QualityManager enabled? : {0}", manager->pEnabled()));
		}
	}
	else if (inArgs[0] == "set" && inArgs.size() >= 2)
		SetLevel(inArgs);
	else
		Refuse(inArgs);
	return true;
}

void QualityConsole::TellLevel()
{
	DebugConsole::Tell("Current Quality : " + Quality::pNames()[static_cast<size_t>(Quality::pLevel())]);
}

void QualityConsole::SetLevel(const Words& inArgs)
{
	const int64_t level = ParseWhole(inArgs[1]).value_or(Utilities::GetQualityIndexByName(inArgs[1]));
	if (level < 0 || level >= std::ssize(Quality::pNames()))
		return DebugConsole::Tell(Format("Invalid index : {0}", level));
	Quality::pLevel(static_cast<int>(level), inArgs.size() > 2 && (inArgs[2] == "1" || inArgs[2] == "off"));
	TellLevel();
}

// What the player has -------------------------------------------------------------------------------------------------

bool GPGSConsole::OnExecute(const Words& inArgs, const std::string&)
{
	if (inArgs[0] != "ach" || inArgs.size() < 3)
	{
		Refuse(inArgs);
		return true;
	}
	const int index = Whole(inArgs[1]), increment = Whole(inArgs[2]);
	const auto table = ResourceManager::LoadFromResources<TDGooglePlayAchievementsData>("TDGooglePlayAchievements");
	if (table && index >= 0 && index < std::ssize(table->_Achievements))
		TDGooglePlayAchievementManager::IncrementAchievement(index, increment);
	else
		Log::Info(Format("Couldn't find the index {0}", index));
	return true;
}

bool UiCurrencyConsole::OnExecute(const Words& inArgs, const std::string&)
{
	if (inArgs.size() != 2)
		return false;
	const auto type = EnumValue<CurrencyType>(inArgs[0]);
	if (!type)
		throw std::invalid_argument("\"" + inArgs[0] + "\" is no currency");
	const auto amount = ParseWhole(inArgs[1]);
	UserData* profile = UserData::pInstance();
	if (amount && profile)
		*amount < 0 ? void(profile->SubtractCurrency(*type, static_cast<int>(-*amount))) : profile->AddCurrency(*type, static_cast<int>(*amount));
	UiConsole::WriteLine(amount ? "Currency updated" : "Cannot parse to INTEGER!!!!");
	return false;
}
