#pragma once

#include "economy/stores/UIIAPBase.h"

/// Sells the end of all adverts.
class UiNoAdsStore : public UIIAPBase
{
public:
	void InitStore(const std::string& inPurchaseItemId, Callback<> inOnPurchase);		// an id of the store file; called when the store has closed
	void OnClickPrivacyPolicy();
	void OnClickTermsOfService();
	void OnPurchaseComplete(bool inSuccessful) override;

	DESCRIBE(UiNoAdsStore, BASE(UIIAPBase), _PrivacyAddress, _TosAddress, METHOD(OnClickPrivacyPolicy), METHOD(OnClickTermsOfService))

protected:
	void OnHidden() override;

private:
	std::string _PrivacyAddress, _TosAddress;						// the pages that the buttons open
	Callback<> OnPurchaseCallBack;
};
