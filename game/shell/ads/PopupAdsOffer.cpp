/*
 * Builds a framed popup that offers a video: a title, a picture for the kind and two buttons.
 * kindOf turns an item into a kind through a table of item ranges, initOffer finds the picture for
 * a kind through pictureOf, and addButtons adds the two choices. An item without a row in the
 * table gives kind 0, for which no picture is shown.
 */
#include "game/shell/ads/PopupAdsOffer.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/Ui.h"

namespace {

constexpr float margin = 25, buttonHeight = 89;

// "" for a kind that has none.
std::string pictureOf(E_ADS_WATCH kind) {
  // Kinds 1 to 13 have their pictures in another order: kind 9 uses notice_buff_10 and kind 13
  // uses notice_buff_09.
  constexpr int buffs[] = {1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 13, 12, 9};
  const int number = static_cast<int>(kind);
  if (number < 1 || number > 31) return "";
  if (number <= 13) return TovUtils::format("Assets/ui/ads/notice_buff_%02d.png", buffs[number - 1]);
  if (number >= 25 && number <= 30)
    return TovUtils::format("Assets/ui/ads/notice_mineral_%02d.png", number - 24);
  // Kinds 14 to 24 use the item pictures 01 to 11. Kind 31 goes on with 12, since the numbers 25
  // to 30 in between belong to the mineral pictures.
  return TovUtils::format("Assets/ui/ads/notice_item_%02d.png", number == 31 ? 12 : number - 13);
}

// Minerals share the pictures of their groups.
constexpr struct {
  // Both ends belong to the range. No two ranges overlap, so the order of the rows doesn't matter:
  // item 40 lies in 38 to 42 and gives SPECIAL_MINERALS.
  int firstItem, lastItem;
  E_ADS_WATCH kind;
} kinds[] = {
    {1, 1, E_ADS_WATCH::GOLD},
    {2, 2, E_ADS_WATCH::KEY},
    {3, 3, E_ADS_WATCH::GEM},
    {4, 4, E_ADS_WATCH::COSTUME_COIN},
    {5, 5, E_ADS_WATCH::MATERIAL},
    {7, 7, E_ADS_WATCH::POINT},
    {8, 8, E_ADS_WATCH::CUBE},
    {10, 10, E_ADS_WATCH::DEVIL_GOLD},
    {13, 13, E_ADS_WATCH::COSTUME_COUPON},
    {17, 17, E_ADS_WATCH::ATTACK_BUFF},
    {18, 18, E_ADS_WATCH::GOLD_BUFF},
    {19, 19, E_ADS_WATCH::SPEED_BUFF},
    {22, 22, E_ADS_WATCH::PRISON_HEART},
    {23, 23, E_ADS_WATCH::PRISON_TICKET},
    {25, 25, E_ADS_WATCH::ATTACK_9_BUFF},
    {26, 26, E_ADS_WATCH::ATTACK_10_BUFF},
    {32, 34, E_ADS_WATCH::STONES},
    {35, 37, E_ADS_WATCH::PIECES},
    {38, 42, E_ADS_WATCH::SPECIAL_MINERALS},
    {47, 47, E_ADS_WATCH::ALL_BUFFS},
    {50, 50, E_ADS_WATCH::PET_EQUIP_BOX},
    {56, 56, E_ADS_WATCH::MINERALS},
    {57, 57, E_ADS_WATCH::SPECIAL_MINERALS},
    {101, 101, E_ADS_WATCH::STONES},
    {102, 102, E_ADS_WATCH::PIECES},
};

}  // namespace

E_ADS_WATCH PopupAdsOffer::kindOf(const InfoItems* item) {
  // A null item counts as 0, which no range contains.
  const int number = item ? item->getIdx() : 0;
  for (const auto& [first, last, kind] : kinds) {
    if (number >= first && number <= last) return kind;
  }
  return {};
}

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
    // Each button keeps its own copy of its callback, which may be empty: then the click just
    // closes the popup. Otherwise the callback runs first and the popup hides after it.
    return [this, callback](Ref*) {
      if (callback) callback();
      hide();
    };
  };
  menu->add(ui::button(leftPicture, closeAfter(std::move(left))), 0, "NO_AD");
  menu->add(ui::button(adPicture, closeAfter(std::move(ad))), 0, "AD");
  menu->alignInRow(10);
}
