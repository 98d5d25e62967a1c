#pragma once

#include "platform/core/Value.h"

/// Registers the answers of all outside services with the frame. Call once after `Engine::Reset()`.
///
/// The settings choose a version of each service by name, `{"Adverts": "placeholder"}`; those that they don't name are
/// absent. On the desktop every service also has a "scripted" version, with which a screen can be tried out.
void InstallOutsideServices(const Value::Map& inVersions = {});
