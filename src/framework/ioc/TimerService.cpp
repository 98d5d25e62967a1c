#include "framework/ioc/TimerService.h"

#include "platform/core/Service.h"
#include "platform/core/Time.h"

REGISTER(TimerService)

namespace
{
	struct Service
	{
		bool mCreated = false;
	};

	// Just above 1, so that an interval of N frames is over in the Nth.
	constexpr float cFrame = 1.0000001f;
}

void TimerService::Created()
{
	if (std::exchange(State<Service>().mCreated, true))
		pObject().Destroy();
	else
		BaseBehaviour::Created();
}

void TimerService::Started()
{
	if (mSigRegister)
		mSigRegister->AddListener(*this, &TimerService::OnRegister);
	if (mSigUnregister)
		mSigUnregister->AddListener(*this, &TimerService::OnUnregister);
	pObject().pPersistent(true);
}

void TimerService::OnRegister(TimerHandler inHandler, float inInterval, bool inIsSec, int inRepeat)
{
	mListeners.push_back(std::make_shared<Data>(std::move(inHandler), inInterval, inIsSec, inRepeat));
}

void TimerService::OnUnregister(TimerHandler inHandler)
{
	std::erase_if(mListeners, [&](const auto& data) { return data->Handler == inHandler; });
}

void TimerService::Frame()
{
	std::vector<std::shared_ptr<Data>> due;
	for (const auto& data : mListeners)
	{
		data->Elapsed += data->IsSec ? Time::pStep() : cFrame;
		if (data->Elapsed > data->Interval)
			due.push_back(data);
	}
	for (const auto& data : due)
	{
		data->mIsOver = !data->Handler;
		Guarded("Timer", [&] { data->Handler(data->Elapsed); });
		data->Elapsed -= data->Interval;
		if (data->Repeat > 0)
			--data->Repeat;
		data->mIsOver |= data->Repeat == 0;
	}
	std::erase_if(mListeners, [](const auto& data) { return data->mIsOver; });
}
