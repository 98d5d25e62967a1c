#include "check_content/Checks.h"

#include "common/Source.h"
#include "gameplay/obstacles/ScenarioObstacles.h"
#include "gameplay/powers/PowerupType.h"
#include "gameplay/scenario/ScenarioData.h"
#include "match/versus/MultiplayerScenarioData.h"
#include "platform/physics/Collider.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Transform.h"

#include <fmt/format.h>

#include <set>

static constexpr const char* cGoal = "match/Goal";
static constexpr float cHalfWidth = 3.66f, cHeight = 2.44f, cTolerance = 0.02f;		// metres

namespace
{
	struct Zone
	{
		std::string mName;
		Bounds mBounds;
	};

	std::vector<Zone> ZonesBelow(SceneObject& inRoot, const char* inParent)
	{
		std::vector<Zone> zones;
		if (SceneObject* parent = inRoot.Child(inParent).Get())
			for (const Ref<BoxCollider>& box : parent->AllBelow<BoxCollider>(true))
				zones.push_back({box->pObject().pName(), Bounds::Around(box->pObject().pTransform().pPosition() + box->pCentre(), box->pSize() * 0.5f)});
		return zones;
	}

	bool Overlap(const Bounds& a, const Bounds& b)
	{
		const Vec3 size = Vec3{std::min(a.mMax.x, b.mMax.x), std::min(a.mMax.y, b.mMax.y), std::min(a.mMax.z, b.mMax.z)} - Vec3{std::max(a.mMin.x, b.mMin.x), std::max(a.mMin.y, b.mMin.y), std::max(a.mMin.z, b.mMin.z)};
		return std::min({size.x, size.y, size.z}) > cTolerance;
	}

	/// The zones of the goal's mouth, which cover it without gaps.
	void CheckDivision(const std::vector<Zone>& inZones, const std::vector<Zone>& inMisses, Faults& outFaults)
	{
		float covered = 0.0f;
		for (size_t i = 0; i < inZones.size(); ++i)
		{
			const Bounds& zone = inZones[i].mBounds;
			covered += (zone.mMax.x - zone.mMin.x) * (zone.mMax.y - zone.mMin.y);
			if (zone.mMin.z < 0.06f)
				outFaults.AddAt(cGoal, inZones[i].mName, fmt::format("the zone \"{}\" begins before the ball is over the line", inZones[i].mName));
			for (size_t j = i + 1; j < inZones.size(); ++j)
				if (Overlap(zone, inZones[j].mBounds))
					outFaults.AddAt(cGoal, inZones[i].mName, fmt::format("the zones \"{}\" and \"{}\" overlap", inZones[i].mName, inZones[j].mName));
			for (const Zone& miss : inMisses)
				if (Overlap(zone, miss.mBounds))
					outFaults.AddAt(cGoal, miss.mName, fmt::format("\"{}\" touches the zone \"{}\"", miss.mName, inZones[i].mName));
		}
		if (std::abs(covered - 2.0f * cHalfWidth * cHeight) > 0.05f)
			outFaults.AddAt(cGoal, "GoalTriggers", fmt::format("the zones cover {:.2f} m² of the goal's mouth, which has {:.2f}", covered, 2.0f * cHalfWidth * cHeight));
	}

	/// Where the kicker's camera shows the goal, for a kick from straight ahead.
	void CheckFraming(float inDistance, float inAspect, Faults& outFaults)
	{
		SceneObject& eye = SceneObject::Create("Eye");
		eye.pTransform().pPosition({0.0f, 2.4f, -inDistance - 6.0f});
		eye.pTransform().pRotation(Quat::FromEuler(8.0f, 0.0f, 0.0f));
		Camera& camera = eye.Add<Camera>();
		camera.pFieldOfView(43.5f);
		camera.pAspect(inAspect);
		const Vec3 ball = camera.WorldToViewport({0.0f, 0.11f, -inDistance}), corner = camera.WorldToViewport({-cHalfWidth - 0.12f, cHeight, 0.0f});
		if (corner.x < 0.02f || corner.y > 0.85f || ball.y < 0.1f || ball.y > 0.25f)
			outFaults.Add("mainscene/mainscene", fmt::format("from {} m the goal's corner is shown at ({:.2f}, {:.2f}) and the ball at height {:.2f}", inDistance, corner.x, corner.y, ball.y));
		eye.DestroyNow();
	}
}

void CheckGoal(const SourceTree& inSources, Faults& outFaults)
{
	SceneObject* goal = ContentWorld::Root(cGoal);
	if (!goal)
		return;

	const std::vector<Zone> misses = ZonesBelow(*goal, "NoGoalTriggers");
	for (const char* division : {"GoalTriggers/Zones", "GoalTriggers/Points"})		// one of them is on
		CheckDivision(ZonesBelow(*goal, division), misses, outFaults);
	for (const Zone& miss : misses)
		if (miss.mBounds.mMin.z < 0.0f)
			outFaults.AddAt(cGoal, miss.mName, fmt::format("\"{}\" stands before the line: a shot would miss before it has reached the goal", miss.mName));

	for (const float distance : {16.0f, 20.0f, 25.0f})
		for (const float aspect : {9.0f / 16.0f, 9.0f / 19.5f})
			CheckFraming(distance, aspect, outFaults);
}

/// All entries of the lists with that name, wherever they stand.
template <class Entry>
static void Collect(const Source& inSource, std::string_view inList, std::vector<Entry>& outEntries)
{
	if (const Source* list = inSource.Find(inList))
		for (size_t i = 0; i < list->Size(); ++i)
			(*list)[i].Into(outEntries.emplace_back());
	for (size_t i = 0; i < inSource.Size(); ++i)
		Collect(inSource[i], inList, outEntries);
}

/// A duel draws from bundles that it names; without one of them it never begins.
static void CheckDuels(const SourceTree& inSources, Faults& outFaults)
{
	static constexpr const char* cDuels = "multiplayer/MultiplayerScenarioData";
	const Asset asset = Assets::Find(cDuels);
	const auto* duels = asset ? asset.As<MultiplayerScenarioData>() : nullptr;
	if (!duels)
		return;
	std::set<std::string> names;
	for (const TierScenarioData& tier : duels->tierData)
		names.insert({tier.EasyAssetName(), tier.MediumAssetName(), tier.HardAssetName()});
	for (const std::string& name : names)
		if (!inSources.mBundles.contains(name))
			outFaults.AddAt(cDuels, '"' + name + '"', fmt::format("there is no bundle \"{}\"", name));
}

/// Men who run to and fro on one line, or towards the kicker to the same place: there are only two, one on each side.
static void CheckWaysOfDefenders(const std::string& inPath, const ScenarioData& inKick, Faults& outFaults)
{
	constexpr float cBody = 0.5f;									// metres, to each side
	const auto way = [](const ObstacleData& o) { return o.type == ObstacleType::StrafingDefender || o.type == ObstacleType::MovingDefender ? o.moveDistance * 0.5f : 0.0f; };
	int arriving = 0;
	for (size_t i = 0; i < inKick.obstacles.size(); ++i)
	{
		const ObstacleData& one = inKick.obstacles[i];
		for (size_t j = 0; j < i; ++j)
		{
			const ObstacleData& other = inKick.obstacles[j];
			const float ways = way(one) + way(other);
			const Vec3 apart = one.position - other.position;
			if (ways > 0.0f && std::abs(apart.z) < cBody && std::abs(apart.x) < ways + cBody)
				outFaults.AddAt(inPath, "obstacles", fmt::format("obstacles {} and {} run through each other", other.id, one.id));
		}
		const bool stays = !one._ApproachPoints.empty() && one._ApproachPoints.back()._ApproachDelay < 0.0f;
		if (one.type == ObstacleType::ApproachDefender && !stays && ++arriving > 2)
			outFaults.AddAt(inPath, "obstacles", fmt::format("obstacle {} ends where another one stands already", one.id));
	}
}

void CheckFreeKicks(const SourceTree& inSources, Faults& outFaults)
{
	CheckDuels(inSources, outFaults);
	ScenarioData grid;
	grid.AddPlankData();
	static constexpr const char* cPitch = "mainscene/Pitch";
	std::vector<ObstcalesPath> scenery;
	const SourceFile* pitch = inSources.Find(cPitch);
	if (pitch)
		Collect(Source::Read(pitch->mFile), "_ObstaclesPath", scenery);
	static constexpr float cNearest = 16.0f, cFarthest = 25.5f, cWall = 9.0f, cMast = 1.4f;		// metres; a wall stands 9.15 from the ball
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
		{
			const std::string path = bundle + "/" + asset.mName;
			const auto* kick = asset.mKind == AssetKind::Data ? Assets::Find(path).As<ScenarioData>() : nullptr;
			if (!kick || kick->kickType != KickType::FreeKick)
				continue;
			const float distance = kick->playerPosition.Flat().Length();
			if (distance < cNearest || distance > cFarthest)
				outFaults.AddAt(path, "playerPosition", fmt::format("the kick is {:.1f} m from the goal; the camera shows it well from {} to {} m", distance, cNearest, cFarthest));
			if (!kick->positionFixed)
				outFaults.AddAt(path, "positionFixed", "must be true, or wall and keeper stand 53 m behind the goal");
			if (kick->goaliePos.y != kick->lookAt.y)
				outFaults.AddAt(path, "lookAt", "must be as high as the keeper stands, or the kicker tilts");
			for (const MovingObstacleData& moving : kick->_MovingObstacles)
				if (const float mast = cMast * moving._Scale.y; moving.type == MovingObstacleType::Fan && std::abs(moving._Position.y - mast) > 0.05f)
					outFaults.AddAt(path, "\"Fan\"", fmt::format("a fan of this size stands on the ground when its hub is {:.2f} m high", mast));
			for (const PlankGrid& plank : kick->_PlankGridData)
				if (std::ranges::find(grid._PlankGridData, plank.elementName, &PlankGrid::elementName) == grid._PlankGridData.end())
					outFaults.AddAt(path, '"' + plank.elementName + '"', fmt::format("there is no plank \"{}\"", plank.elementName));
			for (const std::string& power : kick->_FreePowerups)
				if (!EnumValue<PowerupType>(power))
					outFaults.AddAt(path, '"' + power + '"', fmt::format("there is no power \"{}\"", power));
			CheckWaysOfDefenders(path, *kick, outFaults);
			for (const ObstacleData& obstacle : kick->obstacles)
			{
				const bool isScenery = obstacle.type == ObstacleType::Boat || obstacle.type == ObstacleType::CliffObstacles;
				if (pitch && isScenery && std::ranges::none_of(scenery, [&](const ObstcalesPath& p) { return p._Type == obstacle.type && p._Difficulty == obstacle._DefenderDifficulty; }))
					outFaults.AddAt(path, EnumName(obstacle.type), fmt::format("_ObstaclesPath in {} has no {} that is {}", cPitch, EnumName(obstacle.type), EnumName(obstacle._DefenderDifficulty)));
				if (const float away = Distance(obstacle.position.Flat(), kick->playerPosition.Flat()); away < cWall)
					outFaults.AddAt(path, "obstacles", fmt::format("obstacle {} stands {:.1f} m from the ball, nearer than the rules allow", obstacle.id, away));
			}
		}
}
