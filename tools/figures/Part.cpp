#include "Part.h"

#include "Thinning.h"

#include <meshoptimizer.h>

#include <map>

namespace
{
	/// Writes the vertices and triangles of a part, brought back into the rest pose.
	class Writer
	{
	public:
		Writer(const PartRecipe& inRecipe, const Skeleton& inSkeleton);

		uint32_t	Add(Vec3 inPoint, Vec3 inNormal, int inSlot, float inLight);	// of the modelled figure
		/// Where an expression takes a vertex, before the moves of the recipe.
		void		Express(uint32_t inVertex, size_t inExpression, Vec3 inPoint, Vec3 inNormal);
		int			Slot(const std::string& inName);
		Part		Finish();

		std::vector<uint32_t> mFine, mCoarse;

	private:
		struct Modelled { Vec3 mPoint, mNormal; Matrix mWay; };			// the way leads there from the rest pose

		const PartRecipe&		mRecipe;
		const Skeleton&			mSkeleton;
		const Bend				mToModelled;
		std::vector<int>		mMeshBones;								// for each bone of the skeleton
		std::vector<Modelled>	mModelled;
		Part					mPart;
	};
}

void PartRecipe::ReadMoves(RecipeLine& ioLine, const Skeleton& inSkeleton)
{
	static constexpr float cCentimetre = 0.01f;
	Move move{ioLine.Word("an expression")};
	const std::string name = ioLine.Word("a bone");
	const int bone = inSkeleton.Find(name);
	if (bone < 0 || std::find(mExpressions.begin(), mExpressions.end(), move.mExpression) == mExpressions.end())
		ioLine.Fail("an expression of this part and a bone of the skeleton before this place");
	move.mCentre = inSkeleton.pModelled()[bone] * (ioLine.Vector("a place in centimetres") * cCentimetre);
	move.mReach = ioLine.Vector("how far it reaches") * cCentimetre;
	move.mWay = ioLine.Vector("the way") * cCentimetre;
	mMoves.push_back(move);
	if (ioLine.Take("both"))
	{
		move.mCentre.x = -move.mCentre.x;
		move.mWay.x = -move.mWay.x;
		mMoves.push_back(move);
	}
	ioLine.End();
}

/// Share of the sky that a point sees, told by how far the shapes stay away along the way out.
static float LightAt(const Shape& inShade, Vec3 inPoint, Vec3 inNormal)
{
	float shade = 0.0f, weight = 1.0f;
	for (const float way : {0.008f, 0.02f, 0.04f, 0.07f, 0.11f})
	{
		shade += weight * Clamp01((way - inShade.At(inPoint + inNormal * way)) / way);
		weight *= 0.75f;
	}
	return 1.0f - Clamp01(shade / 3.05f);
}

/// Where pictures lie on a part.
/// "back": name and number, on a square of 44 cm between the shoulders. All the rest lies on the picture's empty edges, and
/// no triangle leads across the middle.
/// "beard": the chin takes the place at which skins want the beard.
static Vec2 MapPoint(const std::string& inMapping, Vec3 p, Vec3 inNormal)
{
	if (inMapping == "back")
	{
		const auto inside = [](float inValue) { return std::clamp(inValue, 0.005f, 0.995f); };
		return {inside(p.y > 0.98f ? p.x / 0.44f + 0.5f : p.x > 0.0f ? 1.0f : 0.0f), inNormal.z < -0.1f ? inside((p.y - 1.03f) / 0.44f) : inside(1.0f)};
	}
	if (inMapping == "beard")
	{
		const float around = std::atan2(p.x, p.z + 0.01f) * cRadToDeg;
		return {0.0495f + around / 200.0f * 0.099f, std::abs(around) < 120.0f ? 0.548f + (p.y - 1.515f) / 0.145f * 0.2f : 0.0f};
	}
	return {};
}

static Vec3 Turned(const Matrix& inWay, Vec3 inNormal)				// back through the way, as normals go
{
	const auto along = [&](int inAxis) { const float* axis = inWay.m[inAxis]; return Vec3{axis[0], axis[1], axis[2]}.Dot(inNormal); };
	return Vec3{along(0), along(1), along(2)}.Normalised();
}

Writer::Writer(const PartRecipe& inRecipe, const Skeleton& inSkeleton)
	: mRecipe(inRecipe), mSkeleton(inSkeleton), mToModelled(inSkeleton.pRest(), inSkeleton.pModelled())
{
	MeshData& mesh = mPart.mMesh;
	mesh.mName = inRecipe.mName;
	for (size_t i = 0; i < inSkeleton.pBones().size(); ++i)
	{
		const Skeleton::Bone& bone = inSkeleton.pBones()[i];
		mMeshBones.push_back(bone.mHoldsSkin ? static_cast<int>(mesh.mBoneNames.size()) : 0);
		if (!bone.mHoldsSkin)
			continue;
		mesh.mBoneNames.push_back(bone.mName);
		mesh.mBoneRest.push_back(inSkeleton.pRest()[i].mPosition);
	}
	for (const std::string& expression : inRecipe.mExpressions)
		mesh.mBlendShapes.push_back({expression});
}

int Writer::Slot(const std::string& inName)
{
	auto& slots = mPart.mSlots;
	const auto slot = std::find(slots.begin(), slots.end(), inName);
	if (slot != slots.end())
		return static_cast<int>(slot - slots.begin());
	slots.push_back(inName);
	return static_cast<int>(slots.size()) - 1;
}

uint32_t Writer::Add(Vec3 inPoint, Vec3 inNormal, int inSlot, float inLight)
{
	const Skeleton::Weights weights = mSkeleton.WeightsAt(inPoint, mRecipe.mFree);
	const Matrix way = mToModelled.At(weights);
	mModelled.push_back({inPoint, inNormal, way});

	MeshData::Vertex vertex;
	vertex.mPosition = way.Inverse().Point(inPoint);
	vertex.mNormal = Turned(way, inNormal);
	vertex.mUv = MapPoint(mRecipe.mMapping, inPoint, inNormal);
	int sum = 0;
	for (int i = 3; i >= 0; --i)									// the strongest takes what rounding leaves
	{
		const long share = i > 0 ? std::lround(weights.mShares[i] * 255.0f) : 255 - sum;
		vertex.mBones[i] = static_cast<uint8_t>(share > 0 ? mMeshBones[weights.mBones[i]] : 0);
		vertex.mWeights[i] = static_cast<uint8_t>(share);
		sum += vertex.mWeights[i];
	}
	mPart.mMesh.mVertices.push_back(vertex);
	mPart.mSlotOf.push_back(inSlot);
	mPart.mLight.push_back(inLight);

	const uint32_t index = static_cast<uint32_t>(mModelled.size()) - 1;
	for (size_t i = 0; i < mRecipe.mExpressions.size(); ++i)
	{
		mPart.mMesh.mBlendShapes[i].mMoves.emplace_back();
		mPart.mMesh.mBlendShapes[i].mNormalMoves.emplace_back();
		Express(index, i, inPoint, inNormal);
	}
	return index;
}

void Writer::Express(uint32_t inVertex, size_t inExpression, Vec3 inPoint, Vec3 inNormal)
{
	const Modelled& modelled = mModelled[inVertex];
	for (const PartRecipe::Move& move : mRecipe.mMoves)
		if (move.mExpression == mRecipe.mExpressions[inExpression])
		{
			const Vec3 off = modelled.mPoint - move.mCentre;
			const float closeness = 1.0f - Vec3{off.x / move.mReach.x, off.y / move.mReach.y, off.z / move.mReach.z}.LengthSquared();
			if (closeness > 0.0f)
				inPoint += move.mWay * (closeness * closeness);
		}
	MeshData::BlendShape& shape = mPart.mMesh.mBlendShapes[inExpression];
	shape.mMoves[inVertex] = modelled.mWay.Inverse().Direction(inPoint - modelled.mPoint);
	shape.mNormalMoves[inVertex] = Turned(modelled.mWay, inNormal) - Turned(modelled.mWay, modelled.mNormal);
}

Part Writer::Finish()
{
	MeshData& mesh = mPart.mMesh;
	mesh.mIndices = std::move(mFine);
	mesh.mCoarseIndices = std::move(mCoarse);
	mesh.mSections = {{"", 0, static_cast<uint32_t>(mesh.mIndices.size())}};
	mesh.mCoarseSections = {{"", 0, static_cast<uint32_t>(mesh.mCoarseIndices.size())}};
	return std::move(mPart);
}

static void WriteSurface(const PartRecipe& inRecipe, const Skeleton& inSkeleton, const Shape& inShade, Writer& outWriter)
{
	Surface surface = Surface::Of(inRecipe.mShape, inRecipe.mCell);
	for (const PartRecipe::Paint& paint : inRecipe.mPaints)
		surface.Paint(inRecipe.mShape, paint.mRegion, outWriter.Slot(paint.mSlot), inRecipe.mCell);

	const Bend toModelled(inSkeleton.pRest(), inSkeleton.pModelled()), toBent(inSkeleton.pRest(), inSkeleton.pBent());
	const auto coveredAt = [&](Vec3 inPoint) { return inRecipe.mCovered.IsEmpty() ? 0.0f : std::max(0.0f, -inRecipe.mCovered.At(inPoint)); };
	static constexpr float cDeepest = 0.012f;
	std::vector<Thinning::Look> looks;
	std::vector<float> bare;											// how far a place is seen only where this part is shown alone, on pictures of clothes
	for (const Vec3& point : surface.mPoints)
	{
		static constexpr float cHollow = 0.035f;						// the insides of sleeves and hems are hardly seen
		const Vec3 normal = inRecipe.mShape.NormalAt(point);
		const bool isHidden = inRecipe.mShape.At(point + normal * cHollow) < cHollow * 0.2f;
		const Skeleton::Weights weights = inSkeleton.WeightsAt(point, inRecipe.mFree);
		looks.push_back({point, toBent.At(weights).Point(toModelled.At(weights).Inverse().Point(point)), normal,
						 isHidden || coveredAt(point) > 0.0f ? 0.2f : 1.0f});
		bare.push_back(isHidden ? 0.0f : Clamp01(coveredAt(point) / cDeepest));
	}
	Thinning thinning(std::move(surface.mTriangles), looks);

	// Points on the edge of a paint are there once for each colour. What is covered sinks in small figures, because their
	// few triangles cut corners.
	const auto lightAt = [&](uint32_t inPoint) { return inShade.IsEmpty() ? 1.0f : Blend(LightAt(inShade, looks[inPoint].mPlace, looks[inPoint].mNormal), 1.0f, bare[inPoint]); };
	std::map<std::pair<uint32_t, int>, uint32_t> places;
	const auto write = [&](int inTriangles, float inDeepest, std::vector<uint32_t>& outIndices)
	{
		std::vector<uint32_t> indices;
		for (const Surface::Triangle& triangle : thinning.To(inTriangles))
			for (const uint32_t point : triangle.mCorners)
			{
				const Thinning::Look& look = looks[point];
				const float depth = std::min(coveredAt(look.mPlace), inDeepest);
				const auto [found, isNew] = places.try_emplace({point, depth > 0.0f ? -1 - triangle.mPaint : triangle.mPaint}, 0);
				if (isNew)
					found->second = outWriter.Add(look.mPlace - look.mNormal * depth, look.mNormal, triangle.mPaint, lightAt(point));
				indices.push_back(found->second);
			}
		meshopt_optimizeVertexCache(indices.data(), indices.data(), indices.size(), places.size());
		outIndices = std::move(indices);
	};
	write(inRecipe.mTriangles, 0.0f, outWriter.mFine);
	write(inRecipe.mCoarseTriangles, cDeepest, outWriter.mCoarse);
}

static void WritePatch(const Patch& inPatch, const std::vector<std::string>& inExpressions, bool inMirrored, Writer& outWriter)
{
	static constexpr float cLidLight = 0.88f;							// as on the skin around it
	const int slot = outWriter.Slot(inPatch.mSlot);
	std::vector<uint32_t> vertices;
	for (const Patch::Point& point : inPatch.Points("", inMirrored))
		vertices.push_back(outWriter.Add(point.mPlace, point.mNormal, slot, slot == 0 ? cLidLight : 1.0f));
	for (size_t i = 0; i < inExpressions.size(); ++i)
	{
		const auto points = inPatch.Points(inExpressions[i], inMirrored);
		for (size_t j = 0; j < points.size(); ++j)
			outWriter.Express(vertices[j], i, points[j].mPlace, points[j].mNormal);
	}

	const auto write = [&](const std::vector<int>& inRows, int inColumnStep, std::vector<uint32_t>& outIndices)
	{
		const auto at = [&](int inRow, int inColumn) { return vertices[inRow * (inPatch.mColumns + 1) + inColumn]; };
		for (size_t i = 1; i < inRows.size(); ++i)
			for (int column = 0; column + inColumnStep <= inPatch.mColumns; column += inColumnStep)
			{
				uint32_t a = at(inRows[i - 1], column), b = at(inRows[i - 1], column + inColumnStep);
				uint32_t c = at(inRows[i], column), d = at(inRows[i], column + inColumnStep);
				if (inMirrored)
				{
					std::swap(a, b);
					std::swap(c, d);
				}
				outIndices.insert(outIndices.end(), {a, c, b, b, c, d});
			}
	};
	std::vector<int> all, few = {0, inPatch.mRows};
	for (int row = 0; row <= inPatch.mRows; ++row)
		all.push_back(row);
	if (inPatch.mRows >= 4)											// round ones would lose their shape
		few.insert(few.begin() + 1, inPatch.mRows / 2);
	write(all, 1, outWriter.mFine);
	write(few, 2, outWriter.mCoarse);
}

Part BuildPart(const PartRecipe& inRecipe, const Skeleton& inSkeleton, const Shape& inShade)
{
	Writer writer(inRecipe, inSkeleton);
	writer.Slot(inRecipe.mSlot);
	if (!inRecipe.mShape.IsEmpty())
		WriteSurface(inRecipe, inSkeleton, inShade, writer);
	for (const Patch& patch : inRecipe.mPatches)
		for (int side = 0; side <= int(patch.mBothSides); ++side)
			WritePatch(patch, inRecipe.mExpressions, side == 1, writer);
	return writer.Finish();
}
