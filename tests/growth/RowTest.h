#pragma once

#include <string>

#include "engine/scroll/ScrollView.h"
#include "game/core/Settings.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/CText.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/DelegatePopup.h"
#include "tests/growth/PartOf.h"
#include "tests/support/GameTest.h"

// Rows of the growth tabs in a list of their own, without the stage around them. Four rows are in view.
class RowTest : public GameTest {
 protected:
  static constexpr E_PLACE normal = E_PLACE::NORMAL;

  void SetUp() override {
    readyToPlay();
    java.answers["IsSignedIn"] = true;
    list = ScrollView::create({750, 600});
    list->setContainerSize({750, 3000});
    list->setOffset(list->lowestOffset());
    scene()->add(list);
    step();
  }

  // Below the rows that were added before.
  template <class Row, class... Arguments>
  Row* add(Arguments... arguments) {
    Row* row = Row::create(arguments...);
    _top -= row->height();
    ui::put(list, row, {0, _top});
    step();
    return row;
  }

  static bool offers(Node* row, const std::string& button = "UPGRADE") {
    auto* item = dynamic_cast<MenuItem*>(partOf(row, button));
    return item && item->isShown() && item->isEnabled();
  }
  static bool isBright(Node* row) {
    return !partOf(row, "UPGRADE")->find<Sprite>(1)->picture().ends_with("_max.png");
  }

  static int redDots(const Node* node) {
    if (dynamic_cast<const UIReddot*>(node)) return node->isShown() ? 1 : 0;
    int dots = 0;
    for (const Node* child : node->children()) dots += redDots(child);
    return dots;
  }

  // Presses, and waits until the game takes the next press.
  void tap(Node* row, const std::string& button = "UPGRADE") {
    press(partOf(row, button));
    run(0.15f);
  }
  void tapText(const std::string& key) {
    pressText(ui::text(key));
    run(0.15f);
  }

  template <class Popup = DelegatePopup>
  Popup* popup() const {
    return find<Popup>(DelegatePopup::popupTag);
  }
  bool hasUnlocked(const std::string& setting) const {
    return std::ranges::any_of(java.calls, [&](const Java::Call& call) {
      return call.method == "UnlockAchievement" && call.arguments.at(0).toText() == Settings::text(setting);
    });
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static void setGold(const std::string& gold) {
    // Taking a long number from itself leaves its low digits; taking a longer one leaves nothing.
    money().setGold("-" + money().getGold() + "0", false, false);
    money().setGold(gold, false, false);
  }
  static void setGems(int gems) { money().setGem(gems - money().getGem(), false); }
  static void own(E_COSTUME part, E_COSTUME_IDX costume) {
    CostumeManager::getInstance()->setExist(part, costume, 1);
  }

  ScrollView* list = nullptr;

 private:
  float _top = 3000;
};
