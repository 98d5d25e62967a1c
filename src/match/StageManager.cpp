#include "match/StageManager.h"

#include "match/MatchData.h"
#include "platform/core/Service.h"

REGISTER(StageManager)

namespace
{
	struct Stages
	{
		Ref<StageManager> mInstance;
		MatchType mMatchType = MatchType::NewCareerMode;
		MatchStateData mMatchState;
		std::vector<MatchData> mMatches;
	};
}

void StageManager::Created()
{
	BaseBehaviour::Created();
	State<Stages>().mInstance = *this;
}

Ref<StageManager>	StageManager::Instance()							{ return State<Stages>().mInstance; }
MatchType			StageManager::CurrentMatchType()					{ return State<Stages>().mMatchType; }
void				StageManager::CurrentMatchType(MatchType inType)	{ State<Stages>().mMatchType = inType; }
Stage				StageManager::currentStage()						{ return Instance()->mStage; }
void				StageManager::currentStage(Stage inStage)			{ Instance()->mStage = inStage; }
MatchStateData&		StageManager::matchStateData()						{ return State<Stages>().mMatchState; }
std::vector<MatchData>& StageManager::GetMatches()						{ return State<Stages>().mMatches; }
bool				StageManager::TakeIntroduceStage()					{ return std::exchange(Instance()->shouldIntroduceStage, false); }
