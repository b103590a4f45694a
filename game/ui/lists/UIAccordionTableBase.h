#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/nodes/ColorLayer.h"
#include "game/ui/lists/InfoAccordionUI.h"

class ScrollBox;
class UIAccordionLayerBase;

// A scrolling list of groups that open and close. A screen derives its own table, which builds the groups:
//
//   void UITableSkins::uiContainer() {
//     for (const auto& [name, entries] : _groups) {
//       auto* group = UIGroupSkins::create(entries, true);
//       group->setButtonText(ui::text(name));
//       group->setName(name);
//       _scroll->add(group);
//       _layers.push(group);
//     }
//     updateLayout();
//     linkLayerCallback();
//   }
class UIAccordionTableBase : public ColorLayer {
 public:
  // The name of each group with its entries; reloadData finds the group's node by that name.
  using Groups = std::vector<std::pair<std::string, Vector<InfoAccordionUI*>>>;

  UIAccordionTableBase();
  ~UIAccordionTableBase() override;

  static UIAccordionTableBase* create(Size size, const Groups& groups);
  virtual bool init(Size size, const Groups& groups);
  using ColorLayer::init;

  // Shown with the next reloadData.
  void setList(const Groups& groups) { _groups = groups; }
  void reloadData();

 protected:
  virtual void initUi();
  virtual void initVar() {}
  virtual void uiContainer() {}
  // Makes the groups that open and close move the others.
  virtual void linkLayerCallback();
  virtual void updateLayout();

  // The gap below each group.
  double _space = 5;
  ScrollBox* _scroll = nullptr;
  Groups _groups;
  // The groups, from the top.
  Vector<UIAccordionLayerBase*> _layers;
};
