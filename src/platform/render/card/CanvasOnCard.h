#pragma once

#include "platform/render/card/ViewOnCard.h"

#include <functional>

class Canvas;

/// A canvas as views that are drawn one over the other: one for each run of triangles and each group of renderers between them.
class CanvasOnCard
{
public:
	struct Place
	{
		filament::RenderTarget* mTarget = nullptr;					// none: the screen
		Rect mPixels;
	};
	void Prepare(const Canvas& inCanvas, const Place& inPlace, const LampList& inLamps, utils::Entity inSun, filament::IndirectLight* inSky);
	void ForEachView(const std::function<void(const filament::View*)>& inCall) const;

private:
	struct Layer
	{
		ViewOnCard mView;
		Drawable mTriangles;
		std::vector<Drawable::Part> mParts;
		std::vector<utils::Entity> mContent;
	};
	struct Look														// of one part: a clip region needs a material of its own
	{
		std::shared_ptr<Material> mMaterial;
		const Material* mSource = nullptr;
		uint32_t mSourceVersion = 0;
	};
	filament::MaterialInstance* PrepareLook(size_t inIndex, const Canvas& inCanvas, const Place& inPlace, const LampList& inLamps);
	Layer& LayerAt(size_t inIndex);

	std::vector<std::unique_ptr<Layer>> mLayers;
	size_t mUsed = 0;												// layers of the present frame
	std::vector<Look> mLooks;
	AirOnCard mAir;
	uint32_t mVersion = 0, mRun = 0;
};
