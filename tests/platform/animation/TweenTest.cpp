#include "AnimationTest.h"
#include "platform/animation/TweenPosition.h"
#include "platform/animation/TweenScale.h"

namespace
{
	class Counter : public Component
	{
	public:
		void Count()								{ ++mCount; if (mDo) std::exchange(mDo, nullptr)(); }
		int mCount = 0;
		std::function<void()> mDo;
		DESCRIBE(Counter, METHOD(Count))
	};
	REGISTER(Counter)
}

TEST_F(AnimationTest, EasingsMeetTheirFormulas)
{
	const struct { Easing mEasing; float mAtQuarter, mSteeper; } cases[] = {
		{Easing::Linear, 0.25f, 0.25f}, {Easing::EaseIn, 0.0761205f, 0.0057943f}, {Easing::EaseOut, 0.3826834f, 0.6189203f},
		{Easing::EaseInOut, 0.0908451f, 0.0165057f}, {Easing::BounceIn, 0.4726563f, 0.4726563f}, {Easing::BounceOut, 0.0273438f, 0.0273438f}};
	for (const auto& [easing, quarter, steeper] : cases)
	{
		SCOPED_TRACE(EnumName(easing));
		EXPECT_NEAR(Ease(easing, 0.25f), quarter, 1e-5f);
		EXPECT_NEAR(Ease(easing, 0.25f, true), steeper, 1e-5f);
		for (const bool steep : {false, true})
		{
			EXPECT_NEAR(Ease(easing, 0.0f, steep), 0.0f, 1e-5f);
			EXPECT_NEAR(Ease(easing, 1.0f, steep), 1.0f, 1e-5f);
		}
	}
}

TEST_F(AnimationTest, ATweenRunsFromTheCurrentValueWaitsForItsDelayAndTellsItsEndOnce)
{
	Time::pFrameRate(50);
	Counter& counter = mFigure.Add<Counter>();
	mFigure.pTransform().pLocalPosition({1, 0, 0});
	TweenPosition& tween = Tween::Begin<TweenPosition>(mFigure, 0.2f, {3, 0, 0});
	tween._Delay = 0.1f;
	tween.OnFinished.mListeners.Add(counter, &Counter::Count);
	tween.OnFinishedOnce.Add(counter, &Counter::Count);

	Engine::Advance(5);
	EXPECT_NEAR(mFigure.pTransform().pPosition().x, 1.0f, 1e-4f);
	Engine::Advance(5);
	EXPECT_NEAR(mFigure.pTransform().pPosition().x, 2.0f, 1e-4f);
	EXPECT_EQ(&Tween::Begin<TweenPosition>(mFigure, 0.2f, {3, 0, 0}), &tween);		// from where it is
	Engine::Advance(5);
	EXPECT_NEAR(mFigure.pTransform().pPosition().x, 2.5f, 1e-4f);
	Engine::Advance(6);
	EXPECT_EQ(mFigure.pTransform().pPosition().x, 3.0f);
	EXPECT_FALSE(tween.pEnabled());
	EXPECT_EQ(counter.mCount, 2);

	tween.PlayReverse();
	Engine::Advance(11);
	EXPECT_EQ(mFigure.pTransform().pPosition().x, 2.0f);
	EXPECT_EQ(counter.mCount, 3);
	EXPECT_EQ(Tween::On(mFigure).size(), 1u);
}

TEST_F(AnimationTest, ATweenOfNoTimeEndsInItsFirstStepAndOneThatEndsInsideAnothersEndIsSilent)
{
	Counter& counter = mFigure.Add<Counter>();
	const auto add = [&](SceneObject& inObject) -> TweenScale& {
		return inObject.Add<TweenScale>([&](TweenScale& t) {
			t.pEnabled(false);
			t._Duration = 0.0f;
			t._To = {2, 2, 2};
			t.OnFinished.mListeners.Add(counter, &Counter::Count);
		});
	};
	TweenScale& outer = add(mFigure);
	TweenScale& inner = add(mHips);
	counter.mDo = [&] { inner.PlayForward(); };
	outer.PlayForward();
	EXPECT_EQ(counter.mCount, 1);
	EXPECT_FALSE(outer.pEnabled() || inner.pEnabled());
	EXPECT_EQ(mHips.pTransform().pLocalScale(), (Vec3{2, 2, 2}));

	inner.ResetToBeginning();
	EXPECT_EQ(mHips.pTransform().pLocalScale(), Vec3::One());
	inner.pEnabled(true);							// as one that a scene file switches on
	Engine::Advance();
	EXPECT_EQ(counter.mCount, 2);

	Tween::Begin<TweenScale>(mHips, 0.0f, {5, 5, 5});
	EXPECT_EQ(mHips.pTransform().pLocalScale().x, 5.0f);
	EXPECT_EQ(counter.mCount, 2);
}

TEST_F(AnimationTest, LoopsKeepTheirFractionAndPingPongTurnsRound)
{
	Time::pFrameRate(10);
	TweenPosition& tween = Tween::Begin<TweenPosition>(mFigure, 0.25f, {1, 0, 0});
	for (const auto& [style, places] : {std::pair(TweenStyle::Loop, std::array{0.4f, 0.8f, 0.2f, 0.6f}),
										std::pair(TweenStyle::PingPong, std::array{0.4f, 0.8f, 0.8f, 0.4f})})
	{
		tween._Style = style;
		tween.ResetToBeginning();
		for (const float place : places)
		{
			Engine::Advance();
			EXPECT_NEAR(mFigure.pTransform().pPosition().x, place, 1e-4f);
		}
		EXPECT_TRUE(tween.pEnabled());
	}
}
