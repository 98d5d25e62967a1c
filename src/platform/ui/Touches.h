#pragma once

#include "platform/input/Input.h"
#include "platform/scene/Component.h"

/// Calls the components that a touch belongs to. For this folder.
class Touches
{
public:
	static Touches& Get();

	Input::Target	FindTarget(Vec2 inPixels) const;
	std::optional<double> ClickBefore(const SceneObject& inObject) const;
	void			Deliver();										// what the fingers did since the last frame

	std::optional<float> mClickThreshold, mDragThreshold;			// pixels
	Ref<SceneObject> mFallThrough;
	Touch mCurrent;													// whose calls run
	Event<SceneObject&> mOnAnswer;

private:
	/// A touch from press to end.
	struct Hold
	{
		int mId;
		Ref<SceneObject> mOwner;									// none once it must hear nothing more
		bool mOnHitBox;
		bool mPressed = false;										// it was told so, and hears of the release
		bool mDragging = false;
		float mFarthest = 0.0f;										// from its start
		Ref<SceneObject> mUnder;									// what it is dragged over

		bool Listens();
		void Tell(Hook inHook, const std::function<void(Component&)>& inCall);
		void TellUnder(Hook inHook, void (*inCall)(Component&, SceneObject&));
	};

	void			Begin(const Touch& inTouch);
	void			Move(Hold& ioHold, const Touch& inTouch);
	void			End(Hold& ioHold, const Touch& inTouch);
	void			Click(Hold& ioHold);
	bool			IsMeantForAnother() const;

	std::vector<Hold> mHolds;
	Ref<SceneObject> mLastClicked;
	double mLastClick = -1.0;										// real time
	Vec2 mLastPlace;												// pixels
	bool mWasSecond = false;										// of a double click
};
