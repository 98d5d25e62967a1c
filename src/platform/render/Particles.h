#pragma once

#include "platform/core/Curve.h"
#include "platform/core/Event.h"
#include "platform/render/Renderer.h"

class Collider;

enum class ParticleShape { Point, Sphere, Disc, Box, Cone };		// where they begin; a cone opens along +z

/// How particles begin, fly and fade. Pairs are the lowest and the highest value of a random choice.
struct ParticleLook
{
	float mRate = 10.0f;											// per second
	std::vector<Vec2> mBursts;										// time and number
	int mMost = 500;
	Vec2 mLifetime{1.0f, 1.0f}, mSpeed{1.0f, 1.0f}, mSize{0.1f, 0.1f};
	Vec2 mAngle, mSpin;												// degrees, degrees/s
	ParticleShape mShape = ParticleShape::Point;
	Vec3 mShapeSize{1.0f, 1.0f, 1.0f};								// half the size; of a cone: its radius at the start, -, -
	float mConeAngle = 25.0f;
	float mGravity = 0.0f, mDrag = 0.0f;							// share of 9.81; share of the speed that is lost in a second
	std::vector<Color> mColors;										// each particle takes one
	std::vector<Color> mColorOverLife;								// evenly spread; multiplied with the other
	Curve mSizeOverLife;											// factor; without keys 1
	Vec2 mSheet{1.0f, 1.0f};										// columns and rows of pictures in the texture; each takes one
	bool mInWorld = true;											// they stay behind when the object moves
	bool mStretch = false;											// streaks along the flight

	DESCRIBE(ParticleLook, NAMED(mRate, "rate"), NAMED(mBursts, "bursts"), NAMED(mMost, "most"), NAMED(mLifetime, "lifetime"), NAMED(mSpeed, "speed"),
			 NAMED(mSize, "size"), NAMED(mAngle, "angle"), NAMED(mSpin, "spin"), NAMED(mShape, "shape"), NAMED(mShapeSize, "shapeSize"),
			 NAMED(mConeAngle, "coneAngle"), NAMED(mGravity, "gravity"), NAMED(mDrag, "drag"), NAMED(mColors, "colors"),
			 NAMED(mColorOverLife, "colorOverLife"), NAMED(mSizeOverLife, "sizeOverLife"), NAMED(mSheet, "sheet"), NAMED(mInWorld, "inWorld"),
			 NAMED(mStretch, "stretch"))
};

/// Many small pictures that fly, turn, grow and fade. Time scale and pauses hold them as everything else.
class Particles : public Renderer
{
public:
	// With children: all particles of the tree below, too.
	void		Play(bool inWithChildren = true);					// goes on when stopped in its middle, starts anew after its end
	void		Stop(bool inWithChildren = true);					// no new ones; those in the air live on
	void		Clear(bool inWithChildren = true);
	void		Rewind()											{ pTime(0.0f); }
	float		pTime() const										{ return mTime; }			// seconds since it began, within the duration
	void		pTime(float inSeconds);
	bool		pPlaying() const									{ return mPlaying; }
	bool		pAlive(bool inWithChildren = true) const;			// plays, or has particles left
	int			pCount() const										{ return static_cast<int>(mParticles.size()); }

	float		pDuration() const									{ return _Duration; }
	void		pDuration(float inSeconds)							{ _Duration = inSeconds; }
	float		pStartLifetime() const								{ return _Look.mLifetime.y; }	// the longest
	void		pStartLifetime(float inSeconds)						{ _Look.mLifetime = {inSeconds, inSeconds}; }
	bool		pLoop() const										{ return _Loop; }
	void		pLoop(bool inLoop)									{ _Loop = inLoop; }
	Vec2		pForce() const										{ return _Force.XY(); }		// metres/s² in its own space, all their life
	void		pForce(Vec2 inForce)								{ _Force.x = inForce.x; _Force.y = inForce.y; }
	Color		pColor() const										{ return _Color; }			// of all of them
	void		pColor(Color inColor)								{ _Color = inColor; }
	const ParticleLook& pLook() const								{ return _Look; }
	void		pLook(ParticleLook inLook)							{ _Look = std::move(inLook); }

	/// Up to six colliders that particles notice. The event comes once for each particle and collider that it enters.
	static constexpr int cColliders = 6;
	Ref<Collider> Noticed(int inSlot) const							{ return _Noticed.at(static_cast<size_t>(inSlot)); }
	void		Notice(int inSlot, Ref<Collider> inCollider);
	Event<Collider&> OnTouched;

	Bounds		pBounds() const override;

	// For this folder.
	void		Advance();											// once a frame
	void		Build(AirMesh& outMesh) const override;
	AssetOf<Material> StandardMaterial() const override;

protected:
	void Enabled() override;
	void Disabled() override;

private:
	struct Particle
	{
		Vec3 mPosition, mVelocity;									// in the world or in its own space
		float mAge = 0.0f, mLife = 1.0f, mSize = 1.0f, mAngle = 0.0f, mSpin = 0.0f;
		Color mColor;
		uint8_t mTouched = 0;										// slots that it is in
		uint8_t mFrame = 0;											// of the sheet
	};
	void Touch();
	void Emit(int inCount, float inAgo);
	void ForAll(bool inWithChildren, void (Particles::*inCall)());
	void PlayOwn();
	void StopOwn()													{ mPlaying = false; }
	void ClearOwn()													{ mParticles.clear(); }

	bool _PlayAtStart = true, _Loop = false;
	float _Duration = 1.0f, _Delay = 0.0f;
	Vec3 _Force;
	Color _Color;
	ParticleLook _Look;
	std::vector<Ref<Collider>> _Noticed = std::vector<Ref<Collider>>(cColliders);

	std::vector<Particle> mParticles;
	bool mPlaying = false;
	float mTime = 0.0f, mOwed = 0.0f;								// share of the next particle
	Vec3 mLastPlace, mMoved;										// metres/s
	bool mWasPlaced = false;

	DESCRIBE(Particles, BASE(Renderer), _PlayAtStart, _Loop, _Duration, _Delay, _Force, _Color, _Look, _Noticed, METHOD(Play), METHOD(Stop),
			 METHOD(Clear), METHOD(Rewind))
};
