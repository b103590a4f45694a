/*
 * Builds the buttons at the bottom of the stage from one constant table and turns a touch into
 * that table's action. initBottomUI walks the table to create the tabs and the upper buttons, all
 * with onButtonTouched as their callback; that method finds the row again by the node's name and
 * calls its press function. Presses that choose a list end in setGameState, which keeps the state,
 * the selected tab and the visible table in step. Requests to go to an area arrive at move, which
 * presses one of these buttons by name, passes the area to the main stage or leaves it to the
 * general opener.
 */
#include <algorithm>
#include <iterator>

#include "engine/store/Store.h"
#include "game/core/SoundManager.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/devil/DevilDom.h"
#include "game/devil/DevilLists.h"
#include "game/home/PopupSubFunction.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/stage/Areas.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/stage/tabs/TabBar.h"
#include "game/stage/tabs/TabHints.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* costumesSeen = "k_red_c1";

void markCostumes(Node* button) {
  // The mark appears only until the flag is stored that openCostumes sets, so a new stage doesn't
  // bring it back.
  if (!Store::boolean(costumesSeen)) addReddot(button, {3, button->height() - 3}, {0, 1}, true);
}

void openCostumes(DevilDom&, Node* button) {
  // Returning here leaves the mark in place for a player who fails the login check.
  if (!checkLogin()) return;
  button->remove(UIReddot::nodeName);
  Store::setBoolean(costumesSeen, true);
  showPopup<PopupCostumeDefault>();
}

void openShop(DevilDom&, Node* button) {
  if (!checkLogin()) return;
  CashManager::getInstance()->setNewIcon(false, E_PLACE::DEVIL);
  button->remove(tabHints::newMark);
  showPopup<PopupPurchase>(PopupPurchase::specialTab);
}

void openRevival(DevilDom& stage, Node*) {
  auto* popup = PopupRevive::create();
  // The lambda holds the stage by reference, so whileAlive ties the call to the stage's life.
  popup->setCallbackResult(whileAlive(
      &stage, [&stage](int kind, bool byAd, bool free) { stage.callBackRevive(kind, byAd, free); }));
  popup->show();
}

// The state is a template argument, so each instance is a plain function that fits the press
// pointer of the table; a capturing lambda would not convert to one.
template <DevilDom::E_GAME_STATE list>
void showsList(DevilDom& stage, Node*) {
  stage.setGameState(list);
}

template <PopupSubFunction::E_TYPE tab>
void opensHome(DevilDom&, Node*) {
  showPopup<PopupSubFunction>(tab);
}

struct DevilButton {
  // Rows that stand ELSEWHERE get no button from initBottomUI, which is why their icon and caption
  // may be null, but onButtonTouched still finds them by name.
  enum Row { TABS, UPPER, ELSEWHERE };

  // Ties the row to its node: the node is created with this name and looked up by it. tabOf and
  // move repeat these names as literals, so a renamed row has to be renamed there too.
  const char* name;
  Row row;
  const char* icon;
  const char* caption;
  void (*press)(DevilDom& stage, Node* button);
  // Runs once, right after the button is created, and is null for a button that starts without a
  // mark.
  void (*decorate)(Node* button) = nullptr;
  Rgb tint = Rgb::white;
};
// The buttons of a row stand in this order.
constexpr DevilButton buttons[] = {
    {"QUEST", DevilButton::TABS, "Assets/ui/menu_bottom/menu_btn_quest_2.png", "t_ui_quest",
     showsList<DevilDom::QUEST>},
    {"EQUIP", DevilButton::TABS, "Assets/ui/menu_bottom/menu_btn_equip.png", "t_ui_equip",
     showsList<DevilDom::EQUIP>},
    {"PET", DevilButton::TABS, "Assets/ui/menu_bottom/menu_btn_colleague.png", "t_ui_colleague",
     showsList<DevilDom::PET>},
    {"ARTIFACT", DevilButton::TABS, "Assets/ui/menu_bottom/menu_btn_slab.png", "t_ui_slate",
     showsList<DevilDom::ARTIFACT>},
    {"SHOP", DevilButton::TABS, "Assets/ui/menu_bottom/menu_btn_shop.png", "t_ui_item",
     opensHome<PopupSubFunction::ITEM_SHOP>},
    {"DUNGEON_INPUT", DevilButton::TABS, "Assets/ui/menu_bottom/menu_btn_dungeon.png", "t_ui_dungeon",
     showsList<DevilDom::DUNGEON_INPUT>, tabHints::addToDungeons},

    {"PRESTIGE",
     DevilButton::UPPER,
     "Assets/ui/menu_bottom/menu_btn_revive_old.png",
     "t_ui_revival_1",
     openRevival,
     nullptr,
     {255, 124, 229}},
    {"COSTUME", DevilButton::UPPER, "Assets/ui/menu_bottom/menu_btn_costume.png", "t_ui_costume",
     openCostumes, markCostumes},
    {"MINE", DevilButton::UPPER, "Assets/ui/menu_bottom/menu_btn_mine.png", "t_ui_mine",
     opensHome<PopupSubFunction::MINE>},
    {"CASH", DevilButton::UPPER, "Assets/ui/menu_bottom/menu_btn_package.png", "t_ui_shop_gem", openShop,
     tabHints::addToShop},

    {"MENU", DevilButton::ELSEWHERE, nullptr, nullptr, [](DevilDom&, Node*) { showPopup<MenuPopup>(); }},
};

// The names have to match rows of TABS. SHOP is absent because its tab opens a popup and sets no
// state.
const char* tabOf(DevilDom::E_GAME_STATE state) {
  switch (state) {
    case DevilDom::QUEST:
      return "QUEST";
    case DevilDom::EQUIP:
      return "EQUIP";
    case DevilDom::ARTIFACT:
      return "ARTIFACT";
    case DevilDom::PET:
      return "PET";
    case DevilDom::DUNGEON_INPUT:
      return "DUNGEON_INPUT";
  }
  return "";
}

}  // namespace

void DevilDom::initBottomUI() {
  _tabs =
      TabBar::create("Assets/ui/menu_bottom/menu_btn_bg_off.png", "Assets/ui/menu_bottom/menu_btn_bg_on.png");
  add(_tabs, BUTTONS_Z);
  const auto pressed = [this](Ref* sender) { onButtonTouched(sender); };
  for (const DevilButton& row : buttons) {
    // Skipped before the caption is looked up, since it is null in these rows.
    if (row.row == DevilButton::ELSEWHERE) continue;
    const std::string caption = ui::text(row.caption);
    Node* button = row.row == DevilButton::TABS
                       ? _tabs->addTab(row.name, row.icon, caption, pressed)
                       : _tabs->addUpperButton(row.name, row.icon, caption, pressed, row.tint);
    if (row.decorate) row.decorate(button);
  }
}

void DevilDom::onButtonTouched(Ref* sender) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  auto* touched = static_cast<Node*>(sender);
  const DevilButton* row = std::ranges::find(buttons, touched->name(), &DevilButton::name);
  // A name that is not in the table ends here, with only the sound played.
  if (row == std::end(buttons)) return;
  // A shortcut's sender is not the button that has the marks.
  Node* shown = _tabs->find(row->name);
  // When the tab bar has no node of that name, the touched node is passed on instead, so press has
  // a node to work on in both cases.
  row->press(*this, shown ? shown : touched);
}

// Needs the tab bar from initBottomUI and the lists to exist, as both are used without a check.
void DevilDom::setGameState(E_GAME_STATE state) {
  _gameState = state;
  _tabs->selectTab(tabOf(state));
  _lists->showTable(state);
}

void DevilDom::move(E_AREA_MOVE area) {
  switch (area) {
    case E_AREA_MOVE::NORMAL:
    case E_AREA_MOVE::QUEST:
    case E_AREA_MOVE::ARTIFACT:
    case E_AREA_MOVE::WEAPON:
    case E_AREA_MOVE::PET:
    case E_AREA_MOVE::MYHOME:
    case E_AREA_MOVE::TOWN:
    case E_AREA_MOVE::REVIVE:
    case E_AREA_MOVE::MINE:
    case E_AREA_MOVE::EXPEDITION:
      // The area is captured by value, so it doesn't matter when onMainStage runs the call.
      return areas::onMainStage([area](HelloWorld& stage) { stage.move(area); });
    case E_AREA_MOVE::DEVIL:
    // The domain as a whole has no list of its own and opens at the quests.
    case E_AREA_MOVE::DEVIL_QUEST:
      return pressButton("QUEST");
    case E_AREA_MOVE::DEVIL_EQUIP:
      return pressButton("EQUIP");
    case E_AREA_MOVE::DEVIL_ARTIFACT:
      return pressButton("ARTIFACT");
    case E_AREA_MOVE::DEVIL_REVIVE:
      return pressButton("PRESTIGE");
    case E_AREA_MOVE::PRISON:
    case E_AREA_MOVE::HELL_PRISON:
      return pressButton("DUNGEON_INPUT");
    // This is the purchase popup behind CASH and not the tab named SHOP, which opens the item
    // shop.
    case E_AREA_MOVE::SHOP:
      return pressButton("CASH");
    default:
      return areas::openFromAnywhere(area);
  }
}
