#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/scene/BoundEvent.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

namespace
{
	std::string sLog;								// what the hooks of the tests' components have said, in order

	class Speaker : public Component
	{
	public:
		std::string _Name;
		Ref<Speaker> _Friend;
		std::vector<Ref<SceneObject>> _Objects;
		BoundEvent<> _OnDone;
		std::function<void(Speaker&)> mInCreated, mInFrame, mInDestroyed;

		void Say(std::string inText)				{ sLog += _Name + inText + " "; }
		DESCRIBE(Speaker, _Name, _Friend, _Objects, _OnDone, TAG(Test, mInCreated), METHOD(Say))

	protected:
		void Created() override						{ Say("+"); if (mInCreated) mInCreated(*this); }
		void Enabled() override						{ Say("on"); }
		void Started() override						{ Say("!"); }
		void Frame() override						{ if (mInFrame) mInFrame(*this); }
		void Disabled() override					{ Say("off"); }
		void Destroyed() override					{ Say("-"); if (mInDestroyed) mInDestroyed(*this); }
	};
	REGISTER(Speaker)

	Bytes BytesOf(std::string_view inText)			{ return {inText.begin(), inText.end()}; }

	struct SceneTest : testing::Test
	{
		SceneTest()									{ sLog.clear(); Clock::UseVirtual({}); Scenes::Install(); }
		~SceneTest() override						{ Engine::Reset(); }

		static Speaker& Add(SceneObject& inObject, std::string inName, std::function<void(Speaker&)> inSetUp = [](Speaker&) { })
		{
			return inObject.Add<Speaker>([&](Speaker& s) { s._Name = std::move(inName); inSetUp(s); });
		}
		static std::string TakeLog()				{ return std::exchange(sLog, {}); }
	};
}

TEST_F(SceneTest, HooksRunInTheOrderOfCreationAndWaitForTheFirstActivation)
{
	SceneObject& root = SceneObject::CreateAsleep("Root", nullptr);
	SceneObject& hidden = SceneObject::CreateAsleep("Hidden", &root);
	hidden.pActive(false);
	SceneObject& child = SceneObject::CreateAsleep("Child", &root);
	Add(root, "a");
	Add(hidden, "h");
	Add(child, "b", [](Speaker& s) { s.mInCreated = [](Speaker& me) { me.Say(me.pObject().pParent()->Get<Speaker>()->pRuns() ? "sees" : "blind"); }; });
	EXPECT_EQ(TakeLog(), "");

	root.Awaken();
	EXPECT_EQ(TakeLog(), "a+ aon b+ bsees bon ");
	Engine::Advance();
	EXPECT_EQ(TakeLog(), "a! b! ");
	hidden.pActive(true);
	EXPECT_EQ(TakeLog(), "h+ hon ");
	hidden.pActive(true);
	hidden.pActive(false);
	hidden.pActive(true);
	Engine::Advance();
	EXPECT_EQ(TakeLog(), "hoff hon h! ");
}

TEST_F(SceneTest, AnObjectThatSwitchesItselfOffInCreatedStaysQuiet)
{
	SceneObject& root = SceneObject::CreateAsleep("Screen", nullptr);
	Add(root, "s", [](Speaker& s) { s.mInCreated = [](Speaker& me) { me.pObject().pActive(false); }; });
	Add(SceneObject::CreateAsleep("Below", &root), "b");
	root.Awaken();
	Engine::Advance();
	EXPECT_EQ(TakeLog(), "s+ ");
	root.pActive(true);
	EXPECT_EQ(TakeLog(), "son b+ bon ");
}

TEST_F(SceneTest, CopiesReferToEachOtherAndAreReadyToUseAtOnce)
{
	const auto owned = SceneObject::CreateTemplate("Template");
	SceneObject& inner = SceneObject::Create("Inner", *owned);
	Speaker& a = Add(*owned, "a");
	Speaker& b = Add(inner, "b", [&](Speaker& s) { s._Friend = a; s._Objects = {inner}; });
	a._Friend = b;
	a._OnDone.mCalls = {{inner, "Say", "bound"}};
	EXPECT_EQ(TakeLog(), "");
	EXPECT_TRUE(Scenes::All<Speaker>(true).empty());

	SceneObject& copy = SceneObject::Copy(*owned, {}, Pose{{1, 2, 3}, {}});
	Speaker& copyOfA = *copy.Get<Speaker>();
	EXPECT_EQ(TakeLog(), "a+ aon b+ bon ");
	EXPECT_EQ(copyOfA._Friend->_Friend.Get(), &copyOfA);
	EXPECT_EQ(copyOfA._Friend->_Objects[0], copy.Child("Inner"));
	copyOfA._OnDone();
	EXPECT_EQ(TakeLog(), "bbound ");
	EXPECT_EQ(copy.Child("Inner")->pTransform().pPosition(), (Vec3{1, 2, 3}));
	EXPECT_THROW(SceneObject::Copy({}), AbsentReference);
}

TEST_F(SceneTest, DestructionWaitsForTheEndOfTheFrame)
{
	SceneObject& object = SceneObject::Create("Object");
	const Ref<Speaker> speaker = Add(object, "x", [](Speaker& s) {
		s.mInFrame = [](Speaker& me) {
			me.pObject().Destroy();
			me.pObject().Destroy();
			me.CallLater(0.0f, Callback<>(me, [] { sLog += "never "; }));
			me.Say("ends cleanly");
		};
	});
	TakeLog();
	struct Watch { static Routine AtEndOfFrame(Ref<Speaker> inSpeaker) { co_await EndOfFrame{}; sLog += inSpeaker ? "there " : "gone "; } };
	Scenes::pRunner().StartRoutine(Watch::AtEndOfFrame(speaker));
	Engine::Advance(2);
	EXPECT_EQ(TakeLog(), "x! xends cleanly there xoff x- ");
	EXPECT_FALSE(speaker);

	SceneObject& other = SceneObject::Create("Other");
	Add(other, "y");
	Speaker& holder = Add(SceneObject::Create("Holder"), "z");
	holder.mInFrame = [held = std::shared_ptr<void>(nullptr, [&](void*) { other.DestroyNow(); })](Speaker&) { };
	holder.Destroy();
	Engine::Advance(2);
	EXPECT_EQ(TakeLog(), "y+ yon z+ zon y! z! zoff z- yoff y- ");
}

TEST_F(SceneTest, WhatComesBelowAnObjectThatIsBeingDestroyedGoesWithIt)
{
	SceneObject& object = SceneObject::Create("Object");
	Add(SceneObject::Create("Part", object), "x", [](Speaker& s) {
		s.mInDestroyed = [](Speaker& me) {
			Add(SceneObject::Create("Effect", me.pObject().pParent()), "y", [](Speaker& late) { late.mInFrame = [](Speaker&) { sLog += "never "; }; });
		};
	});
	TakeLog();
	object.DestroyNow();
	EXPECT_EQ(TakeLog(), "xoff x- y+ yon yoff y- ");
	Engine::Advance(2);
	EXPECT_EQ(TakeLog(), "");
}

TEST_F(SceneTest, SwitchingOffEndsRoutinesButNotDelayedCalls)
{
	struct Local { static Routine Wait() { co_await NextFrame{}; sLog += "routine "; } };
	SceneObject& object = SceneObject::Create("Object");
	Speaker& speaker = Add(object, "x");
	speaker.StartRoutine(Local::Wait());
	speaker.CallLater(0.0f, Callback<>(speaker, [] { sLog += "call "; }));
	object.pActive(false);
	EXPECT_FALSE(speaker.StartRoutine(Local::Wait()).pRunning());
	TakeLog();
	Engine::Advance(2);
	EXPECT_EQ(TakeLog(), "call ");
}

TEST_F(SceneTest, ScenesChangeAtTheEndOfTheFrameAndKeepWhatIsPersistent)
{
	Scenes::SetSource([](const std::string& inName, std::vector<SceneObject*>& outRoots) {
		if (inName == "missing")
			return false;
		outRoots.push_back(&SceneObject::CreateAsleep(inName, nullptr));
		Add(*outRoots.back(), inName);
		return true;
	});
	SceneObject& kept = SceneObject::Create("Kept");
	kept.pPersistent(true);
	const Ref<SceneObject> old = SceneObject::Create("Old");
	Scenes::OnLoaded().Add(kept, [](const std::string& inName) { sLog += "loaded " + inName + " "; });

	Scenes::Load("two");
	EXPECT_TRUE(old);
	Engine::Advance();
	EXPECT_EQ(TakeLog(), "two+ twoon loaded two ");
	EXPECT_FALSE(old);
	EXPECT_EQ(Scenes::Roots().size(), 2u);

	Scenes::Load("missing");
	Engine::Advance(2);
	EXPECT_EQ(Scenes::pCurrent(), "two");
	EXPECT_TRUE(Scenes::Find("two"));
}

TEST_F(SceneTest, LookUpsTreatTheSearchedObjectAsActive)
{
	SceneObject& root = SceneObject::Create("Root");
	SceneObject& a = SceneObject::Create("A", root);
	SceneObject& b = SceneObject::Create("B", a);
	Speaker& speaker = Add(b, "b");
	a.pActive(false);
	EXPECT_EQ(a.Below<Component>(), &speaker);
	EXPECT_FALSE(root.Below<Speaker>());
	EXPECT_EQ(root.Below<Speaker>(true), &speaker);
	EXPECT_EQ(root.Child("A/B"), &b);
	EXPECT_EQ(b.pPath(), "Root/A/B");
	EXPECT_FALSE(Scenes::Find("Root/A/B"));
	a.pActive(true);
	EXPECT_EQ(Scenes::Find("Root/A/B"), &b);
	EXPECT_EQ(Scenes::Find("B"), &b);
}

TEST_F(SceneTest, MovingToAnotherParentKeepsThePlaceInTheWorld)
{
	SceneObject& parent = SceneObject::Create("Parent");
	parent.pTransform().pPose({{5, 0, 0}, Quat::FromEuler(0, 90, 0)});
	parent.pTransform().pLocalScale({2, 2, 2});
	SceneObject& child = SceneObject::Create("Child");
	child.pTransform().pPosition({1, 2, 3});
	child.SetParent(parent);
	EXPECT_LT(Distance(child.pTransform().pPosition(), {1, 2, 3}), 1e-5f);
	EXPECT_NEAR(child.pTransform().pScale().x, 1.0f, 1e-5f);
	parent.pTransform().pPosition({6, 0, 0});
	EXPECT_LT(Distance(child.pTransform().pPosition(), {2, 2, 3}), 1e-5f);
	child.SetParent(parent, Placement::KeepLocal);
	EXPECT_THROW(parent.SetParent(child), std::logic_error);
}

TEST_F(SceneTest, ClassesBelowAnotherComponentNameItAsTheirBase)
{
	for (const ClassInfo* info : Classes::All())
		if (info->mCreate && info->mAsTracked && info->mFromTracked)
		{
			Tracked* object = info->mAsTracked(info->mCreate());
			for (const ClassInfo* other : Classes::All())
				if (other != info && other->mFromTracked(object))
					EXPECT_TRUE(info->Is(*other)) << info->mName << " lists no BASE(" << other->mName << ")";
			delete object;
		}
}

TEST_F(SceneTest, AScenesPartsAddToItsObjectsAndReferToEachOther)
{
	const auto bundle = Bundle::FromBytes("parts", Bundle::Pack({{"home", AssetKind::Scene, BytesOf(R"({"objects": [
		{"name": "States", "children": [{"name": "Home", "components": [{"class": "Speaker", "_Name": "home", "_Friend": "Late"}]}]},
		{"name": "Own"}]})")}}));
	const std::vector<SceneObject*> roots = SceneFiles::ReadScene("test.scene.json", R"({"objects": [
		{"name": "States", "children": [{"name": "First"}]}, {"scene": "parts/home"}, {"name": "Late", "components": [{"class": "Speaker", "_Name": "late"}]}]})");
	ASSERT_EQ(roots.size(), 3u);
	ASSERT_EQ(roots[0]->pChildren().size(), 2u);
	EXPECT_EQ(roots[0]->pChildren()[1]->Get<Speaker>()->_Friend->_Name, "late");
	EXPECT_EQ(roots[1]->pName(), "Own");
	for (SceneObject* root : roots)
		root->DestroyNow();
}

TEST_F(SceneTest, FilesBuildTreesOnOtherTemplatesAndReportWhatIsWrong)
{
	std::vector<std::string> errors;
	Log::AddListener([&](const std::string& inText, LogKind) { errors.push_back(inText); });
	SceneFiles::Install();
	const auto bundle = Bundle::FromBytes("things", Bundle::Pack({{"lamp", AssetKind::Template, BytesOf(R"({
		"name": "Lamp", "position": [0, 1, 0],
		"components": [{"class": "Speaker", "_Name": "lamp", "_Objects": [".", "./Bulb"]}],
		"children": [{"name": "Bulb", "components": [{"class": "Speaker", "_Name": "bulb"}]}]})")}}));

	const std::vector<SceneObject*> roots = SceneFiles::ReadScene("test.scene.json", R"({"objects": [
		{"name": "Room", "components": [{"class": "Speaker", "_Name": "room", "_Friend": "Room/Left/Bulb", "_Objects": ["things/lamp"],
			"_OnDone": {"calls": [{"target": "Room/Left", "method": "Say", "argument": "!"}]}}],
		 "children": [
			{"name": "Left", "base": "things/lamp", "tag": "Light", "children": [{"name": "Bulb", "components": [{"class": "Speaker", "_Name": "dim"}]}]}]},
		{"name": "Wrong", "colour": 3, "components": [{"class": "Speakr"}, {"class": "Speaker", "_Friend": "Nobody", "_Nmae": "x", "_Name": "w"}]}]})");
	ASSERT_EQ(roots.size(), 2u);
	for (SceneObject* root : roots)
		root->Awaken();
	EXPECT_EQ(TakeLog(), "room+ roomon lamp+ lampon dim+ dimon w+ won ");

	const Speaker& room = *roots[0]->Get<Speaker>();
	const SceneObject& left = *roots[0]->Child("Left");
	EXPECT_EQ(room._Friend->_Name, "dim");
	EXPECT_TRUE(room._Objects.at(0)->pTemplate());
	EXPECT_EQ(left.Get<Speaker>()->_Objects.at(1), left.Child("Bulb"));
	EXPECT_EQ(left.pTransform().pPosition(), (Vec3{0, 1, 0}));
	room._OnDone();
	EXPECT_EQ(TakeLog(), "lamp! ");

	ASSERT_EQ(errors.size(), 4u);
	for (const std::string& error : errors)
		EXPECT_TRUE(error.find("test.scene.json") != std::string::npos && error.find("6") != std::string::npos) << error;
}
