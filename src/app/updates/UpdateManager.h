#pragma once

#include "framework/core/BaseBehaviour.h"

/// Brings locally held assets up to date while the game runs, one after the other, and tells who has asked about them.
/// Nothing starts it by itself: set `pState` to `Initialized`.
class UpdateManager : public BaseBehaviour
{
public:
	enum class State { None, Initializing, Initialized, Waiting, Downloading, Done, Pause, Resume };

	static Ref<UpdateManager> pInstance();
	State			pState() const									{ return mState; }
	void			pState(State inState);

	static bool		CanUpdate();									// not in a build that holds all its content, nor offline
	static bool		IsCached(const std::string& inAsset);			// nothing to download
	bool			IsAssetUpdated(const std::string& inAsset) const;		// in this run

	/// Hears each change, and the state of now at once.
	static void		AddStateChangeLister(const Callback<State>& inCall);
	static void		RemoveStateChangeLister(const Callback<State>& inCall);

	/// Called with the asset's name when it was updated; while a match is shown, with the next scene.
	static void		AddUpdateListener(const std::string& inAsset, const Callback<const std::string&>& inCall);
	static void		RemoveUpdateListener(const std::string& inAsset, const Callback<const std::string&>& inCall);

	std::vector<std::string> _NotifyIgnoreScenes;					// in these nobody is told

	DESCRIBE(UpdateManager, BASE(BaseBehaviour), _NotifyIgnoreScenes)

protected:
	void Created() override;

private:
	void CheckUpdates();
	void FetchNext();
	void OnFetched(bool inSuccess);
	void SendUpdateEvent();
	void OnLevelLoadedEvent(const std::string&);

	State mState = State::None, mPreviousState = State::None;
	std::vector<std::string> mQueue;								// to download, the first one now
	std::vector<std::string> mUpdated;
	bool mSendUpdateEventPending = false;
};
