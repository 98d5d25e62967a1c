#pragma once

#include "platform/data/Preferences.h"
#include "platform/data/Xml.h"

/// Records among the preferences, as XML.
namespace StateStorage
{
	std::string	GetData(const std::string& inKey);					// the stored text, or empty
	/// Says that a stored text is damaged, and deletes it.
	void		DropDamaged(const std::string& inKey, const std::string& inReason);

	/// A new record when there is none that can be read.
	template <class T>
	T LoadData(const std::string& inKey)
	{
		if (!Preferences::Has(inKey))
			return {};
		try
		{
			return Xml::Read<T>(GetData(inKey));
		}
		catch (const std::exception& error)
		{
			DropDamaged(inKey, error.what());
			return {};
		}
	}
}
