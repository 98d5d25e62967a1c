#include "avatar/Shoes.h"

#include "avatar/Mannequin.h"
#include "platform/render/Renderer.h"

void Shoes::Apply()
{
	Load(Mannequin::Instance().shoesRenderer);
}

void Shoes::Load()
{
	LoadLook({"Failed to load shoes at path ", "Shoes could not be found at path: "}, OnShoeLoaded);
}

void Shoes::OnShoeLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer)
{
	TakeLook(*inWearer.modifiedComponent, inLook);
}
