#include "app/start/LevelInit.h"

#include "framework/assets/LoadingScreen.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/GameDataConfig.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"

REGISTER(LevelInit)

Event<const std::string&>& LevelInit::OnLevelReady()
{
	struct Ready { Event<const std::string&> mEvent; };
	return ::State<Ready>().mEvent;
}

void LevelInit::Created()
{
	BaseBehaviour::Created();
	std::erase_if(_WaitList, [](const Ref<WaitList>& inEntry) { return !inEntry; });
	pState(State::PreLoadingBundles);
}

void LevelInit::Started()
{
	mWaitTime = GameDataConfig::GetFloat("LevelInitWaitTime", 60.0f);
}

void LevelInit::pState(State inState)
{
	mState = inState;
	Log::Info(Format("LevelInit:State : {0} {1}", EnumName(inState), static_cast<float>(Time::pReal())));
	TDDebug::Log("LevelInit State : " + EnumName(inState), TDDebug::Mask::Resources);

	if (inState == State::PreLoadingBundles)
	{
		if (mBundleIndex < _PreLoadBundles.size())
			LoadNextBundle();
		else
			pState(State::WaitList);
	}
	else if (inState == State::WaitList)
	{
		if (_WaitList.empty())
			pState(State::Complete);
	}
	else
	{
		if (const auto screen = ResourceManager::pUiLoadingScreen())
		{
			screen->_OnLoadingComplete.Add(*this, &LevelInit::OnLoadingScreenDestroyed);
			screen->_OnLoadingScreenDestroyed.Add(*this, &LevelInit::OnLoadingScreenDestroyed);		// the main menu may end it sooner
		}
		else
			OnLoadingScreenDestroyed();
		ResourceManager::DestroyLoadingScreen();
	}
}

void LevelInit::LoadNextBundle()
{
	const std::string& path = _PreLoadBundles[mBundleIndex];
	ResourceManager::Load(path, CallbackTo<&LevelInit::OnBundleLoaded>(*this), ResourceManager::GetResourceType(path));
}

void LevelInit::OnBundleLoaded(ResourceEvent inEvent, const std::string&, const Asset&)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (++mBundleIndex < _PreLoadBundles.size())
		LoadNextBundle();
	else
		pState(State::WaitList);
}

void LevelInit::Frame()
{
	if (mState == State::WaitList && std::all_of(_WaitList.begin(), _WaitList.end(), [](const Ref<WaitList>& e) { return !e || e->IsReady(); }))
		pState(State::Complete);
	if (mExceptionLogged)
		return;
	mElpasedTime += Time::pRealStep();
	if (mElpasedTime < mWaitTime)
		return;
	mExceptionLogged = true;
	TDDebug::LogException(Waiting() + Format("\n Pre load bundle count {0}, index : {1}", _PreLoadBundles.size(), mBundleIndex));
}

void LevelInit::OnLoadingScreenDestroyed()
{
	if (!pObject().pActive())
		return;
	const std::string scene = ResourceManager::pCurrentScene();
	OnLevelReady().RaiseAndClear(scene);
	for (const Ref<SceneObject>& receiver : OnLevelReadyReceivers)
		if (receiver)
			receiver->Call("OnLevelReady", scene);
	pObject().pActive(false);
}

std::string LevelInit::Waiting() const
{
	std::string text = "Level Init State : " + EnumName(mState) + "\n Wait List : \n";
	if (_WaitList.empty())
		return text + "Wait list empty";
	for (const Ref<WaitList>& entry : _WaitList)
		if (entry && !entry->IsReady())
			text += entry->pObject().pName() + "\n";
	return text;
}

void LevelInit::Dump(TextWriter& inFile) const
{
	inFile.Line(Waiting());
}
