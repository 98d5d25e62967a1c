#include "devtools/DebugConsole.h"

#include "devtools/UiConsole.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/records/Rewards.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(DebugConsole)

void DebugConsole::Tell(const std::string& inText)
{
	UiConsole::WriteLine(inText);
	Log::Error(inText);
}

bool DebugConsole::OnExecute(const Words& inArgs, const std::string&)
{
	const std::string& name = inArgs.front();
	for (const auto* commands : {&cDeviceCommands, &cLogCommands, &cGameCommands})
		for (const DebugCommand& command : *commands)
			if ((command.mAnyCase ? EqualsIgnoringCase(name, command.mName) : name == command.mName) && inArgs.size() >= command.mLeastWords)
			{
				command.mRun(*this, inArgs);
				return true;
			}

	if (name.find("hide") != std::string::npos)						// "hide*Some Object": names may hold blanks
	{
		const std::vector<std::string> parts = Split(Join(inArgs, " "), "*");
		if (parts.size() < 2)
		{
			Refuse(inArgs);
			return true;
		}
		Log::Error(parts[1] + "  " + parts[0]);
		if (parts[0] == "hide")
			HideForAWhile(parts[1]);
	}
	else if (!FindTexture(name))
		Refuse(inArgs);
	return true;
}

void DebugConsole::HideForAWhile(const std::string& inName)
{
	const Ref<SceneObject> object = Scenes::Find(inName);
	if (!object)
		return Log::Error("No objects found");
	object->pActive(false);
	Log::Error("Hiding : " + object->pName());
	StartRoutine(show(object));
}

Routine DebugConsole::show(Ref<SceneObject> inObject)
{
	co_await Seconds{5.0f};
	if (inObject)
		inObject->pActive(true);
}

bool DebugConsole::FindTexture(const std::string& inName)
{
	bool isShown = false;
	for (const Ref<TextureWidget>& widget : Scenes::All<TextureWidget>())
		if (widget->pTexture() && widget->pTexture()->pName() == inName)
			for (Ref<SceneObject> object = widget->pObject(); object; object = object->pParent())
			{
				Log::Error(object->pName());
				isShown = true;
			}
	return isShown;
}

void DebugConsole::OnResultRecieved(const Rewards& inRewards)
{
	TDDebug::LogError("Restart game now to see effect");
	UserData::mPlayer().SetRewardSlots(inRewards.rewardSlots.value_or(OrderedMap<std::string, PVPRewards>()));
	if (UserData* profile = UserData::pInstance())
		profile->AddRewards(inRewards, true);
}

void DebugConsole::OnCacheCLearedEvent(WebServiceEvent inEvent, const std::string& inData)
{
	Tell(EnumName(inEvent) + " : " + inData);
}
