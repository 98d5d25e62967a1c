#pragma once

/// The providers of adverts.
class TDAdManager
{
public:
	static const char* pVideoRewardsText()							{ return "thanks_for_watching"; }		// key
};
