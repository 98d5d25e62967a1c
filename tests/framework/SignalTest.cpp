#include "framework/core/Singleton.h"
#include "framework/ioc/BindingManager.h"

#include "platform/core/Engine.h"
#include "platform/core/Time.h"

#include <gtest/gtest.h>

namespace
{
	std::string sRuns;								// what commands and listeners did, in order

	class SigWork : public Signal<std::string, bool> { };
	class SigNext : public Signal<> { };
	class SigNever : public Signal<> { };
	class Names : public KVModel { public: std::string mFirst = "Ada"; DESCRIBE(Names, BASE(KVModel)) };

	template <char Name>
	class CmdNamed : public Command
	{
		void Execute() override						{ sRuns += Name; Release(); Release(); }
		DESCRIBE(CmdNamed)
	};

	class CmdFails : public Command
	{
		void Execute() override						{ sRuns += 'x'; Abort(); }
		DESCRIBE(CmdFails)
	};

	class CmdWaits : public Command					// keeps what it was given until somebody lets it go on
	{
	public:
		static inline std::vector<std::function<void()>> sWaiting;
		std::string mText;
		bool mFlag = false;
		Ref<SigNext> mNext;
		Ref<Names> mNames;

		void Execute() override						{ sWaiting.push_back([this, text = mText] { sRuns += text + mNames->mFirst; Release(); }); }
		DESCRIBE(CmdWaits, TAG(InjectParameter, mText), TAG(InjectParameterOptional, mFlag), TAG(InjectSignal, mNext), TAG(InjectModel, mNames))
	};

	class Bindings : public BindingManager
	{
	public:
		static inline std::function<void(CommandBinder&)> sFlow;

	protected:
		void SetBindings() override					{ BindSignal<SigWork>(); BindSignal<SigNext>(); BindModel<Names>(); }
		void SetFlow() override						{ sFlow(mCommandBinder); }
		DESCRIBE(Bindings, BASE(BindingManager))
	};

	class Holder : public BaseBehaviour
	{
	public:
		Ref<SigWork> mWork;
		Ref<SigNever> mNever;
		DESCRIBE(Holder, BASE(BaseBehaviour), TAG(InjectSignal, mWork), TAG(InjectSignal, mNever))
	};

	struct SignalTest : testing::Test
	{
		SignalTest()								{ sRuns.clear(); CmdWaits::sWaiting.clear(); Clock::UseVirtual({}); Scenes::Install(); }
		~SignalTest() override						{ Engine::Reset(); }

		SigWork& Bind(std::function<void(CommandBinder&)> inFlow)
		{
			Bindings::sFlow = std::move(inFlow);
			SceneObject::Create("Bindings").Add<Bindings>();
			return *SceneObject::Create("Holder").Add<Holder>().mWork;
		}
	};
}

TEST_F(SignalTest, CommandsRunInOrderAfterTheListenersAndAgainAtTheNextDispatch)
{
	SigWork& work = Bind([](CommandBinder& b) { b.On<SigWork>().Do<CmdNamed<'a'>>().Do<CmdNamed<'b'>>().OnFinish<CmdNamed<'f'>>(); });
	work.AddListener(Callback<std::string, bool>::Free([](std::string inText, bool) { sRuns += inText; }));
	work.Dispatch("1", true);
	work.Dispatch("2", true);
	EXPECT_EQ(sRuns, "1abf2abf");
	EXPECT_EQ(*work.InjectionBindings.Get<std::string>(), "2");
}

TEST_F(SignalTest, ASequenceWaitsForACommandAndGivesItItsValues)
{
	SigWork& work = Bind([](CommandBinder& b) { b.On<SigWork>().Do<CmdWaits>().Do<CmdNamed<'b'>>().OnFinish<CmdWaits>().Once(); });
	work.Dispatch("hello ", true);
	EXPECT_EQ(sRuns, "");
	CmdWaits::sWaiting.at(0)();
	EXPECT_EQ(sRuns, "hello Adab");
	CmdWaits::sWaiting.at(1)();						// the sequence is over, and may never run again
	EXPECT_EQ(sRuns, "hello Adabhello Ada");
}

TEST_F(SignalTest, AFailureEndsTheSequenceUnlessItMayGoOn)
{
	SigWork& work = Bind([](CommandBinder& b) {
		b.On<SigNext>().Do<CmdNamed<'n'>>();
		b.On<SigWork>().Do<CmdNamed<'a'>>().Do<CmdFails>().Do<CmdNamed<'c'>>().OnAbort<CmdNamed<'!'>>().Dispatch<SigNext>();
	});
	work.Dispatch("", false);
	EXPECT_EQ(sRuns, "ax!n");

	sRuns.clear();
	Engine::Reset();
	Scenes::Install();
	Bind([](CommandBinder& b) { b.On<SigWork>().Do<CmdFails>().Do<CmdNamed<'c'>>().ContinueOnAbort().Once(); }).Dispatch("", false);
	SceneObject::Create("Other").Add<Holder>().mWork->Dispatch("", false);
	EXPECT_EQ(sRuns, "xc");
}

TEST_F(SignalTest, BindingMistakesAreReportedAndChangeNothing)
{
	std::vector<std::string> lines;
	Log::AddListener([&](const std::string& inText, LogKind) { lines.push_back(inText); });
	Bind([](CommandBinder& b) {
		b.On<SigNever>().Do<CmdNamed<'a'>>();
		b.On<SigWork>().Once();
	});
	ASSERT_EQ(lines.size(), 4u);
	EXPECT_TRUE(lines[0].starts_with("No binding found for ") && lines[0].ends_with("SigNever")) << lines[0];
	EXPECT_EQ(lines[1], "Current Signal is null");
	EXPECT_EQ(lines[2], "You must add atlest one command before calling Once");
	EXPECT_TRUE(lines[3].starts_with("Inject-> Could not find binding for type : ") && lines[3].ends_with("SigNever")) << lines[3];
}

TEST_F(SignalTest, AFailingListenerStopsTheDispatch)
{
	SigWork& work = Bind([](CommandBinder& b) { b.On<SigWork>().Do<CmdNamed<'a'>>(); });
	work.AddListener(Callback<std::string, bool>::Free([](std::string, bool) { throw std::runtime_error("on purpose"); }));
	EXPECT_THROW(work.Dispatch("kept", true), std::runtime_error);
	EXPECT_EQ(sRuns, "");
	EXPECT_EQ(*work.InjectionBindings.Get<std::string>(), "kept");
}

namespace
{
	class OnlyOne : public Singleton<OnlyOne>
	{
	protected:
		void Created() override						{ BaseBehaviour::Created(); RegisterSingleton(*this); }
		DESCRIBE(OnlyOne, BASE(BaseBehaviour))
	};
}

TEST_F(SignalTest, ASingletonIsFoundOrMadeOnceAndOutlivesItsScene)
{
	EXPECT_FALSE(OnlyOne::HasInstance());
	OnlyOne& made = OnlyOne::Instance();
	EXPECT_EQ(&OnlyOne::Instance(), &made);
	EXPECT_TRUE(made.pObject().pPersistent());
	EXPECT_EQ(made.pObject().pName(), "OnlyOne");
	made.pObject().DestroyNow();
	EXPECT_FALSE(OnlyOne::HasInstance());
}
