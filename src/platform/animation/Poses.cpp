#include "platform/animation/Poses.h"

#include <stdexcept>

std::string Poses::OtherSide(std::string inBone)
{
	for (size_t i = 0; i + 2 < inBone.size(); ++i)
		if (inBone[i] == '_' && inBone[i + 2] == '_' && (inBone[i + 1] == 'L' || inBone[i + 1] == 'R'))
			inBone[i + 1] = inBone[i + 1] == 'L' ? 'R' : 'L';
	return inBone;
}

static Value MirroredTurn(const Value& inTurn)
{
	return Value::List{inTurn[0], -inTurn[1].GetDouble(), -inTurn[2].GetDouble()};
}

static Value Mirrored(const Value& inPose)
{
	Value::Map other;
	for (const auto& [name, bone] : inPose.GetMap())
	{
		Value& mirrored = other[Poses::OtherSide(name)];
		if (bone.pKind() == ValueKind::List)
			mirrored = MirroredTurn(bone);
		else
			for (const auto& [member, value] : bone.GetMap())
				mirrored.ToMap()[member] = member == "rotation" ? MirroredTurn(value)
					: member == "position" ? Value(Value::List{-value[0].GetDouble(), value[1], value[2]}) : value;
	}
	return other;
}

/// A pose, the name of one, or a list of both.
static Value Bones(const Value& inPose, const Value& inTable)
{
	switch (inPose.pKind())
	{
		case ValueKind::Text:
			if (inTable[inPose.GetText()].IsNone())
				throw std::invalid_argument("there is no pose named \"" + inPose.GetText() + "\"");
			return Bones(inTable[inPose.GetText()], inTable);
		case ValueKind::List:
		{
			Value::Map all;
			for (const Value& part : inPose.GetList())
			{
				const Value bones = Bones(part, inTable);
				for (const auto& [name, bone] : bones.GetMap())
					all[name] = bone;
			}
			return all;
		}
		default:
			return inPose.GetMap();
	}
}

static void ResolveIn(Value& ioPart, const Value& inTable)
{
	if (ioPart.pKind() == ValueKind::List)
		for (Value& value : ioPart.ToList())
			ResolveIn(value, inTable);
	if (ioPart.pKind() != ValueKind::Map)
		return;

	const bool isPose = !ioPart["pose"].IsNone(), isMirrored = isPose && ioPart["mirror"].AsBool();
	Value::Map& map = ioPart.ToMap();
	for (auto& [name, value] : map)
		if (name != "pose")
			ResolveIn(value, inTable);
		else if (isMirrored || value.pKind() != ValueKind::Map)		// most are written out already, and stay
			value = isMirrored ? Mirrored(Bones(value, inTable)) : Bones(value, inTable);
	if (isPose)
		map.erase("mirror");
}

Value Poses::Resolve(Value inClipOrController, const Value& inTable)
{
	ResolveIn(inClipOrController, inTable);
	return inClipOrController;
}
