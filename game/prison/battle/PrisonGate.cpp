/*
 * Draws the gate with its keeper and two looping creatures, and switches the keeper between
 * waiting and striking. His set of pictures is chosen once, in init, by prison and season, and
 * both motions draw on it from then on, so another prison or season needs a new gate. Whether he
 * is an ally is asked anew whenever he starts to wait, so his aura can appear without a rebuild.
 */
#include "game/prison/battle/PrisonGate.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/ui/Ui.h"

namespace {

// The gate's pictures have this size.
constexpr Size artSize{200, 150};
constexpr float keeperX = 565;

// Stopping first matters because letKeeperWait also calls this for a sprite that is looping
// already. Frame 1 is set at once, so no picture of the former motion lingers.
void loop(Sprite* sprite, const char* pictures, float secondsPerFrame) {
  sprite->stopActions();
  sprite->setPicture(SafeFormat::fill(pictures, 1));
  sprite->run(action::forever(action::animate(pixelAnimation(pictures, secondsPerFrame))));
}

}  // namespace

// The hell prison is tested first, so its keeper looks the same in every season. For the other,
// Christmas wins if both events are on.
PrisonGate::Keeper PrisonGate::keeperOfToday() {
  if (PrisonManager::getInstance()->isHell()) {
    return {"Assets/ui/prison/beelzebub/pet_beelzebub_idle_%d.png",
            "Assets/ui/prison/beelzebub/pet_beelzebub_attack_%d.png",
            "Assets/ui/prison/beelzebub/pet_beelzebub_ready_%d.png",
            "Assets/ui/prison/beelzebub/pet_beelzebub_idle_0.png", 0.15f};
  }
  const auto baphomet = [](const char* idle, const char* attack, const char* aura) {
    return Keeper{idle, attack, aura, "Assets/ui/prison/bafometz/pet_baphomet_shadow.png", 0.25f};
  };
  if (GameData::getInstance()->isEventChristmas()) {
    return baphomet("Assets/ui/prison/bafometz/pet_baphomet_idle_%d_event.png",
                    "Assets/ui/prison/bafometz/pet_baphomet_attack_%d_event.png",
                    "Assets/ui/prison/bafometz/pet_baphomet_idle_outline_%d_event.png");
  }
  if (GameData::getInstance()->isNewYear()) {
    return baphomet("Assets/ui/prison/bafometz/pet_baphomet_event_02_idle_%d.png",
                    "Assets/ui/prison/bafometz/pet_baphomet_event_02_attack_%d.png",
                    "Assets/ui/prison/bafometz/pet_baphomet_event_02_idle_outline_%d.png");
  }
  return baphomet("Assets/ui/prison/bafometz/pet_baphomet_idle_%d.png",
                  "Assets/ui/prison/bafometz/pet_baphomet_attack_%d.png",
                  "Assets/ui/prison/bafometz/pet_baphomet_idle_outline_%d.png");
}

bool PrisonGate::isKeeperAnAlly() {
  if (!PrisonManager::getInstance()->isHell()) return UserInfo::getInstance()->getPetBafometzHave();
  return CostumeManager::getInstance()->isExist(CostumeManager::JEWEL, CostumeManager::giftedJewel);
}

bool PrisonGate::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  // The larger ratio lets the art cover the whole window. A window of 800 x 450 gives 4 and 3;
  // with 4 the picture is 800 x 600, and as it stands on the lower edge, the surplus 150 lies at
  // the top.
  const float scale = std::max(size.width / artSize.width, size.height / artSize.height);
  const auto stand = [scale](Node* parent, const std::string& picture, Vec2 feet) {
    return ui::put(parent, ui::pixelArt(picture, scale), feet, {0.5f, 0});
  };
  const char* gate = PrisonManager::getInstance()->isHell() ? "Assets/battle_bg/prison/bg_prison_2_gate%d.png"
                                                            : "Assets/battle_bg/prison/bg_prison_gate%d.png";
  for (const int layer : {1, 2}) stand(this, SafeFormat::fill(gate, layer), {size.width / 2, 0});

  _keeper = keeperOfToday();
  _creatures = ui::put(this, ui::group(size), {});
  const Vec2 feet(keeperX, 140);
  stand(_creatures, _keeper.shadow, feet);
  _aura = stand(_creatures, SafeFormat::fill(_keeper.aura, 1), feet);
  _aura->setName("UI_IMG_EFFECT");
  _body = stand(_creatures, SafeFormat::fill(_keeper.idle, 1), feet);
  // Needs both _body and _aura; it starts their loops and decides whether the aura shows.
  letKeeperWait();

  for (const auto& [pictures, x] : {std::pair("Assets/ui/prison/jelly/pet_jelly_%d.png", 686.0f),
                                    std::pair("Assets/ui/prison/jelly/pet_gummy_%d.png", 634.0f)})
    loop(stand(_creatures, SafeFormat::fill(pictures, 1), {x, 96}), pictures, 0.25f);
  return true;
}

void PrisonGate::letKeeperWait() {
  loop(_body, _keeper.idle, _keeper.secondsPerFrame);
  loop(_aura, _keeper.aura, _keeper.secondsPerFrame);
  _aura->setVisible(isKeeperAnAlly());
}

void PrisonGate::letKeeperStrike() {
  _body->stopActions();
  // The strike is played once, not forever, so the caller has to bring back the idle loop with
  // letKeeperWait.
  _body->run(action::animate(pixelAnimation(_keeper.attack, _keeper.secondsPerFrame)));
  // The aura's loop is hidden but not stopped; letKeeperWait restarts it together with the body's.
  _aura->setVisible(false);
}
