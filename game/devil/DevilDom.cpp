/*
 * Sets up the stage of the devil world and keeps its rows and hero in step with the buffs that
 * run. init prepares the stage and notes the running buffs, then startScene builds the parts, of
 * which the later ones need the earlier. From then on the timer, a bought buff or a video can lead
 * to reDrawAfterBuff, which draws all that depends on buffs and notes them again.
 */
#include "game/devil/DevilDom.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Label.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/devil/CostumeCoins.h"
#include "game/devil/DevilLists.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/social/friends/FriendManager.h"
#include "game/stage/tabs/TabBar.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UIBuff.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/hud/UISettingMenu.h"

namespace {

// The height of the fight, without what a notch takes from the screen.
constexpr float fightHeight = 427;

constexpr std::initializer_list<E_BUFF_TYPE> devilBuffs = {buff::devilAttack, buff::devilGold,
                                                           buff::devilSpeed, buff::devilAttackSpeed};

// The newest scene takes this over in its constructor, so it is set even before init has run.
DevilDom* living = nullptr;

// Keeps the order of devilBuffs, so two results can be compared directly. A buff with less than
// one second left counts as over.
std::vector<E_BUFF_TYPE> runningBuffs() {
  std::vector<E_BUFF_TYPE> running = devilBuffs;
  std::erase_if(running, [](E_BUFF_TYPE kind) { return UserInfo::getInstance()->getBuffTime(kind) < 1; });
  return running;
}

}  // namespace

DevilDom* DevilDom::create() {
  return make<DevilDom>();
}

DevilDom::DevilDom() {
  living = this;
}

DevilDom::~DevilDom() {
  // After a revival the old stage ends when the new one has begun.
  if (living == this) living = nullptr;
}

DevilDom* DevilDom::getInstance() {
  return living;
}

bool DevilDom::init() {
  if (!initStage(place, fightHeight)) return false;
  // Noted before the scene is built, which draws with these buffs. Otherwise the first tick of the
  // timer would take a running buff for a new one and draw everything again.
  _drawnBuffs = runningBuffs();
  startScene();
  StoryManager::getInstance()->showStory(story::devilDomain);
  playMusic();
  TimingPackageManager::getInstance()->setArrangementInfo();
  RefreshManager::getInstance()->addUI(E_REFRESH::BUFF_BUY_DEVIL, this);
  return true;
}

void DevilDom::onEnterTransitionDidFinish() {
  StageScene::onEnterTransitionDidFinish();
  costumeCoins::refresh(this);
}

void DevilDom::startScene() {
  createMap();
  initUI();
  initBottomUI();
  drawFloor();
  createHero();

  // The lists fill the space between two rows of tabs and the fight. With tabs 80 high and the
  // fight starting at 800, they begin at 160 and are 640 high. The tabs must exist by now.
  const float listsBottom = 2 * _tabs->tabHeight();
  _lists =
      ui::put(this, DevilLists::create(this, {width(), battleOrigin().y - listsBottom}), {0, listsBottom});
  // Needs the lists, as it shows one of them; the quests resumed next need them too.
  setGameState(QUEST);
  drawQuestTime();
  startDungeon();
  if (FriendManager::getInstance()->isInvitePending()) FriendManager::getInstance()->requestFriendIdx();
}

// All that lies over the fight.
void DevilDom::initUI() {
  Node* top = ui::put(this, ui::group(battleSize()), battleOrigin());
  top->setZ(BUTTONS_Z);
  auto* currencies = UICurrency::create(
      {E_ITEMS::DEVIL_GOLD, E_ITEMS::DEVIL_KEY, E_ITEMS::COSTUME_COIN, E_ITEMS::POINT, E_ITEMS::GEM});
  currencies->setOpacity(200);
  ui::put(top, currencies, {width() / 2, top->height()}, {0.5f, 1});
  // The lower edge of the currencies, less a gap of 6. Labels, buffs and menu all hang from it, so
  // the currencies must be placed first.
  const float below = currencies->boundingBox().y - 6;

  const auto addLine = [&](const char* name, const ui::Look& look, float y) {
    CText* line = ui::put(top, ui::outlinedLabel("", look), {width() / 2, y}, {0.5f, 1});
    line->setName(name);
    return line;
  };
  _revivalLabel = addLine("UI_TEXT_REVIVE", {.size = 24}, below + 4);
  _floorLabel = addLine("UI_TEXT_FLOOR", {.size = 22, .color = ui::gold}, below - 26);

  UIBuff* buffs = UIBuff::create(devilBuffs);
  ui::put(top, buffs, {6, below}, {0, 1})->setName("BUFF_DETAIL");
  Node* menu = ui::button("Assets/ui_common/btn_menu.png", [this](Ref* sender) { onButtonTouched(sender); });
  // onButtonTouched goes by the sender's name, so a new name here needs the same change there.
  ui::put(ui::addMenu(top), menu, {width() - 6, below}, {1, 1})->setName("MENU");
  addCheckedReddot(menu, {menu->width() - 5, menu->height() - 5}, {0.5f, 0.5f}, 2, UISettingMenu::hasNews);
  showSaveWarning();
}

// --- Quests and buffs ---------------------------------------------------------------------------

void DevilDom::drawQuestTime() {
  run(action::call([this] { _lists->resumeQuests(); }));
}

void DevilDom::scheduleTimer(float) {
  // Counted down first, so that a buff that ends with this tick is already missing from the
  // comparison below.
  countDownBuffs(devilBuffs);
  // Videos and gifts bring buffs without telling anybody.
  if (runningBuffs() != _drawnBuffs) reDrawAfterBuff();
}

void DevilDom::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::BUFF_BUY_DEVIL) reDrawAfterBuff();
}

void DevilDom::reDrawAfterBuff() {
  // Without this the timer would find a difference at each tick and draw everything again and
  // again.
  _drawnBuffs = runningBuffs();
  _lists->reDrawQuest();
  _lists->reDrawEquip();
  drawEquip();
}

void DevilDom::showReceiveAdsPopup(E_SHOP_ADS slot) {
  constexpr E_SHOP_ADS ofGems = 5, ofGold = 6, ofBuff = 7;
  constexpr int gems = 200, buffSeconds = 1800, waitSeconds = 3600;
  constexpr int firstBuffItem = 28, lastBuffItem = 31;
  ItemsManager* items = ItemsManager::getInstance();
  if (slot == ofGems) {
    items->setReward(E_ITEMS::GEM, 0, gems, true);
  } else if (slot == ofGold) {
    // Forty times the income plus 3: an income of 50 gives 2120, and one of 0 still gives 120. The
    // numbers are strings because gold can outgrow the built-in types.
    const std::string gold = TovUtils::bigMulNum(TovUtils::bigAddNum(_lists->questIncome(), "3"), "40");
    items->setReward(E_ITEMS::DEVIL_GOLD, 0, gold, true);
  } else if (slot == ofBuff) {
    items->setReward(static_cast<E_ITEMS>(Random::between(firstBuffItem, lastBuffItem)), 0, buffSeconds,
                     true);
    // Shows the buff at once instead of with the next tick of the timer.
    reDrawAfterBuff();
  } else {
    // An unknown slot earns nothing and must not start to wait either.
    return;
  }
  UserInfo::getInstance()->setAdsTime(slot, waitSeconds, true);
}
