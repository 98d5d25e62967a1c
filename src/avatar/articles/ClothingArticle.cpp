#include "avatar/articles/ClothingArticle.h"

#include "avatar/figure/Mannequin.h"
#include "framework/assets/ResourceManager.h"
#include "platform/render/Renderer.h"

Ref<SceneObject> ClothingArticle::mannequinRoot()					{ return Mannequin::Instance().mannequinRoot; }

void ClothingArticle::Remove()
{
	Unload();
	mWearer.modifiedComponent = nullptr;
}

void ClothingArticle::PutOn(Ref<ClothingArticle> inOld)
{
	mOld = inOld;
	if (inOld != this)
		Apply();
}

void ClothingArticle::RemoveOld()
{
	if (const Ref<ClothingArticle> old = std::exchange(mOld, nullptr); old && old != this)
		old->Remove();
}

void ClothingArticle::LoadLook(const ArticleWearer& inWearer, LoadTexts inTexts, std::function<void(const SkinnedRenderer&, const ArticleWearer&)> inDress)
{
	mLoaded = false;
	LoadForArticle(*this, PathForPlayer(*this), inTexts, [this, wearer = inWearer, dress = std::move(inDress)](const Asset& inAsset) {
		if (inAsset)
		{
			if (wearer.modifiedComponent == mWearer.modifiedComponent)
				RemoveOld();
			isLoaded = true;
		}
		if (const Ref<SkinnedRenderer> look = LookOf(inAsset); look && wearer.modifiedComponent)
			dress(*look, wearer);
		mLoaded = true;
	});
}

void ClothingArticle::Forget(const char* inBundle)
{
	mOld = nullptr;
	isLoaded = mLoaded = false;
	ResourceManager::Unload(inBundle);
}

void ClothingArticle::ClearMaterials()
{
	if (mWearer.modifiedComponent)
		mWearer.modifiedComponent->SetMaterials({});
}
