/*
 * Fills the common offer with a count on the picture and two buttons, of which the left only
 * closes and the right one calls back. The count is written as a duration for the kinds up to
 * LAST_BUFF and as it comes for the others.
 */
#include "game/shell/ads/PopupAdsWatch.h"

#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Countdown.h"
#include "game/ui/Ui.h"

PopupAdsWatch* PopupAdsWatch::create(E_ADS_WATCH kind, const std::string& count) {
  return make<PopupAdsWatch>(kind, count);
}

bool PopupAdsWatch::init(E_ADS_WATCH kind, const std::string& count) {
  if (!initOffer(kind)) return false;
  if (_picture && count != "0")
    uiCount(kind <= E_ADS_WATCH::LAST_BUFF ? ui::duration(text::toInt(count)) : count);
  addButtons("Assets/ui_common/btn_popup_mini_close.png", nullptr, "Assets/ui_common/btn_popup_mini_ad.png",
             [this] {
               // Emptied before the call, so that a second press can't start another video.
               if (const auto callback = std::exchange(_callbackResult, nullptr)) callback();
             });
  return true;
}

void PopupAdsWatch::uiCount(const std::string& text) {
  Sprite* tag = ui::put(_picture, Sprite::create("Assets/ui/ads/notice_quantity_01.png"),
                        {_picture->width() / 2, 0}, {0.5f, 0});
  CText* label = ui::label(text, {.size = 30, .font = fonts::pixel});
  label->label()->setOutline(Rgb(67, 107, 106), 4);
  ui::put(tag, label, ui::middle(tag));
}
