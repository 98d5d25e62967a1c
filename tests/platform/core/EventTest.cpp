#include "platform/core/Engine.h"
#include "platform/core/Event.h"

#include <gtest/gtest.h>

namespace
{
	struct Listener : Tracked
	{
		explicit Listener(std::string& ioHeard, char inName) : mHeard(ioHeard), mName(inName) { }
		void Hear(int)					{ mHeard += mName; }
		void HearNothing()				{ mHeard += '-'; }

		std::string& mHeard;
		char mName;
	};

	void Ignore(int)					{ }
	void Forget(int)					{ throw std::runtime_error("never called"); }

	struct EventTest : testing::Test
	{
		~EventTest() override			{ Engine::Reset(); }
		std::string mHeard;
		Event<int> mEvent;
	};
}

TEST_F(EventTest, APairAddedTwiceIsCalledTwiceAndOneRemovalLeavesOne)
{
	Listener a(mHeard, 'a'), b(mHeard, 'b');
	mEvent.Add(a, &Listener::Hear);
	mEvent.Add(b, &Listener::Hear);
	mEvent.Add(a, &Listener::Hear);
	mEvent.AddOnce(b, &Listener::Hear);
	mEvent(1);
	EXPECT_EQ(mHeard, "aba");

	mHeard.clear();
	mEvent.Remove(a, &Listener::Hear);		// the latest one
	mEvent(1);
	EXPECT_EQ(mHeard, "ab");
}

TEST_F(EventTest, ARaiseWalksTheListAsItWasAndSkipsTheDead)
{
	auto third = std::make_unique<Listener>(mHeard, '3');
	Listener first(mHeard, '1'), fresh(mHeard, 'f'), last(mHeard, 'l');
	Token own{};
	own = mEvent.Add(first, [&](int) {
		mHeard += '1';
		mEvent.Remove(own);
		mEvent.Add(fresh, &Listener::Hear);
		third.reset();
		throw std::runtime_error("must not stop the others");
	});
	mEvent.Add(*third, &Listener::Hear);
	mEvent.Add(last, &Listener::Hear);

	mEvent(1);
	EXPECT_EQ(mHeard, "1l");
	mHeard.clear();
	mEvent(1);
	EXPECT_EQ(mHeard, "lf");
}

TEST_F(EventTest, ErrorsLeaveAnUnguardedRaiseAndOnceOnlyListsAreEmptied)
{
	Listener a(mHeard, 'a');
	mEvent.Add(a, [](int) { throw std::runtime_error("first"); });
	mEvent.Add(a, &Listener::Hear);
	EXPECT_THROW(mEvent.RaiseUnguarded(1), std::runtime_error);
	EXPECT_EQ(mHeard, "");

	mEvent.RaiseAndClear(1);
	mEvent(1);
	EXPECT_EQ(mHeard, "a");
	EXPECT_FALSE(mEvent.pHasListeners());
}

TEST_F(EventTest, CallbacksAreEqualByOwnerAndMethodAndEndWithTheirOwner)
{
	auto a = std::make_unique<Listener>(mHeard, 'a');
	Listener b(mHeard, 'b');
	const Callback<int> call = CallbackTo<&Listener::Hear>(*a);
	EXPECT_EQ(call, Callback<int>(CallbackTo<&Listener::Hear>(*a)));
	EXPECT_FALSE(call == Callback<int>(CallbackTo<&Listener::Hear>(b)));
	EXPECT_EQ(Callback<int>::Free(&Ignore), Callback<int>::Free(&Ignore));
	EXPECT_FALSE(Callback<int>::Free(&Ignore) == Callback<int>::Free(&Forget));
	EXPECT_EQ(call.pName().substr(call.pName().find("Listener")), "Listener::Hear");

	mEvent.Add(call);
	mEvent.Remove(CallbackTo<&Listener::Hear>(*a));
	mEvent(1);
	call(1);
	EXPECT_EQ(mHeard, "a");
	a.reset();
	call(1);
	EXPECT_TRUE(call.pExpired());
	EXPECT_EQ(mHeard, "a");
}
