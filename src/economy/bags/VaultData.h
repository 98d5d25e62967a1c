#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Event.h"

#include <memory>
#include <string>

/// A film in the vault, which may still be locked.
struct VaultData
{
	virtual ~VaultData() = default;

	template <class T>
	static std::unique_ptr<T> Create()								{ return std::make_unique<T>(); }

	void broadcastChangeEvent()										{ OnDataChanged(); }

	int id = -1;
	std::string title, description;
	std::string videoPath, iconName;
	bool locked = false;

	Event<> OnDataChanged;

	DESCRIBE(VaultData, id, title, description, videoPath, iconName, locked)
};
