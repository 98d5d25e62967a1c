#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "platform/render/Material.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/BagDrop.h"

class Anim3D;
class BallMoveAnimator;
class Camera;
class CareerMapAudioManager;
class CareerStage;
class MapSlot;
enum class WebServiceEvent;

/// The career map: sections of land side by side along z, with a tile for each level, over which a camera slides.
///
/// `Init` opens it at the next level to play. When `pMovePlayer` is set, a level has just been won: its stars appear, the ball
/// jumps to the next tile, and that level opens.
class CareerMap : public BaseBehaviour
{
public:
	static Ref<CareerMap> pInstance();								// or none
	static std::vector<Ref<MapSlot>>& MapSlots();					// the levels of all sections, in order
	static bool&	pMovePlayer();

	static constexpr const char* LevelLBName = "pitchvale_special_mission_lb_";
	static constexpr const char* GlobalLBName = "pitchvale_special_mission_lb_overall";
	// Keys of the profile
	static constexpr const char* SagaRoundIndex = "SagaRoundIndex";
	static constexpr const char* GiftRewardKey = "GiftRewardKey";

	// Open and closed
	void			Init();
	void			DeInit();										// the sections stay for the next time
	void			HandleOnBackClicked();							// they go
	static void		HideMap();
	static void		OnCareerMapShopOpen()							{ HideMap(); }
	static void		OnShopClosed();
	void			OnGiftClosed(int inCount);

	// Camera
	void			CenterOnMap(int inLevelIndex);
	void			OnBackClickWithNoDelay();						// it flies off

	Ref<BallMoveAnimator> pBallMoveAnim();
	Ref<CareerMapAudioManager> pAudioManager() const				{ return mAudioManager; }

	// For developers: the section that holds a level, and the level's number in it
	static int		GetStageByIndex(int inIndex);
	static int		GetMatchIDByIndex(int inIndex);

	static bool		IsGiftCollected(int inId);
	static bool		CheckIsGiftCollected(int inId)					{ return IsGiftCollected(inId); }
	static int		GetSagaRoundIndex();

	// Leaderboards of the levels
	void			OnFBLogin(bool inLoggedIn);
	void			PostEventsScore();
	void			OnGetGlobalLeaderboardLeaders(WebServiceEvent inEvent, const std::string& inText);

	Ref<Camera> _MapCamera;											// sees what is tapped
	AssetOf<Material> _InactiveMaterial, _ActiveMaterial;			// of closed and open tiles
	AssetOf<Material> _StarInactiveMaterial;

	DESCRIBE(CareerMap, BASE(BaseBehaviour), _Content, _ScrollSpeedFactor, _MoveStartTime, _MapAssetBundles, _LerpDecayRate, _BallMoveAnimPrefab, _CameraAnim,
		_MapCamera, _InactiveMaterial, _ActiveMaterial, _StarInactiveMaterial, _MinCamPositionOnLerp, _MaxCamPositionOnLerp, _MinCamPositionOnDrag,
		_MaxCamPositionOnDrag, _PrelevelPopUpDelay, _MoveTimer)

protected:
	void			Created() override;
	void			Enabled() override;
	void			Disabled() override;
	void			Frame() override;
	void			AfterFrame() override;

private:
	// Sections: CareerMap.cpp
	void			LoadNextStage();
	void			OnStageLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inStage);
	void			AlignStages();
	void			OnAllMapsLoaded();
	void			PutUpBags();
	void			MarkCurrentLevel();

	// After a win: CareerMapAdvance.cpp
	Routine			CheckForBagReward();
	Routine			Congratulate();
	void			StartMoving();
	void			OnMovementComplete();
	void			Glide();
	void			WaitForPrelevel();
	void			OnScorePosted(WebServiceEvent inEvent, const std::string& inAnswer);

	// The moving side: CareerMapCamera.cpp
	float			FingerX() const;
	void			HandleOnPressEvent();
	void			HandleOnReleaseEvent();
	void			HandleOnDragEvent(Vec2)							{ }
	void			CheckCameraPositionRangeOnLerp();
	void			CheckCameraPositionRangeOnDrag();
	void			PlaceCamera(Vec3 inPosition);
	void			OnCentered();
	void			FadeMusic() const;								// as loud as the camera's place on the map asks
	Routine			PlayWaveOnTiles();

	Ref<SceneObject> _Content;										// the sections go below it
	float _ScrollSpeedFactor = 0.05f;								// metres a second for each unit that the finger moves in a sixtieth of one
	float _MoveStartTime = 0.0f;									// seconds between the camera's arrival and the jump
	std::vector<std::string> _MapAssetBundles;						// the sections' paths, in order
	float _LerpDecayRate = 6.5f;									// how fast a swipe ebbs away, a second
	Ref<SceneObject> _BallMoveAnimPrefab;							// template
	Ref<Anim3D> _CameraAnim;										// "In" and "Out"
	float _MinCamPositionOnLerp = -70.0f, _MaxCamPositionOnLerp = 450.0f;		// metres along z, also the next two
	float _MinCamPositionOnDrag = -93.0f, _MaxCamPositionOnDrag = 475.0f;		// under the finger it goes a little farther
	float _PrelevelPopUpDelay = 1.0f;								// seconds between the jump and the next level's opening
	float _MoveTimer = 1.0f;										// seconds that the camera goes along with the ball

	Ref<CareerMapAudioManager> mAudioManager;
	std::vector<Ref<CareerStage>> mCareerStages;
	Ref<BallMoveAnimator> mBallMoveAnim;
	Ref<Camera> mHiddenCamera;										// the pitch's; off while the map is open
	std::optional<BagDrop::Saga> mBags;								// by level, once they are read
	bool mLoaded = false, mIsLoading = false;
	int mLoadCount = 0;
	int mScoreCallCount = -1;										// posts without an answer

	Ref<SceneObject> mMapCamera;
	Vec3 mPosition;													// where the camera goes, in its parent's frame
	int mFinger = 0;												// that moves the map
	float mLastPosition = 0.0f;										// of it, screen units
	float mDeltaPosition = 0.0f;									// its speed, units in a sixtieth of a second
	bool mTouching = false, mCanDoSmoothLerp = false, mPlayCamInAnim = false;
	bool mDoneWithInAnimations = false;								// all tiles have appeared

	float mPrelevelPopUpDelay = 0.0f;								// seconds left; 0: nothing opens by itself
	bool mStartMoving = false;
	float mMoveTime = 0.0f;
	Vec3 mStartPosition, mEndPosition;
};
