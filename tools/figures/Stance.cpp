/*
 * Turns the lines of a pose recipe into stances and works out the bone angles of a whole figure
 * from a stance. ReadStances starts a pose blank or from one above it and hands its further lines
 * to Read, which keeps hips and feet in the figure's frame but arms as turns against their
 * parents. Solve finds the knees late, from hips and feet, so Mirrored and Placed have to be
 * applied before it. Leg turns become a foot at once, with the hips read so far, so a hips line
 * has to stand above them.
 */
#include "Stance.h"

static constexpr float cCentimetre = 0.01f;
static constexpr float cStanding = 0.03f;								// height of the toes' joint
static const char* const cSides[] = {"R_", "L_"};

static std::string Bone(const std::string& inShort)					{ return "Bip001_" + inShort; }

/// The angles as people write them: a knee that bends by 100 degrees reads 100 0 0, not 80 180 180.
static Vec3 Written(Quat inTurn)
{
	// Brings an angle to within half a turn of zero: 270 becomes -90.
	const auto signedAngle = [](float inAngle) { return inAngle - 360.0f * std::round(inAngle / 360.0f); };
	const Vec3 e = inTurn.Euler();
	const Vec3 one{signedAngle(e.x), signedAngle(e.y), signedAngle(e.z)};
	// Every rotation has this second set of angles. For 80 180 180 it gives 100 0 0, which wins
	// below because its y and z add up to 0 instead of 360.
	const Vec3 other{signedAngle(180.0f - e.x), signedAngle(e.y + 180.0f), signedAngle(e.z + 180.0f)};
	return std::abs(other.y) + std::abs(other.z) < std::abs(one.y) + std::abs(one.z) ? other : one;
}

/// The turn of a bone that hangs down to the next joint and bends about its x axis.
static Quat Hanging(Vec3 inFrom, Vec3 inTo, Vec3 inForward)
{
	// Bones hang along -y, so y runs from the lower joint to the upper one. The cross products
	// square the forward direction to it: inForward may lean, but must not run along the bone.
	const Vec3 up = (inFrom - inTo).Normalised();
	const Vec3 right = up.Cross(inForward).Normalised();
	return Quat::Look(right.Cross(up), up);
}

/// Where the middle joint of two bones lies when their ends are given; it points along the forward direction.
static Vec3 MiddleJoint(Vec3 inFrom, Vec3& ioTo, float inUpper, float inLower, Vec3 inForward)
{
	const Vec3 way = ioTo - inFrom;
	// Keeps the triangle of both bones solvable. Two bones of 0.4 reach 0.7996 at most, so the
	// joint keeps a slight bend; an end out of reach slides along its line, and the caller gets
	// the new place through ioTo.
	const float length = std::clamp(way.Length(), std::abs(inUpper - inLower) + 0.01f, (inUpper + inLower) * 0.9995f);
	const Vec3 along = way.Normalised();
	ioTo = inFrom + along * length;
	// Law of cosines: how far along the line the joint lies. For two bones of 0.4 and a length of
	// 0.6 that is 0.3, and the joint stands out by sqrt(0.16 - 0.09), about 0.26.
	const float part = (inUpper * inUpper - inLower * inLower + length * length) / (2.0f * length);
	const Vec3 out = (inForward - along * along.Dot(inForward)).Normalised();
	return inFrom + along * part + out * std::sqrt(std::max(inUpper * inUpper - part * part, 0.0f));
}

void Stance::Read(const std::string& inWord, RecipeLine& ioLine, const Skeleton& inSkeleton)
{
	const auto side = [&]
	{
		if (ioLine.Take("R"))
			return 0;
		if (!ioLine.Take("L"))
			ioLine.Fail("R or L");
		return 1;
	};

	if (inWord == "hips")												// place [turn]
	{
		mHips = ioLine.Vector("the place of the hips in centimetres") * cCentimetre;
		mHipsTurn = ioLine.AtEnd() ? Quat{} : Quat::FromEuler(ioLine.Vector("their turn in degrees"));
	}
	else if (inWord == "turn")											// bone turn
	{
		const std::string name = ioLine.Word("a bone");
		const Vec3 turn = ioLine.Vector("its turn in degrees");
		if (inSkeleton.Find(name) < 0)
			ioLine.Fail("a bone of the skeleton, not \"" + name + '"');
		if (name.ends_with("_Thigh") || name.ends_with("_Calf") || name.ends_with("_Foot"))
		{
			// Turns gather over several lines, so thigh, calf and foot may come in any order. Each
			// one rebuilds the foot and replaces what a foot line above has set.
			mLegTurns[Bone(name)] = turn;
			ReadLeg(name[0] == 'L', inSkeleton);
		}
		else
			mTurns[Bone(name)] = Quat::FromEuler(turn);
	}
	else if (inWord == "foot")											// side, x, z, yaw [heel up] [height]
	{
		Foot& foot = mFeet[side()];
		// Declarators are evaluated from left to right, so the numbers are taken in the order of
		// the line.
		const float x = ioLine.Number("x in centimetres"), z = ioLine.Number("z in centimetres"), yaw = ioLine.Number("its yaw");
		const float heel = ioLine.AtEnd() ? 0.0f : ioLine.Number("how far the heel is up, in degrees");
		const float height = ioLine.AtEnd() ? 0.0f : ioLine.Number("its height in centimetres");
		// 10 and 14 without a height give 0.10, 0.03, 0.14. The knee follows the yaw alone, so a
		// raised heel does not tip it.
		foot = {Vec3{x, height, z} * cCentimetre + Vec3::Up() * cStanding, Quat::FromEuler(heel, yaw, 0.0f), Quat::FromEuler(0.0f, yaw, 0.0f) * Vec3::Forward()};
	}
	else if (inWord == "hand")											// side, place of the wrist from the neck, where the elbow points
	{
		const int which = side();
		const Vec3 place = ioLine.Vector("the place of the wrist, seen from the neck, in centimetres") * cCentimetre;
		const auto offset = [&](const char* inBone) { return inSkeleton.pBones()[inSkeleton.Find(cSides[which] + std::string(inBone))].mOffset; };
		const Vec3 shoulder = offset("Clavicle") + offset("UpperArm");
		Vec3 wrist = place;
		const Vec3 elbow = ioLine.AtEnd() ? Quat::Between(-Vec3::Up(), wrist - shoulder) * -Vec3::Forward()	// as it comes, without a twist
										  : ioLine.Vector("where the elbow points").Normalised();
		// The next joint's offset along -y is the length of a bone. The wrist may be pulled within
		// reach here, so the turns below need the changed one and not the place as read.
		const Vec3 joint = MiddleJoint(shoulder, wrist, -offset("Forearm").y, -offset("Hand").y, elbow);
		// The elbow juts out at the back of the arm, so the front of both bones is the opposite
		// direction. For a knee it is the same direction.
		const Quat upper = Hanging(shoulder, joint, -elbow), lower = Hanging(joint, wrist, -elbow);
		mTurns[Bone(cSides[which] + std::string("UpperArm"))] = upper;
		mTurns[Bone(cSides[which] + std::string("Forearm"))] = upper.Inverse() * lower;
	}
	else
		ioLine.Fail("hips, turn, foot or hand, not \"" + inWord + '"');
	ioLine.End();
}

// Stands a figure on the current hips with the leg turns alone and reads back where toe joint,
// foot and thigh have ended up. From then on the leg is known only by its foot, and Solve bends it
// anew.
void Stance::ReadLeg(int inSide, const Skeleton& inSkeleton)
{
	Posture posture;
	posture.mPlaces["Bip001"] = mHips;
	posture.mTurns = mLegTurns;
	posture.mTurns["Bip001"] = Written(mHipsTurn);
	const std::vector<Pose> bones = inSkeleton.Stand(posture);
	const auto bone = [&](const char* inName) { return bones[inSkeleton.Find(cSides[inSide] + std::string(inName))]; };
	mFeet[inSide] = {bone("Toe0").mPosition, bone("Foot").mRotation, bone("Thigh").mRotation * Vec3::Forward()};
}

Stance Stance::Mirrored() const
{
	const auto place = [](Vec3 p) { return Vec3{-p.x, p.y, p.z}; };
	// A mirror across the x axis keeps turns about x and reverses those about y and z: a yaw of 30
	// becomes -30, a pitch stays.
	const auto turn = [](Quat q) { return Quat{q.x, -q.y, -q.z, q.w}; };
	Stance mirrored;
	mirrored.mHips = place(mHips);
	mirrored.mHipsTurn = turn(mHipsTurn);
	for (const auto& [bone, own] : mTurns)
	{
		std::string other = bone;
		// Bones of one side hand their turn to the other; those without a side, such as the spine,
		// keep their name.
		if (const size_t side = bone.find("_R_"); side != std::string::npos)
			other[side + 1] = 'L';
		else if (const size_t left = bone.find("_L_"); left != std::string::npos)
			other[left + 1] = 'R';
		mirrored.mTurns[other] = turn(own);
	}
	for (int side = 0; side < 2; ++side)
		mirrored.mFeet[1 - side] = {place(mFeet[side].mPlace), turn(mFeet[side].mTurn), place(mFeet[side].mKnee)};
	return mirrored;
}

Stance Stance::Placed(Vec3 inPlace, float inYaw) const
{
	const Pose way{inPlace, Quat::FromEuler(0.0f, inYaw, 0.0f)};
	// Only hips and feet are in the figure's frame. The other turns are relative to parents and
	// move along unchanged.
	Stance placed = *this;
	placed.mHips = way * mHips;
	placed.mHipsTurn = way.mRotation * mHipsTurn;
	for (Foot& foot : placed.mFeet)
		foot = {way * foot.mPlace, way.mRotation * foot.mTurn, way.mRotation * foot.mKnee};
	return placed;
}

Posture Stance::Solve(const Skeleton& inSkeleton) const
{
	Posture posture;
	posture.mPlaces["Bip001"] = mHips;
	posture.mTurns["Bip001"] = Written(mHipsTurn);
	std::map<std::string, Quat> turns = mTurns;
	for (const char* side : cSides)										// a raised arm takes the shoulder along
	{
		const auto arm = turns.find(Bone(side + std::string("UpperArm")));
		if (arm == turns.end())
			continue;
		const float raised = AngleBetween(arm->second * -Vec3::Up(), -Vec3::Up());
		// An arm raised by 90 degrees lifts the shoulder by (90 - 55) * 0.3 = 10.5; up to 55
		// nothing happens. The sign differs because the sides turn opposite ways about z.
		const float lift = std::clamp((raised - 55.0f) * 0.3f, 0.0f, 32.0f) * (side[0] == 'R' ? 1.0f : -1.0f);
		const Quat shoulder = Quat::FromEuler(0.0f, 0.0f, lift);
		// This may insert an entry, which leaves the iterator to the arm valid in a map. The arm
		// gives back what the shoulder takes, so with no clavicle turn of its own the arm still
		// points where it was told to.
		Quat& clavicle = turns[Bone(side + std::string("Clavicle"))];
		clavicle = shoulder * clavicle;
		arm->second = shoulder.Inverse() * arm->second;
	}
	// Turns of less than about 0.16 degrees are left out; the absolute value is needed as q and -q
	// are the same turn.
	for (const auto& [bone, turn] : turns)
		if (std::abs(turn.w) < 0.999999f)
			posture.mTurns[bone] = Written(turn);

	// The legs are not solved yet, so only the spine, which carries the thighs, is read from these
	// poses.
	const std::vector<Pose> bones = inSkeleton.Stand(posture);
	for (int side = 0; side < 2; ++side)
	{
		const auto name = [&](const char* inBone) { return Bone(cSides[side] + std::string(inBone)); };
		const auto offset = [&](const char* inBone) { return inSkeleton.pBones()[inSkeleton.Find(name(inBone))].mOffset; };
		const Foot& foot = mFeet[side];
		const Pose& spine = bones[inSkeleton.Find(Bone("Spine"))];
		const Vec3 hip = spine * offset("Thigh");
		// The toe joint is what stays in place, so the ankle is found backwards from it through
		// the foot's turn.
		Vec3 ankle = foot.mPlace - foot.mTurn * offset("Toe0");
		const Vec3 knee = MiddleJoint(hip, ankle, -offset("Calf").y, -offset("Foot").y, foot.mKnee);
		const Quat thigh = Hanging(hip, knee, foot.mKnee), calf = Hanging(knee, ankle, foot.mKnee);
		// The three turns are known in the figure's frame, but a posture wants each in its
		// parent's: spine, thigh, calf.
		posture.mTurns[name("Thigh")] = Written(spine.mRotation.Inverse() * thigh);
		posture.mTurns[name("Calf")] = Written(thigh.Inverse() * calf);
		posture.mTurns[name("Foot")] = Written(calf.Inverse() * foot.mTurn);

		const float pitch = std::asin(std::clamp(-(foot.mTurn * Vec3::Forward()).y, -1.0f, 1.0f)) * cRadToDeg;
		// 1 on the ground, 0 from five centimetres above it. A foot pitched by 30 degrees and 2.5
		// centimetres up bends its toes back by 15.
		const float stands = Clamp01(1.0f - (foot.mPlace.y - cStanding) / 0.05f);
		if (const float bend = std::clamp(pitch, 0.0f, 50.0f) * stands; bend > 0.5f)	// toes stay on the ground
			posture.mTurns[name("Toe0")] = {-bend, 0.0f, 0.0f};
	}
	return posture;
}

std::map<std::string, Stance> ReadStances(const std::filesystem::path& inFile, const Skeleton& inSkeleton)
{
	std::map<std::string, Stance> stances;
	Stance* stance = nullptr;
	for (RecipeLine& line : ReadRecipe(inFile))
	{
		const std::string word = line.Word("a word");
		if (word == "pose")												// NAME [like OTHER [mirror]]
		{
			const std::string name = line.Word("the name of the pose");
			Stance start;
			if (line.Take("like"))
			{
				const std::string other = line.Word("the name of a pose");
				// Has to come before the lookups below, as the index operator would add a blank
				// pose under an unknown name.
				if (!stances.contains(other))
					line.Fail("a pose that stands above, not \"" + other + '"');
				start = line.Take("mirror") ? stances[other].Mirrored() : stances[other];
			}
			line.End();
			// The pose is a copy, so its lines do not change the one it is like. Map entries stay
			// where they are when others are added, which keeps this pointer good.
			stance = &(stances[name] = start);
		}
		else if (stance)
			stance->Read(word, line, inSkeleton);
		else
			line.Fail("a pose before anything else");
	}
	return stances;
}
