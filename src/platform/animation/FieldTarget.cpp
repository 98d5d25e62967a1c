#include "platform/animation/FieldTarget.h"

#include <charconv>
#include <cstring>

/// What lies in a field: a record's field, a list's entry by its number, a map's by its name.
static void* Inner(void* inField, const FieldType*& ioType, const std::string& inName)
{
	const FieldType& type = *ioType;
	if (type.mKind == FieldKind::Record)
	{
		const Member* member = type.mClass().Field(inName);
		ioType = member ? member->mType : nullptr;
		return member ? member->In(inField) : nullptr;
	}
	ioType = type.mElement;
	if (type.mKind == FieldKind::Map && type.mKey->mKind == FieldKind::Text)
	{
		for (size_t i = 0; i < type.mCount(inField); ++i)
			if (*static_cast<const std::string*>(type.mKeyAt(inField, i)) == inName)
				return type.mAt(inField, i);
		return nullptr;
	}
	size_t index = 0;
	const bool isNumber = std::from_chars(inName.data(), inName.data() + inName.size(), index).ec == std::errc();
	return type.mKind == FieldKind::List && isNumber && index < type.mCount(inField) ? type.mAt(inField, index) : nullptr;
}

static bool HoldsNumbers(const FieldType& inType)
{
	return inType.mKind == FieldKind::Bool || inType.mGetWhole || inType.mGetFloat || (inType.mFloats > 0 && inType.mKind != FieldKind::Quat);
}

std::optional<FieldTarget> FieldTarget::Find(SceneObject& inObject, const std::string& inField)
{
	std::vector<std::string> names;
	for (size_t start = 0; start <= inField.size();)
	{
		const size_t dot = std::min(inField.find('.', start), inField.size());
		names.push_back(inField.substr(start, dot - start));
		start = dot + 1;
	}

	FieldTarget target;
	target.mObject = inObject;
	static constexpr std::pair<std::string_view, Kind> cOwn[] =
		{{"position", Kind::Position}, {"rotation", Kind::Rotation}, {"scale", Kind::Scale}, {"active", Kind::Active}};
	for (const auto& [name, kind] : cOwn)
		if (names[0] == name)
		{
			target.mKind = kind;
			return names.size() == 1 ? std::optional(target) : std::nullopt;
		}

	if (names.size() < 2)
		return {};
	target.mKind = Kind::Member;
	for (Component* component : inObject.pComponents())
		for (const ClassInfo* info = &component->GetClass(); info && !target.mComponent; info = info->mBase)
			if (info->mName == names[0])
				target.mComponent = component;
	if (!target.mComponent)
		return {};
	target.mMember = target.mComponent->GetClass().Field(names[1]);
	if (!target.mMember || target.mMember->mKind != Member::Kind::Field)
		return {};
	target.mPath.assign(names.begin() + 2, names.end());

	const FieldType* type = nullptr;
	return target.Address(type) && HoldsNumbers(*type) ? std::optional(target) : std::nullopt;
}

FieldTarget FieldTarget::Turn(SceneObject& inObject)
{
	FieldTarget target;
	target.mObject = inObject;
	return target;
}

void* FieldTarget::Address(const FieldType*& outType) const
{
	outType = mMember->mType;
	void* field = mMember->In(dynamic_cast<void*>(mComponent.Get()));
	for (const std::string& name : mPath)
		if (!(field = Inner(field, outType, name)))
			return nullptr;
	return field;
}

void FieldTarget::Read(float (&outNumbers)[4]) const
{
	const Transform& transform = mObject->pTransform();
	const auto give = [&](Vec3 v) { outNumbers[0] = v.x; outNumbers[1] = v.y; outNumbers[2] = v.z; };
	switch (mKind)
	{
		case Kind::Turn:
		{
			const Quat turn = transform.pLocalRotation();
			outNumbers[0] = turn.x; outNumbers[1] = turn.y; outNumbers[2] = turn.z; outNumbers[3] = turn.w;
			return;
		}
		case Kind::Position:	return give(transform.pLocalPosition());
		case Kind::Rotation:										// -180 to 180, so that small angles blend by the shorter way
		{
			const Vec3 angles = transform.pLocalEuler();
			return give({AngleDifference(0.0f, angles.x), AngleDifference(0.0f, angles.y), AngleDifference(0.0f, angles.z)});
		}
		case Kind::Scale:		return give(transform.pLocalScale());
		case Kind::Active:		outNumbers[0] = mObject->pActive(); return;
		case Kind::Member:		break;
	}
	const FieldType* type = nullptr;
	const void* field = Address(type);
	if (!field)
		return;
	if (type->mFloats)
		std::memcpy(outNumbers, field, type->mFloats * sizeof(float));
	else
		outNumbers[0] = type->mGetFloat ? static_cast<float>(type->mGetFloat(field)) : type->mGetWhole ? static_cast<float>(type->mGetWhole(field)) : *static_cast<const bool*>(field);
}

/// What stands still costs no new matrices and no new layout.
template <class T, class Setter>
static bool Change(const T& inFrom, const T& inTo, Setter inSet)
{
	if (inFrom == inTo)
		return false;
	inSet(inTo);
	return true;
}

bool FieldTarget::Write(const float (&inNumbers)[4]) const
{
	Transform& transform = mObject->pTransform();
	const Vec3 vector{inNumbers[0], inNumbers[1], inNumbers[2]};
	const auto turn = [&](Quat inTurn) { transform.pLocalRotation(inTurn); };
	switch (mKind)
	{
		case Kind::Turn:		return Change(transform.pLocalRotation(), {inNumbers[0], inNumbers[1], inNumbers[2], inNumbers[3]}, turn);
		case Kind::Rotation:	return Change(transform.pLocalRotation(), Quat::FromEuler(vector), turn);
		case Kind::Position:	return Change(transform.pLocalPosition(), vector, [&](Vec3 v) { transform.pLocalPosition(v); });
		case Kind::Scale:		return Change(transform.pLocalScale(), vector, [&](Vec3 v) { transform.pLocalScale(v); });
		case Kind::Active:		return Change(mObject->pActive(), inNumbers[0] >= 0.5f, [&](bool on) { mObject->pActive(on); });
		case Kind::Member:		break;
	}
	const FieldType* type = nullptr;
	void* field = Address(type);
	if (!field)
		return false;
	if (type->mFloats)
	{
		const bool changes = std::memcmp(field, inNumbers, type->mFloats * sizeof(float)) != 0;
		std::memcpy(field, inNumbers, type->mFloats * sizeof(float));
		return changes;
	}
	if (type->mSetFloat)
		return Change(type->mGetFloat(field), static_cast<double>(inNumbers[0]), [&](double number) { type->mSetFloat(field, number); });
	if (type->mSetWhole)
		return Change(type->mGetWhole(field), static_cast<int64_t>(std::llround(inNumbers[0])), [&](int64_t number) { type->mSetWhole(field, number); });
	return Change(*static_cast<bool*>(field), inNumbers[0] >= 0.5f, [&](bool on) { *static_cast<bool*>(field) = on; });
}
