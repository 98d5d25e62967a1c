#include "player/levels/SwazzleData.h"

REGISTER(SwazzleRewardData)
REGISTER(SwazzleBallData)
REGISTER(SwazzleCostumeData)

int SwazzleRewardData::CurrencyOf(int inLevel) const
{
	if (_Rewards.empty() || inLevel < 1)
		return 0;
	return _Rewards[std::min(static_cast<size_t>(inLevel), _Rewards.size()) - 1]._CurrencyToReward;
}

const StrikoraCostumeData* SwazzleCostumeData::Find(std::string_view inName) const
{
	const auto found = std::ranges::find(_Costumes, inName, &StrikoraCostumeData::_CostumeName);
	return found == _Costumes.end() ? nullptr : &*found;
}
