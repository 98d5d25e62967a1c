#include "career/map/UnlockGatePanel.h"

#include "economy/purchases/PurchaseManager.h"
#include "framework/assets/ResourceManager.h"
#include "match/StageManager.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UnlockGatePanel)

namespace
{
	const StageData* DataOf(Stage inStage)
	{
		const StageDatabase* database = StageManager::Database();
		return database ? database->GetStageDataFromID(EnumName(inStage)) : nullptr;
	}
}

void UnlockGatePanel::InitGatePanel(Stage inStage)
{
	gateState = inStage;
	UpdateUI();
}

void UnlockGatePanel::SetDefault(bool inS)
{
	ShowPart(_SkipButton, inS);
	ShowPart(_LevelsToComplete, !inS);
	ShowPart(_BallsToCollect, !inS);
	ShowPart(_MoreBallsHintTxt, !inS);
	for (const Ref<Sprite>& sprite : {_BallTickSprite, _LevelTickSprite, _BallCrossSprite, _LevelCrossSprite})
		ShowPart(sprite, inS);
	ShowPart(_ContinueButton, inS);
}

void UnlockGatePanel::UpdateUI()
{
	const StageData* data = DataOf(gateState);
	if (!data)
		return;
	SetDefault(false);
	const Stage before = StageManager::GetPreviousStage(gateState);
	const int earned = StageManager::GetBallsEarned(), required = data->RequiredBalls;
	const bool hasBalls = earned >= required, hasLevels = StageManager::IsStagePassed(before);
	const bool matchesRemain = StageManager::GetMatches(Stage::Career).size() > StageManager::CurrentStageMatchInfo().size();

	WriteText(_CostLabel, std::to_string(data->hardCost));
	WriteText(_TitleLabel, Localization::Text(hasBalls && hasLevels ? _TitleText : data->_DisplayName));
	WriteText(_LevelsToComplete, Replace(Localization::Text("levels_to_complete"), "{x}", std::to_string(StageManager::GetMatchesTillStage(static_cast<int>(before)))));
	WriteText(_BallsToCollect, Replace(Replace(Localization::Text("balls_to_collect"), "{x}", std::to_string(std::min(earned, required))), "{y}", std::to_string(required)));

	ShowPart(_BallTickSprite, hasBalls);
	ShowPart(_BallCrossSprite, !hasBalls);
	ShowPart(_LevelTickSprite, hasLevels);
	ShowPart(_LevelCrossSprite, !hasLevels);
	ShowPart(_ContinueButton, hasBalls && hasLevels && matchesRemain);
	ShowPart(_SkipButton, !hasBalls && hasLevels && matchesRemain);
	ShowPart(_MoreBallsHintTxt, !hasBalls && (!hasLevels || matchesRemain));
	ShowPart(_CelebrationParticles, hasBalls && hasLevels);
	if (!data->_AssetPath.empty())
		ResourceManager::Load(data->_AssetPath, CallbackTo<&UnlockGatePanel::OnCityTextureLoaded>(*this));
}

void UnlockGatePanel::OnCityTextureLoaded(ResourceEvent inEvent, const std::string&, const Asset& inPicture)
{
	if (inEvent == ResourceEvent::COMPLETE)
		for (const Ref<TextureWidget>& map : _CityMaps)
			if (map)
				map->pTexture(inPicture);
}

void UnlockGatePanel::OnUnlockedGate()
{
	Hide(true);
	OnUnlockGate();
}

void UnlockGatePanel::OnSkipGate()
{
	const StageData* data = DataOf(gateState);
	if (!data)
		return;
	if (!PlayerIOManager::UserData().SubtractCurrency(CurrencyType::HardCurrency, data->hardCost))
		return PurchaseManager::ShowPurchaseUI(CurrencyType::HardCurrency, {});
	OnSkipUnlockGate(true);
	Hide(true);
}
