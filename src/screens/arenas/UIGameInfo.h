#pragma once

#include "framework/assets/ResourceTypes.h"
#include "gameplay/scenario/AudibleType.h"
#include "ui/panels/GuiPanel.h"

class Label;
class Table;
class TextureWidget;
enum class MainScreenType;

/// Explains matches against others; from here the player gets to the abilities.
class UIGameInfo : public GuiPanel
{
public:
	static void		ShowUi();
	static Event<>&	OnCloseGameInfo();

	void	OnClose();
	void	OnDefenceInfoClicked()									{ ShowAbilities(true); }
	void	OnAttackInfoClicked()									{ ShowAbilities(false); }
	void	OnGameAbilityScreenClosed();

	DESCRIBE(UIGameInfo, BASE(GuiPanel), METHOD(OnClose), METHOD(OnDefenceInfoClicked), METHOD(OnAttackInfoClicked))

private:
	void	ShowAbilities(bool inDefence);
};

/// A card that makes the other one's shot harder: what it does, and a tip.
class DefenceAbilityTemplate : public BaseBehaviour
{
public:
	void	Init(AudibleType inType, const std::string& inDescription);		// the latter is a key

	DESCRIBE(DefenceAbilityTemplate, BASE(BaseBehaviour), mAbilityName, mAbilityType, mAbilityDescription, mAbilityTip, mTexture)

private:
	void	LoadTexture(const std::string& inId);					// of the catalogue's item, if there is one
	void	OnTextureLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPicture);

	Ref<Label> mAbilityName, mAbilityType, mAbilityDescription, mAbilityTip;
	Ref<TextureWidget> mTexture;
};

/// All abilities of the defence, or a page on those of the attack.
class UIGameAbility : public GuiPanel
{
public:
	static void		ShowUi(bool inDefence);
	static Event<>&	OnCloseClicked();

	void	Show(bool inAnimate) override;
	void	OnClose();

	DESCRIBE(UIGameAbility, BASE(GuiPanel), mDefenceObject, mAttackObject, mTemplate, mTable, METHOD(OnClose))

private:
	void	PopulateDefenceCards();

	Ref<SceneObject> mDefenceObject, mAttackObject;
	Ref<DefenceAbilityTemplate> mTemplate;
	Ref<Table> mTable;
	bool mIsdefence = false;
};

/// Invites those to read about matches against others who have played some. Once.
class UIGameInfoNotification : public GuiPanel
{
public:
	void	Initialize();											// by whoever owns it, before the main menu is shown
	void	ShowGameInfoNotification();
	void	OnLearnMoreClicked();
	void	OnCloseBtnClicked()										{ HideAndAnimate(); }

	DESCRIBE(UIGameInfoNotification, BASE(GuiPanel), METHOD(OnLearnMoreClicked), METHOD(OnCloseBtnClicked))

protected:
	void	OnHidden() override;

private:
	void	OnMainMenuShown();
	void	OnMainMenuLoaded(MainScreenType inScreenType);

	bool mIsGameInfoNotificationShown = false;						// by the main menu
};
