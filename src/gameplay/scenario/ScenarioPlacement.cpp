#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/defenders/Teammate.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/kick/WindManager.h"
#include "gameplay/obstacles/MovingObstacle.h"
#include "gameplay/obstacles/WoodenGridObstacle.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Renderer.h"

static constexpr Vec3 cOutOfPlay{0.0f, 0.0f, -1000.0f};
static constexpr Vec3 cOffsetOfLoosePlaces{0.0f, 0.0f, -53.0f};

void ScenarioLogic::PlaceScenario(bool inClimaxShot)
{
	mClimaxShot = inClimaxShot;
	int keeper = data->goalieDifficulty;
	if (TarrowFSM::pCurrentStateName() == "TurnBased" && keeper <= 0)
	{
		keeper = 1;
		TDDebug::LogError("Changing goalie difficulty to 1 instead of 0");
	}
	RemovePlayerPlatform(false);
	RemoveDefendersAndTeammates();
	RemoveBoats();
	SetupSeaItems();
	SetUpCollectibles();
	SetUpTargetBoards();
	const Vec3 offset = data->positionFixed ? Vec3{} : cOffsetOfLoosePlaces;
	PlaceGoalkeeper(offset, keeper);
	if (player)
	{
		const bool isOnCliff = Occasion::Now().mHasStages && Occasion::Now().mStage == Stage::SnowCliff;		// else he stands as high as the keeper
		player->SetPosition({data->playerPosition.x, isOnCliff ? data->playerPosition.y : data->goaliePos.y, data->playerPosition.z}, data->lookAt);
	}
	if (const Ref<WindManager> wind = WindManager::Instance(); wind && cam)
		wind->SetWindDirectionAndForce(data->_WindForce, data->_WindAngle, cam->pObject());
	PlaceDefenders(offset);
	SetupMovingObstacles();
	SetUpPlanks();
}

int ScenarioLogic::AllObstacleCount() const
{
	const bool planks = mWoodenGridObstacle && mWoodenGridObstacle->pObject().pActive(), keeper = goalieController && goalieController->IsGoalieActive();
	const auto moving = std::ranges::count_if(pMovingObstaclesList, [](const Ref<MovingObstacle>& o) { return o && o->IsActive(); });
	return static_cast<int>(std::ssize(defenders) + moving) + planks + keeper;
}

void ScenarioLogic::PlaceGoalkeeper(Vec3 inOffset, int inDifficulty)
{
	if (!goalieController)
		return;
	if (inDifficulty <= 0)
		return goalieController->SetGoaliePosition(cOutOfPlay);
	goalieController->SetGoaliePosition(data->goaliePos + inOffset, Quat::Look(data->goaliePos - data->playerPosition));
	goalieController->SetGoalieDifficulty(inDifficulty);
	goalieController->Init(kickHandler);
}

void ScenarioLogic::PlaceDefenders(Vec3 inOffset)
{
	const bool severalApproach = std::count_if(data->obstacles.begin(), data->obstacles.end(),
											   [](const ObstacleData& o) { return o.type == ObstacleType::ApproachDefender; }) > 1;
	int approaching = 0, placed = 0;
	for (size_t i = 0; i < data->obstacles.size(); ++i)
	{
		const ObstacleData& obstacle = data->obstacles[i];
		if (obstacle.type == ObstacleType::Boat || obstacle.type == ObstacleType::CliffObstacles)
		{
			SetUpObstacle(obstacle);
			continue;
		}
		const Quat rotation = obstacle.useCustomRotation ? Quat::FromEuler(obstacle.rotation) : Quat::Look(data->playerPosition - (obstacle.position + inOffset));
		SceneObject* body = GetDefender(obstacle.position, rotation, "Male", obstacle.type, static_cast<int>(i));
		if (!body)
			continue;
		body->SetParent(_ContentObject);
		const int count = placed++;
		defenders.push_back(body);

		const Ref<Defender> defender = body->Get<Defender>();
		if (!defender)
		{
			SetUpDummy(*body, obstacle);
			continue;
		}
		float normalizedPos = obstacle.normalizedPos;
		if (obstacle.type == ObstacleType::StrafingDefender || obstacle.type == ObstacleType::MovingDefender)
		{
			if (count % 2 == 0)
				normalizedPos = 0.7f;
		}
		else
		{
			defender->mCurrentVariation = count % 2;
			if (obstacle.type == ObstacleType::ApproachDefender)
				defender->SetFinalApproachTarget(approaching++, severalApproach);
		}
		body->pActive(true);
		OnDefenderReady(*defender);
		body->pTransform().pPosition(obstacle.position + inOffset);
		defender->Initialize(obstacle, obstacle.moveDistance, normalizedPos, defenderOutfit, static_cast<int>(i));
	}
}

/// Bodies are used again: defenders by their index and gender, others by their kind.
SceneObject* ScenarioLogic::GetDefender(Vec3 inPos, Quat inRot, const std::string& inGender, ObstacleType inType, int inIndex)
{
	const bool isBody = !ObstacleData::IsTypeDummy(inType) && !ObstacleData::IsTypeDeflector(inType);
	const std::string name = isBody ? std::to_string(inIndex) : EnumName(inType);
	SceneObject* found = _DefendersParent ? _DefendersParent->Child(name).Get() : nullptr;
	if (!found || (isBody && found->pTag() != inGender))
		return CreateNewDefender(inGender, inPos, inRot, inType, inIndex);

	found->SetParent(nullptr);
	const Ref<Defender> defender = found->Get<Defender>();
	Transform& model = defender && defender->_PlayerModel ? defender->_PlayerModel->pTransform() : found->pTransform();
	model.pLocalPosition({});
	model.pLocalRotation({});
	found->pTransform().pPose({inPos, inRot});
	return found;
}

SceneObject* ScenarioLogic::CreateNewDefender(const std::string& inGender, Vec3 inPos, Quat inRot, ObstacleType inType, int inIndex)
{
	const bool isDummy = ObstacleData::IsTypeDummy(inType), isDeflector = ObstacleData::IsTypeDeflector(inType);
	const Ref<SceneObject> model = isDummy ? _TrainingDummy : isDeflector ? _WallDeflector : inGender == "Male" ? _MaleDefender : _FemaleDefender;
	if (!model)
	{
		Log::Error("There is no model for a " + EnumName(inType));
		return nullptr;
	}
	SceneObject& made = SceneObject::Copy(model, {}, Pose{inPos, inRot});
	made.pName(isDummy || isDeflector ? EnumName(inType) : std::to_string(inIndex));
	if (inType == ObstacleType::Hawaiian_man || inType == ObstacleType::SumoWrestler)
		for (const Ref<Renderer>& look : made.Child("Moving")->AllBelow<Renderer>(true))
			look->pObject().pActive(look->pObject().pName() == made.pName());
	return &made;
}

void ScenarioLogic::RemoveDefendersAndTeammates()
{
	for (const Ref<Teammate>& teammate : teammates)
		if (teammate)
		{
			teammate->Deinitialize();
			teammate->pObject().SetParent(_TeammatesParent);
		}
	teammates.clear();
	for (const Ref<SceneObject>& body : defenders)
		if (body)
		{
			if (const Ref<Defender> defender = body->Get<Defender>())
				defender->Deinitialize();
			body->pActive(false);
			body->SetParent(_DefendersParent);
		}
	defenders.clear();
}

void ScenarioLogic::DressDefenders()
{
	for (const Ref<SceneObject>& body : defenders)
		if (const Ref<Defender> defender = body ? body->Get<Defender>() : Ref<Defender>())
			Routines::Start(*defender, defender->Dress(defenderOutfit));
}

void ScenarioLogic::CleanUpDefenders()
{
	if (_DefendersParent)
		for (const Ref<Defender>& defender : _DefendersParent->AllBelow<Defender>(true))
			defender->pObject().Destroy();
}

// The kicker's platform ----------------------------------------------------------------------------------------------

/// At sea and on a cliff the kicker stands on a platform, which moves with its swell.
void ScenarioLogic::SetupSeaItems()
{
	const Stage stage = Occasion::Now().mHasStages ? Occasion::Now().mStage : Stage::None;
	const Ref<SceneObject> model = stage == Stage::OverSea ? _SeaPlayerPlatform : stage == Stage::SnowCliff ? _CliffPlayerPlatform : nullptr;
	if (!model)
		return;
	if (!mPlayerPlatformParent)
	{
		mPlayerPlatformParent = SceneObject::Copy(model);
		mPlatform = mPlayerPlatformParent->Descendant("PlayerPlatform_Gr");
	}
	mPlayerPlatformParent->pTransform().pPosition(data->_PlayerPlatformPosition == Vec3{} ? data->playerPosition : data->_PlayerPlatformPosition);
	if (player && mPlatform && player->pObject().pParent())
		player->pObject().pParent()->SetParent(mPlatform);
	mPlayerPlatformParent->pActive(true);
	if (const Ref<AnimationController> moves = mPlayerPlatformParent->Get<AnimationController>(); moves && !data->_PlatformAnimName.empty())
		moves->Trigger(data->_PlatformAnimName);
}

void ScenarioLogic::RemovePlayerPlatform(bool inDestroy)
{
	if (!mPlayerPlatformParent)
		return;
	if (mPlatform)
		for (const Ref<PrototypePlayer>& kicker : mPlatform->AllBelow<PrototypePlayer>(true))		// somebody else may kick by now
			kicker->pObject().pParent()->SetParent(_ContentObject, Placement::Zero);
	if (inDestroy)
		mPlayerPlatformParent->DestroyNow();
	else
		mPlayerPlatformParent->pActive(false);
}
