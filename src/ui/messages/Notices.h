#pragma once

#include <string>

/// A message box with nothing but "OK". Texts are keys.
void ShowNotice(const std::string& inMessage, const std::string& inTitle = {});

/// Whether there is a network; tells the player if not.
bool CheckNetwork();
