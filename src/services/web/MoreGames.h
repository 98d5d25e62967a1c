#pragma once

#include "framework/core/BaseBehaviour.h"
#include "ui/messages/BundleCommand.h"
#include "ui/panels/GuiPanel.h"

class Label;
class Layout;
class TDWidget;

/// Another game of the publisher's.
struct MoreGamesData
{
	std::string name;
	std::string thumbnail1, thumbnail2, picture;					// addresses
	std::string bundle_id;											// of the app
	std::string store_url;
	int priority = 0;												// higher ones first
	bool enabled = true;

	DESCRIBE(MoreGamesData, name, thumbnail1, thumbnail2, picture, bundle_id, store_url, priority, enabled)
};

class MoreGamesModel : public KVModel
{
public:
	bool	IsReady() const											{ return GameData && !GameData->empty(); }

	std::optional<std::vector<MoreGamesData>> GameData;				// none until it is loaded
	DESCRIBE(MoreGamesModel, BASE(KVModel), GameData)
};

class SigMoreGamesReady : public Signal<bool> { };					// whether the list was loaded

/// Reads the list "more_games_Plumvane.json". No signal starts it yet.
class CmdInitMoreGames : public Command
{
	void	Execute() override;
	void	Take(const std::string& inText);

	Ref<MoreGamesModel> mMoreGamesModel;
	Ref<SigMoreGamesReady> mSigMoreGamesReady;

	DESCRIBE(CmdInitMoreGames, TAG(InjectModel, mMoreGamesModel), TAG(InjectSignal, mSigMoreGamesReady))
};

/// A part of a menu that shows the first game and opens the panel with all. Hidden while there are none.
class MoreGamesWidget : public BaseBehaviour
{
public:
	void	OnWidgetClicked();

	DESCRIBE(MoreGamesWidget, BASE(BaseBehaviour), _Thumbnail1, _Thumbnail2, TAG(InjectModel, mMoreGamesModel), TAG(InjectSignal, mSigMoreGamesReady),
		TAG(InjectSignal, mSigLoadAssetFromBundle), METHOD(OnWidgetClicked))

protected:
	void	Created() override;

private:
	void	OnMoreGamesReady(bool inReady);

	Ref<TDWidget> _Thumbnail1, _Thumbnail2;
	Ref<MoreGamesModel> mMoreGamesModel;
	Ref<SigMoreGamesReady> mSigMoreGamesReady;
	Ref<SigLoadAssetFromBundle> mSigLoadAssetFromBundle;
};

/// One game of the list: starts it, or leads to the store.
class MoreGamesItem : public Component
{
public:
	void	Init(const MoreGamesData& inGame);
	void	OnButtonClicked();

	DESCRIBE(MoreGamesItem, _Picture, _ButtonText, METHOD(OnButtonClicked))

protected:
	void	AppFocused(bool inFocused) override;

private:
	void	WriteButton();

	Ref<TDWidget> _Picture;
	Ref<Label> _ButtonText;
	MoreGamesData mGame;
};

/// All games of the list.
class MoreGamesPanel : public GuiPanel
{
public:
	DESCRIBE(MoreGamesPanel, BASE(GuiPanel), _Table, _Template, TAG(InjectModel, mMoreGamesModel))

protected:
	void	OnShown() override;

private:
	Ref<SceneObject> _Table;
	Ref<MoreGamesItem> _Template;
	Ref<MoreGamesModel> mMoreGamesModel;
};
