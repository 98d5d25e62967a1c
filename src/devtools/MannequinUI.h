#pragma once

#include "framework/core/BaseBehaviour.h"

#include <functional>

class AbstractArticle;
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
	/// A button for each but the current one.
	static void DrawCollection(const std::vector<Ref<AbstractArticle>>& inList, Ref<AbstractArticle> inCurrent, const std::function<void(Ref<AbstractArticle>)>& inSetter);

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
