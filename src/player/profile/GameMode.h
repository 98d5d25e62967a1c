#pragma once

#include "player/profile/BagDrop.h"
#include "player/profile/UserData.h"

/// What the player has reached in one mode, by tier.
struct UserData::GameMode
{
	struct Tier
	{
		using Bag = BagDrop::Multiplayer::Drop::Bag;

		Tier() = default;
		explicit Tier(int inTier) : _mTierNo(inTier)				{ }

		void	AddWins(int inCount);								// as matches, too
		void	AddLose(int inCount);
		void	AddTotalMatches(int inCount)						{ _mTotalMatches += inCount; }
		void	AddMatchesCompleated(int inCount)					{ _mTotalMatchesCompleated += inCount; }
		void	AddMedals(int inMedals)								{ _mMedalsWon += inMedals; }
		void	ResetMedals()										{ _mMedalsWon = 0; _Bag.reset(); }
		void	SetBag(Bag inBag)									{ _Bag = std::move(inBag); }
		Tier	Clone() const										{ return *this; }

		int		TierNo() const										{ return _mTierNo; }
		int		TotalWins() const									{ return _mWins; }
		int		TotalLoses() const									{ return _mTotalMatches - _mWins; }
		int		TotalMatches() const								{ return _mTotalMatches; }
		int		TotalCompleated() const								{ return _mTotalMatchesCompleated; }
		int		MedalsWon() const									{ return _mMedalsWon; }
		const std::optional<Bag>& pBag() const						{ return _Bag; }			// earned in the tier

		int _mTierNo = 0, _mTotalMatches = 0, _mTotalMatchesCompleated = 0, _mWins = 0, _mMedalsWon = 0;
		std::optional<Bag> _Bag;

		DESCRIBE(Tier, _mTierNo, _mTotalMatches, _mTotalMatchesCompleated, _mWins, _mMedalsWon, _Bag, GETTER("TierNo", TierNo), GETTER("TotalWins", TotalWins),
			GETTER("TotalLoses", TotalLoses), GETTER("TotalMatches", TotalMatches), GETTER("TotalCompleated", TotalCompleated), GETTER("MedalsWon", MedalsWon),
			GETTER("pBag", pBag))
	};

	Tier&		GetTierInfo(int inTier);							// made when there is none; until the next call
	GameMode	Clone() const										{ return *this; }

	std::vector<Tier> _Tiers;

	DESCRIBE(GameMode, _Tiers)
};
