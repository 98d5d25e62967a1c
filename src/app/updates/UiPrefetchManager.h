#pragma once

#include "framework/core/BaseBehaviour.h"
#include "framework/device/ConnectivityMonitor.h"

class Label;
class ProgressBar;
class UIInitialDownload;

/// Downloads what the game will need: first what it can't start without, while the start-up waits, then the rest behind the
/// first matches. In a build that holds all its content it is done at once.
class UiPrefetchManager : public BaseBehaviour
{
public:
	enum class State { None, Initializing, Initialized, Waiting, LoadingXML, LoadingSecondary, Prefetching, PrefetchingSecondary, Done, DoneSecondary, Pause, Resume };

	static void		Init();
	static void		StartPrefetching();
	static void		StartSecondaryPrefetching();
	static Ref<UiPrefetchManager> pInstance();
	State			pState() const									{ return mState; }
	void			pState(State inState);

	// True without a prefetcher.
	static bool		pPrimaryDone();
	static bool		pSecondaryDone();

	static bool		CanPrefetch();									// not in a build that holds all its content, nor offline
	static bool		IsCached(const std::string& inAsset);			// nothing to download
	bool			CanBackgroundDownload(const std::string& inBundle) const;	// the first matches do without it
	static std::string GetStatus();									// "3/10", or nothing

	/// Hears each change, and the state of now at once.
	static void		AddStateChangeLister(const Callback<State>& inCall);
	static void		RemoveStateChangeLister(const Callback<State>& inCall);

	void			SetVisibility(bool inVisible);
	void			OnStartDownload();								// the player has agreed

	Ref<ProgressBar> _ProgressBar;
	Ref<Label> _ProgressText, mLblDownloadText;						// percent; "3.0/12.0MB"
	Ref<SceneObject> _UiParent;
	Ref<UIInitialDownload> mUIInitialDownload;

	DESCRIBE(UiPrefetchManager, BASE(BaseBehaviour), _ProgressBar, _ProgressText, mLblDownloadText, _UiParent, mUIInitialDownload, METHOD(OnStartDownload))

protected:
	void Created() override;
	void Started() override											{ SetVisibility(false); }

private:
	void GenerateAssetList();
	void FinishPass();
	void FetchNext();
	void OnFetched(bool inSuccess);
	void ShowDownloaded();
	void OnInternetStatusChanged(ConnectivityMonitor::Status inStatus);
	void OnLevelLoading(const std::string&);
	void OnLevelLoadedEvent(const std::string&);

	State mState = State::None, mPreviousState = State::None;
	bool mPrimaryDone = false, mSecondaryDone = false;
	bool isDownloading = false;										// the player has agreed
	std::vector<std::string> mAssetList;							// to download, the first one now
	int mCompletedCount = 0;
	float mTotalDownloadedData = 0.0f, mTotalDownLoadSize = 0.0f;	// MB of this pass
};
