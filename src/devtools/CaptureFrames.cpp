#include "devtools/CaptureFrames.h"

#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/render/Graphics.h"

#include <filesystem>

REGISTER(CaptureFrames)

namespace
{
	struct Recorder
	{
		Ref<CaptureFrames> mInstance;
	};
}

void CaptureFrames::StartCapture(int inFrameRate)
{
	Ref<CaptureFrames>& recorder = State<Recorder>().mInstance;
	if (!recorder)
		SceneObject::Create("CaptureFrames").Add<CaptureFrames>();
	recorder->_FrameRate = std::max(inFrameRate, 1);
	Time::pFixedFrame(1.0f / static_cast<float>(recorder->_FrameRate));
}

void CaptureFrames::EndCapture()
{
	Ref<CaptureFrames>& recorder = State<Recorder>().mInstance;
	if (recorder)
		recorder->pObject().Destroy();
	recorder = nullptr;
}

void CaptureFrames::Created()
{
	State<Recorder>().mInstance = *this;
	mFrameBefore = Time::pFixedFrame();
}

void CaptureFrames::Started()
{
	Time::pFixedFrame(1.0f / static_cast<float>(_FrameRate));
	std::filesystem::create_directories(_OutFolder);
}

void CaptureFrames::Frame()
{
	Graphics::SaveScreen(Format("{0}/{1:D04} shot.png", _OutFolder, Time::pFrame()));
}

void CaptureFrames::Destroyed()
{
	Time::pFixedFrame(mFrameBefore);
}
