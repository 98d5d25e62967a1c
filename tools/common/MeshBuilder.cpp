/*
 * Gathers vertices in one shared list and triangle corners in a list for each section, and joins
 * them into a mesh at the end. The solids come down to Corner, which applies the current place and
 * colour, and to Triangle, which adds to the current section, so these must be set before the
 * shape they are meant for. Finish comes last, as it moves the mesh out of the builder. Split
 * takes a finished mesh and deals its triangles out to several smaller ones.
 */
#include "common/MeshBuilder.h"

#include <map>

void MeshBuilder::BeginSection(const std::string& inName)
{
	// Counts with the member itself: a hit leaves mSection at the known section, a miss leaves it
	// at the old size, which is the index of the section added below. Both lists grow together, so
	// one index serves both.
	for (mSection = 0; mSection < mMesh.mSections.size(); ++mSection)
		if (mMesh.mSections[mSection].mName == inName)
			return;
	mMesh.mSections.push_back({inName});
	mTriangles.emplace_back();
}

uint32_t MeshBuilder::Corner(Vec3 inPosition, Vec3 inNormal, Vec2 inUv)
{
	MeshData::Vertex vertex;
	vertex.mPosition = mPlace * inPosition;
	vertex.mNormal = (mPlace.mRotation * inNormal).Normalised();
	vertex.mUv = inUv;
	vertex.mColor = mColor;
	mMesh.mVertices.push_back(vertex);
	return static_cast<uint32_t>(mMesh.mVertices.size() - 1);
}

void MeshBuilder::Triangle(uint32_t a, uint32_t b, uint32_t c)
{
	// Opens an unnamed section if none was begun, so that mTriangles[mSection] exists.
	if (mTriangles.empty())
		BeginSection("");
	for (const uint32_t corner : {a, b, c})
		mTriangles[mSection].push_back(corner);
}

void MeshBuilder::Quad(uint32_t a, uint32_t b, uint32_t c, uint32_t d)
{
	Triangle(a, b, c);
	Triangle(a, c, d);
}

void MeshBuilder::Face(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Rect inUv)
{
	// The first, second and fourth corner decide the normal, so the third should lie in their
	// plane. In the first face of Box, b - a points along +y and d - a along +x, which gives a
	// normal along -z, out of the box.
	const Vec3 normal = (b - a).Cross(d - a).Normalised();
	Quad(Corner(a, normal, {inUv.x, inUv.y}), Corner(b, normal, {inUv.x, inUv.Top()}), Corner(c, normal, {inUv.Right(), inUv.Top()}),
		 Corner(d, normal, {inUv.Right(), inUv.y}));
}

void MeshBuilder::Box(Vec3 l, Vec3 h, bool inWithBottom)
{
	// A rectangle without size gives all corners of the box the same point of the picture.
	const Rect uv{mUv.x, mUv.y, 0.0f, 0.0f};
	Face({l.x, l.y, l.z}, {l.x, h.y, l.z}, {h.x, h.y, l.z}, {h.x, l.y, l.z}, uv);		// towards the kicker
	Face({h.x, l.y, h.z}, {h.x, h.y, h.z}, {l.x, h.y, h.z}, {l.x, l.y, h.z}, uv);
	Face({l.x, l.y, h.z}, {l.x, h.y, h.z}, {l.x, h.y, l.z}, {l.x, l.y, l.z}, uv);
	Face({h.x, l.y, l.z}, {h.x, h.y, l.z}, {h.x, h.y, h.z}, {h.x, l.y, h.z}, uv);
	Face({l.x, h.y, l.z}, {l.x, h.y, h.z}, {h.x, h.y, h.z}, {h.x, h.y, l.z}, uv);
	if (inWithBottom)
		Face({l.x, l.y, h.z}, {l.x, l.y, l.z}, {h.x, l.y, l.z}, {h.x, l.y, h.z}, uv);
}

void MeshBuilder::Bar(std::span<const Vec3> inPath, float inRadius, int inSides)
{
	Vec3 side;												// carried along, so that the bar doesn't twist
	uint32_t before = 0;
	for (size_t i = 0; i < inPath.size(); ++i)
	{
		const Vec3 in = i > 0 ? (inPath[i] - inPath[i - 1]).Normalised() : Vec3{}, out = i + 1 < inPath.size() ? (inPath[i + 1] - inPath[i]).Normalised() : Vec3{};
		// At an end, one of the two directions is zero and the other decides alone; in between,
		// this is the direction halfway through the corner.
		const Vec3 along = (in + out).Normalised();
		// A bar that starts steeply takes another helper axis, because the cross product with a
		// nearly parallel one would be close to zero.
		if (i == 0)
			side = along.Cross(std::abs(along.y) < 0.9f ? Vec3::Up() : Vec3::Right());
		// Takes away the part along the new direction, so that the carried side stands at right
		// angles to it again.
		side = (side - along * side.Dot(along)).Normalised();
		const Vec3 other = along.Cross(side);
		// For a right-angled corner the dot product is about 0.71, so the ring is stretched by
		// about 1.41. The limit of 0.3 keeps sharp corners from growing beyond 3.33 times the
		// radius.
		const float bend = i > 0 && i + 1 < inPath.size() ? 1.0f / std::max(along.Dot(in), 0.3f) : 1.0f;	// mitred corners keep their thickness
		const Vec3 inner = i > 0 && i + 1 < inPath.size() ? (out - in).Normalised() : Vec3{};

		uint32_t first = 0;
		// One corner more than there are sides: the last lies on the first, so the quads below
		// need no wrapping round. They also count on the corners of a ring having consecutive
		// numbers.
		for (int s = 0; s <= inSides; ++s)
		{
			const float angle = 2.0f * cPi * static_cast<float>(s) / static_cast<float>(inSides);
			const Vec3 normal = side * std::cos(angle) + other * std::sin(angle);
			// Stretches just the part of the offset that lies in the plane of the bend; across it
			// the radius stays.
			const Vec3 offset = normal + inner * (normal.Dot(inner) * (bend - 1.0f));
			const uint32_t corner = Corner(inPath[i] + offset * inRadius, normal, mUv);
			first = s == 0 ? corner : first;
		}
		if (i > 0)
			for (uint32_t s = 0; s < static_cast<uint32_t>(inSides); ++s)
				Quad(before + s, before + s + 1, first + s + 1, first + s);
		if (i == 0 || i + 1 == inPath.size())
		{
			// The caps have corners of their own, since their normals point along the bar and not
			// away from its axis. The start cap lists its triangles the other way round, as it
			// faces backwards.
			const Vec3 outwards = i == 0 ? -along : along;
			const uint32_t middle = Corner(inPath[i], outwards, mUv);
			uint32_t last = 0;
			for (int s = 0; s <= inSides; ++s)
			{
				const float angle = 2.0f * cPi * static_cast<float>(s) / static_cast<float>(inSides);
				const uint32_t corner = Corner(inPath[i] + (side * std::cos(angle) + other * std::sin(angle)) * inRadius, outwards, mUv);
				if (s > 0 && i == 0)
					Triangle(middle, corner, last);
				else if (s > 0)
					Triangle(middle, last, corner);
				last = corner;
			}
		}
		before = first;
	}
}

void MeshBuilder::Turned(std::span<const Vec2> inProfile, int inSides)
{
	uint32_t before = 0;
	for (size_t i = 0; i < inProfile.size(); ++i)
	{
		// The slope runs from the ring below to the ring above, or from the ring itself at either
		// end. Turned by a right angle it gives the normal: (0, 1) for an upright wall points
		// outwards, (-1, 0) for a top that closes inwards points up.
		const Vec2 along = inProfile[std::min(i + 1, inProfile.size() - 1)] - inProfile[i > 0 ? i - 1 : 0];
		uint32_t first = 0;
		for (int s = 0; s <= inSides; ++s)
		{
			const float angle = 2.0f * cPi * static_cast<float>(s) / static_cast<float>(inSides);
			const Vec3 outwards{std::sin(angle), 0.0f, std::cos(angle)};
			const uint32_t corner = Corner(outwards * inProfile[i].x + Vec3{0.0f, inProfile[i].y, 0.0f}, outwards * along.y - Vec3{0.0f, along.x, 0.0f}, mUv);
			first = s == 0 ? corner : first;
		}
		if (i > 0)
			for (uint32_t s = 0; s < static_cast<uint32_t>(inSides); ++s)
				Quad(before + s, before + s + 1, first + s + 1, first + s);
		before = first;
	}
}

size_t MeshBuilder::pTriangles() const
{
	size_t indices = 0;
	for (const auto& section : mTriangles)
		indices += section.size();
	return indices / 3;
}

MeshData MeshBuilder::Finish()
{
	for (size_t i = 0; i < mTriangles.size(); ++i)
	{
		// Taken before the indices are appended, so each section starts where the one before it
		// ended.
		mMesh.mSections[i].mFirstIndex = static_cast<uint32_t>(mMesh.mIndices.size());
		mMesh.mSections[i].mIndexCount = static_cast<uint32_t>(mTriangles[i].size());
		mMesh.mIndices.insert(mMesh.mIndices.end(), mTriangles[i].begin(), mTriangles[i].end());
	}
	return std::move(mMesh);
}

std::vector<std::pair<int, MeshData>> Split(const MeshData& inMesh, const std::function<int(Vec3)>& inGroupOf)
{
	struct Group
	{
		MeshData mMesh;
		std::map<uint32_t, uint32_t> mCorners;				// old number, new number
	};
	std::map<int, Group> groups;
	for (const MeshData::Section& section : inMesh.mSections)
		for (uint32_t i = section.mFirstIndex; i < section.mFirstIndex + section.mIndexCount; i += 3)
		{
			Vec3 middle;
			for (int corner = 0; corner < 3; ++corner)
				middle += inMesh.mVertices[inMesh.mIndices[i + static_cast<uint32_t>(corner)]].mPosition / 3.0f;
			Group& group = groups[inGroupOf(middle)];
			// Triangles arrive section by section, so comparing with the group's last section is
			// enough to see that a new one begins.
			if (group.mMesh.mSections.empty() || group.mMesh.mSections.back().mName != section.mName)
				group.mMesh.mSections.push_back({section.mName, static_cast<uint32_t>(group.mMesh.mIndices.size()), 0});
			for (uint32_t corner = i; corner < i + 3; ++corner)
			{
				// The size is the number that the vertex gets if it is pushed next. Old corners 7,
				// 9, 7 become 0, 1, 0 within a group, and a corner used by two groups is copied
				// into both.
				const auto [found, isNew] = group.mCorners.try_emplace(inMesh.mIndices[corner], static_cast<uint32_t>(group.mMesh.mVertices.size()));
				if (isNew)
					group.mMesh.mVertices.push_back(inMesh.mVertices[inMesh.mIndices[corner]]);
				group.mMesh.mIndices.push_back(found->second);
			}
			group.mMesh.mSections.back().mIndexCount += 3;
		}

	std::vector<std::pair<int, MeshData>> meshes;
	// The map hands the groups out by rising number; group 2 of "Stand" is named "Stand2".
	for (auto& [number, group] : groups)
	{
		group.mMesh.mName = inMesh.mName + std::to_string(number);
		meshes.emplace_back(number, std::move(group.mMesh));
	}
	return meshes;
}
