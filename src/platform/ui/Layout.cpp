#include "platform/ui/Layout.h"

#include "platform/core/Service.h"

REGISTER(Grid)
REGISTER(Table)

namespace
{
	struct LayoutQueue
	{
		std::vector<Ref<Layout>> mPending;
	};

	int Depth(const Layout& inLayout)
	{
		int depth = 0;
		for (const SceneObject* object = &inLayout.pObject(); object; object = object->pParent().Get())
			++depth;
		return depth;
	}
}

void Layout::LayOutLater()
{
	if (!std::exchange(mIsPending, true))
		State<LayoutQueue>().mPending.push_back(*this);
}

void Layout::LayOutNow()
{
	mIsPending = false;
	for (const Ref<Layout>& inner : AllBelow<Layout>(true))
		if (inner && inner->mIsPending)
			inner->LayOutNow();

	std::vector<SceneObject*> children;
	for (SceneObject* child : pObject().pChildren())
		if (child->pActive())
			children.push_back(child);
	Place(children);
	if (pEnabled())
		pEnabled(false);
	OnLaidOut();
}

void Layout::DoPending()
{
	for (int round = 0; round < 4; ++round)							// listeners may ask for more; what never ends goes on in the next frame
	{
		std::vector<std::pair<int, Ref<Layout>>> pending;
		for (const Ref<Layout>& layout : std::exchange(State<LayoutQueue>().mPending, {}))
			if (layout && layout->mIsPending)
				pending.emplace_back(-Depth(*layout), layout);
		if (pending.empty())
			return;
		std::sort(pending.begin(), pending.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
		for (const auto& [depth, layout] : pending)
			if (layout && layout->mIsPending)
				Guarded("Layout", [&] { layout->LayOutNow(); });
	}
}

void Layout::Move(SceneObject& inChild, Vec2 inTo)
{
	Transform& place = inChild.pTransform();
	const Vec3 to{inTo.x, inTo.y, place.pLocalPosition().z};
	if (place.pLocalPosition() != to)
		place.pLocalPosition(to);
}

void Grid::Place(const std::vector<SceneObject*>& inChildren)
{
	const int count = static_cast<int>(inChildren.size());
	const int columns = _PerRow > 0 ? std::min(_PerRow, count) : count;
	if (count == 0)
		return;
	const int rows = (count + columns - 1) / columns;
	const Vec2 part = PartOf(_Pivot);
	const Vec2 first{-part.x * _CellWidth * static_cast<float>(columns - 1), (1.0f - part.y) * _CellHeight * static_cast<float>(rows - 1)};
	for (int i = 0; i < count; ++i)
		Move(*inChildren[i], first + Vec2{static_cast<float>(i % columns) * _CellWidth, -static_cast<float>(i / columns) * _CellHeight});
}

/// From an object to one above it, which may itself be about to grow from nothing.
static Matrix ToAbove(const SceneObject& inFrom, const SceneObject& inAbove)
{
	Matrix matrix;
	for (const SceneObject* object = &inFrom; object != &inAbove; object = object->pParent().Get())
	{
		const Transform& place = object->pTransform();
		matrix = Matrix::From(place.pLocalPosition(), place.pLocalRotation(), place.pLocalScale()) * matrix;
	}
	return matrix;
}

/// What a child shows, seen from its parent. Empty when it shows nothing.
static Bounds Extent(const SceneObject& inChild, const SceneObject& inParent)
{
	Bounds bounds;
	for (const Ref<Widget>& widget : inChild.AllBelow<Widget>())
		if (widget->pEnabled())
		{
			const Rect local = widget->LocalBounds();
			const Matrix matrix = ToAbove(widget->pObject(), inParent);
			for (const Vec2 corner : {Vec2{local.x, local.y}, {local.Right(), local.y}, {local.x, local.Top()}, {local.Right(), local.Top()}})
				bounds.Add(matrix.Point({corner.x, corner.y, 0.0f}));
		}
	return bounds;
}

void Table::Place(const std::vector<SceneObject*>& inChildren)
{
	struct Item { SceneObject* mChild; Bounds mBounds; };
	std::vector<Item> items;
	for (SceneObject* child : inChildren)
		if (const Bounds bounds = Extent(*child, pObject()); !bounds.IsEmpty())
			items.push_back({child, bounds});
	if (items.empty())
		return;

	const size_t columns = _Columns > 0 ? static_cast<size_t>(_Columns) : items.size();
	std::vector<float> widths(std::min(columns, items.size())), heights((items.size() + columns - 1) / columns);
	for (size_t i = 0; i < items.size(); ++i)
	{
		const Vec3 size = items[i].mBounds.HalfSize() * 2.0f;
		widths[i % columns] = std::max(widths[i % columns], size.x + 2.0f * _Padding.x);
		heights[i / columns] = std::max(heights[i / columns], size.y + 2.0f * _Padding.y);
	}
	Vec2 whole;
	for (const float width : widths)
		whole.x += width;
	for (const float height : heights)
		whole.y += height;

	const Vec2 part = PartOf(_Pivot), cellPart = PartOf(_CellPivot);
	Vec2 corner{-part.x * whole.x, (1.0f - part.y) * whole.y};		// the upper left one of the next cell
	for (size_t i = 0; i < items.size(); ++i)
	{
		const Bounds& bounds = items[i].mBounds;
		const Vec2 size = (bounds.HalfSize() * 2.0f).XY(), cell{widths[i % columns], heights[i / columns]};
		const Vec2 room = cell - _Padding * 2.0f - size;
		const Vec2 lowerLeft{corner.x + _Padding.x + room.x * cellPart.x, corner.y - cell.y + _Padding.y + room.y * cellPart.y};
		Move(*items[i].mChild, items[i].mChild->pTransform().pLocalPosition().XY() + lowerLeft - bounds.mMin.XY());
		corner.x += cell.x;
		if (i % columns == columns - 1)
			corner = {-part.x * whole.x, corner.y - cell.y};
	}
}
