#pragma once

#include "platform/physics/Collider.h"
#include "platform/physics/Insides.h"

#include <array>
#include <unordered_map>

/// A collider as it was last seen. Its poses are those of its centre, without scale.
struct Placed
{
	Bounds mReach;													// in the whole step; empty: nothing can meet it
	Bounds mDisturbed;												// where it was and is, when it has changed since the last step and is solid
	Collider* mCollider = nullptr;									// none: gone, and with the next look the entry, too
	Body* mBody = nullptr;
	uint32_t mNumber = 0;											// of the collider
	uint32_t mVersion = 0;											// of the transform
	int mLayer = 0;
	bool mTrigger = false;
	bool mMoved = false;											// in this step
	Vec3 mScale;
	Collider::Shape mShape;
	Pose mNow;
	Pose mBefore;													// at the end of the last step
	Pose mStepped;													// as the step began; between steps others may look, too

	Pose At(float inTime) const;									// 0 to 1 in this step
	Vec3 VelocityAt(Vec3 inPoint) const;							// of the place that is there at the step's end
};

/// Where all colliders are. It looks for itself what has changed: nobody has to report that he moved, switched or changed one.
class Surroundings
{
public:
	Surroundings()													{ mMeets.fill(~0u); }

	void Add(Collider& inCollider)									{ mNew.push_back(&inCollider); }
	void Remove(Collider& inCollider);

	void Add(Body& inBody)											{ mBodies.push_back(&inBody); }
	void Remove(Body& inBody);
	const std::vector<Body*>& pBodies() const						{ return mBodies; }

	void Look();
	uint32_t pVersion() const										{ return mVersion; }		// rises when a look finds a change
	/// The same, and from here on things move from where they were to where they are.
	void BeginStep();
	/// At once, for a collider whose body has just moved.
	void LookAt(Placed& ioPlaced)									{ ioPlaced.mVersion = 0; Refresh(ioPlaced); }
	/// Until then others count on this move.
	void Expect(Placed& ioPlaced, Vec3 inMove);

	std::vector<Placed>& pAll()										{ return mAll; }		// in order of appearance
	Placed* Find(const Collider* inCollider);

	bool LayersMeet(int inLayer, int inOther) const					{ return mMeets[inLayer] >> inOther & 1; }
	void LayersMeet(int inLayer, int inOther, bool inMeet);
	/// Whether two may touch or enter each other at all.
	bool CanMeet(const Placed& inOne, const Placed& inOther) const
	{
		return LayersMeet(inOne.mLayer, inOther.mLayer) && (inOne.mBody != inOther.mBody || !inOne.mBody);
	}

	/// Whether something solid came, went or moved there since the last step; what the body does itself doesn't count.
	bool IsDisturbed(const Bounds& inBounds, const Body& inBody) const;
	void CalmDown();

	/// Who is inside which trigger, as far as it is told. Colliders that go or become solid leave it without an exit;
	/// who stands in one that becomes a trigger never entered.
	Insides& pInsides()												{ return mInsides; }

private:
	bool Refresh(Placed& ioPlaced);
	void Flip(const Placed& inPlaced);
	Body* BodyOf(const SceneObject& inObject);

	std::vector<Placed> mAll;
	std::vector<Collider*> mNew;
	std::vector<Body*> mBodies;										// inactive ones too
	std::vector<uint32_t> mFlipped;									// their trigger flag has changed
	Insides mInsides;
	std::vector<Bounds> mLeft;										// where solid ones have gone since the last step
	std::array<uint32_t, 32> mMeets;								// a bit for each layer that meets this one
	std::unordered_map<const SceneObject*, Body*> mBodyOf;			// as of this version of the tree
	uint32_t mTreeVersion = 0;
	uint32_t mVersion = 0;
	bool mAnyGone = false;
};

inline bool Overlap(const Bounds& a, const Bounds& b)
{
	return a.mMin.x <= b.mMax.x && b.mMin.x <= a.mMax.x && a.mMin.z <= b.mMax.z && b.mMin.z <= a.mMax.z && a.mMin.y <= b.mMax.y && b.mMin.y <= a.mMax.y;
}
/// As they are now. Meshes are surfaces; two of them never overlap.
bool Overlap(const Placed& inOne, const Placed& inOther, float inMargin = 0.0f);
