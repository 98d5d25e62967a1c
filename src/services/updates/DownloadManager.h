#pragma once

#include "framework/assets/PlatformUtilities.h"
#include "framework/core/BaseBehaviour.h"
#include "framework/device/ConnectivityMonitor.h"
#include "platform/core/Service.h"

/// The only manager of its kind, which downloads in steps and tells of each.
template <class Manager, class StateType>
class DownloadManager : public BaseBehaviour
{
public:
	using State = StateType;

	static Ref<Manager> pInstance()									{ return Current().mInstance; }
	State			pState() const									{ return mState; }
	void			pState(State inState);

	/// Hears each change, and the state of now at once.
	static void		AddStateChangeLister(const Callback<State>& inCall);
	static void		RemoveStateChangeLister(const Callback<State>& inCall)	{ Current().mOnStateChanged.Remove(inCall); }

protected:
	struct Shared
	{
		Ref<Manager> mInstance;
		Event<State> mOnStateChanged;
	};

	static Shared&	Current()										{ return ::State<Shared>(); }
	static bool		CanDownload()									{ return !PlatformUtilities::IsLocalBuild() && ConnectivityMonitor::pIsInternetAvailable(); }

	virtual void	Enter(State inState) = 0;						// does what the state is for, which may lead to the next one

	State mState = State::None, mPreviousState = State::None;
};

template <class Manager, class StateType>
void DownloadManager<Manager, StateType>::pState(State inState)
{
	if (inState == mState)
		return;
	const State old = std::exchange(mState, inState);
	if (old != State::Pause)
		mPreviousState = old;										// a pause goes back to what it has interrupted
	Enter(inState);
	Current().mOnStateChanged(mState);
}

template <class Manager, class StateType>
void DownloadManager<Manager, StateType>::AddStateChangeLister(const Callback<State>& inCall)
{
	if (!inCall)
		return;
	Current().mOnStateChanged.Add(inCall);
	inCall(pInstance() ? pInstance()->mState : State::None);
}
