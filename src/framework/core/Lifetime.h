#pragma once

#include "framework/core/BaseBehaviour.h"

// Small components that scene files place on objects to keep, time out or hide them.

/// Keeps its object when the scene changes.
class DontDestroy : public Component
{
	void Created() override;
	DESCRIBE(DontDestroy)
};

/// Destroys its object some game seconds after each time it is switched on.
class DestroyAfter : public Component
{
public:
	float Sec = -1.0f;												// -1: not by itself
	void Set(float inSeconds);										// starts the wait anew

	DESCRIBE(DestroyAfter, Sec, METHOD(Set))

protected:
	void Enabled() override;
};

/// Hides what its object draws, from the start: for things that only the builder of a scene should see.
class HideOnPlay : public Component
{
public:
	bool hideOnPlay = true;
	DESCRIBE(HideOnPlay, hideOnPlay)

protected:
	void Started() override;
};

/// Destroys its object some game seconds after its start, or with itself.
class SelfDestruct : public Component
{
public:
	float _LifeTime = 1.0f;
	DESCRIBE(SelfDestruct, _LifeTime)

protected:
	void Started() override;
	void Destroyed() override;
};
