#pragma once

#include "platform/ui/Label.h"

/// Something that friends send each other. Nothing sends gifts yet.
struct GiftsData
{
	enum class GiftRequestType { None, Sent, Requested };
	static constexpr const char* Energy = "ENERGY";					// for `Data`
	static constexpr const char* Cash = "CASH";

	std::string SenderUUID, SenderName, Data, ID;
	std::vector<std::string> Receivers;
	GiftRequestType RequestType{};
	Date Time;

	DESCRIBE(GiftsData, SenderUUID, SenderName, Data, ID, Receivers, RequestType, Time)
};

/// Leads to the gifts. There are none to count.
class GiftButton : public Component
{
public:
	DESCRIBE(GiftButton, Count, Shine)

protected:
	void Enabled() override;

private:
	Ref<Label> Count;												// on an object that shows it
	Ref<SceneObject> Shine;
};
