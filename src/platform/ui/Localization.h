#pragma once

#include "platform/scene/Component.h"

#include <functional>

class Label;

/// Texts by key, in the player's language.
namespace Localization
{
	/// A missing text gives the key.
	std::string		Text(const std::string& inKey);
	/// Where the texts come from: empty for a key that isn't there. Set by the game.
	void			pText(std::function<std::string(const std::string& inKey)> inSource);

	/// Display name, "English". A change raises the event, then calls `OnLocalize` on all components before the next
	/// drawing; on hidden ones when they are next active.
	const std::string& pLanguage();
	void			pLanguage(std::string inName);
	Event<>&		OnChanged();
	/// The same for texts that have changed, such as a table that was loaded.
	void			Refresh();

	void			TellComponents();								// for this folder: before layout and drawing
}

/// Writes the text of a key into the label of its object, again in each language.
class LocalizedLabel : public Component
{
public:
	const std::string& pKey() const									{ return _Key; }
	void			pKey(std::string inKey)							{ _Key = std::move(inKey); Write(); }

protected:
	void			Created() override								{ Write(); }
	void			OnLocalize() override							{ Write(); }

private:
	void			Write();

	std::string _Key;												// empty: the label's own text at the start

	DESCRIBE(LocalizedLabel, _Key)
};
