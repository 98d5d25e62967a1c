#include "platform/data/FieldReader.h"

#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/data/Json.h"

#include <cmath>
#include <limits>

namespace
{
	constexpr float cStep = std::numeric_limits<float>::infinity();	// slope of a curve that jumps

	bool PutWhole(const Value& inValue, const FieldType& inType, void* outField, bool inStrict)
	{
		std::optional<int64_t> number;
		if (inValue.pKind() == ValueKind::Whole)
			number = inValue.GetWhole();
		else if (inValue.pKind() == ValueKind::Double && inValue.GetDouble() == std::floor(inValue.GetDouble()) && std::abs(inValue.GetDouble()) < 9.2e18)
			number = inValue.AsWhole();
		else if (!inStrict && inValue.pKind() == ValueKind::Text)
			number = ParseWhole(inValue.GetText());
		else if (!inStrict && inValue.pKind() == ValueKind::Bool)
			number = inValue.AsWhole();
		if (!number || *number < inType.mLowest || *number > inType.mHighest)
			return false;
		inType.mSetWhole(outField, *number);
		return true;
	}

	bool PutFloat(const Value& inValue, const FieldType& inType, void* outField, bool inStrict)
	{
		std::optional<double> number;
		if (inValue.IsNumber() || (!inStrict && inValue.pKind() == ValueKind::Bool))
			number = inValue.AsDouble();
		else if (!inStrict && inValue.pKind() == ValueKind::Text)
			number = ParseNumber(inValue.GetText());
		if (number)
			inType.mSetFloat(outField, *number);
		return number.has_value();
	}

	bool PutBool(const Value& inValue, void* outField, bool inStrict)
	{
		std::optional<bool> flag;
		if (inValue.pKind() == ValueKind::Bool)
			flag = inValue.GetBool();
		else if (!inStrict && inValue.IsNumber())
			flag = inValue.AsBool();
		else if (const std::string text = inStrict ? "" : inValue.AsText(); text == "0" || text == "1")
			flag = text == "1";
		else
			flag = ParseBool(text);
		if (flag)
			*static_cast<bool*>(outField) = *flag;
		return flag.has_value();
	}

	std::optional<int64_t> EnumNumber(const std::string& inText, const FieldType& inType)
	{
		const auto number = inType.mNames().Value(inText);
		return number ? number : ParseWhole(inText);
	}

	bool PutEnum(const Value& inValue, const FieldType& inType, void* outField)
	{
		std::optional<int64_t> number;
		if (inValue.pKind() == ValueKind::Whole)
			number = inValue.GetWhole();
		else if (inValue.pKind() == ValueKind::Text)
			number = EnumNumber(inValue.GetText(), inType);
		if (number)
			inType.mSetWhole(outField, *number);
		return number.has_value();
	}

	bool PutText(const Value& inValue, void* outField, bool inStrict)
	{
		if (inValue.pKind() == ValueKind::List || inValue.pKind() == ValueKind::Map || (inStrict && inValue.pKind() != ValueKind::Text))
			return false;
		*static_cast<std::string*>(outField) = inValue.AsText();
		return true;
	}

	bool PutDate(const Value& inValue, void* outField)
	{
		const auto date = inValue.pKind() == ValueKind::Date ? std::optional(inValue.GetDate())
						: inValue.pKind() == ValueKind::Text ? Dates::TryParse(inValue.GetText()) : std::nullopt;
		if (date)
			*static_cast<Date*>(outField) = *date;
		return date.has_value();
	}

	bool ReadFloats(const Value& inList, std::vector<float>& outNumbers)
	{
		if (inList.pKind() != ValueKind::List)
			return false;
		for (const Value& number : inList.GetList())
		{
			if (!number.IsNumber())
				return false;
			outNumbers.push_back(number.AsFloat());
		}
		return true;
	}

	bool PutFloats(const Value& inValue, const FieldType& inType, void* outField)
	{
		std::vector<float> numbers;
		if (!ReadFloats(inValue, numbers))
			return false;
		if (inType.mKind == FieldKind::Quat && numbers.size() == 3)
		{
			*static_cast<Quat*>(outField) = Quat::FromEuler(numbers[0], numbers[1], numbers[2]);
			return true;
		}
		if (inType.mKind == FieldKind::Color && numbers.size() == 3)
			numbers.push_back(1.0f);
		if (numbers.size() != inType.mFloats)
			return false;
		std::copy(numbers.begin(), numbers.end(), static_cast<float*>(outField));
		return true;
	}

	bool PutColorText(std::string_view inText, void* outField)		// "#RRGGBB", "RRGGBBAA"
	{
		if (inText.starts_with('#'))
			inText.remove_prefix(1);
		if ((inText.size() != 6 && inText.size() != 8) || inText.find_first_not_of("0123456789abcdefABCDEF") != std::string_view::npos)
			return false;
		const uint64_t bits = std::stoull(std::string(inText) + (inText.size() == 6 ? "FF" : ""), nullptr, 16);
		*static_cast<Color*>(outField) = Color::FromHex(static_cast<uint32_t>(bits >> 8), static_cast<float>(bits & 255) / 255.0f);
		return true;
	}

	/// Keys that give no slopes are joined by straight lines.
	bool PutCurve(const Value& inValue, void* outField)
	{
		if (inValue.pKind() != ValueKind::List)
			return false;
		Curve curve;
		std::vector<bool> straight;
		for (const Value& entry : inValue.GetList())
		{
			const size_t count = entry.Size();
			if ((count != 2 && count != 4) || !entry[0].IsNumber() || !entry[1].IsNumber() || entry.pKind() != ValueKind::List)
				return false;
			const auto slope = [&](size_t i) { return entry[i].pKind() == ValueKind::Text ? cStep : entry[i].AsFloat(); };
			curve.mKeys.push_back({entry[0].AsFloat(), entry[1].AsFloat(), slope(2), slope(3)});
			straight.push_back(count == 2);
		}
		for (size_t i = 1; i < curve.mKeys.size(); ++i)
		{
			Curve::Key& from = curve.mKeys[i - 1];
			Curve::Key& to = curve.mKeys[i];
			const float slope = to.mTime > from.mTime ? (to.mValue - from.mValue) / (to.mTime - from.mTime) : 0.0f;
			if (straight[i - 1])
				from.mOut = slope;
			if (straight[i])
				to.mIn = slope;
		}
		*static_cast<Curve*>(outField) = std::move(curve);
		return true;
	}

	bool PutAsset(const Value& inValue, const FieldType& inType, void* outField)
	{
		if (!inValue.IsNone() && inValue.pKind() != ValueKind::Text)
			return false;
		if (!inType.mSetPath(outField, inValue.AsText()))
			throw std::runtime_error("there is no asset \"" + inValue.AsText() + "\"");
		return true;
	}

	bool TakesWhole(const FieldType& inType)						// a map or list as one value
	{
		switch (inType.mKind)
		{
			case FieldKind::Vec2: case FieldKind::Vec3: case FieldKind::Vec4: case FieldKind::Quat: case FieldKind::Color: case FieldKind::Rect:
			case FieldKind::Curve: case FieldKind::Value: case FieldKind::Reference: case FieldKind::Asset:
				return true;
			default:
				return false;
		}
	}

	std::string Expected(const FieldType& inType)
	{
		switch (inType.mKind)
		{
			case FieldKind::Bool:		return "true or false";
			case FieldKind::Whole:		return inType.mSize == 8 ? "a whole number" : Format("a whole number from {0} to {1}", inType.mLowest, inType.mHighest);
			case FieldKind::Float:		return "a number";
			case FieldKind::Text:		return "a text";
			case FieldKind::Enum:
			{
				std::vector<std::string> names;
				for (const EnumNames::Entry& entry : inType.mNames().Entries())
					names.push_back(entry.mName);
				return "one of " + Join(names, ", ");
			}
			case FieldKind::Color:		return "[r, g, b], [r, g, b, a] or \"#RRGGBB\"";
			case FieldKind::Quat:		return "three angles or four numbers";
			case FieldKind::Vec2: case FieldKind::Vec3: case FieldKind::Vec4: case FieldKind::Rect:
				return Format("a list of {0} numbers", inType.mFloats);
			case FieldKind::Curve:		return "a list of keys [time, value]";
			case FieldKind::Date:		return "a date";
			case FieldKind::List:		return "a list";
			case FieldKind::Asset:		return "the path of an asset";
			default:					return "a map of members";
		}
	}
}

std::string Mismatch(const FieldType& inType, const Value& inValue)
{
	std::string got = Json::Write(inValue);
	if (size_t end = 60; got.size() > end)
	{
		while ((got[end] & 0xC0) == 0x80)							// not through a character
			--end;
		got = got.substr(0, end) + "...";
	}
	return "expected " + Expected(inType) + ", got " + (inValue.IsNone() ? "nothing" : got);
}

std::string PutValue(const Value& inValue, const FieldType& inType, void* outField, const ReadContext& inContext)
{
	const bool strict = inContext.mStrict;
	bool fits = false;
	try
	{
		switch (inType.mKind)
		{
			case FieldKind::Bool:		fits = PutBool(inValue, outField, strict); break;
			case FieldKind::Whole:		fits = PutWhole(inValue, inType, outField, strict); break;
			case FieldKind::Float:		fits = PutFloat(inValue, inType, outField, strict); break;
			case FieldKind::Text:		fits = PutText(inValue, outField, strict); break;
			case FieldKind::Enum:		fits = PutEnum(inValue, inType, outField); break;
			case FieldKind::Date:		fits = PutDate(inValue, outField); break;
			case FieldKind::Curve:		fits = PutCurve(inValue, outField); break;
			case FieldKind::Color:
				fits = inValue.pKind() == ValueKind::Text ? PutColorText(inValue.GetText(), outField) : PutFloats(inValue, inType, outField);
				break;
			case FieldKind::Vec2: case FieldKind::Vec3: case FieldKind::Vec4: case FieldKind::Quat: case FieldKind::Rect:
				fits = PutFloats(inValue, inType, outField);
				break;
			case FieldKind::Value:
				*static_cast<Value*>(outField) = inValue;
				fits = true;
				break;
			case FieldKind::Reference:
				if (inContext.mReference)
					inContext.mReference(inValue, inType, outField);
				fits = true;
				break;
			case FieldKind::Asset:
				if (inContext.mAsset)
					inContext.mAsset(inValue, inType, outField);
				fits = inContext.mAsset || PutAsset(inValue, inType, outField);
				break;
			case FieldKind::List: case FieldKind::Optional: case FieldKind::Map:
				fits = inValue.IsNone();							// as absent lists are written
				if (fits)
					inType.mClear(outField);
				break;
			default:
				break;
		}
	}
	catch (const std::exception& error)								// of a hook or an asset
	{
		return error.what();
	}
	return fits ? std::string() : Mismatch(inType, inValue);
}

/// Of a list, what it holds in the end.
static FieldKind InnermostKind(const FieldType& inType)
{
	return inType.mElement ? InnermostKind(*inType.mElement) : inType.mKind;
}

bool IsRead(const Member& inMember, const ReadContext& inContext)
{
	return inMember.mKind == Member::Kind::Field && !(inMember.mMarks & Member::cWriteOnly) && InnermostKind(*inMember.mType) != FieldKind::Opaque &&
		   (inContext.mSceneFile || !(inMember.mMarks & Member::cSceneOnly));
}

bool IsWritten(const Member& inMember)
{
	const FieldKind kind = InnermostKind(*inMember.mType);
	return !(inMember.mMarks & (Member::cReadOnly | Member::cSceneOnly)) && kind != FieldKind::Opaque && kind != FieldKind::Reference;
}

bool MapKey::Set(const FieldType& inType, const std::string& inText)
{
	mText = inType.mKind == FieldKind::Text ? &inText : nullptr;
	if (mText)
		return true;
	const auto number = inType.mKind == FieldKind::Enum ? EnumNumber(inText, inType) : ParseWhole(inText);
	if (!number || (inType.mKind == FieldKind::Whole && (*number < inType.mLowest || *number > inType.mHighest)))
		return false;
	inType.mSetWhole(&mNumber, *number);
	return true;
}

// ValueBuilder ---------------------------------------------------------------------------------------------------------

Value& ValueBuilder::Place(Value inValue)
{
	if (mOpen.empty())
		return mRoot = std::move(inValue);
	Value& parent = *mOpen.back();
	if (parent.pKind() == ValueKind::List)
		return parent.ToList().emplace_back(std::move(inValue));
	return parent.ToMap()[mKey] = std::move(inValue);
}

void ValueBuilder::Add(Value inValue)		{ Place(std::move(inValue)); }
void ValueBuilder::Start(Value inEmpty)		{ mOpen.push_back(&Place(std::move(inEmpty))); }

// FieldReader ----------------------------------------------------------------------------------------------------------

FieldReader::FieldReader(const FieldType& inType, void* outField, const ReadContext& inContext)
	: mContext(inContext), mRoot{&inType, outField}
{
}

FieldReader::FieldReader(const ClassInfo& inClass, void* outObject, const ReadContext& inContext)
	: mContext(inContext), mRoot{nullptr, outObject}, mRootClass(&inClass)
{
}

/// Where the next value belongs. Lists and maps get a fresh entry for it.
FieldReader::Target FieldReader::Next()
{
	if (mLevels.empty())
		return mRoot;
	Level& level = mLevels.back();
	if (level.mClass)
		return level.mMember ? Target{level.mMember->mType, level.mMember->In(level.mField)} : Target{};
	if (level.mType->mKind == FieldKind::List)
	{
		++level.mNext;
		return {level.mType->mElement, level.mType->mAdd(level.mField)};
	}
	MapKey key;
	if (key.Set(*level.mType->mKey, level.mKey))
		return {level.mType->mElement, level.mType->mPut(level.mField, key.Get())};
	Report(Mismatch(*level.mType->mKey, level.mKey));
	return {};
}

void FieldReader::Put(const Value& inValue, Target inTarget)
{
	const FieldType* optional = inTarget.mType->mKind == FieldKind::Optional && !inValue.IsNone() ? inTarget.mType : nullptr;
	void* field = optional ? optional->mAdd(inTarget.mField) : inTarget.mField;
	std::string problem = PutValue(inValue, optional ? *optional->mElement : *inTarget.mType, field, mContext);
	if (problem.empty())
		return;
	if (optional)
		optional->mClear(inTarget.mField);
	Report(std::move(problem));
}

void FieldReader::Add(Value inValue)
{
	if (mSkipped > 0)
		return;
	if (mTree.IsOpen())
		mTree.Add(std::move(inValue));
	else if (const Target target = Next(); target.mType)
		Put(inValue, target);
}

void FieldReader::Start(bool inIsMap)
{
	const auto empty = [&] { return inIsMap ? Value(Value::Map()) : Value(Value::List()); };
	if (mSkipped > 0)
	{
		++mSkipped;
		return;
	}
	if (mTree.IsOpen())
		return mTree.Start(empty());
	if (mLevels.empty() && mRootClass && inIsMap)
		return Enter(nullptr, mRootClass, mRoot.mField);

	Target target = Next();
	const Target optional = target.mType && target.mType->mKind == FieldKind::Optional ? target : Target();
	if (optional.mType)
		target = {optional.mType->mElement, optional.mType->mAdd(optional.mField)};
	const FieldType* type = target.mType;
	if (type && TakesWhole(*type))
	{
		mTreeTarget = {type, target.mField};
		return mTree.Start(empty());
	}
	const bool fits = type && (inIsMap ? type->mKind == FieldKind::Record || type->mKind == FieldKind::Map : type->mKind == FieldKind::List);
	if (!fits)
	{
		++mSkipped;
		if (optional.mType)
			optional.mType->mClear(optional.mField);
		if (type)
			Report(Mismatch(*type, empty()));
		return;
	}
	if (type->mClear)
		type->mClear(target.mField);
	Enter(type, type->mKind == FieldKind::Record ? &type->mClass() : nullptr, target.mField);
}

void FieldReader::Enter(const FieldType* inType, const ClassInfo* inClass, void* outField)
{
	Level& level = mLevels.emplace_back();
	level.mType = inType;
	level.mClass = inClass;
	level.mField = outField;
}

void FieldReader::Key(std::string& ioKey)
{
	if (mSkipped > 0)
		return;
	if (mTree.IsOpen())
		return mTree.Key(std::move(ioKey));
	Level& level = mLevels.back();
	if (!level.mClass)
	{
		level.mKey = std::move(ioKey);
		return;
	}
	const std::vector<Member>& members = level.mClass->mFields;
	level.mMember = nullptr;
	for (size_t i = 0, at = level.mNext; i < members.size() && !level.mMember; ++i, ++at)
	{
		at = at < members.size() ? at : 0;
		if (members[at].mName == ioKey && IsRead(members[at], mContext))
		{
			level.mMember = &members[at];
			level.mNext = at + 1;
		}
	}
	if (mContext.mStrict)
		level.mSeen.push_back(level.mMember);
	if (!level.mMember && mContext.mKnownOnly)
	{
		level.mKey = std::move(ioKey);
		Report(std::string(level.mClass->mName) + " has no such member");
	}
}

void FieldReader::End()
{
	if (mSkipped > 0)
	{
		--mSkipped;
		return;
	}
	if (mTree.IsOpen())
	{
		mTree.End();
		if (!mTree.IsOpen())
			Put(mTree.Take(), mTreeTarget);
		return;
	}
	if (const Level& level = mLevels.back(); level.mClass)
	{
		if (mContext.mStrict)
			CheckMembers(level);
		if (std::string problem = mContext.mCheck ? mContext.mCheck(*level.mClass, level.mField) : ""; !problem.empty())
			Report(std::move(problem));
	}
	mLevels.pop_back();
}

void FieldReader::CheckMembers(const Level& inRecord)
{
	for (const Member& member : inRecord.mClass->mFields)
		if (IsRead(member, mContext) && !(member.mMarks & Member::cSkipUnset) &&
			std::find(inRecord.mSeen.begin(), inRecord.mSeen.end(), &member) == inRecord.mSeen.end())
		{
			mLevels.back().mMember = &member;
			Report("the member is missing");
		}
}

void FieldReader::Report(std::string inMessage)
{
	mAllFitted = false;
	std::string path = mContext.mPath, member, object;
	for (const Level& level : mLevels)
	{
		if (!level.mClass && level.mType->mKind == FieldKind::List)
		{
			path += "[" + std::to_string(level.mNext - 1) + "]";
			continue;
		}
		member = level.mMember ? std::string(level.mMember->mName) : level.mKey;
		(path += path.empty() ? "" : ".") += member;
		if (level.mClass)
			object = level.mClass->mName;
	}
	mContext.Report(std::move(inMessage), std::move(path), std::move(member), std::move(object));
}
