#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/scene/Scenes.h"

class Grid;
class Label;
class Widget;

/// A panel that lists parts of the running scene and switches them on and off, to find what costs time or memory. This one
/// lists the roots of the pitch and the cameras; the others derive from it.
///
/// "dbg so r" opens one of them, from the built-in resources.
class SceneObjects : public BaseBehaviour
{
public:
	/// "r" renderers, "c" cameras, "s" scripts, anything else objects.
	static void		Show(const std::string& inTag);
	void			Hide();											// for good
	virtual void	OnClickRefresh();								// makes the list anew
	void			OnClickVisibility();							// of the list

	static Ref<SceneObject> FindByPath(const std::string& inName);	// of active ones; none, with an error line, when there is none
	static bool		SortByName(const SceneObject& inFirst, const SceneObject& inSecond)	{ return inFirst.pName() < inSecond.pName(); }
	static void		Tint(Ref<Widget> inButton, bool inOn);			// white or red

	DESCRIBE(SceneObjects, BASE(BaseBehaviour), _Template, _Grid, _ScrollGroup, _VisibilityBtn, METHOD(Hide), METHOD(OnClickRefresh), METHOD(OnClickVisibility))

protected:
	void			Started() override;

	/// Of the scene that is loaded, switched off or not, by the names of their objects. What outlives the scene is left out.
	template <class T> static std::vector<Ref<T>> AllByName();

	/// One row for each, in place of the old ones.
	template <class Row, class T> std::vector<Ref<Row>> Fill(const std::vector<Ref<T>>& inThings);

	Ref<SceneObject> _Template;										// of a row
	Ref<Grid> _Grid;												// holds the rows
	Ref<SceneObject> _ScrollGroup;
	Ref<Widget> _VisibilityBtn;

private:
	void			ClearRows();
	SceneObject&	MakeRow(const std::string& inName);
	void			ShowRows();
};

/// A line of a panel about an object.
class SceneObjectRow : public Component
{
public:
	void			Init(Ref<SceneObject> inObject);
	void			OnPropertyUpdated();
	void			OnChangeState();								// on or off

	Ref<Label> _Name;
	Ref<SceneObject> mObject;

	DESCRIBE(SceneObjectRow, _Name, METHOD(OnChangeState))
};

template <class T>
std::vector<Ref<T>> SceneObjects::AllByName()
{
	std::vector<Ref<T>> found;
	for (const SceneObject* root : Scenes::Roots())
		if (!root->pPersistent())
			std::ranges::copy(root->AllBelow<T>(true), std::back_inserter(found));
	std::ranges::stable_sort(found, [](const Ref<T>& a, const Ref<T>& b) { return SortByName(a->pObject(), b->pObject()); });
	return found;
}

template <class Row, class T>
std::vector<Ref<Row>> SceneObjects::Fill(const std::vector<Ref<T>>& inThings)
{
	const auto nameOf = [](const T& inThing) {
		if constexpr (std::is_same_v<T, SceneObject>)
			return inThing.pName();
		else
			return inThing.pObject().pName();
	};
	ClearRows();
	std::vector<Ref<Row>> rows;
	for (const Ref<T>& thing : inThings)
	{
		rows.push_back(MakeRow(nameOf(*thing)).template Get<Row>());
		rows.back()->Init(thing);
	}
	ShowRows();
	return rows;
}
