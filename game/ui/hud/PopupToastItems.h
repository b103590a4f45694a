#pragma once

#include "engine/base/Vector.h"
#include "engine/nodes/Layer.h"

class InfoItems;

// Shows for a moment what the player has received.
class PopupToastItems : public Layer {
 public:
  static constexpr int toastTag = 1002;
  static constexpr int zOrder = 1002;

  // One that comes while another is shown follows after it.
  static void show(const Vector<InfoItems*>& items);
  // Shows the items, and after them what a new day brings.
  static void showAttend(const Vector<InfoItems*>& items);

  static PopupToastItems* create(const Vector<InfoItems*>& items, bool isAttend);
  virtual bool init(const Vector<InfoItems*>& items, bool isAttend);

 private:
  void uiReward(Node* box, const Vector<InfoItems*>& items, float gridHeight);
  // The rows come up one after the other below that point, from that second on. Gives the time that they
  // take.
  float uiAttend(Vec2 top, float start);
};
