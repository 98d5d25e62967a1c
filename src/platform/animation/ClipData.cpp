#include "platform/animation/ClipData.h"

#include "platform/animation/Poses.h"
#include "platform/animation/Reading.h"

#include <algorithm>
#include <cmath>

static KeyEase ReadEase(const Value& inValue)
{
	const std::string name = inValue.AsText("smooth");
	if (name == "smooth")
		return KeyEase::Smooth;
	if (name == "straight")
		return KeyEase::Straight;
	if (name == "hold")
		return KeyEase::Hold;
	throw std::invalid_argument("\"" + name + "\" is no ease: smooth, straight or hold");
}

static float CheckedTime(const Value& inTime, const KeyTable& inKeys)
{
	const float time = static_cast<float>(inTime.GetDouble());
	if (time < 0.0f || (inKeys.pCount() && time <= inKeys.pEnd()))
		throw std::invalid_argument("keys must have rising times from 0 on");
	return time;
}

static void Append(std::vector<float>& outRow, Quat inTurn, const float* inBefore)
{
	const float sign = inBefore && Quat{inBefore[0], inBefore[1], inBefore[2], inBefore[3]}.Dot(inTurn) < 0.0f ? -1.0f : 1.0f;
	outRow.insert(outRow.end(), {inTurn.x * sign, inTurn.y * sign, inTurn.z * sign, inTurn.w * sign});
}

ClipData::ClipData(Value inDescription)
{
	const Value whole = Poses::Resolve(std::move(inDescription), {});
	mLoop = whole["loop"].AsBool();
	ReadAt("keys", [&] { ReadKeys(whole["keys"]); });
	ReadAt("root", [&] { ReadRoot(whole["root"]); });
	for (size_t i = 0; i < whole["fields"].Size(); ++i)
		ReadAt("field " + std::to_string(i), [&] { ReadField(whole["fields"][i]); });
	for (size_t i = 0; i < whole["events"].Size(); ++i)
		ReadAt("event " + std::to_string(i), [&] {
			const Value& event = whole["events"][i];
			AddEvent({static_cast<float>(event["time"].GetDouble()), event["method"].GetText(), event["argument"]});
		});

	mLength = std::max(mKeys.pEnd(), mRoot.pEnd());
	for (const FieldTrack& track : mFields)
		mLength = std::max(mLength, track.mKeys.pEnd());
	if (!mEvents.empty())
		mLength = std::max(mLength, mEvents.back().mTime);
	mLength = whole["length"].AsFloat(mLength);
}

void ClipData::ReadKeys(const Value& inKeys)
{
	const auto addTo = [](std::vector<std::string>& outNames, const std::string& inName) {
		if (std::find(outNames.begin(), outNames.end(), inName) == outNames.end())
			outNames.push_back(inName);
	};
	for (size_t i = 0; i < inKeys.Size(); ++i)
		if (!inKeys[i]["pose"].IsNone())
			for (const auto& [name, bone] : inKeys[i]["pose"].GetMap())
			{
				addTo(mTurned, name);
				if (!bone["position"].IsNone())
					addTo(mMoved, name);
			}

	// A position that a key leaves out lies on the straight way between the keys around it that have one.
	const auto positionAt = [&](const std::string& inBone, size_t inKey) {
		const auto given = [&](size_t i) -> const Value& { return inKeys[i]["pose"][inBone]["position"]; };
		size_t before = inKey + 1, after = inKey;
		while (before > 0 && given(before - 1).IsNone())
			--before;
		while (after < inKeys.Size() && given(after).IsNone())
			++after;
		if (before == 0)
			return ReadVector(given(after));
		if (after == inKeys.Size())
			return ReadVector(given(before - 1));
		const auto time = [&](size_t i) { return inKeys[i]["time"].AsFloat(); };
		return Blend(ReadVector(given(before - 1)), ReadVector(given(after)), BlendFactor(time(before - 1), time(after), time(inKey)));
	};

	mKeys = KeyTable(mTurned.size() * 4 + mMoved.size() * 3);
	for (size_t i = 0; i < inKeys.Size(); ++i)
	{
		std::vector<float> row;
		for (const std::string& name : mTurned)
		{
			const Value& bone = inKeys[i]["pose"][name];
			const Value& turn = bone.pKind() == ValueKind::List ? bone : bone["rotation"];
			Append(row, turn.IsNone() ? Quat{} : Quat::FromEuler(ReadVector(turn)), i ? mKeys.Row(i - 1) + row.size() : nullptr);
		}
		for (const std::string& name : mMoved)
		{
			const Vec3 position = positionAt(name, i);
			row.insert(row.end(), {position.x, position.y, position.z});
		}
		mKeys.Add(CheckedTime(inKeys[i]["time"], mKeys), ReadEase(inKeys[i]["ease"]), row);
	}
	mKeys.Finish(mLoop);
}

void ClipData::ReadRoot(const Value& inKeys)
{
	mRoot = KeyTable(7);
	for (size_t i = 0; i < inKeys.Size(); ++i)
	{
		const Value& key = inKeys[i];
		const Vec3 position = key["position"].IsNone() ? Vec3{} : ReadVector(key["position"]);
		std::vector<float> row{position.x, position.y, position.z};
		Append(row, key["rotation"].IsNone() ? Quat{} : Quat::FromEuler(ReadVector(key["rotation"])), i ? mRoot.Row(i - 1) + 3 : nullptr);
		mRoot.Add(CheckedTime(key["time"], mRoot), ReadEase(key["ease"]), row);
	}
	mRoot.Finish(false);
}

void ClipData::ReadField(const Value& inField)
{
	const Value& keys = inField["keys"];
	const size_t parts = std::max<size_t>(keys[0][1].Size(), 1);
	std::string field = inField["field"].GetText();
	int first = 0;
	if (const size_t dot = field.size() - 2; field.size() > 2 && field[dot] == '.')
		if (const size_t letter = std::string_view("xyzwrgba").find(field.back()); letter != std::string_view::npos)
		{
			first = static_cast<int>(letter % 4);
			field.resize(dot);
		}
	if (static_cast<size_t>(first) + parts > 4)
		throw std::invalid_argument("a field has four numbers at most");

	const auto number = [](const Value& inValue) { return inValue.pKind() == ValueKind::Bool ? static_cast<float>(inValue.GetBool()) : static_cast<float>(inValue.GetDouble()); };
	FieldTrack track{inField["object"].AsText(), field, first, KeyTable(parts)};
	for (size_t i = 0; i < keys.Size(); ++i)
	{
		const Value& value = keys[i][1];
		std::vector<float> row;
		for (size_t part = 0; part < parts; ++part)
			row.push_back(number(value.pKind() == ValueKind::List ? value[part] : value));
		track.mKeys.Add(CheckedTime(keys[i][0], track.mKeys), value.pKind() == ValueKind::Bool ? KeyEase::Hold : ReadEase(inField["ease"]), row);
	}
	track.mKeys.Finish(mLoop);
	mFields.push_back(std::move(track));
}

float ClipData::TimeWithin(double inTime, bool inLoop) const
{
	if (!inLoop || (inTime >= 0.0 && inTime <= mLength) || mLength <= 0.0f)
		return std::clamp(static_cast<float>(inTime), 0.0f, mLength);
	const double rest = inTime - std::floor(inTime / mLength) * mLength;
	return rest > 0.0 ? static_cast<float>(rest) : mLength;
}

/// Calls with the part of each round that lies between two times.
template <class Call>
static void ForRounds(double inFrom, double inTo, double inLength, bool inLoop, Call inCall)
{
	if (!inLoop || inLength <= 0.0)
		return inCall(std::clamp(inFrom, 0.0, inLength), std::clamp(inTo, 0.0, inLength));
	double start = std::floor(inFrom / inLength) * inLength;
	for (; start + inLength <= inTo; start += inLength)
		inCall(std::max(inFrom - start, 0.0), inLength);
	inCall(std::max(inFrom - start, 0.0), inTo - start);
}

Pose ClipData::RootAt(double inTime) const
{
	float row[7];
	mRoot.At(static_cast<float>(inTime), row);
	return {{row[0], row[1], row[2]}, Quat{row[3], row[4], row[5], row[6]}.Normalised()};
}

Pose ClipData::Way(double inFrom, double inTo, bool inLoop) const
{
	Pose way;
	if (mRoot.pCount() > 1)
		ForRounds(inFrom, inTo, mLength, inLoop, [&](double a, double b) { way = way * RootAt(a).Inverse() * RootAt(b); });
	return way;
}

void ClipData::CollectEvents(double inFrom, double inTo, bool inLoop, std::vector<Event>& outEvents) const
{
	if (mEvents.empty() || inFrom == inTo)
		return;
	ForRounds(inFrom, inTo, mLength, inLoop, [&](double a, double b) {
		for (const Event& event : mEvents)
			if (event.mTime >= a && (event.mTime < b || (b >= mLength && a < b)))
				outEvents.push_back(event);
	});
}

void ClipData::AddEvent(Event inEvent)
{
	const auto later = std::find_if(mEvents.begin(), mEvents.end(), [&](const Event& e) { return e.mTime > inEvent.mTime; });
	mEvents.insert(later, std::move(inEvent));
}

void ClipData::Mirror()
{
	const auto mirrorTurn = [](KeyTable& ioTable, size_t inFirst) { ioTable.Negate(inFirst + 1); ioTable.Negate(inFirst + 2); };
	for (size_t i = 0; i < mTurned.size(); ++i)
	{
		mTurned[i] = Poses::OtherSide(mTurned[i]);
		mirrorTurn(mKeys, i * 4);
	}
	for (size_t i = 0; i < mMoved.size(); ++i)
	{
		mMoved[i] = Poses::OtherSide(mMoved[i]);
		mKeys.Negate(mTurned.size() * 4 + i * 3);
	}
	mRoot.Negate(0);
	mirrorTurn(mRoot, 3);
}

size_t ClipData::pMemory() const
{
	return (mKeys.pCount() * mKeys.pWidth() + mRoot.pCount() * mRoot.pWidth()) * 2 * sizeof(float);
}

Clip Clip::Make(std::string inName, const Value& inDescription)
{
	return Asset(std::move(inName), AssetKind::Clip, std::make_shared<ClipData>(inDescription));
}

float Clip::pLength() const											{ return (*this)->mLength; }
bool Clip::pLoop() const											{ return (*this)->mLoop; }

void Clip::AddEvent(float inTime, std::string inMethod, Value inArgument)
{
	(*this)->AddEvent({inTime, std::move(inMethod), std::move(inArgument)});
}
