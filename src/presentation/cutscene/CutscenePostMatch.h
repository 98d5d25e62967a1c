#pragma once

#include "avatar/figure/IAligner.h"
#include "presentation/cutscene/CutSceneBase.h"

class AnimationController;

/// After a match a platform lifts the winner up; or two players stand side by side: before their match the rival comes in, after it
/// they show who has won. They are the real ones: they go back where they came from.
class CutscenePostMatch : public CutSceneBase
{
public:
	static constexpr const char* ANIM_PARAM_STAGE = "Stages", *ANIM_PARAM_TYPE = "Players";

	void	Run(const CutsceneCast& inCast) override;
	void	Delete() override;
	bool	pKeepsScreens() const override							{ return mIsBefore; }		// they tell the names
	/// Puts a player there until the cutscene ends. The aligner may be none.
	void	UpdatePlayerPosition(Ref<SceneObject> inPositionRef, Ref<SceneObject> inPlayerRef, IAligner* inAligner, PositionMode inMode, bool inTied);

	Routine	ParentPlayersToPlatform();
	Routine	OnCutSceneEnded(float inWaitDuration);

	DESCRIBE(CutscenePostMatch, BASE(CutSceneBase), mAnimator, _LocalPlayerPos, _OpponentsPlayerPos, _PlayersPlatform, _CutsceneDuration, mPlatform)

protected:
	void	Destroyed() override;

private:
	struct CutScenePostMatchPlayerPosInfo
	{
		Ref<SceneObject> _Player, _ParentBeforePlayingCutscene;
	};

	Ref<AnimationController> mAnimator;
	Ref<SceneObject> _LocalPlayerPos;
	std::vector<Ref<SceneObject>> _OpponentsPlayerPos;
	Ref<SceneObject> _PlayersPlatform, mPlatform;
	float _CutsceneDuration = 3.0f;									// seconds; 0: until somebody ends it
	std::vector<CutScenePostMatchPlayerPosInfo> mPlayerOldParentInfo;
	bool mIsBefore = false;
};
