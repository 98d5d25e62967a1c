#include "presentation/sound/AudioGameplayController.h"

#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/MatchCamera.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/audio/SoundTweens.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"
#include "services/adverts/AdLogic.h"

REGISTER(AudioGameplayController)

namespace
{
	const Sounds::Names _BallBounce{"SFX_Universal_Object_Ball_BounceOnGrass_01", "SFX_Universal_Object_Ball_BounceOnGrass_02", "SFX_Universal_Object_Ball_BounceOnGrass_03",
		"SFX_Universal_Object_Ball_BounceOnGrass_04", "SFX_Universal_Object_Ball_BounceOnGrass_05"};
	const Sounds::Names _OpponentAimShot{"SFX_Universal_UI_LineUpShot_Opponent_01", "SFX_Universal_UI_LineUpShot_Opponent_02", "SFX_Universal_UI_LineUpShot_Opponent_03"};
	const Sounds::Names _GetReady{"VO_Lets_Do_This_3", "VO_May_The_Games_Begin_4"};
	const std::string _BallFly = "SFX_Universal_Object_BallFlies_PlayerOrOpponent_01";
	const std::string _BallKick = "SFX_Universal_Object_BallKick_PlayerOrOpponent_01";
	const std::string _BallMiss = "SFX_Universal_Object_BallMiss_01";
	const std::string _PlayerScoreGoal = "SFX_Universal_Object_BallInGoal_PlayerScores_01";
	const std::string _OpponentScoreGoal = "SFX_Universal_Object_BallInGoal_OpponentScores_01";
	const std::string _PlayerAimShot = "SFX_Universal_UI_LineUpShot_Player_01";
	const std::string _Rain = "SFX_Universal_UI_DefendingPowerup_Rain_01";
	const std::string _Wind = "SFX_Universal_UI_DefendingPowerup_Wind_01";
	const std::string _DeflateBall = "SFX_Universal_UI_DefendingPowerup_DeflateBall_01";
	const std::string _Defender = "SFX_Universal_UI_DefendingPowerup_Wall_01";
	const std::string _TimerCountDown = "SFX_Universal_UI_Timer_Countdown_01";
	const std::string _TimeOut = "SFX_Universal_UI_Timer_TimesUp_01";
	const std::string _CameraPan = "SFX_Universal_UI_Camera_PanOutDuringPlayerShot_01";
	const std::string _PlayerTurnFinalRound = "SFX_Universal_Ambience_PlayersTurn_FinalRound_01";
	const std::string _LightGreen = "SFX_Universal_UI_PointCounter_GreenPoint_01";
	const std::string _LightRed = "SFX_Universal_UI_PointCounter_RedNoPoint_01";
	const std::string _YouWin = "SFX_Universal_UI_MatchEnd_PlayerWins_01";
	const std::string _YouWinStreet = "SFX_Street_UI_MatchEnd_PlayerWins_01";
	const std::string _YouWinStadium = "SFX_NationalStadium_UI_MatchEnd_PlayerWins_01";
	const std::string _YouLoose = "SFX_Universal_UI_MatchEnd_OpponentWins_01";
	constexpr int cLastPlainTurn = 7;
	constexpr float cLeaveFade = 0.9f;								// seconds, as the crowd's

	struct Instances
	{
		Ref<AudioGameplayController> mLast;
	};

	Voice Play(const std::string& inName, float inVolume, bool inLoop = false)
	{
		return AudioController::PlaySFX(inName, "SFX", {inLoop, inVolume});
	}

	bool Playing(const std::string& inName)							{ return AudioController::IsPlayingSound(inName); }

	void StopIfPlaying(const std::string& inName, float inFade = 0.0f)
	{
		if (Playing(inName))
			AudioController::Stop(inName, inFade);
	}
}

Ref<AudioGameplayController> AudioGameplayController::pInstance()	{ return State<Instances>().mLast; }

void AudioGameplayController::Created()
{
	State<Instances>().mLast = *this;
}

void AudioGameplayController::Started()
{
	StartRoutine(WaitForKicks());
	Occasion::Now().mOnCardPlayed.Add(*this, &AudioGameplayController::OnAudibleCardSelected);
	AdLogic::OnPlacementReported().Add(*this, &AudioGameplayController::PlayBackGroundMusic);
	Goal::OnGoal().Add(*this, &AudioGameplayController::OnScoreGoal);
	Goal::OnMiss().Add(*this, &AudioGameplayController::OnBallMiss);
	AimControlManager::OnAiming().Add(*this, &AudioGameplayController::OnAimShot);
	if (const Ref<MatchCamera> camera = Scenes::First<MatchCamera>(true))
		camera->OnFieldCamStateChange.Add(*this, [this](MatchCamera::State inState) {
			if (inState == MatchCamera::State::MatchIntro)			// it flies into the stadium
				OnCameraPan();
		});
}

Routine AudioGameplayController::WaitForKicks()
{
	while (!AimControlManager::Instance() || !PowerupManager::pScenarioLogic())
		co_await NextFrame{};
	const Ref<KickHandler> kicks = PowerupManager::pScenarioLogic()->kickHandler;
	kicks->OnBallBounce.Add(*this, &AudioGameplayController::OnBallBounce);
	kicks->OnKickImpactApplied.Add(*this, &AudioGameplayController::OnBallFly);
	kicks->OnKickImpactApplied.Add(*this, &AudioGameplayController::OnBallKick);
}

bool AudioGameplayController::IsMyTurn()							{ return !Occasion::Now().mRivalKicks; }

// The shot ------------------------------------------------------------------------------------------------------------

void AudioGameplayController::OnBallBounce()						{ Play(Random::AnyOf(_BallBounce), _BallBounceVolume); }
void AudioGameplayController::OnBallFly(Vec3)						{ Play(_BallFly, _BallFlyVolume); }

void AudioGameplayController::OnBallKick(Vec3)
{
	if (std::ranges::none_of(PowerupManager::ActivePowerups(), [](const auto& power) { return power->pHasKickSound(); }))
		AudioController::PlaySFX(_BallKick, "SFX", {false, _BallKickVolume, Sounds::AnyPitch()});
	StopIfPlaying(_PlayerTurnFinalRound);
	mIsTurnOver = true;
}

void AudioGameplayController::OnScoreGoal(Ref<Body>)
{
	if (IsMyTurn())
		Play(_PlayerScoreGoal, _PlayerScoreGoalVolume);
	else
		Play(_OpponentScoreGoal, _OpponentScoreGoalVolume);
	HandleTurnEnd();
}

void AudioGameplayController::OnBallMiss()
{
	Play(_BallMiss, _BallMissVolume);
	HandleTurnEnd();
}

void AudioGameplayController::HandleTurnEnd()
{
	if (mRainAudioSource != Voice())
		OnRainEnd();
	if (mWindAudioSource != Voice())
		OnWindEnd();
	StopIfPlaying(_TimerCountDown);
	StopIfPlaying(_PlayerTurnFinalRound);							// of a kick that was never taken
}

void AudioGameplayController::OnAimShot(bool inIsAiming)
{
	if (!inIsAiming)												// told in the rival's turn, too: nobody holds the ball
		return StopIfPlaying(_PlayerAimShot);
	const bool mine = IsMyTurn();
	if (!mIsTurnOver || Playing(mine ? _PlayerAimShot : mCurrentOpponentAimShotAudioClip))
		return;
	mIsTurnOver = false;
	if (mine)
		Play(_PlayerAimShot, _PlayerAimShotVolume);
	else
		Play(mCurrentOpponentAimShotAudioClip = Random::AnyOf(_OpponentAimShot), _OpponentAimShotVolume);
}

void AudioGameplayController::OnTimerShot(float inPercentAmount, bool inSetDuration)
{
	if (!inSetDuration)
		return StopIfPlaying(_TimerCountDown);
	if (inPercentAmount > 0.0f && inPercentAmount <= 0.7f && !Playing(_TimerCountDown))
		Play(_TimerCountDown, _TimerCountDownVolume);
	if (inPercentAmount > 0.0f && inPercentAmount <= 0.01f && !Playing(_TimeOut))
		Play(_TimeOut, _TimeOutVolume);
}

// The opponent's cards -----------------------------------------------------------------------------------------------

void AudioGameplayController::OnAudibleCardSelected(const std::optional<AudibleType>& inType)
{
	if (!inType)
		return HandleTurnEnd();										// also of a kick that was never taken
	switch (*inType)
	{
		case AudibleType::ReverseWind:
		case AudibleType::StrongerWind:	return OnWindStart();
		case AudibleType::Rain:			return OnRainStart();
		case AudibleType::DeflateBall:	return OnDeflateBall();
		default:						return OnDefenderStart();
	}
}

void AudioGameplayController::OnRainStart()
{
	if (!Playing(_Rain))
		mRainAudioSource = Play(_Rain, _RainVolume, true);
}

void AudioGameplayController::OnWindStart()
{
	if (!Playing(_Wind))
		mWindAudioSource = Play(_Wind, _WindVolume, true);
}

void AudioGameplayController::OnDeflateBall()
{
	if (!Playing(_DeflateBall))
		Play(_DeflateBall, _DeflateBallVolume);
}

void AudioGameplayController::OnDefenderStart()
{
	if (!Playing(_Defender))
		Play(_Defender, _DefenderVolume);
}

void AudioGameplayController::OnRainEnd()							{ AudioController::Stop(_Rain); }
void AudioGameplayController::OnWindEnd()							{ AudioController::Stop(_Wind); }

// Around the shot ----------------------------------------------------------------------------------------------------

void AudioGameplayController::playCoinSound()						{ Play("SFX_Universal_UI_GetCoins_Loop_01", 1.0f); }
void AudioGameplayController::playCashSound()						{ Play("Get_Cash_Loop", 1.0f); }
void AudioGameplayController::OnCameraPan()							{ Play(_CameraPan, _CameraPanVolume); }
void AudioGameplayController::PlayGetReady()						{ AudioController::PlayVO(_GetReady, "VO", {false, _GetReadyVolume}); }

void AudioGameplayController::OnCameraAnimComplete(int inTurnNo)
{
	if (inTurnNo > cLastPlainTurn && !Playing(_PlayerTurnFinalRound))
		Play(_PlayerTurnFinalRound, _PlayerTurnFinalRoundVolume);
}

void AudioGameplayController::PlayPointCounterLight(bool inIsGoal)
{
	Play(inIsGoal ? _LightGreen : _LightRed, inIsGoal ? _LightGreenVolume : _LightRedVolume);
}

void AudioGameplayController::PlayWinLooseSound(int inLead)
{
	AudioController::StopCategory("SFX");
	if (inLead < 0)
		Play(_YouLoose, _YouLooseVolume);
	if (inLead > 0)
	{
		Play(_YouWin, _YouWinVolume);
		const Stage stage = Occasion::Now().mStage;
		if (stage == Stage::Street || stage == Stage::CityPlayground)
			Play(_YouWinStreet, _YouWinStreetVolume);
		else
			Play(_YouWinStadium, _YouWinStadiumVolume);
	}
	AudioController::PlayVO(inLead > 0 ? Sounds::MatchWonVOs : Sounds::MatchLoseVOs, "VO", {});
}

void AudioGameplayController::OnMatchWinLose()
{
	for (const std::string& name : {_YouWin, _YouLoose, _YouWinStreet, _YouWinStadium})
		StopIfPlaying(name, cLeaveFade);
}

void AudioGameplayController::FadeMusic(float inVolume, float inSeconds)
{
	Tween::Begin<TweenVolume>(*_BackGroundMusicObj, inSeconds, inVolume);
}

void AudioGameplayController::PlayBackGroundMusic()
{
	const Ref<SoundSource> music = _BackGroundMusicObj ? _BackGroundMusicObj->Get<SoundSource>() : Ref<SoundSource>();
	const bool isInStadium = Occasion::Now().mIsOngoing && AudioController::IsPlayingCategory("MatchLogic");		// which has sounds of its own
	if (!music || music->pVolume() != 0.0f || AudioController::MusicMuted() || isInStadium)
		return;
	if (!music->pPlaying())
	{
		music->OnEnded.AddOnce(*this, &AudioGameplayController::LoopMusic);
		music->Play();
	}
	FadeMusic(0.25f, 1.0f);
}

void AudioGameplayController::LoopMusic()
{
	const Ref<SoundSource> music = _BackGroundMusicObj->Get<SoundSource>();
	music->pClip(_BackGroundLoop);
	music->pLoop(true);
	music->Play();
}

void AudioGameplayController::StopBackgroundMusic()
{
	if (_BackGroundMusicObj && _BackGroundMusicObj->Get<SoundSource>())
		FadeMusic(0.0f, 0.3f);
}

bool AudioGameplayController::pIsBackgroundMusicOn() const
{
	const Ref<SoundSource> music = _BackGroundMusicObj ? _BackGroundMusicObj->Get<SoundSource>() : Ref<SoundSource>();
	return music && music->pPlaying() && music->pVolume() > 0.0f;
}

Routine AudioGameplayController::StartAudioSourceSmoothly(Ref<SoundSource> inSource, float inFadeTime)
{
	const float from = inSource ? inSource->pVolume() : 0.0f;
	for (float elapsed = 0.0f; elapsed <= inFadeTime && inSource;)
	{
		elapsed += Time::pStep();
		inSource->pVolume(from + (1.0f - from) * (elapsed < inFadeTime ? elapsed / inFadeTime : 1.0f));
		co_await NextFrame{};
	}
}
