#include "avatar/articles/Shoes.h"

#include "avatar/figure/Mannequin.h"
#include "platform/render/Renderer.h"

void Shoes::Apply()
{
	mWearer.modifiedComponent = Mannequin::Instance().shoesRenderer;
	Load();
}

void Shoes::Load()													{ Load(mWearer.modifiedComponent); }

void Shoes::Load(Ref<SkinnedRenderer> inRenderer)
{
	LoadLook({inRenderer, {}, {}}, {"Failed to load shoes at path ", "Shoes could not be found at path: "}, OnShoeLoaded);
}

void Shoes::OnShoeLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer)
{
	TakeLook(*inWearer.modifiedComponent, inLook);
}
