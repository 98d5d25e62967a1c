#pragma once

#include "platform/scene/Component.h"

/// Shares a text through the phone's own choice of apps.
class Shareit : public Component
{
public:
	enum class ShareResult { Unknown, Shared, NotShared };

	void ShareTest()												{ ShareToApps("Tandrel", "Testing share"); }
	void ShareToApps(const std::string& inTitle, const std::string& inMsg);

	DESCRIBE(Shareit, METHOD(ShareTest))

private:
	static void OnShareResultCallback(ShareResult inResult, const std::string& inShareTarget);
};
