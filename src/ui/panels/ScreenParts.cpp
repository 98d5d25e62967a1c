#include "ui/panels/ScreenParts.h"

#include "framework/assets/ResourceManager.h"
#include "platform/render/Texture.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Spring.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/TDWidget.h"

void WriteText(const Ref<TDWidget>& inWidget, const std::string& inText)
{
	if (inWidget)
		inWidget->SetText(inText);
}

void Paint(const Ref<SceneObject>& ioButton, ButtonLook inLook)
{
	static constexpr std::array cColors{Color::FromHex(0x3FA535), Color::FromHex(0x2F80ED), Color::FromHex(0xE5484D), Color::FromHex(0x9AA3B2)};
	if (const Ref<Sprite> face = ioButton ? ioButton->Get<Sprite>() : Ref<Sprite>())
		face->pColor(cColors[static_cast<size_t>(inLook)]);
}

void ShowPicture(const std::string& inPath, Ref<TextureWidget> inWidget)
{
	if (inPath.empty() || !inWidget)
		return;
	ResourceManager::Load(inPath, {*inWidget, [inWidget](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
		if (inEvent == ResourceEvent::COMPLETE && inPicture && inPicture.As<Texture>())
			inWidget->pTexture(inPicture);
	}});
}

void DestroyChildren(SceneObject& inParent)
{
	for (size_t i = inParent.pChildren().size(); i-- > 0;)
		inParent.pChildren()[i]->DestroyNow();
}

void ScrollTo(ScrollView& ioView, const SceneObject& inScreen, const SceneObject& inPart, Vec3 inPlace, float inStrength)
{
	const float way = inPlace.y - inScreen.pTransform().ToLocal(inPart.pTransform().pPosition()).y;
	if (way == 0.0f)
		return;
	ioView.Stop();
	const Vec3 start = ioView.pTransform().pLocalPosition();
	ioView.MoveBy({0.0f, way});
	ioView.KeepWithinBounds(true);
	const Vec3 end = ioView.pTransform().pLocalPosition();
	ioView.pTransform().pLocalPosition(start);
	Spring::Begin(ioView.pObject(), end, inStrength);
}
