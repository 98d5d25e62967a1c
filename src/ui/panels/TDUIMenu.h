#pragma once

#include "ui/panels/TDUI.h"

class Grid;
class ScrollView;
class UiPanel;
class Widget;

/// Tells when its widget comes into view and leaves it.
class TDUIVisibilityNotify : public BaseBehaviour
{
public:
	Callback<Widget&, bool> _OnVisibilityChanged;

	Ref<Widget>	pWidget();
	void	ResetVisibilityState();

	DESCRIBE(TDUIVisibilityNotify, BASE(BaseBehaviour))

protected:
	void	Started() override;
	void	Frame() override;

private:
	Ref<Widget> mWidget;
	bool mIsVisible = false;
};

/// The base of scrolling lists. An optimized one has only a screenful of items, and some more: those that leave the view
/// come in again at the other end, with the next entries.
class TDUIMenu : public TDUI
{
public:
	virtual Ref<TDWidget> CreateWidget();							// a copy of the template, beside the list
	virtual Ref<SceneObject> AddTemplateWidget();					// in the list
	Ref<TDWidget> GetPoolItem();									// the same from the pool; none when it is empty
	int		GetItemIndex(const Widget& inWidget) const;
	void	ClearMenu();

	int		pMaxItems() const										{ return mMaxItems; }
	void	pMaxItems(int inCount)									{ mMaxItems = inCount; }	// entries of the whole list: an optimized one needs it

	DESCRIBE(TDUIMenu, BASE(TDUI), _Panel, _Grid, _ScrollView, _TemplateWidget, _OptimizedMenu, _BufferItemsCount, _Pool, METHOD(ClearMenu))

protected:
	void	Created() override;
	/// Gives an item that has left the view its next entry. Derived lists fill it in here.
	virtual void SetNextItemInMenu(TDWidget& inWidget);
	virtual void HandleOnVisibilityChanged(Widget& inWidget, bool inIsVisible);

	Ref<UiPanel> _Panel;
	Ref<Grid> _Grid;
	Ref<ScrollView> _ScrollView;
	Ref<SceneObject> _TemplateWidget;
	bool _OptimizedMenu = false;
	int _BufferItemsCount = 5;										// beyond a screenful
	Ref<SceneObject> _Pool;											// of ready items

private:
	void	HandleOnDrag(SceneObject&, Vec2 inPixels);
	void	HandleOnScroll(SceneObject&, float inSteps);
	Ref<TDWidget> ItemAt(int inIndex) const;
	void	Place(SceneObject& ioItem);

	float mDirection = 0.0f;										// above 0: forwards through the list
	int mItemsInMenu = 0;											// that fit into the view
	int mMaxItems = 0;
};
