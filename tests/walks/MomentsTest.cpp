#include "monkey/Look.h"
#include "walks/InCopy.h"
#include "walks/Walk.h"

#include "avatar/figure/PrototypePlayer.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "modes/bonus/PointCollectingMode.h"
#include "modes/levels/CareerModeUtility.h"
#include "gameplay/powers/PowerupManager.h"
#include "match/boosters/BoosterShop.h"
#include "match/MatchStateData.h"
#include "match/hud/CountDown.h"
#include "match/hud/UIAbilityProgressTracker.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "match/versus/TurnBasedMatch.h"
#include "player/levels/SwazzleManager.h"
#include "platform/core/Text.h"
#include "platform/device/Device.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "ui/panels/PauseManager.h"

#include <cstdlib>
#include <set>

namespace
{
	struct Phone : Device
	{
		bool pOnline() override										{ return sOnline; }
		static inline bool sOnline = true;
	};

	/// Cash and powers: one becomes the other, and a power becomes a kick that has it, or a kick taken back.
	struct Books
	{
		static constexpr PowerupType cPowers[]{PowerupType::FireBall, PowerupType::MagnetBall, PowerupType::FreezeBall, PowerupType::MultiBall, PowerupType::Retake};

		static int Retakes()										{ return static_cast<int>(StageManager::matchStateData().matchScoreRecord.mulligans.size()); }
		void Open()
		{
			for (const PowerupType type : cPowers)
				mPrices[type] = BoosterShop::Instance()->pCost(type)->_Cost;
			mUsed = -Retakes() * mPrices[PowerupType::Retake];
		}
		void Kick()
		{
			for (const auto& [type, price] : mPrices)
				mUsed += PowerupManager::PowerupIsActive(type) * price;
		}
		int Worth() const
		{
			int worth = UserData::GetSoftcurrency() + mUsed + Retakes() * mPrices.at(PowerupType::Retake);
			for (const auto& [type, price] : mPrices)
				worth += BoosterShop::Instance()->pCharges(type) * price;
			return worth;
		}

		std::map<PowerupType, int> mPrices;							// before
		int mUsed = 0;
	};

	/// A tap at any moment does what it says, or nothing.
	///
	/// At each moment the process is copied. The copy taps and plays on, and tells what comes of it: that must be what comes of the same tap when
	/// everything is at rest, before the kick or after it, or what comes without a tap. What copies store is read by nobody.
	struct Moments : Walk
	{
		using Outcomes = std::map<std::string, std::string>;		// by what was done

		template <class Try>
		static Outcomes InCopy(const std::string& inWhat, Try inTry)
		{
			std::string told;
			try
			{
				told = ::InCopy([&] {
					std::string lines;
					for (const auto& [what, outcome] : inTry())
						lines += what + "\t" + outcome + "\n";
					return lines;
				});
			}
			catch (const std::exception& error)
			{
				return {{inWhat, error.what()}};
			}
			Outcomes outcomes;
			std::istringstream lines(told);
			for (std::string what, outcome; std::getline(lines, what, '\t') && std::getline(lines, outcome);)
				outcomes[what] = outcome;
			return outcomes;
		}

		// Playing on
		static Vec2 OnScreen(Vec3 inPlace)							{ return Camera::pMain()->WorldToScreen(inPlace).XY(); }
		static Vec2 Ball()											{ return OnScreen(Scenes::First<ScenarioLogic>()->player->GhostBallPosition()); }
		static bool CanKick()
		{
			const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
			if (!logic || !MatchLogic::pIsMatchOngoing() || !logic->AcceptingSwipes() || PauseManager::PauseCallCount() > 0 || CutsceneManager::IsMovieAlive())
				return false;
			const Ref<TurnBasedMatch> duel = Scenes::First<TurnBasedMatch>();
			if (TarrowFSM::pCurrentStateName() == "TurnBased" && duel && duel->pTurns() && !duel->pTurns()->IsLocalPlayerTurn())
				return false;
			const Ref<SceneObject> above = Ui::Under(Ball());
			return !above || above == Ui::pFallThrough();
		}
		static void Kick(Vec2 inAim)								{ Input::Script({ScriptedTouch::Swipe({Ball(), OnScreen({inAim.x, inAim.y, 0})}, 0.2f)}); }
		/// Until a kick can be taken, or nothing comes any more.
		static bool Rest()
		{
			constexpr int cStep = 15, cResult = 12, cMatch = 60;	// frames, and so many steps without a change: a match is silent for long before its end
			Look last;
			for (int still = 0;;)
			{
				Engine::Advance(cStep);
				if (CanKick())
				{
					Engine::Advance(2 * cStep);
					if (CanKick())
						return true;
				}
				Look now = Look::Now();
				still = now.mWhere == last.mWhere ? still + 1 : 0;
				if (still >= (now.Find("Gui/StatePanels/Hud/Pause") || CutsceneManager::IsMovieAlive() ? cMatch : cResult))
					return false;
				last = std::move(now);
			}
		}
		/// Closes what is in the way, as who wants to kick does, and kicks. Tells where he was then, and what he had.
		static std::string PlayOn()
		{
			static constexpr const char* cWays[]{"Panel - Objectives/Anywhere", "Buttons/Continue", "Okay", "PurchaseBooster/Frame/Close", "Purchase/Frame/Close",
				"Currency_IAP/Frame/Close", "StrikoraSettings/Frame/Close", "Inventory/Sheet/Close", "Leaderboard/Body/Close", "Profile/Frame/Close", "CareerHud/Bar/Back", "MainMenu/Play"};
			bool canKick = Rest();
			for (int touches = 0; touches < 6 && !canKick; ++touches, canKick = Rest())
			{
				const Look look = Look::Now();
				const auto way = std::ranges::find_if(look.mTargets, [](const Look::Target& inTarget) {
					return std::ranges::any_of(cWays, [&](const char* end) { return inTarget.mName.ends_with(end); });
				});
				if (way == look.mTargets.end())
					break;
				Input::Script({ScriptedTouch::Tap(way->mPixels)});
			}
			std::string end = Replace(Look::Now().mPlace, " + Retake", "");		// no place, but a button for who has kicked
			const auto add = [&](const char* inName, int inValue) { end += Format(", {0} {1}", inName, inValue); };
			if (canKick)
			{
				const MatchStateData& match = StageManager::matchStateData();
				const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
				end += ", can kick";
				add("goals", match.goals());
				add("misses", match.misses());
				add("score", match.matchScoreRecord.Score() + CareerModeUtility::_LastLevelScore());
				add("mana", static_cast<int>(Scenes::First<UIAbilityProgressTracker>(true)->pTotalMana()));
				add("stars", QuestManager::Instance()->GetStarsCollectedCount());
				if (StageManager::CurrentMatchType() != MatchType::Vrask)
					add("free kick", match.currentScenario());
				const bool isKnown = match.currentScenario() > 0 && !PowerupManager::IsPowerActive();		// else another free kick, or flight
				Kick(cGoal);
				if (!Wait([&] { return logic->GoalMissHappened(); }, 8))
					end += ", but it has no end";
				if (isKnown)
					add("with the next goal", match.matchScoreRecord.Score() + CareerModeUtility::_LastLevelScore());
			}
			const SwazzleUserData& levels = SwazzleManager::Instance().userData;
			add("level", levels.LevelCompleted);
			add("coins", levels.mTotalCurrency);
			add("lives", levels.Lives);
			add("gems", UserData::GetHardcurrency());
			add("errors", Log::pErrors());
			add("cash and powers", sBooks.Worth());
			return end;
		}

		// What can be done at a moment
		static void TapAt(Vec2 inPlace)
		{
			Input::FeedPress(1, inPlace);
			Engine::Advance();
			Input::FeedRelease(1, inPlace);
			Engine::Advance();
		}
		static void LeaveForASecond()
		{
			Input::ReleaseAll();
			Scenes::TellFocused(false);
			Scenes::TellPaused(true);
			Engine::Advance(60);
			Scenes::TellPaused(false);
			Scenes::TellFocused(true);
		}
		static void LoseNetworkForASecond()
		{
			Phone::sOnline = false;
			Engine::Advance(60);
			Phone::sOnline = true;
		}
		/// Each thing that can be tapped, once and twice; where the game pauses to ask, also each answer, which isn't among the old things.
		static Outcomes TryAll(const std::string& inBefore = {}, const std::set<std::string>& inOld = {})
		{
			Outcomes all;
			const auto attempt = [&](const std::string& inWhat, auto inDo) {
				all.merge(InCopy(inBefore + inWhat, [&] {
					if (inBefore.empty())
						sBooks.Open();
					Outcomes outcomes = inDo();
					outcomes[inBefore + inWhat] = PlayOn();
					return outcomes;
				}));
			};
			Look look = Look::Now();
			if (TarrowFSM::pCurrentStateName() == States::MainMenu)
				look.mTargets.clear();								// there the match is over
			std::set<std::string> seen = inOld;
			for (const Look::Target& target : look.mTargets)
				seen.insert(target.mName);
			for (const Look::Target& target : look.mTargets)
			{
				const std::string& name = target.mName;
				if (inOld.contains(name) || name.ends_with("Frame/Music") || name.ends_with("Frame/Sounds") || name.ends_with("Dimmer"))
					continue;
				attempt(name, [&]() -> Outcomes {
					const int pauses = PauseManager::PauseCallCount();
					TapAt(target.mPixels);
					Engine::Advance(30);							// prices wait until they have been seen
					return inBefore.empty() && PauseManager::PauseCallCount() > pauses ? TryAll(name + ", ", seen) : Outcomes();
				});
				if (inBefore.empty())
					attempt(name + cTwice, [&]() -> Outcomes { TapAt(target.mPixels); TapAt(target.mPixels); return {}; });
			}
			attempt("the back key", []() -> Outcomes { Press(Key::Escape); return {}; });
			attempt("a swipe", []() -> Outcomes { Kick(cGoal); Engine::Advance(15); return {}; });
			if (inBefore.empty())
			{
				attempt(cNothing, []() -> Outcomes { return {}; });
				attempt(cAway, []() -> Outcomes { LeaveForASecond(); return {}; });
				attempt(cOffline, []() -> Outcomes { LoseNetworkForASecond(); return {}; });
			}
			return all;
		}

		// Ways to the first event
		static void TakeBalls()										{ UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({"crown", "mirror"}), false); }
		static void Taps(std::initializer_list<const char*> inWhat)
		{
			for (const char* what : inWhat)
			{
				std::string above;
				Wait([&] { return Find(what, above); });
				Tap(what);
			}
		}
		static void Enter(int inMatch, int inCash = 1000)
		{
			UserData::mPlayer().SetCurrency(inCash, 100);
			UserData::pInstance()->pCareerProgress().resize(static_cast<size_t>(inMatch));		// so he has all powers
			Taps({"Menu", "Career"});
			Await("Career Map");
			Need(Wait([] { return StageManager::pTotalMatches() > 0; }), "no matches");
			Engine::Advance(60);
			StageManager::currentMatch(inMatch - 1);
			StageManager::pCurrentRound(0);
			TarrowFSM::pInstance()->ChangeState("Single Player");
			Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
			Tap("Panel - Objectives/Anywhere");
		}
		static void Shots(int inCount, Vec2 inAim)
		{
			for (int i = 0; i < inCount; ++i)
				Shoot(inAim);
		}
		static void KicksOfDuel(int inCount)
		{
			for (int i = 0; i < inCount; ++i)
			{
				Need(Wait(CanKick), "not my kick");
				Shoot(cOver);
			}
		}
		static void CollectPoints()
		{
			static bool sAreEnough;
			sAreEnough = false;
			PointCollectingModeMatch::OnPointCollectingModeMatchCompleted().Add(Callback<>::Free([] { sAreEnough = true; }));
			while (!sAreEnough)
			{
				Shoot({3.0f, 1.9f});
				Wait([] { return sAreEnough || CanKick(); });
			}
		}

		static constexpr const char *cNothing = "nothing", *cTwice = " twice", *cAway = "another app for a second", *cOffline = "no network for a second";
		static inline Books sBooks;
	};

	struct Play
	{
		const char* mName;
		void (*mWay)();												// from the first screen
		std::vector<Vec2> mKicks;									// none: its way ends with the event

		friend void PrintTo(const Play& inPlay, std::ostream* outText)	{ *outText << inPlay.mName; }
	};
	using M = Moments;
	constexpr Vec2 cGoal = Walk::cGoal, cOver = Walk::cOver;

	const Play cPlays[]{
		{"a level lost",		[] { }, {cOver, cGoal, cOver}},
		{"a level won",			[] { M::Shots(2, cGoal); }, {cGoal}},
		{"a match for stars",	[] { M::Enter(6); M::Shoot(cGoal); }, {cGoal, cOver}},
		{"a match won",			[] { M::TakeBalls(); M::Enter(2); M::Shots(2, cGoal); }, {cGoal, cGoal}},
		{"a match lost",		[] { M::Enter(3); M::Shots(StageManager::matchStateData().ScenariosPerMatch() - 1, cOver); }, {cOver}},
		{"a match's round",		[] { M::Enter(5); M::Shoot(cGoal); }, {cGoal}},
		{"a match's clock",		[] { M::Enter(4); M::Shoot(cOver); M::Need(Walk::Wait([] { return Scenes::First<CountDown>(); }, 60), "the clock stands still"); }, {}},
		{"a poor man's match",	[] { M::Enter(4, 0); }, {cOver}},
		{"a duel",				[] { M::TakeBalls(); M::Taps({"Menu", "Versus"}); M::Await("TurnBased"); }, {cGoal}},
		{"a duel's end",		[] { M::Taps({"Menu", "Versus"}); M::Await("TurnBased"); M::KicksOfDuel(4); }, {cGoal}},
		{"a rush's start",		[] { M::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"}); }, {}},
		{"a rush",				[] { M::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"}); }, {cOver}},
		{"a rush's end",		[] { M::Taps({"Menu", "MainMenu/Rush", "Panel - Rush/Frame/Play/Button"}); M::Shoot(cOver);
			M::Need(Walk::Wait([] { return StageManager::matchStateData().TimeRemaining() < 0.1f; }, 200), "the clock stands still"); }, {}},
		{"a free kick",			[] { M::Taps({"Menu", "MainMenu/FreeKick", "Panel - FreeKick/Centre/Frame/First/Play"}); }, {cOver}},
		{"the cards",			[] { M::Taps({"Menu", "MainMenu/Cards", "Panel - FreeKickMiniGame/Box/Frame/Body/Ready/Play"}); }, {{-2.6f, 0.75f}}},
		{"the points",			[] { M::Taps({"Menu", "MainMenu/Points"}); }, {{3.0f, 1.9f}}},
		{"enough points",		[] { M::Taps({"Menu", "MainMenu/Points"}); M::CollectPoints(); }, {}},
	};

	struct EachPlay : Moments, testing::WithParamInterface<Play>
	{
	};
}

TEST_F(Moments, WhoPausesInTheFrameInWhichAMatchIsLostSeesItsResult)
{
	const auto sees = [](const char* inScreen) { return static_cast<bool>(Scenes::Find(std::string("Gui") + inScreen)); };
	constexpr const char *cResult = "/StatePanels/Panel - PostMatchFail", *cPause = "/OverlayPanels/Panel - Pause";
	Need(Wait(CanKick), "no free kick waits");
	Enter(2);
	Shots(StageManager::matchStateData().ScenariosPerMatch(), cOver);
	const std::string frames = InCopy("", [&] {
		int count = 0;
		for (; !sees(cResult); ++count)
			Engine::Advance();
		return Outcomes{{"until then", std::to_string(count)}};
	})["until then"];
	Engine::Advance(std::stoi(frames) - 2);
	for (int frame = 0; frame < 4; ++frame, Engine::Advance())
		EXPECT_EQ(InCopy("", [&] { Press(Key::Escape); return Outcomes{{"both", std::to_string(sees(cResult) && sees(cPause))}}; })["both"], "0") << frame;
}

/// `GAME_MOMENTS=4` in the environment looks at every fourth frame.
TEST_P(EachPlay, ATapAtAnyMomentDoesWhatItSaysOrNothing)
{
	const char* every = std::getenv("GAME_MOMENTS");
	const int step = every ? std::atoi(every) : 60;
	Device::Use<Phone>();
	ScenarioLogic::OnKick().Add(Callback<>::Free([] { sBooks.Kick(); }));
	Need(Wait(CanKick), "no free kick waits");
	GetParam().mWay();

	Outcomes before;
	const auto look = [&] {											// from now on, until a kick can be taken again or the result has come
		constexpr int cLongest = 400;								// frames
		std::vector<std::tuple<int, std::string, std::string>> outcomes;
		const auto add = [&](int inFrame, const Outcomes& inOutcomes) {
			for (const auto& [what, outcome] : inOutcomes)
				outcomes.emplace_back(inFrame, what, outcome);
		};
		int frame = 0;
		for (std::string last; frame < cLongest && !CanKick(); frame += step)
		{
			const Look now = Look::Now();
			if (!now.Find("Gui/StatePanels/Hud/Pause") && std::exchange(last, now.mWhere) == now.mWhere)
				break;
			add(frame, TryAll());
			Engine::Advance(step);
		}
		Rest();
		Outcomes after = TryAll();
		add(frame, after);
		const std::string without = after[cNothing];
		std::map<std::string, std::string> wrong;					// what was done and its outcome: in which frames
		for (const auto& [at, what, outcome] : outcomes)
		{
			const std::string once = what.substr(0, what.find(cTwice)), end = "\n  leads to   " + outcome;
			const bool isTap = what != cAway && what != cOffline, isRetake = what.find("Retake") != std::string::npos;
			if (once.ends_with("Versus/Card") || (what != once && once.ends_with("/MatchBall")))		// changes the rival's shot, and so perhaps who wins; lights a power
				continue;
			const bool doesWhatItSays = (isTap && (outcome == before[once] || outcome == after[once])) || (isRetake && outcome == before[cNothing]);
			const bool isKnown = what != once && wrong.contains(once + end);
			if (outcome != without && !doesWhatItSays && !isKnown)
				wrong[what + end] += Format(" {0}", at);
		}
		for (const auto& [what, frames] : wrong)
			ADD_FAILURE() << "In " << GetParam().mName << ", frames" << frames << ": " << what << "\n  instead of " << without;
		before = std::move(after);
	};
	if (GetParam().mKicks.empty())
		return look();
	Rest();
	before = TryAll();
	for (const Vec2 aim : GetParam().mKicks)
	{
		Kick(aim);
		Need(Wait([] { return Scenes::First<ScenarioLogic>()->Kicked(); }), "no kick");
		look();
	}
}

INSTANTIATE_TEST_SUITE_P(, EachPlay, testing::ValuesIn(cPlays), [](const auto& inInfo) {
	std::string name = inInfo.param.mName;
	std::erase_if(name, [](char c) { return !std::isalnum(c); });
	return name;
});
