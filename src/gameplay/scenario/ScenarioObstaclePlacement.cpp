#include "gameplay/scenario/ScenarioLogic.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "gameplay/obstacles/MovingObstacle.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "gameplay/obstacles/WoodenGridObstacle.h"
#include "platform/scene/SceneFile.h"

static constexpr const char* cPlanks = "woodenplank/Planks_obstacle";

/// Dummies and deflectors stand where the scenario says, whether its places are fixed or not.
void ScenarioLogic::SetUpDummy(SceneObject& inDummy, const ObstacleData& inData) const
{
	inDummy.pTransform().pPosition(inData.position);
	inDummy.pActive(true);
	if (const Ref<TrainingDummyAnimation> moves = inDummy.Below<TrainingDummyAnimation>())
		moves->Initialize(inData.dummyLoopDelay, static_cast<int>(inData._DefenderDifficulty));
	if (const Ref<SceneObject> base = inDummy.Child("MainBase"))
		base->pActive(inData._DefenderDifficulty >= ObstaclesDifficulty::HARD);
}

// Scenery ------------------------------------------------------------------------------------------------------------

void ScenarioLogic::SetUpObstacle(const ObstacleData& inData)
{
	const auto fits = [&](const auto& inModel) { return inModel._Type == inData.type && inModel._Difficulty == inData._DefenderDifficulty; };
	if (_ObstaclesParent)
	{
		auto& cached = _ObstaclesParent->_ObstaclesCached;
		const auto found = std::find_if(cached.begin(), cached.end(), [&](const Ref<ScenarioObstacles>& o) { return o && fits(*o); });
		if (found != cached.end())
		{
			const Ref<ScenarioObstacles> obstacle = *found;
			cached.erase(found);
			return UpdateObstacles(*obstacle, inData);
		}
	}
	const auto path = std::find_if(_ObstaclesPath.begin(), _ObstaclesPath.end(), fits);
	if (path == _ObstaclesPath.end())
		return;
	ResourceManager::Load(path->_Path, ResourceCallback(*this, [this, place = inData, shot = data](ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset) {
		if (inEvent == ResourceEvent::PROGRESS || !(shot == data))		// another scenario has begun
			return;
		const Template* const model = inAsset ? inAsset.As<Template>() : nullptr;
		if (!model)
			return TDDebug::LogError(inPath + (inEvent == ResourceEvent::ERROR ? " : failed to load" : " : object is null"));
		ScenarioObstacles& obstacle = SceneObject::Copy(model->pRoot()).GetOrAdd<ScenarioObstacles>();
		obstacle._Type = place.type;
		obstacle._Difficulty = place._DefenderDifficulty;
		UpdateObstacles(obstacle, place);
	}));
}

void ScenarioLogic::UpdateObstacles(ScenarioObstacles& inObstacle, const ObstacleData& inData)
{
	inObstacle.pObject().SetParent(nullptr);
	inObstacle.pTransform().pPose({inData.position, Quat::FromEuler(inData.rotation)});
	mObstacles.push_back(inObstacle);
}

void ScenarioLogic::RemoveBoats()
{
	for (const Ref<ScenarioObstacles>& obstacle : std::exchange(mObstacles, {}))
		if (obstacle && _ObstaclesParent)
		{
			obstacle->pObject().SetParent(_ObstaclesParent->pObject());
			_ObstaclesParent->_ObstaclesCached.push_back(obstacle);
		}
		else if (obstacle)
			obstacle->pObject().Destroy();
}

// Boards, fans and planks --------------------------------------------------------------------------------------------

void ScenarioLogic::HideMovingObstacles()
{
	for (const Ref<MovingObstacle>& obstacle : pMovingObstaclesList)
		if (obstacle)
			obstacle->DeInitilize();
}

void ScenarioLogic::SetupMovingObstacles()
{
	HideMovingObstacles();
	if (!data->_AddMovingObstacle)
		return;
	for (size_t i = 0; i < data->_MovingObstacles.size(); ++i)
	{
		const MovingObstacleData& record = data->_MovingObstacles[i];
		auto& pool = pMovingObstaclesList;
		auto found = std::find_if(pool.begin(), pool.end(), [&](const Ref<MovingObstacle>& o) { return o && o->Type() == record.type && !o->IsActive(); });
		if (found == pool.end())
		{
			const Ref<SceneObject> model = record.type == MovingObstacleType::Fan ? _FanObstacle : _WoodenMovingObstacle;
			const Ref<MovingObstacle> made = model ? SceneObject::Copy(model, _ContentObject).Get<MovingObstacle>() : nullptr;
			if (!made)
			{
				TDDebug::LogError("There is no model for a " + EnumName(record.type));
				continue;
			}
			made->pObject().pName("MovingObstacle_" + std::to_string(i));
			found = pool.insert(pool.end(), made);
		}
		(*found)->Initilize(record);
	}
}

/// The planks are loaded for the first shot that has some.
void ScenarioLogic::SetUpPlanks()
{
	if (mWoodenGridObstacle)
		data->_ShowPlanks ? mWoodenGridObstacle->Init(data->_PlankGridData) : mWoodenGridObstacle->DeInit();
	else if (data->_ShowPlanks && !std::exchange(mPlanksRequested, true))
		ResourceManager::Load(cPlanks, ResourceCallback(*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset) {
			if (inEvent == ResourceEvent::PROGRESS)
				return;
			const Template* const model = inAsset ? inAsset.As<Template>() : nullptr;
			if (model)
				mWoodenGridObstacle = SceneObject::Copy(model->pRoot(), _ContentObject).Get<WoodenGridObstacle>();
			if (!mWoodenGridObstacle)
				return TDDebug::LogError("There are no planks in " + inPath);
			SetUpPlanks();
		}));
}
