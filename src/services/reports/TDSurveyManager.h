#pragma once

#include "platform/core/Event.h"
#include "player/configuration/records/Rewards.h"

#include <memory>

enum class SurveyState { SurveyWallOpened, SurveyWallDismissed, SurveyFailedToLoad };

/// Somebody who asks players questions, and pays for answers.
class ITDSurvey
{
public:
	virtual ~ITDSurvey() = default;
	virtual void	Init() = 0;
	virtual void	ShowSurvey() = 0;
	virtual void	HandleSurveyState(SurveyState inState) = 0;
	virtual void	InitPlacement() = 0;
	virtual bool	IsSurveyPlacementAvailable() const = 0;
	virtual std::string pName() const = 0;							// of its class

	Event<>			pOnSurveyWallShown, pOnSurveyHidden, pOnSurveyFailed;
};

/// Surveys for gems. No build has a provider yet.
class TDSurveyManager : public Tracked
{
public:
	static constexpr const char* TYPE_PREFIX = "Survey.";			// of the providers' keys

	static void		Initialize();									// anew
	static TDSurveyManager* Instance();								// none before that
	void			AddSurveyProvider(std::shared_ptr<ITDSurvey> inProvider);
	void			SubscribeEvents(ITDSurvey& inProvider);			// the game is silent while a survey is open

	static void		InitializePlacement(const std::string& inKey);
	static void		ShowSurveyWall(const std::string& inKey);
	static Event<>&	OnSurveyFailed();
	static bool		HasReachedLimit();								// of today; also while nothing is known of today

	/// What a survey has brought, how many were shown today, and the new balances.
	void			HandleSurveyRewardReceived(const Rewards& inReward, std::optional<int> inNumberOfSurveyShown, int inScBalance, int inHcBalace);
	void			OnCollectClicked();

private:
	static ITDSurvey* Find(const std::string& inKey);

	OrderedMap<std::string, std::shared_ptr<ITDSurvey>> surveyProviders;
};
