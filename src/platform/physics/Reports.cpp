/*
 * Turns one report into calls to the components of both sides. Tell() makes a mirrored copy for
 * the second collider, orders the two by collider number and passes each to TellFirst(), which
 * speaks to the side in mOne.
 */
#include "platform/physics/Reports.h"

static Ref<SceneObject> ObjectOf(const Collider& inCollider)
{
	const Ref<Body> body = inCollider.pBody();
	return body ? body->pObject() : inCollider.pObject();
}

static void TellFirst(const Report& inReport)
{
	const auto call = [&](Hook inHook, const std::function<void(Component&)>& inCall) {
		const Ref<SceneObject> own = inReport.mOne->pObject(), whole = ObjectOf(*inReport.mOne);
		const auto tell = [&](Component& inComponent) {
			// Asked again for each component, because one called earlier may have removed a
			// collider or switched the object off.
			if (inReport.mOne && inReport.mOther && inComponent.pObject().pActiveInTree())
				inCall(inComponent);
		};
		Hooks::ToAll(*own, inHook, tell);
		// A collider on the body's own object would otherwise be told twice.
		if (whole && !(whole == own))
			Hooks::ToAll(*whole, inHook, tell);
	};

	switch (inReport.mMeeting)
	{
	case Meeting::Touched:
	{
		const Collider& other = *inReport.mOther;
		const Contact contact{{{inReport.mPoint, inReport.mNormal, inReport.mOne, inReport.mOther}}, inReport.mOther, other.pBody(), ObjectOf(other), inReport.mVelocity};
		return call(Hook::ContactBegan, [&](Component& c) { Hooks::ContactBegan(c, contact); });
	}
	case Meeting::Entered:
		return call(Hook::TriggerEntered, [&](Component& c) { Hooks::TriggerEntered(c, *inReport.mOther, *inReport.mOne); });
	case Meeting::Left:
		return call(Hook::TriggerLeft, [&](Component& c) { Hooks::TriggerLeft(c, *inReport.mOther, *inReport.mOne); });
	}
}

void Tell(const Report& inReport)
{
	if (!inReport.mOne || !inReport.mOther)
		return;
	Report first = inReport;
	// Seen from the other side, a normal of (0, 1, 0) becomes (0, -1, 0), and the velocity turns
	// round likewise.
	Report second{inReport.mMeeting, inReport.mOther, inReport.mOne, inReport.mPoint, -inReport.mNormal, -inReport.mVelocity};
	if (inReport.mOther->pNumber() < inReport.mOne->pNumber())
		std::swap(first, second);
	TellFirst(first);
	if (first.mOne && first.mOther)
		TellFirst(second);
}
