/*
 * Moves clouds of small particles and builds the quads that show them. Once a frame, Advance
 * measures how fast the object moves, ages and moves the living particles, drops the dead, emits
 * new ones, and last looks for particles that entered a noticed collider. Positions are kept in
 * the world or in the object's own space, as the look says, and each step picks the matching
 * transform. The clock mTime runs from minus the delay up to the duration; playing and stopping
 * leave the living particles alone.
 */
#include "platform/render/Particles.h"

#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/render/AirMesh.h"

REGISTER(Particles)

namespace
{
	/// Chance of its own: what is only seen doesn't change how a shot goes. Always the same, so pictures can be compared.
	struct ParticleChance
	{
		RandomGenerator mGenerator{1};

		float Between(Vec2 inRange)			{ return mGenerator.Between(inRange.x, inRange.y); }
		Vec3 Direction()
		{
			// Even height and even turn spread directions evenly over the sphere; two even angles
			// would crowd them at the poles. At height 0.6 the circle has radius 0.8.
			const float height = mGenerator.Between(-1.0f, 1.0f), turn = mGenerator.Between(0.0f, 2.0f * cPi), flat = std::sqrt(1.0f - height * height);
			return {flat * std::cos(turn), height, flat * std::sin(turn)};
		}
	};

	ParticleChance& Chance()				{ return State<ParticleChance>(); }

	Color BlendAlong(const std::vector<Color>& inColors, float inPart)
	{
		if (inColors.empty())
			return {};
		// Three colours and a part of 0.75 give 1.5, halfway from the second to the third. At part
		// 1 both indices are the last one.
		const float at = Clamp01(inPart) * static_cast<float>(inColors.size() - 1);
		const size_t first = static_cast<size_t>(at), next = std::min(first + 1, inColors.size() - 1);
		return Blend(inColors[first], inColors[next], at - static_cast<float>(first));
	}
}

void Particles::ForAll(bool inWithChildren, void (Particles::*inCall)())
{
	(this->*inCall)();
	if (!inWithChildren)
		return;
	for (const Ref<Particles>& other : AllBelow<Particles>(true))
		if (other && other != this)
			((*other).*inCall)();
}

void Particles::Play(bool inWithChildren)	{ ForAll(inWithChildren, &Particles::PlayOwn); }
void Particles::Stop(bool inWithChildren)	{ ForAll(inWithChildren, &Particles::StopOwn); }
void Particles::Clear(bool inWithChildren)	{ ForAll(inWithChildren, &Particles::ClearOwn); }

void Particles::PlayOwn()
{
	if (mPlaying)
		return;
	mPlaying = true;
	// Stopped in the middle, the clock goes on from there. Stopped during the delay it is still at
	// or below 0, so the whole delay runs again.
	if (mTime >= _Duration || mTime <= 0.0f)
		pTime(0.0f);
}

void Particles::pTime(float inSeconds)
{
	// With a delay of 2 the clock starts at -2, and Advance emits nothing until it is past 0.
	mTime = inSeconds <= 0.0f ? -_Delay : inSeconds;
	mOwed = 0.0f;
}

bool Particles::pAlive(bool inWithChildren) const
{
	if (mPlaying || !mParticles.empty())
		return true;
	if (inWithChildren)
		for (const Ref<Particles>& other : AllBelow<Particles>())
			if (other != this && other->pAlive(false))
				return true;
	return false;
}

void Particles::Notice(int inSlot, Ref<Collider> inCollider)
{
	_Noticed.resize(cColliders);
	_Noticed.at(static_cast<size_t>(inSlot)) = inCollider;
}

void Particles::Enabled()
{
	pTime(0.0f);
	if (_PlayAtStart)
		mPlaying = true;
}

void Particles::Disabled()
{
	mPlaying = false;
	mParticles.clear();
}

void Particles::Emit(int inCount, float inAgo)
{
	ParticleChance& chance = Chance();
	const Matrix place = pTransform().pShownMatrix();
	for (int i = 0; i < inCount && pCount() < _Look.mMost; ++i)
	{
		Vec3 position, direction = Vec3::Forward();
		switch (_Look.mShape)
		{
		case ParticleShape::Point:
			direction = chance.Direction();
			break;
		case ParticleShape::Sphere:
			direction = chance.Direction();
			// The cube root keeps the filling even: half the radius holds an eighth of the volume,
			// and 0.125 gives 0.5. The disc below takes a square root, for its area.
			position = direction * _Look.mShapeSize * std::cbrt(chance.mGenerator.Value());
			break;
		case ParticleShape::Disc:
			direction = chance.Direction().Flat().Normalised();
			position = direction * _Look.mShapeSize * std::sqrt(chance.mGenerator.Value());
			break;
		case ParticleShape::Box:
			position = Vec3{chance.Between({-1, 1}), chance.Between({-1, 1}), chance.Between({-1, 1})} * _Look.mShapeSize;
			break;
		case ParticleShape::Cone:
		{
			// One share of the radius sets both place and slope, so particles fly straight on in
			// the middle and at the full angle on the rim. A share of 0.5 at 45 degrees gives
			// slope 0.5, about 27 degrees.
			const float turn = chance.Between({0.0f, 2.0f * cPi}), out = std::sqrt(chance.mGenerator.Value());
			const float slope = out * std::tan(std::min(_Look.mConeAngle, 89.0f) * cDegToRad);
			direction = Vec3{std::cos(turn) * slope, std::sin(turn) * slope, 1.0f}.Normalised();
			position = Vec3{std::cos(turn), std::sin(turn), 0.0f} * (out * _Look.mShapeSize.x);
			break;
		}
		}

		Particle particle;
		// Never 0, because Build divides the age by it.
		particle.mLife = std::max(chance.Between(_Look.mLifetime), 0.001f);
		particle.mSize = chance.Between(_Look.mSize);
		particle.mAngle = chance.Between(_Look.mAngle);
		particle.mSpin = chance.Between(_Look.mSpin);
		particle.mColor = _Look.mColors.empty() ? Color() : _Look.mColors[static_cast<size_t>(chance.mGenerator.Whole(0, static_cast<int>(_Look.mColors.size())))];
		particle.mFrame = static_cast<uint8_t>(chance.mGenerator.Whole(0, static_cast<int>(_Look.mSheet.x * _Look.mSheet.y)));
		const float speed = chance.Between(_Look.mSpeed);
		particle.mPosition = _Look.mInWorld ? place.Point(position) : position;
		particle.mVelocity = _Look.mInWorld ? pTransform().pRotation() * direction * speed : direction * speed;
		if (_Look.mInWorld)												// spread along the way since the last frame
			particle.mPosition -= mMoved * inAgo;
		mParticles.push_back(particle);
	}
}

void Particles::Advance()
{
	const float seconds = Time::pStep();
	const Vec3 place = pTransform().pShownMatrix().Point({});
	// In the first frame there is no last place, and while time stands still the division would be
	// by 0.
	mMoved = seconds > 0.0f && mWasPlaced ? (place - mLastPlace) / seconds : Vec3();
	mLastPlace = place;
	mWasPlaced = true;

	const Vec3 force = _Look.mInWorld ? pTransform().pRotation() * _Force : _Force;
	const Vec3 down = _Look.mInWorld ? Vec3{0.0f, -9.81f, 0.0f} : pTransform().pRotation().Inverse() * Vec3{0.0f, -9.81f, 0.0f};
	// The kept share is per second, so the frame rate doesn't matter: drag 0.75 keeps 0.5 over
	// half a second and 0.25 after two such steps.
	const float kept = std::pow(1.0f - Clamp01(_Look.mDrag), seconds);
	for (Particle& particle : mParticles)
	{
		particle.mAge += seconds;
		particle.mVelocity = (particle.mVelocity + (force + down * _Look.mGravity) * seconds) * kept;
		particle.mPosition += particle.mVelocity * seconds;
		particle.mAngle += particle.mSpin * seconds;
	}
	std::erase_if(mParticles, [](const Particle& p) { return p.mAge >= p.mLife; });

	if (mPlaying)
	{
		const float before = mTime;
		mTime += seconds;
		if (mTime > 0.0f)
		{
			const float from = std::max(before, 0.0f), emitting = std::min(mTime, _Duration) - from;
			// The start of the span counts and its end doesn't, so two frames in a row don't fire
			// the same burst. The second test lets bursts set before 0 go off as the delay ends.
			for (const Vec2 burst : _Look.mBursts)
				if (burst.x < mTime && (burst.x >= from || (before < 0.0f && burst.x <= 0.0f)))
					Emit(static_cast<int>(burst.y), 0.0f);
			// Rate 2 with steps of 0.25 s owes 0.5, then 1: one particle in the second frame.
			// Fractions carry over.
			mOwed += std::max(emitting, 0.0f) * _Look.mRate;
			const int due = static_cast<int>(mOwed);
			// With 5 due in 0.05 s they get 0 to 0.04 s, so in the world an object at 10 m/s
			// leaves them 0.1 m apart instead of in one heap.
			for (int i = 0; i < due; ++i)
				Emit(1, seconds * static_cast<float>(i) / static_cast<float>(due));
			mOwed -= static_cast<float>(due);
		}
		// The remainder is kept: 1.25 with a duration of 1 goes on at 0.25. A duration of 0 can't
		// loop, as fmod would give no number.
		if (mTime >= _Duration && _Loop && _Duration > 0.0f)
			mTime = std::fmod(mTime, _Duration);
		else if (mTime >= _Duration)
			mPlaying = false;
	}
	Touch();
}

void Particles::Touch()
{
	for (size_t slot = 0; slot < _Noticed.size(); ++slot)
	{
		const Ref<Collider> collider = _Noticed[slot];
		if (!collider || !collider->pRuns())
			continue;
		const Bounds bounds = collider->pBounds();
		const Matrix place = _Look.mInWorld ? Matrix() : pTransform().pShownMatrix();
		int touches = 0;
		for (Particle& particle : mParticles)
		{
			const uint8_t bit = static_cast<uint8_t>(1u << slot);
			const bool inside = bounds.Contains(place.Point(particle.mPosition));
			// Counts only while the slot's bit is still off. Leaving clears the bit, so coming
			// back counts again.
			touches += inside && !(particle.mTouched & bit);
			particle.mTouched = static_cast<uint8_t>(inside ? particle.mTouched | bit : particle.mTouched & ~bit);
		}
		// Told after the loop, since a handler may clear the particles. The collider is tested
		// each time, as a handler may destroy it.
		for (; touches > 0 && collider; --touches)
			OnTouched(*collider);
	}
}

Bounds Particles::pBounds() const
{
	Bounds bounds;
	float largest = 0.0f;
	for (const Particle& particle : mParticles)
	{
		bounds.Add(particle.mPosition);
		largest = std::max(largest, particle.mSize);
	}
	if (bounds.IsEmpty())
		return bounds;
	bounds = {bounds.mMin - Vec3{largest, largest, largest}, bounds.mMax + Vec3{largest, largest, largest}};
	return _Look.mInWorld ? bounds : bounds.Transformed(pTransform().pShownMatrix());
}

void Particles::Build(AirMesh& outMesh) const
{
	const Matrix place = _Look.mInWorld ? Matrix() : pTransform().pShownMatrix();
	const float scale = _Look.mInWorld ? 1.0f : pTransform().pScale().x;
	const int columns = std::max(static_cast<int>(_Look.mSheet.x), 1), rows = std::max(static_cast<int>(_Look.mSheet.y), 1);
	const Vec2 cell{1.0f / static_cast<float>(columns), 1.0f / static_cast<float>(rows)};
	for (const Particle& particle : mParticles)
	{
		const float part = particle.mAge / particle.mLife;
		const float half = 0.5f * particle.mSize * scale * (_Look.mSizeOverLife.mKeys.empty() ? 1.0f : _Look.mSizeOverLife.At(part));
		const uint32_t color = AirMesh::Packed(_Color * particle.mColor * BlendAlong(_Look.mColorOverLife, part));
		// Frames count from the upper left, but v from the bottom. In a sheet of 4 by 2, frame 5
		// is column 1 of the lower row: (0.25, 0).
		const Vec2 uv{static_cast<float>(particle.mFrame % columns) * cell.x, static_cast<float>(rows - 1 - particle.mFrame / columns) * cell.y};
		const Vec3 at = place.Point(particle.mPosition);
		const auto corner = [&](float u, float v, Vec3 inPosition, Vec4 inAim) {
			return AirMesh::Vertex{inPosition, {uv.x + u * cell.x, uv.y + v * cell.y}, color, inAim};
		};
		// Below about a millimetre per second there is no useful direction, so the particle
		// becomes a plain quad.
		if (const Vec3 flight = place.Direction(particle.mVelocity); _Look.mStretch && flight.LengthSquared() > 1e-6f)
		{
			const Vec3 along = flight.Normalised(), tail = along * (half + flight.Length() * 0.02f);
			outMesh.AddQuad(corner(0, 0, at - tail, {along.x, along.y, along.z, -half}), corner(1, 0, at + tail, {along.x, along.y, along.z, -half}),
							corner(1, 1, at + tail, {along.x, along.y, along.z, half}), corner(0, 1, at - tail, {along.x, along.y, along.z, half}));
			continue;
		}
		// All four corners sit at the centre and carry their turned offsets in the aim. At 90
		// degrees the first goes from (-half, -half) to (half, -half).
		const float angle = particle.mAngle * cDegToRad, x = std::cos(angle) * half, y = std::sin(angle) * half;
		outMesh.AddQuad(corner(0, 0, at, {-x + y, -y - x, 0, 0}), corner(1, 0, at, {x + y, y - x, 0, 0}),
						corner(1, 1, at, {x - y, y + x, 0, 0}), corner(0, 1, at, {-x - y, -y + x, 0, 0}));
	}
}

AssetOf<Material> Particles::StandardMaterial() const
{
	return Material::Standard("Unlit/See-through");
}
