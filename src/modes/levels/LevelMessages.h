#pragma once

#include <string>

class Label;

/// Message boxes of the level mode's screens.
namespace LevelMessages
{
	void ShowNoAds();												// no video is ready
	/// Whether there is a network; says so if not.
	bool CheckNetwork();
	/// One of the texts "fact1", "fact2" …, not the one that stands there. The common table says how many there are.
	void ShowFact(Label& inLabel, const std::string& inFact, const char* inCount);
}
