#include "career/map/CareerMap.h"

#include "career/chapters/UICareerHud.h"
#include "career/map/BallMoveAnimator.h"
#include "career/map/CareerMapAudioManager.h"
#include "career/map/CareerProgress.h"
#include "career/map/CareerStage.h"
#include "career/map/MapSlot.h"
#include "career/map/UIMapAvatar.h"
#include "framework/assets/XmlFile.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "match/StageManager.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Camera.h"
#include "player/profile/UserData.h"
#include "presentation/lights/LightMapUtilities.h"
#include "services/friends/FacebookManager.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/UserInput.h"

REGISTER(CareerMap)

static constexpr Vec3 cOutOfSight{1000.0f, 1000.0f, 1000.0f};		// until a section has its place

namespace
{
	struct MapState
	{
		Ref<CareerMap> mInstance;
		std::vector<Ref<MapSlot>> mSlots;
		bool mMovePlayer = false;
	};
}

Ref<CareerMap>				CareerMap::pInstance()					{ return State<MapState>().mInstance; }
std::vector<Ref<MapSlot>>&	CareerMap::MapSlots()					{ return State<MapState>().mSlots; }
bool&						CareerMap::pMovePlayer()				{ return State<MapState>().mMovePlayer; }

void CareerMap::Created()
{
	BaseBehaviour::Created();
	State<MapState>().mInstance = *this;
	mAudioManager = Get<CareerMapAudioManager>();
	if (const Ref<Camera> camera = Below<Camera>(true))
	{
		mMapCamera = camera->pObject();
		mPosition = mMapCamera->pTransform().pLocalPosition();
	}
	pBallMoveAnim();
	pObject().pActive(false);
}

void CareerMap::Enabled()
{
	UserInput::OnPressEvent().AddOnce(*this, &CareerMap::HandleOnPressEvent);
	UserInput::OnReleaseEvent().AddOnce(*this, &CareerMap::HandleOnReleaseEvent);
	UserInput::OnDragEvent().AddOnce(*this, &CareerMap::HandleOnDragEvent);
}

void CareerMap::Disabled()
{
	UserInput::OnPressEvent().Remove(*this, &CareerMap::HandleOnPressEvent);
	UserInput::OnReleaseEvent().Remove(*this, &CareerMap::HandleOnReleaseEvent);
	UserInput::OnDragEvent().Remove(*this, &CareerMap::HandleOnDragEvent);
	mTouching = mCanDoSmoothLerp = false;
}

Ref<BallMoveAnimator> CareerMap::pBallMoveAnim()
{
	if (!mBallMoveAnim && _BallMoveAnimPrefab)						// it goes with the tile that it stands on
		mBallMoveAnim = Utilities::Instantiate<BallMoveAnimator>(_BallMoveAnimPrefab, "BallMoveAnim", pObject());
	return mBallMoveAnim;
}

// Open and closed ----------------------------------------------------------------------------------------------------

void CareerMap::Init()
{
	pObject().pActive(true);
	mHiddenCamera = Camera::pMain();
	if (mHiddenCamera)
		mHiddenCamera->pEnabled(false);
	if (const Ref<UICareerHud> hud = UICareerHud::Instance())
		hud->OnBackClicked.AddOnce(*this, &CareerMap::HandleOnBackClicked);
	if (FacebookManager::HasInstance())
		FacebookManager::Instance().OnLogin.AddOnce(*this, &CareerMap::OnFBLogin);
	if (const TarrowFiniteState* previous = TarrowFSM::pInstance() ? TarrowFSM::pInstance()->pPreviousState() : nullptr; previous && previous->name() == States::MainMenu)
		mPlayCamInAnim = true;
	if (!mBags)
		LoadXml<XMLBagDrop>(*this, "bag_drops.xml", [this](XMLBagDrop inDrops) {
			mBags = std::move(inDrops.mBagDrop.mSaga);
			PutUpBags();
		}, "BagDrops");
	if (!mLoaded)
		return LoadNextStage();
	OnAllMapsLoaded();
}

void CareerMap::DeInit()
{
	if (const Ref<Camera> camera = std::exchange(mHiddenCamera, {}))
		camera->pEnabled(true);
	if (mAudioManager)
		mAudioManager->StopAllCareerMapSFX();
	CareerMapAudioManager::_FadeBGStarted() = false;
	if (const Ref<UICareerHud> hud = UICareerHud::Instance())
		hud->OnBackClicked.Remove(*this, &CareerMap::HandleOnBackClicked);
	mDoneWithInAnimations = false;

	StopRoutines();													// whoever leaves while the ball hops on finds it there
	CancelCalls();
	mStartMoving = pMovePlayer() = false;
	mPrelevelPopUpDelay = 0.0f;
	if (const Ref<BallMoveAnimator> ball = std::exchange(mBallMoveAnim, {}))
		ball->pObject().Destroy();
}

void CareerMap::HandleOnBackClicked()
{
	mLoaded = false;
	mLoadCount = 0;
	for (const Ref<CareerStage>& stage : std::exchange(mCareerStages, {}))
		if (stage)
		{
			stage->ClearGiftBoxes();
			stage->pObject().Destroy();
		}
	MapSlots().clear();												// they go with their sections
	if (mAudioManager)
		mAudioManager->ForgetMusic();
	ResourceManager::UnloadUnusedAssets();
}

void CareerMap::HideMap()
{
	if (pInstance())
		pInstance()->pObject().pActive(false);
}

void CareerMap::OnShopClosed()
{
	if (pInstance())
		pInstance()->pObject().pActive(true);
	if (const Ref<UICareerHud> hud = UICareerHud::Instance())
		hud->Show(true);
}

void CareerMap::OnGiftClosed(int)									{ OnShopClosed(); }

// The sections -------------------------------------------------------------------------------------------------------

void CareerMap::LoadNextStage()
{
	if (mLoadCount >= std::ssize(_MapAssetBundles) || std::exchange(mIsLoading, true))
		return;
	UiLoadingCursor::Show(true);
	if (mMapCamera)
		mMapCamera->pActive(false);
	ResourceManager::Load(_MapAssetBundles[static_cast<size_t>(mLoadCount)], CallbackTo<&CareerMap::OnStageLoaded>(*this));
}

void CareerMap::OnStageLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inStage)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	mIsLoading = false;
	UiLoadingCursor::Show(false);
	const Ref<CareerStage> stage = inEvent == ResourceEvent::COMPLETE ? Utilities::Instantiate<CareerStage>(inStage, ResourceManager::GetAssetName(inPath), _Content) : nullptr;
	if (!stage)
		return TDDebug::LogError("There is no section of the map : " + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
	if (mLoadCount > 0)
		stage->pTransform().pPosition(cOutOfSight);
	mCareerStages.push_back(stage);
	if (mAudioManager)
		mAudioManager->AddMusic(stage->pMusic(), static_cast<int>(stage->pStage()));
	AlignStages();

	const bool isFirst = mLoadCount == 0, isLast = ++mLoadCount == std::ssize(_MapAssetBundles);
	if (stage->_StartMarker)
		stage->_StartMarker->pActive(isFirst && !isLast);
	if (stage->_EndMarker)
		stage->_EndMarker->pActive(isLast);
	if (!isLast)
		return LoadNextStage();

	mLoaded = true;
	if (mMapCamera)
		mMapCamera->pActive(true);
	OnAllMapsLoaded();
	FadeMusic();
}

/// Each section begins where the one before ends.
void CareerMap::AlignStages()
{
	for (size_t i = 1; i < mCareerStages.size(); ++i)
	{
		const CareerStage &before = *mCareerStages[i - 1], &stage = *mCareerStages[i];
		stage.pTransform().pLocalPosition(before.pTransform().pLocalPosition() + Vec3{0.0f, 0.0f, before.pHalfDepth() + stage.pHalfDepth()});
	}
}

void CareerMap::OnAllMapsLoaded()
{
	if (MapSlots().empty())
		return;
	MapClickableItem::pAllowClick(true);
	const int total = CareerProgress::TotalLevels();
	int open = 0;
	for (const Ref<MapSlot>& slot : MapSlots())
		if (slot)
		{
			if (!pMovePlayer() && slot->pCurrentLevelStanding() && slot->pIndex() != CareerProgress::CurrentLevel())
				slot->ResetCurrentStanding();						// levels were won elsewhere since
			else
				slot->UpdateUI();
			open += slot->pLocked() ? 0 : 1;
			open -= open == total ? 1 : 0;
		}
	PutUpBags();
	if (!pMovePlayer())
	{
		if (StageManager::currentMatch() == 0)
			StageManager::currentMatch(open);
		MarkCurrentLevel();
		CenterOnMap(CareerProgress::PlayedLevels());
	}
	LightMapUtilities::RestoreAll(pObject());
	StopRoutines();
	StartRoutine(PlayWaveOnTiles());
	ResourceManager::UnloadUnusedAssets();
	StartRoutine(pMovePlayer() ? CheckForBagReward() : Congratulate());
}

void CareerMap::PutUpBags()
{
	for (const Ref<CareerStage>& stage : mCareerStages)
		if (mLoaded && mBags && stage)
			stage->PutUpBags(*mBags);
}

void CareerMap::MarkCurrentLevel()
{
	const int level = std::min(CareerProgress::CurrentLevel(), static_cast<int>(std::ssize(MapSlots())) - 1);
	const Ref<MapSlot> slot = level < 0 ? nullptr : MapSlots()[static_cast<size_t>(level)];
	if (!slot)
		return;
	slot->SetCurrentLevelStanding(true);
	UIMapAvatarController::SetPlayer(slot, true);
}

// Look-ups -----------------------------------------------------------------------------------------------------------

int CareerMap::GetStageByIndex(int inIndex)
{
	if (const Ref<CareerMap> map = pInstance())
		for (size_t i = 0; i < map->mCareerStages.size(); ++i)
			if (inIndex >= map->mCareerStages[i]->pStartIndex() && inIndex < map->mCareerStages[i]->pNumLevels())
				return static_cast<int>(i);
	return 1;
}

int CareerMap::GetMatchIDByIndex(int inIndex)
{
	if (const Ref<CareerMap> map = pInstance())
		for (const Ref<CareerStage>& stage : map->mCareerStages)
			if (inIndex >= stage->pStartIndex() && inIndex < stage->pNumLevels())
				return inIndex - stage->pStartIndex();
	return 0;
}

bool CareerMap::IsGiftCollected(int inId)
{
	const std::vector<std::string> collected = Split(UserData::GetString(GiftRewardKey, ""), "-");
	return std::ranges::find(collected, std::to_string(inId)) != collected.end();
}

int CareerMap::GetSagaRoundIndex()
{
	StageManager::pCurrentSagaRound(UserData::GetInt(SagaRoundIndex, 0));
	TDDebug::Log("Saga round " + std::to_string(StageManager::pCurrentSagaRound()));
	return StageManager::pCurrentSagaRound();
}
