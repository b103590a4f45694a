#pragma once

#include "engine/app/Jobs.h"
#include "game/core/JsonText.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "game/shell/UtilsScene.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Coins.h"

// A new player on the real tables and server, who has seen all stories, so that none covers the buttons.
class ArtifactTest : public GameTest {
 protected:
  static constexpr E_PLACE normal = E_PLACE::NORMAL;

  ArtifactTest() {
    readyToPlay();
    for (int story = 1; story <= 100; ++story) StoryManager::getInstance()->setStoryOpen(story, true);
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static InfiniteArtifactManager& ascension() { return *InfiniteArtifactManager::getInstance(); }
  static int level(E_ARTIFACT artifact) { return user().getArtifactLevel(normal, artifact); }
  static void setLevel(E_ARTIFACT artifact, int level) {
    user().setArtifactLevel(normal, artifact, level, false);
  }
  static void setKeys(const std::string& keys) {
    money().setKeyZero();
    money().setKey(keys, false);
  }
  static void wearLuckyHand() { CostumeManager::getInstance()->setExist(CostumeManager::HAND, 10, 1); }

  void setCoins(int coins) { give::costumeCoins(server(), coins); }
  // Two short grades, of which only the first sells levels for points, and a save.
  void loadGrades(const std::string& saved) {
    setTable(E_TABLE::ARTIFACT_BEYOND, R"([{"grade":1,"max":300,"point":4,"require_coin":600},
                                           {"grade":2,"max":6000,"require_coin":650}])");
    Saved::set("k_ifat", saved);
    ascension().setLoad();
  }

  // Waits until the game takes the next press, and for a search or the server.
  template <class Button>
  void tap(const Button& button) {
    press(button);
    Jobs::wait();
    run(0.15f);
  }
  void hold(const std::string& name, float seconds) {
    const Node* button = find(name);
    const Vec2 middle = button->toWorld({button->width() / 2, button->height() / 2});
    Input::press(middle);
    run(seconds);
    Input::release(middle);
    run(0.15f);
  }
  void answer(const std::string& textKey) {
    run(0.5f);
    pressText(ui::text(textKey));
    run(0.5f);
  }
  bool isEnabled(const std::string& name) const { return find<MenuItem>(name)->isEnabled(); }
  // Whether the explanation of a currency is open; closes it.
  bool explainsShortage() {
    auto* popup = UtilsScene::findChild<PopupCurrencyDetail>();
    if (popup) popup->hide();
    return popup;
  }
};
