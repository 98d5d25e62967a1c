#include "app/flow/CmdShowRateUsPopup.h"

#include "framework/assets/ProductSettings.h"
#include "framework/util/MobileUtilities.h"
#include "platform/device/Device.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"

static constexpr const char* cShownAt = "rateUsShownAt";			// levels played then

bool CmdShowRateUsPopup::CanShowRateUsPopup() const
{
	const SwazzleUserData& profile = SwazzleManager::Instance().userData;
	const Ref<ProductSettings> settings = ProductSettings::pInstance();
	const bool hasPage = !Device::Get().pFacts().mAppId.empty() || (settings && !settings->_StorePage.empty());
	if (!hasPage || profile.GetMiscUserData(PLAYER_RATED).AsBool())
		return false;
	const std::vector<int> rules = CommonData::GetIntArray("rate_me_show_rules", {3, 10});		// first, and then again after so many
	return (!rules.empty() && levelsPlayed == rules[0]) || (rules.size() > 1 && levelsPlayed == profile.GetMiscUserData(cShownAt).AsWhole() + rules[1]);
}

void CmdShowRateUsPopup::Execute()
{
	if (CanShowRateUsPopup())
	{
		mSigShowGenericPopup->Dispatch({.mMessage = "rate_us_msg", .mOkayText = "rate_us", .mOnOkay = CallbackTo<&CmdShowRateUsPopup::HandleRateUsClicked>(*this),
			.mShowCancel = true, .mCancelText = "not_now", .mTitle = "rate_us_title"});
		SwazzleManager::Instance().userData.SetMiscUserData(cShownAt, levelsPlayed);
	}
	Release();
}

void CmdShowRateUsPopup::HandleRateUsClicked()
{
	MobileUtilities::ShowRateUs();
	SwazzleManager::Instance().userData.SetMiscUserData(PLAYER_RATED, true);
}
