#pragma once

#include "framework/assets/ResourceTypes.h"
#include "match/cards/AudibleManager.h"
#include "platform/data/DataAsset.h"

class MatchData;

/// How many cards each side has in an arena.
struct ArenaWiseAudibles
{
	int _AudibleCountBeforeTie = 0, _AudibleCountAfterTie = 0;
	DESCRIBE(ArenaWiseAudibles, _AudibleCountBeforeTie, _AudibleCountAfterTie)
};

/// "configassets/AudibleSetUp"
class AudibleSetUp : public DataAsset
{
public:
	AudibleSetUp();

	std::vector<ArenaWiseAudibles> _ArenaWiseAudible;
	std::vector<std::string> mStadiumkeyList;						// the cities, in the order of the arenas
	DESCRIBE(AudibleSetUp, _ArenaWiseAudible)
};

/// A card that comes in one free kick of the match.
struct AudibleInMatch
{
	int _ScenarioNumber = 0;										// counted from 0
	AudibleType _AudibleToTrigger{};
	DESCRIBE(AudibleInMatch, _ScenarioNumber, _AudibleToTrigger)
};

/// Plans which of the local player's free kicks the opponent makes harder, and by which card.
class AudibleSystem : public Tracked
{
public:
	void	Init();													// loads the set-up
	void	DeInit()												{ RefreshShotList(); mAudiblesInMatch.clear(); }
	void	SetAudibleToTriggerForMatch(const MatchData& inData);	// plans all of its free kicks
	void	ChooseScenarioNumbersToTriggerAudibles(const MatchData& inData);
	const std::vector<AudibleInMatch>& GetAudibleToTriggerForMatch() const	{ return mAudiblesInMatch; }
	std::optional<AudibleType> GetCurrentAudibleCard(int inScenarioNumber) const;
	void	OnTransitionOut(bool inIsLocalPlayersTurn)				{ isLocalPlayersTurn = inIsLocalPlayersTurn; }
	void	RefreshShotList();

	int mArena = 0;

private:
	AssetOf<AudibleSetUp> mAudibleSetUp;
	AudibleCardSelector mAudibleCardSelector;
	std::vector<int> mShotsBeforeTie, mShotsAfterTie;				// numbers of the free kicks that get a card
	std::vector<AudibleInMatch> mAudiblesInMatch;
	bool isLocalPlayersTurn = false;
};
