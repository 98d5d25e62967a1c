#pragma once

#include "platform/core/Callback.h"

/// Offers to sign in to the social network. There is none to sign in to yet, so the answer is no.
class FacebookConnectPanel
{
public:
	static void Show(const Callback<>& inYes, const Callback<>& inNo)	{ inNo(); }
};
