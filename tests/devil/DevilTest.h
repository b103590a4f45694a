#pragma once

#include "game/devil/DevilDom.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/stage/tabs/RowList.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Coins.h"

inline constexpr E_PLACE devil = E_PLACE::DEVIL;

// A player who has just earned the devil domain, and knows all stories.
class DevilTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran(10000);
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static DevilDom& domain() { return dynamic_cast<DevilDom&>(*UtilsScene::getRunningLayer()); }
  static void setGold(const std::string& gold) {
    money().setDevilGoldZero(false);
    money().setDevilGold(gold, false, true);
  }
  static void setKeys(const std::string& keys) {
    money().setDevilKeyZero();
    money().setDevilKey(keys, false);
  }
  // No quest pays, so that the gold changes only by what the test buys.
  static void stopQuests() { user().setQuestLevel(devil, 1, 0, false); }
  // The hero fells every monster with one blow, up to the last floor.
  static void beMighty() { user().setEquipReinforceLevelDevil(0, 5400, false); }

  void enterDomain() {
    UtilsScene::sceneReplace(UtilsScene::DEVIL);
    run(0.3f);
  }

  // The node of that name within a row or a header, which is scrolled into view.
  Node* in(const std::string& row, const std::string& name) const {
    Node* parent = find(row);
    if (!parent) return nullptr;
    if (auto* list = parent->ancestor<RowList>())
      list->scrollToRow(
          static_cast<int>((list->container()->height() - parent->position().y) / parent->height()) - 1);
    return below(parent, [&](Node* node) { return node->name() == name; });
  }
  void tapText(const std::string& key) {
    run(0.3f);
    tap(findText(ui::text(key)));
  }
  // Whether the explanation of a currency is open; closes it.
  bool explainsShortage() {
    auto* explanation = popup<PopupCurrencyDetail>();
    if (explanation) explanation->hide();
    return explanation;
  }
  static Node* below(const Node* parent, const std::function<bool(Node*)>& isSought) {
    for (Node* child : parent->children()) {
      if (Node* found = isSought(child) ? child : below(child, isSought)) return found;
    }
    return nullptr;
  }
};
