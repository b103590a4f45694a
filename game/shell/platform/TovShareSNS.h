#pragma once

#include <string>

#include "engine/base/Geometry.h"

// The game's links to social networks.
class TovShareSNS {
 public:
  // The game's community page.
  static void OpenFacebookPage(const std::string& page);
  static void PostFacebook(const std::string& title, const std::string& text, const std::string& link);

  // Keeps a picture of the running scene as "capture" in the writable folder.
  static void CaptureScreen(Size size);
};
