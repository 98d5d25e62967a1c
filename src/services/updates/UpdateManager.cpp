#include "services/updates/UpdateManager.h"

#include "framework/assets/AssetFetching.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/CollectionExtensions.h"
#include "framework/util/Utilities.h"
#include "player/configuration/AssetBundleConfig.h"

REGISTER(UpdateManager)

namespace
{
	constexpr auto cTopic = TDDebug::Mask::UpdateManager;

	using Listeners = OrderedMap<std::string, Event<const std::string&>>;		// for each asset

	Listeners& UpdateListeners()	{ return State<Listeners>(); }
}

bool UpdateManager::IsCached(const std::string& inAsset)
{
	const ResourceType type = ResourceManager::GetResourceType(inAsset);
	return !ResourceManager::IsUpdateAvailable(inAsset, type) || ResourceManager::IsCached(inAsset, type);
}

bool UpdateManager::IsAssetUpdated(const std::string& inAsset) const
{
	return Korvath::ContainsItem(mUpdated, inAsset);
}

void UpdateManager::AddUpdateListener(const std::string& inAsset, const Callback<const std::string&>& inCall)
{
	if (!inCall)
		return;
	auto& listeners = UpdateListeners()[inAsset];
	listeners.Remove(inCall);										// one entry for each
	listeners.Add(inCall);
}

void UpdateManager::RemoveUpdateListener(const std::string& inAsset, const Callback<const std::string&>& inCall)
{
	auto& all = UpdateListeners();
	if (const auto found = all.find(inAsset); found != all.end())
		found->second.Remove(inCall);
	else
		TDDebug::LogWarning("Trying to remove listener for an asset that does not exist : " + inAsset);
}

void UpdateManager::Created()
{
	if (pInstance())
		return pObject().Destroy();
	BaseBehaviour::Created();
	Current().mInstance = *this;
	ResourceManager::OnSceneLoadedEvent().Add(*this, &UpdateManager::OnLevelLoadedEvent);
}

void UpdateManager::Enter(State inState)
{
	switch (inState)
	{
	case State::Initialized:
		TDDebug::Log("Initialization complete", cTopic);
		CheckUpdates();
		break;
	case State::Downloading:
		TDDebug::Log("Downloading updates", cTopic);
		break;
	case State::Done:
		TDDebug::Log("Done downloading", cTopic);
		mQueue.clear();
		StopRoutines();
		break;
	case State::Pause:
		TDDebug::Log("Updating Paused", cTopic);
		break;
	case State::Resume:
		TDDebug::Log("Updating Resumed", cTopic);
		if (mQueue.empty())
			pState(State::Done);
		else
			mState = mPreviousState;
		break;
	default:
		break;
	}
}

void UpdateManager::CheckUpdates()
{
	const auto add = [&](const std::string& inName) {
		const bool isBundle = ResourceManager::GetResourceType(inName) == ResourceType::AssetBundle;
		const std::string file = isBundle ? AssetBundleConfig::GetAssetVariant(inName) : inName;
		if (!IsCached(file))
			Korvath::AddItemOnce(mQueue, file);
	};
	if (const auto& shipped = ResourceManager::pShippedAssets())
		for (const auto& [name, hash] : *shipped)
			if (hash != "NA" && !IsCached(name))
				add(name);
	for (const auto& [name, hash] : ResourceManager::pCache())
		if (!ResourceManager::IsCached(name, ResourceManager::GetResourceType(name)))
			add(name);

	if (mQueue.empty())
	{
		TDDebug::Log(EnumName(mState) + " : No updates available");
		return pState(State::Done);
	}
	TDDebug::Log(EnumName(mState) + " : updating " + std::to_string(mQueue.size()) + " assets.");
	pState(State::Downloading);
	pObject().pActive(true);
	FetchNext();
}

void UpdateManager::FetchNext()
{
	TDDebug::Log("Prefetching : " + mQueue.front(), TDDebug::Mask::Prefetching);
	FetchAsset(mQueue.front(), CallbackTo<&UpdateManager::OnFetched>(*this));
}

/// What can't be downloaded is dropped.
void UpdateManager::OnFetched(bool inSuccess)
{
	if (mQueue.empty())
		return;
	const std::string name = mQueue.front();
	mQueue.erase(mQueue.begin());
	if (inSuccess)
	{
		TDDebug::Log("Updated : " + name, cTopic);
		Korvath::AddItemOnce(mUpdated, name);
	}
	else
		TDDebug::LogError("Failed to load : " + name, TDDebug::Mask::Prefetching);

	if (!mQueue.empty())
		return FetchNext();
	SendUpdateEvent();
	if (mState == State::Downloading)
		pState(State::Done);
}

void UpdateManager::SendUpdateEvent()
{
	for (const std::string& scene : _NotifyIgnoreScenes)
		if (Utilities::Equals(scene, ResourceManager::pCurrentScene()))
		{
			TDDebug::Log("Update event pending, Will try to send on next level load.", cTopic);
			mSendUpdateEventPending = true;
			return;
		}
	for (const std::string& name : mUpdated)
		ResourceManager::Unload(name, true, false);					// the next load takes the new version
	auto& listeners = UpdateListeners();
	for (size_t i = 0; i < listeners.size(); ++i)					// a listener may add others
		if (const std::string name = (listeners.begin() + static_cast<std::ptrdiff_t>(i))->first; IsAssetUpdated(name))
			listeners[name](name);
}

void UpdateManager::OnLevelLoadedEvent(const std::string&)
{
	if (mState == State::Pause)
		pState(State::Resume);
	if (std::exchange(mSendUpdateEventPending, false))
	{
		TDDebug::Log("Update event was pending, sending now.", cTopic);
		SendUpdateEvent();
	}
}
