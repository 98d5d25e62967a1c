#pragma once

#include "platform/render/MeshData.h"

#include <functional>
#include <span>

/// Builds a mesh from simple solids. Corners of faces are given clockwise as seen from the front.
class MeshBuilder
{
public:
	explicit MeshBuilder(std::string inName)				{ mMesh.mName = std::move(inName); }

	/// What follows is drawn with this material; a name that was there before goes on.
	void		BeginSection(const std::string& inName);
	Color		mColor;										// of what follows
	Pose		mPlace;										// what follows stands here
	Vec2		mUv;										// the one point of the picture that solids show

	uint32_t	Corner(Vec3 inPosition, Vec3 inNormal, Vec2 inUv = {});
	void		Triangle(uint32_t a, uint32_t b, uint32_t c);
	void		Quad(uint32_t a, uint32_t b, uint32_t c, uint32_t d);

	/// Flat faces with corners of their own. The picture's part runs from the first corner (lower left) over the upper left.
	void		Face(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Rect inUv = {0.0f, 0.0f, 1.0f, 1.0f});
	void		Box(Vec3 inLow, Vec3 inHigh, bool inWithBottom = false);
	/// A round bar along the points, with closed ends.
	void		Bar(std::span<const Vec3> inPath, float inRadius, int inSides);
	/// A body turned about the upright axis through the place: radius and height of each ring, from below.
	void		Turned(std::span<const Vec2> inProfile, int inSides);

	size_t		pTriangles() const;
	MeshData	Finish();									// sections in order of their first use

private:
	MeshData mMesh;
	std::vector<std::vector<uint32_t>> mTriangles;			// for each section
	size_t mSection = 0;
};

/// Several meshes out of one: each triangle goes to the group that the call names for its middle. Empty groups are left out.
std::vector<std::pair<int, MeshData>> Split(const MeshData& inMesh, const std::function<int(Vec3)>& inGroupOf);
