/*
 * Shows the catches of one request, parsed from the JSON list that the fishing popup hands on. A
 * single fish gets its picture and a title of its own, while several become lines of text; both
 * end with the sum of their points. Fish of unknown kind still count towards that sum.
 */
#include "game/events/fishing/PopupFishingReward.h"

#include <algorithm>
#include <climits>

#include "engine/nodes/Sprite.h"
#include "game/core/Json.h"
#include "game/core/SafeFormat.h"
#include "game/events/dice/EventViews.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr Size frameSize{550, 740};
constexpr float middleX = frameSize.width / 2;

// 0 for a fish that the game doesn't know.
int kindOf(const Json& fish) {
  // A kind above fishKinds has no picture or text to load. The 0 makes uiFish fall back to the
  // event's logo text and a bare glow, and uiList leave out the name.
  const int kind = fish["type"].toCount();
  return kind <= EventFishingManager::fishKinds ? kind : 0;
}

}  // namespace

bool PopupFishingReward::init(const std::string& list) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  const Json catches = Json::parse(list);
  if (!catches) return true;
  catches.size() == 1 ? uiFish(catches[0]) : uiList(catches);
  uiTotal(catches);
  eventViews::addConfirmButton(_frame, ui::text("t_ui_event_fish_success_btn"), [this] { hide(); });
  return true;
}

void PopupFishingReward::uiFish(const Json& fish) {
  const int kind = kindOf(fish);
  addTitle(ui::text(kind ? SafeFormat::fill("t_ui_event_fish_success_%d", kind) : "t_ui_event_fish_logo"),
           eventViews::titleSize);
  const Vec2 place(middleX, frameSize.height / 2 + 50);
  ui::put(_frame, eventViews::glow(), place);
  if (kind)
    ui::put(_frame, ui::pixelArt(SafeFormat::fill("Assets/ui/event/event_fish_1_%d.png", kind), 4), place);
}

void PopupFishingReward::uiList(const Json& catches) {
  addTitle(ui::text("t_ui_event_fish_logo"), eventViews::titleSize);
  std::string lines;
  for (const Json fish : catches) {
    // The line break comes before the kind is checked, so kinds 2, unknown, 3 give two texts with
    // a blank line between them.
    if (!lines.empty()) lines += "\n";
    if (const int kind = kindOf(fish))
      lines += ui::text(SafeFormat::fill("t_ui_event_fish_reward_point_%d", kind));
  }
  ui::put(_frame, ui::label(lines, {.size = 30, .box = {frameSize.width - 50, 450}}),
          {middleX, frameSize.height - 90}, {0.5f, 1});
}

void PopupFishingReward::uiTotal(const Json& catches) {
  // Summed in 64 bits and capped afterwards, because the text takes an int. Two catches of
  // 1,500,000,000 make 3,000,000,000, which is shown as 2,147,483,647 instead of wrapping round.
  int64_t total = 0;
  for (const Json fish : catches) total += fish["point"].toCount();
  const std::string text =
      ui::text("t_ui_event_fish_success_ptn", static_cast<int>(std::min<int64_t>(total, INT_MAX)));
  const ui::AmountLook look{.iconSide = 66, .textSize = 30, .color = {255, 212, 0}, .maxWidth = 500};
  ui::put(_frame, ui::amount("Assets/ui/event/icon_event_fishing_point.png", text, look), {middleX, 152});
}
