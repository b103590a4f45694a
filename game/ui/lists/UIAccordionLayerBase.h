#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "engine/nodes/ColorLayer.h"
#include "game/ui/lists/InfoAccordionUI.h"

class UIAccordionItemBase;

// One group of an accordion: a header that opens and closes it, and a row for each entry.
class UIAccordionLayerBase : public ColorLayer {
 public:
  UIAccordionLayerBase();
  ~UIAccordionLayerBase() override;

  static UIAccordionLayerBase* create(const Vector<InfoAccordionUI*>& entries, bool isOpen);
  virtual bool init(const Vector<InfoAccordionUI*>& entries, bool isOpen);
  using ColorLayer::init;

  // The text is one that the player reads, not a key.
  virtual void setButtonText(const std::string& text);
  // Without a size or a middle (see NineSlice) the header has its usual one.
  virtual void setButtonImage(const std::string& path, Size size, Rect middle);
  // Called after the group was opened or closed.
  virtual void setCallbackRefresh(std::function<void()> callback) { _refresh = std::move(callback); }

  // Shown with the next reloadData.
  void setList(const Vector<InfoAccordionUI*>& entries) { _entries = entries; }
  void reloadData() { uiContainer(); }

  virtual void onClickAccordion(Ref* sender);

 protected:
  virtual void initVar() {}
  virtual void initUi();
  virtual void uiButton();
  // Builds the rows of an open group.
  virtual void uiContainer();
  virtual UIAccordionItemBase* uiItem(Size size, InfoAccordionUI* entry);
  virtual void updateLayout();

  Vector<InfoAccordionUI*> _entries;
  bool _isOpen = false;
  Layer* _list = nullptr;

 private:
  std::string _title;
  std::string _buttonPath = "Assets/ui/adventure/adventure_relic_info_listname_box1.png";
  Size _buttonSize;
  Rect _buttonMiddle;
  Layer* _header = nullptr;
  std::function<void()> _refresh;
};
