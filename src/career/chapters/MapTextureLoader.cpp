#include "career/chapters/MapTextureLoader.h"

#include "career/map/CareerMapPanel.h"
#include "career/map/CareerProgress.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/GameDataConfig.h"
#include "match/StageManager.h"
#include "platform/core/Time.h"
#include "platform/render/Texture.h"
#include "platform/ui/TextureWidget.h"
#include "ui/panels/TDUIMenu.h"

REGISTER(MapTextureLoader)

void MapTextureLoader::Created()
{
	BaseBehaviour::Created();
	mNotifiers = AllBelow<TDUIVisibilityNotify>(true);
	for (const Ref<TDUIVisibilityNotify>& notifier : mNotifiers)
	{
		notifier->_OnVisibilityChanged = CallbackTo<&MapTextureLoader::HandleOnVisibilityChanged>(*this);
		if (const Ref<TextureWidget> texture = notifier->Get<TextureWidget>())
			mTextures.push_back(texture);
	}
}

void MapTextureLoader::SetMatchesStatus(bool inShow)
{
	if (_MatchesObject && !CareerMapPanel::matchList().empty())
		_MatchesObject->pActive(inShow);
}

void MapTextureLoader::HandleOnVisibilityChanged(Widget& inWidget, bool inIsVisible)
{
	const auto found = std::ranges::find(mVisibleWidgets, Ref<Widget>(inWidget));
	if (inIsVisible)
	{
		if (mVisibleWidgets.empty())
		{
			SetMatchesStatus(true);
			mWaitTimeToLoad = Time::pGame() + _WaitTimeToLoad;
		}
		if (found == mVisibleWidgets.end())
			mVisibleWidgets.push_back(inWidget);
		return;
	}
	if (found != mVisibleWidgets.end())
		mVisibleWidgets.erase(found);
	if (!mVisibleWidgets.empty())
		return;
	SetMatchesStatus(false);
	mWaitTimeToLoad = 0.0f;
	if (!IsNearPlayedStage() && std::exchange(mIsLoaded, false))
		ResourceManager::Unload(_BundlePath);
}

bool MapTextureLoader::IsNearPlayedStage() const
{
	if (!StageManager::Instance() || StageManager::pNumberOfStages() == 0)
		return false;
	const int played = CareerProgress::PlayedLevels();
	Stage anchor = StageManager::GetStageByIndex(played);
	if (played > 0 && anchor != StageManager::GetStageByIndex(0) && !StageManager::IsGateUnlocked(EnumName(anchor)))
		anchor = StageManager::GetStageByIndex(played - 1);
	return std::abs(static_cast<int>(_Stage) - static_cast<int>(anchor)) <= GameDataConfig::GetInt("CityTextureToBeSeen", 0);
}

void MapTextureLoader::Frame()
{
	if (mWaitTimeToLoad == 0.0f || Time::pGame() < mWaitTimeToLoad)
		return;
	mWaitTimeToLoad = 0.0f;
	if (!std::exchange(mIsLoaded, true))
		ResourceManager::Load(_BundlePath, CallbackTo<&MapTextureLoader::OnLoadingTexturesData>(*this), ResourceType::AssetBundle);
}

void MapTextureLoader::OnLoadingTexturesData(ResourceEvent inEvent, const std::string&, const Asset&)
{
	if (inEvent != ResourceEvent::COMPLETE)
		return;
	for (const Ref<TextureWidget>& texture : mTextures)
		if (texture)
			texture->pTexture(ResourceManager::LoadAssetFromBundle(_BundlePath + "/" + texture->pObject().pName()));
}
