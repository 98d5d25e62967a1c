#include "economy/purchases/CmdInitPurchaseManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/KDebug.h"
#include "platform/data/Json.h"

#include <stdexcept>

void CmdInitPurchaseManager::Execute()
{
	ResourceManager::Load(mAssetName, CallbackTo<&CmdInitPurchaseManager::HandleLoaded>(*this), ResourceType::Text);
}

void CmdInitPurchaseManager::HandleLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (const TextAsset* text = inText ? inText.As<TextAsset>() : nullptr)
	{
		try
		{
			if (auto data = Json::Read<StoreData>(text->mText))
				Open(std::move(*data));
			else
				throw std::runtime_error(inPath);
		}
		catch (const std::exception& error)
		{
			KDebug::LogException(std::string("Failed to deserialize Store Data : ") + error.what());
		}
		ResourceManager::Unload(inPath);
	}
	else
		KDebug::LogError("Failed to load the store data : " + inPath, KDebug::Mask::Purchasing);
	Release();
}

void CmdInitPurchaseManager::Open(StoreData inData)
{
	OrderedMap<std::string, PurchasableType> products;
	for (const MarketItemData& item : inData.marketItems)
	{
		if (products.contains(item.productID))
			throw std::invalid_argument("the product " + item.productID + " stands in it twice");
		products[item.productID] = item.purchasableType;
	}
	mStoreDataModel->_StoreData = std::move(inData);
	mSigInitIAPStore->Dispatch(products);
}
