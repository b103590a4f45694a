/*
 * A menu button that shows the keys a revival would bring and one of three looks. currentLook
 * derives the look from the player's progress in the normal place, and drawLook turns it into a
 * still picture or an animation. drawKeys sets the number apart from that, so a change of floor
 * needs both calls to bring the button up to date.
 */
#include "game/stage/top/ReviveButton.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"

namespace {

constexpr const char* asleep = "Assets/ui/main/menu_btn_revival_00.png";

ReviveButton::Look currentLook() {
  constexpr E_PLACE place = E_PLACE::NORMAL;
  const UserInfo* user = UserInfo::getInstance();
  if (user->getFloor(place) < revive::firstFloor) return ReviveButton::ASLEEP;
  // Both conditions must hold. With remote values of 30 and 100, 31 hits and a highest floor of
  // 100 urge the player, while 30 hits or a highest floor of 101 leave the button awake.
  const bool isStuck =
      user->getHitCount(place) > TovRemoteConfig::GetRemoteValueInt("buff_recommend_count") &&
      user->getHighFloor(place) <= TovRemoteConfig::GetRemoteValueInt("buff_recommend_floor");
  return isStuck ? ReviveButton::URGING : ReviveButton::AWAKE;
}

TimedAction* play(int first, int last) {
  return action::animate(
      Animation::create(numberedPictures("Assets/ui/main/menu_btn_revival_%02d.png", first, last), 0.1f));
}

}  // namespace

bool ReviveButton::init(Callback pressed) {
  // Kept as a member because drawLook later changes this same sprite, which the menu item uses as
  // its normal picture.
  _picture = Sprite::create(asleep);
  if (!initWithNormalSprite(_picture, nullptr, nullptr, std::move(pressed))) return false;
  setName("ITEM_REVIVE");

  Sprite* box =
      ui::put(this, Sprite::create("Assets/ui/main/menu_btn_revival_infobox.png"), {width() / 2, 6});
  box->setName("REVIVE_BOX");
  ui::put(box, ui::label(ui::text("t_ui_revival_1"), {.size = 18, .box = {box->width() - 8, 26}}),
          {box->width() / 2, box->height() - 15});
  constexpr float keysLine = 15;
  Sprite* key = ui::put(box, Sprite::create("Assets/icon/menu_key.png"), {4, keysLine}, {0, 0.5f});
  // Scaled before the label is placed, since the label starts at the right edge of the key's
  // bounding box.
  key->setScale(0.6f);
  _keys = ui::put(box, ui::label("", {.size = 20, .font = fonts::number}),
                  {key->boundingBox().right() + 2, keysLine}, {0, 0.5f});
  _keys->setName("REVIVE_TEXT");
  drawKeys();
  drawLook();
  return true;
}

void ReviveButton::drawLook() {
  const Look look = currentLook();
  // The tag remembers the look drawn last, so repeated calls don't start the animation over.
  if (look == tag()) return;
  setTag(look);
  // The urging animation repeats forever and would go on changing the picture under the new look.
  _picture->stopActions();
  _picture->setPicture(asleep);
  // Waking up plays once through pictures 00 to 05; urging repeats 05 to 10.
  if (look == AWAKE) _picture->run(play(0, 5));
  if (look == URGING) _picture->run(action::forever(play(5, 10)));
}

void ReviveButton::drawKeys() {
  const int floor = UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
  _keys->setString(TovUtils::convertNumberToShort(revive::announcedKeys(floor)));
}
