#include "player/profile/BagDrop.h"

#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "player/profile/Chance.h"

using Drop = BagDrop::Multiplayer::Drop;

const BagDrop::Multiplayer::Game* BagDrop::Multiplayer::GetGame(const std::string& inGameID) const	{ return Chance::First(Games, &Game::GameID, inGameID); }
const Drop*		 BagDrop::Multiplayer::Game::GetDrop(int inTier) const								{ return Chance::First(Drops, &Drop::Tier, inTier); }
const Drop::Bag* Drop::GetBag(const std::string& inID) const										{ return Chance::First(Bags, &Bag::ID, inID); }

const Drop::Bag* Drop::GetBagByChance() const
{
	if (Bags.size() == 1)
		return &Bags.front();
	int sum = 0;
	for (const Bag& bag : Bags)
		sum += bag.Probability;
	if (sum != 100)
		Log::Error("Multiplayer Drop: Check xml, total probability not matching to 100: \n\t\t" + ToString());
	return Chance::Choose(Bags, &Bag::Probability, Chance::Roll());
}

std::string Drop::ToString() const
{
	std::vector<std::string> bags;
	for (const Bag& bag : Bags)
		bags.push_back(bag.ToString());
	return "Tier: " + std::to_string(Tier) + "\n\t\t" + Join(bags, "\n\t\t");
}

std::string Drop::Bag::ToString() const
{
	return Format("ID: {0},\tCost: {1},\tProbility: {2},\tCoolDown: {3} Sec ", ID, Cost, Probability, CoolDownSec);
}

const std::string* BagDrop::Saga::GetBagFor(int inLevelNo) const
{
	const Drop* drop = Chance::First(Drops, &Drop::LevelNo, inLevelNo);
	return drop ? &drop->RewardBagID : nullptr;
}
