#include "player/configuration/Catalog.h"

template <class T>
static T Property(const Catalog& inCatalog, const std::string& inKey, const T& inDefault, T (*inRead)(const Value&))
{
	const auto found = inCatalog.properties.find(inKey);
	return found == inCatalog.properties.end() ? inDefault : inRead(found->second);
}

std::string Catalog::GetStringProperty(const std::string& inKey, const std::string& inDefault) const
{
	return Property<std::string>(*this, inKey, inDefault, [](const Value& inValue) { return inValue.AsText(); });
}

int Catalog::GetIntProperty(const std::string& inKey, int inDefault) const
{
	return Property<int>(*this, inKey, inDefault, [](const Value& inValue) { return static_cast<int>(inValue.AsWhole()); });
}

double Catalog::GetDoubleProperty(const std::string& inKey, double inDefault) const
{
	return Property<double>(*this, inKey, inDefault, [](const Value& inValue) { return inValue.AsDouble(); });
}

bool Catalog::GetBoolProperty(const std::string& inKey, bool inDefault) const
{
	return Property<bool>(*this, inKey, inDefault, [](const Value& inValue) { return inValue.AsBool(); });
}

int Catalog::GetItemUpgradeValueBasedOnRarityAndLevel(Rarity inRarity, int inLevel) const
{
	const auto values = ballXPUpgradeData.find(inLevel);
	if (values == ballXPUpgradeData.end())
		return -1;
	switch (inRarity)
	{
		case Rarity::Common:	return values->second.Common;
		case Rarity::Rare:		return values->second.Rare;
		case Rarity::Epic:		return values->second.Epic;
		default:				return -1;
	}
}
