#pragma once

#include "platform/core/Curve.h"
#include "platform/core/Event.h"
#include "platform/render/Renderer.h"

class Collider;

enum class ParticleShape { Point, Sphere, Disc, Box, Cone };		// where they begin; a cone opens along +z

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
	float		pStartLifetime() const								{ return _Lifetime.y; }		// the longest
	void		pStartLifetime(float inSeconds)						{ _Lifetime = {inSeconds, inSeconds}; }
	bool		pLoop() const										{ return _Loop; }
	void		pLoop(bool inLoop)									{ _Loop = inLoop; }
	Vec2		pForce() const										{ return _Force.XY(); }		// metres/s² in its own space, all their life
	void		pForce(Vec2 inForce)								{ _Force.x = inForce.x; _Force.y = inForce.y; }
	Color		pColor() const										{ return _Color; }
	void		pColor(Color inColor)								{ _Color = inColor; }

	/// Up to six colliders that particles notice. The event comes once for each particle and collider that it enters.
	static constexpr int cColliders = 6;
	Ref<Collider> Noticed(int inSlot) const							{ return _Noticed.at(static_cast<size_t>(inSlot)); }
	void		Notice(int inSlot, Ref<Collider> inCollider);
	Event<Collider&> OnTouched;

	Bounds		pBounds() const override;

protected:
	void Enabled() override;
	void Disabled() override;

private:
	friend struct Drawing;
	friend struct Visibility;

	struct Particle
	{
		Vec3 mPosition, mVelocity;									// in the world or in its own space
		float mAge = 0.0f, mLife = 1.0f, mSize = 1.0f, mAngle = 0.0f, mSpin = 0.0f;
		Color mColor;
		uint8_t mTouched = 0;										// slots that it is in
		uint8_t mFrame = 0;											// of the sheet
	};
	void Advance(float inSeconds);
	void Emit(int inCount, float inAgo);
	void ForAll(bool inWithChildren, void (Particles::*inCall)());
	void PlayOwn();
	void StopOwn()													{ mPlaying = false; }
	void ClearOwn()													{ mParticles.clear(); }

	// Pairs are the lowest and the highest value of a random choice.
	bool _PlayAtStart = true, _Loop = false, _InWorld = true, _Stretch = false;	// stretch: streaks along the flight
	float _Duration = 1.0f, _Delay = 0.0f;
	Vec2 _Lifetime{1.0f, 1.0f}, _Speed{1.0f, 1.0f}, _Size{0.1f, 0.1f};
	Vec2 _Angle, _Spin;												// degrees, degrees/s
	float _Rate = 10.0f;											// per second
	std::vector<Vec2> _Bursts;										// time and number
	int _Most = 500;
	ParticleShape _Shape = ParticleShape::Point;
	Vec3 _ShapeSize{1.0f, 1.0f, 1.0f};								// half the size; of a cone: radius, -, length
	float _ConeAngle = 25.0f;
	Vec3 _Force;
	float _Gravity = 0.0f, _Drag = 0.0f;							// share of 9.81; share of the speed lost in a second
	Color _Color;
	std::vector<Color> _Colors;										// each particle takes one; multiplied with the colour
	std::vector<Color> _ColorOverLife;								// evenly spread, blended
	Curve _SizeOverLife;											// factor; without keys 1
	Vec2 _Sheet{1.0f, 1.0f};										// columns and rows of pictures in the texture; each takes one
	std::vector<Ref<Collider>> _Noticed = std::vector<Ref<Collider>>(cColliders);

	std::vector<Particle> mParticles;
	bool mPlaying = false;
	float mTime = 0.0f, mOwed = 0.0f;								// share of the next particle
	Vec3 mLastPosition;

	DESCRIBE(Particles, BASE(Renderer), _PlayAtStart, _Loop, _InWorld, _Stretch, _Duration, _Delay, _Lifetime, _Speed, _Size, _Angle, _Spin,
			 _Rate, _Bursts, _Most, AS_NAME(_Shape), _ShapeSize, _ConeAngle, _Force, _Gravity, _Drag, _Color, _Colors, _ColorOverLife,
			 _SizeOverLife, _Sheet, _Noticed, METHOD(Play), METHOD(Stop), METHOD(Clear), METHOD(Rewind))
};
