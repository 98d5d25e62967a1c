#include "career/map/CareerMapAudioManager.h"

#include "career/map/CareerStage.h"
#include "framework/sound/AudioController.h"
#include "platform/core/Service.h"
#include "platform/render/Camera.h"

REGISTER(CareerMapAudioManager)

static constexpr const char* cCategory = "Enviormental";

namespace
{
	struct MapSound
	{
		bool mStarted = false;
	};

	float PartOfWay(float inValue, float inFrom, float inTo)		{ return inFrom == inTo ? 0.0f : (inValue - inFrom) / (inTo - inFrom); }
}

bool& CareerMapAudioManager::_FadeBGStarted()						{ return State<MapSound>().mStarted; }

void CareerMapAudioManager::AddMusic(Sound inClip, int inIndex)
{
	mSoundTracks.insert(mSoundTracks.begin() + std::clamp(inIndex, 0, static_cast<int>(std::ssize(mSoundTracks))), std::move(inClip));
}

void CareerMapAudioManager::FadeBGMusic(const std::vector<Ref<CareerStage>>& inCareerStage, const Camera& inCamera)
{
	const int stages = static_cast<int>(std::ssize(inCareerStage)), tracks = static_cast<int>(std::ssize(mSoundTracks));
	const Ref<CareerStage> stage = mVisibleStageIndex < stages ? inCareerStage[static_cast<size_t>(mVisibleStageIndex)] : nullptr;
	if (!stage || !stage->_StartMarker || !stage->_EndMarker || AudioController::SoundMuted())
		return;
	mCameraPosZ = inCamera.pTransform().pPosition().z;
	mStartPosZ = stage->_StartMarker->pTransform().pPosition().z;
	mEndPosZ = stage->_EndMarker->pTransform().pPosition().z;
	mMidPosZ = stage->pTransform().pPosition().z;
	mVolume = PartOfWay(mCameraPosZ, PartOfWay(mCameraPosZ, mStartPosZ, mEndPosZ) < 0.5f ? mStartPosZ : mEndPosZ, mMidPosZ);

	if (!_FadeBGStarted() && mVisibleStageIndex < tracks)
	{
		mAudio = AudioController::PlayMusic(mSoundTracks[static_cast<size_t>(mVisibleStageIndex)], cCategory, {true});
		_FadeBGStarted() = true;
	}
	if (mCameraPosZ > mEndPosZ && mVisibleStageIndex + 1 < std::min(stages, tracks))
		return Switch(1);
	if (mCameraPosZ < mStartPosZ && mVisibleStageIndex > 0)
		return Switch(-1);
	mAudio.pVolume(std::clamp(mVolume, _MinVolume, _MaxVolume));
}

/// The new one starts silent and gets its volume with the next movement.
void CareerMapAudioManager::Switch(int inStep)
{
	mAudio.Stop();
	mVisibleStageIndex += inStep;
	mAudio = AudioController::PlayMusic(mSoundTracks[static_cast<size_t>(mVisibleStageIndex)], cCategory, {true, 0.0f});
}

void CareerMapAudioManager::StopAllCareerMapSFX()
{
	for (const Sound& track : mSoundTracks)
		if (track)
			AudioController::Stop(track.pName());
	if (!AudioController::MusicMuted())
		AudioController::MusicVolume(0.0f);							// decibels: as recorded
}

void CareerMapAudioManager::ForgetMusic()
{
	StopAllCareerMapSFX();
	_FadeBGStarted() = false;
	mSoundTracks.clear();
	mVisibleStageIndex = 0;
}
