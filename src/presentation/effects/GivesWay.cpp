#include "presentation/effects/GivesWay.h"

#include "platform/core/Time.h"
#include "platform/physics/Contact.h"

REGISTER(GivesWay)

void GivesWay::ContactBegan(const Contact& inContact)
{
	constexpr float cHard = 20.0f;									// metres per second
	if (inContact.mObject->pTag() != "Ball")
		return;
	if (!_What)
		_What = pObject();
	Rest();
	const Transform& place = _What->pTransform();
	const Vec3 arm = inContact.mPoints.front().mPosition - place.pPosition();
	mAtRest = place.pLocalRotation();
	mBlow = mAtRest * place.pRotation().Inverse() * arm.Cross(inContact.mVelocity / cHard);
	mTime = 0.0f;
}

void GivesWay::Frame()
{
	constexpr float cLength = 0.9f, cSwings = 3.5f;					// seconds; to and fro in one
	if (mTime < 0.0f)
		return;
	mTime += Time::pStep();
	if (mTime >= cLength)
		return Rest();
	const float left = 1.0f - mTime / cLength, part = left * left * std::sin(mTime * cSwings * 2.0f * cPi);
	_What->pTransform().pLocalRotation(Quat::AboutAxis(mBlow.Normalised(), _Degrees * std::min(mBlow.Length(), 1.0f) * part) * mAtRest);
}

void GivesWay::Rest()
{
	if (mTime >= 0.0f)
		_What->pTransform().pLocalRotation(mAtRest);
	mTime = -1.0f;
}
