#pragma once

#include "platform/ui/Brush.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/UiPanel.h"

#include <functional>

/// All active panels, widgets and hit boxes in the order in which they are drawn, and their drawing. For this folder.
class UiTree
{
public:
	static UiTree& Get();

	/// The topmost hit box at a place, or none.
	HitBox*	Hit(Vec2 inUnits, const std::function<bool(const SceneObject&)>& inLeftOut = {});

	/// Moves anchored widgets to where their sides are held.
	void	HoldAnchors();

	/// Hands everything over to the canvas, if it has changed.
	void	Draw();
	/// The widgets on the layers of another camera, into its own canvas.
	void	Film(Camera& inCamera);

	/// Tells those widgets that were drawn for the first time.
	void	NotifyDrawn();

	uint64_t mActivations = 0;										// of panels

private:
	/// A panel or a widget.
	struct Node
	{
		UiPanel* mPanel = nullptr;
		Widget* mWidget = nullptr;
		int mAbove = -1;											// the next node above
		int mDepth = 0;												// at the time of sorting
		Color mTone;												// alphas and tints of all above and its own
	};
	template <class T>
	struct Placed
	{
		T* mItem;
		int mDepth;
		int mPlace;													// in the tree
		int mNode;													// its own, or the one above
	};
	/// What is drawn together: a panel and all below it, down to the next panels.
	struct Group
	{
		UiPanel* mPanel = nullptr;									// none for widgets without one
		int mAbove = -1;											// the group that it lies in
		std::vector<Placed<Widget>> mWidgets;						// the lowest first
		std::vector<Widget*> mOrder;								// the same, so that equal textures are neighbours
		std::vector<Placed<HitBox>> mHitBoxes;
		std::vector<Ref<Renderer>> mRenderers;						// over the widgets
		std::optional<Rect> mClip;
	};

	void	Update();
	void	Walk(SceneObject& inObject, int inNode, int inGroup);
	void	UpdateClips();
	void	UpdateTones();
	void	Redraw(Widget& ioWidget, Color inTone);
	void	Arrange(Group& inGroup);
	void	Prepare();												// the drawings of all widgets
	void	Fill(Canvas& outCanvas, uint32_t inLayers, bool inWithRenderers);

	uint32_t mVersion = ~0u;										// of the scene tree, as of which the lists below hold
	std::vector<Node> mNodes;										// those above come first
	std::vector<Group> mGroups;										// so here
	int mObjects = 0;												// so many were walked
	std::vector<int> mOrder;										// of groups
	bool mCanvasIsCurrent = false, mArranged = false;
	Vec2 mScreen;													// pixels, at the last drawing
	uint32_t mLayers = 0;
	std::vector<Ref<Widget>> mFirstDrawn;
};
