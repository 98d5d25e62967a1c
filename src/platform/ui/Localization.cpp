#include "platform/ui/Localization.h"

#include "platform/core/Service.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Label.h"

REGISTER(LocalizedLabel)

namespace
{
	struct LocalizationState
	{
		std::function<std::string(const std::string&)> mSource;
		std::string mLanguage = "English";
		Event<> mOnChanged;
		bool mTextsChanged = false;
		std::vector<Ref<Component>> mToTell;						// those on hidden objects wait here
	};

	LocalizationState& Now()
	{
		return State<LocalizationState>();
	}
}

std::string Localization::Text(const std::string& inKey)
{
	const std::string text = Now().mSource ? Now().mSource(inKey) : std::string();
	return text.empty() ? inKey : text;
}

void Localization::pText(std::function<std::string(const std::string&)> inSource)
{
	Now().mSource = std::move(inSource);
	Now().mTextsChanged = true;
}

const std::string& Localization::pLanguage()	{ return Now().mLanguage; }
Event<>& Localization::OnChanged()				{ return Now().mOnChanged; }

void Localization::pLanguage(std::string inName)
{
	if (inName == Now().mLanguage)
		return;
	Now().mLanguage = std::move(inName);
	Refresh();
}

void Localization::Refresh()
{
	Now().mTextsChanged = true;
	Now().mOnChanged();
}

void Localization::TellComponents()
{
	LocalizationState& state = Now();
	if (std::exchange(state.mTextsChanged, false))
	{
		state.mToTell.clear();
		for (Component* component : Scenes::Components())
			if (Hooks::Has(*component, Hook::OnLocalize))
				state.mToTell.push_back(component);
	}
	if (state.mToTell.empty())
		return;
	for (const Ref<Component>& component : std::exchange(state.mToTell, {}))
	{
		if (!component)
			continue;
		if (component->pObject().pActiveInTree())
			Guarded("Localization", [&] { Hooks::OnLocalize(*component); });
		else
			state.mToTell.push_back(component);
	}
}

void LocalizedLabel::Write()
{
	const Ref<Label> label = Get<Label>();
	if (!label)
		return;
	if (_Key.empty())
		_Key = label->pText();
	label->pText(Localization::Text(_Key));
}
