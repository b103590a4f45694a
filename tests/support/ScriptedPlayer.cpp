/*
 * Plays the game sensibly, turn by turn, through the buttons and labels on the screen. playUntil
 * and playFor repeat takeTurn, which clears away popups, looks after the mission, buys what the
 * finger or the mission points at, and otherwise waits or spends on growth. The mission at hand is
 * kept in _errand, and emptying it makes him open the mission again at the next turn. pass moves
 * the game on and counts the time in _played, by which the limits are measured. Once the test has
 * failed, the loops end and the touches by name do nothing, so the first failure is the one
 * reported.
 */
#include "tests/support/ScriptedPlayer.h"

#include <algorithm>

#include "engine/app/Jobs.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "engine/scroll/TableViewCell.h"
#include "engine/widgets/MenuItem.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/growth/UpgradeBtn.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/side/PopupTicket.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/timing/PopupTimingPackage.h"
#include "game/shop/ui/PopupPurchaseFirst.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupReviewMarket.h"

namespace {

// Long frames make the test quick; the fight loses little by them.
constexpr float frame = 0.25f;

// The button of a tab and the list that shows while it is open.
struct Tab {
  const char* name;
  const char* list;
};
constexpr Tab tabs[] = {
    {"QUEST", "QUEST_LIST"}, {"EQUIP", "WEAPON_LIST"}, {"PET", "PET_LIST"}, {"ARTIFACT", "ARTIFACT_LIST"}};

// What the labels on a node and below it say.
std::vector<std::string> textsOn(const Node* node) {
  // A label ends the search on its branch; labels below a label are not read.
  if (const auto* label = dynamic_cast<const TextView*>(node)) return {label->getString()};
  std::vector<std::string> texts;
  // Goes through the children in their order, so two readings of an unchanged row are equal. buy
  // relies on this to see whether a purchase did something.
  for (const Node* child : node->children()) {
    for (std::string& text : textsOn(child)) texts.push_back(std::move(text));
  }
  return texts;
}

// Searches depth first and returns the first match. The parent's own name is not compared.
Node* findBelow(const Node* parent, const std::string& name) {
  for (Node* child : parent->children()) {
    if (Node* found = child->name() == name ? child : findBelow(child, name)) return found;
  }
  return nullptr;
}

// Whether the goal calls the row by its name.
bool speaksOf(const std::string& goal, const Node* row) {
  const std::vector<std::string> texts = textsOn(row);
  return std::any_of(texts.begin(), texts.end(), [&](const std::string& text) {
    // Short labels such as "Lv." would turn up in goals of other rows, and an empty one is found
    // in any text; hence more than three bytes.
    return text.size() > 3 && goal.find(text) != std::string::npos;
  });
}

// 0 when the text doesn't have the word.
int numberAfter(const std::string& word, const std::string& text) {
  // Reads from the first place where the word stands, and stops at the first character that is no
  // digit: "Lv. " in "Lv. 25 sword" gives 25. An empty word reads the number at the start, so
  // "3/5" gives 3.
  const size_t start = text.find(word);
  return start == std::string::npos ? 0 : std::atoi(text.c_str() + start + word.size());
}

// A button that can be pressed is not yet one that buys: it must also wear the bright picture.
// Null, or a node that is no button, counts as not bright.
bool isBright(const Node* button) {
  constexpr int pictureTag = 1;
  const auto* item = dynamic_cast<const MenuItem*>(button);
  return item && item->isShown() && item->isEnabled() &&
         item->find<Sprite>(pictureTag)->picture() == ModelCell::UpgradeBtn::brightPicture;
}

// In world coordinates, as Input takes them.
Vec2 middleOf(const Node* node) {
  return node->toWorld(ui::middle(node));
}

// Null when there is no finger, or it points at something else.
const Node* rowWithFinger(const Node* finger) {
  return finger ? finger->ancestor<TableViewCell>() : nullptr;
}

// How far a row lies below the middle of its list.
float depthOf(const Node* row) {
  // World y grows upwards, so a row at 320 in a list with its middle at 500 has the depth 180.
  // Rows above the middle have a negative one.
  return middleOf(row->ancestor<ScrollView>()).y - middleOf(row).y;
}

// Asks for the whole row. In a list 600 high a row of 100 may lie up to 250 from the middle, and
// one more is allowed for rounding.
bool isInView(const Node* row) {
  return std::abs(depthOf(row)) <= (row->ancestor<ScrollView>()->height() - row->height()) / 2 + 1;
}

void collectButtons(const Node* parent, const std::string& beginning, std::vector<Node*>& buttons) {
  // Goes on below a button that doesn't fit, and below one that does. An empty beginning fits
  // every name.
  for (Node* child : parent->children()) {
    const auto* item = dynamic_cast<const MenuItem*>(child);
    if (item && item->name().starts_with(beginning) && item->isShown() && item->isEnabled())
      buttons.push_back(child);
    collectButtons(child, beginning, buttons);
  }
}

}  // namespace

void ScriptedPlayer::playUntil(const std::function<bool()>& isReached, const std::string& what, int minutes) {
  // The limit is time in the game, not on the clock. Too late, the failure is noted, one more turn
  // is taken, and HasFailure then ends the loop.
  for (const double end = _played + 60 * minutes; !isReached() && !HasFailure(); takeTurn()) {
    if (_played > end) ADD_FAILURE() << "He doesn't get to " << what << "; his mission: " << _errand.goal;
  }
}

void ScriptedPlayer::playFor(int minutes) {
  // The last turn is finished, so he may play a little longer than asked.
  for (const double end = _played + 60 * minutes; _played < end && !HasFailure();) takeTurn();
}

// A turn does one useful thing at most and otherwise lets time pass. The order is that of
// importance: a finished or new mission first, then the finger, then the mission's own row. Once
// the row has the level that the goal asks for, he buys nothing more for it and waits for the
// mission to be done.
void ScriptedPlayer::takeTurn() {
  answerInterruptions();
  // What answerInterruptions leaves open is a popup it doesn't know, and going on would press
  // buttons beneath it.
  if (const Node* popup = topPopup())
    FAIL() << "He hasn't asked for " << testing::PrintToString(textsOn(popup));
  if (lookAfterMission() || (!hasErrandsLevel() && (followFinger() || workOnMission()))) {
    _idleTurns = 0;
    return;
  }
  // He saves up for the mission for a while before he spends on anything else.
  constexpr int patience = 3;
  // The first idle turn waits 2 seconds and the second 4. On the third he tries to grow and, if
  // nothing can be bought, waits 6; from the fifth on a wait takes 10. Buying here doesn't reset
  // the count, as it doesn't bring the mission nearer.
  if (++_idleTurns % patience == 0 && grow()) return;
  pass(std::min(2.0f * static_cast<float>(_idleTurns), 10.0f));
}

// --- Popups, missions and the finger ------------------------------------------------------------

void ScriptedPlayer::answerInterruptions() {
  // Far more than ever come in a row, so reaching it means that the same popup stays.
  constexpr int mostPresses = 100;
  for (int presses = 0; !HasFailure(); ++presses) {
    // Looks again after each press, since closing one popup may uncover or open the next. It uses
    // press and not touch, because touch calls this method.
    DelegatePopup* popup = topPopup();
    if (dynamic_cast<PopupStory*>(popup)) {
      press("STORY_NEXT");
    } else if (dynamic_cast<PopupStoryDownload*>(popup)) {
      press(findText(ui::text("t_ui_yes")));
    } else if (dynamic_cast<PopupAdsInterstitial*>(popup) || dynamic_cast<PopupTicket*>(popup)) {
      pressBack();
    } else if (dynamic_cast<PopupReviewMarket*>(popup)) {
      pressText(ui::text("t_ui_review_market_msg_1"));
    } else if (dynamic_cast<PopupPurchaseFirst*>(popup) || dynamic_cast<PopupPurchaseGrowth*>(popup) ||
               dynamic_cast<PopupTimingPackage*>(popup) || dynamic_cast<PopupPurchaseBanner*>(popup)) {
      // Taken before the offer is closed. The seconds in the name keep several offers apart.
      picture("offer after " + std::to_string(secondsPlayed()) + " s");
      pressBack();
    } else if (!popup && find("HOT_DEAL")->parent()->find("UI_LAYOUT_HIDE") && !find(SaveWarning::nodeName)) {
      // Not while a save warning is up: that one is pressed first, in the branch below.
      press("HOT_DEAL");
    } else if (Node* warning = popup ? nullptr : find(SaveWarning::nodeName)) {
      press(warning);
    } else {
      return;
    }
    EXPECT_LT(presses, mostPresses) << "A popup doesn't close";
    pass(frame);
  }
}

// The state is read from the picture of the mission's frame, whose file name ends differently when
// the goal is met.
bool ScriptedPlayer::isMissionDone() const {
  return find("SPECIAL_MISSION")->find<NineSlice>(1)->picture().ends_with("_success.png");
}

// Returns true when it has done something, which ends the turn. An empty errand never equals the
// title on the screen, so it leads here to the shortcut.
bool ScriptedPlayer::lookAfterMission() {
  if (!isMissionDone() && text("QUEST_TITLE") == _errand.goal) return false;
  touch("SPECIAL_MISSION");
  if (find("MISSION_CLAIM")) {
    touch("MISSION_CLAIM");
    // Only after the reward has come does the popup show whether there is a mission to go to.
    waitUntil([] { return !PopupLoading::isShow(); }, "the mission's reward");
  }
  find("MISSION_GO") ? takeShortcut() : touch("CLOSE");
  return true;
}

void ScriptedPlayer::takeShortcut() {
  // Row, tab and level of the last mission must not live on in this one.
  _errand = {};
  _errand.goal = text("QUEST_TITLE");
  // Stays 0 when the goal names no level; hasErrandsLevel then says no, and he goes on buying.
  _errand.level = numberAfter("Lv. ", _errand.goal);
  touch("MISSION_GO");
  // The shortcut may open a popup instead of a list. Those missions are played here to their end,
  // or as far as he can, and need no row.
  if (PopupPrison::isOpen()) return playPrison();
  if (UtilsScene::findChild<PopupCostumeDefault>()) return buyErrandsCostume();
  if (UtilsScene::findChild<PopupRevive>()) {
    touch("CLOSE");
    return revive();
  }
  // The finger needs a second to get there.
  pass(1);
  if (const Node* row = rowWithFinger(find("FINGER")))
    EXPECT_TRUE(row->isShown() && isInView(row))
        << "The finger of \"" << _errand.goal << "\" is out of sight";
  for (const Tab& tab : tabs) {
    const auto* list = find<ScrollView>(tab.list);
    // The shortcut has opened the tab by itself, so the list that shows tells which one it is.
    if (!list->isShown()) continue;
    _errand.tab = tab.name;
    for (const Node* row : list->container()->children()) {
      // The loop runs on, so if the goal speaks of several rows, the last one counts.
      if (speaksOf(_errand.goal, row)) _errand.row = row->name();
    }
  }
}

// One run after the other, until the mission is done or his hearts are gone.
void ScriptedPlayer::playPrison() {
  pass(1);
  answerInterruptions();
  while (!isMissionDone() && numberAfter("", text("UI_TEXT_ENTER")) > 0 && !HasFailure()) {
    touchAndWait("ENTER_PRISON");
    touch("START_RUNS");
    // A run is over when its button is back and the spinner has gone. Each round passes one
    // second, so it may take 40.
    for (int seconds = 0; !find("ENTER_PRISON")->isShown() || PopupLoading::isShow(); ++seconds) {
      ASSERT_LT(seconds, 40) << "His run doesn't end";
      pass(1);
    }
    // The stage takes up to two seconds to notice that the goal is met.
    pass(2);
    answerInterruptions();
  }
  backToStage();
}

// The missions name only hats. Where they name none, any will do.
void ScriptedPlayer::buyErrandsCostume() {
  // "Own 3 hats" has a number after the word and gives an empty name, which stands for any
  // costume. Otherwise the whole goal is handed on.
  const std::string named = numberAfter("Own ", _errand.goal) > 0 ? "" : _errand.goal;
  touchAndWait("HEAD");
  while (!isMissionDone() && buyCostumeOnTab(named)) pass(3);
  backToStage();
}

bool ScriptedPlayer::hasErrandsLevel() const {
  // The row is looked up by name every time, as it may not be on the screen now.
  const Node* row = _errand.row.empty() ? nullptr : find(_errand.row);
  if (!row || _errand.level == 0) return false;
  const std::vector<std::string> texts = textsOn(row);
  return std::any_of(texts.begin(), texts.end(),
                     [this](const std::string& text) { return numberAfter("LV.", text) >= _errand.level; });
}

// False also when the row's button isn't bright, so that the turn can still go on with the
// mission's row. A row is noted only once something was bought in it.
bool ScriptedPlayer::followFinger() {
  const Node* row = rowWithFinger(find("FINGER"));
  if (!row || !row->isShown() || !buy(row->name())) return false;
  _rowsPointedAt.insert(row->name());
  return true;
}

bool ScriptedPlayer::workOnMission() {
  // For weapons the row found by the shortcut is passed over: buyWeapons works on the one he
  // carries and the next.
  if (_errand.tab == "EQUIP") return buyWeapons();
  if (_errand.row.empty()) return false;
  showTab(_errand.tab);
  return buy(_errand.row);
}

// --- Growing ------------------------------------------------------------------------------------

bool ScriptedPlayer::grow() {
  const bool hasBought = buyQuests();
  // Weapons stand first in the condition so that they get their turn even after a quest was
  // bought.
  return buyWeapons() || hasBought;
}

bool ScriptedPlayer::buyWeapons() {
  showTab("EQUIP");
  const auto buyLevel = [this] {
    const E_EQUIP weapon = UserInfo::getInstance()->getEquip(E_PLACE::NORMAL);
    // The level of the present weapon comes before the next weapon: with 12 in hand, WEAPON_12 and
    // then WEAPON_13. The weapon is read anew each time, since a purchase may change it.
    return buy("WEAPON_" + std::to_string(weapon)) || buy("WEAPON_" + std::to_string(weapon + 1));
  };
  const bool hasBought = buyLevel();
  while (hasBought && buyLevel()) continue;
  return hasBought;
}

// The newest quests pay best.
bool ScriptedPlayer::buyQuests() {
  showTab("QUEST");
  const auto buyLevel = [this] {
    const E_QUEST newest = UserInfo::getInstance()->getHighestQuest(E_PLACE::NORMAL);
    // The other way round than for weapons: a new quest comes before a further level of the
    // newest.
    return buy("QUEST_" + std::to_string(newest + 1)) || buy("QUEST_" + std::to_string(newest));
  };
  const bool hasBought = buyLevel();
  while (hasBought && buyLevel()) continue;
  return hasBought;
}

// Gives the four artifacts up to five levels in turn, so that the first doesn't swallow all the
// keys. It ends with a round in which none could be bought.
void ScriptedPlayer::spendKeys() {
  constexpr int levelsAtOnce = 5;
  showTab("ARTIFACT");
  touch("TAB_CHAINS");
  for (bool hasBought = true; hasBought;) {
    hasBought = false;
    for (const E_ARTIFACT artifact :
         {artifact::attack, artifact::criticalDamage, artifact::questGold, artifact::killGold}) {
      // A row takes a moment to notice that another one has used up the keys.
      pass(1);
      for (int level = 0; level < levelsAtOnce && buy("ARTIFACT_" + std::to_string(artifact)); ++level)
        hasBought = true;
    }
  }
}

void ScriptedPlayer::revive() {
  // The fight of the old life still runs just after YES. Only when the old scene is gone does
  // isInFight speak of the new one, hence this watch on its life.
  const std::weak_ptr<const void> life = scene()->life();
  touch("ITEM_REVIVE");
  touch("REVIVE_0");
  touch("YES");
  if (!HasFailure()) waitUntil([&] { return life.expired() && isInFight(); }, "the next life");
  _errand = {};
}

// The errand is emptied because the screen, the finger and perhaps the mission are new after the
// return.
void ScriptedPlayer::takeABreak(int hours) {
  if (HasFailure()) return;
  _hoursAway += hours;
  stayAway(hours * 60 * 60);
  playAgain();
  _errand = {};
  takeNewPets();
}

// A pet whose floor the hero has passed alone waits in its row.
void ScriptedPlayer::takeNewPets() {
  showTab("PET");
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    // A pet that isn't to be had yet has no bright button, and buy passes it over without a
    // failure.
    if (!UserInfo::getInstance()->getPet(E_PLACE::NORMAL, pet)) buy("PET_" + std::to_string(pet));
  }
}

// --- Hands and eyes -----------------------------------------------------------------------------

DelegatePopup* ScriptedPlayer::topPopup() {
  DelegatePopup* top = nullptr;
  for (Node* child : Scenes::running()->children()) {
    auto* popup = dynamic_cast<DelegatePopup*>(child);
    // Of popups at the same height the later child wins, as it is drawn above the earlier.
    if (popup && (!top || popup->z() >= top->z())) top = popup;
  }
  return top;
}

// Buttons of the stage or of a covered popup don't count, and without a popup there are none.
std::vector<Node*> ScriptedPlayer::buttonsCalled(const std::string& beginning) {
  std::vector<Node*> buttons;
  if (const Node* popup = topPopup()) collectButtons(popup, beginning, buttons);
  return buttons;
}

// With a goal the row's text decides, without one the caption of the button. It looks from the
// present position downwards and gives null at the end of the list.
Node* ScriptedPlayer::scrollToButton(const std::string& beginning, const std::string& caption,
                                     const std::string& goal) {
  while (!buttonsCalled(beginning).empty()) {
    for (Node* button : buttonsCalled(beginning)) {
      const std::vector<std::string> texts = textsOn(button);
      const bool hasCaption = std::find(texts.begin(), texts.end(), caption) != texts.end();
      if (goal.empty() ? hasCaption : speaksOf(goal, button->ancestor<TableViewCell>())) return button;
    }
    // The buttons are collected anew after each roll, since the rows on the screen change with it.
    const ScrollView* list = buttonsCalled(beginning).front()->ancestor<ScrollView>();
    const float before = list->offset().y;
    // Half a list at a time, so that no row slips past between two looks. An offset that doesn't
    // change means the end.
    Input::roll(middleOf(list), list->height() / 2);
    if (list->offset().y == before) break;
  }
  return nullptr;
}

// Passes whole frames, so 0.6 seconds become three frames, or 0.75. Waiting for the jobs first
// keeps the work of other threads from depending on the speed of the machine.
void ScriptedPlayer::pass(float seconds) {
  for (float passed = 0; passed < seconds; passed += frame) {
    Jobs::wait();
    step(frame);
    _played += frame;
  }
}

void ScriptedPlayer::touch(Node* button) {
  // A letter that flies by would take the touch.
  while (find("RANDOM_BOX") && find("RANDOM_BOX")->covers(middleOf(button))) pass(frame);
  // A popup may have opened while the letter passed, and would take the touch as well.
  answerInterruptions();
  press(button);
  pass(frame);
}

void ScriptedPlayer::touch(const std::string& name) {
  // A failed ASSERT leaves only its own method, and the caller goes on to its next touch. This
  // check makes that one do nothing.
  if (HasFailure()) return;
  Node* button = find(name);
  ASSERT_TRUE(button && button->isShown()) << "He sees no " << name;
  touch(button);
}

void ScriptedPlayer::touchAndWait(Node* button) {
  if (HasFailure()) return;
  ASSERT_TRUE(button && button->isShown())
      << "He misses a button in " << testing::PrintToString(textsOn(scene()));
  if (button->ancestor<ScrollView>()) scrollTo(button);
  touch(button);
  // At a quarter of a second per frame this is 15 seconds of the game.
  constexpr int mostFrames = 60;
  for (int frames = 0; PopupLoading::isShow() || scene()->find(PopupToastItems::toastTag); ++frames) {
    ASSERT_LT(frames, mostFrames) << "A spinner or a toast doesn't go";
    pass(frame);
  }
}

void ScriptedPlayer::touchAndWait(const std::string& name) {
  // The other overload knows no name to report; the trace adds it to its failures.
  SCOPED_TRACE(name);
  touchAndWait(find(name));
}

void ScriptedPlayer::backToStage() {
  constexpr int mostPopups = 5;
  for (int closed = 0; topPopup() && !HasFailure(); ++closed) {
    ASSERT_LT(closed, mostPopups) << "The back key doesn't close "
                                  << testing::PrintToString(textsOn(topPopup()));
    pressBack();
    pass(frame);
    // Closing a popup may bring up an offer or a story that the back key alone would not be right
    // for.
    answerInterruptions();
  }
}

// Touches the tab only when its list isn't showing already.
void ScriptedPlayer::showTab(const std::string& name) {
  for (const Tab& tab : tabs) {
    if (tab.name == name && !find(tab.list)->isShown()) touch(name);
  }
}

void ScriptedPlayer::scrollTo(Node* row) {
  if (isInView(row)) return;
  // A popup on top would take the wheel instead of the list.
  answerInterruptions();
  // Rolling by the depth brings the row to the middle. Near the ends the list stops earlier, so
  // only being in view is checked.
  Input::roll(middleOf(row->ancestor<ScrollView>()), depthOf(row));
  EXPECT_TRUE(isInView(row)) << "The wheel doesn't bring him to " << row->name();
  pass(frame);
}

// True when he has pressed the button. A missing row or a dim button is no failure, just false,
// and the loops that buy end on it.
bool ScriptedPlayer::buy(const std::string& name) {
  Node* row = find(name);
  if (!row || HasFailure()) return false;
  scrollTo(row);
  Node* button = findBelow(row, "UPGRADE");
  if (!isBright(button)) return false;

  // The row's labels, such as its level or price, have to differ after a purchase; a bright button
  // that leaves them alike fails the test.
  const std::vector<std::string> before = textsOn(row);
  touch(button);
  // Gems are only spent after a question.
  answerInterruptions();
  if (Node* yes = findText(ui::text("t_ui_yes"))) touch(yes);
  EXPECT_NE(textsOn(row), before) << "The bright button of " << name << " buys nothing";
  return true;
}
