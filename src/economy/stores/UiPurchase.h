#pragma once

#include "player/profile/TDStoreData.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class ScrollView;
class Table;
class TDWidget;
class Toggle;

/// What belongs together in the currency store: items, below a header, with a tab that leads there.
struct PurchaseCategory
{
	PurchaseCategory(StorePurchaseCurrencyType inType, Ref<TDWidget> inHeader, Ref<Toggle> inToggle);		// writes its name on both

	StorePurchaseCurrencyType _Type;
	Ref<TDWidget> _CategoryHeader;
	Ref<Toggle> _ToggleButton;
	Ref<Widget> _Widget;											// of the header
};

/// The store that sells gold, cash and energy, for money or a video. Its categories stand below each other in one list.
class UiPurchase : public GuiPanel
{
public:
	void OnPurchaseItem(const TDMarkeItem& inItem);
	static void EndWaiting();										// takes a message without a button away; one that says why it failed stays
	void OnBack()													{ Hide(true); }
	void OnOkClick();

	// Answers of the store
	void HandleOnItemPurchaseStarted();
	void OnItemPurchased();
	void OnItemPurchaseCancel()										{ OnPurchaseFailed(0); }
	void OnPurchaseFailed(int inReason);

	void TurnTo(CurrencyType inType);								// to what is sold of it
	void OnTabButtonClicked(Toggle& inToggle);
	void OnTabChange();
	void HandleOnItemsPopulated();

	Event<> OnClosed;
	CurrencyType mFirst{};											// the list glides there when it opens; none: it stays where it is

	DESCRIBE(UiPurchase, BASE(GuiPanel), _Headers, _Toggles, _Types, _Grids, _Blocker, _ScrollView, _ParentTable, _GrandParentTable, _CheckingStore, _PurchaseStart,
		_PurchaseSucessful, _PurchaseFailed, _UnexpectedError, TAG(InjectSignal, mSigPurchase), METHOD(OnBack))

protected:
	void Started() override;
	void Frame() override;
	void OnAnimInComplete() override								{ TurnTo(mFirst); }
	void OnHidden() override;

private:
	void CheckToggles();
	void HandleOnCoasting();
	void HandleOnStopped();
	void Say(const std::string& inTitle, const std::string& inMessage, bool inShowOk);

	// One entry for each category
	std::vector<Ref<TDWidget>> _Headers;
	std::vector<Ref<Toggle>> _Toggles;
	std::vector<StorePurchaseCurrencyType> _Types;
	std::vector<Ref<Grid>> _Grids;									// of its items

	Ref<SceneObject> _Blocker;										// takes touches while the list coasts
	Ref<ScrollView> _ScrollView;
	Ref<Table> _ParentTable, _GrandParentTable;
	std::string _CheckingStore = "connecting", _PurchaseStart = "purchase_inprogress", _PurchaseSucessful = "purchase_success", _PurchaseFailed = "purchase_failed",
		_UnexpectedError = "unexpected_error";

	std::vector<PurchaseCategory> mPurchaseCategory;
	bool mSpring = true;											// glides to a tab, the next time
	bool mIsFollowing = false;										// the tabs follow the list, not the list the tabs
	Vec3 mLastDragPosition;
	Ref<SigPurchase> mSigPurchase;
};
