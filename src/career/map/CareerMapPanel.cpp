#include "career/map/CareerMapPanel.h"

#include "career/chapters/MatchSlot.h"
#include "career/map/CareerProgress.h"
#include "framework/log/TDDebug.h"
#include "match/StageManager.h"
#include "platform/core/Service.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"

REGISTER(CareerMapPanel)

static constexpr Vec3 cOutOfSight{0.0f, -2000.0f, 0.0f};

namespace
{
	struct MapPanel
	{
		Ref<CareerMapPanel> mInstance;
		std::vector<Ref<MatchSlot>> mMatches;
		bool mMovePlayer = false, mStageCompleted = false, mShowPreLevelUI = true;
		bool mCash = false, mCoins = false, mClothes = false;
	};

	MapPanel& Now()													{ return State<MapPanel>(); }

	Ref<MatchSlot> ButtonAt(int inMatch)
	{
		const auto& list = CareerMapPanel::matchList();
		return inMatch >= 0 && inMatch < std::ssize(list) ? list[static_cast<size_t>(inMatch)] : nullptr;
	}
}

Ref<CareerMapPanel>			 CareerMapPanel::pInstance()			{ return Now().mInstance; }
std::vector<Ref<MatchSlot>>& CareerMapPanel::matchList()			{ return Now().mMatches; }
bool& CareerMapPanel::pMovePlayer()									{ return Now().mMovePlayer; }
bool& CareerMapPanel::pStageCompleted()								{ return Now().mStageCompleted; }
bool& CareerMapPanel::pShowPreLevelUI()								{ return Now().mShowPreLevelUI; }
bool& CareerMapPanel::pAwardedCash()								{ return Now().mCash; }
bool& CareerMapPanel::pAwardedCoins()								{ return Now().mCoins; }
bool& CareerMapPanel::pAwardedClothes()								{ return Now().mClothes; }

void CareerMapPanel::Created()
{
	GuiPanel::Created();
	Now().mInstance = *this;
}

void CareerMapPanel::Started()
{
	const Ref<ScrollView> view = Below<ScrollView>(true);
	const Ref<UiPanel> panel = view ? view->pPanel() : nullptr;
	if (panel)
		panel->pClipSize({static_cast<float>(UiScreen::pWidth()), panel->pClipSize().y});
	else if (!matchList().empty())									// only the list of matches scrolls
		TDDebug::LogWarning("Could not update clipping range. Could lead to problems in different resolutions.", TDDebug::Mask::None, TDDebug::Priority::Mid);
}

void CareerMapPanel::OnShown()
{
	GuiPanel::OnShown();
	StageManager::pReduceEnergyForRound() = false;
	if (!_Player)
		return;
	_Player->pActive(true);
	_Player->pTransform().pPosition(cOutOfSight);
}

void CareerMapPanel::OnFBLogin(bool)
{
	StageManager::OnFacebookLogin();
	if (pObject().pActiveInTree())
		OnShown();
}

// The next level opens by itself -------------------------------------------------------------------------------------

Ref<MatchSlot> CareerMapPanel::Next() const							{ return ButtonAt(CareerProgress::PlayedLevels()); }

void CareerMapPanel::HandleMatchSlotPress(bool inLoadMatch, int inMatchIndex)
{
	if (inLoadMatch)
		OnMatchButtonPressed(inMatchIndex);
}

void CareerMapPanel::OnFinish()
{
	const Ref<MatchSlot> next = Next();
	if (!next)
		return TDDebug::Log("no more matches available");
	next->SetCurrentLevelStanding(true);
	pMovePlayer() = false;
	RemoveParticles();
	OpenNext();
}

void CareerMapPanel::OpenNext()
{
	if (const Ref<MatchSlot> next = Next())
		StartRoutine(OpenLevel(next->GetMatchIndex()));
}

Routine CareerMapPanel::OpenLevel(int inMatch)
{
	co_await Seconds{_UnlockingDelay};
	HandleMatchSlotPress(true, inMatch);
	pShowPreLevelUI() = true;
}

void CareerMapPanel::OnAnimDone(UiAnim& inAnim, const std::string& inAnimName)
{
	GuiPanel::OnAnimDone(inAnim, inAnimName);
	if (inAnimName == "Backlot" || inAnimName == "Junior" || inAnimName == "National" || inAnimName == "World")		// a stage has been opened
		OnFinish();
	else if (const Ref<MatchSlot> played = inAnimName == "Achieved" ? ButtonAt(StageManager::currentMatch()) : nullptr)
		played->OnAnimDone(inAnimName);
}

// The player's mark goes on ------------------------------------------------------------------------------------------

void CareerMapPanel::HandleOnMovePlayer()
{
	if (!mGates.empty())
		StartRoutine(MovePlayer());
}

Routine CareerMapPanel::MovePlayer()
{
	const int next = StageManager::currentMatch() + 1;
	co_await Seconds{0.5f};
	if (const Ref<MatchSlot> played = ButtonAt(next - 1))
	{
		played->SetCurrentLevelStanding(false);
		const Ref<SceneObject> parent = played->pObject().pParent();
		mPlayerStartPos = (parent ? *parent : played->pObject()).pTransform().pPosition();
		co_await Seconds{0.9f};
	}
	const auto play = [this](bool& ioAwarded, const Ref<SceneObject>& inTemplate, Ref<SceneObject>& outEffect) {
		if (!inTemplate || !std::exchange(ioAwarded, false))
			return false;
		outEffect = SceneObject::Copy(inTemplate, {}, Pose{mPlayerStartPos, {}});
		return true;
	};
	if (play(pAwardedCash(), _CashParticles, mCashParticles))
		co_await Seconds{_WaitDelay};
	if (play(pAwardedCoins(), _CoinsParticles, mCoinsParticles))
		co_await Seconds{_WaitDelay};
	if (play(pAwardedClothes(), _ClothingParticles, mClothingParticles))
		co_await Seconds{_WaitDelay};
	if (!std::exchange(pStageCompleted(), false))
		co_return;
	pShowPreLevelUI() = true;
	pMovePlayer() = false;
}

void CareerMapPanel::RemoveParticles()
{
	for (Ref<SceneObject>* effect : {&mCoinsParticles, &mCashParticles, &mClothingParticles})
		if (const Ref<SceneObject> gone = std::exchange(*effect, {}))
			gone->Destroy();
}
