#pragma once

/// Registers the work of all folders with the frame, in the order in which each builds on the others.
/// Call once after `Engine::Reset()`, behind whoever reads the device's input.
void InstallFolders();
