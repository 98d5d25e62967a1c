#pragma once

#include "platform/scene/Component.h"

/// Pulls its object to a place of its parent: the rest of the way shrinks by e^(-strength x real seconds).
///
/// It ends exactly there, switches itself off and then tells. Enabling it by hand pulls again.
class Spring : public Component
{
public:
	/// A spring that the object has already is taken over; its notice is dropped. The call comes once, also when the object
	/// stands there from the start, and never inside `Begin`.
	static Spring&	Begin(SceneObject& inObject, Vec3 inLocalTarget, float inStrength = 10.0f, Callback<> inDone = {});

	Vec3			pTarget() const									{ return _Target; }
	void			pTarget(Vec3 inLocal)							{ _Target = inLocal; }
	float			pStrength() const								{ return _Strength; }		// 8 is a glide, 800 is at once
	void			pStrength(float inStrength)						{ _Strength = inStrength; }
	void			pDone(Callback<> inDone)						{ mDone = std::move(inDone); }

	/// Ends the pull where the object is, without notice.
	void			Stop();

	static void		PullAll();										// for this folder: the layout phase

protected:
	void			Enabled() override;

private:
	void			Pull();

	Vec3 _Target;
	float _Strength = 10.0f;
	Callback<> mDone;

	DESCRIBE(Spring, _Target, _Strength)
};
