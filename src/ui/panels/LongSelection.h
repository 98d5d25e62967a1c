#pragma once

#include "framework/core/BaseBehaviour.h"

class Grid;
class Label;

/// A long list to choose one entry from. There is one for all buttons.
class LongSelectionPanel : public BaseBehaviour
{
public:
	void	OpenPanel(const std::vector<std::string>& inStringList, Callback<const std::string&> inOnSelected);

	DESCRIBE(LongSelectionPanel, BASE(BaseBehaviour), label, grid)

private:
	void	HandleLabelClicked(SceneObject& inEntry);

	Ref<Label> label;												// each entry is a copy of it
	Ref<Grid> grid;
	Callback<const std::string&> _onSelected;
};

/// Shows what is chosen from its options, and opens the list on a click.
class LongSelectionButton : public BaseBehaviour
{
public:
	const std::string& pSelection() const							{ return selection; }

	DESCRIBE(LongSelectionButton, BASE(BaseBehaviour), options, label, longSelectionPanel)

protected:
	void	Started() override;
	void	OnClick() override;

private:
	void	HandleSelected(const std::string& inEntry);

	std::string options;											// one in each line
	Ref<Label> label;
	Ref<LongSelectionPanel> longSelectionPanel;
	std::vector<std::string> _stringArray;
	std::string selection;
};
