#include "framework/assets/NativeFile.h"

REGISTER(NativeFile)

void NativeFile::Load(const std::string& inPath, Answer inAnswer)
{
	NativeFile& file = SceneObject::Create("NativeFile").Add<NativeFile>();
	file.StartRoutine(file.StartLoading("file:///" + inPath, std::move(inAnswer)));
}

Routine NativeFile::StartLoading(std::string inAddress, Answer inAnswer)
{
	const auto call = WebCall::Get(inAddress);
	co_await call;
	if (call->pFailed())
		Log::Write(LogKind::Exception, "NativeFile::Failed to load " + inAddress);
	else
		Log::Info("Loaded " + inAddress);
	pObject().Destroy();
	inAnswer(call, !call->pFailed());
}
