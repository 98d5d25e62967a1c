#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/log/TDDebug.h"
#include "presentation/cutscene/CutSceneBase.h"

/// Plays one cutscene at a time. While the game's setting "EnableCutscene" is off, each stop counts as the end of one, so that
/// whoever waits for it goes on.
class CutsceneManager : public Component
{
public:
	static Ref<CutsceneManager> pInstance();						// made at first use
	static Event<CutSceneBase&>& OnMovieStart();
	static Event<>& OnMovieFinished();								// during it, the ended one still is the current one

	/// Replaces one that plays. What can't be loaded has ended at once.
	static void	StartMovie(const std::string& inMovieUrl, Ref<SceneObject> inParent, CutsceneCast inCast);
	static void	StopMovie();										// also one that is still loading
	static bool	IsMovieAlive()										{ return pInstance()->mIsMovieAlive; }
	static bool	IsSkipped();										// in this frame, by a tap or the back key
	static bool pEnabled();											// the setting

	/// The current one if it is of that kind, or none.
	template <class T = CutSceneBase>
	static Ref<T> GetCurrentMovie()									{ return dynamic_cast<T*>(pInstance()->mCurrentCutscene.Get()); }

	static void	Log(const std::string& inMessage, TDDebug::Mask inMask = TDDebug::Mask::None);
	static void	LogError(const std::string& inMessage, TDDebug::Mask inMask = TDDebug::Mask::None);

	DESCRIBE(CutsceneManager)

private:
	void	HandleLoaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inMovie, Ref<SceneObject> inParent, const CutsceneCast& inCast);
	void	Play(const std::string& inUrl, const Asset& inMovie, Ref<SceneObject> inParent, const CutsceneCast& inCast);
	void	Fail(const std::string& inUrl);
	bool	Stop(bool inSilent);									// whether its end was told

	Ref<CutSceneBase> mCurrentCutscene;
	bool mIsMovieAlive = false;
	bool mIsLoadingMovie = false;									// and still wanted
};

/// Hides some objects during cutscenes.
class CutSceneItemDisabler : public Component
{
public:
	std::vector<Ref<SceneObject>> _ObjectsToDisable;

	DESCRIBE(CutSceneItemDisabler, _ObjectsToDisable)

protected:
	void Created() override;

private:
	void HandleOnMovieStart(CutSceneBase& inMovie);
	void HandleOnMovieFinished();
	void Show(bool inShow);

	std::vector<Ref<SceneObject>> mHidden;							// those that were seen before
};
