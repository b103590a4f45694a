// The main stage on the real package, for a player who owns everything, without a server.
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "bench/Recorder.h"
#include "bench/RichPlayer.h"
#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/device/Devices.h"
#include "engine/files/Files.h"
#include "engine/nodes/Scene.h"
#include "engine/widgets/MenuItem.h"
#include "game/core/Settings.h"
#include "game/core/TextManager.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/stats/PopupStat.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/DesktopActivity.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/idle/PopupTimeTravel.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/story/InfoStory.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr float frame = 1 / 60.0f;

// Puts the real tables in place of the small ones that RichPlayer wrote, and leaves the player's
// levels as they are. The folders come first, as everything after them reads files, and the tables
// come before the managers and formulas that are loaded from them.
void loadPackage() {
  const auto package = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../package";
  Files::setFolders(package.string(), std::string(Files::writableFolder()));
  // Removed and made anew, so that data left by an earlier run can't take part.
  std::filesystem::remove_all(Files::writableFolder() + "Download");
  Files::makeFolder("Download/Data");
  DesktopActivity::provide();
  Settings::load();
  TovRemoteConfig::LoadRemoteConfigData("remote_config_data.txt");
  TableManager::getInstance()->setLoad();
  TextManager::getInstance()->textInit();
  TextManager::getInstance()->talkInit();
  ParameterManager::getInstance()->setLoad();
  ItemsManager::getInstance()->setLoad();
  CostumeManager::getInstance()->setLoad();
  SpecialMissionManager::getInstance()->setLoadMission();
  GameData::getInstance()->loadArtifactData();
  GameData::getInstance()->loadEquipWeaponData();
}

// Ends the tutorial and marks every story as open, so that neither comes up during the measured
// play. The stories have to be loaded by then.
void skipTutorialAndStories() {
  SpecialMissionManager::getInstance()->setSpecialMissionClear(98, true);
  TutorialManager::getInstance()->endTutorial();
  TutorialManager::getInstance()->saveTutorialProgress();
  StoryManager* stories = StoryManager::getInstance();
  for (const InfoStory* story : stories->getStoryAll()) stories->setStoryOpen(story->getIdx(), true);
}

void play(float seconds, float step = frame) {
  for (int steps = static_cast<int>(seconds / step); steps > 0; --steps) Engine::step(step);
}

// Counts the node itself too, so one without children gives 1.
int countNodes(const Node* node) {
  int count = 1;
  for (const Node* child : node->children()) count += countNodes(child);
  return count;
}

// Looks at the node's own children first, then goes down into each in turn. Gives null when no
// node below has the name.
Node* findBelow(const Node* node, const std::string& name) {
  if (Node* found = node->find(name)) return found;
  for (const Node* child : node->children()) {
    if (Node* found = findBelow(child, name)) return found;
  }
  return nullptr;
}

// The first number in the file is the whole size and the second the resident part, both in pages,
// so the second read overwrites the first. With pages of 4,096 bytes, 50,000 of them give 204.8.
double residentMegabytes() {
  double pages = 0;
  std::ifstream("/proc/self/statm") >> pages >> pages;
  return pages * static_cast<double>(getpagesize()) / 1e6;
}

class Stage : public RichPlayer {
 public:
  using RichPlayer::SetUp;
  using RichPlayer::TearDown;
  // The order matters: RichPlayer starts the engine and fills the player, the package replaces the
  // tables, and the stage is built last from both. The second of play lets the new scene settle
  // before anything is measured.
  void SetUp(benchmark::State& state) override {
    RichPlayer::SetUp(state);
    // Holds for this run only, since TearDown resets it.
    Clock::set(Clock::milliseconds());
    View::setDesignSize({750, 1334});
    loadPackage();
    skipTutorialAndStories();
    // Set after RichPlayer has given its own level, and before the stage is built.
    UserInfo::getInstance()->setArtifactLevel(normal, artifact::attackSpeed, 10, false);
    UtilsScene::sceneReplace(UtilsScene::STAGE);
    play(1);
  }
  void TearDown(benchmark::State& state) override {
    RichPlayer::TearDown(state);
    // Comes last, so that the engine and the singletons end with the clock they ran on.
    Clock::reset();
  }

 protected:
  // It holds the pictures and is handed all that is to be drawn, but fills no pixels.
  std::unique_ptr<ScreenDevice> makeScreen() const override {
    auto screen = std::make_unique<Recorder>(devices::picture({750, 1334}));
    // Switched off before the engine gets the screen, so not even the frames of the set-up are
    // drawn.
    screen->draws = false;
    return screen;
  }
  // Can be used only once the stage has been made, as the pointer is not checked.
  static HelloWorld& stage() { return *HelloWorld::getInstance(); }
  // The first argument of the benchmark is the state that opens the list.
  static void show(const benchmark::State& state) {
    stage().setGameStateToInt(static_cast<int>(state.range(0)));
  }
};

// Shared by Frame and SwitchTab, so that both measure the same four lists.
const std::vector<int64_t> lists = {HelloWorld::QUEST, HelloWorld::EQUIP, HelloWorld::ARTIFACT,
                                    HelloWorld::PET};

// Four minutes of play, which is less than it takes the screen to lock itself.
BENCHMARK_DEFINE_F(Stage, Frame)(benchmark::State& state) {
  show(state);
  // Kept from before the loop, so that the counter shows only the floors climbed in it.
  const int floor = UserInfo::getInstance()->getFloor(normal);
  for (auto _ : state) Engine::step(frame);
  state.counters["floors"] = UserInfo::getInstance()->getFloor(normal) - floor;
  state.counters["attack_seconds"] = UserInfo::getInstance()->getAttackSpeed(normal);
}
// The number of frames is fixed at 14,400, or 240 seconds of play, so the floors of different runs
// can be compared.
BENCHMARK_REGISTER_F(Stage, Frame)
    ->ArgName("list")
    ->ArgsProduct({lists})
    ->Iterations(4 * 60 * 60)
    ->Unit(benchmark::kMicrosecond);

// From the first level the player can pay for every other one, which the last step offers at once.
BENCHMARK_DEFINE_F(Stage, FrameWithQuestsForSale)(benchmark::State& state) {
  for (E_QUEST quest = 1; quest <= 25; ++quest)
    UserInfo::getInstance()->setQuestLevel(normal, quest, 1, false);
  // The set-up has already built a stage for quests of level 1,000. It is built again, so that its
  // rows start from the new levels.
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  play(1);
  stage().setGameStateToInt(HelloWorld::QUEST);
  const std::string step = "QUEST_STEP_" + std::to_string(state.range(0));
  // Looked up only after the list is shown, because the button has to exist. The cast throws if
  // the node is not a menu item.
  dynamic_cast<MenuItem&>(*findBelow(Scenes::running(), step)).activate();
  for (auto _ : state) Engine::step(frame);
}
// Steps 1 to 4, each for 3,600 frames, or a minute of play.
BENCHMARK_REGISTER_F(Stage, FrameWithQuestsForSale)
    ->ArgName("step")
    ->DenseRange(1, 4)
    ->Iterations(60 * 60)
    ->Unit(benchmark::kMicrosecond);

// Both fights: most of a run in the small window, from its start and from deep in hell.
BENCHMARK_DEFINE_F(Stage, FrameWithPrison)(benchmark::State& state) {
  PrisonManager* prison = PrisonManager::getInstance();
  prison->setPrisonType(static_cast<PrisonManager::PrisonType>(state.range(0)));
  // Asked after the type is set, since that decides whether it is hell.
  const int kills = prison->isHell() ? 7000 : 1;
  prison->setDungeonKill(kills);
  // The popup is made and made small before the battle is looked for, as the layer has to be in
  // the scene by then. The kills are set before both, so that the battle starts from them.
  PopupPrison::create()->onMinimize();
  UtilsScene::findChild<LayerPrisonBattle>()->onBattleStart();
  for (auto _ : state) Engine::step(frame);
  // Only the kills of this run, without the 7,000 or the 1 that it started from.
  state.counters["kills"] = prison->getDungeonKill() - kills;
}
// The types are taken as a range of numbers, from the default one to fire. Each runs for 1,740
// frames, or 29 seconds.
BENCHMARK_REGISTER_F(Stage, FrameWithPrison)
    ->ArgName("prison")
    ->DenseRange(PrisonManager::DEFAULT, PrisonManager::FIRE)
    ->Iterations(29 * 60)
    ->Unit(benchmark::kMicrosecond);

// There and back, with the frame that follows each switch.
BENCHMARK_DEFINE_F(Stage, SwitchTab)(benchmark::State& state) {
  // One iteration is two switches and two frames. Going back to the dungeon makes the next show a
  // real switch and not a repeat.
  for (auto _ : state) {
    show(state);
    Engine::step(frame);
    stage().setGameState(HelloWorld::DUNGEON_INPUT);
    Engine::step(frame);
  }
}
BENCHMARK_REGISTER_F(Stage, SwitchTab)
    ->ArgName("list")
    ->ArgsProduct({lists})
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);

BENCHMARK_DEFINE_F(Stage, OpenPopup)(benchmark::State& state) {
  // Plain function pointers are enough here. The last popup needs an argument, so a lambda without
  // captures wraps it, which converts to the same pointer type.
  const std::pair<const char*, void (*)()> popups[] = {{"menu", showPopup<MenuPopup>},
                                                       {"revive", showPopup<PopupRevive>},
                                                       {"time jump", showPopup<PopupTimeTravel>},
                                                       {"stats", [] { showPopup<PopupStat>(normal); }}};
  const auto& [name, open] = popups[state.range(0)];
  state.SetLabel(name);
  // The time covers opening, one frame and closing. Closing also keeps popups from piling up over
  // the iterations.
  for (auto _ : state) {
    open();
    Engine::step(frame);
    BaseGameScene::hidePopupAll();
  }
}
// The range has to match the four entries of the table, as the index is not checked.
BENCHMARK_REGISTER_F(Stage, OpenPopup)->DenseRange(0, 3)->Iterations(100)->Unit(benchmark::kMillisecond);

// A day with a revival every two hours, at ten frames a second. The counts are taken just before revivals.
BENCHMARK_DEFINE_F(Stage, ADayOfPlay)(benchmark::State& state) {
  for (auto _ : state) {
    // Twelve rounds of two hours. Counts are taken after 8, 16 and 24 hours, under names such as
    // "h08_floor".
    for (int hour = 2; hour <= 24; hour += 2) {
      play(2 * 60 * 60, 0.1f);
      // Popups are closed before counting, so that those opened by chance don't show up as growth
      // in nodes or objects.
      BaseGameScene::hidePopupAll();
      if (hour % 8 == 0) {
        const std::string name = text::format("h%02d_", hour);
        state.counters[name + "floor"] = UserInfo::getInstance()->getFloor(normal);
        state.counters[name + "nodes"] = countNodes(Scenes::running());
        // Compared between the three times, this and the memory show whether a long game keeps
        // more and more.
        state.counters[name + "objects"] = Ref::liveCount();
        state.counters[name + "MB"] = residentMegabytes();
      }
      // Comes after the counts, so they show the stage at its fullest, just before the revival.
      stage().callbackRevive(revive::PLAIN, false, false);
    }
  }
}
// One iteration is already a whole day of 864,000 frames.
BENCHMARK_REGISTER_F(Stage, ADayOfPlay)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
