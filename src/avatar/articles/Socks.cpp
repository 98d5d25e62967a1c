#include "avatar/articles/Socks.h"

#include "avatar/figure/Mannequin.h"
#include "platform/render/Renderer.h"

void Socks::Apply()
{
	mOld = this;
	mWearer.modifiedComponent = Mannequin::Instance().socksRenderer;
	Load();
}

void Socks::Load()													{ Load(mWearer.modifiedComponent); }

void Socks::Load(Ref<SkinnedRenderer> inRenderer)
{
	LoadLook({inRenderer, {}, {}}, {"Failed to load socks at path ", "Socks could not be found at path: "}, OnSocksLoaded);
}

void Socks::OnSocksLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer)
{
	TakeLook(*inWearer.modifiedComponent, inLook);
}

void Socks::Unload()
{
	ClearMaterials();
	Forget(_SocksAssetBundleName);
}
