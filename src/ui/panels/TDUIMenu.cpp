#include "ui/panels/TDUIMenu.h"

#include "platform/ui/HitBox.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiListener.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/TDWidget.h"

REGISTER(TDUIMenu)
REGISTER(TDUIVisibilityNotify)

Ref<Widget> TDUIVisibilityNotify::pWidget()
{
	if (!mWidget)
		mWidget = Get<Widget>();
	return mWidget;
}

void TDUIVisibilityNotify::ResetVisibilityState()
{
	mIsVisible = pWidget() && mWidget->pVisible();
}

void TDUIVisibilityNotify::Started()
{
	if (!pWidget())
	{
		Log::Error("There is no widget on " + pObject().pPath());
		return pEnabled(false);
	}
	ResetVisibilityState();
	_OnVisibilityChanged(*mWidget, mIsVisible);
}

void TDUIVisibilityNotify::Frame()
{
	const bool isVisible = pWidget() && mWidget->pVisible();
	if (_OnVisibilityChanged && std::exchange(mIsVisible, isVisible) != isVisible)
		_OnVisibilityChanged(*mWidget, isVisible);
}

void TDUIMenu::Created()
{
	TDUI::Created();
	const Ref<HitBox> box = _TemplateWidget ? _TemplateWidget->Get<HitBox>() : Ref<HitBox>();
	if (!_OptimizedMenu || !_Panel || !box)
		return;
	mItemsInMenu = static_cast<int>(std::ceil(_Panel->pClipSize().y / std::max(box->pSize().y, 1.0f)));
	if (!_Pool)
		_Pool = pObject().Child("Pool");
	if (!_Pool)
		_Pool = SceneObject::Create("Pool", pObject());
	_Pool->pActive(false);
	if (!_Pool->pChildren().empty())
		return;
	for (int i = 0; i < mItemsInMenu + _BufferItemsCount; ++i)
		if (const Ref<TDWidget> item = CreateWidget())
		{
			item->SetIndex(i);
			item->pObject().SetParent(_Pool, Placement::Zero);
		}
}

Ref<TDWidget> TDUIMenu::CreateWidget()
{
	if (!_TemplateWidget)
		return {};
	SceneObject& item = SceneObject::Copy(_TemplateWidget, {}, Pose{{0.0f, 1000.0f, 0.0f}, {}});
	UiListener::Of(item).OnDrag.Add(*this, &TDUIMenu::HandleOnDrag);
	UiListener::Of(item).OnScroll.Add(*this, &TDUIMenu::HandleOnScroll);
	return item.GetOrAdd<TDWidget>();
}

void TDUIMenu::Place(SceneObject& ioItem)
{
	ioItem.SetParent(_Grid->pObject(), Placement::Zero);
	ioItem.pTransform().pLocalScale(Vec3::One());
	ioItem.GetOrAdd<TDUIVisibilityNotify>()._OnVisibilityChanged = CallbackTo<&TDUIMenu::HandleOnVisibilityChanged>(*this);
}

Ref<SceneObject> TDUIMenu::AddTemplateWidget()
{
	if (!_TemplateWidget)
	{
		Log::Error("Template widget is null in " + pObject().pName());
		return {};
	}
	if (!_Grid)
	{
		Log::Error("grid is null in " + pObject().pName());
		return {};
	}
	const Ref<SceneObject> item = _Pool && !_Pool->pChildren().empty() ? Ref<SceneObject>(*_Pool->pChildren().front()) : Ref<SceneObject>(CreateWidget()->pObject());
	Place(*item);
	return item;
}

Ref<TDWidget> TDUIMenu::GetPoolItem()
{
	if (!_Pool || !_Grid || _Pool->pChildren().empty())
		return {};
	SceneObject& item = *_Pool->pChildren().front();
	Place(item);
	item.pActive(true);
	_Grid->LayOutLater();
	return item.Get<TDWidget>();
}

int TDUIMenu::GetItemIndex(const Widget& inWidget) const
{
	const Ref<TDWidget> item = inWidget.Get<TDWidget>();
	return item ? item->GetIndex() : 0;
}

void TDUIMenu::ClearMenu()
{
	mDirection = 0.0f;
	if (!_Grid)
		return;
	for (SceneObject* item : std::vector(_Grid->pObject().pChildren()))
		if (_Pool)
		{
			item->Call("Reset");
			item->SetParent(_Pool, Placement::Zero);
		}
		else
			item->Destroy();
}

void TDUIMenu::HandleOnDrag(SceneObject&, Vec2 inPixels)
{
	if (pObject().pActiveInTree())
		mDirection = inPixels.y;
}

void TDUIMenu::HandleOnScroll(SceneObject&, float inSteps)
{
	if (pObject().pActiveInTree())
		mDirection = -inSteps;
}

Ref<TDWidget> TDUIMenu::ItemAt(int inIndex) const
{
	if (_Grid)
		for (const SceneObject* object : _Grid->pObject().pChildren())
			if (const Ref<TDWidget> item = object->Get<TDWidget>(); item && item->GetIndex() == inIndex)
				return item;
	return {};
}

/// The item farthest behind takes the place in front: so there is always a buffer on both sides.
void TDUIMenu::HandleOnVisibilityChanged(Widget& inWidget, bool inIsVisible)
{
	if (inIsVisible || mDirection == 0.0f || !_OptimizedMenu)
		return;
	const int index = GetItemIndex(inWidget), half = _BufferItemsCount / 2;
	const bool forwards = mDirection > 0.0f;
	if (forwards ? index == 0 : index > mMaxItems - half)
		return;
	for (int distance = _BufferItemsCount; distance > half; --distance)
		if (const Ref<TDWidget> item = ItemAt(forwards ? index - distance : index + distance))
			return SetNextItemInMenu(*item);
}

void TDUIMenu::SetNextItemInMenu(TDWidget& inWidget)
{
	const int length = mItemsInMenu + _BufferItemsCount;
	const int next = inWidget.GetIndex() + (mDirection > 0.0f ? length : -length);
	if (next < 0 || next > mMaxItems - 1)
		return;
	inWidget.SetIndex(next);
	const Vec3 place = inWidget.pTransform().pLocalPosition();
	inWidget.pTransform().pLocalPosition({place.x, -_Grid->pCellHeight() * static_cast<float>(next), place.z});
}
