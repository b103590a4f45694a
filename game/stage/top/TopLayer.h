#pragma once

#include <vector>

#include <string>

#include "engine/nodes/Node.h"

class BuffRow;
class CostumeOffers;
class FloorBox;
class HelloWorld;
class MissionButton;
class ReviveButton;
class SpecialMissionBox;
class UISettingMenu;
struct StageButton;

// All that lies over the fight of the main stage to be read or pressed. It builds and places the parts; each
// of them draws itself.
class TopLayer : public Node {
 public:
  static TopLayer* create(HelloWorld* stage, Size size) { return make<TopLayer>(stage, size); }
  bool init(HelloWorld* stage, Size size);
  using Node::init;

  // A button of its menu, or null.
  Node* button(const std::string& name) const { return _menu->find(name); }
  // Builds the icons anew when one is offered that was not at the last look, and tells whether it did.
  bool addNewIcons();
  FloorBox& floorBox() const { return *_floorBox; }
  BuffRow& buffRow() const { return *_buffRow; }
  ReviveButton& reviveButton() const { return *_reviveButton; }
  MissionButton& missionButton() const { return *_missionButton; }
  SpecialMissionBox& specialMissionBox() const { return *_specialMissionBox; }
  UISettingMenu& settingMenu() const { return *_settingMenu; }
  CostumeOffers& costumeOffers() const { return *_costumeOffers; }
  // Offers an attack buff for a video; hidden at first.
  Node& buffOffer() const { return *_buffOffer; }

 private:
  void uiPlayer();
  void uiLowerButtons();
  void uiIconRows();
  void addIconRow(const std::vector<const StageButton*>& rows, Vec2 inset);
  Node* addIcon(const StageButton& row, Vec2 corner);
  void addLock(const StageButton& row, Vec2 corner);

  HelloWorld* _stage = nullptr;
  Node* _menu = nullptr;
  // The icons whose events and features were on at the last look.
  std::vector<const StageButton*> _offered;
  FloorBox* _floorBox = nullptr;
  BuffRow* _buffRow = nullptr;
  ReviveButton* _reviveButton = nullptr;
  MissionButton* _missionButton = nullptr;
  SpecialMissionBox* _specialMissionBox = nullptr;
  UISettingMenu* _settingMenu = nullptr;
  CostumeOffers* _costumeOffers = nullptr;
  Node* _buffOffer = nullptr;
};
