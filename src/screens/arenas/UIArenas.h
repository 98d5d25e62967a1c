#pragma once

#include "ui/panels/GuiPanel.h"

class UIArena;

/// The arenas for a match against others. The player chooses one that he has reached and can pay for.
class UIArenas : public GuiPanel
{
public:
	static void	Open();												// whoever has only one goes on to his match

	DESCRIBE(UIArenas, BASE(GuiPanel), _Arenas, METHOD(HideAndAnimate))

protected:
	void	Started() override;
	void	OnShown() override;

private:
	void	Choose(int inArena);

	std::vector<Ref<UIArena>> _Arenas;
};
