#pragma once

#include <functional>

#include "engine/nodes/Node.h"

// Something to press in a Menu. Also a bare sender for click handlers.
class MenuItem : public Node {
 public:
  using Callback = std::function<void(Ref*)>;

  static MenuItem* create(Callback callback = nullptr);
  bool init() override;
  virtual bool init(Callback callback);

  virtual void selected();
  virtual void unselected();
  // Calls the callback with this item when it is enabled.
  virtual void activate();
  virtual void setEnabled(bool enabled);
  bool isEnabled() const { return _enabled; }
  bool isSelected() const { return _selected; }

  void setCallback(Callback callback) { _callback = std::move(callback); }
  const Callback& callback() const { return _callback; }

  // Where a touch hits the item, in the parent's space.
  virtual Rect touchRect() const;

 protected:
  Callback _callback;
  bool _enabled = true;
  bool _selected = false;
};
