#pragma once

#include "platform/ui/Anchors.h"
#include "platform/ui/Widget.h"

/// Places its object's active children, in the order of siblings.
///
/// Enabled it lays out once and switches itself off; explicit calls work all the same. Inner layouts go first.
class Layout : public Component
{
public:
	/// Within the call. Sees texts that were set just before.
	void			LayOutNow();
	/// In this frame's layout phase, however often it is asked for.
	void			LayOutLater();

	/// After each layout.
	Event<>			OnLaidOut;

	static void		DoPending();									// in the layout phase, and for who must see them laid out before

protected:
	void			Enabled() override								{ LayOutLater(); }
	virtual void	Place(const std::vector<SceneObject*>& inChildren) = 0;
	static void		Move(SceneObject& inChild, Vec2 inTo);			// in the plane; its depth stays

private:
	bool mIsPending = false;

	DESCRIBE(Layout, METHOD(LayOutNow), METHOD(LayOutLater))
};

/// Cells of one size, row by row downwards. The object lies in the middle of the first cell, or where the pivot says.
class Grid : public Layout
{
public:
	float			pCellWidth() const								{ return _CellWidth; }
	void			pCellWidth(float inUnits)						{ _CellWidth = inUnits; }
	float			pCellHeight() const								{ return _CellHeight; }
	void			pCellHeight(float inUnits)						{ _CellHeight = inUnits; }
	int				pPerRow() const									{ return _PerRow; }			// 0: all in one row
	void			pPerRow(int inCells)							{ _PerRow = inCells; }
	Pivot			pPivot() const									{ return _Pivot; }
	void			pPivot(Pivot inPivot)							{ _Pivot = inPivot; }

protected:
	void			Place(const std::vector<SceneObject*>& inChildren) override;

private:
	float _CellWidth = 200.0f, _CellHeight = 200.0f;
	int _PerRow = 0;
	Pivot _Pivot = Pivot::TopLeft;

	DESCRIBE(Grid, BASE(Layout), _CellWidth, _CellHeight, _PerRow, _Pivot)
};

/// Rows and columns as high and wide as the widgets of the children in them. A child that shows none takes no room.
class Table : public Layout
{
public:
	int				pColumns() const								{ return _Columns; }		// 0: all in one row
	void			pColumns(int inColumns)							{ _Columns = inColumns; }
	Vec2			pPadding() const								{ return _Padding; }		// on each side of each child
	void			pPadding(Vec2 inUnits)							{ _Padding = inUnits; }
	Pivot			pPivot() const									{ return _Pivot; }			// the point of the whole table that lies on the object
	void			pPivot(Pivot inPivot)							{ _Pivot = inPivot; }
	Pivot			pCellPivot() const								{ return _CellPivot; }		// where a smaller child stands in its cell
	void			pCellPivot(Pivot inPivot)						{ _CellPivot = inPivot; }

protected:
	void			Place(const std::vector<SceneObject*>& inChildren) override;

private:
	int _Columns = 1;
	Vec2 _Padding;
	Pivot _Pivot = Pivot::TopLeft, _CellPivot = Pivot::TopLeft;

	DESCRIBE(Table, BASE(Layout), _Columns, _Padding, _Pivot, _CellPivot)
};
