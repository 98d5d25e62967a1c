#include "career/map/UnlockGatePanel.h"

#include "framework/assets/ResourceManager.h"
#include "match/StageManager.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"

REGISTER(UnlockGatePanel)

namespace
{
	void Switch(const Ref<SceneObject>& inObject, bool inOn)
	{
		if (inObject)
			inObject->pActive(inOn);
	}
	template <class W>
	void Switch(const Ref<W>& inWidget, bool inOn)
	{
		if (inWidget)
			inWidget->pObject().pActive(inOn);
	}
	void Write(const Ref<Label>& inLabel, const std::string& inText)
	{
		if (inLabel)
			inLabel->pText(inText);
	}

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
	Switch(_SkipButton, inS);
	Switch(_LevelsToComplete, !inS);
	Switch(_BallsToCollect, !inS);
	Switch(_MoreBallsHintTxt, !inS);
	for (const Ref<Sprite>& sprite : {_BallTickSprite, _LevelTickSprite, _BallCrossSprite, _LevelCrossSprite})
		Switch(sprite, inS);
	Switch(_ContinueButton, inS);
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

	Write(_CostLabel, std::to_string(data->hardCost));
	Write(_TitleLabel, Localization::Text(hasBalls && hasLevels ? _TitleText : data->_DisplayName));
	Write(_LevelsToComplete, Replace(Localization::Text("levels_to_complete"), "{x}", std::to_string(StageManager::GetMatchesTillStage(static_cast<int>(before)))));
	Write(_BallsToCollect, Replace(Replace(Localization::Text("balls_to_collect"), "{x}", std::to_string(std::min(earned, required))), "{y}", std::to_string(required)));

	Switch(_BallTickSprite, hasBalls);
	Switch(_BallCrossSprite, !hasBalls);
	Switch(_LevelTickSprite, hasLevels);
	Switch(_LevelCrossSprite, !hasLevels);
	Switch(_ContinueButton, hasBalls && hasLevels && matchesRemain);
	Switch(_SkipButton, !hasBalls && hasLevels && matchesRemain);
	Switch(_MoreBallsHintTxt, !hasBalls && (!hasLevels || matchesRemain));
	Switch(_CelebrationParticles, hasBalls && hasLevels);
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
	if (!DataOf(gateState))
		return;
	OnSkipUnlockGate(true);
	Hide(true);
}
