#pragma once

#include "platform/scene/Component.h"

class Camera;
class TextureWidget;
struct StrikoraCostumeData;

/// The player's figure in a kit that isn't his yet. It stands under the ground, turns round now and then, and is
/// filmed for a picture on a screen. It goes when nobody sees that picture any more.
class KitOnShow : public Component
{
public:
	void	Wear(const StrikoraCostumeData& inKit);
	void	ShowOn(TextureWidget& outPicture);						// from now on there

	DESCRIBE(KitOnShow, _Camera, _Male, _Female)

protected:
	void	Frame() override;

private:
	static Routine TurnNowAndThen(Ref<SceneObject> inFigure);

	Ref<Camera> _Camera;
	Ref<SceneObject> _Male, _Female;
	Ref<TextureWidget> mPicture;
};
