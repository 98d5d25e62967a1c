// Draws figures without a screen: figure_preview OUT.png WIDTHxHEIGHT FIGURE:POSE[+EXPRESSION]:YAW[:BONE:METRES[:RISE]][:coarse] ...
// POSE may be CLIP@SECONDS. Yaw 0 looks at the face. BONE and METRES look closer at one place.

#include "common/Source.h"
#include "figures/Motion.h"
#include "figures/Wardrobe.h"

#include "Canvas.h"

#include <cstdio>
#include <fstream>
#include <sstream>

// One picture of the sheet, as asked for by one argument. Without a bone the camera looks at the
// whole figure.
struct View
{
	std::string mFigure, mPose, mExpression, mBone;
	float mYaw = 0.0f, mHalfHeight = 1.0f;
	float mRise = 0.35f;												// how high the camera stands, for each metre of view
	bool mCoarse = false;
};

static View ReadView(const std::string& inText)
{
	std::vector<std::string> words;
	std::istringstream stream(inText);
	for (std::string word; std::getline(stream, word, ':'); )
		words.push_back(word);
	View view;
	if (!words.empty() && words.back() == "coarse")
	{
		// Taken off first, so that the number of words left tells which optional ones were given.
		view.mCoarse = true;
		words.pop_back();
	}
	if (words.size() < 3)
		throw SourceError("a view is FIGURE:POSE:YAW, not \"" + inText + '"');
	view.mFigure = words[0];
	const size_t plus = words[1].find('+');
	view.mPose = words[1].substr(0, plus);
	// Without a plus, find gives npos, and npos + 1 would wrap to 0 and make the whole pose the
	// expression.
	view.mExpression = plus < words[1].size() ? words[1].substr(plus + 1) : "";
	view.mYaw = std::stof(words[2]);
	if (words.size() >= 5)
	{
		view.mBone = words[3];
		view.mHalfHeight = std::stof(words[4]);
		if (words.size() >= 6)
			view.mRise = std::stof(words[5]);
	}
	return view;
}

static std::string ReadText(const std::string& inFile)
{
	std::ifstream file(inFile);
	return std::string(std::istreambuf_iterator<char>(file), {});
}

static int Run(int inCount, char** inArguments)
{
	if (inCount < 4)
		throw SourceError("usage: figure_preview OUT.png WIDTHxHEIGHT FIGURE:POSE:YAW[:BONE:METRES][:coarse] ...");
	int width = 0, height = 0;
	std::sscanf(inArguments[2], "%dx%d", &width, &height);
	std::vector<View> views;
	for (int i = 3; i < inCount; ++i)
		views.push_back(ReadView(inArguments[i]));

	// The palette comes first, because the recipes look up their colours in it while they are
	// read. The paths are relative, so the program has to start in the folder that holds content.
	Palette::Read("content/recipes/palette.json");
	Wardrobe wardrobe("content/recipes/figures.txt");
	const auto stances = ReadStances("content/recipes/figures/poses.txt", wardrobe.mSkeleton);
	const auto motions = ReadMotions("content/recipes/figures/motions.txt", stances, wardrobe.mSkeleton, wardrobe.mRecipes.at("Head").mExpressions);
	const auto postureOf = [&](const std::string& inPose)
	{
		const size_t at = inPose.find('@');
		return at == std::string::npos ? stances.at(inPose).Solve(wardrobe.mSkeleton)
									   : motions.at(inPose.substr(0, at)).At(std::stof(inPose.substr(at + 1)), wardrobe.mSkeleton);
	};
	// Only what the views show is modelled. Repeated names do no harm, since Build gathers parts
	// in a set.
	std::vector<std::string> articles;
	for (const View& view : views)
		for (const std::string& article : wardrobe.mFigures.at(view.mFigure).mArticles)
			articles.push_back(article);
	wardrobe.Build(articles);

	const Painting number = Painting::FromSvg(ReadText("content/recipes/figures/number.svg"), 512, 512);
	// Sized beforehand, so that each job only replaces its own picture and the vector never moves.
	std::vector<Painting> pictures(views.size(), Painting(1, 1));
	InParallel(static_cast<int>(views.size()), [&](int inView)
	{
		const View& view = views[inView];
		const Skeleton& skeleton = wardrobe.mSkeleton;
		// "Model" and "Bent" are taken straight from the skeleton and never looked up among the
		// stances.
		const std::vector<Pose> bones = view.mPose == "Model" ? skeleton.pModelled() : view.mPose == "Bent" ? skeleton.pBent()
									  : skeleton.Stand(postureOf(view.mPose));
		const Color skin = wardrobe.mFigures.at(view.mFigure).mSkin;
		Canvas canvas;
		canvas.AddGround();
		for (const std::string& name : wardrobe.mFigures.at(view.mFigure).mArticles)
		{
			// A copy of its own, so the expression may shift its vertices in place.
			MeshData mesh = wardrobe.MeshOf(wardrobe.Find(name));
			const Color tint = wardrobe.Find(name).mColor.value_or(skin);
			for (const MeshData::BlendShape& shape : mesh.mBlendShapes)
				for (size_t i = 0; i < mesh.mVertices.size() && shape.mName == view.mExpression; ++i)
				{
					mesh.mVertices[i].mPosition += shape.mMoves[i];
					mesh.mVertices[i].mNormal += shape.mNormalMoves[i];
				}
			std::vector<Matrix> moves;
			for (size_t i = 0; i < mesh.mBoneNames.size(); ++i)
			{
				const Pose& bone = bones[skeleton.Find(mesh.mBoneNames[i])];
				// Turns a vertex about the bone's rest place and carries it to the bone's present
				// one. With rest height 1.0, bone at 1.2 and no turn, a vertex at 1.1 ends at 1.3.
				// The list follows the bones of the mesh, which the vertices index, not those of
				// the skeleton.
				moves.push_back(Matrix::From(bone.mPosition - bone.mRotation * mesh.mBoneRest[i], bone.mRotation));
			}
			const auto corner = [&](uint32_t inIndex)
			{
				const MeshData::Vertex& vertex = mesh.mVertices[inIndex];
				const Color& own = vertex.mColor;
				// Alpha 1 from MeshOf multiplies the tint in, alpha 0 leaves the colour as it is.
				Canvas::Corner posed{{}, {}, Blend(own, own * tint, own.a), vertex.mUv};
				for (int i = 0; i < 4; ++i)
				{
					// Weights are bytes that have to add up to 255, such as 200 and 55; a smaller
					// sum would pull the vertex towards the origin. The normal may come out
					// shorter, as Draw normalises it.
					const float share = vertex.mWeights[i] / 255.0f;
					posed.mPosition += moves[vertex.mBones[i]].Point(vertex.mPosition) * share;
					posed.mNormal += moves[vertex.mBones[i]].Direction(vertex.mNormal) * share;
				}
				return posed;
			};
			// Both lists index the same vertices, so posing is the same for either.
			const auto& indices = view.mCoarse ? mesh.mCoarseIndices : mesh.mIndices;
			for (size_t i = 0; i < indices.size(); i += 3)
				canvas.AddTriangle(corner(indices[i]), corner(indices[i + 1]), corner(indices[i + 2]), name.starts_with("shirt") ? &number : nullptr);
		}

		Canvas::Camera camera{{}, {0.0f, 0.95f, 0.0f}, view.mHalfHeight};
		// Keeps a figure that moves away from the origin in the picture.
		camera.mTarget += bones[skeleton.Find("Bip001")].mPosition.Flat();
		if (!view.mBone.empty())
			camera.mTarget = bones[skeleton.Find(view.mBone)].mPosition;
		// The camera stands back 6 m for each metre of half height, but never less than 1.8 m, so
		// close views narrow the angle instead of entering the figure. With the defaults it is 6 m
		// away and 0.35 m above the target.
		camera.mPlace = camera.mTarget + Quat::FromEuler(0.0f, view.mYaw, 0.0f) * Vec3{0.0f, view.mRise, 6.0f} * std::max(view.mHalfHeight, 0.3f);
		pictures[inView] = canvas.Draw(camera, width, height);
	});

	// As many columns as fit into 2000 pixels, at least one. Seven views 600 wide give 3 columns
	// and, rounded up, 3 rows.
	const int columns = std::min<int>(int(views.size()), std::max(1, 2000 / width)), rows = (int(views.size()) + columns - 1) / columns;
	Painting sheet(columns * width, rows * height);
	// Rows count from the bottom, so the first view is laid at the top left.
	for (int i = 0; i < static_cast<int>(pictures.size()); ++i)
		sheet.Lay(pictures[i], i % columns * width, (rows - 1 - i / columns) * height);
	const Bytes png = sheet.ToPng();
	std::ofstream(inArguments[1], std::ios::binary).write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));

	// Counts only articles built for the views, since MeshOf throws for others. A figure that was
	// not drawn but shares some of them is listed with just those; one that shares none is left
	// out.
	for (const auto& [name, figure] : wardrobe.mFigures)
	{
		size_t fine = 0, coarse = 0;
		for (const std::string& article : figure.mArticles)
			if (std::find(articles.begin(), articles.end(), article) != articles.end())
			{
				const MeshData mesh = wardrobe.MeshOf(wardrobe.Find(article));
				fine += mesh.mIndices.size() / 3;
				coarse += mesh.mCoarseIndices.size() / 3;
			}
		if (fine > 0)
			std::printf("%s: %zu triangles, %zu when small\n", name.c_str(), fine, coarse);
	}
	return 0;
}

int main(int inCount, char** inArguments)
{
	// Errors thrown while reading arguments or recipes end here as one line of text and exit code
	// 1.
	try
	{
		return Run(inCount, inArguments);
	}
	catch (const std::exception& error)
	{
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
