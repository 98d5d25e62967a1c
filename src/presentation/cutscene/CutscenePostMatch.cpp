#include "presentation/cutscene/CutscenePostMatch.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypeChallenger.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/AnimationController.h"
#include "presentation/cutscene/CutsceneManager.h"

REGISTER(CutscenePostMatch)

void CutscenePostMatch::Run(const CutsceneCast& inCast)
{
	TDDebug::Log("CutScenPostMatch Run Called");
	if (mAnimator)
	{
		mAnimator->Set(ANIM_PARAM_STAGE, static_cast<int>(inCast.mStage));
		mAnimator->Set(ANIM_PARAM_TYPE, inCast.mPlayers);
	}
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer(); player && _LocalPlayerPos && PlayerModelAligner::HasInstance())
	{
		player->pObject().pActive(true);
		const Ref<PrototypeChallenger> rival = _OpponentsPlayerPos.empty() ? Ref<PrototypeChallenger>() : inCast.mRival;
		mIsBefore = rival && !inCast.mLead;
		const int lead = inCast.mLead.value_or(0);
		const bool tied = inCast.mLead == 0;
		const auto modeOf = [this](int inLead) { return mIsBefore ? PositionMode::MatchMakingIn : inLead < 0 ? PositionMode::FailChallenge : PositionMode::PostChallenge; };
		UpdatePlayerPosition(_LocalPlayerPos, player->pObject(), &PlayerModelAligner::Instance(), rival ? modeOf(lead) : PositionMode::PostMatch, tied);
		if (rival)
			UpdatePlayerPosition(_OpponentsPlayerPos.front(), rival->pObject(), rival.Get(), mIsBefore ? PositionMode::ChallengeAcceptedFromRight : modeOf(-lead), tied);	// he comes to meet the player
		StartRoutine(ParentPlayersToPlatform());
	}
	if (_CutsceneDuration > 0.0f)
		StartRoutine(OnCutSceneEnded(_CutsceneDuration));
}

void CutscenePostMatch::UpdatePlayerPosition(Ref<SceneObject> inPositionRef, Ref<SceneObject> inPlayerRef, IAligner* inAligner, PositionMode inMode, bool inTied)
{
	mPlayerOldParentInfo.push_back({inPlayerRef, inPlayerRef->pParent()});
	inPlayerRef->SetParent(inPositionRef, Placement::KeepLocal);
	inPlayerRef->pTransform().pLocalPosition({});
	inPlayerRef->pTransform().pLocalRotation({});
	if (inAligner && inTied)
		inAligner->PlayIdleAnimation();
	else if (inAligner)
		inAligner->SetPositionMode(inMode);
	if (const Ref<PrototypePlayer> player = inPlayerRef->Get<PrototypePlayer>())
		player->HideBall();											// he doesn't kick now
}

Routine CutscenePostMatch::ParentPlayersToPlatform()
{
	co_await Seconds{0.5f};
	const Ref<SceneObject> platform = mPlatform ? mPlatform->Child("PlayerPlatform_Gr") : Ref<SceneObject>();
	if (!platform)
		co_return;
	std::vector<Ref<SceneObject>> places = _OpponentsPlayerPos;
	places.insert(places.begin(), _LocalPlayerPos);
	for (const Ref<SceneObject>& place : places)
		if (place && !place->pChildren().empty())
			place->pChildren().front()->SetParent(platform);
}

Routine CutscenePostMatch::OnCutSceneEnded(float inWaitDuration)
{
	co_await Seconds{inWaitDuration};
	CutsceneManager::StopMovie();
}

void CutscenePostMatch::Delete()
{
	for (const auto& [player, parent] : std::exchange(mPlayerOldParentInfo, {}))
		if (player)
		{
			player->SetParent(parent);
			player->pTransform().pPosition(player->pTransform().pPosition().Flat());	// the platform goes
		}
	CutSceneBase::Delete();
}

void CutscenePostMatch::Destroyed()
{
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer(); player && _OpponentsPlayerPos.empty())
		player->ShowBlobShadow(false);
}
