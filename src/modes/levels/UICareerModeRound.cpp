#include "modes/levels/UICareerModeRound.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"

REGISTER(UICareerModeRound)

std::string UICareerModeRound::IconPath(const CareerModeRoundData& inRoundData, Objective::ObjectiveType inType)
{
	return inType == Objective::ObjectiveType::Collectibles ? "careericons/" + EnumName(inRoundData._CollectibleType) : "careermodeui/" + EnumName(inType);
}

void UICareerModeRound::SetData(const CareerModeRoundData& inRoundData, int inRound)
{
	if (mlblRoundBadge)
		mlblRoundBadge->pText(std::to_string(inRound));
	mlblRoundBasedKickOrTime->pText(inRoundData._MatchType == CareerModeRoundData::MatchType::ShotBased
		? Format("{0} {1}", inRoundData._MaxNumberOfShotsAllowed, Localization::Text("kicks")) : std::to_string(inRoundData._MaxTimeAllowed) + "sec");
	for (size_t i = 0; i < mObjectiveData.size(); ++i)
	{
		ObjectiveData& place = mObjectiveData[i];
		const bool isUsed = i < inRoundData._Objectives.size();
		place._Container->pActive(isUsed);
		if (!isUsed)
			continue;
		const Objective& objective = inRoundData._Objectives[i];
		place.objectiveType = objective._Objective;
		place._LblTarget->pText(std::to_string(objective._TargetNumber));
		ResourceManager::Load(IconPath(inRoundData, objective._Objective), {*this, [icon = place._TexObjective](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
			if (inEvent == ResourceEvent::COMPLETE && icon)
				icon->pTexture(inPicture);
		}});
	}
	if (mObjectiveGrid)
		mObjectiveGrid->LayOutLater();
}

void UICareerModeRound::SetProgress(const Progress& inObjectiveProgress, bool inIsFake, int inFakeFillValue)
{
	for (const ObjectiveData& place : mObjectiveData)
	{
		const auto reached = inObjectiveProgress.find(place.objectiveType);
		if (place._PercentCompleted)
			place._PercentCompleted->pFillAmount(inIsFake ? static_cast<float>(inFakeFillValue) : reached == inObjectiveProgress.end() ? 0.0f : reached->second);
	}
}

void CareerModeRoundHelper::SetRoundData(const Ref<UICareerModeRound>& inSingle, const Ref<UICareerModeRound>& inTemplate, const Ref<Grid>& inGrid,
	const std::vector<CareerModeRoundData>& inRounds, int inCurrentRound, const UICareerModeRound::Progress& inObjectiveProgress)
{
	const bool isSingle = inRounds.size() == 1;
	inSingle->pObject().pActive(isSingle);
	inGrid->pObject().pActive(!isSingle);
	if (isSingle)
	{
		inSingle->SetData(inRounds.front(), 1);
		return inSingle->SetProgress(inObjectiveProgress, inCurrentRound != 0, 0);
	}
	const Vec3 scale = inTemplate->pTransform().pLocalScale();
	for (int i = 0; i < std::ssize(inRounds); ++i)
	{
		const auto round = Utilities::Instantiate<UICareerModeRound>(inTemplate->pObject(), "Round " + std::to_string(i), inGrid->pObject());
		round->pTransform().pLocalScale(scale);
		round->SetData(inRounds[static_cast<size_t>(i)], i + 1);
		round->SetProgress(inObjectiveProgress, i != inCurrentRound, i < inCurrentRound ? 1 : 0);
	}
	inTemplate->pObject().pActive(false);
	inGrid->LayOutLater();
}
