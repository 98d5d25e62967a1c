#include "career/chapters/MatchSlot.h"

#include "career/map/CareerProgress.h"
#include "match/StageManager.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiListener.h"
#include "ui/motion/Anim3D.h"

REGISTER(MatchSlot)

void MatchSlot::Created()
{
	BaseBehaviour::Created();
	UiListener::Of(*this).OnPressBegan.AddOnce(*this, &MatchSlot::HandleButtonPress);
}

void MatchSlot::InitWithData(int inIndex)
{
	m_index = inIndex;
	mStage = StageManager::GetStageByIndex(inIndex);
	matchNumber->pText(std::to_string(inIndex + 1));
	if (introAnim)
	{
		introAnim->ResetToBeginning();
		introAnim->PlayForward();
	}
	UpdateUI();
}

MatchInfo MatchSlot::Info() const									{ return StageManager::GetProgress(m_index); }

bool MatchSlot::Locked() const
{
	if (CareerProgress::IsAllUnlocked())
		return false;
	const bool isOpen = mStage == StageManager::GetStageByIndex(0) || StageManager::IsGateUnlocked(EnumName(mStage));
	return !isOpen || (m_index >= CareerProgress::PlayedLevels() && !mCurrentLevelStanding);
}

void MatchSlot::UpdateUI(Stage inStage)
{
	if (inStage == mStage)
		UpdateUI();
}

void MatchSlot::UpdateUI()
{
	pObject().pActive(true);
	const bool locked = Locked();
	if (ballsParent)
		ballsParent->pActive(!locked);
	if (!locked && _IconBulb)
		_IconBulb->pColor(_EnabledColor);
	const StageManager::Matches& matches = StageManager::GetMatches();
	if (m_index >= std::ssize(matches) || !_IconSprite)
		return;
	const TDQuestData* quest = matches[static_cast<size_t>(m_index)]->_QuestData.Get();
	if (!quest || quest->_RoundData.empty())
		return;
	const Quest_Type type = quest->_RoundData.front()._Type();
	_IconSprite->pName(type == Quest_Type::SHOOT ? _ShootEnabledSpriteName : type == Quest_Type::TIMER ? _TimerEnabledSpriteName : "");
}

void MatchSlot::SetCurrentLevelStanding(bool)
{
	mCurrentLevelStanding = true;
	UpdateUI();
	if (_UnlockAnim)
		_UnlockAnim->Play("Unlock");
}

void MatchSlot::Reset()
{
	if (ballsParent)
		ballsParent->pActive(false);
}

void MatchSlot::HandleButtonPress(SceneObject&)						{ OnMatchSlotPressed(!Locked(), m_index); }
