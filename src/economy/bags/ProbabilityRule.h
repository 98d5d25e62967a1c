#pragma once

#include "economy/bags/BagRewards.h"

#include <optional>

/// How the contents of a reward bag are rolled.
struct ProbabilityRule
{
	static constexpr int cGuaranteed = -1;							// in place of a percentage

	struct Rule
	{
		/// The bags that the rule knows.
		struct Declaration
		{
			struct Bag
			{
				const std::string& GetName() const					{ return Name.empty() ? ID : Name; }

				std::string ID, Name;
				int MinQuantity = 0, MaxQuantity = 0, Cost = 0;

				DESCRIBE(Bag, ID, Name, MinQuantity, MaxQuantity, Cost)
			};

			Bag GetBag(const std::string& inBagID) const;			// an empty one, with an error line, when there is none

			std::vector<Bag> Bags;

			DESCRIBE(Declaration, FLAT(Bags, "Bag"))
		};

		struct TypeProbability
		{
			struct ItemType
			{
				using Type = RewardBags::Rewards::Item::Type;
				struct ProbableQuantity
				{
					std::string ToString() const;

					int Quantity = 0;
					int Probabilty = cGuaranteed;					// percent, or a fixed quantity

					DESCRIBE(ProbableQuantity, Quantity, Probabilty)
				};

				/// One of the fixed quantities if there are any; -1 when the probabilities leave a gap.
				int			GetQuantityByChance() const;
				std::string	ToString() const;
				std::string	ToStringFull() const;

				std::string BagID;
				Type mType{};
				int Probabilty = 0;									// percent, or guaranteed
				std::vector<ProbableQuantity> QuantityProbability;
				int BorrowThreshold = 0;

				DESCRIBE(ItemType, BagID, NAMED(mType, "Type"), Probabilty, FLAT(QuantityProbability), BorrowThreshold)
			};
			using ItemTypes = std::vector<ItemType>;

			// They throw when the bag has no item types.
			ItemTypes	GetItemTypesInBag(const std::string& inBagID) const;
			ItemTypes	GetGuarantiedItemTypes(const std::string& inBagID) const;
			/// None, with an error line, when the probabilities leave a gap.
			std::optional<ItemType> GetItemTypeByChance(const std::string& inBagID) const;

			ItemTypes mItemTypes;

			DESCRIBE(TypeProbability, FLAT(mItemTypes, "ItemType"))
		};

		std::string Key;
		Declaration mDeclaration;
		TypeProbability mTypeProbability;

		DESCRIBE(Rule, Key, NAMED(mDeclaration, "Declaration"), NAMED(mTypeProbability, "TypeProbability"))
	};

	const Rule* Get(const std::string& inKey) const;				// none, with an error line, when there is no such rule

	static void Log(const std::string& inMessage, TDDebug::Mask inMask)			{ TDDebug::Log(" BagProbability: " + inMessage, inMask); }
	static void LogError(const std::string& inMessage, TDDebug::Mask inMask)	{ TDDebug::LogError(" BagProbability: " + inMessage, inMask); }

	std::vector<Rule> Rules;

	DESCRIBE(ProbabilityRule, FLAT(Rules, "Rule"))
};

/// The file of it, `Xml::Read<XMLBagRules>(text, "BagRuleSet")`.
struct XMLBagRules
{
	ProbabilityRule ProbabilityRules;

	DESCRIBE(XMLBagRules, ProbabilityRules)
};
