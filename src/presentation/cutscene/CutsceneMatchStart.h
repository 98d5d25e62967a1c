#pragma once

#include "presentation/cutscene/CutSceneBase.h"

class AnimationController;
class CutSceneAvatar;

/// The players walk out into the stadium. After a while the warm-up takes over.
class CutsceneMatchStart : public CutSceneBase
{
public:
	static constexpr const char* ANIM_PARAM_STAGE = "Stages", *ANIM_PARAM_TYPE = "Type";

	void	Run(const CutsceneCast& inCast) override;
	const CutsceneCast::Outfit& pLocalPlayerOutfit() const			{ return mCast.mPlayer; }
	const std::vector<CutsceneCast::Outfit>& pOpponenetOutfits() const	{ return mCast.mOpponents; }

	DESCRIBE(CutsceneMatchStart, BASE(CutSceneBase), mCameraController, mPlayerController, _CamTypes, _AnimDuration, _CutSceneMaleAvatar, _CutSceneFemaleAvatar,
		_OpponentMaleAvatar, _OpponentFemaleAvatar, _CutScenGoalie, _CutSceneDummyDefender, _LocalPlayerMarker, _Opponents1, _Opponents2, _Opponents3, _Goalie, _Dummy)

protected:
	void	Frame() override;

private:
	using Markers = std::vector<Ref<SceneObject>>;

	void	PlaceGroup(const Markers& inMarkers, const CutsceneCast::Outfit& inOutfit, int inExtras);
	void	PlaceTeam(const Markers& inMarkers, const CutsceneCast::Outfit& inOutfit)	{ PlaceGroup(inMarkers, inOutfit, static_cast<int>(inMarkers.size()) - 1); }
	void	PlaceExtras(const Markers& inMarkers, const CutsceneCast::Outfit& inOutfit)	{ PlaceGroup(inMarkers, inOutfit, static_cast<int>(inMarkers.size())); }
	Ref<SceneObject> TemplateFor(const Markers& inGroup, bool inMale) const;
	void	PlaceOpponents();
	void	PlaceGoalkeeper();
	void	PlaceDummy();

	Ref<AnimationController> mCameraController, mPlayerController;
	int _CamTypes = 2;												// ways in which the camera moves
	float _AnimDuration = 6.0f;										// seconds
	// Templates. Opponents have clothes of their own, as extras keep those of their template.
	Ref<SceneObject> _CutSceneMaleAvatar, _CutSceneFemaleAvatar, _OpponentMaleAvatar, _OpponentFemaleAvatar, _CutScenGoalie, _CutSceneDummyDefender;
	Markers _LocalPlayerMarker, _Opponents1, _Opponents2, _Opponents3;	// a figure each; the last is the one in an outfit
	Ref<SceneObject> _Goalie, _Dummy;								// where they stand

	CutsceneCast mCast;
	float mAnimTimer = 0.0f;										// seconds left
};
