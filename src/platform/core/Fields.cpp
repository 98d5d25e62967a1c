#include "platform/core/Fields.h"

#include <algorithm>
#include <unordered_map>

using ClassGetter = const ClassInfo& (*)();

// Where the linker has put all REGISTER lines together.
extern "C" const ClassGetter __start_described_classes[] __attribute__((weak));
extern "C" const ClassGetter __stop_described_classes[] __attribute__((weak));

ClassInfo::ClassInfo(std::string_view inTypeName, std::span<const Member> inMembers)
	: mTypeName(inTypeName), mName(ShortName(inTypeName))
{
	for (const Member& member : inMembers)
		switch (member.mKind)
		{
			case Member::Kind::Base:
				mBase = &member.mBase();
				mFields.insert(mFields.begin(), mBase->mFields.begin(), mBase->mFields.end());
				break;
			case Member::Kind::Method:
				mMethods.push_back(member);
				break;
			default:
				mFields.push_back(member);
		}
	if (mBase)
	{
		mMethods.insert(mMethods.end(), mBase->mMethods.begin(), mBase->mMethods.end());
		mHooks = mBase->mHooks;
	}
}

static const Member* Find(const std::vector<Member>& inMembers, std::string_view inName)
{
	const auto found = std::find_if(inMembers.begin(), inMembers.end(), [&](const Member& m) { return m.mName == inName; });
	return found == inMembers.end() ? nullptr : &*found;
}

const Member* ClassInfo::Field(std::string_view inName) const		{ return Find(mFields, inName); }
const Member* ClassInfo::Method(std::string_view inName) const		{ return Find(mMethods, inName); }

bool ClassInfo::Is(const ClassInfo& inOther) const
{
	return this == &inOther || (mBase && mBase->Is(inOther));
}

const std::vector<const ClassInfo*>& Classes::All()
{
	static const auto& all = [&]() -> std::vector<const ClassInfo*>& {
		auto& list = *new std::vector<const ClassInfo*>;
		for (const ClassGetter* getter = __start_described_classes; getter < __stop_described_classes; ++getter)
			if (*getter)
				list.push_back(&(*getter)());
		return list;
	}();
	return all;
}

const ClassInfo* Classes::Find(std::string_view inName)
{
	static const auto& byName = [&]() -> std::unordered_map<std::string_view, const ClassInfo*>& {
		auto& map = *new std::unordered_map<std::string_view, const ClassInfo*>;
		for (const ClassInfo* info : All())
		{
			map.emplace(info->mName, info);
			map.insert_or_assign(info->mTypeName, info);
		}
		return map;
	}();
	const auto found = byName.find(inName);
	return found == byName.end() ? nullptr : found->second;
}

std::vector<FoundField> Fields::Of(void* inObject, const ClassInfo& inClass)
{
	std::vector<FoundField> found;
	for (const Member& member : inClass.mFields)
		if (member.mKind == Member::Kind::Field)
			found.push_back({member, member.In(inObject)});
	return found;
}

bool Fields::IsUnset(const FieldType& inType, const void* inField)
{
	switch (inType.mKind)
	{
		case FieldKind::Bool:									return !*static_cast<const bool*>(inField);
		case FieldKind::Whole: case FieldKind::Enum:			return inType.mGetWhole(inField) == 0;
		case FieldKind::Float:									return inType.mGetFloat(inField) == 0.0;
		case FieldKind::Text:									return static_cast<const std::string*>(inField)->empty();
		case FieldKind::Value:									return static_cast<const Value*>(inField)->IsNone();
		case FieldKind::Date:									return *static_cast<const Date*>(inField) == Date{};
		case FieldKind::Curve:									return static_cast<const Curve*>(inField)->mKeys.empty();
		case FieldKind::List: case FieldKind::Optional: case FieldKind::Map:	return inType.mCount(inField) == 0;
		case FieldKind::Reference:								return !inType.mGetReference(inField);
		case FieldKind::Asset:									return inType.mGetPath(inField).empty();
		default:												return false;
	}
}

static void CopyField(const FieldType& inType, void* outTo, const void* inFrom)
{
	if (inType.mCopy)
		return inType.mCopy(outTo, inFrom);
	if (inType.mKind == FieldKind::Record)
		return Fields::Copy(outTo, inFrom, inType.mClass());
	if (!inType.mElement || inType.mElement->mKind == FieldKind::Opaque)
		return;
	inType.mClear(outTo);
	for (size_t i = 0; i < inType.mCount(inFrom); ++i)
		CopyField(*inType.mElement, inType.mKey ? inType.mPut(outTo, inType.mKeyAt(inFrom, i)) : inType.mAdd(outTo),
				  inType.mAt(const_cast<void*>(inFrom), i));
}

void Fields::Copy(void* outTo, const void* inFrom, const ClassInfo& inClass)
{
	for (const Member& member : inClass.mFields)
		if (member.mKind == Member::Kind::Field)
			CopyField(*member.mType, member.In(outTo), member.In(inFrom));
}

bool Fields::SetReference(const FieldType& inType, void* outField, Tracked* inObject)
{
	void* asTarget = nullptr;
	if (inObject)
		if (const ClassInfo* target = Classes::Find(inType.mTarget); target && target->mFromTracked)
			asTarget = target->mFromTracked(inObject);
	inType.mSetReference(outField, asTarget ? inObject : nullptr, asTarget);
	return !inObject || asTarget;
}
