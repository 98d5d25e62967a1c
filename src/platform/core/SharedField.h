#pragma once

#include "platform/core/Fields.h"

#include <memory>

/// A record that may be absent, where `std::optional` can't hold it: it is of its owner's kind, or only declared in the owner's
/// header. Copies of its owner share it; those that the engine makes by the field list have their own.
template <class T>
struct FieldTypeFor<std::shared_ptr<T>>
{
	using Shared = std::shared_ptr<T>;
	static constexpr FieldType Make()
	{
		FieldType type = UncopiedType<Shared>(FieldKind::Optional);
		type.mElement = &cFieldType<T>;
		type.mCount = [](const void* in) { return *static_cast<const Shared*>(in) ? size_t{1} : size_t{0}; };
		type.mAt = [](void* in, size_t) -> void* { return static_cast<Shared*>(in)->get(); };
		type.mAdd = [](void* in) -> void* { return (*static_cast<Shared*>(in) = std::make_shared<T>()).get(); };
		type.mClear = [](void* in) { static_cast<Shared*>(in)->reset(); };
		return type;
	}
};
