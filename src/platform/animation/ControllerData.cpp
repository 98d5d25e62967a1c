#include "platform/animation/ControllerData.h"

#include "platform/animation/ClipData.h"
#include "platform/animation/Poses.h"
#include "platform/animation/Reading.h"
#include "platform/core/Log.h"

#include <algorithm>
#include <charconv>

template <class List>
static int IndexOf(const List& inList, std::string_view inName)
{
	const auto found = std::find_if(inList.begin(), inList.end(), [&](const auto& entry) { return entry.mName == inName; });
	return found == inList.end() ? -1 : static_cast<int>(found - inList.begin());
}

int ControllerData::Find(std::string_view inParameter) const		{ return IndexOf(mParameters, inParameter); }
int ControllerData::Layer::Find(std::string_view inState) const		{ return IndexOf(mStates, inState); }

static double ReadNumber(std::string_view inText)
{
	if (inText == "true" || inText == "false")
		return inText == "true";
	double number = 0.0;
	const auto [end, error] = std::from_chars(inText.data(), inText.data() + inText.size(), number);
	if (error != std::errc() || end != inText.data() + inText.size())
		throw std::invalid_argument("\"" + std::string(inText) + "\" is no number");
	return number;
}

static ControllerData::Parameter ReadParameter(const std::string& inName, const std::string& inText)
{
	using Kind = ControllerData::ParameterKind;
	static constexpr std::pair<std::string_view, Kind> cKinds[] = {{"bool", Kind::Bool}, {"int", Kind::Int}, {"float", Kind::Float}, {"trigger", Kind::Trigger}};
	const size_t space = std::min(inText.find(' '), inText.size());
	for (const auto& [name, kind] : cKinds)
		if (inText.substr(0, space) == name)
			return {inName, kind, space < inText.size() ? ReadNumber(std::string_view(inText).substr(space + 1)) : 0.0};
	throw std::invalid_argument("\"" + inText + "\" is no kind of parameter: bool, int, float or trigger");
}

ControllerData::ControllerData(Value inDescription)
{
	const Value whole = Poses::Resolve(std::move(inDescription), {});
	if (!whole["parameters"].IsNone())
		for (const auto& [name, text] : whole["parameters"].GetMap())
			ReadAt("parameter \"" + name + "\"", [&] { mParameters.push_back(ReadParameter(name, text.GetText())); });
	for (size_t i = 0; i < whole["layers"].Size(); ++i)
		ReadAt("layer " + std::to_string(i), [&] { ReadLayer(whole["layers"][i]); });
	if (mLayers.empty())
		throw std::invalid_argument("a controller needs a layer");
	mHead = whole["head"].AsText();
	mHands[0] = whole["leftHand"].AsText();
	mHands[1] = whole["rightHand"].AsText();
}

void ControllerData::ReadLayer(const Value& inLayer)
{
	Layer layer;
	layer.mName = inLayer["name"].AsText();
	layer.mWeight = inLayer["weight"].AsFloat(1.0f);
	for (size_t i = 0; i < inLayer["bones"].Size(); ++i)
		layer.mBones.push_back(inLayer["bones"][i].GetText());

	for (const auto& [name, state] : inLayer["states"].GetMap())
		ReadAt("state \"" + name + "\"", [&] { layer.mStates.push_back(ReadState(name, state)); });
	if (layer.mStates.empty())
		throw std::invalid_argument("a layer needs a state");
	if (!inLayer["start"].IsNone())
		layer.mStart = layer.Find(inLayer["start"].GetText());
	if (layer.mStart < 0)
		throw std::invalid_argument("there is no state \"" + inLayer["start"].GetText() + "\" to start in");

	for (size_t i = 0; i < inLayer["transitions"].Size(); ++i)
		ReadAt("transition " + std::to_string(i), [&] { layer.mTransitions.push_back(ReadTransition(inLayer["transitions"][i], layer)); });
	mLayers.push_back(std::move(layer));
}

/// Of a state or of one motion in it: a clip of a bundle, one written in its place, a single pose, or none.
static Clip ReadMotion(const std::string& inName, const Value& inMotion)
{
	if (!inMotion["pose"].IsNone())
		return Clip::Make(inName, Value::Map{{"keys", Value::List{Value::Map{{"time", 0}, {"pose", inMotion["pose"]}}}}});

	const Value& text = inMotion["clip"];
	if (text.IsNone())
		return {};
	const Clip clip = text.pKind() == ValueKind::Map ? Clip::Make(inName, text) : Clip(Assets::Find(text.GetText(), AssetKind::Clip));
	if (!clip)
		Log::Error("There is no clip \"" + text.GetText() + "\" for the state \"" + inName + "\"");
	if (!clip.Get() || !inMotion["mirror"].AsBool())
		return clip;
	const auto mirrored = std::make_shared<ClipData>(*clip.Get());
	mirrored->Mirror();
	return Asset(clip.pName(), AssetKind::Clip, mirrored);
}

ControllerData::State ControllerData::ReadState(const std::string& inName, const Value& inState) const
{
	State state;
	state.mName = inName;
	if (const Value& motions = inState["motions"]; !motions.IsNone())
	{
		const Value& blend = inState["blend"];
		state.mBlendX = KnownParameter(blend[0].GetText());
		state.mBlendY = blend.Size() > 1 ? KnownParameter(blend[1].GetText()) : -1;
		for (const Value& motion : motions.GetList())
		{
			const Value& at = motion["at"];
			const Vec2 place = at.IsNumber() ? Vec2{at.AsFloat(), 0.0f} : Vec2{at[0].AsFloat(), at[1].AsFloat()};
			state.mMotions.push_back({ReadMotion(inName, motion), place});
		}
	}
	else
		state.mMotions.push_back({ReadMotion(inName, inState), {}});
	std::erase_if(state.mMotions, [](const Motion& motion) { return !motion.mClip.Get(); });

	state.mSpeed = inState["speed"].AsFloat(1.0f);
	if (state.mSpeed < 0.0f)
		throw std::invalid_argument("a state can't run backwards");
	if (!inState["length"].IsNone())
		state.mLength = static_cast<float>(inState["length"].GetDouble());
	if (state.mLength && *state.mLength <= 0.0f)
		throw std::invalid_argument("a state's length must be above 0");
	state.mLoop = inState["loop"].AsBool(!state.mMotions.empty() && state.mMotions[0].mClip.pLoop());
	if (!inState["velocity"].IsNone())
		state.mVelocity = ReadVector(inState["velocity"]);
	return state;
}

int ControllerData::KnownParameter(const std::string& inName) const
{
	const int index = Find(inName);
	if (index < 0)
		throw std::invalid_argument("there is no parameter \"" + inName + "\"");
	return index;
}

bool ControllerData::Condition::Holds(double inValue) const
{
	switch (mComparison)
	{
		case Comparison::Equal:		return inValue == mValue;
		case Comparison::Unequal:	return inValue != mValue;
		case Comparison::Less:		return inValue < mValue;
		case Comparison::AtMost:	return inValue <= mValue;
		case Comparison::Greater:	return inValue > mValue;
		case Comparison::AtLeast:	return inValue >= mValue;
	}
	return false;
}

/// "Bored", "!Bored", "SideStep == 1"
ControllerData::Condition ControllerData::ReadCondition(const std::string& inText) const
{
	static constexpr std::pair<std::string_view, Comparison> cComparisons[] = {
		{" == ", Comparison::Equal}, {" != ", Comparison::Unequal}, {" < ", Comparison::Less},
		{" <= ", Comparison::AtMost}, {" > ", Comparison::Greater}, {" >= ", Comparison::AtLeast}};
	for (const auto& [sign, comparison] : cComparisons)
		if (const size_t place = inText.find(sign); place != std::string::npos)
			return {KnownParameter(inText.substr(0, place)), comparison, ReadNumber(std::string_view(inText).substr(place + sign.size()))};
	if (inText.starts_with("!"))
		return {KnownParameter(inText.substr(1)), Comparison::Equal, 0.0};
	return {KnownParameter(inText), Comparison::Unequal, 0.0};
}

ControllerData::Transition ControllerData::ReadTransition(const Value& inTransition, const Layer& inLayer) const
{
	const auto state = [&](const Value& inName) {
		const int index = inLayer.Find(inName.GetText());
		if (index < 0)
			throw std::invalid_argument("there is no state \"" + inName.GetText() + "\"");
		return index;
	};

	Transition transition;
	if (const Value& from = inTransition["from"]; from.pKind() == ValueKind::List)
		for (const Value& name : from.GetList())
			transition.mFrom.push_back(state(name));
	else if (from.GetText() != "any")
		transition.mFrom.push_back(state(from));
	transition.mTo = state(inTransition["to"]);

	if (const Value& when = inTransition["when"]; when.pKind() == ValueKind::List)
		for (const Value& condition : when.GetList())
			transition.mWhen.push_back(ReadCondition(condition.GetText()));
	else if (!when.IsNone())
		transition.mWhen.push_back(ReadCondition(when.GetText()));
	transition.mUsesTrigger = std::any_of(transition.mWhen.begin(), transition.mWhen.end(),
		[&](const Condition& c) { return mParameters[c.mParameter].mKind == ParameterKind::Trigger; });

	transition.mExit = inTransition["exit"].AsFloat();
	transition.mBlend = inTransition["blend"].AsFloat();
	return transition;
}

void BlendWeights(const std::vector<ControllerData::Motion>& inMotions, Vec2 inPoint, std::vector<float>& outWeights)
{
	// Each place counts fully at itself and nothing from where another one stands nearer along the line between both.
	float sum = 0.0f;
	outWeights.assign(inMotions.size(), 1.0f);
	for (size_t i = 0; i < inMotions.size(); ++i)
	{
		for (size_t j = 0; j < inMotions.size(); ++j)
			if (const Vec2 way = inMotions[j].mAt - inMotions[i].mAt; way != Vec2{})
				outWeights[i] = std::min(outWeights[i], Clamp01(1.0f - (inPoint - inMotions[i].mAt).Dot(way) / way.LengthSquared()));
		sum += outWeights[i];
	}
	for (float& weight : outWeights)
		weight = sum > 0.0f ? weight / sum : 1.0f / static_cast<float>(outWeights.size());
}
