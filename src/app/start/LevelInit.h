#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/WaitList.h"

class TextWriter;

/// Decides when a scene is ready: first its bundles are loaded, one after the other, then all of its wait list must agree,
/// then the loading screen ends. The component switches its object off after that.
class LevelInit : public BaseBehaviour
{
public:
	enum class State { PreLoadingBundles, WaitList, Complete };

	static Event<const std::string&>& OnLevelReady();				// the scene; its listeners hear it once

	State	pState() const											{ return mState; }
	void	pState(State inState);									// does what the phase begins with
	void	Dump(TextWriter& inFile) const;							// what it is still waiting for

	std::vector<Ref<WaitList>> _WaitList;
	std::vector<std::string> _PreLoadBundles;						// paths; one that fails is passed over
	std::vector<Ref<SceneObject>> OnLevelReadyReceivers;			// whose method `OnLevelReady` is called with the scene

	DESCRIBE(LevelInit, BASE(BaseBehaviour), _WaitList, _PreLoadBundles, OnLevelReadyReceivers)

protected:
	void Created() override;
	void Started() override;
	void Frame() override;

private:
	void LoadNextBundle();
	void OnBundleLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset);
	void OnLoadingScreenDestroyed();
	std::string Waiting() const;

	State mState = State::PreLoadingBundles;
	size_t mBundleIndex = 0;
	float mElpasedTime = 0.0f;										// real seconds since its creation
	float mWaitTime = 60.0f;										// after which it says what is missing
	bool mExceptionLogged = false;
};
