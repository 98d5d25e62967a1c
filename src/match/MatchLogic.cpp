#include "match/MatchLogic.h"

#include "platform/core/Service.h"

REGISTER(MatchLogic)

namespace
{
	struct Matches
	{
		Event<> mStageLoaded, mOnMatchEnded, mOnDeinit;
	};
}

Event<>& MatchLogic::StageLoaded()		{ return State<Matches>().mStageLoaded; }
Event<>& MatchLogic::OnMatchEnded()		{ return State<Matches>().mOnMatchEnded; }
Event<>& MatchLogic::OnDeinit()			{ return State<Matches>().mOnDeinit; }
