#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CurrencyType.h"
#include "player/configuration/records/Rarity.h"

#include <string>
#include <vector>

/// Something that a player can own, as the catalogue lists it: clothing, skins, faces, balls and packs of them.
struct GameItem
{
	enum class ItemType
	{
		Avatar, SkinType, Head, Hair, Helmet, Body, Ball, Eyewear, FacialHair, Hoodie, FullSleeve, TankTop, HalfSleeve, TShirt, Shorts, Pants, Socks, Shoes,
		TattooRightArm, TattooLeftArm, TattooRightLeg, TattooLeftLeg, TattooFace, Audibles, Face, None
	};
	enum class Slot { Eyewear, Headgear, FacialHair, Skin, Torso, Legs, Socks, Shoes, Tattoo, Face, None };		// of the figure
	enum class Subcategory
	{
		Hair, Hat, Headband, FacialHair, Eyewear, SkinType, HeadShape, TShirt, JerseySS, JerseyLS, Hoodie, Shorts, Pants, Face, LeftArm, RightArm, LeftLeg, RightLeg, None
	};
	enum class AbilityType { None, EagleEye, Freeze, Slow, Ghost, MultiBall, MirrorImage, AeroDynamic, Banana, Teleport, NegateWindEffect, Golden };
	enum class Stats { Speed, Curve, Accuracy };

	struct ItemLevel
	{
		ItemLevel() = default;
		ItemLevel(double inSpeed, double inCurve, double inAccuracy) : speed(static_cast<float>(inSpeed)), curve(static_cast<float>(inCurve)), accuracy(static_cast<float>(inAccuracy)) { }

		float speed = 0.0f, curve = 0.0f, accuracy = 0.0f;			// 0 to 100
		DESCRIBE(ItemLevel, speed, curve, accuracy)
	};

	/// Prices for so many rounds.
	struct CostDetails
	{
		struct Details
		{
			int _Rounds = 0;
			CurrencyType _CurrencyType{};
			int _Cost = 0;
			DESCRIBE(Details, _Rounds, _CurrencyType, _Cost)
		};
		std::vector<Details> _Details;
		DESCRIBE(CostDetails, _Details)
	};

	std::string _id;
	ItemType type{};
	Slot slot{};
	Subcategory subcategory{};
	Rarity rarity{};
	std::vector<std::string> tags;
	std::string displayName;
	std::string description;										// a key of the localisation
	std::string previewImgId;										// path of the picture
	std::string maleAssetId, femaleAssetId;							// paths
	std::string upgradePath;										// a ball's, in the catalogue's `upgradePaths`
	int powerBand = 0;
	int minTier = 0;												// the lowest arena with the item
	AbilityType abilityType{};										// a ball's power
	std::vector<ItemLevel> levels;									// a ball's, from level 1
	int stadiumTierUnlock = 0;
	std::string packId;												// the costume to which it belongs
	int unlockAbilityLevel = 0;										// from which the ball has its power
	Stats primaryStat{};											// a ball's
	std::string packImageIcon;										// path of the costume's picture
	double itemValue = 0.0;

	DESCRIBE(GameItem, _id, AS_NAME(type), AS_NAME(slot), AS_NAME(subcategory), AS_NAME(rarity), tags, displayName, description, previewImgId, maleAssetId, femaleAssetId,
		upgradePath, powerBand, minTier, AS_NAME(abilityType), levels, stadiumTierUnlock, packId, unlockAbilityLevel, primaryStat, packImageIcon, itemValue)
};
