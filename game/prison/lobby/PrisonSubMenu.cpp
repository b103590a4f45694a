/*
 * Builds a row of picture buttons from one table and reports a click as the entry of its table
 * row. `init` makes the buttons once, for both prisons, but neither places nor hides them, so
 * `redraw` has to follow before the row looks right. `redraw` picks the buttons of the current
 * prison, centres them and repaints those whose look depends on kills, rewards or tickets. It also
 * remembers the ticket count that it drew, which `refresh` compares with the present one to skip
 * needless work.
 */
#include "game/prison/lobby/PrisonSubMenu.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/PrisonRules.h"
#include "game/save/DataManager.h"
#include "game/ui/PictureButton.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

using TovNode::TovMenuItemSprite;

namespace {

constexpr const char* plainFace = "Assets/ui/prison/btn_prison_2_off.png";

struct Button {
  PrisonSubMenu::Entry entry;
  const char* name;
  const char* icon;
  const char* text;
  bool isInUpper;
  bool isInHell;
  const char* face = plainFace;
};
using enum PrisonSubMenu::Entry;
// The order here is the order from left to right. `name` is also the node name by which `redraw`
// finds a button again, so a name changed here has to change there too.
constexpr Button buttons[] = {
    {TYPE_DEFAULT, "TYPE_DEFAULT", "Assets/ui/prison/icon_prison1_1.png", "t_ui_prison", false, true},
    {TYPE_FIRE, "TYPE_FIRE", "Assets/ui/prison/icon_prison1_2.png", "t_ui_prison_title_fire", true, false},
    {BAFOMETZ, "BAFOMETZ", "Assets/ui/prison/icon_baformetz_1.png", "t_ui_pet_ui_bafometz", true, false},
    {BEELZEBUB, "BEELZEBUB", "Assets/ui/prison/icon_beelzebub_1.png", "t_ui_menu_hellprison", false, true,
     "Assets/ui/prison/btn_prison_3_off.png"},
    {JELLY, "JELLY", "Assets/ui/prison/icon_jelly.png", "t_ui_prison_jelly", true, true},
    {TICKET, "TICKET", "Assets/ui/prison/prison_ticket.png", "t_ui_prison_msg_1", true, false},
};

Vec2 iconPlace(const Node* button) {
  return ui::middle(button) + Vec2(0, 15);
}

void drawHell(TovMenuItemSprite* button) {
  const bool isOpen = PrisonSubMenu::isHellOpen();
  ui::setButtonPicture(button, isOpen ? plainFace : "Assets/ui/prison/btn_prison_2_lock_1_1.png");
  button->find("UI_IMG_ICON")->setVisible(isOpen);
  // The same button is drawn again on later redraws, so the old lock goes first; otherwise locks
  // would pile up, and one would stay after hell has opened.
  button->remove("UI_IMG_LOCK");
  if (isOpen) return;
  ui::put(button, Sprite::create("Assets/ui/prison/btn_prison_2_lock_1_2.png"), iconPlace(button))
      ->setName("UI_IMG_LOCK");
}

void drawJelly(TovMenuItemSprite* button) {
  button->remove("UI_REDDOT");
  if (!PrisonManager::getInstance()->isJellyRewardMax()) return;
  ui::put(button, UIReddot::create(E_REDDOT_TYPE::DOT, {0, 1}), {3, button->height() - 3})
      ->setName("UI_REDDOT");
}

void drawTicket(TovMenuItemSprite* button) {
  const PrisonManager* prison = PrisonManager::getInstance();
  // A ratio above 1 counts as a ticket in use. The label then says so in yellow instead of giving
  // the number of tickets left.
  const bool isInUse = prison->getTicketUseRatio() > 1;
  ui::setButtonPicture(button, isInUse ? "Assets/ui/prison/btn_prison_4_off.png" : plainFace);
  auto* name = button->find<CText>("UI_TEXT_NAME");
  name->setString(isInUse ? ui::text("t_ui_used") : ui::text("t_ui_prison_msg_1", prison->getTicketCount()));
  name->setTextColor(isInUse ? ui::yellow : Rgb::white);
  button->remove("UI_IMG_EFFECT");
  if (!isInUse) return;
  Node* gleam = ui::put(button, Sprite::create("Assets/ui/prison/prison_ticket_fx1_1.png"),
                        {button->width() - 30, button->height() - 4}, {1, 1});
  gleam->setName("UI_IMG_EFFECT");
  gleam->run(action::forever(
      action::sequence(ui::play("Assets/ui/prison/prison_ticket_fx1_%d.png", 3), action::wait(1))));
}

}  // namespace

bool PrisonSubMenu::init(const std::function<void(Entry)>& onClick) {
  if (!TovMenu::init()) return false;
  for (const Button& row : buttons) {
    Node* button = ui::button(row.face, [onClick, entry = row.entry](Ref*) { onClick(entry); });
    Node* icon = ui::put(button, Sprite::create(row.icon), iconPlace(button));
    icon->setName("UI_IMG_ICON");
    ui::fit(icon, 66);
    const ui::Look look{.box = {button->width() - 16, 34}, .wraps = false};
    ui::put(button, ui::label(ui::text(row.text), look), {button->width() / 2, 23})->setName("UI_TEXT_NAME");
    add(button, 0, row.name);
  }
  RefreshManager::getInstance()->addUI(E_REFRESH::CURRENCY, this);
  return true;
}

bool PrisonSubMenu::isHellOpen() {
  // Reaching the number exactly is enough.
  return DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_KILL) >= prisonRules::killsToOpenHell;
}

void PrisonSubMenu::refresh(E_REFRESH, const ValueMap&) {
  if (PrisonManager::getInstance()->getTicketCount() != _shownTickets) redraw();
}

void PrisonSubMenu::redraw() {
  constexpr float pitch = 184;
  std::vector<Node*> shown;
  for (const Button& row : buttons) {
    Node* button = find(row.name);
    button->setVisible(PrisonManager::getInstance()->isHell() ? row.isInHell : row.isInUpper);
    if (button->isVisible()) shown.push_back(button);
  }
  // Starts one pitch left of the first button, because the loop adds the pitch before it places.
  // Three buttons start from -184 * 4 / 2 = -368 and land on -184, 0 and 184; four start from -460
  // and land on -276, -92, 92 and 276.
  float x = -pitch * (static_cast<float>(shown.size()) + 1) / 2;
  for (Node* button : shown) button->setPosition(x += pitch, 0);
  // These are drawn even while the current prison hides them, which does no harm: the nodes exist
  // from `init` on.
  drawHell(find<TovMenuItemSprite>("TYPE_FIRE"));
  drawJelly(find<TovMenuItemSprite>("JELLY"));
  drawTicket(find<TovMenuItemSprite>("TICKET"));
  _shownTickets = PrisonManager::getInstance()->getTicketCount();
}
