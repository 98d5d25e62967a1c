#include "gameplay/targets/ColorTargetLogic.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "player/configuration/CommonData.h"

REGISTER(ColorTargetLogic)

namespace
{
	struct Palette
	{
		Ref<ColorTargetLogic> mInstance;
	};
}

Ref<ColorTargetLogic> ColorTargetLogic::Instance()					{ return State<Palette>().mInstance; }

template <class List, class Entry>
static bool Contains(const List& inList, const Entry& inEntry)
{
	return std::find(inList.begin(), inList.end(), inEntry) != inList.end();
}

static int SecondsToSwitch()
{
	return CommonData::GetInt("colorSwitchTimer", 5);
}

void ColorTargetLogic::Created()
{
	State<Palette>().mInstance = *this;
	ScenarioLogic::OnScenarioStart().Add(*this, &ColorTargetLogic::OnScenarioStart);
	CurrentRound::OnExtended().Add(*this, &ColorTargetLogic::OnMatchExtended);
}

void ColorTargetLogic::OnMatchExtended()
{
	OnReInit();
	UpdateCollectibleSubType();
}

void ColorTargetLogic::UpdateCollectibleSubType()
{
	mCurrentCollectibleSubType = CurrentRound::WantedColor();
}

const ColorTargetLogic::ColorData* ColorTargetLogic::Find(CollectibleSubType inType) const
{
	const auto found = std::find_if(colorDatas.begin(), colorDatas.end(), [&](const ColorData& c) { return c.collectibleColorType == inType; });
	return found == colorDatas.end() ? nullptr : &*found;
}

// Dealing ------------------------------------------------------------------------------------------------------------

ColorTargetLogic::ColorData ColorTargetLogic::Deal(const ColorData& inColor)
{
	if (!Contains(randomSelectedColors, inColor))
		randomSelectedColors.push_back(inColor);
	return inColor;
}

/// Any, or else the first that is left. A used-up palette begins again.
ColorTargetLogic::ColorData ColorTargetLogic::DealAny()
{
	if (colorDatas.empty())
	{
		Log::Error("Colour targets have no palette");
		return {};
	}
	const ColorData& drawn = Random::AnyOf(colorDatas);
	if (!Contains(randomSelectedColors, drawn))
		return Deal(drawn);
	const auto left = std::find_if(colorDatas.begin(), colorDatas.end(), [&](const ColorData& c) { return !Contains(randomSelectedColors, c); });
	return Deal(left == colorDatas.end() ? drawn : *left);
}

ColorTargetLogic::ColorData ColorTargetLogic::GetRandomColor(CollectibleSubType inWanted, int inCollectCount)
{
	const bool isLast = static_cast<int>(randomSelectedColors.size()) >= inCollectCount - 1;
	const ColorData* wanted = isLast ? Find(inWanted) : nullptr;
	return wanted && !Contains(randomSelectedColors, *wanted) ? Deal(*wanted) : DealAny();
}

Color ColorTargetLogic::GetColorBySequence(int inKicks) const
{
	const CollectibleSubType type = CurrentRound::ColorAfter(inKicks);
	if (const ColorData* found = Find(type))
		return found->color;
	Log::Error("Managed Error- Color not listed in collectibleColorType = " + EnumName(type));
	return {};
}

CollectibleSubType ColorTargetLogic::TypeOf(Color inColor) const
{
	const auto found = std::find_if(colorDatas.begin(), colorDatas.end(), [&](const ColorData& c) { return c.color == inColor; });
	return found == colorDatas.end() ? CollectibleSubType::NONE : found->collectibleColorType;
}

Color ColorTargetLogic::Apply(CollectibleSubType inType)
{
	appliedColors.push_back(inType);
	scenarioSubTypes.push_back(inType);
	const ColorData* found = Find(inType);
	return found ? found->color : Color();
}

Color ColorTargetLogic::GetCollectibleColor()
{
	if (mCurrentCollectibleSubType == CollectibleSubType::NONE || !Contains(appliedColors, mCurrentCollectibleSubType))
		return Apply(mCurrentCollectibleSubType);
	for (const CollectibleSubType type : validSubTypes)
		if (!Contains(appliedColors, type))
			return Apply(type);
	for (const ColorData& entry : colorDatas)
		if (!Contains(appliedColors, entry.collectibleColorType))
			return Apply(entry.collectibleColorType);
	return colorDatas.empty() ? Color() : Random::AnyOf(colorDatas).color;
}

CollectibleSubType ColorTargetLogic::GetRandomColorData() const
{
	const CollectibleSubType first = validSubTypes.empty() ? CollectibleSubType::NONE : validSubTypes.front();
	if (scenarioSubTypes.empty())
		return first;
	std::vector<CollectibleSubType> choice;
	for (const ColorData& entry : colorDatas)
		choice.push_back(entry.collectibleColorType);
	for (const CollectibleSubType used : scenarioSubTypes)
		if (const auto found = std::find(choice.begin(), choice.end(), used); found != choice.end())
			choice.erase(found);
	choice.push_back(first);
	return Random::AnyOf(choice);
}

// The clock ----------------------------------------------------------------------------------------------------------

void ColorTargetLogic::InitTimer()
{
	if (std::exchange(timerRunning, true))
		return;
	ScenarioLogic::OnAcceptingSwipes().Add(*this, &ColorTargetLogic::OnAcceptingSwipes);
	OnTimerUpdated(true);
}

void ColorTargetLogic::StopTimer()
{
	if (!std::exchange(timerRunning, false))
		return;
	ScenarioLogic::OnAcceptingSwipes().Remove(*this, &ColorTargetLogic::OnAcceptingSwipes);
	ResetTimer();
	canRunTimer = false;
	OnTimerUpdated(false);
}

void ColorTargetLogic::ResetTimer()
{
	currentDelta = 0.0f;
	remainingTime = SecondsToSwitch();
	OnTimerUpdated(canRunTimer);
}

void ColorTargetLogic::DeInit()
{
	mCurrentCollectibleSubType = CollectibleSubType::NONE;
	canRunTimer = false;
	StopTimer();
	OnDeInit();
}

void ColorTargetLogic::OnAcceptingSwipes(bool inAccepting)
{
	canRunTimer = inAccepting;
	ResetTimer();
}

void ColorTargetLogic::Frame()
{
	if (!canRunTimer || remainingTime <= 0)
		return;
	currentDelta += Time::pStep();
	if (currentDelta < 1.0f)
		return;
	currentDelta = 0.0f;
	if (--remainingTime > 0)
		return;
	UpdateCollectibleSubType();
	remainingTime = SecondsToSwitch();
}
