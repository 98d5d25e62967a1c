#pragma once

#include "platform/scene/Component.h"

/// Frees what nobody uses when the device runs out of memory.
class MemoryManager : public Component
{
public:
	void ReceivedMemoryWarning(const std::string& inText);

	DESCRIBE(MemoryManager, METHOD(ReceivedMemoryWarning))

protected:
	void Created() override;
	void Frame() override;

private:
	float mUnloadWaitTime = 0.0f;									// seconds; above 0 it has just been done
};
