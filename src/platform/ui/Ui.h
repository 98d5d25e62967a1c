#pragma once

#include "platform/scene/Component.h"

#include <functional>

class Camera;

/// Who is touched, and who hears of it.
///
/// A touch belongs, from press to end, to the object that it began on: the topmost `HitBox`; else the object of a 3-D
/// collider that a `TouchCamera` sees there; else the fall-through receiver. All components of that object get the calls.
namespace Ui
{
	/// The object whose hit box is topmost there, or none. Those that are left out hide nothing.
	Ref<SceneObject> Under(Vec2 inPixels, const std::function<bool(const SceneObject&)>& inLeftOut = {});

	/// All components of the object hear what they hear when a finger clicks it.
	void			Click(SceneObject& inObject);

	/// Something on the screen answers a finger or the back key: as soon as it is pressed, or on its click.
	Event<SceneObject&>& OnAnswer();

	/// When the last click was, in real time, if it meant something else that lay where this object is now.
	std::optional<double> ClickBefore(const SceneObject& inObject);

	/// Converts between the screen and the UI world; its mask says which layers the screen shows. The scene's camera with
	/// the tag "UICamera", or one that is made when there is none. It never draws by itself.
	Ref<Camera>		pCamera();
	uint32_t		pLayers();

	// How far a touch moves, in pixels, until it is no click any more, or a drag. Unset they grow with the screen.
	float			pClickThreshold();
	void			pClickThreshold(float inPixels);
	float			pDragThreshold();
	void			pDragThreshold(float inPixels);

	// Of the touch whose calls run now, or ran last. Pixels.
	int				pTouchId();
	Vec2			pTouchPosition();

	/// Gets the calls of all touches that nobody else takes.
	Ref<SceneObject> pFallThrough();
	void			pFallThrough(Ref<SceneObject> inReceiver);

	/// Registers the toolkit's work with the frame, and the loaders of atlases and fonts. Call once after `Engine::Reset()`,
	/// after the folders that it uses.
	void			Install();
}

/// Beside a camera: what it sees can be touched. Objects with 3-D colliders, up to 1,000 m away, then hear of touches.
class TouchCamera : public Component
{
public:
	uint32_t		pMask() const									{ return _Mask; }			// layers that can be touched
	void			pMask(uint32_t inLayers)						{ _Mask = inLayers; }

private:
	uint32_t _Mask = ~0u;

	DESCRIBE(TouchCamera, _Mask)
};
