#include "match/hud/ShotFeedbackPanel.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/ScoreParticles3D.h"
#include "match/quests/QuestManager.h"
#include "platform/animation/Tween.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/render/Texture.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/TDWidget.h"

REGISTER(ShotFeedbackPanel)
REGISTER(ShotRecordPanel)

namespace
{
	constexpr std::array<std::array<const char*, 3>, 10> cStreakText{{
		{"goal", "goal", "goal"},
		{"keep_it_going", "way_to_go", "sweet"},
		{"greatGoing", "sweet", "keep_it_going"},
		{"fantastic", "amazing", "unbelievable"},
		{"excellent", "unbelievable", "marvelous"},
		{"incredible", "marvelous", "beautiful"},
		{"beautiful", "amazeballs", "incredible"},
		{"unreal", "unbelievable", "killin_it"},
		{"amazeballs", "killin_it", "extraordinary"},
		{"perfection", "perfection", "perfection"},
	}};
	constexpr std::array cMissText{"miss", "oops"};

	struct NextPoints
	{
		Vec3 mPosition;
	};

	bool IsBonusGame()												{ return StageManager::CurrentMatchType() == MatchType::FREEKICK; }

	template <class T>
	std::vector<Ref<Tween>> TweensOn(const Ref<T>& inObject)
	{
		if (!inObject)
			return {};
		if constexpr (std::is_same_v<T, SceneObject>)
			return Tween::On(*inObject);
		else
			return Tween::On(inObject->pObject());
	}
}

void ShotFeedbackPanel::ShowScoreParticleAtPosition(Vec3 inPosition)
{
	State<NextPoints>().mPosition = inPosition;
}

Vec3 ShotFeedbackPanel::pParticlePosition()							{ return State<NextPoints>().mPosition; }

void ShotFeedbackPanel::Created()
{
	_initialPosition = pTransform().pLocalPosition();
	successAnims = TweensOn(successObject);
	missAnims = TweensOn(missLabel);
	mPowerUpactivateAnims = TweensOn(_PowerUpActivatedWidget);
	PowerupManager::OnPowerupActivated().Add(*this, &ShotFeedbackPanel::HandleOnPowerUpActivated);
	MatchLogic::OnClimaxActivated().Add(*this, &ShotFeedbackPanel::HandleOnClimaxActivated);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) {
		Deinit();													// it would lie over the next ball
		MakeParticles();
	});
	MakeParticles();
	GuiPanel::Created();
}

void ShotFeedbackPanel::MakeParticles()
{
	if (!mScoreParticles && _Particles)
		mScoreParticles = Utilities::Instantiate<ScoreParticles3D>(_Particles, "ScoreParticles");
	if (mScoreParticles)
		mScoreParticles->pObject().pActive(false);
}

void ShotFeedbackPanel::Destroyed()
{
	GuiPanel::Destroyed();
	if (mScoreParticles)
		mScoreParticles->pObject().Destroy();
}

void ShotFeedbackPanel::Enabled()
{
	mClimaxActivated = false;
	if (StageManager::CurrentMatchType() != MatchType::FTUE)
		ScenarioScoreRecord::OnScoreRecorded().AddOnce(*this, &ShotFeedbackPanel::HandleOnScore);
}

void ShotFeedbackPanel::Disabled()
{
	ScenarioScoreRecord::OnScoreRecorded().Remove(*this, &ShotFeedbackPanel::HandleOnScore);
	Deinit();
}

void ShotFeedbackPanel::Frame()
{
	GuiPanel::Frame();
	pTransform().pLocalPosition(_initialPosition);
}

void ShotFeedbackPanel::Replay(const Tweens& inTweens)
{
	for (const Ref<Tween>& tween : inTweens)
		if (tween)
		{
			tween->ResetToBeginning();
			tween->PlayForward();
		}
}

void ShotFeedbackPanel::HandleOnGoal(const std::string& inGoalKey)
{
	if (mClimaxActivated || IsBonusGame())
		return;
	const int streak = StageManager::matchStateData().goalStreak();
	HandleOnPowerUpAnimFinished();
	if (streakObject)
		streakObject->pActive(_DisplayInARow.empty() ? streak > 1 : std::ranges::find(_DisplayInARow, streak) != _DisplayInARow.end());
	if (streakCountLabel)
		streakCountLabel->pText(std::to_string(streak));
	if (goalLabel)
		goalLabel->pText(Localization::Text(inGoalKey));
	if (successObject)
		successObject->pActive(true);
	Replay(successAnims);
}

void ShotFeedbackPanel::HandleOnMiss()
{
	if (!mClimaxActivated && !IsBonusGame())
		HandleOnMiss(GetMissText());
}

void ShotFeedbackPanel::HandleOnMiss(const std::string& inMissKey)
{
	HandleOnPowerUpAnimFinished();
	if (missLabel)
	{
		missLabel->pObject().pActive(true);
		missLabel->pText(Localization::Text(inMissKey));
	}
	Replay(missAnims);
}

const ShotFeedbackPanel::PowerUpIconDetail* ShotFeedbackPanel::GetActivationDetail(PowerupType inType) const
{
	const auto found = std::ranges::find(_PowerUpSprites, inType, &PowerUpIconDetail::_Type);
	return found == _PowerUpSprites.end() ? nullptr : &*found;
}

void ShotFeedbackPanel::HandleOnPowerUpActivated(PowerupType inType)
{
	const PowerUpIconDetail* icon = GetActivationDetail(inType);
	if (mClimaxActivated || !icon || !_PowerUpActivatedWidget || !pObject().pActiveInTree())	// it would show it later, in the menu
		return;
	_PowerUpActivatedWidget->pObject().pActive(true);
	_PowerUpActivatedWidget->SetSprite(icon->_SpriteName);
	Replay(mPowerUpactivateAnims);
}

void ShotFeedbackPanel::HandleOnScore(int inNewScore, int inScoreRange)
{
	if (inNewScore <= 0 || !_Particles || IsBonusGame())
		return;
	MakeParticles();
	if (!mScoreParticles)
		return;
	mScoreParticles->pTransform().pPose({pParticlePosition(), {}});
	mScoreParticles->pObject().pActive(true);
	const int points = ScenarioScoreRecord::ZoneValue(inScoreRange).mPoints;
	const int multiplier = points > 0 && inNewScore % points == 0 ? inNewScore / points : 1;
	const Ref<QuestManager> quests = QuestManager::Instance();
	const bool areCollected = quests && quests->GetStarsToCollectCount() > 0 && !mClimaxActivated;		// by the bonus shot he has them all
	mScoreParticles->SetValues(inNewScore / multiplier, multiplier, "Baloon", areCollected ? GetStarTexture(inScoreRange) : AssetOf<Texture>(), false, inScoreRange, false);
}

AssetOf<Texture> ShotFeedbackPanel::GetStarTexture(int inRange) const
{
	return inRange == 1 ? _Star_1 : inRange == 2 ? _Star_2 : inRange == 3 ? _Star_3 : AssetOf<Texture>();
}

std::string ShotFeedbackPanel::GetStreakText()
{
	constexpr int cLongest = static_cast<int>(cStreakText.size() * 3) - 1;
	return GetStreakText(std::clamp(StageManager::matchStateData().goalStreak() - 1, 0, cLongest) % static_cast<int>(cStreakText.size()));
}

std::string ShotFeedbackPanel::GetStreakText(int inRow)
{
	return cStreakText.at(static_cast<size_t>(inRow))[static_cast<size_t>(Random::Whole(0, 3))];
}

std::string ShotFeedbackPanel::GetMissText()
{
	return Random::AnyOf(cMissText);
}

void ShotFeedbackPanel::SetCurrentScore(int inScore)
{
	if (scoreLabel)
		scoreLabel->pText(std::to_string(inScore));
}

void ShotFeedbackPanel::HandleOnSuccessAnimFinished()
{
	if (successObject)
		successObject->pActive(false);
}

void ShotFeedbackPanel::HandleOnMissAnimFinished()
{
	if (missLabel)
		missLabel->pObject().pActive(false);
}

void ShotFeedbackPanel::HandleOnPowerUpAnimFinished()
{
	if (_PowerUpActivatedWidget)
		_PowerUpActivatedWidget->pObject().pActive(false);
}

void ShotFeedbackPanel::Deinit()
{
	HandleOnSuccessAnimFinished();
	HandleOnMissAnimFinished();
}

void ShotRecordPanel::Init()
{
	GuiPanel::Init();
	if (pObject().pActive())
		CallLater(1.0f, Callback<>(*this, [this] { GuiManager::PlayTweenArray(labelAnimateIn); }));
	else
		TDDebug::LogWarning("Panel - Shots not active.");
}

void ShotRecordPanel::Frame()
{
	GuiPanel::Frame();
	const MatchStateData& match = StageManager::matchStateData();
	const std::string text = Format("[ffffff]{0} / {1}", match.goals(), match.ScenariosPerMatch());
	for (const Ref<Label>& label : {scoreLabel, scoreLabelDoop})
		if (label)
			label->pText(text);
}
