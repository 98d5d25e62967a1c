#include "services/publisher/CrossPromo.h"

#include "framework/assets/ProductSettings.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/MobileUtilities.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/device/Reports.h"
#include "platform/net/WebCall.h"
#include "platform/ui/TextureWidget.h"

REGISTER(CrossPromo)
REGISTER(CrossPromoButton)

namespace
{
	constexpr const char* cListPath = "player/promo/fetch/v2";		// at the publisher's service
	constexpr const char* cCacheFolder = "CrossPromoData", *cListFile = "CrossPromoData/data.bin";
	constexpr const char* cSavedIndex = "promo_save_v2";
	constexpr const char* cDefault = "cp_def.bin", *cDefaultPicture = "cp_def_img.bin";		// come with the game, or not
}

// The button ---------------------------------------------------------------------------------------------------------

void CrossPromoButton::Show(int inIndex, const Promotion& inPromotion)
{
	mIndex = inIndex;
	mPromotion = inPromotion;
	if (_Picture)
		_Picture->pTexture(inPromotion.mPicture);
	pObject().pActive(true);
}

void CrossPromoButton::HideSelf()
{
	pObject().pActive(false);
}

void CrossPromoButton::OnPromotionClicked()
{
	if (MobileUtilities::IsAppInstalled(mPromotion.bundleId))
		MobileUtilities::LaunchApp(mPromotion.bundleId);
	else
		Device::Get().OpenAddress(mPromotion.storeUrl);
}

// The order ----------------------------------------------------------------------------------------------------------

int CrossPromo::pSavedIndex()										{ return static_cast<int>(Preferences::Whole(cSavedIndex)); }

void CrossPromo::UpdateButton(Ref<CrossPromoButton> inButton, bool)
{
	const int count = static_cast<int>(mPromotions.size());
	for (int i = 0; i < count; ++i)
	{
		const int index = (std::max(pSavedIndex(), 0) + i) % count;
		const Promotion& promotion = mPromotions[static_cast<size_t>(index)];
		if (!promotion.mPicture)
			continue;
		Analytics::Get().Send("promo_impression", {{"id", promotion.id}});
		if (inButton)
			inButton->Show(index, promotion);
		return Preferences::SetWhole(cSavedIndex, (index + 1) % count);
	}
	if (!inButton)
		return;
	if (mDefault)
		inButton->Show(-1, *mDefault);
	else
		inButton->HideSelf();
}

void CrossPromo::ShowIn(const Ref<SceneObject>& inPart, bool inShow)
{
	if (!inPart)
		return;
	inPart->pActive(inShow && Preferences::Whole("disable_moregames") != 1);
	if (inPart->pActive())
		Instance().UpdateButton(inPart->Below<CrossPromoButton>(true), true);
}

// The list -----------------------------------------------------------------------------------------------------------

void CrossPromo::Created()
{
	Guarded(cTag, [&] { LoadDefault(); });
	Guarded(cTag, [&] {
		if (Files::Folder(Place::Persistent).empty())
			return;
		const FilePath kept(Place::Persistent, cListFile);
		if (Files::Exists(kept))
			Take(Files::ReadText(kept));
	});
	Fetch();
}

void CrossPromo::LoadDefault()
{
	const FilePath entry(Place::Shipped, cDefault), picture(Place::Shipped, cDefaultPicture);
	if (Files::Folder(Place::Shipped).empty() || !Files::Exists(entry) || !Files::Exists(picture))
		return;
	mDefault = Json::Read<Promotion>(Files::ReadText(entry));
	if (mDefault)
		mDefault->mPicture = Texture::FromBytes("CrossPromo", Files::Read(picture));
}

void CrossPromo::Fetch()
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	if (product && !product->_Publisher._ServiceAddress.empty())
		StartRoutine(Download(product->_Publisher._ServiceAddress + "/" + cListPath));
}

Routine CrossPromo::Download(std::string inAddress)
{
	const auto call = WebCall::Get(inAddress, {.mIsOutside = true});
	co_await call;
	if (call->pFailed())
	{
		PlumvaneLog::Info("No promotions: " + call->pError(), cTag);
		co_return;
	}
	Guarded(cTag, [&] {
		Take(call->pText());
		Files::MakeFolder({Place::Persistent, cCacheFolder});
		Files::Write({Place::Persistent, cListFile}, call->pText());
	});
}

void CrossPromo::Take(const std::string& inList)
{
	if (auto promotions = Json::Read<std::vector<Promotion>>(inList))
		SetPromotions(std::move(*promotions));
}

void CrossPromo::SetPromotions(std::vector<Promotion> inPromotions)
{
	mPromotions = std::move(inPromotions);
	for (const Promotion& promotion : mPromotions)
		if (!promotion.picture.empty())
			ResourceManager::LoadURL(promotion.picture, {*this, [this](ResourceEvent inEvent, const std::string& inAddress, const Asset& inTexture) {
				if (inEvent == ResourceEvent::COMPLETE)
					for (Promotion& loaded : mPromotions)
						if (loaded.picture == inAddress)
							loaded.mPicture = inTexture;
			}});
}
