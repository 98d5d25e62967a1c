#pragma once

#include "platform/render/Texture.h"
#include "services/publisher/Singletons.h"

class TextureWidget;

/// Another game of the publisher's.
struct Promotion
{
	std::string id;
	std::string picture;											// address
	std::string bundleId;											// of the app
	std::string storeUrl;
	AssetOf<Texture> mPicture;										// none until it has arrived

	DESCRIBE(Promotion, id, picture, bundleId, storeUrl)
};

/// A button that shows one promotion, and leads to it.
class CrossPromoButton : public Component
{
public:
	void			Show(int inIndex /* -1: the built-in one */, const Promotion& inPromotion);
	void			HideSelf();
	int				pIndex() const									{ return mIndex; }
	void			OnPromotionClicked();

	DESCRIBE(CrossPromoButton, _Picture, METHOD(OnPromotionClicked))

private:
	Ref<TextureWidget> _Picture;
	int mIndex = -1;
	Promotion mPromotion;
};

/// Shows the publisher's other games one after the other.
///
/// The list comes from the publisher's service when the settings name one, and is kept for starts without network.
class CrossPromo : public Plumvane::SingletonPersistentAutoCreate<CrossPromo>
{
public:
	static constexpr const char* cTag = "[CrossPromo]";

	/// The next entry whose picture is there; else the built-in promotion, else nothing. The second argument has no effect.
	void			UpdateButton(Ref<CrossPromoButton> inButton, bool inAllowNativeAds);

	/// Lets a part of a screen show the next one, unless the player has switched them off.
	static void		ShowIn(const Ref<SceneObject>& inPart, bool inShow);

	void			Fetch();
	void			SetPromotions(std::vector<Promotion> inPromotions);		// loads their pictures
	std::vector<Promotion>& pPromotions()							{ return mPromotions; }
	static int		pSavedIndex();									// of the entry to show next

	DESCRIBE(CrossPromo)

protected:
	void			Created() override;

private:
	Routine			Download(std::string inAddress);
	void			Take(const std::string& inList);
	void			LoadDefault();

	std::vector<Promotion> mPromotions;
	std::optional<Promotion> mDefault;								// with its picture
};
