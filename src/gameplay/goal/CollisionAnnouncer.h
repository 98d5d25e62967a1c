#pragma once

#include "framework/core/BaseBehaviour.h"

#include <unordered_set>

/// Passes on what its colliders meet, to whoever listens: the ball's bounces, entries into the goal, a hit on a glove.
class CollisionAnnouncer : public BaseBehaviour
{
public:
	Event<const Contact&, SceneObject&> OnCollision;				// the announcer's own object
	Event<Collider&, Collider&> OnTrigger;							// who enters; the announcer's own collider
	Event<Collider&, Collider&> OnTriggerExits;						// heard only with `pNeedTriggerExits`

	/// A ball has entered an area tagged "Point": once for each announcer and shot.
	static Event<Collider&>& OnPointCollected();

	bool pNeedTriggerExits() const									{ return needTriggerExits; }
	void pNeedTriggerExits(bool inNeed);							// off: who is inside is forgotten, and all listeners of exits go
	void Reset()													{ ready = true; }

	std::string tagToHave;											// of the other one, with `mustHaveTag`
	bool mustHaveTag = false;
	bool mustBeReset = false;										// reports once, then waits for `Reset`
	bool hepticFeedback = false;									// the device trembles at a collision
	bool debugWarnings = false;

protected:
	void Created() override;
	void ContactBegan(const Contact& inContact) override;
	void TriggerEntered(Collider& inOther, Collider& inOwn) override;
	void TriggerLeft(Collider& inOther, Collider& inOwn) override;

private:
	void OnScenarioStarted(const std::string& inScenarioName, bool inIsClimaxShot);
	bool Qualifies(const SceneObject& inOther) const				{ return !mustHaveTag || inOther.pTag() == tagToHave; }
	bool Disarm();													// tells whether it was armed

	bool ready = true;
	bool isTriggered = false;
	bool needTriggerExits = false;
	std::unordered_set<Ref<Collider>> triggeredHashSet;				// who is inside

	DESCRIBE(CollisionAnnouncer, BASE(BaseBehaviour), tagToHave, mustHaveTag, mustBeReset, hepticFeedback, debugWarnings, needTriggerExits)
};
