#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "platform/audio/SoundSource.h"
#include "platform/physics/Body.h"

#include <optional>

/// What a match sounds like, but for its crowd: kick, flight, bounces, goals and misses, cards, timers and results.
/// Also fades the menu's music in and out.
class AudioGameplayController : public Component
{
public:
	static Ref<AudioGameplayController> pInstance();				// the last one

	static bool IsMyTurn();											// not the rival's

	void PlayBackGroundMusic();
	void StopBackgroundMusic();
	bool pIsBackgroundMusicOn() const;
	void playCoinSound();
	void playCashSound();

	void OnAimShot(bool inIsAiming);								// sounds once a turn
	void OnTimerShot(float inPercentAmount, bool inSetDuration);	// the part of the time that is left, 0 to 1
	void OnCameraPan();
	void OnCameraAnimComplete(int inTurnNo);
	void PlayPointCounterLight(bool inIsGoal);
	void PlayGetReady();
	void PlayWinLooseSound(int inLead);								// below 0: the rival has won
	void OnMatchWinLose();											// silence for the next screen
	Routine StartAudioSourceSmoothly(Ref<SoundSource> inSource, float inFadeTime);

protected:
	void Created() override;
	void Started() override;

private:
	Routine WaitForKicks();

	void OnBallBounce();
	void OnBallFly(Vec3 inLaunch);
	void OnBallKick(Vec3 inLaunch);
	void OnScoreGoal(Ref<Body> inBall);
	void OnBallMiss();
	void HandleTurnEnd();

	void OnAudibleCardSelected(const std::optional<AudibleType>& inType);
	void OnRainStart();
	void OnRainEnd();
	void OnWindStart();
	void OnWindEnd();
	void OnDeflateBall();
	void OnDefenderStart();
	void FadeMusic(float inVolume, float inSeconds);
	void LoopMusic();

	float _BallBounceVolume = 0.6f, _BallFlyVolume = 0.8f, _BallKickVolume = 1.0f, _BallMissVolume = 0.7f, _PlayerScoreGoalVolume = 0.9f,
		_OpponentScoreGoalVolume = 0.8f, _CameraPanVolume = 0.6f, _DeflateBallVolume = 0.8f, _RainVolume = 0.5f, _DefenderVolume = 0.7f,
		_WindVolume = 0.5f, _OpponentAimShotVolume = 0.6f, _PlayerAimShotVolume = 0.6f, _LightGreenVolume = 0.8f,
		_LightRedVolume = 0.8f, _TimerCountDownVolume = 0.7f, _TimeOutVolume = 0.8f, _PlayerTurnFinalRoundVolume = 0.6f, _YouWinVolume = 0.9f,
		_YouWinStreetVolume = 0.8f, _YouWinStadiumVolume = 0.8f, _YouLooseVolume = 0.9f, _HitGoalPostVolume = 0.9f, _GetReadyVolume = 1.0f;
	Ref<SceneObject> _BackGroundMusicObj;							// with the intro of the menu's music
	Sound _BackGroundLoop;											// follows it

	std::string mCurrentOpponentAimShotAudioClip;
	bool mIsTurnOver = true;										// the next line-up may sound
	Voice mRainAudioSource, mWindAudioSource;

	DESCRIBE(AudioGameplayController, _BallBounceVolume, _BallFlyVolume, _BallKickVolume, _BallMissVolume, _PlayerScoreGoalVolume, _OpponentScoreGoalVolume,
		_CameraPanVolume, _DeflateBallVolume, _RainVolume, _DefenderVolume, _WindVolume, _OpponentAimShotVolume, _PlayerAimShotVolume, _LightGreenVolume,
		_LightRedVolume, _TimerCountDownVolume, _TimeOutVolume, _PlayerTurnFinalRoundVolume, _YouWinVolume, _YouWinStreetVolume,
		_YouWinStadiumVolume, _YouLooseVolume, _HitGoalPostVolume, _GetReadyVolume, _BackGroundMusicObj, _BackGroundLoop,
		METHOD(OnCameraPan), METHOD(PlayGetReady), METHOD(OnMatchWinLose))
};
