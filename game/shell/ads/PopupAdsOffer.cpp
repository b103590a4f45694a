#include "game/shell/ads/PopupAdsOffer.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

namespace {

constexpr float margin = 25, buttonHeight = 89;

// "" for a kind that has none.
std::string pictureOf(E_ADS_WATCH kind) {
  constexpr int buffs[] = {1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 13, 12, 9};
  const int number = static_cast<int>(kind);
  if (number < 1 || number > 31) return "";
  if (number <= 13) return TovUtils::format("Assets/ui/ads/notice_buff_%02d.png", buffs[number - 1]);
  if (number >= 25 && number <= 30)
    return TovUtils::format("Assets/ui/ads/notice_mineral_%02d.png", number - 24);
  return TovUtils::format("Assets/ui/ads/notice_item_%02d.png", number == 31 ? 12 : number - 13);
}

}  // namespace

bool PopupAdsOffer::initOffer(E_ADS_WATCH kind) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({497, 469});
  addTitle(ui::text("t_ui_notice"), 28);
  const float top = _frame->height() - 75 - margin, bottom = 2 * margin + buttonHeight;
  if (const std::string picture = pictureOf(kind); !picture.empty())
    _picture = ui::put(_frame, Sprite::create(picture), {_frame->width() / 2, (top + bottom) / 2});
  return true;
}

void PopupAdsOffer::addButtons(const std::string& leftPicture, std::function<void()> left,
                               const std::string& adPicture, std::function<void()> ad) {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, margin + buttonHeight / 2});
  const auto closeAfter = [this](std::function<void()> callback) {
    return [this, callback](Ref*) {
      if (callback) callback();
      hide();
    };
  };
  menu->add(ui::button(leftPicture, closeAfter(std::move(left))), 0, "NO_AD");
  menu->add(ui::button(adPicture, closeAfter(std::move(ad))), 0, "AD");
  menu->alignInRow(10);
}
