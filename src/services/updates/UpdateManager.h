#pragma once

#include "services/updates/DownloadManager.h"

enum class UpdateState { None, Initializing, Initialized, Waiting, Downloading, Done, Pause, Resume };

/// Brings locally held assets up to date while the game runs, one after the other, and tells who has asked about them.
/// Nothing starts it by itself: set `pState` to `Initialized`.
class UpdateManager : public DownloadManager<UpdateManager, UpdateState>
{
public:
	static bool		CanUpdate()										{ return CanDownload(); }	// not in a build that holds all its content, nor offline
	static bool		IsCached(const std::string& inAsset);			// nothing to download
	bool			IsAssetUpdated(const std::string& inAsset) const;		// in this run

	/// Called with the asset's name when it was updated; while a match is shown, with the next scene.
	static void		AddUpdateListener(const std::string& inAsset, const Callback<const std::string&>& inCall);
	static void		RemoveUpdateListener(const std::string& inAsset, const Callback<const std::string&>& inCall);

	std::vector<std::string> _NotifyIgnoreScenes;					// in these nobody is told

	DESCRIBE(UpdateManager, BASE(BaseBehaviour), _NotifyIgnoreScenes)

protected:
	void Created() override;
	void Enter(State inState) override;

private:
	void CheckUpdates();
	void FetchNext();
	void OnFetched(bool inSuccess);
	void SendUpdateEvent();
	void OnLevelLoadedEvent(const std::string&);

	std::vector<std::string> mQueue;								// to download, the first one now
	std::vector<std::string> mUpdated;
	bool mSendUpdateEventPending = false;
};
