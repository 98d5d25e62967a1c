#include "walks/Walk.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/JerseyManager.h"
#include "framework/sound/AudioController.h"
#include "framework/util/TextExtensions.h"
#include "gameplay/kick/BurningBall.h"
#include "match/OfflineVraskServer.h"
#include "modes/bonus/FreeKickManager.h"
#include "modes/levels/LevelRoad.h"
#include "modes/levels/StrikoraPowerUpFireBall.h"
#include "modes/levels/StrikoraPowerUpManager.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "platform/data/Preferences.h"
#include "platform/device/Adverts.h"
#include "platform/device/SocialNetwork.h"
#include "platform/device/Store.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Toggle.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/configuration/records/Rewards.h"
#include "player/configuration/records/RotatingDeal.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/BallProgress.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "player/reports/TDAnalyticsProviders.h"
#include "ui/panels/Price.h"

namespace
{
	/// What the customer has: cash, gems, the levels' coins, energy, and cards of the ball "classic".
	using Books = std::array<int, 5>;

	Books Count()
	{
		const auto& balls = UserData::mPlayer().inventory;
		const auto ball = balls.find("classic");
		return {UserData::GetSoftcurrency(), UserData::GetHardcurrency(), SwazzleManager::Instance().userData.TotalCurrency(), UserData::GetBalance(CurrencyType::Energy),
			ball == balls.end() ? 0 : ball->second.owned};
	}

	/// How often the price was paid and the goods were given; none when the books don't balance.
	std::optional<int> Times(const Books& inBefore, const Books& inAfter, const Books& inEach)
	{
		for (int times = 0; times < 10; ++times)
		{
			Books expected = inBefore;
			for (size_t i = 0; i < expected.size(); ++i)
				expected[i] += times * inEach[i];
			if (expected == inAfter)
				return times;
		}
		return {};
	}

	/// All that is the player's, value by value.
	using Belongings = std::map<std::string, std::string>;

	void List(const std::string& inName, const Value& inValue, Belongings& outAll)
	{
		const Value record = inValue.pKind() == ValueKind::Text && inValue.GetText().starts_with('{') ? Json::Parse(inValue.GetText()) : inValue;
		if (record.pKind() != ValueKind::Map)
			outAll[inName] = Json::Write(record);
		else
			for (const auto& [name, value] : record.GetMap())
				List(inName + "/" + name, value, outAll);
	}

	Belongings Own()
	{
		Belongings all{{"silence", AudioController::MusicMuted() ? "yes" : "no"}};
		List("profile", UserData::LoadLocalJson(), all);
		List("levels", SwazzleManager::Instance().userData.Text(), all);
		return all;
	}

	struct Sale
	{
		std::vector<std::string> mWay;								// from the pitch
		std::string mButton;
		Books mEach;												// what one purchase changes
		int mMost = 4;												// purchases from four taps
		int mFrames = 0;											// of a video
	};
}

/// A customer who taps twice as fast as a person can, and whose telephone dies whenever it likes.
struct Customer : Walk
{
	Customer()
	{
		Await("NewCareerMode");
		UserData& profile = *UserData::pInstance();
		profile.AddSoftCurrency(1000);
		profile.AddHardCurrency(100);
		SwazzleManager::GiveRewardCurrency(400 - SwazzleManager::Instance().userData.TotalCurrency());		// what a ball costs
	}
	/// Nothing gets a chance to save.
	void Die()
	{
		mPhone.reset();
		Engine::Reset();
		mPhone.emplace();
		Adverts::Use<PlaceholderAdverts>();
		mStore = &Store::Use<ScriptedStore>();
		Files::SetFolder(Place::Shipped, GAME_SHIPPED_FOLDER);
		Files::SetFolder(Place::Persistent, mData);
		Game::Start();
		Await("NewCareerMode");
	}
	std::optional<Headless> mPhone;
	ScriptedStore* mStore = nullptr;
};

TEST_F(Customer, EachPurchaseIsPaidAndGivenAsOftenHoweverTheGameEnds)
{
	const Sale cSales[]{
		{{"Menu", "MainMenu/Store", "Panel - Store/TabCoins"}, "Card_cashPack01/Body/Price", {100, -10, 0, 0, 0}},
		{{"Menu", "MainMenu/Store", "Panel - Store/TabEnergy"}, "Card_energyPack02/Body/Price", {0, -18, 0, 10, 0}},
		{{"Menu", "MainMenu/Store", "Panel - Store/TabBags"}, "Card_bagTraining/Body/Price", {-150, 0, 0, 0, 3}},
		{{"Menu", "MainMenu/Purses/Cash", "Panel - Purchase/List/Items/Grid1/Pack/Buy"}, "Panel - Purchase/Confirm/Frame/Buy", {100, -10, 0, 0, 0}, 1},
		{{"Wardrobe/Button", "Inventory/Sheet/BallTab"}, "Sunset/Buy", {0, 0, -400, 0, 0}, 1},
		{{"Bar/Coins"}, "Frame/Watch", {0, 0, 50, 0, 0}, 1, 400}};
	int frames = 0;
	for (const Sale& sale : cSales)
	{
		for (const std::string& step : sale.mWay)
			Tap(step);
		const Books before = Count();
		Rap(sale.mButton);
		Engine::Advance(sale.mFrames + frames++);
		Die();
		const std::optional<int> times = Times(before, Count(), sale.mEach);
		ASSERT_TRUE(times) << sale.mButton << ": " << testing::PrintToString(before) << " became " << testing::PrintToString(Count());
		EXPECT_TRUE(*times >= 1 && *times <= sale.mMost) << sale.mButton << ": " << *times;
	}
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(Customer, WhatIsPaidOrWonIsHisAlsoWhenNoReportOfItGoesOut)
{
	struct Broken : IAnalytics
	{
		void Init(const std::vector<std::string>&) override			{ }
		void RecordIAP(const StoreProduct&, const std::string&, int) override	{ }
		void RecordVirtualItemPurchase(double, const std::string&, const std::string&, double, int) override	{ }
		void SendCustomEvent(const std::string&, const AnalyticsValues&) override	{ throw std::runtime_error("no service"); }
		bool RequiresUserProperty() const override					{ return false; }
	};
	TDAnalyticsManager::AddProvider(std::make_shared<Broken>());
	for (const char* step : {"Wardrobe/Button", "Inventory/Sheet/BallTab", "Sunset/Buy", "Inventory/Sheet/Close"})
		Tap(step);
	EXPECT_TRUE(UserData::IsItemOwned("sunset"));
	for (int kick = 0; kick < 3; ++kick)
		Shoot(cGoal);
	EXPECT_TRUE(Wait([] { return SwazzleManager::LevelCompleted() == 1; }, 5));
}

TEST_F(Customer, WhoStopsAListWithHisFingerBuysNothing)
{
	const auto priceOnShow = [] {
		for (const Ref<Price>& price : Scenes::All<Price>())
			if (const Vec2 place = Ui::pCamera()->WorldToScreen(price->pTransform().pPosition()).XY(); Ui::Under(place) == Ref(price->pObject()))
				return std::pair(Ref(price->pObject()), place);
		Need(false, "no price");
		return std::pair<Ref<SceneObject>, Vec2>();
	};
	const Vec2 middle = Screen::pSize() * 0.5f;
	Die();															// now there is a store
	Tap("Menu");
	for (const auto& [page, tab] : {std::pair("MainMenu/Store", ""), {"MainMenu/Store", "Panel - Store/TabCoins"}, {"MainMenu/Purses/Cash", "Panel - Purchase/Frame/Tab2"}})
	{
		Tap(page);
		Engine::Advance(60);
		if (*tab)
			Rap(tab, 1, 4);
		else
		{
			Input::Script({ScriptedTouch::Swipe({middle, middle + Vec2{0, 300}}, 0.1f)});
			Engine::Advance(10);
		}
		const Books before = Count();
		const auto [price, place] = priceOnShow();
		Input::Script({ScriptedTouch::Tap(place)});
		Engine::Advance(40);
		EXPECT_EQ(Count(), before) << page << tab;
		EXPECT_EQ(Ui::Under(place), price) << page << tab << ": a question";
		Press(Key::Escape);
		Engine::Advance(60);
	}
}

TEST_F(Customer, WhoTapsTwicePaysForWhatHeSaw)
{
	Shoot(cGoal);
	Shoot(cOver);
	const int lives = SwazzleManager::Instance().userData.Lives;
	Rap("Body/TakeBack");
	EXPECT_EQ(SwazzleManager::Instance().userData.Lives, lives - 1);
	Shoot(cGoal);
	GiveUp();
	Tap("Menu");
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");			// the day's free game
	Shoot({-5.5f, 3.0f});											// beside all cards
	See("Panel - FreeKickMiniGame/Box/Frame/Body/Done/Retry");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("MainMenu");
	const Books before = Count();
	for (const int frames : {12, 45})								// as quickly as he can, and as who has seen no answer
	{
		Rap("MainMenu/Cards", 2, frames);
		Rap("Panel - FreeKickMiniGame/Box/Frame/Close", 2, 12);
	}
	EXPECT_EQ(Count(), before);
	Die();
	Tap("Menu");
	Await("MainMenu");
	EXPECT_FALSE(Scenes::Find("MainMenu/Cards/Star")) << "there is one free game a day";
}

TEST_F(Customer, WhoseGameEndsBeforeThePaidKickHasHisGems)
{
	struct Game { const char *mDoor, *mFree, *mPaid; };
	const int gems = UserData::GetHardcurrency();
	for (const Game& game : {Game{"MainMenu/Rush", "Panel - Rush/Frame/Play/Button", "Panel - Rush/Frame/Wait/Retry"},
			 {"MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play"}})
	{
		for (const bool isPaid : {false, true})
		{
			Tap("Menu");
			Await("MainMenu");
			Tap(game.mDoor);
			Tap(isPaid ? game.mPaid : game.mFree);
			Need(WaitForSwipes(), game.mDoor);
			if (!isPaid)
				Shoot({-5.5f, 3.0f});								// beside goal and cards
			Engine::Advance(120);
			Die();
		}
		Tap("Menu");
		Await("MainMenu");
		EXPECT_EQ(UserData::GetHardcurrency(), gems) << game.mDoor;
		Die();
	}
}

TEST_F(Customer, WhoseGameEndsWhenHeHitsACardHasItsPrizeOnce)
{
	const int cash = UserData::GetSoftcurrency();
	Tap("Menu");
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	while (FreeKickManager::pInstance()->pRewardIndex() == 0)		// there are jokers
		Shoot({-2.6f, 0.75f});
	Die();
	Tap("Menu");
	Await("MainMenu");
	EXPECT_GT(UserData::GetSoftcurrency(), cash);
	EXPECT_FALSE(Scenes::Find("MainMenu/Cards/Star")) << "it was the day's free game";
}

TEST_F(Customer, WhoHasWatchedAVideoForAnotherTryAtTheCardsStillHasIt)
{
	Die();															// now there are adverts
	const auto miss = [] {
		Tap("MainMenu/Cards");
		Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
		Shoot({-5.5f, 3.0f});										// beside all cards
		See("Frame/Body/Watch");
		return UserData::GetString(FreeKickManager::_MiniGameTimeKey);
	};
	Tap("Menu");
	const std::string next = miss();
	Tap("Frame/Body/Watch");
	Need(WaitForSwipes(), "no other try");
	Die();
	Tap("Menu");
	Await("MainMenu");
	EXPECT_TRUE(Scenes::Find("MainMenu/Cards/Star"));
	ServerTime::pSettings().mUnixTime += 3600;
	EXPECT_EQ(miss(), next) << "the next free game comes in its time";
	Tap("Frame/Body/Watch");
	ServerTime::pSettings().mUnixTime += 86400;
	while (FreeKickManager::pInstance()->pRewardIndex() == 0)		// there are jokers
		Shoot({-2.6f, 0.75f});
	Shoot({-5.5f, 3.0f});
	See("Body/Lose/Take");
	EXPECT_FALSE(UserData::HasKey(FreeKickManager::_MiniGameTimeKey)) << "he has the new day's game, too";
}

TEST_F(Customer, TheNextFreeGameOfCardsIsNeitherPutOffNorSold)
{
	Die();															// now there are adverts
	UserData::mPlayer().SetCurrency(0, 100);
	Tap("Menu");
	Tap("MainMenu/Cards");
	const auto miss = [](const char* inButton) {
		Tap(std::string("Panel - FreeKickMiniGame/Box/Frame/Body/") + inButton);
		Shoot({-5.5f, 3.0f});										// beside all cards
		See("Panel - FreeKickMiniGame/Box/Frame/Body/Done/Retry");
		Engine::Advance(60);
	};
	miss("Ready/Play");
	const std::string next = UserData::GetString(FreeKickManager::_MiniGameTimeKey);
	ServerTime::pSettings().mUnixTime += 10 * 3600;
	for (const char* way : {"Done/Retry", "Watch"})					// for gems, and for a video
	{
		miss(way);
		EXPECT_EQ(UserData::GetString(FreeKickManager::_MiniGameTimeKey), next) << way;
	}
	const int gems = UserData::GetHardcurrency();
	for (const char* way : {"Done/Retry", "Watch"})
	{
		ServerTime::pSettings().mUnixTime += 21 * 3600;				// he has looked at it all night
		Engine::Advance(120);
		EXPECT_EQ(Scenes::Find("Body/Done/Retry/Text")->Get<Label>()->pText(), "0");
		Tap(std::string("Panel - FreeKickMiniGame/Box/Frame/Body/") + way);
		miss("Ready/Play");
	}
	EXPECT_EQ(UserData::GetHardcurrency(), gems);
}

/// Whatever a step changes is there again, in whichever room, without a word about it in this test.
TEST_F(Customer, WhatWasChangedInAnyRoomIsThereAfterTheGameWasCutOff)
{
	const auto taps = [](std::vector<std::string> inSteps) {
		return [steps = std::move(inSteps)] { std::ranges::for_each(steps, &Customer::Tap); };
	};
	const auto plays = [](std::vector<std::string> inSteps) {
		return [steps = std::move(inSteps)] {
			std::ranges::for_each(steps, &Customer::Tap);
			Need(WaitForSwipes(), "no free kick");
			Shoot(cGoal);
		};
	};
	const std::pair<const char*, std::function<void()>> cChanges[]{
		{"a goal",			plays({})},
		{"the wardrobe",	taps({"Wardrobe/Button", "Inventory/Sheet/BallTab", "Sunset/Buy"})},
		{"the sound",		taps({"Bar/Settings", "Switches/Music"})},
		{"the alerts",		[&] { SocialNetwork::Use<ScriptedSocialNetwork>(); taps({"Bar/Settings", "More/Notifications", "Frame/FriendOnline"})(); }},
		{"a picture",		taps({"Menu", "MainMenu/Profile", "Panel - Profile/Frame/Rim", "finn"})},
		{"a beard",			taps({"Menu", "MainMenu/Locker", "Groups/Head", "Beards", "Grid/beard_full"})},
		{"a shirt",			taps({"Menu", "MainMenu/Locker", "OwnJersey/Button", "Jersey/Colour3"})},
		{"a duel",			plays({"Menu", "MainMenu/Versus"})},
		{"a rush",			plays({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"})},
		{"a city's level",	plays({"Menu", "MainMenu/Chapters", "Paris", "node1", "Panel- Career pre match/Frame/Play"})},
		{"the language",	taps({"Bar/Settings", "Frame/Language", "List/es"})}};
	for (const auto& [room, change] : cChanges)
	{
		SCOPED_TRACE(room);
		Engine::Advance();
		const Belongings before = Own();
		change();
		const Belongings changed = Own();
		Die();
		Belongings left = Own();
		EXPECT_NE(changed, before) << "nothing was changed";
		for (const auto& [name, value] : changed)
			if (const auto old = before.find(name); old == before.end() || old->second != value)
				EXPECT_EQ(left[name], value) << name;
	}
}

TEST_F(Customer, WhoWantsAlertsIsToldThatHisDeviceBlocksThem)
{
	SocialNetwork::Use<ScriptedSocialNetwork>();
	Preferences::SetWhole("PNPCK", 0);
	for (const char* step : {"Bar/Settings", "More/Notifications", "Frame/FriendOnline"})
		Tap(step);
	EXPECT_FALSE(Scenes::Find("Panel - Notifications/Blocked")) << "he wants none";
	EXPECT_FALSE(Scenes::Find("Panel - Notifications/Frame/FriendOnline/Check/Sign")->Get<Widget>()->pEnabled()) << "a tick on what is off";
	for (const char* step : {"Frame/FriendOnline", "Blocked/Frame/Close", "Frame/FriendOnline"})
		Tap(step);
	Die();
	EXPECT_FALSE(UserData::pInstance()->NotifyFriendOnline);
}

TEST_F(Customer, WhoWritesHisNumberHasItAfterTheGameWasCutOff)
{
	for (const char* step : {"Menu", "MainMenu/Locker", "OwnJersey/Button", "Jersey/Number"})
		Tap(step);
	Input::FeedText("9");
	Engine::Advance(2);
	Tap("Jersey/Colour3");
	Die();
	Need(WaitForSwipes(), "no swipes");
	EXPECT_EQ(JerseyManager::jerseyNumber(), "79");
	EXPECT_EQ(JerseyManager::jerseyColor(), CustomJerseyColor::RED);
}

/// The room takes a moment to cover the menu.
TEST_F(Customer, OfTwoButtonsOfTheMenuTappedQuicklyOnlyTheFirstOpensItsRoom)
{
	Tap("Menu");
	Await("MainMenu");
	for (const auto& [button, back] : {std::pair{"MainMenu/Store", "Panel - Store/Back"}, std::pair{"MainMenu/Balls", "Panel - Inventory/Back"}})
		for (const char* next : {"nothing", "MainMenu/Profile", "MainMenu/Purses/Cash"})
		{
			Engine::Advance(60);
			std::string above;
			const std::optional<Vec2> first = Find(button, above), second = Find(next, above);
			Need(first.has_value(), std::string(button) + " after " + next + ": " + above);
			Input::Script({ScriptedTouch::Tap(*first)});
			Engine::Advance(3);
			if (second)
				Input::Script({ScriptedTouch::Tap(*second)});
			Tap(back);
			Await("MainMenu");
		}
}

TEST_F(Customer, AnUpgradeCostsWhatItsButtonSays)
{
	UserData::pInstance()->AddRewards(Rewards::InitializeRewards(Currencies::softCurrency, 0, {"classic"}, {"40"}), true);
	Tap("Menu");
	Await("MainMenu");
	Tap("MainMenu/Balls");
	EXPECT_TRUE(Scenes::Find("Bag/0/Body/Progress/Arrow")) << "it has the cards for it";
	Tap("Bag/0/Body/Base");
	Tap("Bag/0/Body/Info/Details");
	for (const char* bar : {"Now", "Next"})
		EXPECT_TRUE(Scenes::Find(std::string("Panel - BallDetails/Frame/Speed/") + bar)->Below<Widget>()->pVisible()) << bar;
	const Books before = Count();
	Rap("Panel - BallDetails/Frame/Buy");							// "120"; the next level would cost 600
	EXPECT_FALSE(Scenes::Find("Bag/0/Body/Info/Use")) << "it is played already";
	Die();
	EXPECT_EQ(Times(before, Count(), {-120, 0, 0, 0, -6}), 1);
}

TEST_F(Customer, ADealThatEndsWhileItIsLookedAtLeadsToTheNewOnes)
{
	Tap("Menu");
	Tap("MainMenu/Store");
	const std::string ball = UserData::mPlayer().rotatingDeals.begin()->second.item;
	UserData::mPlayer().inventory[ball] = {ball, 1, 12, "Ball"};	// enough for its next level
	Tap("Card_" + ball + "/Body/Price");
	EXPECT_FALSE(Scenes::Find("Panel - BallDetails/Frame/Speed/Gain")) << "one more card improves nothing";
	Clock::AdvanceVirtual(86400.0);
	const Books before = Count();
	Tap("Panel - BallDetails/Frame/Buy");
	Tap("Panel - Store/TabDeals");
	EXPECT_EQ(Count(), before);
}

TEST_F(Customer, AVideoPaysWhatItPromisedAndNotMoreOftenThanTheDataAllow)
{
	Die();															// now there are adverts
	GSConfiguration::mCatalog().virtualGoods.at("cashVideo").rewards.currencies->at(Currencies::softCurrency) = 80;
	for (const char* step : {"Menu", "MainMenu/Store", "Panel - Store/TabCoins"})
		Tap(step);
	const Books before = Count();
	for (int video = 0; video < 6; ++video)							// five a day pay
	{
		Rap("Card_cashVideo/Body/Price");
		Engine::Advance(240);
		if (video == 0)
			EXPECT_NE(Scenes::Find("Panel - Store/Coins/Value")->Get<Label>()->pText(), Korvath::ToUSNumber(Count()[0])) << "it is there before it flies there";
		Tap(video < 5 ? "Collect" : "OK");
	}
	EXPECT_EQ(Times(before, Count(), {80, 0, 0, 0, 0}), 5);
	const auto isGrey = [](const char* inButton) { return Scenes::Find(inButton)->Get<Sprite>()->pColor() == Color::FromHex(0x9AA3B2); };
	EXPECT_TRUE(isGrey("Card_cashVideo/Body/Price"));
	ServerTime::pSettings().mUnixTime += 86400;
	Engine::Advance(60);
	EXPECT_FALSE(isGrey("Card_cashVideo/Body/Price")) << "they pay again at midnight";
	ServerTime::pSettings().mUnixTime -= 86400;
	UserData::mPlayer().SetCurrency(0, 0);
	Tap("Panel - Store/Back");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("MainMenu/FreeCash")) << "what no video brings today calls nobody";
	Tap("MainMenu/Purses/Cash");
	EXPECT_TRUE(isGrey("Panel - Purchase/List/Items/Grid1/Video/Buy"));
	EXPECT_FALSE(isGrey("Panel - Purchase/List/Items/Grid2/Video/Buy"));
	Press(Key::Escape);
	Engine::Advance(60);
	ServerTime::pSettings().mUnixTime += 86400;
	Engine::Advance(70);
	EXPECT_TRUE(Scenes::Find("MainMenu/FreeCash")) << "the menu is open at midnight";
}

TEST_F(Customer, EachVideoOfThePursesShopBringsWhatItsCardSays)
{
	Die();															// now there are adverts
	EnergySystem::Instance().SetNewEnergy(EnergySystem::Instance().pMaxEnergy() - 1);
	Tap("Menu");
	Tap("MainMenu/Purses/Gems");
	Engine::Advance(60);
	EXPECT_TRUE(Scenes::Find("Panel - Purchase/Frame/Tab2")->Get<Toggle>()->pValue());
	for (const auto& [kind, purse] : {std::pair("1", 0), {"2", 1}, {"3", 3}})
	{
		Tap(std::string("Panel - Purchase/Frame/Tab") + kind);
		const Transform& header = Scenes::Find(std::string("Panel - Purchase/List/Items/Header") + kind)->pTransform();
		EXPECT_TRUE(Wait([&] { return header.pLocalScale().x > 1.1f; }, 1)) << "nothing shows where its cards begin";
		Engine::Advance(60);
		const std::string card = std::string("Panel - Purchase/List/Items/Grid") + kind + "/Video";
		Books expected = Count();
		expected[static_cast<size_t>(purse)] += std::stoi(Scenes::Find(card + "/Value")->Get<Label>()->pText());
		Tap(card + "/Buy");
		Engine::Advance(240);
		Tap("Collect");
		EXPECT_EQ(Count(), expected);
	}
}

TEST_F(Customer, TheMenuOffersCashToThePoorAndBagsToTheRich)
{
	Die();															// now there are adverts
	UserData::mPlayer().SetCurrency(100, 0);
	for (const char* step : {"Menu", "MainMenu/Store", "Panel - Store/TabBags", "Card_bagTraining/Body/Price", "Panel - StorePopup/Frame/Close", "Panel - Store/Back"})
		Tap(step);													// he is told where cash is
	Tap("MainMenu/FreeCash");
	Engine::Advance(240);
	Tap("Collect");
	EXPECT_EQ(UserData::GetSoftcurrency(), 150) << "the price of a bag";
	Tap("MainMenu/Bags");
	EXPECT_TRUE(Scenes::Find("Card_cashPack02/Body/Flag")) << "the large pack is cheaper";
	EXPECT_TRUE(Scenes::Find("Card_bagTraining/Body/Contents/meadow")) << "he sees what he will get";
	Tap("Card_bagTraining/Body/Price");
	Wait([] { return UserData::GetSoftcurrency() == 0; }, 5);
	EXPECT_EQ(UserData::GetSoftcurrency(), 0);
}

TEST_F(Customer, ABallChosenOnTheWayOutIsWornAndNoneIsMissing)
{
	UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({"sky", "meadow", "sunset"}), false);
	Tap("Menu");
	Await("MainMenu");
	Tap("MainMenu/Balls");
	Tap("Card_sunset/Body/Base");
	Tap("Card_sunset/Body/Info/Details");
	EXPECT_TRUE(Scenes::Find("Panel - BallDetails/Frame/Head/Powers/Banana")) << "it has its power";
	Tap("Panel - BallDetails/Frame/Equip");
	EXPECT_TRUE(Scenes::Find("Card_sunset/Body/Ability")) << "it counts where he compares";
	Tap("Card_sunset/Body/Base");
	EXPECT_FALSE(Scenes::Find("Card_sunset/Body/Info")) << "its buttons cover what he compares";
	Tap("Bag/1/Body/Base");
	Press(Key::Escape);												// while the two change places
	const auto& loadout = UserData::mPlayer().loadout;
	EXPECT_EQ(loadout, (std::vector<std::string>{"classic", "sunset", "meadow"}));
	EXPECT_EQ(SwazzleManager::Instance().userData.EquippedBall, "sunset");
	Engine::Advance(60);
	Tap("MainMenu/Balls");
	Tap("Card_sky/Body/Base");
	Tap("Card_sky/Body/Info/Use");
	EXPECT_LT(Scenes::Find("Panel - Inventory/Choice")->pTransform().pLocalPosition().y, -1.0f) << "it comes up in no time";
	Tap("Bag/0/Body/Base");
	Engine::Advance(60);
	for (const auto& [card, ball] : {std::pair{"Bag/1/Body/", "sunset"}, {"Bag/Card_sky/Body/", "sky"}})
	{
		Tap(card + std::string("Base"));							// of those that he takes along he chooses, too
		Tap(card + std::string("Info/Use"));
		EXPECT_EQ(SwazzleManager::Instance().userData.EquippedBall, ball);
		EXPECT_EQ(loadout, (std::vector<std::string>{"sky", "sunset", "meadow"})) << "each in its place";
	}
	SwazzleWardrobe::Wear("meadow");
	SwazzleWardrobe::Wear("classic");
	Engine::Advance();
	Die();
	EXPECT_EQ(UserData::mPlayer().loadout, (std::vector<std::string>{"sky", "sunset", "classic"}));
	EXPECT_EQ(SwazzleManager::Instance().userData.EquippedBall, "classic");
}

TEST_F(Customer, EnergyComesForAVideoOrForItsExactPrice)
{
	Die();															// now there are adverts
	EnergySystem& energy = EnergySystem::Instance();
	energy.SetNewEnergy(energy.pMaxEnergy() - 4);
	UserData::mPlayer().SetCurrency(0, 2);
	Tap("Menu");
	Tap("Career");
	Await("Career Map");
	Engine::Advance(60);
	const auto colour = [] { return Scenes::Find("Panel - CareerHud/Bar/FreeEnergy")->Get<Sprite>()->pColor(); };
	const Color invites = colour();
	Tap("Panel - CareerMapHUD/Lives");
	Tap("Panel - BuyLives/Frame/Watch");
	Engine::Advance(30);
	Press(Key::Escape);												// the advert covers the game
	Engine::Advance(210);
	Tap("Collect");
	EXPECT_EQ(energy.pCurrentEnergy(), energy.pMaxEnergy() - 1);
	EXPECT_EQ(Scenes::Find("Panel - BuyLives/Frame/Refill")->Below<Label>()->pText(), "2") << "the price falls with what is missing";
	EXPECT_EQ(Scenes::Find("Panel - BuyLives/Frame/Refill/Full")->Get<Label>()->pText(), "15/15") << "what it brings";
	Tap("Panel - BuyLives/Frame/Refill");
	EXPECT_EQ(energy.pCurrentEnergy(), energy.pMaxEnergy());
	EXPECT_EQ(UserData::GetHardcurrency(), 0);
	EXPECT_NE(colour(), invites) << "no other video brings any today";
	energy.SetNewEnergy(0);
	ServerTime::pSettings().mUnixTime += 86400;
	Engine::Advance();
	EXPECT_EQ(colour(), invites);
}

TEST_F(Customer, WhoClosesTheEnergysPanelWhileItsVideoOpensHasWhatItBrings)
{
	Die();															// now there are adverts
	EnergySystem::Instance().SetNewEnergy(0);
	for (const char* step : {"Menu", "Career", "Panel - CareerMapHUD/Lives"})
		Tap(step);
	Engine::Advance(60);
	std::string above;
	const Vec2 close = Find("Panel - BuyLives/Frame/Close", above).value();
	Rap("Panel - BuyLives/Frame/Watch", 1, 1);
	Input::FeedPress(1, close);
	Engine::Advance();
	Input::FeedRelease(1, close);
	Tap("Collect");
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), 3);
}

TEST_F(Customer, ADayOfEnergyIsSeenOnTheMapUntilItIsOver)
{
	Die();															// now there is a store
	const auto shown = [] {
		std::string text;
		for (const Ref<Label>& label : Scenes::Find("Panel - CareerMapHUD/Lives")->AllBelow<Label>())
			text += label->pEnabled() ? label->pText() : "";
		return text;
	};
	Tap("Menu");
	Tap("Career");
	Await("Career Map");
	Engine::Advance(60);
	const std::string before = shown();
	Tap("Panel - CareerMapHUD/Lives");
	EnergySystem::Instance().SetNewEnergy(0);
	Tap("Panel - BuyLives/Frame/Store/Day");
	Tap("OK");
	EXPECT_TRUE(shown() == "24:00:00" || shown() == "23:59:59") << shown();
	Tap("Panel - CareerMapHUD/Lives");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("Panel - BuyLives/Frame/Refill")) << "energy isn't needed now";
	Press(Key::Escape);
	ServerTime::pSettings().mUnixTime += 86400;
	Engine::Advance(60);
	EXPECT_EQ(shown(), before);
}

TEST_F(Customer, WhoHasPaidFindsNoHoleWhereTheMapHadFreeRewards)
{
	Die();															// now there is a store
	const auto end = [](const char* inTile) {
		Tap("Career");
		Await("Career Map");
		Engine::Advance(60);
		const Ref<SceneObject> tile = Scenes::Find(std::string("Panel - CareerMapHUD/") + inTile);
		return tile ? tile->Get<Widget>()->Bounds().Right() : 0.0f;
	};
	Tap("Menu");
	const float before = end("Free");
	Tap("Panel - CareerMapHUD/Lives");
	Tap("Panel - BuyLives/Frame/Store/Day");
	Tap("OK");
	Press(Key::Escape);
	Await("MainMenu");
	EXPECT_NEAR(end("Versus"), before, 1.0f);
}

TEST_F(Customer, WhatLevelsAndTheirVideosPromiseComesOnce)
{
	Die();															// now there are adverts
	const auto& player = SwazzleManager::Instance().userData;
	const auto watch = [](const std::string& inButton) { Rap(inButton, 2, 6); Engine::Advance(400); };		// a video takes a moment to open
	Shoot(cGoal);
	Need(WaitForSwipes(), "no keeper");
	watch("PowerUps/FireBall");
	EXPECT_TRUE(StrikoraPowerUpManager::Instance().ISPowerUpActive(StrikoraPowerUpType::FireBall));
	Shoot(cGoal);
	Shoot(cOver);
	const int lives = player.Lives;
	Tap("Repeat kick");
	EXPECT_EQ(player.Lives, lives - 1);
	for (int level = 1; level <= 2; ++level)
	{
		const int coins = player.TotalCurrency();
		for (int kick = level == 1 ? 2 : 0; kick < 3; ++kick)
			Shoot(cGoal);
		See("Gui/LevelCompleted");
		Engine::Advance(400);
		const int won = player.TotalCurrency() - coins;
		EXPECT_GT(won, 0);
		if (level == 1)
		{
			watch("Body/Multiply");
			EXPECT_EQ(player.TotalCurrency(), coins + won * SwazzleManager::RewardMultiplier());
			std::string above;
			EXPECT_FALSE(Find("Body/Multiply", above));
			Tap("Next");
			SwazzleManager::Instance().userData.LevelCompleted = 3;	// each fourth level brings an item
			LevelRoad::Played().mNumber = 4;
		}
	}
	const size_t items = player.PurchasedGameItems.size();
	watch("Reward/Body/Yes");
	EXPECT_EQ(player.PurchasedGameItems.size(), items + 1);
	LevelRoad::Played() = {};										// the first one, on its map
	LevelRoad::Skip();
	EXPECT_EQ(player.LevelCompleted, 4);
	LevelRoad::Played() = {1, 5, 5};
	LevelRoad::Skip();
	Engine::Advance();
	Die();
	EXPECT_EQ(SwazzleManager::LevelCompleted(), 5);
	const auto marks = [] { return static_cast<bool>(Scenes::Find("Inventory/Sheet/BallTab/New")) + static_cast<bool>(Scenes::Find("Inventory/Sheet/GearTab/New")); };
	Tap("Wardrobe/Button");
	EXPECT_EQ(marks(), 1) << "the item is new";
	for (const char* tab : {"BallTab", "GearTab"})
	{
		Tap(std::string("Inventory/Sheet/") + tab);
		Engine::Advance(60);
	}
	EXPECT_EQ(marks(), 0) << "he has seen both tabs";
}

TEST_F(Customer, RealMoneyBuysWhatItSaysAndTheGameGoesOn)
{
	Die();															// now there is a store
	const auto openStore = [] { for (const char* step : {"Menu", "MainMenu/Store", "Panel - Store/TabGems"}) Tap(step); };
	openStore();
	const int gems = UserData::GetHardcurrency();
	mStore->mPurchaseFails = PurchaseFailure::UserCancelled;
	Tap("Card_goldPack001/Body/Price");
	Tap("OK");
	mStore->mPurchaseFails.reset();
	Tap("Card_goldPack001/Body/Price");
	Tap("OK");
	EXPECT_EQ(UserData::GetHardcurrency(), gems + 55) << "with five for the VIP points";
	const auto firstDeal = [] { const auto& deals = UserData::mPlayer().rotatingDeals; Need(!deals.empty(), "no deals"); return deals.begin()->second.item; };
	const std::string deal = firstDeal();
	Tap("Card_noAds/Body/Price");
	Tap("OK");
	Die();
	openStore();
	EXPECT_TRUE(Scenes::Find("Card_" + deal)) << "all day long";
	Tap("Panel - Store/Back");
	ServerTime::pSettings().mUnixTime += 86400;
	Tap("MainMenu/Store");
	Engine::Advance(60);
	EXPECT_NE(firstDeal(), deal) << "a day later";
	std::string above;
	EXPECT_TRUE(Find(Scenes::Find("Page/Deals")->pChildren().front()->pName() + "/Body/Price", above)) << "they come first, wherever he was: " << above;
	Tap("Panel - Store/TabGems");
	Engine::Advance(60);
	EXPECT_FALSE(Find("Card_noAds/Body/Price", above)) << "nobody can buy it twice";
}

TEST_F(Customer, ABallFromABagMakesItsDealCheaper)
{
	Tap("Menu");
	Tap("MainMenu/Store");
	Need(Wait([] { return !UserData::mPlayer().rotatingDeals.empty(); }), "no deals");
	Tap("Panel - Store/Back");
	UserData::mPlayer().rotatingDeals.begin()->second = {"gold", 0, 0, 1.25, 100};
	UserData::pInstance()->AddSoftCurrency(1500);
	Tap("MainMenu/Store");
	const auto price = [] { return Scenes::Find("Page/Deals")->pChildren().front()->Child("Body/Price")->Below<Label>()->pText(); };
	EXPECT_EQ(price(), "100");
	Tap("Card_bagChampion/Body/Price");
	EXPECT_EQ(price(), "30");
}

TEST_F(Customer, WhoHasAllBallsAtTheirTopLevelReadsThatInPlaceOfYesterdaysDeals)
{
	const auto deals = [] { return std::ranges::count_if(Scenes::Find("Page/Deals")->pChildren(), [](const SceneObject* c) { return c->pActive(); }); };
	const auto openStore = [] { Tap("MainMenu/Store"); Engine::Advance(60); };
	Tap("Menu");
	openStore();
	EXPECT_EQ(deals(), 3);
	EXPECT_FALSE(Scenes::Find("Page/NoDeals"));
	Tap("Panel - Store/Back");
	for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
		if (item.type == GameItem::ItemType::Ball)
			for (InventoryEntry& ball = UserData::mPlayer().inventory[id] = {id, 1, 0, "Ball"}; BallProgress::Of(id).HasNextLevel();)
				++ball.mLevel;
	openStore();
	EXPECT_EQ(deals(), 0) << "nobody pays for cards without a use";
	Tap("Panel - Store/Back");
	UserData::pInstance()->AddSoftCurrency(2000);
	openStore();
	for (const char* bag : {"Training", "Star", "Champion"})
		EXPECT_FALSE(Scenes::Find(std::string("Card_bag") + bag + "/Body/Price")) << "nor for bags full of them";
	Tap("Panel - Store/Back");
	EXPECT_FALSE(Scenes::Find("MainMenu/Bags"));
	ServerTime::pSettings().mUnixTime += 86400;
	openStore();
	EXPECT_EQ(deals(), 0);
	const auto height = [](const char* inPart) { const Ref<SceneObject> part = Scenes::Find(inPart); Need(static_cast<bool>(part), inPart); return part->pTransform().pLocalPosition().y; };
	EXPECT_LT(height("Page/NoDeals"), height("Page/DealsHeader"));
}

TEST_F(Customer, ABallThatHasAllItsCardsIsOfferedNoMoreOfThem)
{
	auto& balls = UserData::mPlayer().inventory;
	Tap("Menu");
	Tap("MainMenu/Store");
	Need(Wait([] { return !UserData::mPlayer().rotatingDeals.empty(); }), "no deals");
	Tap("Panel - Store/Back");
	UserData::mPlayer().rotatingDeals.begin()->second = {"crown", 0, 0, 1.25, 15};
	balls["crown"] = {"crown", 1, 4, "Ball"};						// its last level takes five
	for (const auto& [best, level] : {std::pair("classic", 3), {"sky", 3}, {"gold", 3}, {"mirror", 2}, {"night", 2}})
		balls[best] = {best, level, 0, "Ball"};
	balls["meadow"] = {"meadow", 2, 18, "Ball"};					// 20
	Tap("MainMenu/Store");
	const Books before = Count();
	const Ref<SceneObject> deal = Scenes::Find("Page/Deals")->pChildren().front();
	Tap(deal->pName() + "/Body/Price");
	Tap("Panel - BallDetails/Frame/Buy");
	Tap("OK");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("Panel - BallDetails"));
	EXPECT_FALSE(deal->pActive());
	EXPECT_FALSE(Scenes::Find("Card_bagChampion/Body/Price")) << "it was the last ball of this bag that wanted any";
	Tap("Card_bagTraining/Body/Price");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("Card_bagTraining/Body/Price"));
	EXPECT_EQ(Scenes::Find("Card_bagTraining/Body/Progress/Value")->Get<Label>()->pText(), "Complete");
	EXPECT_EQ(before[1] - Count()[1], 15);
}

TEST_F(Customer, TheMenuMarksTheStoreOnlyWhileNewDealsWaitThere)
{
	constexpr int64_t cHour = 3600;
	int64_t& time = ServerTime::pSettings().mUnixTime;
	time += 20 * cHour - time % (24 * cHour);						// in the evening
	const auto isMarked = [] {
		Tap("MainScreen/Menu/Button");
		Await("MainMenu");
		Engine::Advance(30);
		const bool marked = static_cast<bool>(Scenes::Find("MainMenu/Store/New"));
		Tap("MainMenu/Store");
		Engine::Advance(30);
		for (int i = 0; i < 2; ++i)
		{
			Press(Key::Escape);
			Engine::Advance(60);
		}
		return marked;
	};
	EXPECT_TRUE(isMarked());
	time += 3 * cHour;
	EXPECT_FALSE(isMarked()) << "they are still the same";
	time += 18 * cHour;
	EXPECT_TRUE(isMarked()) << "the next day, though he comes earlier";
}

TEST_F(Customer, AStoreThatAnswersLateStillSells)
{
	for (const auto& [way, pack] : {std::pair("MainMenu/Purses/Cash", "Panel - Purchase/List/Items/Grid2/Pack/Buy"), {"MainMenu/Store", "Card_goldPack001/Body/Price"}})
	{
		Die();														// now there is a store
		Need(Wait([&] { return !mStore->pProducts().empty(); }), "nothing is sold");
		const auto products = std::exchange(mStore->mProducts, {});
		const auto price = [pack] { const Ref<SceneObject> button = Scenes::Find(pack); return button && button->pActiveInTree() ? button->Below<Label>()->pText() : ""; };
		Tap("Menu");
		Tap(way);
		Engine::Advance(30);
		EXPECT_EQ(price(), "") << "nobody sells it yet";
		EXPECT_FALSE(Scenes::Find("Panel - Purchase/List/Items/NoAds")) << "neither this";
		mStore->mProducts = products;
		mStore->OnOpened();
		EXPECT_EQ(price(), "TEST");
		EXPECT_EQ(static_cast<bool>(Scenes::Find("Panel - Purchase/List/Items/NoAds")), way == std::string("MainMenu/Purses/Cash"));
	}
}

TEST_F(Customer, WhoLacksGemsInTheMiddleOfAGameBuysThemAndGoesOn)
{
	Die();															// now there is a store
	UserData::mPlayer().SetCurrency(100, 0);
	Tap("Menu");
	Tap("MainMenu/Cards");
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play");
	const FreeKickManager& game = *FreeKickManager::pInstance();
	while (game.pRewardIndex() == 0)								// there are jokers
		Shoot({-2.6f, 0.75f});
	const int won = game.GetTotalPrize().cash;
	Shoot({-5.5f, 3.0f});											// beside all cards
	Tap("Body/Lose/Go");
	Tap("Panel - StorePopup/Frame/Store");
	Tap("Panel - Purchase/Frame/Tab1");
	Tap("Panel - Purchase/List/Items/Grid1/Pack/Buy");				// cash, for gems
	Tap("Panel - Purchase/Confirm/Frame/Buy");
	Tap("Panel - StorePopup/Frame/Store");
	Tap("Panel - Purchase/List/Items/Grid2/Pack/Buy");
	Tap("OK");
	Press(Key::Escape);
	Tap("Body/Lose/Go");
	Need(WaitForSwipes(), "the game is over");
	EXPECT_EQ(game.GetTotalPrize().cash, won);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(Customer, WhoLacksMoneyGoesToTheStoreAndComesBackToWhereHeWas)
{
	UserData::mPlayer().SetCurrency(0, 0);
	UserData::mPlayer().inventory["classic"] = {"classic", 1, 6, "Ball"};
	for (const char* step : {"Menu", "MainMenu/Balls", "Bag/0/Body/Base", "Bag/0/Body/Info/Details", "Panel - BallDetails/Frame/Buy", "Panel - StorePopup/Frame/Store", "Panel - Store/Back"})
		Tap(step);
	Tap("Panel - Inventory/Back");
	OfflineVraskServer::CountFreeRun();
	for (const char* step : {"MainMenu/Rush", "Panel - Rush/Frame/Wait/Retry", "Panel - StorePopup/Frame/Store"})
		Tap(step);
	for (const char* step : {"Panel - Purchase/Frame/Tab3", "Panel - Purchase/List/Items/Grid3/Pack/Buy", "Panel - Purchase/Confirm/Frame/Buy", "Panel - StorePopup/Frame/Store"})
		Tap(step);
	Engine::Advance(60);
	EXPECT_TRUE(Scenes::Find("Panel - Purchase/Frame/Tab2")->Get<Toggle>()->pValue()) << "gems are what he lacks for energy";
	Press(Key::Escape);
	Tap("Panel - Rush/Frame/Close");
	Await("MainMenu");
	for (const char* step : {"MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play"})
		Tap(step);
	Shoot({-5.5f, 3.0f});											// beside all cards
	Tap("Panel - FreeKickMiniGame/Box/Frame/Body/Done/Retry");
	See("Panel - StorePopup/Frame/Store");
	Press(Key::Escape);
	Press(Key::Escape);												// the match below the box isn't paused
	Await("MainMenu");
}

TEST_F(Customer, AFireballWaitsInSilenceUntilItsPlayerIsBack)
{
	Need(WaitForSwipes(), "no level");
	SwazzleManager::LevelCompleted(1);								// the next one begins with a keeper
	Engine::Advance();
	Die();															// now there are adverts
	const auto burns = [] { return AudioController::IsPlayingSound(StrikoraPowerUpEffect::FIREBALL_BURNING); };
	Need(WaitForSwipes(), "no level");
	Tap("PowerUps/FireBall");
	Need(Wait(burns), "no fire");
	Tap("Menu");
	Await("MainMenu");
	Engine::Advance(200);
	EXPECT_FALSE(burns());
	Tap("MainMenu/Play");
	EXPECT_TRUE(Wait(burns));
	Engine::Advance(60 * 40);										// its lock is over
	std::string above;
	EXPECT_FALSE(Find("PowerUps/FireBall", above)) << "another video for what he has";
	Tap("Menu");
	Tap("MainMenu/Points");
	Need(WaitForSwipes(), "no points");
	EXPECT_FALSE(BurningBall::Burns()) << "without a flame, past the keeper";
	GiveUp();
	Await("MainMenu");
	Tap("MainMenu/Versus");
	Need(Wait([] { return TarrowFSM::pCurrentStateName() == "TurnBased" && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no duel");
	EXPECT_FALSE(StrikoraPowerUpManager::Instance().ISPowerUpActive(StrikoraPowerUpType::FireBall)) << "it is for the levels";
	GiveUp();
	Await("MainMenu");
	Tap("MainMenu/Play");
	EXPECT_TRUE(Wait(burns)) << "he has paid for it";
	Die();
	EXPECT_TRUE(Wait(burns)) << "and no kick has had it yet";
	EXPECT_FALSE(Find("PowerUps/FireBall", above));
	Shoot(cGoal);
	Die();
	Need(WaitForSwipes(), "no level");
	EXPECT_FALSE(Wait(burns, 5));

	Engine::Advance(60 * 40);										// until there is another one
	Tap("PowerUps/FireBall");
	Tap("Menu");													// before its video has opened
	Engine::Advance(200);
	Tap("MainMenu/Points");
	EXPECT_FALSE(Wait(burns, 5)) << "in another mode";
}

TEST_F(Customer, AFireballWaitsForAKickWithSomethingToBurn)
{
	Die();															// now there are adverts
	const auto burns = [] { return Wait([] { return AudioController::IsPlayingSound(StrikoraPowerUpEffect::FIREBALL_BURNING); }, 5); };
	Shoot(cGoal);
	Need(WaitForSwipes(), "no keeper");
	Tap("PowerUps/FireBall");
	Need(burns(), "no fire");
	for (const bool dies : {true, false})
	{
		if (dies)
			Die();
		else
		{
			Tap("Menu");
			Tap("MainMenu/Play");
		}
		Need(WaitForSwipes(), "no level");
		EXPECT_FALSE(burns()) << "before an open goal";
	}
	Shoot(cGoal);
	Need(WaitForSwipes(), "no keeper");
	EXPECT_TRUE(burns()) << "he has paid for it";
	Shoot(cOver);
	Tap("Repeat kick");
	Need(WaitForSwipes(), "the kick doesn't come again");
	EXPECT_TRUE(burns()) << "it was kicked with it";
	Shoot(cGoal);
	Need(WaitForSwipes(), "no wall");
	EXPECT_FALSE(burns());
	Shoot(cOver);
	Tap("Repeat kick");
	Need(WaitForSwipes(), "the kick doesn't come again");
	EXPECT_FALSE(burns());
}

TEST_F(Customer, WhatWasPaidForAKickThatNeverComesIsGivenBack)
{
	UserData::mPlayer().arenaTier = 2;								// the first one costs nothing
	const auto awaitKick = [] { Need(WaitForSwipes(), "no free kick"); Engine::Advance(30); };
	const auto owns = [] { return std::pair(Count(), SwazzleManager::Instance().userData.Lives); };
	const std::pair<const char*, std::function<void()>> cPayments[]{
		{"a life", [&] { Shoot(cGoal); Shoot(cOver); Tap("Repeat kick"); }},
		{"the energy of a level", [&] { Tap("Menu"); Tap("MainMenu/Chapters"); Engine::Advance(60); Tap("Paris"); Await("CareerModeMap"); Tap("node1"); Tap("Panel- Career pre match/Frame/Play"); }},
		{"the stake of a duel", [&] { Tap("Menu"); Tap("MainMenu/Versus"); Tap("Arena1/Play"); Await("TurnBased"); }},
	};
	for (const auto& [name, pay] : cPayments)
	{
		awaitKick();
		const auto before = owns();
		pay();
		awaitKick();
		EXPECT_NE(owns(), before) << name << " costs nothing";
		Die();
		awaitKick();
		EXPECT_EQ(owns(), before) << name;
	}
}

TEST_F(Customer, WhoLacksCoinsBuysThemAndShoots)
{
	Die();															// now there is a store
	SwazzleManager::TakeCurrency(SwazzleManager::Instance().userData.TotalCurrency());
	Tap("Wardrobe/Button");
	Tap("Inventory/Sheet/BallTab");
	Tap("Sunset/Buy");
	Tap("Frame/Watch");
	Engine::Advance(400);
	std::string above;
	EXPECT_FALSE(Find("Frame/Watch", above)) << "one must wait for the next";
	EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency(), 50);
	Tap("Frame/Purchase/Buy");
	Tap("OK");
	EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency(), 1050);
	Tap("Sunset/Buy");
	EXPECT_EQ(SwazzleManager::Instance().userData.TotalCurrency(), 650);
	Press(Key::Escape);
	Shoot(cGoal);
}
