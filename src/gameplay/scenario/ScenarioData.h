#pragma once

#include "avatar/figure/KickType.h"
#include "gameplay/defenders/ObstacleData.h"
#include "gameplay/obstacles/MovingObstacleData.h"
#include "gameplay/scenario/AudibleType.h"
#include "gameplay/scenario/BotKickData.h"
#include "gameplay/targets/CollectibleData.h"
#include "gameplay/targets/CollectiblesData.h"
#include "platform/data/DataAsset.h"

/// One plank of the wooden grid: "R1_C1" to "R3_C8".
struct PlankGrid
{
	std::string elementName;
	bool isActive = true;

	PlankGrid() = default;
	PlankGrid(int inRow, int inColumn) : elementName("R" + std::to_string(inRow + 1) + "_C" + std::to_string(inColumn + 1)) { }		// counted from 0

	DESCRIBE(PlankGrid, elementName, isActive)
};

/// How the camera frames a kind of kick.
struct CamSettings
{
	KickType _KickType{};
	Vec3 _CamLookAtFromPlayerPos;
	float _CamOffsetY = 0.0f;
	Vec2 _AllowedCamZoomRange;
	Vec2 _RotateRange{0.0f, 355.0f};

	DESCRIBE(CamSettings, AS_NAME(_KickType), _CamLookAtFromPlayerPos, _CamOffsetY, _AllowedCamZoomRange, _RotateRange)
};

class ScenarioCamSettings : public DataAsset
{
public:
	std::vector<CamSettings> _CamSettings;
	DESCRIBE(ScenarioCamSettings, _CamSettings)
};

/// One free kick: where the kicker stands, the keeper, the wall and whatever else is in the way. Its name is the asset's.
class ScenarioData : public DataAsset
{
public:
	bool positionFixed = false;										// else wall and keeper stand 53 m farther back than written
	std::vector<ObstacleData> obstacles;							// in the order of placement
	float gestureDifficulty = 0.5f;
	Vec3 playerPosition{0.0f, 0.0f, -10.0f};
	KickType kickType = KickType::Volley;
	int goalieDifficulty = 1;										// 0: no keeper
	Vec3 lookAt;
	Vec3 goaliePos;
	std::vector<CollectiblesData> _CollectibleData;					// targets and rings
	std::vector<CollectibleData> _TargetBoards;
	Vec3 _PlayerPlatformPosition;
	std::string _PlatformAnimName;
	float _WindForce = 0.0f;										// miles per hour
	float _WindAngle = 0.0f;										// degrees
	bool _ShowPlanks = false;
	std::vector<PlankGrid> _PlankGridData;
	bool _AddMovingObstacle = false;
	std::vector<MovingObstacleData> _MovingObstacles;
	std::vector<std::string> _FreePowerups;							// that it begins with: names of `PowerupType`
	BotKickData _BotKickData;										// what a bot may do with it
	std::vector<AudibleCardsProbability> _CardValues;				// with which the opponent may make it harder

	void GrabCamSettings(const std::vector<CamSettings>& inSettings);		// keeps the entry of this kind of kick
	const std::optional<CamSettings>& pCamSettings() const			{ return mCamSettings; }
	Vec3 pCamLookAt() const											{ return playerPosition + mCamSettings.value()._CamLookAtFromPlayerPos; }
	Vec2 camZoomRange() const										{ return mCamSettings.value()._AllowedCamZoomRange; }
	float camoffsetY() const										{ return mCamSettings.value()._CamOffsetY; }
	float PlayerDistance() const									{ return Distance(playerPosition, lookAt); }
	bool IsOpen() const												{ return obstacles.empty() && goalieDifficulty <= 0 && !_ShowPlanks && !_AddMovingObstacle; }
	static constexpr bool HasBulletTimeGesture()					{ return false; }

	void AddPlankData();											// all 24 planks
	std::string ToString() const;

	DESCRIBE(ScenarioData, positionFixed, obstacles, gestureDifficulty, playerPosition, AS_NAME(kickType), goalieDifficulty, lookAt, goaliePos,
			 _CollectibleData, _TargetBoards, _PlayerPlatformPosition, _PlatformAnimName, _WindForce, _WindAngle, _ShowPlanks, _PlankGridData, _AddMovingObstacle,
			 _MovingObstacles, _FreePowerups, _BotKickData, _CardValues)

private:
	std::optional<CamSettings> mCamSettings;
};
