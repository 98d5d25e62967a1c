#pragma once

#include "platform/scene/Component.h"

/// Groups the widgets below it, down to the next panels: they are drawn together, fade together and are cut together.
///
/// Panels are drawn by depth, then in the order in which they became active. The bands: HUD 0, state screens 100, overlays
/// 200, results 300, message box 500, transition 600, loading cursor 700, loading screen 800.
class UiPanel : public Component
{
public:
	int				pDepth() const									{ return _Depth; }
	void			pDepth(int inDepth)								{ _Depth = inDepth; }
	float			pAlpha() const									{ return _Alpha; }
	void			pAlpha(float inAlpha)							{ _Alpha = inAlpha; }

	/// Only what lies in the clip region is drawn and can be touched. Below another clipping panel both cut.
	bool			pClips() const									{ return _Clips; }
	void			pClips(bool inClips)							{ _Clips = inClips; }
	Vec2			pClipCentre() const								{ return _ClipCentre; }		// units from the object
	void			pClipCentre(Vec2 inCentre)						{ _ClipCentre = inCentre; }
	Vec2			pClipSize() const								{ return _ClipSize; }
	void			pClipSize(Vec2 inSize)							{ _ClipSize = inSize; }

	/// The region as it stands now, in UI world units: a `ScrollView` moves the object under it. None when it doesn't clip.
	std::optional<Rect> pClipRegion() const;

	/// The local position for which the region is meant: the object's, unless a `ScrollView` has moved it. Setting it takes the list along.
	Vec3			pClipPlace() const;
	void			pClipPlace(Vec3 inPlace);

protected:
	void			Enabled() override;

private:
	friend class ScrollView;
	friend class UiTree;

	int _Depth = 0;
	float _Alpha = 1.0f;
	bool _Clips = false;
	Vec2 _ClipCentre, _ClipSize{100.0f, 100.0f};
	bool _HoldsTop = false, _HoldsBottom = false;					// on a higher screen the region keeps its distance from that edge
	std::optional<Vec3> mClipHeldAt;								// local position for which the region is meant: it stays there when the object moves
	uint64_t mActivation = 0;										// its number; panels of equal depth are drawn in this order

	DESCRIBE(UiPanel, _Depth, _Alpha, _Clips, _ClipCentre, _ClipSize, _HoldsTop, _HoldsBottom)
};
