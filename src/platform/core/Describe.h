#pragma once

#include "platform/core/Fields.h"

#include <cstddef>

// DESCRIBE(Class, members...) lists what data, scene files, copies and calls by name may use. It stands last in a class:
//
//     struct Offer {
//         std::string _id;  OfferType type{};  std::optional<int64_t> expires;
//         DESCRIBE(Offer, _id, AS_NAME(type), SKIP_UNSET(expires))
//     };
//
// A member is a field's name or one of:
//     AS_NAME(field)				an enumeration is written as its name
//     SKIP_UNSET(field)			left out of data when absent, empty or 0
//     WRITE_ONLY(field)			written to data, never read
//     READ_ONLY(field)				read from data, never written
//     SCENE_ONLY(field)			known to scene files and copies, not to data
//     FLAT(field[, "name"])		XML: a run of elements without a wrapper
//     NAMED(field, "other name")	its name in data
//     FIELD(field, marks)			several marks of `Member` at once
//     TAG(Mark, field)				a mark of the game's own, of any type; data and copies pass over opaque types
//     METHOD(method)				can be called by name; takes one argument at most
//     GETTER("name", method)		computed, only written
//     BASE(Class)					the described class from which it derives, unless that is `Component`
// The description is a template, so that only files that ask for it pay for it: most files that include the class don't.
#define DESCRIBE(Class, ...)                                                                                           \
public:                                                                                                                \
	using DescribedClass = Class;                                                                                      \
	template <class> friend struct ::HooksOf;                                                                          \
	template <class DescribedSelf = Class>                                                                             \
	static const ClassInfo& StaticClass()                                                                              \
	{                                                                                                                  \
		static constexpr Member members[] = {__VA_OPT__(DESCRIBE_EACH(__VA_ARGS__)) Member()};		/* the last is none */ \
		static const ClassInfo info = MakeClass<DescribedSelf>(members);                                               \
		return info;                                                                                                   \
	}

// Each member becomes an expression of type `Member`. Pasting a prefix tells a mark from a plain field: only marks are macros.
#define DESCRIBE_ITEM(...) DESCRIBE_PICK(DESCRIBE_MARK_##__VA_ARGS__, DESCRIBE_FIELD(__VA_ARGS__), )
#define DESCRIBE_PICK(...) DESCRIBE_SECOND(__VA_ARGS__)
#define DESCRIBE_SECOND(a, b, ...) b,
#define DESCRIBE_FIELD(field) DescribeField<decltype(DescribedSelf::field)>(#field, offsetof(DescribedSelf, field))

#define DESCRIBE_MARK_AS_NAME(field) ~, DESCRIBE_FIELD(field).Marked(Member::cAsName)
#define DESCRIBE_MARK_SKIP_UNSET(field) ~, DESCRIBE_FIELD(field).Marked(Member::cSkipUnset)
#define DESCRIBE_MARK_WRITE_ONLY(field) ~, DESCRIBE_FIELD(field).Marked(Member::cWriteOnly)
#define DESCRIBE_MARK_READ_ONLY(field) ~, DESCRIBE_FIELD(field).Marked(Member::cReadOnly)
#define DESCRIBE_MARK_SCENE_ONLY(field) ~, DESCRIBE_FIELD(field).Marked(Member::cSceneOnly)
#define DESCRIBE_MARK_FLAT(field, ...) ~, DESCRIBE_FIELD(field).Marked(Member::cFlat)__VA_OPT__(.Named(__VA_ARGS__))
#define DESCRIBE_MARK_NAMED(field, name) ~, DESCRIBE_FIELD(field).Named(name)
#define DESCRIBE_MARK_FIELD(field, marks) ~, DESCRIBE_FIELD(field).Marked(marks)
#define DESCRIBE_MARK_TAG(tag, field) ~, DESCRIBE_FIELD(field).Tagged(#tag)
#define DESCRIBE_MARK_METHOD(method) ~, DescribeMethod<&DescribedSelf::method>(#method)
#define DESCRIBE_MARK_GETTER(name, method) ~, (DescribeGetter<&DescribedSelf::method>(name, &DescribedSelf::method))
#define DESCRIBE_MARK_BASE(Class) ~, (DescribeBase<Class, DescribedSelf>())

// Up to 256 members: 16 in each round. Rounds are dear, as the preprocessor reads the whole text anew in each.
#define DESCRIBE_EACH(...) DESCRIBE_EXPAND(DESCRIBE_1(__VA_ARGS__))
#define DESCRIBE_1(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_2(__VA_ARGS__))
#define DESCRIBE_2(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_3(__VA_ARGS__))
#define DESCRIBE_3(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_4(__VA_ARGS__))
#define DESCRIBE_4(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_5(__VA_ARGS__))
#define DESCRIBE_5(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_6(__VA_ARGS__))
#define DESCRIBE_6(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_7(__VA_ARGS__))
#define DESCRIBE_7(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_8(__VA_ARGS__))
#define DESCRIBE_8(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_9(__VA_ARGS__))
#define DESCRIBE_9(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_10(__VA_ARGS__))
#define DESCRIBE_10(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_11(__VA_ARGS__))
#define DESCRIBE_11(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_12(__VA_ARGS__))
#define DESCRIBE_12(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_13(__VA_ARGS__))
#define DESCRIBE_13(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_14(__VA_ARGS__))
#define DESCRIBE_14(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_15(__VA_ARGS__))
#define DESCRIBE_15(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_16(__VA_ARGS__))
#define DESCRIBE_16(item, ...) DESCRIBE_ITEM(item) __VA_OPT__(DESCRIBE_AGAIN DESCRIBE_PARENS(__VA_ARGS__))
#define DESCRIBE_AGAIN() DESCRIBE_1
#define DESCRIBE_PARENS ()
#define DESCRIBE_EXPAND(...) DESCRIBE_ROUNDS(DESCRIBE_ROUNDS(DESCRIBE_ROUNDS(DESCRIBE_ROUNDS(__VA_ARGS__))))
#define DESCRIBE_ROUNDS(...) DESCRIBE_ROUND(DESCRIBE_ROUND(DESCRIBE_ROUND(DESCRIBE_ROUND(__VA_ARGS__))))
#define DESCRIBE_ROUND(...) __VA_ARGS__
