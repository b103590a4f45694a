/*
 * Builds an accordion of three groups in a scroll box and checks how they open, close, keep their
 * place and take new entries. A header is 56 high with a gap of 5 below it, and an open group adds
 * 47 for each entry; the expected positions are sums of these. Taps are aimed at where a header
 * stands at that moment, since each opened group moves those below it.
 */
#include "engine/files/Files.h"
#include "engine/scroll/ScrollBox.h"
#include "game/core/TextManager.h"
#include "game/ui/lists/InfoAccordionUI.h"
#include "game/ui/lists/UIAccordionItemBase.h"
#include "game/ui/lists/UIAccordionLayerBase.h"
#include "game/ui/lists/UIAccordionTableBase.h"
#include "tests/support/GameTest.h"

namespace {

// A table as screens make them: closed groups with the texts of their names.
class Table : public UIAccordionTableBase {
 public:
  static Table* create(Size size, const Groups& groups) { return make<Table>(size, groups); }
  ScrollBox* scroll() const { return _scroll; }
  UIAccordionLayerBase* group(size_t index) const { return _layers[index]; }

 protected:
  // The name serves twice, as the caption and as the key by which setList finds the group later.
  // Groups have to be in _layers before the layout and the callbacks are set up, as both work on
  // the finished list.
  void uiContainer() override {
    for (const auto& [name, entries] : _groups) {
      auto* group = UIAccordionLayerBase::create(entries, false);
      group->setButtonText(name);
      group->setName(name);
      _scroll->add(group);
      _layers.push(group);
    }
    updateLayout();
    linkLayerCallback();
  }
};

class UIAccordionTest : public GameTest {
 protected:
  UIAccordionTest() {
    // The table has to be in place before textInit, which takes the texts from it.
    setTable(
        E_TABLE::LANGUAGE_TEXT,
        R"([{"key":"t_one","text_en":"One"},{"key":"t_two","text_en":"Two"},{"key":"t_three","text_en":"Three"}])");
    TextManager::getInstance()->textInit();
  }

  static Vector<InfoAccordionUI*> entries(const std::vector<std::string>& keys) {
    Vector<InfoAccordionUI*> entries;
    for (const std::string& key : keys) {
      auto* entry = InfoAccordionUI::create();
      entry->setTitleText(key);
      entries.push(entry);
    }
    return entries;
  }

  Table* make(float height) {
    table = Table::create({750, height}, {{"first", entries({"t_one", "t_two", "t_three"})},
                                          {"second", entries({"t_one", "t_two", "t_three"})},
                                          {"third", entries({})}});
    table->setPosition(0, 100);
    scene()->add(table);
    return table;
  }
  // Where a group's upper edge stands in the table.
  float top(size_t group) const {
    // The group's box is measured inside the scrolled content, so the content's own position is
    // added. With the upper end in view, the first group gives the table's full height.
    return table->scroll()->innerPosition().y + table->group(group)->boundingBox().top();
  }
  // On the header of a group.
  void tap(size_t group) {
    // Half of the 56 high header below its upper edge, so the tap hits it whether the group is
    // open or closed.
    press(table->toWorld({375, top(group) - 28}));
    step();
  }

  RefPtr<Table> table;
};

TEST_F(UIAccordionTest, GroupsOpenAndCloseUnderTheFinger) {
  expectNoLeaks();
  make(900);
  EXPECT_EQ(top(0), 900);
  EXPECT_EQ(top(1), 900 - 61);
  EXPECT_FALSE(shows("Two"));
  tap(0);
  EXPECT_TRUE(shows("Two"));
  EXPECT_EQ(table->group(0)->height(), 56 + 3 * 47);
  // The first group has grown by 3 * 47 = 141, and the second moves down by just that.
  EXPECT_EQ(top(1), 900 - 61 - 141);
  tap(0);
  EXPECT_FALSE(shows("Two"));
  EXPECT_EQ(top(1), 900 - 61);
  // The fixture's own reference would otherwise keep the table alive past the leak check.
  table = nullptr;
}

TEST_F(UIAccordionTest, WhatThePlayerLooksAtStaysInPlace) {
  // Lower than the content once a group is open, so there is something to scroll.
  make(150);
  tap(0);
  table->scroll()->setInnerPosition({0, 0});
  table->scroll()->setInnerPosition({0, -50});
  const float before = top(1);
  // Opening makes the content 141 higher. The scroll position has to make up for it, or the tapped
  // header would jump away from the finger; only the group below moves.
  tap(1);
  EXPECT_TRUE(shows("Two"));
  EXPECT_EQ(top(1), before);
  EXPECT_EQ(top(2), before - 61 - 141);
}

TEST_F(UIAccordionTest, NewEntriesReachTheirGroupByName) {
  make(900);
  tap(1);
  // The open group stays open with its one new entry, and a name without a group is passed over.
  table->setList({{"second", entries({"t_two"})}, {"unknown", entries({"t_one"})}});
  table->reloadData();
  EXPECT_TRUE(shows("Two"));
  EXPECT_FALSE(shows("One"));
  // Two headers with their gaps and a single entry: 900 - 122 - 47.
  EXPECT_EQ(top(2), 900 - 2 * 61 - 47);
}

TEST_F(UIAccordionTest, AGroupWithoutATitleSaysSo) {
  scene()->add(UIAccordionLayerBase::create({}, false));
  EXPECT_TRUE(shows("title"));
}

TEST_F(UIAccordionTest, AnEntryKeepsTheFirstTextAndNumberOfAName) {
  auto* entry = InfoAccordionUI::create();
  entry->addText("effect", "t_one");
  entry->addText("effect", "t_two");
  entry->addValueDouble("value", 1.5);
  entry->addValueDouble("value", 2);
  EXPECT_EQ(entry->getText("effect", false), "t_one");
  // With true the stored key is looked up as a text, with false it comes back as it is. Unknown
  // names give an empty text or zero.
  EXPECT_EQ(entry->getText("effect", true), "One");
  EXPECT_EQ(entry->getText("other", true), "");
  EXPECT_EQ(entry->getValueDouble("value"), 1.5);
  EXPECT_EQ(entry->getValueDouble("other"), 0);
}

}  // namespace
