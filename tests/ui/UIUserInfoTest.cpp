/*
 * Puts the player's box into a scene and feeds it through the costume, ranking and save managers.
 * The box shows a portrait, the name and the rank, and a press on the rank opens the ranking or
 * tells why it can't. Server replies are given by hand, so a test decides whether the box still
 * exists when one arrives.
 */
#include "game/ui/hud/UIUserInfo.h"

#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/UserInfoConfig.h"
#include "game/shell/UtilsScene.h"
#include "game/social/ranking/PopupRanking.h"
#include "game/social/ranking/RankingManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/DelegatePopup.h"
#include "tests/support/GameTest.h"

namespace {

class UIUserInfoTest : public GameTest {
 protected:
  UIUserInfoTest() {
    useGamePackage();
    info = UIUserInfo::create(E_PLACE::NORMAL);
    info->setPosition(126, 1297);
    scene()->add(info);
  }
  // Of the sprite in the frame.
  std::string portrait() const {
    std::string path;
    const std::function<void(const Node*)> search = [&](const Node* node) {
      const auto* sprite = dynamic_cast<const Sprite*>(node);
      // Icons at a scale of 0.6 are passed over. If several sprites match, the last one visited
      // wins, and without a match the path stays empty.
      if (sprite && sprite->picture().find("/icon_") != std::string::npos && node->scale() != 0.6f)
        path = sprite->picture();
      for (const Node* child : node->children()) search(child);
    };
    search(info);
    return path;
  }
  void tapRank() {
    press(Vec2(150, 1280));
    step();
  }

  RefPtr<UIUserInfo> info;
};

TEST_F(UIUserInfoTest, ThePortraitFollowsSkinAndHead) {
  // Skin 9999 has no picture on purpose, so the box must fall back to the head, as it does for
  // skin 0.
  allowMissing("Assets/icon_hero/skin_9999.png");
  CostumeManager::getInstance()->setEquip(CostumeManager::HEAD, 3);
  const std::pair<int, const char*> cases[] = {{0, "Assets/icon_costume/head_03.png"},
                                               {7, "Assets/icon_hero/skin_7.png"},
                                               {9999, "Assets/icon_costume/head_03.png"}};
  for (const auto& [skin, path] : cases) {
    CostumeSkinManager::getInstance()->setCostumeSkinEquip(skin);
    // The portrait is read only after this refresh has told the box about the new skin.
    RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
    EXPECT_EQ(portrait(), path);
  }
}

TEST_F(UIUserInfoTest, NameAndRankAppearWhenTheyAreKnown) {
  EXPECT_TRUE(shows("Ranking"));
  logIn("Kim");
  RankingManager::getInstance()->reportHighFloor();
  http.answer(R"({"_result":1,"_my_rank":{"rank":152}})");
  step();
  EXPECT_TRUE(shows("Rank 152"));
  // The rank is there one step after the reply, while the name is given a little over a second to
  // appear.
  run(1.1f);
  EXPECT_TRUE(shows("Kim"));
}

TEST_F(UIUserInfoTest, AnEndedBoxIsToldNothing) {
  expectNoLeaks();
  info->removeFromParent();
  // The scene and this pointer both hold the box, so both must let go before the reply comes.
  info = nullptr;
  step();
  RankingManager::getInstance()->reportHighFloor();
  http.answer(R"({"_result":1,"_my_rank":{"rank":1}})");
  step();
  RankingManager::destroyInstance();
}

TEST_F(UIUserInfoTest, TheRankingNeedsALoginAndAFreshSave) {
  tapRank();
  EXPECT_TRUE(shows("You are not logged in."));
  closePopup();

  logIn("Kim");
  const std::string old = ui::text("t_ui_error_51");
  // The limit lies between these two ages: a save 30 days old brings the error text and no
  // ranking, one of 29 days opens it.
  for (const int days : {30, 29}) {
    UserInfoConfig::getInstance()->setSaveTime(UtilsDate::getTime() - days * 86400);
    tapRank();
    EXPECT_EQ(shows(old), days == 30);
    EXPECT_EQ(UtilsScene::findChild<PopupRanking>() != nullptr, days == 29);
    closePopup();
  }
}

}  // namespace
