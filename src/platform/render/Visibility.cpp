#include "platform/render/Visibility.h"

#include "platform/render/AllOf.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/render/ViewVolume.h"

namespace
{
	struct View
	{
		ViewVolume mVolume;
		uint32_t mMask;
	};
}

void Visibility::Update()
{
	std::vector<View> views;
	for (const Camera* camera : AllOf<Camera>::Get())
		if (camera->pRuns())
			views.push_back({ViewVolume(*camera), camera->pMask()});

	std::vector<std::pair<Ref<Renderer>, bool>> changed;			// hooks may destroy any of them
	for (Renderer* renderer : AllOf<Renderer>::Get())
	{
		bool seen = false;
		if (renderer->pRuns() && !views.empty())
		{
			const uint32_t layer = renderer->pObject().pLayerBit();
			const Bounds bounds = renderer->pBounds();
			if (!bounds.IsEmpty())
				for (const View& view : views)
					seen = seen || ((view.mMask & layer) && view.mVolume.Sees(bounds));
		}
		if (seen != renderer->mSeen)
		{
			renderer->mSeen = seen;
			changed.emplace_back(renderer, seen);
		}
	}
	for (const auto& [renderer, seen] : changed)
		if (renderer)
			Hooks::ToAll(renderer->pObject(), Hook::OnSeen, [seen](Component& c) { Hooks::OnSeen(c, seen); });
}
