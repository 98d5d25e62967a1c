#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/TarrowFSM.h"
#include "framework/device/ConnectivityMonitor.h"
#include "match/OfflineVraskServer.h"
#include "player/configuration/records/LBEntry.h"
#include "ui/panels/StateBase.h"

class VraskPreMatchPanel;

/// The state "Vrask Pre Match", before and after a rush: gets the free kicks of the next one, and knows when it may be played.
class VraskPreMatchLogic : public StateBase
{
public:
	void	Init() override;
	void	DeInit() override;

	bool	pCanPlay() const										{ return mCanPlay; }		// without paying
	void	pCanPlay(bool inCanPlay)								{ mCanPlay = inCanPlay; }
	bool	pIsReplaying() const									{ return mIsReplaying; }	// a paid one: beginning it anew costs, too
	int		pPlayerRank() const										{ return mPlayerRank; }
	void	pPlayerRank(int inRank)									{ mPlayerRank = inRank; }
	const LBEntry& pPlayerEntry();									// an empty one when there is none
	void	pPlayerEntry(LBEntry inEntry)							{ mPlayerEntry = std::move(inEntry); }
	static RandomVrask& vraskData();

	void	Refresh();												// asks for the free kicks of another rush
	void	HandleOnVraskDataReceived(const VraskData& inData);
	void	StartReplayPeriod();									// from the first kick on
	void	ShowScore(int inScore, int inBest, int inCash);
	void	ReplayRound()											{ mIsReplaying = true; }
	void	SwitchAccount();
	void	HandleOnClose();										// to the career map
	void	OnInternetStateChange(ConnectivityMonitor::Status inStatus);
	void	LiveBundleLoadEvent(ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel);

	Event<>	OnMatchStarted;
	bool	pFreeRound = false;

	DESCRIBE(VraskPreMatchLogic, BASE(StateBase), _UpdateServerTimeFrequency, _Panel)

protected:
	void	Started() override;
	void	Frame() override;

private:
	void	CheckLeaderboardReset();
	void	CheckReplay();
	void	ShowPanel();
	void	HandleOnPlay();
	void	HandleOnRetry();
	void	HandleOnNoticeLeft();
	Routine	GoBack(float inDelay);

	float _UpdateServerTimeFrequency = 10.0f;						// seconds, as the next three
	float mUpdateServerTimeFrequency = 0.0f, updateFrequency = 1.0f, timeSinceLastUpdate = 1.0f;
	Ref<VraskPreMatchPanel> _Panel;

	int mPlayerRank = 0;
	std::optional<LBEntry> mPlayerEntry;
	bool mCanPlay = false, mIsReplaying = false;
	std::string mCameFrom = States::CareerMap;						// the menu or the career's map
	bool refreshingData = false;									// an answer is on its way
	bool mResetingLBTimer = false;
};
