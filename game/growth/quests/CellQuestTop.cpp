/*
 * Lets the player choose how many levels one touch buys and, on the main stage, shows the gold
 * earned a second. A touch on a tab goes through onClickTab, which remembers it and hands its tag
 * to the callback; stepOfTab turns that tag into levels. On the stage the sum is redrawn every
 * three seconds and whenever changeTotalGold is called.
 */
#include "game/growth/quests/CellQuestTop.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsRect.h"
#include "game/player/UserInfo.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace ModelCell {
namespace {

// A tab's tag is its place in this list, from 1.
constexpr struct {
  const char* text;
  int step;
} tabs[] = {{"+Lv.1", 1}, {"+Lv.10", 10}, {"+Lv.100", 100}, {"+Lv.Max", 999}};
constexpr int tabCount = std::size(tabs);

}  // namespace

bool CellQuestTop::init(UtilsScene::eType scene) {
  if (!RestingCell::init()) return false;
  const bool isStage = scene == UtilsScene::STAGE;
  setContentSize({std::min(UtilsRect::getVisibleSize().width, 750.0f), isStage ? 120.0f : 64.0f});
  // On the stage the tabs hang from the top edge and leave room for the gold; elsewhere they are
  // centred in the lower header.
  isStage ? addTabs(height(), {0.5f, 1}) : addTabs(height() / 2, {0.5f, 0.5f});
  // The first tab is chosen before anyone can have set a callback, so the owner isn't told of it
  // and has to assume tab 1.
  onClickTab(_tabs->find(1));
  if (!isStage) return true;

  // The gold has the half below the tabs.
  Sprite* coin = ui::put(this, Sprite::create("Assets/icon/menu_coin.png"), {10, height() / 4}, {0, 0.5f});
  _goldLabel = ui::put(this, ui::label(""), {coin->boundingBox().right() + 8, height() / 4}, {0, 0.5f});
  _goldLabel->enableBold();
  // The rows leave out what only raises the sum.
  const ui::Look note{.size = 18, .color = ui::dimText};
  ui::put(this, ui::label(ui::text("t_ui_quest_note"), note), {width() - 10, height() / 4}, {1, 0.5f});
  changeTotalGold();
  startRefresh(3);
  return true;
}

void CellQuestTop::addTabs(float y, Vec2 anchor) {
  _tabs = ui::addMenu(this);
  for (int tag = 1; tag <= tabCount; ++tag) {
    auto* button = ui::swellingButton(
        "Assets/ui_common/quest_btn_off.png", [this](Ref* sender) { onClickTab(sender); },
        "Assets/ui_common/quest_btn_on.png");
    button->setTag(tag);
    button->setName("QUEST_STEP_" + std::to_string(tag));
    const Size size = button->contentSize();
    // The tabs run from right to left. In a header 750 wide with buttons of 100, tab 1 is centred
    // at 695 and tab 2 at 595.
    ui::put(_tabs, button, {width() - 5 - size.width * (static_cast<float>(tag) - 0.5f), y}, anchor);
    CText* text = ui::label(tabs[tag - 1].text, {.box = {size.width * 0.9f, size.height}});
    ui::put(button, text, ui::middle(button))->setTag(ui::captionTag);
  }
}

int CellQuestTop::stepOfTab(int tab) {
  // Tags count from 1 and the list from 0. An unknown tab buys one level.
  return tab >= 1 && tab <= tabCount ? tabs[tab - 1].step : 1;
}

void CellQuestTop::onClickTab(Ref* sender) {
  const int tab = static_cast<Node*>(sender)->tag();
  // Touching the chosen tab again does nothing. _tab starts at 0, which is no tab's tag, so the
  // first choice always gets through.
  if (tab == _tab) return;
  _tab = tab;
  ui::chooseTab(_tabs, tab);
  if (_callbackTab) _callbackTab(tab);
}

void CellQuestTop::changeTotalGold() {
  // Without a gold label, as outside the stage, there is nothing to redraw.
  if (!_goldLabel) return;
  const std::string gold = UserInfo::getInstance()->getSecondEarnGoldNormal(false);
  _goldLabel->setString(ui::text("t_ui_quest_gold", TovUtils::convertNumberToShort(gold)));
}

}  // namespace ModelCell
