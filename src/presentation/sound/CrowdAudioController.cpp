#include "presentation/sound/CrowdAudioController.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "framework/util/Utilities.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"
#include "presentation/sound/AudioGameplayController.h"
#include "presentation/sound/CrowdAudio.h"
#include "presentation/stadium/CrowdManager.h"

#include <algorithm>
#include <cmath>

REGISTER(CrowdAudio)
REGISTER(CrowdAudioController)

namespace
{
	constexpr int cFourthTurnOfTwo = 7;								// the first turn of the late aim sounds
	constexpr int cCommentChance = 60;								// percent
	constexpr float cPitchScaleWait = 0.5f, cPitchDown = 1.0f, cPitchUp = 0.3f, cCheerFade = 4.0f, cLeaveFade = 0.9f;	// seconds
	constexpr float cLowestPitch = 0.3f;
	constexpr float cRivalsRoar = 0.4f;								// volume of the roar for his goals: the groan is heard above it

	struct Instances
	{
		Ref<CrowdAudioController> mLast;
	};

	std::string StageName(Stage inStage)							{ return std::string(EnumName(inStage)); }
	void Say(const std::string& inText)								{ TDDebug::Log("CROWD AUDIO CONTROLLER: " + inText); }

	Voice PlayAs(const Sound& inClip, float inVolume = 1.0f)		{ return AudioController::PlaySFX(inClip, "SFX", {false, inVolume, Sounds::AnyPitch()}); }

	void PlayBed(const Sound& inClip, float inVolume)
	{
		if (inClip && !AudioController::MusicMuted() && !AudioController::IsPlayingMusic(inClip.pName()))
			AudioController::PlayMusic(inClip, "MatchLogic", {true, inVolume});
	}
}

Ref<CrowdAudioController> CrowdAudioController::pInstance()			{ return State<Instances>().mLast; }

void CrowdAudioController::Created()
{
	BaseBehaviour::Created();
	State<Instances>().mLast = *this;
	mSuccesfulGoalSoundList = succesfulGoalSounds;
	mMissGoalSoundList = missGoalSounds;
	ScenarioLogic::OnAcceptingSwipes().Add(*this, [this](bool inAccepts) {
		if (inAccepts)
			StartBulletTimeAudio();
	});
	ScenarioLogic::OnWindUp().Add(*this, &CrowdAudioController::UpdateCrowdPitch);
	ScenarioLogic::OnKick().Add(*this, [this] { UpdateCrowdPitch(1.0f); });
	ScenarioLogic::OnGoal().Add(*this, [this](ScenarioLogic& inShot, auto&&...) {
		if (!CurrentRound::AsksForTargets())
			AddGoal(inShot.ReachedBonusCombo());
	});
	ScenarioLogic::OnMiss().Add(*this, [this](auto&&...) {
		if (!CurrentRound::AsksForTargets())
			AddMiss();
	});
}

// Beginning and end of a match ---------------------------------------------------------------------------------------

void CrowdAudioController::Initialize(Stage inStage)
{
	Say("Initialize Called.");
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->StopBackgroundMusic();
	if (const Ref<CrowdAudio> found = Scenes::First<CrowdAudio>(true))
		mCrowdAudio = found;
	if (!mCrowdAudio)
		return TDDebug::LogError("Failed to Find CrowdAudio for stage : " + StageName(inStage), TDDebug::Mask::None, TDDebug::Priority::High);
	oneOffSounds.clear();
	Utilities::ShuffleList(mSuccesfulGoalSoundList);
	Utilities::ShuffleList(mMissGoalSoundList);
	droneSoundHigh = mCrowdAudio->crowdCheer;
	switch (inStage)
	{
		case Stage::National:
		case Stage::Street:
		case Stage::CityPlayground:
			droneSoundLow.clear();
			break;
		case Stage::FTUE:
		case Stage::OverSea:
		case Stage::SnowCliff:
			break;
		default:
			droneSoundLow.clear();
			mulliganSound.clear();
	}
	CrowdManager::Instance().OnExcitementUpdate.AddOnce(*this, &CrowdAudioController::HandleExcitementChange);
	Occasion::Now().mOnEnded.AddOnce(*this, &CrowdAudioController::HandleMatchEnd);
	AudioController::OnVolumeChanged().AddOnce(*this, &CrowdAudioController::HandleVolumeChanged);
	if (!droneSoundHigh || !AudioController::IsPlayingSound(droneSoundHigh.pName()))
		StartSFX();
	PlayNewMusicIfNeeded();
}

void CrowdAudioController::StartSFX()
{
	currentPitch = 1.0f;
	if (!lowDroneObject)
		return;
	lowDroneObject->pClip(mCrowdAudio->excitedCrowd);
	if (lowDroneObject->pPlaying())
		return;
	lowDroneObject->pVolume(minCrowdVolume);
	lowDroneObject->Play();
}

void CrowdAudioController::PlayNewMusicIfNeeded()
{
	PlayBed(mCrowdAudio->audioMusic, mCrowdAudio->audioMusicVolume);
	PlayBed(mCrowdAudio->enviormentSound, mCrowdAudio->enviormentSoundVolume);
	const Sound& crowd = mCrowdAudio->bgCrowdAudio;
	if (crowd && !AudioController::IsPlayingSound(crowd.pName()))
		AudioController::PlaySFX(crowd.pName(), "SFX", {true, mCrowdAudio->crowdAudioVolume});
}

void CrowdAudioController::DeInit()
{
	Say("DeInit called.");
	StopSFX();
	StopRoutines();
	CrowdManager::Instance().OnExcitementUpdate.Remove(*this, &CrowdAudioController::HandleExcitementChange);
	AudioController::OnVolumeChanged().Remove(*this, &CrowdAudioController::HandleVolumeChanged);
}

void CrowdAudioController::StopSFX()
{
	if (lowDroneObject)
		lowDroneObject->pVoice().Stop(cLeaveFade);
	for (const char* category : {"MatchLogic", "SFX", "Enviormental"})
		AudioController::StopCategory(category, cLeaveFade);
	highDroneObject = {};
	oneOffSounds.clear();
}

void CrowdAudioController::HandleMatchEnd()
{
	oneOffSounds.clear();
	Occasion::Now().mOnEnded.Remove(*this, &CrowdAudioController::HandleMatchEnd);
	goalAudioSource.Stop();
	StopAimSounds();
}

void CrowdAudioController::StopAimSounds()
{
	aimToGoalAudioSource.Stop();
	opponentAimToGoalAudioSource.Stop();
}

// What it makes of a shot --------------------------------------------------------------------------------------------

bool CrowdAudioController::MayComment() const
{
	return !PowerupManager::PowerupIsActive(PowerupType::BonusShot) && Occasion::Now().mType != MatchType::FREEKICK;
}

void CrowdAudioController::AddGoal(bool inStreakAchieved)
{
	if (MayComment() && !mSuccesfulGoalSoundList.empty())
	{
		AudioController::PlayVO({mSuccesfulGoalSoundList[mAddGoalIndex]}, inStreakAchieved ? 100 : cCommentChance, "VO", {});
		mAddGoalIndex = (mAddGoalIndex + 1) % mSuccesfulGoalSoundList.size();
	}
	StopAimSounds();
	if (!mCrowdAudio)
		return;
	if (droneSoundHigh)
	{
		droneSoundHigh = AudioGameplayController::IsMyTurn() ? mCrowdAudio->crowdCheer : mCrowdAudio->opponentCrowdCheer;
		highDroneObject = AudioController::PlayMusic(droneSoundHigh, "Enviormental", {false, mCrowdAudio->crowdCheerVolume});
		highDroneObject.pVolume(mCrowdAudio->crowdCheerVolume);		// the last cheer may still be fading
		highDroneObject.pPitch(mCheerPitch = Sounds::AnyPitch());
		StartRoutine(TweenCrowdVolume(highDroneObject, cCheerFade));
	}
	goalAudioSource = PlayAs(mCrowdAudio->goalAudio, AudioGameplayController::IsMyTurn() ? 1.0f : cRivalsRoar);
}

void CrowdAudioController::AddMiss()
{
	if (MayComment() && !mMissGoalSoundList.empty())
	{
		const bool last = mMissGoalIndex + 1 >= mMissGoalSoundList.size();
		const Voice voice = AudioController::PlayVO({mMissGoalSoundList[mMissGoalIndex]}, cCommentChance, "VO", {});
		if (last)
			mMissGoalIndex = 0;
		else if (voice)
			++mMissGoalIndex;
	}
	StopAimSounds();
	if (!mCrowdAudio)
		return;
	if (const auto& groans = mCrowdAudio->kickFail; !groans.empty() && !mIsTraining)
		if (const Sound& groan = Random::AnyOf(groans))				// none without the sounds' file
			oneOffSounds.push_back(AudioController::PlaySFX(groan.pName(), "SFX", {false, mCrowdAudio->kickFailVolume}));
	goalAudioSource = PlayAs(mCrowdAudio->goalMissedAudio);
}

Routine CrowdAudioController::TweenCrowdVolume(Voice inVoice, float inDuration)
{
	const std::string name = inVoice.pClip().pName();
	const float from = inVoice.pVolume();
	for (float elapsed = 0.0f; elapsed <= inDuration;)
	{
		co_await EndOfFrame{};
		elapsed += Time::pRealStep();
		inVoice.pVolume(from * std::max(0.0f, 1.0f - elapsed / inDuration));
	}
	if (inVoice)
		AudioController::StopMusic(name);
}

void CrowdAudioController::StartAimToGoalCrowdAudio(int inTurn)
{
	if (!mCrowdAudio)
		return;
	if (inTurn >= cFourthTurnOfTwo)
	{
		if (AudioGameplayController::IsMyTurn())
			aimToGoalAudioSource = PlayAs(mCrowdAudio->aimToGoalAudio, mCrowdAudio->aimToGoalAudioVolume);
		else
			opponentAimToGoalAudioSource = PlayAs(mCrowdAudio->opponentAimToGoalAudio, mCrowdAudio->aimToGoalAudioVolume);
		playerTurncrowdclap.reset();
		opponentTurncrowdclap.reset();
		return;
	}
	if (!playerTurncrowdclap && !opponentTurncrowdclap)
	{
		playerTurncrowdclap = 2 * Random::Whole(1, 4);
		opponentTurncrowdclap = 2 * Random::Whole(0, 3) + 1;
	}
	if (inTurn == playerTurncrowdclap)
		aimToGoalAudioSource = PlayAs(mCrowdAudio->crowdClapAudio);
	else if (inTurn == opponentTurncrowdclap)
		opponentAimToGoalAudioSource = PlayAs(mCrowdAudio->crowdClapAudio);
}

// Drones and pitch ---------------------------------------------------------------------------------------------------

void CrowdAudioController::HandleExcitementChange(float inNewLevel)
{
	Say("Excitement changed to " + std::to_string(inNewLevel) + ".");
	if (!lowDroneObject || !lowDroneObject->pPlaying())
		return;
	StopRoutine(mScale);
	mScale = StartRoutine(ScaleDroneVolume(defaultScaleTime));
}

Routine CrowdAudioController::ScaleDroneVolume(float inTransitionTime)
{
	const float from = lowDroneObject->pVolume(), target = std::lerp(minCrowdVolume, maxCrowdVolume, Clamp01(CrowdManager::Instance().Excitement()));
	Say("New Drone Volume: " + std::to_string(target));
	for (float elapsed = 0.0f; elapsed < inTransitionTime && lowDroneObject; elapsed += Time::pRealStep())
	{
		lowDroneObject->pVolume(std::lerp(from, target, elapsed / inTransitionTime));
		co_await NextFrame{};
	}
	if (lowDroneObject)
		lowDroneObject->pVolume(target);
}

void CrowdAudioController::UpdateCrowdPitch(float inNewPitch)
{
	const bool holds = !reachedCurrentPitch && inNewPitch < currentPitch;
	if (!holds)
	{
		reachedCurrentPitch = true;
		StopRoutine(mRamp);
	}
	currentPitch = std::clamp(holds ? currentPitch : inNewPitch, cLowestPitch, 1.0f);
	ApplyPitch();
}

void CrowdAudioController::ApplyPitch()
{
	if (lowDroneObject)
		lowDroneObject->pPitch(currentPitch);
	highDroneObject.pPitch(currentPitch * mCheerPitch);
	for (const Voice& voice : oneOffSounds)
		voice.pPitch(currentPitch);
}

Routine CrowdAudioController::AudioPitchScale(Direction inDirection)
{
	const float target = inDirection == Direction::Down ? bulletTimeAudioScale : 1.0f;
	const float frames = (inDirection == Direction::Down ? cPitchDown : cPitchUp) / Time::cPhysicsStep;
	const float change = (target - currentPitch) / frames;
	co_await Seconds{cPitchScaleWait};
	for (int i = 0; i < static_cast<int>(frames); ++i)
	{
		currentPitch += change;
		ApplyPitch();
		co_await NextFrame{};
	}
	currentPitch = target;
	ApplyPitch();
}

void CrowdAudioController::DoRewind()
{
	StopRoutine(mRewind);
	mRewind = StartRoutine(Rewind());
}

Routine CrowdAudioController::Rewind()
{
	co_await NextFrame{};
	if (mulliganSound.empty())
		co_await NextFrame{};
}
