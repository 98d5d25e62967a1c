#pragma once

#include "platform/scene/SceneObject.h"
#include "platform/ui/Label.h"

class ScrollView;
class TDWidget;
class TextureWidget;

// What screens do with parts that a layout may leave out.

inline void ShowPart(const Ref<SceneObject>& inPart, bool inShow)
{
	if (inPart)
		inPart->pActive(inShow);
}

template <class T>
void ShowPart(const Ref<T>& inPart, bool inShow)
{
	if (inPart)
		inPart->pObject().pActive(inShow);
}

inline void WriteText(const Ref<Label>& inLabel, const std::string& inText)
{
	if (inLabel)
		inLabel->pText(inText);
}
void WriteText(const Ref<TDWidget>& inWidget, const std::string& inText);

/// What a button's colour says: to the next step, to something else, that something ends, and that nothing can be had.
enum class ButtonLook { GoesOn, GoesAside, Ends, Unavailable };
void Paint(const Ref<SceneObject>& ioButton, ButtonLook inLook);

/// Loads a picture from the bundles and shows it. What was there stays when it can't be had.
void ShowPicture(const std::string& inPath, Ref<TextureWidget> inWidget);

/// The last ones first.
void DestroyChildren(SceneObject& inParent);

/// Glides until the part stands at a place of the screen, as far as the ends of the list allow.
void ScrollTo(ScrollView& ioView, const SceneObject& inScreen, const SceneObject& inPart, Vec3 inPlace, float inStrength);
