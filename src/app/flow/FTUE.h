#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Routine.h"
#include "ui/messages/GameSignals.h"

class AnimationController;
class LocalizedLabel;

/// What the message box explains.
enum class FTUE_MSG { NONE, FTUE_TARGET, FTUE_COLORTARGET, FTUE_RINGS, FTUE_DEFLECTORS };

/// Shows new players how to swipe, what to hit, and what the first buttons do. Hidden until there is something to show.
class FTUE : public BaseBehaviour
{
public:
	// Steps that others ask for, each with the object that the hand points at.
	static constexpr const char* FTUE_RETRY_INIT = "FTUE_RETRY_INIT";
	static constexpr const char* FTUE_RETRY_CLOSE = "FTUE_RETRY_CLOSE";
	static constexpr const char* FTUE_POWERUP_INIT = "FTUE_POWERUP_INIT";
	static constexpr const char* FTUE_POWERUP_CLOSE = "FTUE_POWERUP_CLOSE";

	DESCRIBE(FTUE, BASE(BaseBehaviour), HandObject, _animator, _mSwipText, _mRetryText, _mFireballText, _mMesgBox, _mMesgPointUp, _mMesgText,
		TAG(InjectSignal, _SigOnFTUE), TAG(InjectSignal, _SigOnFTUEMsg))

protected:
	void	Created() override;
	void	Disabled() override;

private:
	void	HandleOnScenarioStart(const std::string&, bool);
	void	HandleOnKick();
	void	Hide();
	void	HandleOnFTUE(std::string inStep, Ref<SceneObject> inAt);
	void	HandleOnFTUEMsg(int inCount);

	void	ShowSwipe();
	void	CheckMessages();
	void	ShowMessage(FTUE_MSG inMessage, const char* inKey);
	Routine	Guide();
	void	PointAt(Vec3 inPlace);
	Routine	StartHand(std::string inTrigger);

	Ref<SceneObject> HandObject;
	Ref<AnimationController> _animator;								// of the hand: "Swipe" and "Tap"
	Ref<SceneObject> _mSwipText, _mRetryText, _mFireballText;
	Ref<SceneObject> _mMesgBox, _mMesgPointUp;
	Ref<LocalizedLabel> _mMesgText;
	Ref<SigOnFTUE> _SigOnFTUE;
	Ref<SigOnFTUEMsg> _SigOnFTUEMsg;

	RoutineHandle mReminder;
	int mDepth = 0;													// of the panel over the pitch
	FTUE_MSG currentFtue = FTUE_MSG::NONE;
	bool isFirstTimelevel = false;									// the last kick ended a message for the first time
	bool showAgain = false;											// messages that were seen, too
	int failedCount = 0;											// levels since the last message
	bool mKnowsFireball = false;									// has read of it since the start, and kicked
};
