#pragma once

#include "platform/scene/Component.h"

/// All loaded scenes as one tree, and the change from one to the next.
namespace Scenes
{
	/// The old scene gets frames until the new one is loaded; the change happens at the end of a frame. Persistent roots stay.
	/// An unknown name gives an error line and no change.
	void				Load(const std::string& inName);
	void				Reload();
	const std::string&	pCurrent();
	Event<const std::string&>& OnLoaded();

	/// A persistent component that hosts routines of plain objects.
	Component&			pRunner();

	// Only live objects are searched, persistent ones included, never templates.
	std::vector<Component*> Components();							// in order of creation, inactive ones too
	template <class T>
	std::vector<Ref<T>>	All(bool inInactive = false)
	{
		std::vector<Ref<T>> found;
		for (Component* component : Components())
			if (inInactive || component->pObject().pActiveInTree())
				if (T* match = dynamic_cast<T*>(component))
					found.push_back(match);
		return found;
	}
	template <class T>
	Ref<T>				First(bool inInactive = false)
	{
		for (Component* component : Components())
			if (inInactive || component->pObject().pActiveInTree())
				if (T* match = dynamic_cast<T*>(component))
					return match;
		return {};
	}
	Ref<SceneObject>	Find(std::string_view inPath);				// active ones only: "Name" anywhere, "Root/Child/..." from a root
	std::vector<SceneObject*> Roots();
	uint32_t			pTreeVersion();									// rises when objects or components come, go, are switched or change their place in the tree

	// Events of the whole program; components have hooks for the same.
	Event<bool>&		OnPaused();
	Event<bool>&		OnFocused();
	Event<>&			OnQuit();									// emptied after its raise
	void				TellPaused(bool inPaused);					// for whoever hears it from the device: hooks, then events
	void				TellFocused(bool inFocused);
	void				TellQuit();									// after a pause, as on phones: whoever stores then needs nothing else

	/// Where scenes come from: builds the roots of a scene, asleep. Tells whether there is one of that name.
	using Source = std::function<bool(const std::string& inName, std::vector<SceneObject*>& outRoots)>;
	void				SetSource(Source inSource);

	/// Registers the scene's work with the frame. Call once after `Engine::Reset()`.
	void				Install();
}

/// 32 layers by name.
namespace Layers
{
	void		Define(int inNumber, std::string inName);
	int			Number(std::string_view inName);					// 0 for an unknown name
	std::string	Name(int inNumber);
	template <class... Names>
	uint32_t	Mask(const Names&... inNames);						// bits of those that exist
	uint32_t	Bit(std::string_view inName);						// 0 for an unknown name
	bool		Exists(std::string_view inName);
}

template <class... Names>
uint32_t Layers::Mask(const Names&... inNames)
{
	return (0u | ... | Bit(inNames));
}
