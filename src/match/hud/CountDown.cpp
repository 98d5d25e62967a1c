#include "match/hud/CountDown.h"

#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "framework/util/Timer.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(CountDown)
REGISTER(CountLabelAnimator)
REGISTER(TimerVis)

static constexpr const char* cTally = "ScoreTally1";
static constexpr float cCountTime = 0.8f;							// seconds

void CountDown::Started()
{
	if (_TimesUp)
		_TimesUp->pActive(false);
}

void CountDown::Stop()
{
	mCountDown = 0;
	mTimesUp = 0.0f;
	if (isShown)
		Hide(true);
}

void CountDown::ShowCountDown()
{
	OnCountDownStart();
	mTimesUp = 0.0f;
	mCountDown = static_cast<int>(std::ssize(_CountdownSprites));
	mLastSpriteName.clear();										// the one before may have been left at its first step
	Show(true);
	ShowStep();
	if (_Sprite)
		_Sprite->pObject().pActive(true);
	if (_Anim)
		_Anim->PlayDefaultAnim();
	if (_TimesUp)
		_TimesUp->pActive(false);
}

void CountDown::ShowStep()
{
	if (mCountDown <= 0)
		return;
	const std::string& name = _CountdownSprites[static_cast<size_t>(mCountDown - 1)];
	if (_Sprite)
	{
		_Sprite->SetSprite(name, !name.empty());
		_Sprite->SetLabelVisibility(name.empty());
		if (!name.empty() && _Sprite->_Sprite)
			_Sprite->_Sprite->FitPicture();
	}
	if (std::exchange(mLastSpriteName, name) != name)
		AudioController::PlaySFX(Sounds::CountDown);
}

void CountDown::CountdownAnimHide()
{
	if (mCountDown <= 0)
		return;
	if (--mCountDown > 0)
	{
		ShowStep();
		if (_Anim)
			_Anim->PlayDefaultAnim();
		return;
	}
	AudioController::PlaySFX("Whistle", "SFX");
	OnCountDownDone();
	if (_Sprite)
		_Sprite->pObject().pActive(false);
	Hide(true);
}

void CountDown::ShowTimesUp()
{
	mCountDown = 0;
	mTimesUp = 1.0f;
	Show(true);
	if (_Sprite)
		_Sprite->pObject().pActive(false);
	AudioController::PlaySFX(Sounds::TimesUp);
}

void CountDown::Frame()
{
	GuiPanel::Frame();
	if (mCountDown != 0 || mTimesUp <= 0.0f)
		return;
	mTimesUp -= Time::pStep();
	if (_TimesUp)
		_TimesUp->pActive(true);
	if (mTimesUp <= 0.0f)
		OnTimesUpDone();
}

void CountLabelAnimator::Count(Label& inLabel, const CountLabelData& inData)
{
	CountLabelAnimator& counter = inLabel.GetOrAdd<CountLabelAnimator>();
	counter.countLabel = inLabel;
	counter.StartCountAnimation(inData, cCountTime);
}

void CountLabelAnimator::StartCountAnimation(const CountLabelData& inData, float inDuration, Callback<> inOnAnimationFinished)
{
	mData = inData;
	_duration = inDuration;
	_onAnimationFinished = std::move(inOnAnimationFinished);
	_curCount = mData.startCount;
	mElapsed = 0.0f;
	_hasFinished = false;
	if (countLabel)
		countLabel->pText(ToText(_curCount, mData.stringFormat));
}

void CountLabelAnimator::Frame()
{
	if (_hasFinished)
		return;
	if (mElapsed == 0.0f && mData.targetCount != mData.startCount)
		AudioController::PlaySFX(cTally, "SFX", {.mLoop = true});
	mElapsed += Time::pRealStep();
	_hasFinished = mElapsed > _duration;
	_curCount = _hasFinished ? mData.targetCount
		: static_cast<int>(Blend(static_cast<float>(mData.startCount), static_cast<float>(mData.targetCount), mElapsed / _duration));
	if (countLabel)
		countLabel->pText(ToText(_curCount, mData.stringFormat));
	if (_hasFinished)
	{
		AudioController::Stop(cTally);
		_onAnimationFinished();
	}
}

void CountLabelAnimator::Disabled()
{
	if (!_hasFinished && mElapsed > 0.0f)
		AudioController::Stop(cTally);
}

void TimerVis::Created()
{
	BaseBehaviour::Created();
	scale(max);
	Hide();
}

void TimerVis::StartTimer(float inTime)
{
	Show();
	if (timer)
		timer->StartTimer(inTime);
}

void TimerVis::Show()
{
	for (const Ref<Widget>& widget : {back, front})
		if (widget)
			widget->pEnabled(true);
}

void TimerVis::Hide()
{
	for (const Ref<Widget>& widget : {back, front})
		if (widget)
			widget->pEnabled(false);
}

void TimerVis::Reset()
{
	if (timer)
	{
		timer->StopTimer();
		timer->ResetTimer();
	}
	scale(max);
}

void TimerVis::scale(float inScale)
{
	const Vec3 now = pTransform().pLocalScale();
	pTransform().pLocalScale({inScale, now.y, now.z});
}

void TimerVis::Frame()
{
	if (timer && timer->count)
		scale(Blend(max, min, timer->normalizedTime()));
}
