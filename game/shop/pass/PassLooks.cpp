/*
 * Holds the shared layout of the pass bars, the badge boxes, the sale button and the text for the
 * time left. Places are measured from a bar's outer end, so one distance serves both sides. The
 * sale button and the time text refresh themselves from the PassInfo they were given, so a change
 * to that object shows without a redraw of the screen.
 */
#include "game/shop/pass/PassLooks.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/shop/pass/PassInfo.h"
#include "game/ui/Countdown.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

namespace {

constexpr float boxSide = 82;

// On a bar 500 wide, a distance of 66 gives x = 66 on the left and 434 on the right.
Vec2 fromOuterEnd(const Node* bar, passLooks::Side side, float distance) {
  return {side == passLooks::Side::LEFT ? distance : bar->width() - distance, bar->height() / 2};
}

}  // namespace

Vec2 passLooks::boxPlace(const Node* bar, Side side) {
  // 25 is the margin outside the box; half its side is added because the place is that of its
  // centre: 25 + 41 = 66.
  return fromOuterEnd(bar, side, 25 + boxSide / 2);
}

Vec2 passLooks::textPlace(const Node* bar, Side side) {
  return fromOuterEnd(bar, side, 220);
}

// --- Badges -------------------------------------------------------------------------------------

Node* passLooks::badgeBox(int badge, float side) {
  Node* box = NineSlice::create("Assets/ui_common/box_item.png", {}, {side, side});
  // The icon is fitted to 8 less than the box, which leaves 4 on each side.
  if (const InfoBadge* info = BadgeManager::getInstance()->getBadge(badge))
    ui::fit(ui::put(box, ui::pixelArt(info->getPath(), 1), ui::middle(box)), side - 8);
  return box;
}

Node* passLooks::badgeBar(const std::string& picture, int badge, Side side) {
  Node* bar = Sprite::create(picture);
  ui::put(bar, badgeBox(badge, boxSide), boxPlace(bar, side))->setName("BOX");
  if (const InfoBadge* info = BadgeManager::getInstance()->getBadge(badge)) {
    const ui::Look look{.size = 18, .box = {220, 30}};
    // Name and bonus share one point: the name stands above it and the bonus hangs below.
    ui::put(bar, ui::label(info->getName(), look), textPlace(bar, side), {0.5f, 0});
    ui::put(bar, ui::label(info->getBuffText(), look), textPlace(bar, side), {0.5f, 1});
  }
  return bar;
}

// --- The sale -----------------------------------------------------------------------------------

TovNode::TovMenuItemSprite* passLooks::saleButton(PassInfo* pass, MenuItem::Callback pressed) {
  std::vector<std::string> pictures = numberedPictures("Assets/ui/purchase/title_sparkle_bar_1_%d.png", 1, 5);
  // Repeating the first picture at the end lets the pause between two runs rest on it.
  pictures.push_back(pictures.front());
  Sprite* picture = Sprite::create(pictures.front());
  picture->run(action::forever(
      action::sequence(action::animate(Animation::create(pictures, 0.1f)), action::wait(0.5f))));
  auto* button = TovNode::TovMenuItemSprite::create(picture, nullptr, std::move(pressed));
  button->setName("PASS_SALE");
  CText* text = ui::outlinedLabel("", {.box = {300, 40}});
  text->setPosition(ui::middle(button));
  // It stays above a picture that is set later.
  button->add(text, 1);
  // The RefPtr keeps the pass alive for as long as the refresher may still read it, even if a
  // newer one replaces it elsewhere.
  addRefresher(button, 10, [button, text, pass = RefPtr<PassInfo>(pass)] {
    // This sets in ten minutes before the sale's end, as isMissed() does, so the button turns grey
    // while showTimeLeft() still has time to show.
    if (pass->isMissed()) ui::setButtonPicture(button, "Assets/ui/purchase/title_sparkle_bar_1_off.png");
    // A bought pass is asked for first and keeps its text after its benefits have ended.
    const char* key = pass->isBuyPass()  ? "t_ui_dungeonpass_purchase_title_2"
                      : pass->isMissed() ? "t_ui_cash_msg_9_0"
                                         : "t_ui_dungeonpass_btn_purchase";
    text->setString(ui::text(key));
  });
  return button;
}

CText* passLooks::addTimePlate(Node* parent, Vec2 position) {
  Node* plate = ui::put(parent, NineSlice::create("Assets/ui_common/base_text_1_2.png"), position);
  CText* label = ui::put(plate, ui::label("", {.size = 20, .box = {250, 32}}), ui::middle(plate));
  label->setName("PASS_TIME");
  return label;
}

void passLooks::showTimeLeft(CText* label, PassInfo* pass) {
  addRefresher(label, 10, [label, pass = RefPtr<PassInfo>(pass)] {
    // Read again at each refresh, so after a purchase both the text and the end it counts to
    // change over.
    const bool isBought = pass->isBuyPass();
    const int64_t end = isBought ? pass->getResetTime() : pass->getPurchaseTime();
    const ui::TimeLeft left(end - UtilsDate::getTime());
    const char* key = isBought ? "t_ui_dungeonpass_timeremain" : "t_server_dailymission_weekleft";
    label->setString(ui::text(key, left.days, left.hours, left.minutes));
    // Turns red once the end is reached.
    label->setTextColor(end > UtilsDate::getTime() ? Rgb::white : Rgb::red);
  });
}
