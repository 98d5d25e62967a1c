#include "presentation/stadium/WindSigns.h"

#include "gameplay/kick/WindManager.h"
#include "platform/audio/SoundSource.h"
#include "platform/core/Time.h"
#include "platform/render/Line.h"
#include "platform/render/Particles.h"

#include <algorithm>

REGISTER(WindSigns)

static constexpr float cGale = 7.0f;								// metres/s² at which pennants fly level
static constexpr float cPennant = 1.3f;								// metres
static constexpr int cPieces = 12;

void WindSigns::Frame()
{
	const Ref<WindManager> wind = WindManager::Instance();
	mStrength = std::max({wind ? Clamp01(wind->pWindForce() / cGale) : 0.0f, mStrength - Time::pStep(), 0.0f});
	if (_Signs && _Signs->pActive() != mStrength > 0.0f)
		_Signs->pActive(mStrength > 0.0f);
	if (mStrength == 0.0f)
		return;
	for (const Ref<Line>& pennant : _Pennants)
		Wave(*pennant, wind->pDirection(), mStrength);
	if (_Leaves)
		Blow(*_Leaves, wind->pDirection(), mStrength);
	if (_Sound)
		_Sound->pVolume(mStrength);
}

void WindSigns::Wave(Line& outPennant, Vec3 inWind, float inStrength) const
{
	const float droop = Blend(65.0f, 4.0f, inStrength) * cDegToRad;
	const Vec3 along = inWind * std::cos(droop) - Vec3::Up() * std::sin(droop);
	const Vec3 across = along.Cross(inWind.Cross(Vec3::Up())).Normalised();
	Vec3 place = outPennant.pTransform().pPosition();
	std::vector<Vec3> points{place};
	for (int i = 1; i < cPieces; ++i)
	{
		const float wave = std::sin(static_cast<float>(i) * 0.9f - Time::pGame() * Blend(4.0f, 16.0f, inStrength)) * 0.45f;
		place += (along + across * wave).Normalised() * (cPennant / cPieces);
		points.push_back(place);
	}
	outPennant.pPoints(std::move(points));
}

void WindSigns::Blow(Particles& outLeaves, Vec3 inWind, float inStrength) const
{
	constexpr float cWay = 16.0f;									// metres that a leaf flies over the pitch
	const float speed = Blend(2.0f, 11.0f, inStrength);
	const Vec3 middle = outLeaves.pObject().pParent()->pTransform().pPosition();
	outLeaves.pTransform().pPose({middle - inWind * (cWay * 0.5f), Quat::Look(inWind)});
	ParticleLook look = outLeaves.pLook();
	look.mSpeed = {speed * 0.8f, speed * 1.2f};
	look.mLifetime = {cWay / speed * 0.8f, cWay / speed};
	look.mRate = speed * 3.0f;
	outLeaves.pLook(std::move(look));
}
