#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Signal.h"

class SigSaveFileToDownloads : public Signal<std::string, ResourceType, bool> { };
class SigSaveFileToGallery : public Signal<std::string, bool> { };
