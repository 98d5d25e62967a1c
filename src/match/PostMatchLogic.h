#pragma once

#include "ui/panels/StateBase.h"

class PostMatchPanel;

/// The state after a won match of the career.
class PostMatchLogic : public StateBase
{
public:
	void	Init() override;
	void	DeInit() override;

	DESCRIBE(PostMatchLogic, BASE(StateBase), _Panel)

private:
	Ref<PostMatchPanel> _Panel;
};
