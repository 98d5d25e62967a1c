#pragma once

#include "services/accounts/UserDatabase.h"
#include "ui/messages/BundleCommand.h"
#include "ui/messages/GameSignals.h"

// How the player's account comes to the game.

/// The last one of the start: who has signed in once is signed in again; who never chose is asked, if there is a choice.
class CmdInitializeAccountManager : public Command
{
	void Execute() override;
	Routine SetUp();

	Ref<SigShowLoginPage> mSigShowLoginPage;

	DESCRIBE(CmdInitializeAccountManager, TAG(InjectSignal, mSigShowLoginPage))
};

class CmdShowLoginPage : public Command
{
	void Execute() override;

	Ref<SigLoadAssetFromBundle> mSigLoadAssetFromBundle;

	DESCRIBE(CmdShowLoginPage, TAG(InjectSignal, mSigLoadAssetFromBundle))
};

class CmdShowGuestLoginPopup : public Command
{
	void Execute() override;

	Ref<SigLoadAssetFromBundle> mSigLoadAssetFromBundle;

	DESCRIBE(CmdShowGuestLoginPopup, TAG(InjectSignal, mSigLoadAssetFromBundle))
};

/// Asks whether the saved game of the account is to take the place of the device's.
class CmdOnLoginMerge : public Command
{
	void Execute() override;
	void Settle(bool inLocal);

	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<PVUserDataModel> mPVUserDataModel;

	DESCRIBE(CmdOnLoginMerge, TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectModel, mPVUserDataModel))
};

class CmdLogCustomEvent : public Command
{
	void Execute() override;

	std::string mEvent;

	DESCRIBE(CmdLogCustomEvent, TAG(InjectParameter, mEvent))
};
