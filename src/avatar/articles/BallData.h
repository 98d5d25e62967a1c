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
	using CostDetails = GameItem::CostDetails;

	static constexpr const char* mBallsAssetBundleName = "balls/";
	static constexpr float _MaxSpeedRange = 100.0f, _MaxCurlRange = 100.0f;
	static constexpr float _MinSpeedFactor = 8.0f, _MaxSpeedFactor = 34.0f;
	static constexpr float _MinCurlFactor = 0.3f, _MaxCurlValue = 1.8f;
	static constexpr float _MinAccuracy = 0.0f, _MaxAccuracy = 100.0f;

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

	int _RequiredCards = 0;											// for the next upgrade
	float _SpeedFactor = 20.0f;
	float _CurlAmount = 1.33f;
	float _Accuracy = 100.0f;										// 0 to 100; the aim control changes it
	int _DefaultNumberOfRoundsOnUnlock = 0;
	CostDetails _CostDetails;

private:
	void OnBallLoaded(const Asset& inBall);
	void ShowOn(SceneObject& inModel);

	Ref<Renderer> modifiedComponent;								// of the ball that is shown
	Ref<BallData> oldBall;
	Ref<SceneObject> ballRenderObject, ballParent;
	bool mLoadedBall = false;										// or given up
};
