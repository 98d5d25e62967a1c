#include "framework/util/NewerMembers.h"

#include "platform/data/Json.h"

void NewerMembers::Find(std::string_view inStored, const ClassInfo& inClass)
{
	mMembers.clear();
	const Value stored = Json::Parse(inStored);
	if (stored.pKind() != ValueKind::Map)
		return;
	for (const auto& [name, value] : stored.GetMap())
		if (!inClass.Field(name))
			mMembers[name] = value;
}

std::string NewerMembers::AddTo(std::string inRecord) const
{
	if (mMembers.empty() || !inRecord.ends_with('}'))
		return inRecord;
	inRecord.back() = inRecord == "{}" ? ' ' : ',';
	return inRecord + Json::Write(mMembers).substr(1);
}
