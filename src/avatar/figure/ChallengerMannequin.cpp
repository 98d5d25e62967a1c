#include "avatar/figure/ChallengerMannequin.h"

#include "avatar/figure/PrototypeChallenger.h"

REGISTER(ChallengerMannequin)

static constexpr Vec3 cOutOfSight{1000.0f, 1000.0f, 1000.0f};

void ChallengerMannequin::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	if (_MaleChallengerTemplate && !_MaleChallengerTemplate->pTemplate())
		_MaleChallengerTemplate->pActive(false);
}

void ChallengerMannequin::CreateNewChallenger(const std::string& inId, const std::string&)
{
	if (mChallengers.contains(inId) || !_MaleChallengerTemplate)
		return;
	SceneObject& figure = SceneObject::Copy(_MaleChallengerTemplate, pObject());
	figure.pName("Challenger" + std::to_string(mChallengerInstanceId++));
	figure.pActive(true);
	const Ref<PrototypeChallenger> challenger = figure.Get<PrototypeChallenger>();
	mChallengers[inId] = challenger;
	challenger->mChallengerID = inId;
	Place(*challenger, nullptr);
}

void ChallengerMannequin::RemoveChallenger(const std::string& inId)
{
	const Ref<PrototypeChallenger> challenger = GetChallenger(inId);
	if (!challenger)
		return;
	mChallengers.erase(inId);
	challenger->Component::pObject().Destroy();
	--mChallengerInstanceId;
}

void ChallengerMannequin::ResetChallengers()
{
	for (const Ref<PrototypeChallenger>& challenger : GetAllChallenger())
		challenger->Component::pObject().Destroy();
	mChallengers.clear();
	mChallengerInstanceId = 0;
}

void ChallengerMannequin::Place(PrototypeChallenger& outChallenger, Ref<SceneObject> inMarker)
{
	if (inMarker)
		outChallenger.pTransform().pPose(inMarker->pTransform().pPose());
	else
		outChallenger.pTransform().pPosition(cOutOfSight);
}

void ChallengerMannequin::PlaceChallengerOnMarker(Ref<SceneObject> inMarker, const std::string& inId, const std::string& inGender)
{
	CreateNewChallenger(inId, inGender);
	if (const Ref<PrototypeChallenger> challenger = GetChallenger(inId))
		Place(*challenger, inMarker);
}

void ChallengerMannequin::ResetAllChallengerPosition()
{
	for (const Ref<PrototypeChallenger>& challenger : GetAllChallenger())
		Place(*challenger, nullptr);
}

void ChallengerMannequin::SetPositionModeOfChallenger(const std::string& inId, PositionMode inMode)
{
	if (const Ref<PrototypeChallenger> challenger = GetChallenger(inId))
		challenger->SetPositionMode(inMode);
}

void ChallengerMannequin::LoadChallengerOutfit(const std::string& inId, const OutfitData& inOutfit, Callback<PrototypeChallenger&> inReady)
{
	const Ref<PrototypeChallenger> challenger = GetChallenger(inId);
	if (!challenger)
		return;
	challenger->OnChallengerOutfitReady = std::move(inReady);
	challenger->LoadOutfit(inOutfit);
}

bool ChallengerMannequin::IsChallengerOutfitReady(const std::string& inId) const
{
	const Ref<PrototypeChallenger> challenger = GetChallenger(inId);
	return challenger && challenger->pIsOutfitReady();
}

Ref<PrototypeChallenger> ChallengerMannequin::GetChallenger(const std::string& inId) const
{
	const auto found = mChallengers.find(inId);
	return found == mChallengers.end() ? Ref<PrototypeChallenger>() : found->second;
}

std::vector<Ref<PrototypeChallenger>> ChallengerMannequin::GetAllChallenger() const
{
	std::vector<Ref<PrototypeChallenger>> all;
	for (const auto& [id, challenger] : mChallengers)
		if (challenger)
			all.push_back(challenger);
	return all;
}
