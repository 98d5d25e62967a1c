#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "platform/core/Event.h"
#include "platform/core/Service.h"
#include "player/configuration/records/MatchTypes.h"

/// What a free kick is played for, as far as it plays or looks differently for it. The match writes it.
struct Occasion
{
	static Occasion& Now()											{ return State<Occasion>(); }

	MatchType mType = MatchType::NewCareerMode;
	Stage mStage = Stage::National;
	bool mHasStages = false;										// else a pitch of its own, as in tests
	bool mShouldIntroduceStage = false;								// by the next free kick
	bool mIsOngoing = false;										// from the first free kick to the result
	bool mRivalKicks = false;
	Event<> mOnStageLoaded, mOnEnded, mOnLeft;						// the stadium stands; the result has been dealt with; the match is cleared away
	Event<const std::optional<AudibleType>&> mOnCardPlayed;			// none: no card
};
