#pragma once

#include "platform/core/Curve.h"
#include "platform/core/EnumNames.h"
#include "platform/core/Maths.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/Ref.h"
#include "platform/core/Value.h"

#include <functional>
#include <limits>
#include <optional>
#include <span>
#include <string>
#include <vector>

// What a described class consists of. `DESCRIBE` builds one table for each class, once; JSON, XML, scene files,
// copies, calls by name and the inspector walk it and need no code for the single class.

struct ClassInfo;

enum class FieldKind
{
	Bool, Whole, Float, Text, Enum,
	Vec2, Vec3, Vec4, Quat, Color, Rect,							// lists of floats: `mFloats` of them
	Curve, Value, Date,
	Record,															// a described class of its own
	List, Optional, Map,
	Reference,														// Ref of a tracked object
	Asset,															// known by its path
	Opaque															// only address and type are known
};

/// How to reach into a field of one type, without knowing that type.
struct FieldType
{
	FieldKind mKind = FieldKind::Opaque;
	uint32_t mSize = 0;
	uint32_t mFloats = 0;
	const std::type_info* mInfo = nullptr;
	void (*mCopy)(void* outTo, const void* inFrom) = nullptr;		// none when the type can't be copied

	// Whole, Enum
	int64_t (*mGetWhole)(const void*) = nullptr;
	void (*mSetWhole)(void*, int64_t) = nullptr;
	int64_t mLowest = 0, mHighest = 0;
	const EnumNames& (*mNames)() = nullptr;

	// Float (double too)
	double (*mGetFloat)(const void*) = nullptr;
	void (*mSetFloat)(void*, double) = nullptr;

	// Record
	const ClassInfo& (*mClass)() = nullptr;

	// List, Optional, Map. An optional is a list of at most one entry.
	const FieldType* mElement = nullptr;
	const FieldType* mKey = nullptr;								// Map: Text, Whole or Enum
	size_t (*mCount)(const void*) = nullptr;
	void* (*mAt)(void*, size_t) = nullptr;
	const void* (*mKeyAt)(const void*, size_t) = nullptr;			// Map
	void* (*mAdd)(void*) = nullptr;									// List, Optional: a fresh entry
	void* (*mPut)(void*, const void* inKey) = nullptr;				// Map: the entry of this key, fresh if need be
	void (*mClear)(void*) = nullptr;

	// Reference
	std::string_view mTarget;										// name of the class that it refers to
	Tracked* (*mGetReference)(const void*) = nullptr;
	void (*mSetReference)(void*, Tracked*, void* inAsTarget) = nullptr;

	// Asset
	std::string (*mGetPath)(const void*) = nullptr;
	bool (*mSetPath)(void*, const std::string&) = nullptr;			// false when there is no such asset
};

/// How types that the core doesn't know describe themselves: give `FieldTypeFor<MyType>` a `static constexpr FieldType Make()`.
template <class T> struct FieldTypeFor;

template <class T>
inline constexpr FieldType cFieldType = FieldTypeFor<T>::Make();

/// What a method that is called by name is given: nothing, a number, flag or text, an object or component.
struct Argument
{
	Value mValue;
	Ref<Tracked> mObject;

	Argument() = default;
	template <class V> requires std::is_constructible_v<Value, V> && (!std::is_pointer_v<std::decay_t<V>> || std::is_same_v<std::decay_t<V>, const char*>)
	Argument(V&& inValue) : mValue(std::forward<V>(inValue))		{ }
	Argument(Tracked& inObject) : mObject(inObject)					{ }
	template <class T>
	Argument(const Ref<T>& inObject) : mObject(inObject)			{ }
};

struct Member
{
	enum Marks : uint32_t
	{
		cAsName = 1,												// an enumeration as its name
		cSkipUnset = 2,												// left out when absent, empty or 0
		cWriteOnly = 4, cReadOnly = 8,								// of data files: never read, never written
		cSceneOnly = 16,											// passed over by JSON and XML
		cFlat = 32													// XML: a run of elements without a wrapper
	};
	enum class Kind { Field, Method, Computed, Base } mKind = Kind::Field;

	std::string_view mName;											// in data
	std::string_view mTag;											// a mark of the game: "InjectSignal"
	uint32_t mMarks = 0;
	uint32_t mOffset = 0;
	const FieldType* mType = nullptr;
	void (*mCall)(void* inObject, const Argument&) = nullptr;		// Method; throws when the argument doesn't fit
	void (*mCompute)(const void* inObject, const std::function<void(const void*)>& inUse) = nullptr;	// Computed: hands over a value of `mType`
	const ClassInfo& (*mBase)() = nullptr;

	void* In(void* inObject) const									{ return static_cast<char*>(inObject) + mOffset; }
	const void* In(const void* inObject) const						{ return static_cast<const char*>(inObject) + mOffset; }

	constexpr Member Marked(uint32_t inMarks) const					{ Member m = *this; m.mMarks |= inMarks; return m; }
	constexpr Member Named(std::string_view inName) const			{ Member m = *this; m.mName = inName; return m; }
	constexpr Member Tagged(std::string_view inTag) const			{ Member m = *this; m.mTag = inTag; return m; }
};

struct ClassInfo
{
	std::string_view mTypeName;										// with namespaces
	std::string_view mName;											// without
	const std::type_info* mInfo = nullptr;
	const ClassInfo* mBase = nullptr;
	std::vector<Member> mFields;									// the base's first; computed ones too
	std::vector<Member> mMethods;									// the own ones first, so that they hide the base's
	uint32_t mHooks = 0;											// which hooks of components the class overrides
	const ClassInfo& (*mGetter)() = nullptr;						// gives this record
	void* (*mCreate)() = nullptr;									// none when it is abstract
	Tracked* (*mAsTracked)(void*) = nullptr;						// none for plain records
	void* (*mFromTracked)(Tracked*) = nullptr;						// none when the object is no such thing

	ClassInfo(std::string_view inTypeName, std::span<const Member> inMembers);
	const Member* Field(std::string_view inName) const;
	const Member* Method(std::string_view inName) const;
	bool Is(const ClassInfo& inOther) const;						// this class or one that derives from it
};

/// Classes that scene files and references know by name: those with a `REGISTER` line.
namespace Classes
{
	const ClassInfo* Find(std::string_view inName);					// with or without namespaces
	const std::vector<const ClassInfo*>& All();
}

/// Puts a class into the list of `Classes`. Stands once, in the source file of the class. Nothing runs before `main`.
#define REGISTER(...)                                                                                                  \
	[[gnu::used, gnu::retain, gnu::section("described_classes")]]                                                      \
	static const ClassInfo& (*const DESCRIBE_JOIN(cRegistered, __COUNTER__))() = &__VA_ARGS__::StaticClass;

#define DESCRIBE_JOIN(a, b) DESCRIBE_JOIN2(a, b)
#define DESCRIBE_JOIN2(a, b) a##b

// Types -----------------------------------------------------------------------------------------------------------------

template <class T>
concept Described = requires { { T::StaticClass() } -> std::same_as<const ClassInfo&>; };

template <class T>
constexpr FieldType UncopiedType(FieldKind inKind)
{
	FieldType type;
	type.mKind = inKind;
	type.mSize = sizeof(T);
	type.mInfo = &typeid(T);
	return type;
}

template <class T>
constexpr FieldType BasicType(FieldKind inKind)
{
	FieldType type = UncopiedType<T>(inKind);
	type.mCopy = [](void* outTo, const void* inFrom) { *static_cast<T*>(outTo) = *static_cast<const T*>(inFrom); };
	return type;
}

/// Lists of records are copied entry by entry: that spares the compiler the copying code of each record.
template <class Container, class T>
constexpr FieldType ContainerType(FieldKind inKind)
{
	if constexpr (cFieldType<T>.mCopy != nullptr)
		return BasicType<Container>(inKind);
	else
		return UncopiedType<Container>(inKind);
}

template <class T>
struct FieldTypeFor
{
	static constexpr FieldType Make()
	{
		if constexpr (std::is_same_v<T, bool>)
			return BasicType<T>(FieldKind::Bool);
		else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
		{
			FieldType type = BasicType<T>(std::is_enum_v<T> ? FieldKind::Enum : FieldKind::Whole);
			type.mGetWhole = [](const void* in) { return static_cast<int64_t>(*static_cast<const T*>(in)); };
			type.mSetWhole = [](void* out, int64_t inValue) { *static_cast<T*>(out) = static_cast<T>(inValue); };
			if constexpr (std::is_enum_v<T>)
				type.mNames = &NamesOf<T>;
			else
			{
				type.mLowest = static_cast<int64_t>(std::numeric_limits<T>::min());
				type.mHighest = sizeof(T) == 8 ? INT64_MAX : static_cast<int64_t>(std::numeric_limits<T>::max());
			}
			return type;
		}
		else if constexpr (std::is_floating_point_v<T>)
		{
			FieldType type = BasicType<T>(FieldKind::Float);
			type.mGetFloat = [](const void* in) { return static_cast<double>(*static_cast<const T*>(in)); };
			type.mSetFloat = [](void* out, double inValue) { *static_cast<T*>(out) = static_cast<T>(inValue); };
			return type;
		}
		else if constexpr (Described<T>)
		{
			FieldType type = UncopiedType<T>(FieldKind::Record);
			type.mClass = &T::StaticClass;
			return type;
		}
		else														// callbacks, tuples: only code that looks for tags uses them
			return UncopiedType<T>(FieldKind::Opaque);
	}
};

#define DESCRIBE_PLAIN_TYPE(Type, Kind, Floats)                                                                        \
	template <> struct FieldTypeFor<Type>                                                                              \
	{                                                                                                                  \
		static constexpr FieldType Make() { FieldType type = BasicType<Type>(FieldKind::Kind); type.mFloats = Floats; return type; } \
	};

DESCRIBE_PLAIN_TYPE(std::string, Text, 0)
DESCRIBE_PLAIN_TYPE(Vec2, Vec2, 2)
DESCRIBE_PLAIN_TYPE(Vec3, Vec3, 3)
DESCRIBE_PLAIN_TYPE(Vec4, Vec4, 4)
DESCRIBE_PLAIN_TYPE(Quat, Quat, 4)
DESCRIBE_PLAIN_TYPE(Color, Color, 4)
DESCRIBE_PLAIN_TYPE(Rect, Rect, 4)
DESCRIBE_PLAIN_TYPE(Curve, Curve, 0)
DESCRIBE_PLAIN_TYPE(Value, Value, 0)
DESCRIBE_PLAIN_TYPE(Date, Date, 0)
#undef DESCRIBE_PLAIN_TYPE

template <class T>
struct FieldTypeFor<std::vector<T>>
{
	using List = std::vector<T>;
	static constexpr FieldType Make()
	{
		FieldType type = ContainerType<List, T>(FieldKind::List);
		type.mElement = &cFieldType<T>;
		type.mCount = [](const void* in) { return static_cast<const List*>(in)->size(); };
		if constexpr (!std::is_same_v<T, bool>)						// lists of flags have no addresses: use a list of numbers
		{
			type.mAt = [](void* in, size_t i) -> void* { return &(*static_cast<List*>(in))[i]; };
			type.mAdd = [](void* in) -> void* { return &static_cast<List*>(in)->emplace_back(); };
		}
		type.mClear = [](void* in) { static_cast<List*>(in)->clear(); };
		return type;
	}
	static_assert(!std::is_same_v<T, bool>, "std::vector<bool> has no addresses; use std::vector<uint8_t>");
};

template <class T>
struct FieldTypeFor<std::optional<T>>
{
	using Optional = std::optional<T>;
	static constexpr FieldType Make()
	{
		FieldType type = ContainerType<Optional, T>(FieldKind::Optional);
		type.mElement = &cFieldType<T>;
		type.mCount = [](const void* in) { return static_cast<const Optional*>(in)->has_value() ? size_t{1} : size_t{0}; };
		type.mAt = [](void* in, size_t) -> void* { return &**static_cast<Optional*>(in); };
		type.mAdd = [](void* in) -> void* { return &static_cast<Optional*>(in)->emplace(); };
		type.mClear = [](void* in) { static_cast<Optional*>(in)->reset(); };
		return type;
	}
};

template <class K, class V>
struct FieldTypeFor<OrderedMap<K, V>>
{
	using Map = OrderedMap<K, V>;
	static constexpr FieldType Make()
	{
		FieldType type = ContainerType<Map, V>(FieldKind::Map);
		type.mKey = &cFieldType<K>;
		type.mElement = &cFieldType<V>;
		type.mCount = [](const void* in) { return static_cast<const Map*>(in)->size(); };
		type.mAt = [](void* in, size_t i) -> void* { return &(static_cast<Map*>(in)->begin() + static_cast<std::ptrdiff_t>(i))->second; };
		type.mKeyAt = [](const void* in, size_t i) -> const void* { return &(static_cast<const Map*>(in)->begin() + static_cast<std::ptrdiff_t>(i))->first; };
		type.mPut = [](void* in, const void* inKey) -> void* { return &(*static_cast<Map*>(in))[*static_cast<const K*>(inKey)]; };
		type.mClear = [](void* in) { static_cast<Map*>(in)->clear(); };
		return type;
	}
};

struct RefAccess
{
	template <class T>
	static void Set(Ref<T>& outRef, Tracked* inObject, void* inAsTarget)
	{
		outRef.mObject = static_cast<T*>(inAsTarget);
		outRef.mId = inObject ? inObject->pTrackId() : 0;
	}
};

template <class T>
struct FieldTypeFor<Ref<T>>											// T may be only declared
{
	static constexpr FieldType Make()
	{
		FieldType type = BasicType<Ref<T>>(FieldKind::Reference);
		type.mTarget = TypeNameOf<T>();
		type.mGetReference = [](const void* in) { return ObjectTable::Find(static_cast<const Ref<T>*>(in)->pId()); };
		type.mSetReference = [](void* out, Tracked* inObject, void* inAsTarget) { RefAccess::Set(*static_cast<Ref<T>*>(out), inObject, inAsTarget); };
		return type;
	}
};

// Members ---------------------------------------------------------------------------------------------------------------

template <class T>
constexpr Member DescribeField(std::string_view inName, size_t inOffset)
{
	Member member;
	member.mName = inName;
	member.mOffset = static_cast<uint32_t>(inOffset);
	member.mType = &cFieldType<T>;
	return member;
}

/// Turns the argument of a call by name into a parameter.
template <class P>
std::remove_cvref_t<P> FromArgument(const Argument& inArgument)
{
	using T = std::remove_cvref_t<P>;
	if constexpr (std::is_same_v<T, Argument>)
		return inArgument;
	else if constexpr (std::is_same_v<T, Value>)
		return inArgument.mValue;
	else if constexpr (std::is_same_v<T, bool>)
		return inArgument.mValue.AsBool();
	else if constexpr (std::is_enum_v<T>)
		return inArgument.mValue.pKind() == ValueKind::Text ? EnumValue<T>(inArgument.mValue.GetText()).value_or(T{}) : static_cast<T>(inArgument.mValue.AsWhole());
	else if constexpr (std::is_integral_v<T>)
		return static_cast<T>(inArgument.mValue.AsWhole());
	else if constexpr (std::is_floating_point_v<T>)
		return static_cast<T>(inArgument.mValue.AsDouble());
	else if constexpr (std::is_same_v<T, std::string>)
		return inArgument.mValue.AsText();
	else															// Ref<X>
		return T(dynamic_cast<std::remove_reference_t<decltype(*std::declval<T>().Get())>*>(inArgument.mObject.Get()));
}

template <auto Method, class Class, class Result, class... Params>
constexpr void FillCall(Member& outMember, Result (Class::*)(Params...))
{
	static_assert(sizeof...(Params) <= 1, "a method that is called by name takes one argument at most");
	outMember.mCall = [](void* inObject, const Argument& inArgument) {
		(static_cast<Class*>(inObject)->*Method)(FromArgument<Params>(inArgument)...);
	};
}

template <auto Method>
constexpr Member DescribeMethod(std::string_view inName)
{
	Member member;
	member.mKind = Member::Kind::Method;
	member.mName = inName;
	FillCall<Method>(member, Method);
	return member;
}

template <auto Getter, class Class, class Result>
constexpr Member DescribeGetter(std::string_view inName, Result (Class::*)() const)
{
	Member member;
	member.mKind = Member::Kind::Computed;
	member.mName = inName;
	member.mMarks = Member::cWriteOnly;
	member.mType = &cFieldType<std::remove_cvref_t<Result>>;
	member.mCompute = [](const void* inObject, const std::function<void(const void*)>& inUse) {
		const std::remove_cvref_t<Result>& value = (static_cast<const Class*>(inObject)->*Getter)();
		inUse(&value);
	};
	return member;
}

/// It depends on the class as well: else each file that includes it would build the tables of its bases.
template <class Base, class Class>
constexpr Member DescribeBase()
{
	Member member;
	member.mKind = Member::Kind::Base;
	member.mBase = &Base::StaticClass;
	return member;
}

/// Finds out which hooks of components a class overrides. Components bring the real one.
template <class T> struct HooksOf
{
	static constexpr uint32_t cMask = 0;
};

template <class T, size_t Count>
ClassInfo MakeClass(const Member (&inMembers)[Count])				// and one more, as an array can't be empty
{
	ClassInfo info(TypeNameOf<T>(), {inMembers, Count - 1});
	info.mInfo = &typeid(T);
	info.mGetter = &T::StaticClass;
	info.mHooks |= HooksOf<T>::cMask;
	if constexpr (std::is_default_constructible_v<T>)
		info.mCreate = []() -> void* { return new T; };
	if constexpr (std::is_base_of_v<Tracked, T>)
	{
		info.mAsTracked = [](void* inObject) -> Tracked* { return static_cast<T*>(inObject); };
		info.mFromTracked = [](Tracked* inObject) -> void* { return dynamic_cast<T*>(inObject); };
	}
	return info;
}

/// A field with its name, tag, exact type and address, for code that looks for tags.
struct FoundField
{
	const Member& mMember;
	void* mAddress;
};

namespace Fields
{
	std::vector<FoundField> Of(void* inObject, const ClassInfo& inClass);
	template <class T>
	std::vector<FoundField> Of(T& inObject)							{ return Of(&inObject, T::StaticClass()); }

	/// Whether a value is absent, empty or 0.
	bool IsUnset(const FieldType& inType, const void* inField);

	/// Copies all described fields. References and assets are copied as they are.
	void Copy(void* outTo, const void* inFrom, const ClassInfo& inClass);

	/// Sets a reference; an object of another class than the field's gives false and leaves it absent.
	bool SetReference(const FieldType& inType, void* outField, Tracked* inObject);
}
