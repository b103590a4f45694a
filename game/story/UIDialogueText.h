#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Label.h"

class TextView;

// A box in which lines appear as if they were typed. A touch completes the line, or begins the next one.
class UIDialogueText : public ColorLayer {
 public:
  static UIDialogueText* create(Size size, Vec2 anchor) { return make<UIDialogueText>(size, anchor); }
  virtual bool init(Size size, Vec2 anchor);
  using ColorLayer::init;

  // New lines wait for startDialogue.
  void setListText(std::vector<std::string> lines) { _lines = std::move(lines); }
  void addText(const std::string& line) { _lines.push_back(line); }
  void startDialogue() { startLine(0); }

  // Begins the next line; the last one stays.
  void nextLine();
  // Completes the line; after a complete one, begins the next.
  void onEventNextLine();
  // What a touch does.
  void onEventClick();
  // From now on touches go to the owner, and do nothing by themselves.
  void setCallbackEndEvent(std::function<void()> handler) { _endEvent = std::move(handler); }

  // Whether the current line is shown whole, and whether it is also the last.
  bool isLineEnd() const;
  bool isEnd() const { return _current + 1 >= _lines.size() && isLineEnd(); }

  // Seconds from one letter to the next; there is at most one a frame.
  void setTextSpeed(float seconds) { _textSpeed = seconds; }
  void setTextAnchorPoint(Vec2 anchor);
  void setTextAlignment(Align vertical, Align horizontal);
  void setTextPosition(Vec2 position);
  void setTextDefaultColor(Rgb color);

 private:
  void startLine(size_t index);
  void scheduleLetter();
  void typeLetter();

  TextView* _label = nullptr;
  std::vector<std::string> _lines;
  size_t _current = 0;
  std::function<void()> _endEvent;
  float _textSpeed = 0.001f;
};
