/*
 * Shows the outcome of a tile in a frame of fixed size. The reward text is turned into items, and
 * whether that list is empty decides between the prize and the notice that there is none. Both
 * ways set their own title and share the confirm button, which hides the popup.
 */
#include "game/events/dice/PopupTileReward.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/events/dice/EventViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr Size frameSize{550, 640};
constexpr float middleX = frameSize.width / 2, textWidth = 490;
// Between these lies what the popup shows.
constexpr float top = frameSize.height - 100, bottom = 129;

}  // namespace

bool PopupTileReward::init(const std::string& reward, bool isLastTile) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  const Vector<InfoItems*> items = ItemsManager::getInstance()->getConvertArray(reward);
  // Only the first item is shown, even if the reward holds more. The check for an empty list also
  // guards items[0].
  items.empty() ? uiNothing() : uiReward(*items[0], isLastTile);
  eventViews::addConfirmButton(_frame, ui::text("t_ui_confirm"), [this] { hide(); });
  return true;
}

void PopupTileReward::uiReward(const InfoItems& item, bool isLastTile) {
  addTitle(ui::text(isLastTile ? "t_ui_event_dice_complete_1" : "t_ui_event_dice_reward_1_title"),
           eventViews::titleSize);
  ui::put(_frame, eventViews::prize(&item), {middleX, top - 145});
  // The last tile has a fixed text that does not name the item, so there only the picture tells
  // what was paid.
  const std::string text = isLastTile ? ui::text("t_ui_event_dice_complete_2")
                                      : eventViews::nameAndCount(item, "t_ui_event_dice_reward_1_1");
  ui::put(_frame, ui::label(text, {.size = 40, .color = {255, 212, 0}, .box = {textWidth, 120}}),
          {middleX, bottom}, {0.5f, 0});
  SoundManager::SoundEffectStart("Sound/buy_gold.mp3");
}

void PopupTileReward::uiNothing() {
  addTitle(ui::text("t_ui_event_dice_reward_2_title"), eventViews::titleSize);
  ui::put(_frame, Sprite::create("Assets/ui/event/event_game_img_1_1.png"), {middleX, top}, {0.5f, 1});
  const ui::Look look{.size = 25, .color = {255, 64, 64}, .box = {textWidth, 90}};
  ui::put(_frame, ui::label(ui::text("t_ui_event_dice_reward_2"), look), {middleX, bottom}, {0.5f, 0});
}
