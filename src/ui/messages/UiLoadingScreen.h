#pragma once

#include "framework/assets/LoadingScreen.h"

class Anim3D;
class Label;
class ProgressBar;

/// The full screen behind which scenes change. Its progress climbs by itself; it fades when the main menu is shown, and
/// then removes itself.
class UiLoadingScreen : public LoadingScreen
{
public:
	void	SetProgress(float inProgress);							// 0 to 1; never back, but for what is written
	void	SetLoadingOption(bool inIsTall);						// which of the backgrounds is seen
	void	PauseAutoUpdate(bool inPaused)							{ mIsPaused = inPaused; }
	void	Destroy() override;
	bool	pCovers() const											{ return !isloaded; }		// nothing shines through yet
	void	OnMainSceneLoaded();
	void	OnAnimComplete();										// removes the whole screen

	Ref<ProgressBar> _ProgressBar;
	Ref<Label> _LoadingValue;
	Ref<Anim3D> _Anim3D;											// plays "FadeIn", and calls `OnAnimComplete` then
	std::vector<Ref<SceneObject>> _LoadingOption, _LoadingOptionIphoneX;		// backgrounds, the same ones for tall screens
	Ref<SceneObject> _NormalLoadingParent, _IphoneXLoadingParent;
	float _AutoProgressTime = 0.5f;									// seconds for each step ...
	float _AutoProgressStep = 0.01f;								// ... of this size ...
	float _MaxAutoProgress = 0.9f;									// ... up to here

	DESCRIBE(UiLoadingScreen, BASE(BaseBehaviour), _ProgressBar, _LoadingValue, _Anim3D, _LoadingOption, _LoadingOptionIphoneX, _NormalLoadingParent,
			 _IphoneXLoadingParent, _AutoProgressTime, _AutoProgressStep, _MaxAutoProgress, METHOD(SetProgress), METHOD(Destroy), METHOD(OnAnimComplete))

protected:
	void Created() override;
	void Started() override;
	void Frame() override;
	void Destroyed() override;

private:
	void Write(float inProgress);

	float mProgress = 0.0f;
	float mElapsedTime = 0.0f;										// seconds since the last step
	bool mIsPaused = false;
	bool mIsFadeAnimationCalled = false;
	bool isloaded = false;											// fades
};
