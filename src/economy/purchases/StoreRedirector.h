#pragma once

/// Leads to the game's page in the platform's store, as the product settings name it.
class StoreRedirector
{
public:
	static void RedirectUserToRespectedStore();
};
