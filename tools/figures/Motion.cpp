#include "Motion.h"

#include <fmt/format.h>

static constexpr float cStanding = 0.03f;								// height of the toes' joint, metres
static constexpr float cBeat = 1.0f / 24.0f, cSlowBeat = 1.0f / 10.0f;	// seconds from key to key in the finished clip; of a long one

/// Goes through values at times without swinging over any of them, so what is equal in two keys rests between them.
static float Through(const std::vector<float>& inTimes, const std::vector<float>& inValues, bool inLoop, float inTime)
{
	const int count = static_cast<int>(inTimes.size());
	if (count == 1 || inTime <= inTimes.front())
		return inValues.front();
	if (inTime >= inTimes.back())
		return inValues.back();
	int i = 0;
	while (inTimes[i + 1] < inTime)
		++i;

	const auto slope = [&](int inSegment) { return (inValues[inSegment + 1] - inValues[inSegment]) / (inTimes[inSegment + 1] - inTimes[inSegment]); };
	const auto tangent = [&](int inKey)
	{
		const bool isEnd = inKey == 0 || inKey == count - 1;
		if (isEnd && !inLoop)
			return 0.0f;
		const float before = slope(isEnd ? count - 2 : inKey - 1), after = slope(isEnd ? 0 : inKey);
		return before * after <= 0.0f ? 0.0f : 2.0f * before * after / (before + after);
	};
	const float step = inTimes[i + 1] - inTimes[i], t = (inTime - inTimes[i]) / step, t2 = t * t, t3 = t2 * t;
	return inValues[i] * (2.0f * t3 - 3.0f * t2 + 1.0f) + inValues[i + 1] * (3.0f * t2 - 2.0f * t3)
		+ step * (tangent(i) * (t3 - 2.0f * t2 + t) + tangent(i + 1) * (t3 - t2));
}

Stance Motion::StanceAt(float inTime) const
{
	std::vector<float> times, values(mKeys.size());
	for (const Key& key : mKeys)
		times.push_back(key.mTime);
	const auto number = [&](const auto& inOf)
	{
		for (size_t i = 0; i < mKeys.size(); ++i)
			values[i] = inOf(mKeys[i].mStance);
		return Through(times, values, mLoop, inTime);
	};
	const auto vector = [&](const auto& inOf)
	{
		return Vec3{number([&](const Stance& s) { return inOf(s).x; }), number([&](const Stance& s) { return inOf(s).y; }), number([&](const Stance& s) { return inOf(s).z; })};
	};
	const auto turn = [&](const auto& inOf)
	{
		std::vector<Quat> turns;
		for (const Key& key : mKeys)
		{
			const Quat next = inOf(key.mStance);
			turns.push_back(turns.empty() || turns.back().Dot(next) >= 0.0f ? next : Quat{-next.x, -next.y, -next.z, -next.w});
		}
		const auto part = [&](float Quat::* inPart)
		{
			for (size_t i = 0; i < turns.size(); ++i)
				values[i] = turns[i].*inPart;
			return Through(times, values, mLoop, inTime);
		};
		return Quat{part(&Quat::x), part(&Quat::y), part(&Quat::z), part(&Quat::w)}.Normalised();
	};

	Stance stance;
	stance.mHips = vector([](const Stance& s) { return s.mHips; });
	stance.mHipsTurn = turn([](const Stance& s) { return s.mHipsTurn; });
	for (const Key& key : mKeys)
		for (const auto& [bone, own] : key.mStance.mTurns)
			if (!stance.mTurns.contains(bone))
				stance.mTurns[bone] = turn([&](const Stance& s)
				{
					const auto found = s.mTurns.find(bone);
					return found != s.mTurns.end() ? found->second : Quat{};
				});

	for (int side = 0; side < 2; ++side)
	{
		Stance::Foot& foot = stance.mFeet[side];
		foot.mPlace = vector([&](const Stance& s) { return s.mFeet[side].mPlace; });
		foot.mTurn = turn([&](const Stance& s) { return s.mFeet[side].mTurn; });
		foot.mKnee = vector([&](const Stance& s) { return s.mFeet[side].mKnee; }).Normalised();

		// A foot that changes its place on the ground steps there: heel first up, then toes.
		size_t next = 1;
		while (next < mKeys.size() && mKeys[next].mTime < inTime)
			++next;
		if (next >= mKeys.size())
			continue;
		const Vec3 from = mKeys[next - 1].mStance.mFeet[side].mPlace, to = mKeys[next].mStance.mFeet[side].mPlace;
		const float way = Distance(from.Flat(), to.Flat());
		if (way < 0.02f || from.y > cStanding + 0.02f || to.y > cStanding + 0.02f)
			continue;
		const float part = (inTime - mKeys[next - 1].mTime) / (mKeys[next].mTime - mKeys[next - 1].mTime);
		const float high = std::sin(part * cPi) * std::min(way * 0.3f, 0.14f);
		foot.mPlace.y += high;
		foot.mTurn = foot.mTurn * Quat::FromEuler(std::sin(part * 2.0f * cPi) * std::min(way * 90.0f, 35.0f), 0.0f, 0.0f);
	}
	return stance;
}

/// Between two places the ball flies as if it were thrown; it rests where they are the same.
Vec3 Motion::BallAt(float inTime) const
{
	static constexpr float cGravity = 9.81f;
	size_t next = 0;
	while (next < mBall.size() && mBall[next].first < inTime)
		++next;
	if (next == 0 || next == mBall.size())
		return next == 0 ? mBall.front().second : mBall.back().second;
	const auto& [start, from] = mBall[next - 1];
	const auto& [end, to] = mBall[next];
	const float flown = inTime - start, left = end - inTime;
	return Blend(from, to, flown / (end - start)) + Vec3::Up() * (from == to ? 0.0f : 0.5f * cGravity * flown * left);
}

Posture Motion::At(float inTime, const Skeleton& inSkeleton) const
{
	Posture posture = StanceAt(inTime).Solve(inSkeleton);
	posture.mPlaces["Bip001"] = posture.mPlaces["Bip001"] - mSpeed * inTime;
	if (!mBall.empty())
		posture.mPlaces["Ball_root"] = BallAt(inTime);
	return posture;
}

std::string Motion::ToJson(const Skeleton& inSkeleton) const
{
	const int beats = std::max(1, static_cast<int>(std::lround(mLength / (mLength > 2.5f ? cSlowBeat : cBeat))));
	std::string keys;
	for (int i = 0; i <= (mLength > 0.0f ? beats : 0); ++i)
	{
		const float time = mLength * static_cast<float>(i) / static_cast<float>(beats);
		const Posture posture = At(time, inSkeleton);
		std::string bones;
		for (const Skeleton::Bone& bone : inSkeleton.pBones())
		{
			const auto turn = posture.mTurns.find(bone.mName);
			const auto place = posture.mPlaces.find(bone.mName);
			const Vec3 t = turn != posture.mTurns.end() ? turn->second : Vec3{};
			const std::string angles = fmt::format("[{:.1f}, {:.1f}, {:.1f}]", t.x + 0.0f, t.y + 0.0f, t.z + 0.0f);
			if (place != posture.mPlaces.end())
				bones += fmt::format("{}\"{}\": {{\"position\": [{:.4f}, {:.4f}, {:.4f}], \"rotation\": {}}}", bones.empty() ? "" : ", ",
									 bone.mName, place->second.x, place->second.y, place->second.z, angles);
			else if (turn != posture.mTurns.end())
				bones += fmt::format("{}\"{}\": {}", bones.empty() ? "" : ", ", bone.mName, angles);
		}
		keys += fmt::format("{}\t\t{{\"time\": {:.4f}, \"pose\": {{{}}}}}", i > 0 ? ",\n" : "", time, bones);
	}

	std::string calls;
	for (const Call& call : mCalls)
		calls += fmt::format("{}{{\"time\": {:.3f}, \"method\": \"{}\"}}", calls.empty() ? "" : ", ", call.mTime, call.mMethod);
	std::string faces;
	for (const Face& face : mFaces)
	{
		std::string weights;
		for (const Vec2 key : face.mKeys)
			weights += fmt::format("{}[{:.3f}, {:.0f}]", weights.empty() ? "" : ", ", key.x, key.y);
		faces += fmt::format("{}\n\t\t{{\"object\": \"./{}\", \"field\": \"SkinnedRenderer._BlendShapes.{}\", \"keys\": [{}]}}",
							 faces.empty() ? "" : ",", face.mObject, face.mExpression, weights);
	}
	return fmt::format("{{\n\t\"length\": {:.4f}, \"loop\": {},\n\t\"events\": [{}],\n\t\"fields\": [{}],\n\t\"keys\": [\n{}\n\t]\n}}\n",
					   mLength, mLoop, calls, faces, keys);
}

std::map<std::string, Motion> ReadMotions(const std::filesystem::path& inFile, const std::map<std::string, Stance>& inStances,
										  const Skeleton& inSkeleton, const std::vector<std::string>& inExpressions)
{
	static constexpr float cCentimetre = 0.01f;
	std::map<std::string, Motion> motions;
	Motion* motion = nullptr;
	std::pair<Vec3, float> start;
	for (RecipeLine& line : ReadRecipe(inFile))
	{
		const std::string word = line.Word("clip, at, call, face or ball");
		if (word == "clip")												// NAME SECONDS [loop] [moving X Z] [from X Z YAW]
		{
			motion = &motions[line.Word("the name of the clip")];
			motion->mLength = line.Number("its length in seconds");
			motion->mLoop = line.Take("loop");
			if (line.Take("moving"))
			{
				motion->mSpeed.x = line.Number("metres a second to its right");
				motion->mSpeed.z = line.Number("metres a second forward");
			}
			start = {};
			if (line.Take("from"))										// all places are seen from here
			{
				const float x = line.Number("x in centimetres"), z = line.Number("z in centimetres");
				start = {Vec3{x, 0.0f, z} * cCentimetre, line.Number("a yaw in degrees")};
			}
		}
		else if (motion && word == "at")								// SECONDS POSE [mirror] [place X Z YAW] [stay R] [stay L]
		{
			const float time = line.Number("seconds");
			const std::string name = line.Word("the name of a pose");
			if (!inStances.contains(name))
				line.Fail("a pose, not \"" + name + '"');
			Stance stance = line.Take("mirror") ? inStances.at(name).Mirrored() : inStances.at(name);
			Vec3 place = motion->mSpeed * time;
			float yaw = 0.0f;
			if (line.Take("place"))
			{
				place.x += line.Number("x in centimetres") * cCentimetre;
				place.z += line.Number("z in centimetres") * cCentimetre;
				yaw = line.Number("a yaw in degrees");
			}
			stance = stance.Placed(place, yaw).Placed(start.first, start.second);
			while (line.Take("stay"))									// a foot stands where it stood in the key before
			{
				const int side = line.Word("R or L") == "R" ? 0 : 1;
				if (motion->mKeys.empty())
					line.Fail("a key before this one");
				const Stance::Foot& before = motion->mKeys.back().mStance.mFeet[side];
				Stance::Foot& foot = stance.mFeet[side];
				foot.mPlace = {before.mPlace.x, foot.mPlace.y, before.mPlace.z};
			}
			motion->mKeys.push_back({time, std::move(stance)});
		}
		else if (motion && word == "call")								// SECONDS METHOD
		{
			const float time = line.Number("seconds");
			motion->mCalls.push_back({time, line.Word("a method")});
		}
		else if (motion && word == "face")								// OBJECT EXPRESSION SECONDS WEIGHT ...
		{
			Motion::Face face{line.Word("the object of the head")};
			const std::string name = line.Word("an expression");
			const auto expression = std::find(inExpressions.begin(), inExpressions.end(), name);
			if (expression == inExpressions.end())
				line.Fail("an expression of the head, not \"" + name + '"');
			face.mExpression = static_cast<int>(expression - inExpressions.begin());
			while (!line.AtEnd())
			{
				const float time = line.Number("seconds");
				face.mKeys.push_back({time, line.Number("a weight, 0 to 100")});
			}
			motion->mFaces.push_back(std::move(face));
		}
		else if (motion && word == "ball")								// SECONDS X Y Z ...
			while (!line.AtEnd())
			{
				const float time = line.Number("seconds");
				motion->mBall.emplace_back(time, line.Vector("a place in centimetres") * cCentimetre);
			}
		else
			line.Fail("clip, at, call, face or ball, not \"" + word + '"');
		line.End();
	}
	return motions;
}
