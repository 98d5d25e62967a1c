#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/obstacles/ScenarioObstacles.h"

// Components that say what an object is, or that it is seen.

/// Tells the objects above when its picture enters or leaves all views: "OnMarkerVisible", "OnMarkerInvisible".
class ObVisibilityNotify : public Component
{
public:
	bool _IsLeft = false;											// the end of the map at which it stands

	DESCRIBE(ObVisibilityNotify, _IsLeft)

protected:
	void OnSeen(bool inSeen) override								{ pObject().CallUp(inSeen ? "OnMarkerVisible" : "OnMarkerInvisible", _IsLeft); }
};

class ObBoat : public ScenarioObstacles
{
	DESCRIBE(ObBoat, BASE(ScenarioObstacles))
};

class ObCliff : public ScenarioObstacles
{
	DESCRIBE(ObCliff, BASE(ScenarioObstacles))
};

/// A note for authors: nothing reads it.
class RendererControlOptions : public BaseBehaviour
{
public:
	bool disableOnAwake = true;

	DESCRIBE(RendererControlOptions, BASE(BaseBehaviour), disableOnAwake)
};
