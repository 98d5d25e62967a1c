#include "economy/purchases/CmdAddRewards.h"
#include "economy/purchases/CmdInitPurchaseManager.h"
#include "economy/purchases/CmdPurchase.h"
#include "economy/purchases/TDPurchaseManager.h"
#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "framework/ioc/BindingManager.h"
#include "platform/data/Preferences.h"
#include "platform/device/OutsideServices.h"
#include "player/levels/SwazzleManager.h"

#include <gtest/gtest.h>

namespace
{
	struct Bindings : BindingManager
	{
		void SetBindings() override
		{
			BindSignal<SigLoadStoreData>();
			BindSignal<SigPurchase>();
			BindSignal<SigInitIAPStore>();
			BindSignal<SigPurchaseItem>();
			BindSignal<SigPurchaseStarted>();
			BindSignal<SigPurchaseSuccessful>();
			BindSignal<SigPurchaseFailed>();
			BindSignal<SigPurchaseInitFailed>();
			BindSignal<SigPurchaseCancelled>();
			BindSignal<SigPurchaseManagerReady>();
			BindSignal<SigRestorePurchases>();
			BindSignal<SigShowGenericPopup>();
			BindSignal<SigAddReward>();
			BindModel<IAPStoreModel>();
			BindModel<StoreDataModel>();
		}
		void SetFlow() override
		{
			On<SigLoadStoreData>().Do<CmdInitPurchaseManager>();
			On<SigPurchase>().Do<CmdPurchase>();
			On<SigAddReward>().Do<CmdAddRewards>();
		}
		template <class T> T& Get()									{ return **_Bindings().Get<Ref<T>>(); }
		DESCRIBE(Bindings, BASE(BindingManager))
	};

	struct PurchaseTest : testing::Test
	{
		PurchaseTest()
		{
			InstallOutsideServices();
			mContent.Write("Data/store.json", ContentFolder::Text(R"({"marketItems": [
				{"id": "pack", "productID": "coins_1000", "purchasableType": 0, "reward": {"id": "coins", "currencyData": {"currencyType": 0, "value": 1000}}},
				{"id": "hearts", "productID": "lives_10", "reward": {"id": "lives", "lives": 10}},
				{"id": "ads", "productID": "no_ads", "purchasableType": 2, "reward": {"id": "ads", "noAds": true}}]})"));
			mContent.Write("Data/twice.json", ContentFolder::Text(R"({"marketItems": [{"id": "a", "productID": "same"}, {"id": "b", "productID": "same"}]})"));
		}

		Bindings& Open(const char* inFile = "store.json")
		{
			Bindings& bindings = SceneObject::Create("Bindings").Add<Bindings>();
			SceneObject::Create("Purchases").Add<TDPurchaseManager>();
			bindings.Get<SigShowGenericPopup>().AddListener(Callback<GenericPopup>::Free([this](const GenericPopup& p) { mSaid += p.mMessage + " "; }));
			mContent.WriteLists();
			ResourceManager::Init({});
			Engine::Advance(5);
			bindings.Get<SigLoadStoreData>().Dispatch(inFile);
			Engine::Advance(5);
			return bindings;
		}

		std::string Buy(Bindings& ioBindings, const char* inProduct)
		{
			std::string answer = "none";
			mSaid.clear();
			ioBindings.Get<SigPurchase>().Dispatch(inProduct, Callback<bool>::Free([&](bool inBought) { answer = inBought ? "bought" : "not bought"; }));
			Engine::Advance(5);
			return answer;
		}

		ContentFolder mContent;
		std::string mSaid;
	};
}

TEST_F(PurchaseTest, WhatIsBoughtReachesThePlayerOnce)
{
	auto& store = Store::Use<ScriptedStore>();
	Bindings& bindings = Open();
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	const int coins = profile.TotalCurrency(), lives = profile.Lives;
	EXPECT_EQ(Buy(bindings, "coins_1000"), "bought");
	EXPECT_EQ(Buy(bindings, "lives_10"), "bought");
	EXPECT_EQ(Buy(bindings, "no_ads"), "bought");
	EXPECT_EQ(profile.TotalCurrency(), coins + 1000);
	EXPECT_EQ(profile.Lives, lives + 10);
	EXPECT_TRUE(store.mUnconfirmed.empty());
	EXPECT_EQ(SwazzleUserData::GetUserData(0, "", 0).Lives, lives + 10) << "and is stored";
	EXPECT_TRUE(SwazzleUserData::GetUserData(0, "", 0).IsAdsRemoved);
}

TEST_F(PurchaseTest, EachFailureIsToldAndAnswered)
{
	auto& store = Store::Use<ScriptedStore>();
	Bindings& bindings = Open();
	using enum PurchaseFailure;
	for (const auto& [failure, message] : {std::pair{UserCancelled, "purchase_Cancelled "}, {PurchasingUnavailable, "purchase_disabled "}, {PaymentDeclined, "purchase_error "},
			{static_cast<PurchaseFailure>(99), "purchase_error "}})
	{
		store.mPurchaseFails = failure;
		EXPECT_EQ(Buy(bindings, "coins_1000"), "not bought");
		EXPECT_EQ(mSaid, message);
	}
	EXPECT_EQ(Buy(bindings, "unheard of"), "not bought");
}

TEST_F(PurchaseTest, ADeviceWithoutAStoreSaysSo)
{
	Bindings& bindings = Open();
	EXPECT_EQ(Buy(bindings, "coins_1000"), "not bought");
	EXPECT_EQ(mSaid, "purchase_disabled ");
}

TEST_F(PurchaseTest, ASecondPurchaseIsRefusedWhileOneRuns)
{
	Store::Use<ScriptedStore>();
	Bindings& bindings = Open();
	std::string answers;
	const auto buy = [&](const char* inProduct) {
		bindings.Get<SigPurchase>().Dispatch(inProduct, Callback<bool>::Free([&answers, inProduct](bool inBought) { answers += inProduct + std::string(inBought ? "+ " : "- "); }));
	};
	buy("coins_1000");
	buy("lives_10");
	Engine::Advance(5);
	EXPECT_EQ(answers, "lives_10- coins_1000+ ");
}

TEST_F(PurchaseTest, AFileThatNamesAProductTwiceOpensNoStore)
{
	auto& store = Store::Use<ScriptedStore>();
	Bindings& bindings = Open("twice.json");
	EXPECT_TRUE(store.pProducts().empty());
	EXPECT_FALSE(bindings.Get<StoreDataModel>()._StoreData);
	EXPECT_EQ(Buy(bindings, "same"), "not bought");
}

TEST_F(PurchaseTest, WhatTheStoreDeliversLaterIsPaidOnce)
{
	auto& store = Store::Use<ScriptedStore>();
	Bindings& bindings = Open();
	const SwazzleUserData& profile = SwazzleManager::Instance().userData;
	const int coins = profile.TotalCurrency();
	store.mDefers = true;
	EXPECT_EQ(Buy(bindings, "coins_1000"), "not bought");
	EXPECT_EQ(mSaid, "") << "it may still come";
	store.mDefers = false;
	EXPECT_EQ(Buy(bindings, "lives_10"), "bought") << "others can be bought meanwhile";

	store.mUnconfirmed = {"coins_1000"};
	for (int report = 0; report < 2; ++report)						// the second one before the first is confirmed
		store.OnPurchased("coins_1000");
	Engine::Advance(3);
	EXPECT_EQ(profile.TotalCurrency(), coins + 1000);
	EXPECT_TRUE(store.mUnconfirmed.empty());
	EXPECT_EQ(Buy(bindings, "coins_1000"), "bought");
	EXPECT_EQ(profile.TotalCurrency(), coins + 2000);
}

TEST_F(PurchaseTest, TheStoreHearsThatAllIsWellOnceItIsStored)
{
	auto& store = Store::Use<ScriptedStore>();
	Files::SetFolder(Place::Persistent, mContent.mPath + "/shipped/builtin/saved");		// no folder can be made in a file
	Bindings& bindings = Open();
	const SwazzleUserData& profile = SwazzleManager::Instance().userData;
	const int coins = profile.TotalCurrency();
	EXPECT_EQ(Buy(bindings, "coins_1000"), "bought");
	EXPECT_EQ(store.mUnconfirmed.size(), 1u) << "the next start has to credit it again";

	mContent.SetFolders();
	Preferences::Save();
	Engine::Advance(3);
	EXPECT_TRUE(store.mUnconfirmed.empty());
	EXPECT_EQ(profile.TotalCurrency(), coins + 1000);
}
