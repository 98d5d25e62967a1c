#pragma once

#include "framework/util/JsonExtensions.h"
#include "platform/data/DataAsset.h"

/// A data asset with a copy that callers may change as they like. T is the class itself.
template <class T>
class ReadOnlyScriptableObject : public DataAsset
{
public:
	T& ReadOnlyCopy()
	{
		if (!readOnlyCopy)
			RefreshReadOnlyObject();
		return *readOnlyCopy;
	}
	/// Makes it anew, without the changes.
	void RefreshReadOnlyObject()
	{
		auto copy = std::make_shared<T>();
		Json::Read(ToJson(static_cast<const T&>(*this)), cFieldType<T>, copy.get(), JsonSettings());
		readOnlyCopy = std::move(copy);
	}

private:
	std::shared_ptr<T> readOnlyCopy;
};
