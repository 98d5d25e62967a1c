#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "player/configuration/records/MatchTypes.h"

class TDUIVisibilityNotify;
class TextureWidget;
class Widget;

/// Holds the pictures of one section of the stage list only while it is on the screen, or near the stage that is played.
class MapTextureLoader : public BaseBehaviour
{
public:
	void SetMatchesStatus(bool inShow);

	DESCRIBE(MapTextureLoader, BASE(BaseBehaviour), _BundlePath, AS_NAME(_Stage), _WaitTimeToLoad, _MatchesObject)

protected:
	void Created() override;
	void Frame() override;

private:
	void HandleOnVisibilityChanged(Widget& inWidget, bool inIsVisible);
	void OnLoadingTexturesData(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject);
	bool IsNearPlayedStage() const;

	std::string _BundlePath;										// holds the pictures, named as their objects
	Stage _Stage = Stage::Street;
	float _WaitTimeToLoad = 0.2f;									// seconds on the screen until they are loaded
	Ref<SceneObject> _MatchesObject;

	std::vector<Ref<TDUIVisibilityNotify>> mNotifiers;
	std::vector<Ref<TextureWidget>> mTextures;						// on the notifiers' objects
	std::vector<Ref<Widget>> mVisibleWidgets;
	float mWaitTimeToLoad = 0.0f;									// when to load, game seconds; 0: nothing waits
	bool mIsLoaded = false;
};
