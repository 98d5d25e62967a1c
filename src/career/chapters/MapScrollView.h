#pragma once

#include "platform/ui/ScrollView.h"

class Widget;

/// The scrolled list of the career's stages.
class MapScrollView : public ScrollView
{
public:
	Ref<Widget> _LockedCloud;										// covers what is still closed

	DESCRIBE(MapScrollView, BASE(ScrollView), _LockedCloud)
};
