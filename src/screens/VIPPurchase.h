#pragma once

/// What the steps of the VIP system bring. There is no layout yet.
class VIPPurchase
{
public:
	static void ShowUi()											{ }
};
