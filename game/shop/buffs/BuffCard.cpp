/*
 * Builds a buff's card once and afterwards changes only its times. init lays out the texts and
 * both buttons and keeps pointers to the parts that change; drawTimes then reads the player's
 * remaining seconds and updates those parts. It uses all of these pointers, so it can run only
 * after uiDescription and uiVideoButton. The presses go to the callbacks of the owner, which also
 * has to call drawTimes again as time passes.
 */
#include "game/shop/buffs/BuffCard.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shop/Goods.h"
#include "game/ui/Ui.h"

namespace {

// The heights of a button's two lines, as shares of its own.
constexpr float upperLine = 0.72f, lowerLine = 0.34f;

// Builds the text from the smallest unit and puts larger ones in front, as far as they are needed:
// 59 gives seconds only, 3725 gives 1 hour, 2 minutes, 5 seconds. From an hour on, minutes are
// named even when they are 0.
std::string timeLeftText(int seconds) {
  if (seconds < 1) return "";
  std::string duration = ui::text("t_ui_second", seconds % 60);
  if (seconds >= 60) duration = ui::text("t_ui_minute", seconds % 3600 / 60) + " " + duration;
  if (seconds >= 3600) duration = ui::text("t_ui_hour", seconds / 3600) + " " + duration;
  return ui::text("t_ui_buff_newbie_time", duration);
}

// An icon with a number beside it.
void addLine(Node* button, float line, const char* icon, const std::string& number, Rgb color = Rgb::white) {
  const float y = button->height() * line;
  ui::fit(ui::put(button, ui::pixelArt(icon, 1), {button->width() * 0.22f, y}), 36);
  ui::put(button, ui::label(number, {.size = 28, .color = color, .font = fonts::number}),
          {button->width() * 0.38f, y}, {0, 0.5f});
}

}  // namespace

bool BuffCard::init(E_SHOP good, Size size, MenuItem::Callback forGems, MenuItem::Callback forVideo) {
  if (!Node::init()) return false;
  // Set before drawTimes, which looks up both the buff's time and its video wait by it.
  _buff = goods::timedBuffOf(good);
  setContentSize(size);
  setName("BUFF_" + std::to_string(static_cast<int>(good)));
  ui::put(this, NineSlice::create("Assets/ui_common/popup_mini_scale2_5.png", {35, 60, 10, 10}, size),
          ui::middle(this));
  uiDescription(good);

  Node* menu = ui::addMenu(this);
  const Vec2 right(size.width - 14, size.height / 2);
  Node* gems = ui::put(menu, gemButton(good, std::move(forGems)), right, {1, 0.5f});
  // Comes after the gem button, whose size it copies so that the two match.
  uiVideoButton(gems->contentSize(), std::move(forVideo));
  // Both buttons hang by their right edge, so this one ends 6 to the left of where the gem button
  // begins.
  ui::put(menu, _videoButton, right - Vec2(gems->width() + 6, 0), {1, 0.5f});
  // Fills the times at once; until then the label is empty and the marks and the wait lie on each
  // other.
  drawTimes();
  return true;
}

void BuffCard::uiDescription(E_SHOP good) {
  const bool isBoosted = goods::isBoostedByPass(good);
  Node* box = ui::put(this, Sprite::create("Assets/ui_common/base_box_2.png"), {79, height() / 2});
  if (isBoosted) {
    Node* border = NineSlice::create("Assets/ui_common/box_item_1_2.png", {41, 41, 1, 1}, box->contentSize());
    ui::put(box, border, ui::middle(box))->setName("BOOSTED");
  }
  ui::fit(ui::put(box, ui::pixelArt(goods::iconOf(good), 1), ui::middle(box)), 80);

  // Each text hangs by its lower left corner at the same x, so only its height on the card
  // differs.
  const auto addText = [&](const std::string& text, float size, Rgb color, float bottom, float boxHeight) {
    const ui::Look look{.size = size, .color = color, .box = {220, boxHeight}, .horizontal = Align::start};
    return ui::put(this, ui::label(text, look), {148, bottom}, {0, 0});
  };
  addText(goods::nameOf(good), 27, isBoosted ? goods::boostedColor : ui::yellow, height() - 50, 38);
  addText(goods::buffDescription(good, goods::buffSecondsWithCostume()), 22,
          isBoosted ? goods::boostedColor : Rgb::white, 35, 64);
  _timeLeft = addText("", 18, {113, 255, 61}, 12, 26);
  _timeLeft->setName("TIME_LEFT");
}

Node* BuffCard::gemButton(E_SHOP good, MenuItem::Callback pressed) {
  const int price = goods::priceOf(good);
  // Too few gems change only the picture. The button still takes presses, which lets the owner
  // tell the player where gems come from. Exactly the price is enough.
  const char* picture = UserInfoMoney::getInstance()->getGem() < price
                            ? "Assets/ui_common/btn_upgrade_bg_2_max.png"
                            : "Assets/ui_common/btn_upgrade_bg_2.png";
  Node* button = ui::button(picture, std::move(pressed));
  button->setName("FOR_GEMS");
  // Whole minutes: 1800 seconds read +30M, and a rest below a minute is dropped.
  addLine(button, upperLine, "Assets/icon/icon_time_1_1.png",
          SafeFormat::fill("+%dM", goods::buffSecondsWithCostume() / 60));
  addLine(button, lowerLine, "Assets/icon/icon_jewel.png", std::to_string(price), ui::yellow);
  return button;
}

void BuffCard::uiVideoButton(Size size, MenuItem::Callback pressed) {
  auto* button = ui::wideButton("Assets/ui_common/btn_1_7_on.png", size, std::move(pressed));
  // Shown while drawTimes has the button disabled during the wait.
  button->setDisabledImage(NineSlice::create("Assets/ui_common/btn_1_off.png", {}, size));
  button->setName("FOR_VIDEO");
  _videoButton = button;
  addLine(button, upperLine, "Assets/icon/icon_time_1_1.png", "+15M");

  const Vec2 lower(size.width / 2, size.height * lowerLine);
  // The marks and the waiting time share this spot; drawTimes shows one of them at a time.
  _videoMarks = ui::put(button, Node::create(), lower);
  ui::put(_videoMarks, Sprite::create("Assets/icon/icon_ad_1_1.png"), {-26, 0})->setName("ADS_1");
  ui::put(_videoMarks, Sprite::create("Assets/icon/icon_ad_1_2.png"), {26, 0})->setName("ADS_2");
  _videoWait = ui::put(button, ui::label("", {.size = 25, .box = {size.width - 10, 36}}), lower);
  _videoWait->setName("ADS_COOLDOWN");
}

void BuffCard::drawTimes() {
  const auto* user = UserInfo::getInstance();
  _timeLeft->setString(timeLeftText(user->getBuffTime(_buff)));
  // The wait belongs to the buff's own video slot, so one buff's video can be ready while
  // another's still counts down.
  const int wait = user->getAdsTime(buff::adSlotOf(_buff));
  const bool isReady = wait < 1;
  // Runs with each redraw, so the button is touched only when its state really changes.
  if (_videoButton->isEnabled() != isReady) _videoButton->setEnabled(isReady);
  _videoMarks->setVisible(isReady);
  _videoWait->setVisible(!isReady);
  if (!isReady) _videoWait->setString(TovUtils::convertNumberToTime(wait, false));
}
