#pragma once

#include "platform/core/TypeName.h"

#include <cstddef>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>

/// Something that can be destroyed while others still refer to it. It has a slot in the object table.
class Tracked
{
public:
	Tracked();
	Tracked(const Tracked&) = delete;
	Tracked& operator=(const Tracked&) = delete;
	virtual ~Tracked();

	uint64_t pTrackId() const										{ return mTrackId; }

protected:
	/// From now on each `Ref` to this reads absent, although its memory is still there.
	void Expire();

private:
	uint64_t mTrackId;												// slot and its generation, never 0
};

/// Slots of all tracked objects. Never freed: static references end after it.
struct ObjectTable
{
	struct Slot
	{
		uint32_t mGeneration;
		Tracked* mObject;
	};

	static Tracked* Find(uint64_t inId)								// none when destroyed or 0
	{
		const Slot& slot = sSlots[static_cast<uint32_t>(inId)];
		return slot.mGeneration == static_cast<uint32_t>(inId >> 32) ? slot.mObject : nullptr;
	}

	static Slot* sSlots;											// slot 0 is never used
};

/// Thrown by the use of a reference that was never set or whose object was destroyed.
struct AbsentReference : std::runtime_error
{
	explicit AbsentReference(std::string_view inTypeName);
};

/// A reference that knows whether its object still lives. "Destroyed" and "never set" are equal.
template <class T>
class Ref
{
public:
	Ref() = default;
	Ref(std::nullptr_t)												{ }
	Ref(T* inObject) : mObject(inObject), mId(IdOf(inObject))		{ }
	Ref(T& inObject) : Ref(&inObject)								{ }
	template <class Derived> requires std::is_convertible_v<Derived*, T*>
	Ref(const Ref<Derived>& inOther) : mObject(inOther.mObject), mId(inOther.mId) { }

	explicit operator bool() const									{ return ObjectTable::Find(mId) != nullptr; }
	T* Get() const													{ return *this ? mObject : nullptr; }
	T* operator->() const											{ return &**this; }
	T& operator*() const
	{
		if (!*this)
			throw AbsentReference(TypeNameOf<T>());
		return *mObject;
	}
	/// Holds also when both are absent.
	bool operator==(const Ref& inOther) const						{ return pId() == inOther.pId(); }
	bool operator==(const T* inObject) const						{ return Get() == inObject; }

	uint64_t pId() const											{ return *this ? mId : 0; }		// the key for sets and maps

private:
	template <class> friend class Ref;
	friend struct RefAccess;

	static uint64_t IdOf(T* inObject)
	{
		if (!inObject)
			return 0;
		if constexpr (std::is_base_of_v<Tracked, T>)
			return inObject->pTrackId();
		else														// an interface that tracked classes implement
			return dynamic_cast<const Tracked&>(*inObject).pTrackId();
	}

	T* mObject = nullptr;
	uint64_t mId = 0;
};

template <class T>
struct std::hash<Ref<T>>
{
	size_t operator()(const Ref<T>& inRef) const noexcept			{ return std::hash<uint64_t>()(inRef.pId()); }
};
