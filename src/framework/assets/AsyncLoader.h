#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/data/Manifest.h"
#include "platform/net/WebCall.h"
#include "platform/scene/Component.h"

/// Runs all downloads, whatever happens to scenes. What it reads are mostly local files.
class AsyncLoader : public Component
{
public:
	/// The request, how far it is (0 to 1), and whether it has ended.
	using Progress = std::function<void(const std::shared_ptr<WebCall>&, float, bool)>;

	static void				Init()									{ pInstance(); }
	static AsyncLoader&		pInstance();							// made on first use

	Routine					LoadAssetBundle(std::string inAddress, Progress inCall, std::string inHash);
	Routine					Load(std::string inAddress, Progress inCall, ResourceType inType);

	// The lists of what there is. Their events come later, or inside the call when a list is stored in the preferences.
	static void				LoadManifest();
	static void				LoadVersionList();
	static Event<const AssetOf<Manifest>&>& OnManifestLoadedEvent();			// none when there is no manifest
	static Event<const VersionList*>& OnVersionListLoadedEvent();				// none when it must be asked for again

	static std::string&		VersionListHash();						// as the remote settings say; nobody compares it

	DESCRIBE(AsyncLoader)

protected:
	void Created() override;

private:
	static Routine ReadManifest(std::string inAddress);
	static Routine ReadVersionList(std::string inAddress);
};
