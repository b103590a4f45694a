#pragma once

#include <string>

#include "engine/nodes/Sprite.h"

class CText;

// What the hero says: a new line every five seconds, every fourth of them a tip.
class SpeechBubble : public Sprite {
 public:
  static SpeechBubble* create() { return make<SpeechBubble>(); }
  bool init() override;
  using Sprite::init;

  // The text stays until the chatter starts again.
  void say(const std::string& text);
  void startChatter();
  // One that is on still hides while the screen's edge would cut it, as when the hero walks in or out.
  void setOn(bool isOn);
  // Counts so much of the screen's right side as beyond the edge, where the stage has its icons.
  void keepFree(float rightSide) { _rightSide = rightSide; }
  void update(float seconds) override;

 private:
  bool fitsOnScreen() const;
  void scheduleTalk();
  void show(const std::string& text, bool isTip);

  CText* _label = nullptr;
  int _turn = 0;
  float _rightSide = 0;
  bool _isOn = true;
};
