#include "economy/balls/BallPopUp.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/Mannequin.h"
#include "economy/balls/RankUpPopup.h"
#include "economy/balls/UiBallsMenuItem.h"
#include "economy/balls/UiPurchaseBalls.h"
#include "economy/stores/UiMiniStore.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "player/profile/UserData.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(BallPopUp)

void BallPopUp::OnShown()
{
	GuiPanel::OnShown();
	_Upgrade->SetDisabled(_CarrerProgress->pValue() < 1.0f, true);
}

void BallPopUp::ProcessEquipping()
{
	UserData& profile = *UserData::pInstance();
	profile.SavePlayerCustomizationByType(ArticleType::Ball, _ID);
	if (const Ref<Mannequin> figure = Mannequin::Instance())
		figure->ApplyCategory(ArticleType::Ball, CatalogueManager::GetArticleByID(ArticleType::Ball, profile.GetCustomizationName(UserData::BALL_KEY).AsText()));
	_InUse = true;
	if (_CurrentBallsMenuItem)
		_CurrentBallsMenuItem->SetInUseStatus();
}

void BallPopUp::HandleOnPurchaseClick(const GameItem::CostDetails::Details& inDetails)
{
	if (UserData::pInstance()->SubtractCurrency(inDetails._CurrencyType, inDetails._Cost))
		_RemainingRoundsAnim->Play("OnPurchase");
	else
		UiMiniStore::ShowUi(StoreType::HARDCURRENCY);
}

void BallPopUp::UpgradeBall()
{
	RankUpPopup& popup = *_RankUpPopup;
	const auto copy = [](ProgressBar& outBar, Label& outValue, const ProgressBar& inBar, const Label& inValue) {
		outBar.pValue(inBar.pValue());
		outValue.pText(inValue.pText());
	};
	copy(*popup._Speed, *popup._SpeedValue, *_Speed, *_SpeedValue);
	copy(*popup._Curve, *popup._CurveValue, *_Curve, *_CurveValue);
	copy(*popup._Accuracy, *popup._AccuracyValue, *_Accuracy, *_AccuracyValue);
	popup._ItemLevel->pText(Localization::Text("level") + _ItemLevel->pText());
	popup._ID = _ID;
	popup.Show(true);
}
