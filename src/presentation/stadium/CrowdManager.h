#pragma once

#include "framework/core/Singleton.h"
#include "platform/render/Material.h"
#include "player/configuration/records/MatchTypes.h"

/// How many of the fans wear the player's colours, and how wild they are. Both follow from the match at each free kick.
class CrowdManager : public Singleton<CrowdManager>
{
public:
	Event<float> OnExcitementUpdate, OnLoyaltyUpdate;

	// 0 to 1
	float	Excitement() const										{ return _excitement; }
	void	Excitement(float inExcitement);
	float	Loyalty() const											{ return _loyalty; }
	void	Loyalty(float inLoyalty);
	void	RefreshExcitement(float inNewExcitement);
	void	RefreshLoyalty(float inNewLoyalty);

	void	ScenarioInitialized(int inKicks, int inHits, int inStreak);		// of the match: all its kicks, hits so far, and the last ones in a row
	void	MatchInitialized(MatchType inType)						{ _currentMatchType = inType; }
	void	UpdateCrowdMaterials(std::vector<AssetOf<Material>> inMaterials);
	void	UpdateCrowdColors();									// from the player's shirt
	void	Cheer();

protected:
	void	Created() override;
	void	Frame() override;

private:
	std::vector<AssetOf<Material>> crowdMaterials;
	AssetOf<Material> mPaintedFrom;									// the shirt's
	float _excitement = 0.0f, _loyalty = 0.0f;
	MatchType _currentMatchType = MatchType::Career;
	bool testValues = false;										// shows these two
	float testExcitement = 0.0f, testLoyalty = 0.0f;

	DESCRIBE(CrowdManager, BASE(BaseBehaviour), testValues, testExcitement, testLoyalty)
};

/// Gives the fans below its object to the manager.
class CrowdManagerAdder : public BaseBehaviour
{
protected:
	void Started() override;

	DESCRIBE(CrowdManagerAdder, BASE(BaseBehaviour))
};

/// A part of a stand that hears how the crowd feels.
class Crowd : public BaseBehaviour
{
protected:
	void Created() override;

private:
	void HandleExcitementUpdate(float)								{ }
	void HandleLoyaltyUpdate(float)									{ }

	DESCRIBE(Crowd, BASE(BaseBehaviour))
};
