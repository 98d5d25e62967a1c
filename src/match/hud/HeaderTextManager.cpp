#include "match/hud/HeaderTextManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/device/GameDataConfig.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(HeaderTextManager)

namespace
{
	struct Header
	{
		Ref<HeaderTextManager> mInstance;
		std::vector<HeaderTextManager::HeaderData> mQueuedTexts;
	};
}

std::vector<HeaderTextManager::HeaderData>& HeaderTextManager::mQueuedTexts()	{ return State<Header>().mQueuedTexts; }

void HeaderTextManager::Created()
{
	GuiPanel::Created();
	mTickerTextKeys = Split(GameDataConfig::GetString("CutSceneTickers", "ticker1"), ",");
}

void HeaderTextManager::Destroyed()
{
	GuiPanel::Destroyed();
	ResourceManager::Unload(BundlePath);
}

void HeaderTextManager::HideUi()
{
	if (const Ref<HeaderTextManager> header = State<Header>().mInstance)
		header->Hide(true);
}

void HeaderTextManager::OnHeaderLoaded(ResourceEvent inEvent, const std::string&, const Asset& inAsset)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const Ref<HeaderTextManager> header = inEvent == ResourceEvent::COMPLETE && inAsset
		? Utilities::Instantiate<HeaderTextManager>(inAsset, "TournamentHeader", GuiManager::Instance()._OverlayPanels) : Ref<HeaderTextManager>();
	if (!header)
		return TDDebug::LogError("Tournament Header failed to load.");
	State<Header>().mInstance = header;
	for (const HeaderData& text : std::exchange(mQueuedTexts(), {}))
	{
		header->ShowHeader(text._HeaderType, text._Text);
		header->OnTextShownCallback.Add(text.Callback);
	}
}

void HeaderTextManager::ShowHeader(const std::string& inType, const std::string& inText)
{
	Show(true);
	if (inType == TopTicker)
		UpdateTicker(inText);
	else if (inType == MatchResults)
		ShowResult(inText);
	else if (inType == TournamentStage)
		ShowStageTitle(inText);
	else if (inType == ExtraTime && _ExtraTime)
	{
		ShowPart(_ExtraTime, true);
		_ExtraTime->SetText(inText);
	}
}

void HeaderTextManager::UpdateTicker(const std::string& inKey)
{
	mIsFixedTicker = !inKey.empty();
	const int count = static_cast<int>(std::ssize(mTickerTextKeys));
	if (!mIsFixedTicker && count > 0)
	{
		const int previous = mTickerIndex;
		do
			mTickerIndex = Random::Whole(0, count);
		while (count > 1 && mTickerIndex == previous);
	}
	if (_TickerText)
		_TickerText->pText(Localization::Text(mIsFixedTicker ? inKey : mTickerTextKeys.at(static_cast<size_t>(mTickerIndex))));
	ShowPart(_TopTicker, true);
	if (_TickerAnim)
		_TickerAnim->PlayDefaultAnim();
}

void HeaderTextManager::OnTickerShown()
{
	if (!mIsFixedTicker)
		UpdateTicker({});
	else if (_TickerAnim)
		_TickerAnim->PlayDefaultAnim();
}

void HeaderTextManager::ShowResult(const std::string& inText)
{
	const bool won = inText == Localization::Text("youWin"), lost = inText == Localization::Text("you_lose");
	const auto show = [](const Ref<Label>& ioLabel, const std::string& inLabelText) {
		if (!ioLabel)
			return;
		ioLabel->pObject().pActive(true);
		ioLabel->pText(inLabelText);
	};
	if (won || lost)
	{
		show(won ? _Win : _Lose, inText);
		AudioController::PlaySFX(won ? Sounds::Win : Sounds::Lose);
	}
	else
		show(_Tie, Localization::Text("matchDraw"));
	if (won && _WinnerParticles)
		_WinnerParticles->pActive(true);

	ShowPart(_MatchResults, true);
	if (MatchResultsHeader)
		MatchResultsHeader->Play("Show");
	ShowPart(_TopTicker, false);
	ShowPart(_StageTitle, false);
}

void HeaderTextManager::ShowStageTitle(const std::string& inStage)
{
	ShowPart(_StageTitle, true);
	const std::string& key = inStage == "Final" ? _FinalKey : inStage == "SemiFinal" ? _SemiFinalKey : inStage == "QuarterFinal" ? _QuarterFinalKey : inStage;
	if (_StageTitle)
		_StageTitle->SetText(ToUpper(Localization::Text(key)));
}
