#pragma once

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/data/Xml.h"

#include <functional>

/// Loads a text file and hands over the record in it. A damaged file is fetched anew, for the stored copy may be broken. After
/// the last try, as for a missing file, there is one error line and nothing else.
template <class T>
void LoadXml(Component& inOwner, const std::string& inPath, std::function<void(T)> inTake, const std::string& inRoot = {}, int inTries = 3)
{
	ResourceManager::Load(inPath, {inOwner, [=, owner = Ref<Component>(inOwner)](ResourceEvent inEvent, const std::string&, const Asset& inText) {
		const TextAsset* text = inEvent == ResourceEvent::COMPLETE && inText ? inText.As<TextAsset>() : nullptr;
		if (!text)
			return;
		std::optional<T> record;
		try
		{
			record = Xml::Read<T>(text->mText, inRoot, inPath);
		}
		catch (const std::exception& error)
		{
			ResourceManager::RemoveFromCache(inPath);
			ResourceManager::Unload(inPath);
			if (inTries == 1)
				return TDDebug::LogError("Failed to load : " + inPath + "\n" + error.what());
			owner->CallLater(0.0f, {*owner, [=] { LoadXml<T>(*owner, inPath, inTake, inRoot, inTries - 1); }});
			return;
		}
		inTake(std::move(*record));
	}}, ResourceType::Text);
}
