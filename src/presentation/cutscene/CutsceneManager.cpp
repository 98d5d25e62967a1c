#include "presentation/cutscene/CutsceneManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/device/GameDataConfig.h"
#include "framework/sound/AudioController.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/input/Input.h"
#include "ui/panels/GuiManager.h"

REGISTER(CutsceneManager)
REGISTER(CutSceneItemDisabler)

namespace
{
	struct Movies
	{
		Ref<CutsceneManager> mInstance;
		Event<CutSceneBase&> mOnMovieStart;
		Event<> mOnMovieFinished;
	};
}

Event<CutSceneBase&>&	CutsceneManager::OnMovieStart()				{ return State<Movies>().mOnMovieStart; }
Event<>&				CutsceneManager::OnMovieFinished()			{ return State<Movies>().mOnMovieFinished; }
bool					CutsceneManager::pEnabled()					{ return GameDataConfig::GetBool("EnableCutscene", true); }

Ref<CutsceneManager> CutsceneManager::pInstance()
{
	Ref<CutsceneManager>& instance = State<Movies>().mInstance;
	if (!instance)
		instance = Scenes::First<CutsceneManager>();
	if (!instance)
		instance = SceneObject::Create("CutSceneManager").Add<CutsceneManager>();
	return instance;
}

bool CutsceneManager::IsSkipped()
{
	const auto isTap = [](const Touch& inTouch) { return inTouch.mPhase == TouchPhase::Began; };
	return IsMovieAlive() && (std::ranges::any_of(Input::pTouches(), isTap) || Input::KeyDown(Key::Escape));
}

void CutsceneManager::Log(const std::string& inMessage, TDDebug::Mask inMask)
{
	TDDebug::Log("CutsceneManager Log: " + inMessage, inMask);
}

void CutsceneManager::LogError(const std::string& inMessage, TDDebug::Mask inMask)
{
	TDDebug::LogError("CutsceneManager Log: " + inMessage, inMask, TDDebug::Priority::High);
}

// Start --------------------------------------------------------------------------------------------------------------

void CutsceneManager::StartMovie(const std::string& inMovieUrl, Ref<SceneObject> inParent, CutsceneCast inCast)
{
	const Ref<CutsceneManager> self = pInstance();
	Log(Format("Loading Movie Prefab, {0}", inMovieUrl));
	self->mIsLoadingMovie = true;
	ResourceManager::Load(inMovieUrl, {*self, [self, inParent, inCast](ResourceEvent inEvent, const std::string& inUrl, const Asset& inMovie) {
		self->HandleLoaded(inEvent, inUrl, inMovie, inParent, inCast);
	}});
}

void CutsceneManager::HandleLoaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inMovie, Ref<SceneObject> inParent, const CutsceneCast& inCast)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const bool wanted = std::exchange(mIsLoadingMovie, false);
	if (inEvent == ResourceEvent::ERROR || !inMovie)
		return Fail(inUrl);
	if (wanted)
		Play(inUrl, inMovie, inParent, inCast);
	ResourceManager::Unload(inUrl, false, false);
}

void CutsceneManager::Play(const std::string& inUrl, const Asset& inMovie, Ref<SceneObject> inParent, const CutsceneCast& inCast)
{
	Stop(true);
	const Ref<SceneObject> movie = Utilities::AddChild({}, inMovie);
	mCurrentCutscene = movie ? movie->Get<CutSceneBase>() : Ref<CutSceneBase>();
	if (!mCurrentCutscene)
	{
		if (movie)
			movie->Destroy();
		return Fail(inUrl);
	}
	if (inParent)
		mCurrentCutscene->ParentTo(inParent);
	Log(Format("{0} loaded movie successfully", inUrl));
	mCurrentCutscene->Run(inCast);
	if (AudioController::IsPlayingCategory("MainMenu"))
		AudioController::StopCategory("MainMenu");
	mIsMovieAlive = true;
	OnMovieStart()(*mCurrentCutscene);
	GuiManager::HideTransitionPanel(0.3f);
}

void CutsceneManager::Fail(const std::string& inUrl)
{
	GuiManager::HideTransitionPanel();
	TDDebug::LogException(Format("FATAL ERROR!!! Failed to load the Cutscene data, {0}", inUrl));
	if (!Stop(true))
		OnMovieFinished()();										// the match goes on without it
}

// Stop ---------------------------------------------------------------------------------------------------------------

void CutsceneManager::StopMovie()
{
	pInstance()->mIsLoadingMovie = false;
	pInstance()->Stop(false);
}

bool CutsceneManager::Stop(bool inSilent)
{
	const bool plays = mIsMovieAlive && mCurrentCutscene, enabled = pEnabled();
	if (plays)
	{
		mCurrentCutscene->pObject().pActive(false);					// it is gone at the end of the frame, when what follows is seen
		mCurrentCutscene->Delete();
		mIsMovieAlive = false;
	}
	else if (!inSilent)
		(enabled ? LogError : Log)("Ignoring stop, no movies running", TDDebug::Mask::None);		// without films that is how a match begins
	if (plays || !enabled)
		OnMovieFinished()();
	return plays || !enabled;
}

// What hides during it -----------------------------------------------------------------------------------------------

void CutSceneItemDisabler::Created()
{
	CutsceneManager::OnMovieStart().Add(*this, &CutSceneItemDisabler::HandleOnMovieStart);
	CutsceneManager::OnMovieFinished().Add(*this, &CutSceneItemDisabler::HandleOnMovieFinished);
}

void CutSceneItemDisabler::Show(bool inShow)
{
	for (const Ref<SceneObject>& object : inShow ? std::exchange(mHidden, {}) : _ObjectsToDisable)
		if (object && object->pActive() != inShow)
		{
			object->pActive(inShow);
			if (!inShow)
				mHidden.push_back(object);
		}
}

void CutSceneItemDisabler::HandleOnMovieStart(CutSceneBase& inMovie)
{
	if (inMovie.pKeepsScreens())
		return;
	Show(false);
}

void CutSceneItemDisabler::HandleOnMovieFinished()
{
	Show(true);
}
