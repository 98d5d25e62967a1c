#pragma once

#include "platform/scene/Component.h"
#include "player/configuration/records/MatchTypes.h"

class OutfitData;
class PrototypeChallenger;

/// Who is seen in a cutscene, and where.
struct CutsceneCast
{
	using Outfit = std::shared_ptr<OutfitData>;

	Stage mStage{};
	Outfit mPlayer;
	std::vector<Outfit> mOpponents;									// entries may be none
	Outfit mGoalkeeper;
	int mPlayers = 1;
	bool mTraining = false;											// against a dummy
	Ref<PrototypeChallenger> mRival;								// stands beside the player; both must live on
	std::optional<int> mLead;										// of the player over him; none before their match
};

/// A short staged scene with cameras of its own. It lies in a bundle; `CutsceneManager` loads and plays it.
class CutSceneBase : public Component
{
public:
	virtual void Run(const CutsceneCast& inCast) = 0;
	virtual void Delete()											{ pObject().Destroy(); }
	virtual bool pKeepsScreens() const								{ return false; }		// else `CutSceneItemDisabler` hides them
	virtual void ParentTo(Ref<SceneObject> inParent)				{ pObject().SetParent(inParent); }

	DESCRIBE(CutSceneBase)
};
