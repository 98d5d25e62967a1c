#pragma once

#include "platform/net/WebCall.h"
#include "platform/scene/Component.h"

/// Reads a picture from the game's own folders.
class NativeFile : public Component
{
public:
	/// The request, whose content makes a texture, and whether it went well. The path is a full one.
	using Answer = Callback<const std::shared_ptr<WebCall>&, bool>;
	static void Load(const std::string& inPath, Answer inAnswer);

	DESCRIBE(NativeFile)

private:
	Routine StartLoading(std::string inAddress, Answer inAnswer);
};
