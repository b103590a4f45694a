#pragma once

#include <string>

#include "game/ui/TovMenu.h"

// The six tabs along the lower edge of a stage, of which one is lit.
class TabBar : public TovNode::TovMenu {
 public:
  // The pictures of a tab while it is dark and while it is lit.
  static TabBar* create(const std::string& off, const std::string& on) { return make<TabBar>(off, on); }
  bool init(const std::string& off, const std::string& on);
  using TovMenu::init;

  float tabHeight() const { return _tabSize.height; }
  // Adds a tab to the right of those before it.
  Node* addTab(const std::string& name, const std::string& icon, const std::string& caption,
               MenuItem::Callback pressed);
  // Adds a button to a second row above the tabs, which four of them fill. Its ground is tinted.
  Node* addUpperButton(const std::string& name, const std::string& icon, const std::string& caption,
                       MenuItem::Callback pressed, Rgb tint = Rgb::white);
  // Covers a tab and takes its touches.
  void addLock(const Node* tab, const std::string& name, const std::string& picture,
               const std::string& caption, MenuItem::Callback pressed);
  // Lights the tab of that name.
  void selectTab(const std::string& name);

 protected:
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

 private:
  static constexpr int tabCount = 6;
  static constexpr int upperCount = 4;

  // A button of these two looks with its icon.
  static MenuItem* iconButton(Node* dark, Node* lit, const std::string& icon, MenuItem::Callback pressed);
  Node* addItem(MenuItem* item, const std::string& name, Vec2 position, const std::string& caption);
  void drawSelection();

  std::string _off, _on;
  Size _tabSize;
  int _tabsAdded = 0;
  int _upperAdded = 0;
  std::string _selectedTab;
};
