#pragma once

#include "platform/data/Preferences.h"
#include "platform/data/Xml.h"

/// Records among the preferences, as XML.
namespace StateStorage
{
	std::string	GetData(const std::string& inKey);					// the stored text, or empty
	void		ClearData(const std::string& inKey);				// at once
	void		SaveData();											// stores what was set
	void		CommitData();

	void		SaveText(const std::string& inKey, const std::string& inXml, bool inSave);
	/// Says that a stored text is damaged, and deletes it.
	void		DropDamaged(const std::string& inKey, const std::string& inReason);

	/// `inSave`: at once, not with the next save of anything.
	template <class T>
	void SaveData(const std::string& inKey, const T& inSource, bool inSave)		{ SaveText(inKey, Xml::Write(inSource), inSave); }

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
