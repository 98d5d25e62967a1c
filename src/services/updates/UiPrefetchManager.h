#pragma once

#include "services/updates/DownloadManager.h"

class Label;
class ProgressBar;
class UIInitialDownload;

enum class PrefetchState { None, Initializing, Initialized, Waiting, LoadingXML, LoadingSecondary, Prefetching, PrefetchingSecondary, Done, DoneSecondary, Pause, Resume };

/// Downloads what the game will need: first what it can't start without, while the start-up waits, then the rest behind the
/// first matches. In a build that holds all its content it is done at once.
class UiPrefetchManager : public DownloadManager<UiPrefetchManager, PrefetchState>
{
public:
	static void		Init();
	static void		StartPrefetching();
	static void		StartSecondaryPrefetching();

	// True without a prefetcher.
	static bool		pPrimaryDone();
	static bool		pSecondaryDone();

	static bool		CanPrefetch()									{ return CanDownload(); }	// not in a build that holds all its content, nor offline
	static bool		IsCached(const std::string& inAsset);			// nothing to download
	bool			CanBackgroundDownload(const std::string& inBundle) const;	// the first matches do without it
	static std::string GetStatus();									// "3/10", or nothing

	void			SetVisibility(bool inVisible);
	void			OnStartDownload();								// the player has agreed

	Ref<ProgressBar> _ProgressBar;
	Ref<Label> _ProgressText, mLblDownloadText;						// percent; "3.0/12.0MB"
	Ref<SceneObject> _UiParent;
	Ref<UIInitialDownload> mUIInitialDownload;

	DESCRIBE(UiPrefetchManager, BASE(BaseBehaviour), _ProgressBar, _ProgressText, mLblDownloadText, _UiParent, mUIInitialDownload, METHOD(OnStartDownload))

protected:
	void Created() override;
	void Enter(State inState) override;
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

	bool mPrimaryDone = false, mSecondaryDone = false;
	bool isDownloading = false;										// the player has agreed
	std::vector<std::string> mAssetList;							// to download, the first one now
	int mCompletedCount = 0;
	float mTotalDownloadedData = 0.0f, mTotalDownLoadSize = 0.0f;	// MB of this pass
};
