#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "platform/core/Event.h"
#include "platform/render/Material.h"

class Renderer;
class SceneObject;

/// A ball: how it looks, and what it does to a shot.
class BallData : public AbstractArticle
{
public:
	static constexpr const char* mBallsAssetBundleName = "balls/";

	/// A ball is there, with its materials.
	static Event<const std::vector<AssetOf<Material>>&>& OnBallLoad();

	using AbstractArticle::AbstractArticle;
	explicit BallData(const GameItem& inItem);
	ArticleType slot() const override								{ return ArticleType::Ball; }

	Ref<BallData> Apply(Ref<BallData> inOld);						// also when it is the same: brings its model back
	void Apply() override;
	void Load() override;
	void Remove() override;
	void Unload() override;
	bool pLoadedBall() const										{ return mLoadedBall; }

	float _Accuracy = 100.0f;										// 0 to 100; the aim control changes it

private:
	void OnBallLoaded(const Asset& inBall);
	void ShowOn(SceneObject& inModel);

	Ref<Renderer> modifiedComponent;								// of the ball that is shown
	Ref<BallData> oldBall;
	Ref<SceneObject> ballRenderObject, ballParent;
	bool mLoadedBall = false;										// or given up
};
