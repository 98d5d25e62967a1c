#include "framework/assets/AsyncLoader.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/KDebug.h"
#include "framework/util/FileUtilities.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Text.h"
#include "platform/data/DownloadCache.h"
#include "platform/data/Preferences.h"
#include "platform/device/RemoteSettings.h"

REGISTER(AsyncLoader)

namespace
{
	struct Loader
	{
		Ref<AsyncLoader> mInstance;
		Event<const AssetOf<Manifest>&> OnManifest;
		Event<const VersionList*> OnVersionList;
		std::string VersionListHash;
	};

	constexpr auto cTopic = KDebug::Mask::Resources;

	void Tell(const std::string& inText)
	{
		if (KDebug::CanLog(cTopic))
			Log::Info(inText);
	}

	WebOptions TimeOut(const char* inSetting)						// seconds
	{
		return {.mTimeOut = static_cast<float>(RemoteSettings::Get(inSetting, 20))};
	}

	Routine Wait(std::shared_ptr<WebCall> inCall, AsyncLoader::Progress inTell)
	{
		for (; !inCall->pDone(); co_await NextFrame{})
			inTell(inCall, inCall->pProgress(), false);
		inTell(inCall, 1.0f, true);
	}
}

AsyncLoader& AsyncLoader::pInstance()
{
	Loader& loader = State<Loader>();
	if (!loader.mInstance)
		SceneObject::Create("AsyncLoader").Add<AsyncLoader>();
	return *loader.mInstance;
}

void AsyncLoader::Created()
{
	Loader& loader = State<Loader>();
	if (loader.mInstance)
	{
		KDebug::LogError("Duplicate instance found, deleting it : " + pObject().pName());
		return pObject().Destroy();
	}
	loader.mInstance = *this;
	pObject().pStatic(true);
	pObject().pPersistent(true);
}

Routine AsyncLoader::LoadAssetBundle(std::string inAddress, Progress inCall, std::string inHash)
{
	if (KDebug::CanLog(cTopic))
		Log::Info(Format("Loading file {0}, Hash {1}, IsCached {2}", inAddress, inHash, DownloadCache::Has(inAddress, inHash)));
	co_await Wait(WebCall::GetBundle(inAddress, inHash), inCall);
	Tell("Completed : " + inAddress + ", Calling callback");
}

Routine AsyncLoader::Load(std::string inAddress, Progress inCall, ResourceType inType)
{
	// Pictures come from addresses that players and servers choose.
	const bool isOutside = inType == ResourceType::Texture && inAddress.starts_with("http");
	return Wait(WebCall::Get(std::move(inAddress), {.mIsOutside = isOutside}), std::move(inCall));
}

void AsyncLoader::LoadManifest()
{
	const std::string address = PlatformUtilities::GetPlatformAssetPath(true) + "/" + PlatformUtilities::GetAssetFolderPath();
	KDebug::Log("Loading manifest from : " + address, cTopic);
	pInstance().StartRoutine(ReadManifest(address));
}

Routine AsyncLoader::ReadManifest(std::string inAddress)
{
	const std::shared_ptr<WebCall> call = WebCall::Get(inAddress, TimeOut("ManifestTimeOut"));
	co_await call;

	AssetOf<Manifest> manifest;
	try
	{
		if (call->pFailed())
			throw std::runtime_error(call->pError());
		const auto bundle = Bundle::FromBytes(PlatformUtilities::GetAssetFolderPath(), call->pContent());
		for (const Asset& asset : bundle->All(AssetKind::Data))
			if (asset.As<Manifest>())
				manifest = asset;
		bundle->Unload(false);
		KDebug::Log("Manifest loaded, loading shipped asset details next", cTopic);
	}
	catch (const std::exception& error)
	{
		KDebug::LogError("Failed to load manifest : " + inAddress + ", Error : " + error.what(), cTopic);
	}
	OnManifestLoadedEvent()(manifest);
}

void AsyncLoader::LoadVersionList()
{
	const std::string file = ResourceManager::mAssetVersionListFileName;
	if (Preferences::Has(file))
	{
		const auto stored = FromJson<VersionList>(Preferences::Text(file));
		KDebug::Log("Loading version_list.xml from : " + file, cTopic);
		if (!stored)
		{
			Preferences::Delete(file);
			Log::Error("The stored version list is damaged and was deleted; the shipped one is loaded instead");
		}
		return OnVersionListLoadedEvent()(stored ? &*stored : nullptr);
	}
	const std::string address = PlatformUtilities::GetPlatformAssetPath(true) + "/" + file;
	KDebug::Log("Loading version_list.xml from : " + address, cTopic);
	pInstance().StartRoutine(ReadVersionList(address));
}

/// A list that can't be read counts as empty: everything is shipped, and the game goes on with that.
Routine AsyncLoader::ReadVersionList(std::string inAddress)
{
	const std::shared_ptr<WebCall> call = WebCall::Get(inAddress, TimeOut("VersionListTimeOut"));
	co_await call;

	std::optional<VersionList> versions;
	if (!call->pFailed())
		versions = FromJson<VersionList>(call->pText());
	if (versions)
	{
		KDebug::Log("VersionList loaded successfully", cTopic);
		Tell("Version List \n" + call->pText());
	}
	else
		KDebug::LogError("Failed to load " + inAddress + ", Just setting empty data", cTopic);
	const VersionList list = versions.value_or(VersionList());
	OnVersionListLoadedEvent()(&list);
}

Event<const AssetOf<Manifest>&>&	AsyncLoader::OnManifestLoadedEvent()		{ return State<Loader>().OnManifest; }
Event<const VersionList*>&			AsyncLoader::OnVersionListLoadedEvent()		{ return State<Loader>().OnVersionList; }
std::string&						AsyncLoader::VersionListHash()				{ return State<Loader>().VersionListHash; }
