#pragma once

#include "framework/core/BaseBehaviour.h"

/// Something on the career map that can be tapped: it needs a collider on its object.
class MapClickableItem : public BaseBehaviour
{
public:
	static bool		pAllowClick();									// for all of them
	static void		pAllowClick(bool inAllow);

	Event<MapClickableItem&> OnItemClicked;							// only when it isn't locked and nothing lies over the map

	void			SetID(int inID)									{ _ID = inID; }
	bool			Locked() const;									// its level hasn't been won
	void			ProcessClick();									// as a tap does

	int _ID = -1;													// the level that it belongs to; -1: always open

	DESCRIBE(MapClickableItem, BASE(BaseBehaviour), _ID)

protected:
	void			Enabled() override;
	void			Disabled() override;

	/// Whether a tap may go on. Says what is in its way.
	static bool		CanClick(bool inLocked, bool inHasListener);

private:
	void			HandleOnTap();
};
