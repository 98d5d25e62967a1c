#include "devtools/PlayerConsole.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "devtools/UiConsole.h"
#include "framework/assets/ResourceManager.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"

REGISTER(PlayerConsole)

namespace
{
	constexpr const char* cNoAds = "disable_all_Ads";
	constexpr const char* cNoMoreGames = "disable_moregames";

	struct Switch
	{
		const char *mCommand, *mWhat, *mKey;
		bool mSets;													// or deletes the preference
		const char* mText;
	};
	constexpr Switch cSwitches[] = {
		{"disable", "ads", cNoAds, true, "Disabled all ads"}, {"disable", "moregames", cNoMoreGames, true, "Disabled more games"},
		{"ads", "on", cNoAds, true, "ads on"}, {"ads", "off", cNoAds, false, "ads off"},
		{"moregames", "on", cNoMoreGames, true, "moregames on"}, {"moregames", "off", cNoMoreGames, false, "moregames off"}};
}

bool PlayerConsole::OnExecute(const Words& inArgs, const std::string&)
{
	const std::string& name = inArgs.front();
	if (inArgs.size() == 1 && name == "reset")
		Reset();
	else if (inArgs.size() == 2 && name == "unlock" && inArgs[1] == "inventory")
		UnlockInventory();
	else if (const auto row = std::ranges::find_if(cSwitches, [&](const Switch& s) { return inArgs.size() == 2 && name == s.mCommand && inArgs[1] == s.mWhat; }); row != std::end(cSwitches))
	{
		row->mSets ? Preferences::SetWhole(row->mKey, 1) : Preferences::Delete(row->mKey);
		Log::Error(row->mText);
	}
	else if (inArgs.size() == 3 && (name == "add" || (name == "level" && inArgs[1] == "set")))
		Give(name == "add" ? inArgs[1] : name, inArgs[2]);
	else
		Refuse(inArgs);
	return true;
}

void PlayerConsole::Reset()
{
	Preferences::Delete(cNoAds);
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	profile = SwazzleUserData(0, 0, "HHH", 1000, 3);
	profile.OnCurrencyUpdate();
	profile.OnLivesUpdated(profile.Lives);
	Log::Error("Player reset called");
}

void PlayerConsole::Give(const std::string& inWhat, const std::string& inNumber)
{
	const auto number = ParseWhole(inNumber);
	if (!number || *number != static_cast<int>(*number))
		return Log::Error("Player console :Not proper number entered !");
	const int value = static_cast<int>(*number);
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	if (inWhat == "coins")
		profile.AddCurrency(value);
	else if (inWhat == "revives")
		profile.AddLives(value);
	else if (inWhat == "level")
		profile.LevelCompleted = std::max(value, 0) - 1;
	else
		return Refuse({"add", inWhat, inNumber});
}

void PlayerConsole::UnlockInventory()
{
	Log::Error("unlock inventory");
	UiConsole::WriteLine("Unlocking..");
	ResourceManager::Load("strikoradata/CostumeData", {*this, [](ResourceEvent inEvent, const std::string&, const Asset& inData) {
		const auto* costumes = inEvent == ResourceEvent::COMPLETE && inData ? inData.As<SwazzleCostumeData>() : nullptr;
		if (!costumes)
			return;
		std::vector<std::string> names;
		for (const StrikoraCostumeData& costume : costumes->_Costumes)
			names.push_back(costume._CostumeName);
		Own(names, "Costumes unlocked!");
	}});
	ResourceManager::Load("strikoradata/BallData", {*this, [](ResourceEvent inEvent, const std::string&, const Asset& inData) {
		const auto* balls = inEvent == ResourceEvent::COMPLETE && inData ? inData.As<SwazzleBallData>() : nullptr;
		if (!balls)
			return;
		std::vector<std::string> ids;
		for (const SwazzleBallData::BallData& ball : balls->_Balls)
			if (GSConfiguration::mCatalog().gameItems.contains(ball._GameItemId))
				ids.push_back(ball._GameItemId);
		Own(ids, "Balls unlocked!");
	}});
}

void PlayerConsole::Own(const std::vector<std::string>& inItems, const char* inText)
{
	for (const std::string& item : inItems)
		SwazzleWardrobe::Own(item);
	UiConsole::WriteLine(inText);
}
