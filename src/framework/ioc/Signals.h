#pragma once

#include "framework/ioc/Command.h"
#include "platform/data/Asset.h"

// The framework's own signals and commands.

class SigEngineReady : public Signal<> { };							// all start-up loads are done; the main scene follows
class SigShowAppUpdate : public Signal<> { };
class SigShowContactUs : public Signal<> { };
class SigShowRateUs : public Signal<bool> { };
class SigShowAudioPlayer : public Signal<std::string> { };
class SigShowZoomAndPan : public Signal<Asset, std::string> { };	// a texture and a text

class CmdShowAudioPlayer : public Command { DESCRIBE(CmdShowAudioPlayer) };
class CmdShowZoomAndPan : public Command { DESCRIBE(CmdShowZoomAndPan) };
