#pragma once

#include "player/configuration/VersionUpdateInfo.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;
class Table;

/// A newer version and what is new in it.
class UiProductVersionController : public GuiPanel
{
public:
	void	UpdateVersionStatus(const VersionUpdateInfo& inVersionUpdateInfo);
	void	OnUpdate();
	void	OnSkip();

	Event<>	OnSkipUpdate;

	DESCRIBE(UiProductVersionController, BASE(GuiPanel), _Title, _CloseBtn, _Table, _Template, _OldVersionKey, METHOD(OnUpdate), METHOD(OnSkip))

protected:
	void	Enabled() override;

private:
	VersionUpdateInfo mVersionUpdateInfo;
	Ref<Label> _Title;
	Ref<Button> _CloseBtn;											// only where the update may be put off
	Ref<Table> _Table;												// of the news, a line each
	Ref<Label> _Template;
	std::string _OldVersionKey = "OldVersionKey";
};
