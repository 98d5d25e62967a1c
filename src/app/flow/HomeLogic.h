#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/render/Texture.h"
#include "ui/panels/StateBase.h"

/// Signs the player in when the main scene is there, dresses his figure, and lets play begin. Then the app is at home.
class HomeLogic : public StateBase
{
public:
	static Event<>& OnUserLoggedOn();								// after each time

	void	Init() override;

	void	LogIn();
	void	OnLoginComplete(bool inResult);
	void	HandleOnFacebookPressed();								// signs in anew with what the network knows
	void	HandleBackQuitConfirm();								// ends the app

	/// Dresses the figure in the equipped costume.
	void	OnCostumeDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inCostumes);
	void	OnPlayerPicLoaded(const AssetOf<Texture>&)				{ CheckForFirstLaunch(); }
	void	OnTutorialStageLoaded()									{ MarkReady(true); }

	DESCRIBE(HomeLogic, BASE(StateBase), METHOD(LogIn), METHOD(HandleOnFacebookPressed), METHOD(HandleBackQuitConfirm))

protected:
	void	OnAwake() override;
	void	Started() override										{ LogIn(); }
	void	Frame() override;

private:
	void	CheckForFirstLaunch();
	Routine	HandleOnLoadMap(float inDelay)							{ return ChangeState(States::MainMenu, inDelay); }
	Routine	HandleOnTweenInComplete(float inDelay)					{ return ChangeState(States::SinglePlayer, inDelay); }
	Routine	ChangeState(std::string inState, float inDelay);		// game seconds
	void	OnGettingFBUserData()									{ LogIn(); }
	void	OnLevelDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inData);
	void	OnPlayerInitialized();
	void	OnMannequinOutfitLoaded();
	void	OnMainMenuShown();
	void	HandleOnLevelReady(const std::string& inScene);
	void	OnReady();
	void	MarkReady(bool inStatus);								// for `LevelInit`

	bool mLevelReady = false;
};
