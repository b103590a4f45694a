/*
 * Shows a letter at once and asks the server on entering whether a card with gems belongs in it.
 * The reply first credits the gems and then goes to the popup, which reveals the card.
 */
#include "game/seasonal/holidays/PopupEventNewYear2020.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

bool PopupEventNewYear2020::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  hideOnAnyTouch();
  Sprite* letter = ui::put(this, Sprite::create("Assets/ui/event/newmail_1.png"), ui::middle(this));
  _card = ui::put(letter, Sprite::create("Assets/ui/event/newmail_2.png"), {letter->width() / 2, 200});
  _card->setName("CARD");
  _card->setVisible(false);
  return true;
}

void PopupEventNewYear2020::onEnter() {
  DelegatePopup::onEnter();
  requestInfo();
}

void PopupEventNewYear2020::requestInfo() {
  auto show = PopupLoading::whenAnswered(this, &PopupEventNewYear2020::responseInfo);
  // Captures show but not the popup itself, so that crediting the gems does not depend on it.
  TovHttpNew::aboutPlayer("/event/card/reward/%d").send([show](const ServerReply& reply) mutable {
    // The server gives the gems once, so they count also when the letter was closed meanwhile.
    if (reply["_reward"].toBool())
      ItemsManager::getInstance()->setReward(E_ITEMS::GEM, 0, reply["_count"].toCount(), true);
    show(reply);
  });
}

void PopupEventNewYear2020::responseInfo(const ServerReply& reply) {
  // A reply without _reward closes the letter; a false one leaves it open with the card hidden.
  reply["_reward"] ? _card->setVisible(reply["_reward"].toBool()) : hide();
}
