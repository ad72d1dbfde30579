#pragma once

#include <string>

#include "Model/Core/Framework/Registry.h"

// Opens the window with something to show, when it needs that.
void ShowSample(const std::string& window);

// Everything small that windows are made of, on one page.
void ShowWidgets();

// Registers the practice world's windows that no feature has brought to life yet: their close buttons work.
void AddSampleWindows(Framework::Registry& registry);
// "UISampleList", the pattern of a small window.
void AddStall(Framework::Registry& registry);
