#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"

class Atlas;
class Button;
class Sprite;
class TDSpriteFrameAnimator;

/// Shows the arenas one by one, each with the pictures of its stadium. Those that the player hasn't reached are greyed.
class ArenaSelection : public BaseBehaviour
{
public:
	static constexpr const char* ATLAS_BUNDLE = "stadiumatlas/";
	static constexpr const char* POSTFIX = "Atlas_pref";

	void	Initialize();											// at the player's arena
	void	DisplayArena();
	void	ClickArrow(Ref<SceneObject> inIsRight);				// any object: the next one; none: the one before
	void	NextArena()												{ ClickArrow(pObject()); }
	void	PreviousArena()											{ ClickArrow({}); }
	void	ShowTierDetail();
	void	DeInit();												// gives the pictures back

	DESCRIBE(ArenaSelection, BASE(BaseBehaviour), spriteAnimator, arenaSprite, inActiveColor, rightArrow, leftArrow, lockIcon, METHOD(Initialize), METHOD(NextArena),
		METHOD(PreviousArena), METHOD(ShowTierDetail), METHOD(DeInit))

private:
	void	UpdateArrowStatus();
	void	ShowAtlas(const AssetOf<Atlas>& inAtlas);
	void	OnAtlasLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inAtlas);
	bool	IsLocked() const;
	std::string AtlasPath() const;									// of the arena on show

	Ref<TDSpriteFrameAnimator> spriteAnimator;
	Ref<Sprite> arenaSprite;
	Color inActiveColor{0, 0, 0, 0};
	Ref<Button> rightArrow, leftArrow;
	Ref<SceneObject> lockIcon;
	int currentIndex = 0, maxArena = 0;
	OrderedMap<std::string, AssetOf<Atlas>> loadedAtlas;			// by path
};
