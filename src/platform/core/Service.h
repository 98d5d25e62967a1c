#pragma once

/// Registers what is to be done by the next `Engine::Reset()`; the latest comes first.
void AtReset(void (*inReset)());

/// The one structure that holds a service's static state. Made on first use, emptied by `Engine::Reset()`.
template <class T>
T& State()
{
	static T* state = nullptr;
	if (!state)
	{
		state = new T;
		AtReset([] {
			T* old = state;
			state = nullptr;
			delete old;
		});
	}
	return *state;
}
