/*
 * Puts hopping costume buttons over the fight and turns each into a rental for a day, either when
 * the player agrees in a popup or when the offer's time runs out. Both ways end in
 * callbackRecommendCostume, which closes the offer before it rents. The list _offers is the shared
 * state: a costume without an entry there can no longer be opened or taken.
 */
#include "game/stage/top/CostumeOffers.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/PopupCostumeRecommend.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/ui/Ui.h"

namespace {
constexpr int secondsToDecide = 5;
}  // namespace

bool CostumeOffers::init(Size fight) {
  if (!TovMenu::init()) return false;
  setPosition(0, 0);
  setContentSize(fight);
  return true;
}

void CostumeOffers::showRecommendCostume(E_COSTUME part, E_COSTUME_IDX costume) {
  if (CostumeManager::getInstance()->isExist(part, costume)) return;
  if (!TovRemoteConfig::GetRemoteValueBool("recommend_costume")) return;
  TovAnalyticsManager::LogEvent("m_cosrec_pop", false);

  auto* button = ui::button("Assets/ui_common/box_bg_costume_01.png",
                            [this, part, costume](Ref*) { onClickOffer(part, costume); });
  button->setName("Recommend_Costume");
  ui::put(this, button, {width() * 0.25f, height() * 0.35f});
  constexpr float hop = 15;
  // The second jump takes back the height of the first, so the button doesn't drift however long
  // it repeats.
  button->run(action::forever(
      action::sequence(action::jumpBy(1, {0, hop}, hop, 1), action::jumpBy(1, {0, -hop}, hop, 1))));
  ui::put(button, ui::pixelArt(GameData::getInstance()->GetCostumeIconPath(part, costume), 2),
          {button->width() / 2, button->height() / 2});
  _offers.push_back({button, part, costume});
}

// Gives the end of the list when no such offer is open, which the callers check before they go on.
std::vector<CostumeOffers::Offer>::iterator CostumeOffers::offerOf(E_COSTUME part, E_COSTUME_IDX costume) {
  return std::find_if(_offers.begin(), _offers.end(),
                      [=](const Offer& offer) { return offer.part == part && offer.costume == costume; });
}

void CostumeOffers::onClickOffer(E_COSTUME part, E_COSTUME_IDX costume) {
  if (offerOf(part, costume) == _offers.end()) return;
  auto* popup = PopupCostumeRecommend::create(part, costume);
  popup->setCallbackYes(whileAlive(this, [this](E_COSTUME takenPart, E_COSTUME_IDX taken) {
    callbackRecommendCostume(takenPart, taken);
  }));
  popup->show();
}

void CostumeOffers::countDown() {
  CostumeManager* costumes = CostumeManager::getInstance();
  for (Offer& offer : _offers) {
    // Nobody has asked for it, so it ends no rental and hides nothing that the player has bought. Its bonus
    // works all the same.
    if (++offer.seconds < secondsToDecide || costumes->getRent(offer.part) != 0) continue;
    // Copied, because the next call erases the offer to which the reference points.
    const E_COSTUME part = offer.part;
    // Read before the rental, so that the costume worn until now can be put back on afterwards.
    const E_COSTUME_IDX worn = costumes->getEquip(part);
    callbackRecommendCostume(part, offer.costume);
    if (worn != CostumeManager::plain) costumes->wear(part, worn);
    // The erased entry has made the loop's iterators invalid, so one call takes at most one offer.
    // Those behind it are not counted in this call.
    return;
  }
}

void CostumeOffers::callbackRecommendCostume(E_COSTUME part, E_COSTUME_IDX costume) {
  const auto offer = offerOf(part, costume);
  if (offer == _offers.end()) return;
  // The offer closes even if the costume is already worn, and a second call for it finds nothing
  // and rents nothing.
  offer->button->removeFromParent();
  _offers.erase(offer);
  CostumeManager* costumes = CostumeManager::getInstance();
  if (costumes->isEquip(part, costume)) return;

  costumes->rentForADay(part, costume);
  TovAnalyticsManager::LogEvent("m_cosrec_click", false);
}
