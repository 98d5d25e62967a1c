#pragma once

/// Points that come with purchases for real money. They lift the player from one tier of the VIP system to the next, and each
/// 100 of them bring gems by his tier.
namespace VipPoints
{
	void	Add(int inPoints);										// stored by the next `UserData::Save`
	int		Tier();													// counted from 1; 0 below the first one
}
