/*
 * Shows the stamp card, with a row of boxes for the stamps and a strip with the two rewards. init
 * builds both in their empty state, and onEnter asks the server, whose answer sets _stamps and
 * _isNewStamp. drawContents and drawBottom then change the finished boxes, which they find by tag.
 */
#include "game/events/attendance/PopupEventDaily.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/events/attendance/StampCard.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float areaWidth = 672;
// The stamp boxes have the tags 100 to 104 and the reward boxes 100 and 101. They don't clash,
// because each kind is looked up under its own parent.
constexpr int firstBoxTag = 100, labelTag = 10, stampTag = 11;

// The index counts from 0 and picks the amount, while the caption counts from 1: index 2 shows "x
// 30" and "D-3". The two tagged children are the ones that drawContents changes later.
Sprite* createStampBox(int index) {
  Sprite* box = Sprite::create("Assets/ui_common/box_daily.png");
  const float middle = box->width() / 2;
  box->setTag(firstBoxTag + index);
  ui::put(box, Sprite::create("Assets/ui/daily_event/icon_stamp_off.png"), {middle, box->height() * 0.6f})
      ->setTag(stampTag);
  ui::put(box,
          ui::label(SafeFormat::fill("x %d", stampCard::amounts[index]), {.size = 32, .color = ui::gold}),
          {middle, box->height() * 0.2f});
  ui::put(box, ui::label(SafeFormat::fill("D-%d", index + 1), {.color = {162, 172, 184}}),
          {middle, box->height() + 15})
      ->setTag(labelTag);
  return box;
}

Sprite* createRewardBox(const std::string& icon, int tag) {
  Sprite* box = Sprite::create("Assets/ui_common/box_reward.png");
  box->setTag(tag);
  ui::put(box, Sprite::create(icon), ui::middle(box) + Vec2(0, 10));
  // The zero stays until the answer has come and drawBottom writes the amount.
  ui::put(box, ui::label("0"), {box->width() / 2, 2}, {0.5f, 0})->setTag(labelTag);
  return box;
}

}  // namespace

bool PopupEventDaily::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  return true;
}

void PopupEventDaily::onEnter() {
  DelegatePopup::onEnter();
  requestInfo();
}

void PopupEventDaily::initUi() {
  _frame->setContentSize({728, 476});
  addTitle(ui::text("t_ui_event_daily_title"));
  addCloseButton()->setScale(0.8f);
  uiContents();
  uiBottom();
  ui::put(_frame,
          ui::label(ui::text("t_ui_event_daily_rule"),
                    {.size = 20, .color = ui::dimText, .box = {areaWidth, 32}}),
          {_frame->width() / 2, 36});
}

void PopupEventDaily::uiContents() {
  _stampRow =
      ui::put(_frame, ui::group({areaWidth, 130}), {_frame->width() / 2, _frame->height() - 110}, {0.5f, 1});
  for (int i = 0; i < stampCard::stamps; ++i) {
    Sprite* box = createStampBox(i);
    ui::put(_stampRow, box, {static_cast<float>(i) * (box->width() + 17), 0}, {0, 0});
  }
}

void PopupEventDaily::uiBottom() {
  const Size size(areaWidth, 164);
  _rewardStrip =
      ui::put(_frame, NineSlice::create("Assets/ui/daily_event/daily_box_2.png", {10, 10, 10, 10}, size),
              {_frame->width() / 2, 60}, {0.5f, 0});
  const float middle = size.width / 2;
  ui::put(_rewardStrip, ui::label(ui::text("t_ui_event_daily_reward"), {.color = ui::yellow}),
          {middle, size.height - 5}, {0.5f, 1});
  // The two boxes meet around the middle: one ends 5 left of it, the other starts 5 right of it.
  ui::put(_rewardStrip, createRewardBox("Assets/icon/icon_coin_2.png", firstBoxTag), {middle - 5, 5}, {1, 0});
  ui::put(_rewardStrip, createRewardBox("Assets/ui/prison/icon_freepass.png", firstBoxTag + 1),
          {middle + 5, 5}, {0, 0});
}

void PopupEventDaily::requestInfo() {
  std::string path = "/v3/dailySpecial/" + std::to_string(AccountManager::getInstance()->getUserIdx());
  // The path gets one flag for each jewel. The flags have no names, so their order must stay that
  // of stampCard::jewels: with only the second one equipped, the path ends in /0/1/0/0.
  for (const int jewel : stampCard::jewels)
    path += CostumeManager::getInstance()->isEquip(CostumeManager::JEWEL, jewel) ? "/1" : "/0";
  auto show = PopupLoading::whenAnswered(this, &PopupEventDaily::responseInfo);
  TovHttpNew(HttpRequest::Type::GET, path).send([show](const ServerReply& reply) mutable {
    // The currency is updated from the reply first, without use of the popup, and only then is the
    // popup drawn.
    ItemsManager::getInstance()->setItemsCurrency(reply["_items"].toText());
    show(reply);
  });
}

void PopupEventDaily::responseInfo(const ServerReply& reply) {
  if (!reply["_suc"] || !reply["_day"]) return hide();
  _isNewStamp = reply["_suc"].toInt() != 0;
  // The clamp protects the lookups that follow: a count of 7 becomes 5, so neither a box nor an
  // amount beyond the last is asked for.
  _stamps = std::clamp(reply["_day"].toInt(), 0, stampCard::stamps);
  drawContents();
  drawBottom();
}

// Lights the boxes up to _stamps and puts a check on each. Nothing is cleared first, so a second
// call would add the checks again.
void PopupEventDaily::drawContents() {
  for (int i = 0; i < _stamps; ++i) {
    Node* box = _stampRow->find(firstBoxTag + i);
    box->find<Sprite>(stampTag)->setPicture("Assets/ui/daily_event/icon_stamp_on.png");
    Sprite* check = ui::put(box, Sprite::create("Assets/ui/attendance/attendance_check.png"),
                            {box->width() / 2, 0}, {0.5f, 0});
    // Only the last stamp of a new visit blinks and gets a green caption. With _stamps 3, that is
    // the box at index 2.
    if (!_isNewStamp || i + 1 != _stamps) continue;
    check->run(action::blink(3, 3));
    box->find<CText>(labelTag)->setTextColor(Rgb::green);
  }
}

void PopupEventDaily::drawBottom() {
  // The strip shows the amount of the latest stamp, the same for both rewards: three stamps give
  // amounts[2], which is 30. Without a stamp, the limit of 0 shows the first amount instead of
  // reading before the array.
  const std::string amount = std::to_string(stampCard::amounts[std::max(_stamps - 1, 0)]);
  for (const int tag : {firstBoxTag, firstBoxTag + 1})
    _rewardStrip->find(tag)->find<CText>(labelTag)->setString(amount);
}
