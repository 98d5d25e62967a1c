#include "platform/core/Ref.h"

#include <cstdlib>
#include <string>
#include <vector>

static ObjectTable::Slot sFirstSlot{0, nullptr};
ObjectTable::Slot* ObjectTable::sSlots = &sFirstSlot;

namespace
{
	struct FreeSlots
	{
		uint32_t mUsed = 1;
		uint32_t mRoom = 1;
		std::vector<uint32_t> mFree;
	};

	FreeSlots& Slots()
	{
		static FreeSlots& slots = *new FreeSlots;					// outlives all static references
		return slots;
	}

	uint32_t TakeSlot()
	{
		FreeSlots& slots = Slots();
		if (!slots.mFree.empty())
		{
			const uint32_t slot = slots.mFree.back();
			slots.mFree.pop_back();
			return slot;
		}
		if (slots.mUsed == slots.mRoom)
		{
			const uint32_t room = std::max(slots.mRoom * 2, 4096u);
			auto* larger = static_cast<ObjectTable::Slot*>(std::malloc(sizeof(ObjectTable::Slot) * room));
			if (!larger)
				throw std::bad_alloc();
			std::copy(ObjectTable::sSlots, ObjectTable::sSlots + slots.mUsed, larger);
			std::fill(larger + slots.mUsed, larger + room, ObjectTable::Slot{1, nullptr});
			if (ObjectTable::sSlots != &sFirstSlot)
				std::free(ObjectTable::sSlots);
			ObjectTable::sSlots = larger;
			slots.mRoom = room;
		}
		return slots.mUsed++;
	}
}

Tracked::Tracked()
{
	const uint32_t slot = TakeSlot();
	ObjectTable::sSlots[slot].mObject = this;
	mTrackId = static_cast<uint64_t>(ObjectTable::sSlots[slot].mGeneration) << 32 | slot;
}

Tracked::~Tracked()
{
	Expire();
}

void Tracked::Expire()
{
	const auto slot = static_cast<uint32_t>(mTrackId);
	if (!ObjectTable::Find(mTrackId))
		return;
	ObjectTable::sSlots[slot].mObject = nullptr;
	if (++ObjectTable::sSlots[slot].mGeneration != 0)				// a slot that has served four billion times is retired
		Slots().mFree.push_back(slot);
}

AbsentReference::AbsentReference(std::string_view inTypeName)
	: std::runtime_error("used an absent reference to " + std::string(inTypeName))
{
}
