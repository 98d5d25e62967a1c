#include "platform/ui/UiTree.h"

#include "platform/core/Screen.h"
#include "platform/core/Service.h"
#include "platform/render/Camera.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Label.h"
#include "platform/ui/PanelsOnCanvas.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiScreen.h"

UiTree& UiTree::Get()
{
	return State<UiTree>();
}

// Who is there ------------------------------------------------------------------------------------------------------------

void UiTree::Update()
{
	if (mVersion == Scenes::pTreeVersion() &&
		std::all_of(mNodes.begin(), mNodes.end(), [](const Node& n) { return n.mDepth == (n.mPanel ? n.mPanel->pDepth() : n.mWidget->pDepth()); }))
		return;
	mVersion = Scenes::pTreeVersion();
	mCanvasIsCurrent = mArranged = false;

	mObjects = 0;
	mNodes.clear();
	mGroups.assign(1, {});
	for (SceneObject* root : Scenes::Roots())
		if (root->pActiveInTree())
			Walk(*root, -1, 0);

	const auto byDepth = [](const auto& a, const auto& b) { return std::pair(a.mDepth, a.mPlace) < std::pair(b.mDepth, b.mPlace); };
	for (Group& group : mGroups)
	{
		std::sort(group.mWidgets.begin(), group.mWidgets.end(), byDepth);
		std::sort(group.mHitBoxes.begin(), group.mHitBoxes.end(), byDepth);
	}
	mOrder.clear();
	for (int i = 0; i < static_cast<int>(mGroups.size()); ++i)
		mOrder.push_back(i);
	const auto rank = [&](int i) {
		const UiPanel* panel = mGroups[i].mPanel;
		return panel ? std::tuple(panel->pDepth(), panel->mActivation, i) : std::tuple(0, uint64_t{0}, i);
	};
	std::sort(mOrder.begin(), mOrder.end(), [&](int a, int b) { return rank(a) < rank(b); });
}

void UiTree::Walk(SceneObject& inObject, int inNode, int inGroup)
{
	++mObjects;
	Widget* widget = nullptr;
	HitBox* hitBox = nullptr;
	for (Component* component : inObject.pComponents())
	{
		const ClassInfo& kind = component->GetClass();
		if (kind.Is(Widget::StaticClass()))
		{
			widget = static_cast<Widget*>(component);
			mNodes.push_back({nullptr, widget, inNode, widget->pDepth(), {}});
			inNode = static_cast<int>(mNodes.size()) - 1;
			if (widget->pRuns())
				mGroups[inGroup].mWidgets.push_back({widget, widget->pDepth(), inNode, inNode});
		}
		else if (!component->pRuns())
			continue;
		else if (kind.Is(UiPanel::StaticClass()))
		{
			auto* panel = static_cast<UiPanel*>(component);
			mNodes.push_back({panel, nullptr, inNode, panel->pDepth(), {}});
			inNode = static_cast<int>(mNodes.size()) - 1;
			mGroups.push_back({panel, inGroup, {}, {}, {}, {}, {}});
			inGroup = static_cast<int>(mGroups.size()) - 1;
		}
		else if (kind.Is(HitBox::StaticClass()))
			hitBox = static_cast<HitBox*>(component);
		else if (inGroup > 0 && kind.Is(Renderer::StaticClass()))
			mGroups[inGroup].mRenderers.push_back(static_cast<Renderer*>(component));
	}
	if (hitBox)
		mGroups[inGroup].mHitBoxes.push_back({hitBox, widget ? widget->pDepth() : 0, mObjects, inNode});
	for (SceneObject* child : inObject.pChildren())
		if (child->pActiveInTree())
			Walk(*child, inNode, inGroup);
}

// Where it is -------------------------------------------------------------------------------------------------------------

static Rect Common(const Rect& a, const Rect& b)
{
	const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
	return {x, y, std::max(std::min(a.Right(), b.Right()) - x, 0.0f), std::max(std::min(a.Top(), b.Top()) - y, 0.0f)};
}

void UiTree::UpdateClips()
{
	for (Group& group : mGroups)
	{
		const std::optional<Rect> above = group.mAbove >= 0 ? mGroups[group.mAbove].mClip : std::nullopt;
		const std::optional<Rect> own = group.mPanel ? group.mPanel->pClipRegion() : std::nullopt;
		const std::optional<Rect> clip = own && above ? Common(*own, *above) : own ? own : above;
		mCanvasIsCurrent = mCanvasIsCurrent && clip == group.mClip;
		group.mClip = clip;
	}
}

void UiTree::HoldAnchors()
{
	Update();
	for (const Node& node : mNodes)									// outer ones first
		if (node.mWidget && node.mWidget->_Anchors.pAny())
			node.mWidget->_Anchors.ResetAndUpdate();
}

HitBox* UiTree::Hit(Vec2 inUnits, const std::function<bool(const SceneObject&)>& inLeftOut)
{
	Update();
	UpdateClips();
	UpdateTones();
	const uint32_t layers = Ui::pLayers();
	for (size_t g = mOrder.size(); g-- > 0;)
	{
		const Group& group = mGroups[mOrder[g]];
		if (group.mClip && !group.mClip->Contains(inUnits))
			continue;
		for (size_t i = group.mHitBoxes.size(); i-- > 0;)
		{
			const auto& [item, depth, place, node] = group.mHitBoxes[i];
			HitBox& box = *item;
			if ((box.pObject().pLayerBit() & layers) && box.Contains(inUnits) && (node < 0 || mNodes[node].mTone.a > 0.0f) &&
				!(inLeftOut && inLeftOut(box.pObject())))
				return &box;
		}
	}
	return nullptr;
}

// Its picture -------------------------------------------------------------------------------------------------------------

void UiTree::UpdateTones()
{
	for (Node& node : mNodes)
	{
		const Color above = node.mAbove >= 0 ? mNodes[node.mAbove].mTone : Color();
		node.mTone = node.mPanel ? above * Color{1.0f, 1.0f, 1.0f, node.mPanel->pAlpha()} : above * node.mWidget->mTint * Color{1.0f, 1.0f, 1.0f, node.mWidget->_Color.a};
	}
}

void UiTree::Redraw(Widget& ioWidget, Color inTone)
{
	if (!ioWidget.mDrawing)
		ioWidget.mDrawing = std::make_unique<WidgetDrawing>();
	WidgetDrawing& drawing = *ioWidget.mDrawing;

	const uint32_t place = ioWidget.pTransform().pVersion();
	const bool moves = drawing.mPlace != place && drawing.mPlace != 0;
	if (ioWidget.mIsDrawn && drawing.mPlace == place && drawing.mTone == inTone && !drawing.mWasMoving &&
		(drawing.mGlyphs == 0 || drawing.mGlyphs == Label::pGlyphEdition()))
		return;

	const bool wasEmpty = drawing.mQuads.empty();
	const AssetOf<Texture> texture = std::exchange(drawing.mTexture, {});
	drawing.mQuads.clear();
	drawing.mGlyphs = 0;
	ioWidget.mIsDrawn = true;											// also when it fails: else it would fail in each frame
	if (inTone.a > 0.0f)
	{
		Brush brush(drawing, ioWidget.pTransform().pMatrix(), inTone, moves);
		Guarded("Drawing a widget", [&] { ioWidget.Draw(brush); });
	}
	drawing.mPlace = ioWidget.pTransform().pVersion();
	drawing.mTone = inTone;
	drawing.mWasMoving = moves && drawing.mGlyphs != 0;
	if (wasEmpty && drawing.mQuads.empty())
		return;

	mCanvasIsCurrent = false;
	Bounds bounds;
	for (const Canvas::Vertex& vertex : drawing.mQuads)
		bounds.Add(Vec3{vertex.mPosition.x, vertex.mPosition.y, 0.0f});
	Tiles tiles;
	if (!drawing.mQuads.empty())
		tiles.Add({bounds.mMin.x, bounds.mMin.y, bounds.mMax.x - bounds.mMin.x, bounds.mMax.y - bounds.mMin.y});
	mArranged = mArranged && tiles == drawing.mTiles && texture == drawing.mTexture;
	drawing.mTiles = tiles;
}

/// Puts widgets with equal textures beside each other, as far as nothing between them overlaps: one draw call then does.
void UiTree::Arrange(Group& inGroup)
{
	struct Batch
	{
		const AssetOf<Texture>* mTexture;
		Tiles mTiles;
		std::vector<Widget*> mWidgets;
	};
	std::vector<Batch> batches;
	for (const auto& [widget, depth, place, node] : inGroup.mWidgets)
	{
		const WidgetDrawing& drawing = *widget->mDrawing;
		if (drawing.mQuads.empty())
			continue;
		size_t into = batches.size();
		for (size_t b = batches.size(); b-- > 0;)
		{
			if (*batches[b].mTexture == drawing.mTexture)
			{
				into = b;
				break;
			}
			if (batches[b].mTiles.Overlaps(drawing.mTiles))
				break;
		}
		if (into == batches.size())
			batches.push_back({&drawing.mTexture, {}, {}});
		batches[into].mTiles.Add(drawing.mTiles);
		batches[into].mWidgets.push_back(widget);
	}
	inGroup.mOrder.clear();
	for (const Batch& batch : batches)
		inGroup.mOrder.insert(inGroup.mOrder.end(), batch.mWidgets.begin(), batch.mWidgets.end());
}

static std::span<const uint32_t> QuadIndices(size_t inVertices)
{
	static std::vector<uint32_t> sIndices;							// the same for all widgets
	for (auto first = static_cast<uint32_t>(sIndices.size() / 6 * 4); first < inVertices; first += 4)
		for (const uint32_t corner : {0, 1, 2, 0, 2, 3})
			sIndices.push_back(first + corner);
	return {sIndices.data(), inVertices / 4 * 6};
}

void UiTree::Fill(Canvas& outCanvas, uint32_t inLayers, bool inWithRenderers)
{
	outCanvas.Clear();
	for (const int g : mOrder)
	{
		const Group& group = mGroups[g];
		if (group.mClip && (group.mClip->mWidth <= 0.0f || group.mClip->mHeight <= 0.0f))
			continue;
		for (const Widget* widget : group.mOrder)
			if (const WidgetDrawing& drawing = *widget->mDrawing; !drawing.mQuads.empty() && (widget->pObject().pLayerBit() & inLayers))
				outCanvas.Add(drawing.mQuads, QuadIndices(drawing.mQuads.size()), drawing.mTexture, group.mClip);
		if (inWithRenderers && !group.mRenderers.empty())
			outCanvas.Add(group.mRenderers);
	}
}

void UiTree::Prepare()
{
	Update();
	if (mScreen != Screen::pSize())									// glyphs have another size then
	{
		mScreen = Screen::pSize();
		mCanvasIsCurrent = false;
		for (const Node& node : mNodes)
			if (node.mWidget)
				node.mWidget->mIsDrawn = false;
	}
	UpdateClips();
	UpdateTones();
	for (int pass = 0; pass < 3; ++pass)							// glyphs that found no room begin a new texture, or a larger one: all texts are drawn again
	{
		const uint32_t edition = Label::pGlyphEdition();
		for (const Group& group : mGroups)
			for (const auto& item : group.mWidgets)
				Redraw(*item.mItem, mNodes[item.mNode].mTone);
		if (edition == Label::pGlyphEdition())
			break;
	}
	if (!std::exchange(mArranged, true))
		for (Group& group : mGroups)
			Arrange(group);
}

void UiTree::Draw()
{
	Prepare();
	for (const Group& group : mGroups)
		for (const auto& item : group.mWidgets)
			if (item.mItem->OnFirstDrawn.pHasListeners() && !item.mItem->mDrawing->mQuads.empty())
				mFirstDrawn.push_back(*item.mItem);

	const uint32_t layers = Ui::pLayers();
	if (mCanvasIsCurrent && layers == mLayers && !PanelsOnCanvas::pAny())
		return;
	mCanvasIsCurrent = true;
	mLayers = layers;
	Canvas& canvas = Canvas::OnScreen();
	canvas.pView(UiScreen::pBounds());
	Fill(canvas, layers, true);
	PanelsOnCanvas::Draw(canvas);
}

void UiTree::Film(Camera& inCamera)
{
	Prepare();
	const float height = *inCamera.pFlatHeight(), width = height * inCamera.pPixels().mWidth / std::max(inCamera.pPixels().mHeight, 1.0f);
	const Vec3 centre = inCamera.pTransform().pPosition();
	Canvas& canvas = Canvas::Of(inCamera);
	canvas.pView({centre.x - width * 0.5f, centre.y - height * 0.5f, width, height});
	Fill(canvas, inCamera.pMask(), false);							// it sees meshes and particles by itself
}

void UiTree::NotifyDrawn()
{
	for (const Ref<Widget>& widget : std::exchange(mFirstDrawn, {}))
		if (widget)
			widget->OnFirstDrawn.RaiseAndClear(*widget);
}
