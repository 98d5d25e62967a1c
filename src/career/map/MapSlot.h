#pragma once

#include "career/map/MapClickableItem.h"
#include "match/MatchData.h"
#include "platform/render/Material.h"

class AnimationController;
class Renderer;
class Text3D;

/// One of the stars over a level of the map.
struct MapStar
{
	Ref<SceneObject> _Object;
	DESCRIBE(MapStar, _Object)
};

/// A level on the career map: its number, the stars that were won, and whether it can be played.
class MapSlot : public MapClickableItem
{
public:
	void			Init(int inLevelNumber, Ref<SceneObject> inNextNode);		// no next node: the path ends here
	void			UpdateUI();
	void			UpdateBaseColor();

	void			SetCurrentLevelStanding(bool inShowEffects);	// it is the next one to play
	void			LevelCompleted();
	void			ResetCurrentStanding();
	void			SetStarsStatus(bool inShow);
	bool			pShowsStars() const;

	void			PlayAnimation(const std::string& inTrigger);
	void			AnimationComplete(const std::string&)			{ }
	void			PlayStarSound();								// counts the cues of the star animation; silent
	Ref<AnimationController> pAnimator() const						{ return _Animator; }

	int				pIndex() const									{ return m_index; }			// over all stages, from 0
	bool			pCurrentLevelStanding() const					{ return mCurrentLevelStanding; }
	bool			pLocked() const;
	MatchInfo		Info() const;									// what the player has reached in it

	Event<int>		OnMatchSlotPressed;								// its index

	DESCRIBE(MapSlot, BASE(MapClickableItem), _LevelNumber, _ConnectorGroup, _Animator, _ClickDelay, _LockItem, _MapStars, _Ball, _Base, _ActiveColor,
		_LockedColor, _UnlockedColor, METHOD(AnimationComplete), METHOD(PlayStarSound))

protected:
	void			Created() override;
	void			Started() override;

private:
	void			OnSlotClick(MapClickableItem& inItem);
	Routine			TriggerOnClick();
	void			ShowStars(const MatchInfo& inInfo);
	bool			IsNext() const;									// the player stands here, and not all levels are won

	Ref<Text3D> _LevelNumber;
	Ref<SceneObject> _ConnectorGroup;								// the way to the next level
	Ref<AnimationController> _Animator;
	float _ClickDelay = 0.3f;										// seconds from the tap until the level opens
	Ref<SceneObject> _LockItem;
	std::vector<MapStar> _MapStars;									// three
	Ref<SceneObject> _Ball;											// lies on the next level
	Ref<SceneObject> _Base;
	Color _ActiveColor = Color::FromHex(0xFFFFFF), _LockedColor = Color::FromHex(0xFF0000), _UnlockedColor = Color::FromHex(0x00FF00);		// of the base

	int m_index = 0;
	bool mCurrentLevelStanding = false;
	int mStartSoundCount = 0;
};
