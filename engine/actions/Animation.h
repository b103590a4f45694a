#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

class Texture;

// A series of pictures with a fixed time for each. One animation serves several sprites at once.
class Animation : public Ref {
 public:
  static constexpr int forever = -1;

  Animation();
  ~Animation() override;

  // Files, or names of a sheet's pictures; see Textures. What is missing is skipped.
  static Animation* create(const std::vector<std::string>& files, float secondsPerFrame, int rounds = 1);
  bool init(const std::vector<std::string>& files, float secondsPerFrame, int rounds);

  const Vector<Texture*>& frames() const { return _frames; }
  float secondsPerFrame() const { return _secondsPerFrame; }
  // Counts at once for those that play it.
  void setSecondsPerFrame(float seconds) { _secondsPerFrame = std::max(0.001f, seconds); }
  // Frames of all rounds; infinite when it runs forever.
  double length() const;
  void setPixelated(bool on);

 private:
  Vector<Texture*> _frames;
  float _secondsPerFrame = 0;
  int _rounds = 1;
};
