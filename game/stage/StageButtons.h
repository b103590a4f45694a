#pragma once

#include <span>
#include <string>

class HelloWorld;
class Node;

// A button of the main stage: where it stands, what it looks like and what it does. A feature that wants one
// adds its row to the table in StageButtons.cpp.
struct StageButton {
  enum Place {
    ELSEWHERE,  // built by a class of its own, or only a name for shortcuts
    // The rows of icons in the top right corner, each filled from the right. What one has no room for stands
    // at the end of the next.
    TOP_ROW,
    FIRST_ROW,
    SECOND_ROW,
    THIRD_ROW,
    FOURTH_ROW,
    TAB_BAR,
  };
  // Covers the button until HelloWorld::stepwiseContentsOpen takes it away.
  struct Lock {
    const char* name = nullptr;
    const char* picture = nullptr;
  };

  const char* name = "";
  Place place = ELSEWHERE;
  // With a "%02d" an animation of the pictures 0 to 7, and the seconds between its rounds.
  const char* picture = nullptr;
  float pause = 0.5f;
  float scale = 1;
  // The key of its name.
  const char* caption = nullptr;
  Lock lock{};
  // An icon comes when this turns true, and goes with the next one or the next stage. Without it the button
  // is always there.
  bool (*isOffered)() = nullptr;
  // Adds marks and what keeps them up to date.
  void (*decorate)(Node* button) = nullptr;
  bool needsLogin = false;
  void (*press)(HelloWorld& stage, Node* button) = nullptr;

  static std::span<const StageButton> all();
  // Null for a name without a row.
  static const StageButton* named(const std::string& name);
};
