#pragma once

#include "Surface.h"

#include <array>

/// Takes triangles out of a surface where they are missed least: where it is flat, also in bent joints, and where the
/// light on it hardly changes. Points stay where they are, edges of paints stay sharp.
class Thinning
{
public:
	struct Look														// of one point
	{
		Vec3 mPlace, mBent, mNormal;
		float mWorth = 1.0f;										// how much its surroundings are seen
	};

	Thinning(std::vector<Surface::Triangle> inTriangles, std::vector<Look> inLooks);

	/// May be called again with fewer.
	std::vector<Surface::Triangle> To(size_t inTriangles);

private:
	static constexpr int cSize = 9;
	using Vector = std::array<double, cSize>;
	/// How far a point is from a set of planes: x*A*x + 2*b*x + c.
	struct Error
	{
		std::array<double, cSize * (cSize + 1) / 2> mA{};
		Vector mB{};
		double mC = 0.0;

		void	Add(const Error& inOther);
		double	At(const Vector& inPoint) const;
		/// Distance to the flat space through the point along one or two directions of length 1 that stand upright on each other.
		static Error To(const Vector& inPoint, const Vector* inDirections, int inCount, double inWeight);
	};
	struct Step
	{
		double mCost;
		uint32_t mFrom, mTo;
		uint32_t mFromState, mToState;								// valid while neither point has changed

		bool operator<(const Step& s) const							// the cheapest comes first in a heap
		{
			return mCost != s.mCost ? mCost > s.mCost : mFrom != s.mFrom ? mFrom > s.mFrom : mTo > s.mTo;
		}
	};

	std::vector<uint32_t> Neighbours(uint32_t inPoint) const;
	int		PaintsAlong(uint32_t a, uint32_t b) const;				// 2 on the edge of a paint
	bool	Fits(uint32_t inFrom, uint32_t inTo) const;
	void	ProposeAll();
	void	Propose(uint32_t inFrom, uint32_t inTo);
	void	Take(uint32_t inFrom, uint32_t inTo);

	std::vector<Surface::Triangle>		mTriangles;					// removed ones have paint -1
	std::vector<Look>					mLooks;
	std::vector<Vector>					mPoints;
	std::vector<Error>					mErrors;
	std::vector<std::vector<uint32_t>>	mAround;					// triangles at each point
	std::vector<uint32_t>				mStates;
	std::vector<Step>					mSteps;						// a heap
	size_t								mCount = 0;
	float								mThinnest = 0.08f;			// height against length of the triangles that it may make
};
