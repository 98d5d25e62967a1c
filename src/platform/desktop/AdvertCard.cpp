#include "platform/desktop/AdvertCard.h"

#include "platform/core/Service.h"
#include "platform/data/Builtin.h"
#include "platform/render/Texture.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"

#include <cmath>

namespace
{
	constexpr int cDepth = 1000;									// over all that the game shows

	/// Stays as long as its advert.
	class AdvertCard : public Component
	{
	public:
		Ref<Label> mSeconds;

	protected:
		void Frame() override
		{
			const auto* adverts = dynamic_cast<PlaceholderAdverts*>(&Adverts::Get());
			const auto card = adverts ? adverts->pCard() : std::nullopt;
			if (!card)
				return pObject().Destroy();
			mSeconds->pText(std::to_string(static_cast<int>(std::ceil(card->mSecondsLeft))));
		}

	private:
		DESCRIBE(AdvertCard, mSeconds)
	};

	TextureWidget& AddArea(SceneObject& inObject, uint32_t inColor)
	{
		return inObject.Add<TextureWidget>([&](TextureWidget& w) {
			w.pTexture(Texture::White());
			w.pColor(Color::FromHex(inColor));
		});
	}

	Label& AddText(SceneObject& inParent, Vec2 inPlace, float inSize, uint32_t inColor, const std::string& inText)
	{
		SceneObject& object = SceneObject::Create("Text", inParent);
		object.pTransform().pLocalPosition({inPlace.x, inPlace.y, 0.0f});
		return object.Add<Label>([&](Label& l) {
			l.pFontSize(inSize);
			l.pFit(TextFit::Free);
			l.pColor(Color::FromHex(inColor));
			l.pText(inText);
		});
	}

	struct Boards { size_t mShown = 0; };

	/// The game may bring boards of its own, which take turns.
	void ShowBoard(SceneObject& inCover)
	{
		const Asset found = Builtin::Find("AdvertBoards", AssetKind::Template);
		const Template* made = found ? found.As<Template>() : nullptr;
		if (!made || made->pRoot().pChildren().empty())
			return;
		const auto& boards = SceneObject::Copy(made->pRoot(), inCover).pChildren();
		boards[State<Boards>().mShown++ % boards.size()]->pActive(true);
	}

	void Show(AdvertKind inKind, AdvertNews inNews)
	{
		if (inNews != AdvertNews::Shown || inKind == AdvertKind::Banner)
			return;
		SceneObject& cover = SceneObject::Create("Advert");
		cover.pPersistent(true);
		cover.Add<UiPanel>([](UiPanel& p) { p.pDepth(cDepth); });
		Anchors& sides = AddArea(cover, 0x12263A).pAnchors();
		sides.mLeft = sides.mBottom = AnchorSide{{}, 0.0f, -1.0f};
		sides.mRight = sides.mTop = AnchorSide{{}, 1.0f, 1.0f};
		sides.ResetAndUpdate();
		cover.Add<HitBox>();										// the game below hears of no touch

		ShowBoard(cover);
		Label& seconds = AddText(cover, {0.0f, -420.0f}, 64.0f, 0xF4F1E8, "");
		cover.Add<AdvertCard>([&](AdvertCard& c) { c.mSeconds = seconds; });
	}
}

void ShowAdvertCards(PlaceholderAdverts& inAdverts)
{
	inAdverts.OnNews.Add(Callback<AdvertKind, AdvertNews>::Free(&Show));
}
