#include "players/Matches.h"
#include "players/Balls.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/versus/TurnBasedHud.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/core/Screen.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"

// Learning -----------------------------------------------------------------------------------------------------------

std::vector<std::string> MatchRunner::Kicks(bool inOfCareer, bool inOfVersus)
{
	static std::vector<std::shared_ptr<Bundle>> opened;
	std::vector<std::string> bundles, kicks;
	if (inOfCareer)
		bundles.insert(bundles.end(), {"stage1", "stage2", "stage3"});
	if (inOfVersus)
		bundles.insert(bundles.end(), {"multiplayereasy", "multiplayermedium", "multiplayerhard"});
	for (const std::string& bundle : bundles)
		for (const Asset& asset : opened.emplace_back(Bundle::Open(bundle, {Place::Shipped, "Data/" + bundle}))->All(AssetKind::Data))
			if (asset.As<ScenarioData>())
				kicks.push_back(asset.pPath());
	return kicks;
}

WayIn MatchRunner::Learn(ShotRunner& inShots, const std::string& inKick, const std::string& inBall)
{
	constexpr int cTries = 150;
	const AssetOf<ScenarioData> scenario = Assets::Find(inKick);
	const auto learn = [&] {
		KickRunner kick(inShots, scenario, {}, cTries, KickRunner::Wants::Points);
		std::vector<Aim> aims;
		for (const Shooter& shooter : cShooters)
			aims.push_back(kick.BestAim(shooter.mScatter));
		return aims;
	};
	if (inBall.empty())
		return {inKick, scenario->playerPosition, learn(), {}};
	OwnBall ball(inShots, inBall);
	WayIn way{inKick, scenario->playerPosition, learn(), {}};
	ball.Light();
	way.litAims = learn();
	return way;
}

const Aim& MatchRunner::Recall(const ScenarioData& inKick, bool inIsLit) const
{
	const bool isDuel = TarrowFSM::pCurrentStateName() == "TurnBased";
	const auto unlikeness = [&](const WayIn& w) {					// one that a card has changed has no name: it is the nearest of its kind
		return std::tuple(!w.kick.ends_with("/" + inKick.pName()), w.kick.starts_with("multiplayer") != isDuel, (w.from - inKick.playerPosition).Length());
	};
	const WayIn& way = *std::ranges::min_element(mKnown, {}, unlikeness);
	return (inIsLit ? way.litAims : way.aims)[mShooter];
}

// Playing ------------------------------------------------------------------------------------------------------------

static float Now()													{ return static_cast<float>(Time::pFrame()) / 60.0f; }

void MatchRunner::Kick()
{
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	const Shooter& shooter = cShooters[mShooter];
	Engine::Advance(static_cast<int>(60.0f * shooter.mThinks));
	if (!logic->AcceptingSwipes())									// the time is up
		return;
	bool isLit = false;
	for (const std::string place : {"Place1", "Place2", "Place3"})
		if (const std::string ball = "Panel - Balls/Strip/" + place + "/MatchBall"; Scenes::Find(ball + "/Glow"))
		{
			Tap(ball);												// its power is ready
			isLit = !mBall.empty();
		}
	Aim aim = Recall(*logic->pScenarioData(), isLit);
	std::normal_distribution<float> beside(0.0f, shooter.mScatter);
	aim.mPlace += Vec2{beside(mChance), beside(mChance)};
	Input::Script({ShotRunner::ReadFinger(aim.Finger(logic->player->GhostBallPosition()))});
	Wait([&] { return logic->GoalMissHappened(); }, 10);
	Engine::Advance(5);
}

/// From the weakest to the strongest.
static const std::vector<MultiplayerBotProfileData>& Rivals()		{ return Assets::Find("configassets/MultiplayerData").As<MultiplayerData>()->_Tier.front()._BotProfileData; }

static std::string NameOf(const MultiplayerBotProfileData& inRival)	{ return "versus/" + EnumName(inRival._BotType); }
static constexpr std::string_view cCareer = "career/match";

std::vector<std::string> MatchRunner::Names()
{
	Open("Career Map");												// it knows how many there are
	if (!mBall.empty())
		OwnBall::Take(mBall);
	std::vector<std::string> names;
	for (int match = 1; match <= StageManager::pTotalMatches(); ++match)
		names.push_back(std::string(cCareer) + std::to_string(match));
	std::ranges::transform(Rivals(), std::back_inserter(names), [](const MultiplayerBotProfileData& r) { return NameOf(r); });
	return names;
}

MatchReport MatchRunner::Play(const std::string& inName, int inTimes)
{
	const auto play = [&] {
		return inName.starts_with(cCareer) ? PlayCareer(std::stoi(inName.substr(cCareer.size()))) : PlayRival(*std::ranges::find(Rivals(), inName, [](const MultiplayerBotProfileData& r) { return NameOf(r); }));
	};
	MatchReport report{inName, {}};
	for (mShooter = 0; mShooter < cShooters.size(); ++mShooter)
	{
		std::vector<PlayedMatch>& plays = report.plays.emplace_back();
		for (int i = 0; i < inTimes; ++i)
		{
			const float begin = Now();
			plays.push_back(play());
			plays.back().seconds = Now() - begin;
		}
	}
	return report;
}

void MatchRunner::Open(const std::string& inState)
{
	if (TarrowFSM::pCurrentStateName() == inState)
		return;
	if (TarrowFSM::pCurrentStateName() == "Career Map")
		for (int i = 0; i < 5 && TarrowFSM::pCurrentStateName() != "MainMenu"; ++i)		// news may lie over it
		{
			Press(Key::Escape);
			Wait([] { return TarrowFSM::pCurrentStateName() == "MainMenu"; }, 3);
		}
	else if (TarrowFSM::pCurrentStateName() != "MainMenu")
	{
		Shoot(cGoal);
		GiveUpForMenu();
	}
	Await("MainMenu");
	Engine::Advance(30);
	if (inState != "Career Map")
		return;
	Tap("Career");
	Await("Career Map");
	Need(Wait([] { return StageManager::pTotalMatches() > 0; }), "no matches");
	Engine::Advance(60);
}

PlayedMatch MatchRunner::PlayCareer(int inMatch)
{
	Open("Career Map");
	EnergySystem::Instance().SetNewEnergy(EnergySystem::Instance().pMaxEnergy());
	UserData::pInstance()->pCareerProgress().clear();
	StageManager::currentMatch(inMatch - 1);
	StageManager::pCurrentRound(0);
	TarrowFSM::pInstance()->ChangeState("Single Player");
	Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
	Tap("Panel - Objectives/Anywhere");

	PlayedMatch match;
	const auto isWon = [] { return TarrowFSM::pCurrentStateName() == "Post Match"; };
	const auto isOver = [&] { return isWon() || Scenes::Find("Gui/StatePanels/Panel - PostMatchFail"); };
	const auto canKick = [] { const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>(); return logic && MatchLogic::pIsMatchOngoing() && logic->AcceptingSwipes(); };
	for (; !isOver(); ++match.kicks)
	{
		Need(Wait([&] { return isOver() || canKick(); }, 60), "neither kick nor end");
		if (!isOver())
			Kick();
	}
	match.won = isWon();
	Tap(match.won ? "Continue" : "Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	match.balls = match.won ? StageManager::GetProgress(inMatch - 1).CountBalls() : 0;
	match.score = match.won ? static_cast<int>(StageManager::GetMatchHighScore(inMatch - 1)) : 0;
	return match;
}

PlayedMatch MatchRunner::PlayRival(const MultiplayerBotProfileData& inRival)
{
	Open("MainMenu");
	Engine::Advance(90);
	std::string above;
	for (int i = 0; i < 5 && !Find("Versus", above); ++i, Engine::Advance(60))		// what the last match has brought may lie over it
		Press(Key::Escape);
	UserData::mPlayer().arenaTier = 1;
	UserData::mPlayer().medals = 0;
	TurnBasedMatch::pForm(inRival._PlayerScoreRange._Min);
	Tap("Versus");
	Await("TurnBased");
	const Ref<TurnBasedMatch> match = Scenes::First<TurnBasedMatch>();
	const auto offers = [] { const auto hud = Scenes::First<TurnBasedHud>(); return hud && hud->pOffersCard(); };
	const auto isMine = [&] { return match->pTurns() && match->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); };
	const auto isOver = [] { return Scenes::Find("Gui/Panel - Versus Result"); };
	PlayedMatch played;
	while (!isOver())
	{
		Need(Wait([&] { return isOver() || isMine() || offers(); }, 40), "no kick and no result");
		if (offers())
			Tap("Panel - Versus/Card");
		else if (isMine())
		{
			Kick();
			++played.kicks;
		}
		Engine::Advance();
	}
	played.score = match->pScoreCard()._Score;
	played.rivals = match->pOpponent() ? match->pOpponent()->Score() : 0;
	played.won = played.score > played.rivals;
	Tap("Back");
	Await("MainMenu");
	return played;
}
