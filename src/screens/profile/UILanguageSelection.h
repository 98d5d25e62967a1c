#pragma once

#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Label;
class Table;
class Toggle;
class UILanguageSelection;
class Widget;

/// A language that can be chosen.
class LanguageButton : public Component
{
public:
	void		Init(const std::string& inLanguage, const std::string& inCode);
	void		OnClick() override;

	Ref<UILanguageSelection> languagePanel;							// closes with the choice
	Ref<Toggle> _Toggle;											// on: the player's own
	Ref<Widget> checkmark;
	Ref<Label> label;
	std::string languageCode;

	DESCRIBE(LanguageButton, languagePanel, _Toggle, checkmark, label, languageCode, METHOD(OnClick))
};

/// The languages of the level mode.
class UILanguageSelection : public GuiPanel
{
public:
	DESCRIBE(UILanguageSelection, BASE(GuiPanel), mTblLanguage, mLanguageButton, TAG(InjectSignal, mSigLanguageSelectionClosed))

protected:
	void		Created() override;
	void		OnShown() override;
	void		OnHidden() override;

private:
	Ref<Table> mTblLanguage;
	Ref<LanguageButton> mLanguageButton;							// the template
	Ref<SigLanguageSelectionClosed> mSigLanguageSelectionClosed;
	bool mWasShown = false;
};

/// Languages as a list, the player's own first. It keeps the choice among the preferences.
class LanguageSelectPanel : public GuiPanel
{
public:
	void		SelectLanguage(const std::string& inLanguage);		// by display name; English for one that nobody knows
	void		LanguageChanged(LanguageButton& inButton);
	void		ButtonCreated(LanguageButton& inButton, const std::string& inLanguage);
	void		Close();

	Event<>		OnLanguageChanged;

	DESCRIBE(LanguageSelectPanel, BASE(GuiPanel), _Table, mButtonTemplate, METHOD(Close))

protected:
	void		Created() override;
	void		Enabled() override;

private:
	void		OrderButtons();
	void		HandleClick(SceneObject& inButton)					{ LanguageChanged(*inButton.Get<LanguageButton>()); }

	std::vector<Ref<LanguageButton>> buttonsList;
	OrderedMap<std::string, Ref<LanguageButton>> buttons;			// by display name
	Ref<Table> _Table;
	Ref<LanguageButton> mButtonTemplate;
	std::string mSelectedLanguage;									// when it was opened
};
