#include "match/StageManager.h"

#include "platform/core/Service.h"

REGISTER(StageManager)

namespace
{
	struct Stages
	{
		Ref<StageManager> mInstance;
		MatchType mMatchType = MatchType::NewCareerMode;
		MatchStateData mMatchState;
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
bool				StageManager::TakeIntroduceStage()					{ return std::exchange(Instance()->shouldIntroduceStage, false); }
