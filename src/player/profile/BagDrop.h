#pragma once

#include "platform/core/Describe.h"

#include <string>
#include <vector>

/// Which reward bags come after matches against others and after levels. Lookups give none when there is no such entry.
struct BagDrop
{
	struct Multiplayer
	{
		/// What a tier of a game can bring.
		struct Drop
		{
			struct Bag
			{
				std::string ID;
				int Cost = 0;										// of opening it at once
				int Probability = 0;								// percent
				float CoolDownSec = 0.0f;							// until it may be opened
				int CostDropPerHour = 0;

				Bag			Clone() const							{ return *this; }
				std::string	ToString() const;

				DESCRIBE(Bag, ID, Cost, Probability, CoolDownSec, CostDropPerHour)
			};

			const Bag*	GetBag(const std::string& inID) const;
			const Bag*	GetBagByChance() const;						// none when the probabilities leave a gap
			std::string	ToString() const;

			int Tier = -1;
			std::vector<Bag> Bags;

			DESCRIBE(Drop, Tier, FLAT(Bags, "Bag"))
		};

		struct Game
		{
			const Drop* GetDrop(int inTier) const;

			std::string GameID;
			std::vector<Drop> Drops;

			DESCRIBE(Game, GameID, FLAT(Drops, "Drop"))
		};

		const Game* GetGame(const std::string& inGameID) const;

		std::vector<Game> Games;

		DESCRIBE(Multiplayer, FLAT(Games, "Game"))
	};

	struct DropBase
	{
		std::string RewardBagID;

		DESCRIBE(DropBase, NAMED(RewardBagID, "BagID"))
	};

	/// Bags for single levels.
	struct Saga
	{
		struct Drop : DropBase
		{
			int LevelNo = -1;

			DESCRIBE(Drop, BASE(DropBase), LevelNo)
		};

		const std::string* GetBagFor(int inLevelNo) const;			// its id

		std::vector<Drop> Drops;

		DESCRIBE(Saga, FLAT(Drops, "Drop"))
	};

	Multiplayer mMultiplayer;
	Saga mSaga;

	DESCRIBE(BagDrop, NAMED(mMultiplayer, "Multiplayer"), NAMED(mSaga, "Saga"))
};

/// The file of it, `Xml::Read<XMLBagDrop>(text, "BagDrops")`.
struct XMLBagDrop
{
	BagDrop mBagDrop;

	DESCRIBE(XMLBagDrop, NAMED(mBagDrop, "BagDrop"))
};
