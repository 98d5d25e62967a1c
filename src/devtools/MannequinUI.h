#pragma once

#include "framework/core/BaseBehaviour.h"

class Mannequin;

/// Puts clothes of the catalogue on a figure by buttons.
class MannequinUI : public BaseBehaviour
{
public:
	Ref<Mannequin> mann;

protected:
	void Created() override;
	void Frame() override;

private:
	int toolbar = 0;												// the chosen tab

	DESCRIBE(MannequinUI, BASE(BaseBehaviour), mann)
};

/// Shows the whole catalogue as text.
class SerObjGUI : public BaseBehaviour
{
protected:
	void Frame() override;

	DESCRIBE(SerObjGUI, BASE(BaseBehaviour))
};
