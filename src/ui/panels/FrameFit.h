#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Widget.h"

#include <map>

/// Makes a box as high as what it holds, whatever is switched off in it and however long its texts are.
///
/// Sits on the box, whose layout says how its parts stand. What lies side by side is a row; rows move together where more than
/// the usual gap is left between them. The head and all that stands above its lower edge keep to the box's upper edge, and a part
/// called "Close" to its corner, as far as the screen reaches.
class FrameFit : public Component
{
public:
	float _Gap = 36.0f;												// units, the largest between two rows
	float _LeastGap = 24.0f;										// units, below the head
	float _Margin = 40.0f;											// units, the largest below the last one

	DESCRIBE(FrameFit, _Gap, _LeastGap, _Margin)

protected:
	void	Created() override;
	void	AfterFrame() override;

private:
	struct Place { float mY = 0.0f, mMoved = 0.0f; };				// where a part was put, and how far from its place in the layout

	float	MovedBy(const SceneObject& inPart) const;
	void	Move(SceneObject& ioPart, float inFromLayout);

	Ref<Widget> mBox;
	float mHeight = 0.0f;											// of the layout
	std::map<const SceneObject*, Place> mPlaces;
};
