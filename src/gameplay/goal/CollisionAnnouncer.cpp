#include "gameplay/goal/CollisionAnnouncer.h"

#include "framework/device/GameDataConfig.h"
#include "framework/util/Utilities.h"
#include "framework/util/VibrationUtility.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/physics/Contact.h"

REGISTER(CollisionAnnouncer)

namespace
{
	struct Points
	{
		Event<Collider&> mOnCollected;
	};
}

Event<Collider&>& CollisionAnnouncer::OnPointCollected()
{
	return State<Points>().mOnCollected;
}

void CollisionAnnouncer::Created()
{
	BaseBehaviour::Created();
	ScenarioLogic::OnScenarioStart().Add(*this, &CollisionAnnouncer::OnScenarioStarted);
}

void CollisionAnnouncer::OnScenarioStarted(const std::string&, bool)
{
	isTriggered = false;
}

void CollisionAnnouncer::pNeedTriggerExits(bool inNeed)
{
	if (!inNeed && needTriggerExits)
	{
		triggeredHashSet.clear();
		OnTriggerExits.Clear();
	}
	needTriggerExits = inNeed;
}

bool CollisionAnnouncer::Disarm()
{
	return std::exchange(ready, false) || !mustBeReset;
}

void CollisionAnnouncer::ContactBegan(const Contact& inContact)
{
	if (!inContact.mObject || !Qualifies(*inContact.mObject) || !Disarm())
		return;
	OnCollision(inContact, pObject());
	if (hepticFeedback && Utilities::GetPrefBool("GamePlayVibrate", true))
		VibrationUtility::Vibrate(ParseWhole(GameDataConfig::GetString("VibrateDuration", "100")).value_or(100));
}

void CollisionAnnouncer::TriggerEntered(Collider& inOther, Collider& inOwn)
{
	if (!isTriggered && inOther.pObject().pTag() == "Point" && OnPointCollected().pHasListeners())
	{
		isTriggered = true;
		OnPointCollected()(inOther);
	}
	if (needTriggerExits)
		triggeredHashSet.insert(inOther);
	if (Qualifies(inOther.pObject()) && Disarm())
		OnTrigger(inOther, inOwn);
}

void CollisionAnnouncer::TriggerLeft(Collider& inOther, Collider& inOwn)
{
	if (needTriggerExits && triggeredHashSet.erase(inOther) && Qualifies(inOther.pObject()))
		OnTriggerExits(inOther, inOwn);
}
