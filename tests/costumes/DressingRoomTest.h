#pragma once

#include "engine/scroll/TableView.h"
#include "game/core/items/Currency.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// A veteran on the stage, with the ways to dress him by real presses.
class DressingRoomTest : public StageTest {
 protected:
  using enum CostumeManager::Part;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
  }

  static CostumeManager& costumes() { return *CostumeManager::getInstance(); }
  // Only the server learns of it; the game does when the room opens.
  void fund(E_ITEMS currency, int count) {
    server().with(player(), [=](Call& call) { call.wallet().setBalance(currency, count); });
  }
  // What the game shows. The test fails when the server holds something else.
  int balance(E_ITEMS currency) {
    const int shown = std::stoi(Currency::of(currency)->read(0));
    server().with(player(), [=](Call& call) { EXPECT_EQ(call.wallet().balance(currency), shown); });
    return shown;
  }
  static void ownUpTo(E_COSTUME part, E_COSTUME_IDX last) {
    for (E_COSTUME_IDX number = 1; number <= last; ++number) costumes().setExist(part, number, 1);
  }

  void openRoom(const std::string& tab = "HEAD") {
    enterStage();
    tap("COSTUME");
    ASSERT_TRUE(popup<PopupCostumeDefault>());
    openTab(tab);
  }
  void openTab(const std::string& tab) {
    tap(tab);
    _tab = find(tab + "_LAYER");
  }
  // A button of the open tab's bar.
  void tapInTab(const std::string& name) { tap(below(_tab, name)); }

  // Scrolls until the row is wholly in view; null when the list has none of that name.
  Node* row(const std::string& name) {
    TableView* table = nullptr;
    for (Node* child : _tab->children()) table = table ? table : dynamic_cast<TableView*>(child);
    for (float y = table->lowestOffset().y; y < table->highestOffset().y + 75; y += 75) {
      table->setOffset({0, y});
      Node* found = below(table, name);
      if (found && found->toWorld({0, 0}).y >= table->toWorld({0, 0}).y) return found;
    }
    return nullptr;
  }
  Node* row(E_COSTUME_IDX number) { return row("COSTUME_" + std::to_string(number)); }
  // Null when the row has no such button.
  template <class Row>
  Node* buttonOf(const Row& which, const std::string& name) {
    const Node* found = row(which);
    EXPECT_TRUE(found) << "The list has no row " << which;
    return found ? below(found, name) : nullptr;
  }
  template <class Row>
  void tapInRow(const Row& which, const std::string& name = "ACTION") {
    Node* button = buttonOf(which, name);
    ASSERT_TRUE(button) << name;
    tap(button);
  }

  void say(const std::string& key) {
    pressText(ui::text(key));
    run(0.3f);
  }
  // A message box says that text, and is closed.
  void expectNotice(const std::string& key) { expectNoticeText(ui::text(key)); }
  void expectNoticeText(const std::string& message) {
    EXPECT_TRUE(shows(message)) << message;
    say("t_ui_confirm");
  }

 private:
  static Node* below(const Node* parent, const std::string& name) {
    for (Node* child : parent->children()) {
      if (Node* found = child->name() == name ? child : below(child, name)) return found;
    }
    return nullptr;
  }

  Node* _tab = nullptr;
};
