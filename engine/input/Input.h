#pragma once

#include "engine/base/Geometry.h"

class Node;
class Touch;
class TouchListener;

enum class KeyCode { none = 0, back = 6 };

// Gives touches and keys to the nodes. The window feeds it; tests press by hand.
class Input {
 public:
  // Points are world points. Each call runs the listeners before it returns.
  static void press(Vec2 point, int finger = 0);
  // The second press of a double click, or a further one. It counts only if it meets what the first one met,
  // and not on what that has opened or uncovered.
  static void pressAgain(Vec2 point);
  // For a click that has unfolded something or moved other rows under the mouse: the rest of its double click
  // would fold it again or meet the next row, and counts no more.
  static void takeDoubleClick();
  static void move(Vec2 point, int finger = 0);
  static void release(Vec2 point, int finger = 0);
  static void cancel(int finger = 0);
  static void cancelAll();
  // The fingers on what the node covers now, as those on a button under a new popup. Typing below it ends, or
  // Enter would send what nobody sees.
  static void cancelBelow(const Node* cover);
  // The mouse wheel moves the list under the point, unless a popup or a cover lies above it. A positive
  // distance goes on towards the list's end.
  static void roll(Vec2 point, float distance);

  // Goes to the running scene's nodes that listen to keys, topmost first, until one takes it.
  static void releaseKey(KeyCode key);

  static void add(Node* node, TouchListener* listener);
  static void remove(Node* node, TouchListener* listener);
  // Every touch listener of the node.
  static void removeAll(Node* node);

 private:
  friend class Node;
  // Offers a touch to the listeners of a node and all below, topmost first; tells whether one keeps it from
  // the rest.
  static bool offer(Touch* touch, Node* root);
  // The touches that a leaving node has claimed.
  static void cancel(const Node* node);
};
