#pragma once

#include "avatar/figure/IAligner.h"
#include "framework/core/Singleton.h"

class OutfitData;
class PrototypeChallenger;

/// The opponents' figures, by an id each: makes them, places them on markers and dresses them. Ids that it doesn't hold
/// change nothing.
class ChallengerMannequin : public Singleton<ChallengerMannequin>
{
public:
	void CreateNewChallenger(const std::string& inId, const std::string& inGender);		// out of sight
	void RemoveChallenger(const std::string& inId);
	void ResetChallengers();										// removes all

	/// Makes the figure when there is none. Without a marker it stands out of sight.
	void PlaceChallengerOnMarker(Ref<SceneObject> inMarker, const std::string& inId, const std::string& inGender);
	void ResetAllChallengerPosition();
	void SetPositionModeOfChallenger(const std::string& inId, PositionMode inMode);

	void LoadChallengerOutfit(const std::string& inId, const OutfitData& inOutfit, Callback<PrototypeChallenger&> inReady);
	bool IsChallengerOutfitReady(const std::string& inId) const;

	Ref<PrototypeChallenger> GetChallenger(const std::string& inId) const;
	std::vector<Ref<PrototypeChallenger>> GetAllChallenger() const;

protected:
	void Created() override;

private:
	static void Place(PrototypeChallenger& outChallenger, Ref<SceneObject> inMarker);

	Ref<SceneObject> _MaleChallengerTemplate;						// of all of them
	OrderedMap<std::string, Ref<PrototypeChallenger>> mChallengers;
	int mChallengerInstanceId = 0;

	DESCRIBE(ChallengerMannequin, BASE(BaseBehaviour), _MaleChallengerTemplate)
};
