#include "framework/assets/Resource.h"

#include "framework/assets/AsyncLoader.h"
#include "framework/assets/ResourceManager.h"
#include "framework/assets/ResourceState.h"
#include "framework/log/KDebug.h"
#include "platform/audio/SoundClip.h"
#include "platform/data/DownloadCache.h"
#include "platform/data/Hashes.h"
#include "platform/render/Texture.h"

static constexpr auto cTopic = KDebug::Mask::Resources;
static constexpr size_t cHashLength = 32;							// digits of an MD5; older lists have other versions

Resource::Resource(std::string inKey, bool inIsAddress, ResourceType inType, bool inDownloadOnly)
	: mURL(std::move(inKey)), mIsAddress(inIsAddress), mResourceType(inType), mDownloadOnly(inDownloadOnly)
{
	mBundleName = mIsAddress ? ResourceManager::GetBundleNameFromRemoteUrl(mURL) : mURL;
}

/// A loose file always has an ending.
bool Resource::IsBundle() const
{
	return mResourceType == ResourceType::AssetBundle || mResourceType == ResourceType::Object || (!mIsAddress && mURL.find('.') == std::string::npos);
}

bool Resource::Needs(const Resource& inOther) const
{
	return std::any_of(mDependencies.begin(), mDependencies.end(), [&](const auto& d) { return d.get() == &inOther; });
}

void Resource::AddAsset(const std::string& inPath, ResourceType inType, ResourceCallback inCallback, bool inWithDependencies)
{
	Read();
	if (inWithDependencies && IsBundle())
		ObtainDependencies();
	mAssets.push_back({inPath, inType, std::move(inCallback)});
	if (mStage == Stage::Loaded && !inWithDependencies)
		return Deliver();
	if (mStage == Stage::Loaded)
		mStage = Stage::Arrived;									// what it needs may have been released
	Check();
}

void Resource::ObtainDependencies()
{
	const bool areThere = std::all_of(mDependencies.begin(), mDependencies.end(), [](const auto& d) { return d->HasContent() || d->mStage == Stage::Loading; });
	if ((mKnowsDependencies && areThere) || !ResourceManager::HasManifest())
		return;
	mKnowsDependencies = true;
	mDependencies.clear();
	for (const std::string& name : ResourceManager::GetAllDependencies(mBundleName))
		if (name != mBundleName)
			mDependencies.push_back(ResourceManager::Obtain(name));
}

bool Resource::WasDelivered(const std::string& inPath) const
{
	const auto found = mPaths.find(inPath);
	return found != mPaths.end() && found->second.mWasDelivered;
}

void Resource::RemoveUser(const std::string& inPath)
{
	PathUsers* holder = &mPaths[inPath];
	if (holder->mHolding == 0 && !RemoveWaiting(inPath))			// given back in another spelling, or as a whole
		for (auto& [path, users] : mPaths)
			if (users.mHolding > 0)
				holder = &users;
	holder->mHolding = std::max(0, holder->mHolding - 1);
}

bool Resource::RemoveWaiting(const std::string& inPath)
{
	int& left = mPaths[inPath].mLeftWaiting;
	if (std::count_if(mAssets.begin(), mAssets.end(), [&](const AssetInfo& a) { return a._URL == inPath; }) <= left)
		return false;
	++left;
	return true;
}

int Resource::pRefCount() const
{
	int users = mKept + static_cast<int>(mAssets.size());
	for (const auto& [path, its] : mPaths)
		users += its.mHolding - its.mLeftWaiting;
	return users;
}

bool Resource::HasLeft(const AssetInfo& inRequest)
{
	int& left = mPaths[inRequest._URL].mLeftWaiting;
	const auto areGone = std::count_if(mAssets.begin(), mAssets.end(), [&](const AssetInfo& a) { return a._URL == inRequest._URL && a._Event.pExpired(); });
	if (left == 0 || (!inRequest._Event.pExpired() && left <= areGone))		// it was one of those that are gone
		return false;
	--left;
	return true;
}

void Resource::Read()
{
	const bool isReleased = mStage == Stage::Loaded && !HasContent();
	if (mStage != Stage::Fresh && !isReleased)
		return;

	mStage = Stage::Loading;
	const std::string location = mIsAddress ? mURL : ResourceManager::ResolvePath(mURL, IsBundle() ? ResourceType::AssetBundle : mResourceType);
	KDebug::Log("Loading : " + location, cTopic);
	AsyncLoader& loader = AsyncLoader::pInstance();
	const AsyncLoader::Progress tell = [self = shared_from_this()](const std::shared_ptr<WebCall>& inCall, float inProgress, bool inComplete) {
		self->OnResourceLoaded(inCall, inProgress, inComplete);
	};
	if (IsBundle() && !mHash)
		mHash = ResourceManager::GetVersionAssetHash(mBundleName);
	loader.StartRoutine(mHash ? loader.LoadAssetBundle(location, tell, *mHash) : loader.Load(location, tell, mResourceType));
}

void Resource::OnResourceLoaded(const std::shared_ptr<WebCall>& inCall, float inProgress, bool inComplete)
{
	if (!inComplete)
	{
		const auto waiting = mAssets;
		if (!waiting.empty())
		{
			const Asset progress(mURL, AssetKind::Data, std::make_shared<LoadProgress>(inProgress, static_cast<uint64_t>(inCall->pBytes())));
			for (const AssetInfo& request : waiting)
				SendEvent(ResourceEvent::PROGRESS, request, progress);
		}
		return;
	}
	try
	{
		if (inCall->pFailed())
			throw std::runtime_error(inCall->pError());
		Take(inCall);
	}
	catch (const std::exception& error)
	{
		return Retry(error.what());
	}
	mStage = Stage::Arrived;
	mRetryCount = cRetries;
	ResourceManager::CheckAll();
}

void Resource::Take(const std::shared_ptr<WebCall>& inCall)
{
	if (IsBundle())
	{
		const std::string file = mIsAddress ? mBundleName : ResourceManager::ResolveVariantName(mURL);
		const std::string hash = !mIsAddress && ResourceManager::IsShippedWithApp(file) ? ResourceManager::GetBundledAssetHash(file) : mHash.value_or("");
		if (hash.size() == cHashLength && hash != Hashes::Hex(inCall->pDigest().empty() ? Hashes::Md5(inCall->pContent()) : inCall->pDigest()))
			throw std::runtime_error("its bytes aren't those of the version list");
		mBundle = Bundle::FromBytes(mIsAddress ? mBundleName : ResourceManager::ResolveVariantName(mURL), inCall->TakeContent());
		return;
	}
	mObject = inCall;												// its bytes can be asked for
	if (mResourceType == ResourceType::Texture)
		mContent = Texture::FromBytes(mURL, inCall->pContent());
	else if (mResourceType == ResourceType::AudioClip)
		mContent = Asset(mURL, AssetKind::Sound, SoundClip::Read(inCall->pContent()));
	else
		mContent = Asset(mURL, AssetKind::Text, std::make_shared<TextAsset>(inCall->pText()));
}

void Resource::Retry(const std::string& inReason)
{
	if (mURL.starts_with("http"))									// the damage would come back from there
		Guarded("Download cache", [&] { DownloadCache::Remove(mURL); });
	if (mRetryCount-- > 0)
	{
		KDebug::LogWarning("Warning! Failed to load " + mURL + ", Retrying", cTopic);
		mStage = Stage::Fresh;
		return Read();
	}
	Fail(inReason);
	ResourceManager::CheckAll();
}

/// Only pictures or sounds: what needs it comes without it, too.
static bool IsDecor(const std::string& inBundle)
{
	const auto& manifest = ResourceState::Get().mAssetBundleManifest;
	return manifest && std::ranges::find(manifest->_Decor, inBundle) != manifest->_Decor.end();
}

void Resource::Check()
{
	if (mStage != Stage::Arrived)
		return;
	const auto isMissing = [](const auto& d) { return d->mStage == Stage::Failed && !IsDecor(d->mBundleName); };
	const auto isThere = [](const auto& d) { return d->HasContent() || d->mStage == Stage::Failed; };
	if (const auto missing = std::find_if(mDependencies.begin(), mDependencies.end(), isMissing); missing != mDependencies.end())
		return Fail("it needs " + (*missing)->mURL);
	if (std::all_of(mDependencies.begin(), mDependencies.end(), isThere))
	{
		mStage = Stage::Loaded;
		Deliver();
	}
}

/// Callbacks may load, give back and kill, also what is delivered here.
Resource::AssetInfo Resource::TakeRequest()
{
	AssetInfo request = std::move(mAssets.front());
	mAssets.erase(mAssets.begin());
	return request;
}

/// Whoever only downloads these doesn't want them in memory.
static bool IsHeavy(ResourceType inType)
{
	return inType == ResourceType::AssetBundle || inType == ResourceType::AudioClip || inType == ResourceType::Video || inType == ResourceType::Pdf;
}

void Resource::Deliver()
{
	const auto self = shared_from_this();
	const bool wasLoaded = std::exchange(mWasLoaded, true);
	const bool isFetchedOnly = mDownloadOnly && !wasLoaded;
	while (!mAssets.empty())
	{
		const AssetInfo request = TakeRequest();
		mPaths[request._URL].mWasDelivered = true;
		if (!HasLeft(request) && !request._Event.pExpired())		// else nobody would give it back
			++mPaths[request._URL].mHolding;
		if (request._Type != ResourceType::NONE)
			SendEvent(ResourceEvent::COMPLETE, request, isFetchedOnly && IsHeavy(request._Type) ? Asset() : ObjectFor(request));
	}
	if (pRefCount() == 0)
		ResourceManager::FreeLater();
}

void Resource::Fail(const std::string& inReason)
{
	const auto self = shared_from_this();
	mStage = Stage::Failed;
	ResourceManager::Forget(*this);									// who asks again starts afresh
	EndRequests(inReason);
	Free(true);
}

void Resource::EndRequests(const std::string& inReason)
{
	const auto self = shared_from_this();
	for (size_t left = mAssets.size(); left > 0 && !mAssets.empty(); --left)
	{
		const AssetInfo request = TakeRequest();
		HasLeft(request);											// settles the count
		KDebug::LogError("Failed to load asset : " + mURL + ", Asset : " + request._URL + ", Error : " + inReason, cTopic);
		SendEvent(ResourceEvent::ERROR, request, {});
	}
	ResourceManager::FreeLater();
}

void Resource::SendEvent(ResourceEvent inEvent, const AssetInfo& inRequest, const Asset& inAsset) const
{
	const ResourceCallback& call = inRequest._Event;
	if (call.pExpired())
		return KDebug::LogWarning("Target object is null for : " + call.pName(), KDebug::Mask::WebService);
	if (inEvent != ResourceEvent::PROGRESS && KDebug::CanLog(cTopic))
		Log::Info("Sending " + EnumName(inEvent) + " event for " + mURL + " to " + call.pName());
	Guarded("Resource " + inRequest._URL, [&] { call(inEvent, inRequest._URL, inAsset); });
}

Asset Resource::ObjectFor(const AssetInfo& inRequest) const
{
	if (!mBundle)
		return mContent;
	return inRequest._Type == ResourceType::AssetBundle ? Asset(mBundleName, AssetKind::Data, mBundle) : mBundle->Find(ResourceManager::GetAssetName(inRequest._URL));
}

void Resource::KeepDependencies()
{
	for (const auto& dependency : mDependencies)
		++dependency->mKept;
}

void Resource::ReleaseData()
{
	if (mBundle)
		std::exchange(mBundle, nullptr)->Unload(false);
}

void Resource::Free(bool inWithLoadedObjects)
{
	KDebug::Log("Resetting Resource " + mURL, cTopic);
	mStage = Stage::Failed;
	if (mBundle)
		std::exchange(mBundle, nullptr)->Unload(inWithLoadedObjects);
	mDependencies.clear();
	mObject = nullptr;
	mContent = nullptr;
}
