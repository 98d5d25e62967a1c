#pragma once

#include "framework/ioc/Command.h"
#include "ui/messages/GameSignals.h"

enum class UpdateType { None, Optional, Forced };

/// What the remote settings say about newer versions of the game.
struct AppUpdateInfo
{
	std::string storeUrl;
	OrderedMap<std::string, UpdateType> data;						// by installed version

	DESCRIBE(AppUpdateInfo, storeUrl, data)
};

/// Offers a newer version, once for each installed one. Whoever must update doesn't get past it.
class CmdShowAppUpdate : public Command
{
public:
	DESCRIBE(CmdShowAppUpdate, TAG(InjectSignal, mSigShowGenericPopup))

protected:
	void Execute() override;

private:
	static std::pair<UpdateType, std::string> Check();				// with the page in the store
	static bool CanShow();
	void HandleOkayUpdateClicked();
	void HandleCancelUpdateClicked();
	void HandleOkayForceUpdateClicked();

	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	std::string mUrl;
};
