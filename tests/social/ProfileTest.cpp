#include "game/social/profile/Profile.h"

#include "game/core/TovUtils.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/player/Pets.h"
#include "game/save/DataManager.h"
#include "game/social/profile/PopupOtherUserInfo.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/social/FriendsTest.h"

namespace {

using testing::ElementsAre;

class ProfileTest : public FriendsTest {
 protected:
  static Profile of(std::initializer_list<JsonText::Member> save) {
    return Profile(Json::parse(JsonText::object({{"_data", JsonText::object(save)}}).text()));
  }
  static std::string listOf(size_t length, const char* usual, std::map<int, const char*> others = {}) {
    std::vector<std::string> entries(length, usual);
    for (const auto& [number, entry] : others) entries[number - 1] = entry;
    return TovUtils::splitCreate(entries, ',');
  }
  void open(int player, const std::string& reply) {
    http.always = nullptr;
    showPopup<PopupOtherUserInfo>(player, "aos", "Ada");
    http.answer(http.requests.size() - 1, reply);
    run(0.5f);
  }
};

TEST_F(ProfileTest, ListsOfAnyLengthAreRead) {
  const auto parts = [](const char* worn) {
    const HeroLooks looks = of({{"k_rst", worn}}).looks;
    return std::vector{looks.head, looks.body, looks.cape, looks.hand, looks.foot};
  };
  EXPECT_THAT(parts(""), ElementsAre(1, 1, 1, 1, 1));
  EXPECT_THAT(parts("0,5,0,7,2,9"), ElementsAre(1, 5, 1, 7, 2));
  EXPECT_THAT(parts("3,4"), ElementsAre(3, 4, 0, 0, 0));
  EXPECT_EQ(of({{"k_opq", listOf(250, "2", {{7, "0"}})}}).costumePieces, 239);
  const Profile stones = of({{"k_wds", "3,0,0,12"}, {"k_wdss", "1,2"}});
  EXPECT_EQ(stones.getEnchantStoneLv(1), 4);
  EXPECT_EQ(stones.getEnchantStoneLv(4), 12);
}

TEST_F(ProfileTest, EachKindShowsItsLatestArtifactWithALevel) {
  const Profile profile = of({{"k_fg", listOf(106, "0", {{1, "900"}, {18, "15"}, {89, "1"}, {104, "7"}})}});
  EXPECT_EQ(profile.artifacts[0].generation, 3);
  EXPECT_EQ(profile.artifacts[0].level, 15);
  for (size_t kind = 1; kind < profile.artifacts.size(); ++kind) {
    EXPECT_EQ(profile.artifacts[kind].generation, 1);
    EXPECT_EQ(profile.artifacts[kind].level, 0);
  }
}

TEST_F(ProfileTest, ItIsReadFromASaveAsTheGameSendsIt) {
  beVeteran(321);
  givePet(pet::hamster);
  enterStage();
  DataManager::getInstance()->requestSave(nullptr);
  run(0.2f);
  const int ada = join("Ada");
  const Profile profile(post(ada, "/user/save/info", JsonText::object({{"_useridx", me()}})));
  EXPECT_EQ(profile.highFloor, 321);
  EXPECT_GE(profile.looks.weapon, 1);
  EXPECT_EQ(profile.looks.foot, 1);
  EXPECT_EQ(profile.artifacts.back().generation, 1);
  EXPECT_EQ(get(ada, "recommendlist")[0]["pet"].toInt(), pet::hamster);
  showPopup<PopupOtherUserInfo>(me(), "aos", "Me");
  run(0.5f);
  EXPECT_TRUE(shows("321"));
}

TEST_F(ProfileTest, TheOwnProfileHasNoButtonsAndATapBesideItClosesIt) {
  BadgeManager::getInstance()->setLoad();
  open(me(), R"({"_result":1,"_weapon_spirit_info":{"idx":3,"level":7,"smelting":2},
      "_badge_list":[{"badgeidx":9999},{"badgeidx":2}],"_data":{"k_gh":"30","k_wds":"0,0,0,12","k_wdss":"0,0,0,6",
      "k_ifat":"{\"isActive\":true,\"cur_grade\":12,\"kill_lv\":345678}"}})");
  picture("spirit");
  for (const char* shown : {"Lv.07", "Lv.345678", "Stone of force : Lv. 3"})
    EXPECT_TRUE(shows(shown)) << shown;
  EXPECT_FALSE(find("ADD_FRIEND") || find("REPORT_PLAYER"));
  press(Vec2(375, 50));
  EXPECT_FALSE(popup<PopupOtherUserInfo>());
}

TEST_F(ProfileTest, WithoutDataItClosesAndARefusalEndsTheGame) {
  for (const auto& [reply, key] : {std::pair("no JSON", "t_ui_error_2"), {"{}", "t_ui_menu_msg_11"}}) {
    open(5, reply);
    EXPECT_TRUE(shows(ui::text(key)));
    EXPECT_FALSE(popup<PopupOtherUserInfo>() || PopupLoading::isShow());
    closePopup();
  }
  open(5, R"({"_result":2})");
  EXPECT_FALSE(popup<PopupDefault>()->isHideBackKey());
  pressText(ui::text("t_ui_confirm"));
  EXPECT_TRUE(Engine::isEnding());
}

}  // namespace
