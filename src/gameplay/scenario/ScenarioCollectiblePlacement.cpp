#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"

#include "framework/log/TDDebug.h"
#include "gameplay/targets/Collectible.h"
#include "gameplay/targets/ColorTargetLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "gameplay/targets/TargetBoard.h"

/// Copies a template whose root has the component. None, with an error line, when it lacks either.
template <class T>
static Ref<T> Make(Ref<SceneObject> inModel, Ref<SceneObject> inParent, const char* inName)
{
	const Ref<T> made = inModel && inModel->Get<T>() ? SceneObject::Copy(inModel, inParent).Get<T>() : Ref<T>();
	if (made)
		made->pObject().pName(inName);
	else
		TDDebug::LogError(std::string("There is no model for a ") + inName);
	return made;
}

void ScenarioLogic::RemoveCollectibles()
{
	for (const Ref<SceneObject>& item : std::exchange(mCollectibleItems, {}))
		if (item)
			item->Destroy();
	if (const Ref<ColorTargetLogic> colors = ColorTargetLogic::Instance())
		colors->Reset();
}

/// What hangs there depends on the round, not on the free kick.
void ScenarioLogic::SetUpCollectibles()
{
	RemoveCollectibles();
	const CollectibleType type = CurrentRound::Placed();
	if (Occasion::Now().mType != MatchType::NewCareerMode || type == CollectibleType::NONE)
		return;
	const bool isRing = type == CollectibleType::CollectableRing;
	for (CollectiblesData place : data->_CollectibleData)
		if (const Ref<Collectible> made = Make<Collectible>(isRing ? mPfRingCollectible : mPfCollectible, _ContentObject, isRing ? "RingCollectible" : "Collectible"))
		{
			place._CollectibleType = type;
			made->Init(place, static_cast<int>(data->_CollectibleData.size()));
			mCollectibleItems.push_back(made->pObject());
		}
}

void ScenarioLogic::SetUpTargetBoards()
{
	for (const CollectibleData& board : data->_TargetBoards)
		if (const Ref<TargetBoard> made = Make<TargetBoard>(mPfTargetBoard, _ContentObject, "TargetBoard"))
		{
			made->Init(std::make_shared<CollectibleData>(board), {}, *this);
			mCollectibleItems.push_back(made->pObject());
		}
}
