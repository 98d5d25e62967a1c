#pragma once

#include "platform/scene/Scenes.h"

/// All live objects and components, in order of creation, and what is to be done with them at the end of the frame.
class World
{
public:
	static World& Get();

	// Creation
	void Join(Component& inComponent);								// into the lists of its hooks
	void CreateAll(SceneObject& inRoot);							// `Created` and `Enabled`, depth first
	void Create(Component& inComponent);
	void SwitchOn(Component& inComponent);
	void SwitchOff(Component& inComponent);
	void AddStart(Component& inComponent)							{ mToStart.push_back(&inComponent); }

	// End
	void DestroyLater(SceneObject& inObject)						{ mToDestroy.push_back(inObject); }
	void DestroyLater(Component& inComponent)						{ mComponentsToDestroy.push_back(inComponent); }
	void Remove(SceneObject& inObject);								// hooks, references and place in the tree; memory stays
	void Remove(Component& inComponent);
	void CleanUp();
	~World();

	// Passes
	void Step();
	void Frame();
	void AfterFrame();

	std::vector<SceneObject*> mRoots;
	std::vector<Component*> mAll;
	uint32_t mTreeVersion = 0;
	std::string mCurrent;
	std::optional<std::string> mNext;
	Scenes::Source mSource;
	Ref<Component> mRunner;
	Event<const std::string&> mOnLoaded;
	Event<bool> mOnPaused, mOnFocused;
	Event<> mOnQuit;

private:
	void Start();
	void ChangeScene();

	std::vector<Component*> mStep, mFrame, mAfterFrame;
	std::vector<Ref<Component>> mToStart;
	std::vector<Ref<SceneObject>> mToDestroy;
	std::vector<Ref<Component>> mComponentsToDestroy;
	std::vector<std::unique_ptr<SceneObject>> mGoneObjects;			// freed at the end of the frame
	std::vector<std::unique_ptr<Component>> mGoneComponents;
	bool mComponentsWent = false;
};
