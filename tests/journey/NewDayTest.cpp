#include <algorithm>
#include <filesystem>
#include <regex>

#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/StageButtons.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/Server.h"
#include "server/base/Calendar.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/Eyes.h"
#include "tests/support/FullGame.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Progress.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// The buttons that lead from the stage to each screen.
const std::vector<std::string> ways[] = {
    {"DAILY_MISSION"},
    {"DAILY_MISSION", "TAB_WEEKLY"},
    {"CASH"},
    {"CASH3"},
    {"COSTUME"},
    {"DUNGEON_INPUT", "DUNGEON_1"},
    {"DUNGEON_INPUT", "DUNGEON_1", "RAID_SHOP"},
    {"DUNGEON_INPUT", "DUNGEON_2"},
    {"DUNGEON_INPUT", "DUNGEON_5"},
    {"DUNGEON_INPUT", "DUNGEON_5", "DRAW"},
    {"DUNGEON_INPUT", "DUNGEON_6"},
    {"EQUIP", "SPIRIT"},
    {"EQUIP", "SPIRIT", "SPIRIT_SHOP"},
    {"MENU", "t_ui_menu_present"},
    {"MENU", "t_ui_menu_friend"},
    {"MENU", "t_ui_menu_tamrindex"},
    {"MENU", "t_ui_menu_attend"},
    {"t_ui_season_attendent"},
    {"EVENT_7TH"},
    {"EVENT_DRAW_LIMIT"},
    {"EVENT_RACE"},
    {"EVENT_DRAW_TRADING"},
    {"EVENT_BOARD"},
    {"EVENT_FISHING"},
    {"EVENT_BINGO"},
    {"EVENT_CHRISTMAS"},
    {"EVENT_NEWYEAR"},
    {"EVENT_SUMMER"},
    {"CASH2"},
    {"DUNGEON_INPUT", "DUNGEON_5", "CAT"},
    {"DUNGEON_INPUT", "DUNGEON_5", "KRAKEN_TICKET"},
    {"DUNGEON_INPUT", "DUNGEON_6", "RELICS"},
    {"DUNGEON_INPUT", "DUNGEON_6", "GUILD_MISSIONS"},
    {"DUNGEON_INPUT", "DUNGEON_1", "RAID_RANKING"},
    {"DUNGEON_INPUT", "DUNGEON_1", "RAID_MISSION"},
    {"DUNGEON_INPUT", "DUNGEON_2", "PRISON_PASS"},
    {"EVENT_RACE", "RACE_GO"},
    {"EVENT_BOARD", "TO_BOARD"},
    {"EVENT_FISHING", "TO_BOARD"},
    {"RANKING"},
    {"CHAT"},
    {"BUFF_DETAIL"},
    {"t_ui_town"},
    {"t_ui_mine"},
    {"t_ui_myhome_name"},
    {"t_ui_item"},
    {"PRESTIGE"},
    {"MENU"},
    {"PET"},
    {"ARTIFACT"},
    {"DUNGEON_INPUT"},
};

class NewDayTest : public ApplicationTest {
 protected:
  using Lines = std::vector<std::string>;

  static int me() { return AccountManager::getInstance()->getUserIdx(); }

  void ownMuch() {
    playFromFirstStart();
    play();
    give::veteranOnFloor(1000);
    UserInfo::getInstance()->setHighFloor(place, 15000);
    UserInfo::getInstance()->setEquipHigh(place, 80);
    give::finishedGuildTutorial();
    saveEverything();
    server().with(me(), [](Call& call) {
      for (const E_ITEMS item : {E_ITEMS::COSTUME_COIN, E_ITEMS::DRAGON_BALL, E_ITEMS::PET_EQUIP_BOX,
                                 E_ITEMS::ADVENTURE_TICKET, E_ITEMS::MATERIAL})
        call.wallet().setBalance(item, 500);
    });
    playAgain();
  }

  // Long frames, as nothing here depends on the fight.
  void pass(float seconds, float frame = 0.25f) {
    for (float passed = 0; passed < seconds; passed += frame) step(frame);
  }
  void playOnUntil(int64_t moment) {
    while (Clock::seconds() < moment)
      step(std::min<float>(20, static_cast<float>(moment - Clock::seconds())));
  }

  // --- Saves
  void keep() {
    const std::string saves = Files::writableFolder(), kept = saves + "../kept/";
    std::filesystem::remove_all(kept);
    std::filesystem::copy(saves, kept, std::filesystem::copy_options::recursive);
    server().with(me(), [this](Call& call) {
      _kept.clear();
      std::vector<int> owners = call.players.all();
      owners.push_back(-1);
      for (const int owner : owners) {
        for (const std::string& feature : call.players.featuresOf(owner))
          _kept[{owner, feature}] = call.players.readText(owner, feature);
      }
    });
  }
  void restore() {
    const std::string saves = Files::writableFolder(),
                      kept = std::filesystem::weakly_canonical(saves + "../kept/");
    const int player = me();
    quit();
    std::filesystem::remove_all(saves);
    std::filesystem::copy(kept, saves, std::filesystem::copy_options::recursive);
    server().with(player, [this](Call& call) {
      std::vector<int> owners = call.players.all();
      owners.push_back(-1);
      for (const int owner : owners) {
        for (const std::string& feature : call.players.featuresOf(owner)) {
          const auto kept = _kept.find({owner, feature});
          call.players.write(owner, feature, Document::parse(kept == _kept.end() ? "" : kept->second).json());
        }
      }
    });
  }
  std::map<std::pair<int, std::string>, std::string> _kept;

  // --- What he sees
  static std::string withoutClock(const std::string& text) {
    static const std::regex clock("[0-9]+ ?: ?[0-9][0-9]( ?: ?[0-9][0-9])?"), zeros("[0 :]+");
    std::smatch found;
    if (!std::regex_search(text, found, clock) || std::regex_match(found.str(), zeros)) return text;
    return found.prefix().str() + "clock" + found.suffix().str();
  }
  static void read(const Node* node, const std::string& button, Lines& lines) {
    if (!node->isVisible() || dynamic_cast<const UICurrency*>(node)) return;
    const std::string name = node->name().empty() ? button : node->name();
    if (dynamic_cast<const UIReddot*>(node)) lines.push_back("dot on " + button);
    if (!node->name().empty() && node->name() != "CText") lines.push_back("[" + name + "]");
    if (const auto* label = dynamic_cast<const TextView*>(node))
      lines.push_back(withoutClock(label->getString()));
    for (const Node* child : node->children()) read(child, name, lines);
  }
  static Lines stageButtons() {
    Lines lines;
    const HelloWorld* stage = HelloWorld::running();
    if (!stage) return {"no stage"};
    for (const StageButton& button : StageButton::all()) {
      const Node* node = stage->getMenuTopWidget(button.name);
      if (!node) node = stage->getMenu(button.name);
      if (node && node->isShown()) read(node, button.name, lines);
    }
    return lines;
  }
  Lines topScreen() {
    Lines lines;
    for (const Node* child : scene()->children()) {
      if (dynamic_cast<const DelegatePopup*>(child)) read(child, "", lines);
    }
    return lines;
  }
  void closeAll() {
    while (auto* popup = UtilsScene::findChild<DelegatePopup>()) {
      popup->removeFromParent();
    }
    pass(0.25f);
  }

  std::map<std::string, Lines> lookAround() {
    std::map<std::string, Lines> seen;
    const int64_t begin = Clock::seconds();
    seen["stage"] = stageButtons();
    for (auto* p : TimingPackageManager::getInstance()->getListInfoTimingPackageAll())
      if (p->isActivate() || p->isBtnActive())
        std::printf("PKG %d type %d act %d btn %d bought %d end %ld\n", p->getIdx(), (int)p->getType(),
                    p->isActivate(), p->isBtnActive(), p->isPurchase(), p->getEndTimer());
    for (const auto& way : ways) {
      std::string title;
      for (const std::string& name : way) {
        title += name + " ";
        Node* button = name.starts_with("t_ui") ? findText(ui::text(name)) : find(name);
        if (!button || !button->isShown()) continue;
        press(button);
        pass(0.75f);
      }
      pass(1);
      seen[title] = topScreen();
      Lines all;
      if (const Node* stage = HelloWorld::running()) read(stage, "", all);
      std::ranges::copy_if(all, std::back_inserter(seen[title]),
                           [](const std::string& line) { return line.starts_with("dot on"); });
      closeAll();
    }
    std::printf("Took %d s\n", static_cast<int>(Clock::seconds() - begin));
    return seen;
  }
};

TEST_F(NewDayTest, AGameThatRunsOnShowsWhatAFreshStartShows) {
  ownMuch();
  lookAround();
  const char* days = std::getenv("DAYS");
  for (int day = 0; day < (days ? std::atoi(days) : 2); ++day) {
    const int64_t midnight = Calendar(Clock::seconds()).nextDay();
    playOnUntil(midnight - 60);
    pass(63);
    PopupScreenLock::hide();
    pass(10);
    const Lines greeting = topScreen();
    enterFight();
    for (const auto& line : greeting)
      if (line.starts_with("[") == false && line.size() > 10) std::printf("Greeting: %s\n", line.c_str());
    closeAll();
    const int64_t now = Clock::seconds();
    keep();
    const auto running = lookAround();
    restore();
    setTime(now);
    launch();
    enterFight();
    pass(2);
    closeAll();
    setTime(now);
    const auto fresh = lookAround();
    std::printf("=== %s weekday %d day %d\n", UtilsDate::getTimeString(now, UtilsDate::DATE).c_str(),
                Calendar(now).weekday(), Calendar(now).day() % 28);
    for (const auto& [name, lines] : fresh) {
      Lines a = running.at(name), b = lines, gone, come;
      std::sort(a.begin(), a.end());
      std::sort(b.begin(), b.end());
      std::set_difference(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(gone));
      std::set_difference(b.begin(), b.end(), a.begin(), a.end(), std::back_inserter(come));
      if (gone.empty() && come.empty()) continue;
      std::printf("%s\n", name.c_str());
      for (const auto& line : gone) std::printf("  running: %s\n", line.c_str());
      for (const auto& line : come) std::printf("  fresh:   %s\n", line.c_str());
    }
  }
}

}  // namespace
