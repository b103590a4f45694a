#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"

class AudioDevice;
class HttpDevice;
class ScreenDevice;
class StoreDevice;

// The machine's own devices. Only this folder includes the libraries behind them.
namespace devices {

std::unique_ptr<ScreenDevice> window(const std::string& title, Size pixels);
// A picture in memory, drawn without any window.
std::unique_ptr<ScreenDevice> picture(Size pixels);
std::unique_ptr<AudioDevice> speakers();
std::unique_ptr<HttpDevice> network();
// Throws when the file can't be read and written now, and says why.
std::unique_ptr<StoreDevice> database(const std::string& file);

}  // namespace devices
