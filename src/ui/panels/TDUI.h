#pragma once

#include "framework/core/BaseBehaviour.h"

class Button;
class TDWidget;

/// The base of every screen and list: knows its widgets, its language and its back button.
///
/// The device's back key presses the back button of the top exclusive screen, or, when there is none, one that a finger could press.
class TDUI : public BaseBehaviour
{
public:
	static Ref<TDUI> pCurrentExclusiveUI();							// the top of the stack, or none
	static void		SetExclusive(Ref<TDUI> inUI);					// on top, unless it is in the stack
	static void		RemoveExclusive(Ref<TDUI> inUI);

	bool			pVisible() const								{ return mVisible; }
	virtual void	SetVisibility(bool inVisibility);				// of all widgets
	void			RegisterWidget(TDWidget& inWidget);
	Ref<TDWidget>	FindWidget(std::string_view inName) const;
	Ref<TDWidget>	FindWidgetByIndex(int inIdx) const;				// -1: one that no list has numbered
	virtual void	RemoveChild(Ref<SceneObject> inObj, bool inDestroy);
	void			OnLanguageChange()								{ mChangeLanguage = true; }

	bool _Visible = true;
	bool _ShowRecursive = false;									// back leaves the stack alone
	Ref<Button> _BackButton;

	DESCRIBE(TDUI, BASE(BaseBehaviour), _Visible, _ShowRecursive, _BackButton)

protected:
	void			Created() override;
	void			Frame() override;
	virtual void	SetLanguage()									{ }		// write the texts anew
	virtual bool	ProcessBackButton();							// whether back was pressed for this screen
	virtual void	ExecuteBackButton();

	std::vector<Ref<TDWidget>> mChildWidgets;
	bool mSetLanguage = false;										// set before the creation: texts don't follow the language

private:
	bool mVisible = false, mChangeLanguage = false;
};
