#include "career/chapters/MatchSelectPanel.h"

#include "career/chapters/MatchSlot.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "match/StageManager.h"
#include "platform/animation/Tween.h"
#include "platform/core/Text.h"
#include "platform/render/Texture.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/TextureWidget.h"

REGISTER(MatchSelectPanel)

static constexpr float cIntroStep = 0.02f;							// seconds from one button to the next

void MatchSelectPanel::InitMatchSlots()
{
	if (backButton)
		backButton->mClicks.Add(*this, [this] { OnBackButtonPressed(); });
	const size_t count = StageManager::GetMatches().size();
	for (size_t i = 0; i < count; ++i)
	{
		const auto slot = Utilities::Instantiate<MatchSlot>(matchSlot->pObject(), Format("{0}{1:000}", matchSlot->pObject().pName(), i + 1), table->pObject());
		if (slot->introAnim)
			slot->introAnim->_Delay = static_cast<float>(i) * cIntroStep;
		slot->OnMatchSlotPressed.Add(*this, &MatchSelectPanel::HandleMatchSlotPress);
		_matchSlotList.push_back(slot);
	}
	matchSlot->pObject().pActive(false);
	table->LayOutLater();
}

void MatchSelectPanel::HandleMatchSlotPress(bool inLoadMatch, int inMatchIndex)
{
	if (inLoadMatch)
		OnMatchButtonPressed(inMatchIndex);
}

void MatchSelectPanel::OnShown()
{
	isShown = true;
	if (_matchSlotList.empty())
		InitMatchSlots();
	for (size_t i = 0; i < StageManager::GetMatches().size(); ++i)
		if (i < _matchSlotList.size())
			_matchSlotList[i]->InitWithData(static_cast<int>(i));
		else
			TDDebug::LogWarning("Do we have more matches than slots? match number is " + std::to_string(i), TDDebug::Mask::None, TDDebug::Priority::Mid);
	if (stageTexture)
		stageTexture->pTexture(ResourceManager::LoadFromResources("StagePreviews/" + EnumName(StageManager::currentStage()) + "StageBG"));
}

void MatchSelectPanel::OnHidden()
{
	if (stageTexture)
		stageTexture->pTexture({});
	ResourceManager::UnloadUnusedAssets();
}
