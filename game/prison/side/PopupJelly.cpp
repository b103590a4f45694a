/*
 * Fills a popup whose scene, content area and button row are drawn separately from the state that
 * PrisonManager holds. init lays out the fixed nodes and draws them once from what is known
 * already; onEnter then has the server asked through requestInfo, and its answer leads to
 * drawInfo, drawContent and drawButtons again. The last two empty their node and build it anew, so
 * no pointer to a row or button may be kept across a redraw. The clock on the reward button also
 * depends on _infoTime, which has to be set before the buttons are drawn.
 */
#include "game/prison/side/PopupJelly.h"

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "engine/widgets/Widget.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/PrisonRules.h"
#include "game/shell/start/NewDay.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr Size rowSize{710, 120}, buttonSize{214, 110};
// Rows are 120 high, so this pitch leaves a gap of 5 between them.
constexpr float rowPitch = 125;
constexpr const char* rowPicture = "Assets/ui_common/list_bg_s_3_1.png";
constexpr const char* heartIcon = "Assets/ui/prison/icon_freepass.png";
// Holds something once the player has asked what the gummy does.
constexpr const char* gummySeenKey = "k_fj";

std::string minutesAndSeconds(int64_t seconds) {
  return UtilsDate::getTimeString(seconds, UtilsDate::DURATION_MINUTES);
}

// The anchor is the middle of the left edge, so texts of different lengths or sizes on one height
// start at the same x and stay centred on that height.
CText* addLine(Node* row, const std::string& text, const ui::Look& look, Vec2 left) {
  return ui::put(row, ui::label(text, look), left, {0, 0.5f});
}

}  // namespace

bool PopupJelly::init() {
  if (!initScene(ui::text("t_ui_prison_jelly_name"))) return false;
  _gummy = addEmblem("Assets/ui/prison/jelly/icon_gummy.png");
  _gummy->onClick([this](Ref*) { onClickGummy(); });
  // The dot is added only while nothing is stored under the key; onClickGummy stores a value and
  // takes the dot away.
  if (Store::text(gummySeenKey).empty())
    addReddot(_gummy, {_gummy->width(), _gummy->height() + 10}, {1, 1}, true);

  // The anchor is the top middle. The group is 3 * 125 = 375 high and hangs from 528 - 8 = 520, so
  // it ends at 145. The buttons are 110 high around y = 80 and reach up to 135, which leaves 10
  // between the two areas.
  _content = ui::put(_frame, ui::group({rowSize.width, 3 * rowPitch}), {frameSize.width / 2, sceneBottom - 8},
                     {0.5f, 1});
  _buttons = ui::put(_frame, Node::create(), {frameSize.width / 2, 25 + buttonSize.height / 2});
  // These three need _gummy, _content and _buttons, so they come after the layout. They show the
  // stored state until the answer to requestInfo arrives.
  drawInfo();
  drawContent();
  drawButtons();
  return true;
}

void PopupJelly::onEnter() {
  PopupPrisonScene::onEnter();
  NewDay::ask(this, [this] { requestInfo(); });
  StoryManager::getInstance()->showStory(story::jelly);
}

// The picture follows the gummy and the speech follows the jelly; the two flags are read
// independently of each other.
void PopupJelly::drawInfo() {
  const PrisonManager* prison = PrisonManager::getInstance();
  drawScene(
      prison->isGummy() ? "Assets/ui/prison/prison_bg_jelly_2.png" : "Assets/ui/prison/prison_bg_jelly_1.png",
      ui::text(prison->isJelly() ? "t_ui_prison_jelly_contents" : "t_ui_prison_jelly_msg7"));
  _gummy->setVisible(prison->isGummy());
}

void PopupJelly::onClickGummy() {
  PopupToast::show(ui::text("t_ui_prison_gumi_info_toast"));
  Store::setText(gummySeenKey, "1");
  _gummy->remove(UIReddot::nodeName);
}

// --- The offer and the skills -------------------------------------------------------------------

void PopupJelly::drawContent() {
  // This runs again after each successful requestInfo, so the old rows have to go first or the new
  // ones would be laid over them.
  _content->removeAll();
  if (!PrisonManager::getInstance()->isJelly()) return uiContentBuy();
  // Rows hang from their top left corner: skill 0 at 375, skill 1 at 250, skill 2 at 125. The
  // height of _content has room for three, so another skill needs a taller group in init.
  for (E_JELLY skill = 0; skill < jellyRules::SKILL_COUNT; ++skill)
    ui::put(_content, skillRow(skill), {0, _content->height() - rowPitch * skill}, {0, 1});
}

void PopupJelly::uiContentBuy() {
  Node* panel =
      ui::put(_content, NineSlice::create(rowPicture, {}, {rowSize.width, 300}), ui::middle(_content));
  ui::put(panel, Sprite::create("Assets/icon/icon_jelly58.png"), {60, 252});
  addLine(panel, ui::text("t_ui_prison_jelly_msg8"), {.size = 28, .color = ui::gold}, {104, 252});
  addLine(panel, ui::text("t_ui_prison_jelly_msg10"),
          {.size = 28, .box = {650, 200}, .horizontal = Align::start}, {30, 115});
}

Node* PopupJelly::skillRow(E_JELLY skill) {
  constexpr float left = 110;
  const GameData* data = GameData::getInstance();
  const int level = levelOf(skill), highest = data->GetJellyMaxLevel(skill);
  Node* row = NineSlice::create(rowPicture, {}, rowSize);
  // The text ends at 690 in a row without a button. With one, its width is taken off as well, so
  // that the explanation doesn't run beneath it.
  float right = rowSize.width - 20;
  // At the highest level there is no button. This also keeps upgradeButton from asking GameData
  // for the price and the effect of a level beyond the last.
  if (level < highest) {
    Node* button =
        ui::put(ui::addMenu(row), upgradeButton(skill), {rowSize.width, rowSize.height / 2}, {1, 0.5f});
    right -= button->width();
  }

  ui::put(row, ui::pixelArt(data->GetJellyIcon(skill), 1.5f), {left / 2, rowSize.height / 2});
  const Node* name = addLine(row, data->GetJellyName(skill), {.size = 27, .color = ui::gold}, {left, 92});
  const std::string levels = level < highest ? TovUtils::format("LV.%d(MAX%d)", level, highest)
                                             : TovUtils::format("LV.%d(MAX)", level);
  // The level follows the name at a distance of 14, so its place depends on the finished width of
  // the name label.
  addLine(row, levels, {.size = 20}, {left + name->width() + 14, 90});
  addLine(row, data->GetJellyExplain(skill),
          {.size = 20, .box = {right - left, 30}, .horizontal = Align::start}, {left, 57});

  // The gummy adds to the DOUBLE skill alone. Its bonus is shown behind the skill's own effect and
  // isn't part of what GetJellyEffect returns.
  const bool isHelped = skill == jellyRules::DOUBLE && PrisonManager::getInstance()->isGummy();
  std::string effect = ui::text(data->GetJellyOptionKey(skill), data->GetJellyEffect(skill, level));
  // The doubled percent sign prints as one: a gummyChance of 10 would give "{#ff78a8:(+10%)}".
  if (isHelped) effect += TovUtils::format("{#ff78a8:(+%d%%)}", jellyRules::gummyChance);
  const Node* line = addLine(row, effect, {.size = 20}, {left, 27});
  // The icon stands behind the whole line, bonus included, so the line has to be complete before
  // its width is read.
  if (isHelped)
    ui::put(row, Sprite::create("Assets/icon/icon_gummy58.png"), {left + line->width() + 20, 27})
        ->setScale(0.5f);
  return row;
}

// The button keeps its click handler when the player can't pay and only changes its picture;
// askToPay then shows him the currency instead of the question. Call this only below the highest
// level, as it reads the effect of level + 1.
Node* PopupJelly::upgradeButton(E_JELLY skill) {
  const GameData* data = GameData::getInstance();
  const int level = levelOf(skill), price = data->GetJellyUpgrade(skill, level);
  const E_ITEMS currency = jellyRules::currency(skill);
  Node* button = ui::button(canPay(currency, price) ? "Assets/ui_common/btn_weaponkeep_2.png"
                                                    : "Assets/ui_common/btn_weaponkeep_off.png",
                            [this, skill](Ref*) { onClickItemBuy(skill); });
  button->setName("SKILL_" + std::to_string(skill));

  // What the next level changes. A rise from 5 to 7 reads "+2"; a fall from 300 to 290 reads
  // "-10", as std::to_string brings the minus itself and only the plus has to be added.
  const int change = data->GetJellyEffect(skill, level + 1) - data->GetJellyEffect(skill, level);
  ui::put(button, ui::label((change > 0 ? "+" : "") + std::to_string(change), {.size = 28}),
          ui::middle(button) + Vec2(0, 24));
  const char* icon =
      currency == E_ITEMS::MATERIAL ? "Assets/icon/evilcrystal.png" : "Assets/icon/icon_coin_2.png";
  ui::put(button, ui::amount(icon, TovUtils::format("x %d", price), {.color = ui::yellow, .maxWidth = 130}),
          ui::middle(button) - Vec2(0, 18));
  return button;
}

// --- The buttons --------------------------------------------------------------------------------

void PopupJelly::drawButtons() {
  // The whole menu is replaced, because hiring the jelly swaps the buy button for the reward
  // button.
  _buttons->removeAll();
  TovNode::TovMenu* menu = ui::addMenu(_buttons);
  menu->add(adsButton());
  menu->add(PrisonManager::getInstance()->isJelly() ? rewardButton() : buyButton());
  // Aligning comes last, since it has to place both buttons.
  menu->alignInRow(10);
}

// Without an offer the button looks switched off but still takes clicks; onClickAds turns them
// away by the same isAds test.
Node* PopupJelly::adsButton() {
  const bool isOffered = PrisonManager::getInstance()->isAds();
  Node* button =
      ui::wideButton(isOffered ? "Assets/ui_common/btn_1_7_on.png" : "Assets/ui_common/btn_1_off.png",
                     buttonSize, [this](Ref*) { onClickAds(); });
  button->setName("ADS");
  ui::put(button, Sprite::create("Assets/ui_common/btn_ads_play.png"), {52, buttonSize.height / 2});
  ui::put(button,
          ui::amount(heartIcon, TovUtils::format("x%d", prisonRules::heartsPerVideo),
                     {.iconSide = 44, .textSize = 28}),
          {140, buttonSize.height / 2});
  return button;
}

Node* PopupJelly::buyButton() {
  Node* button =
      ui::wideButton("Assets/ui_common/btn_1_1_on.png", buttonSize, [this](Ref*) { onClickJellyBuy(); });
  button->setName("BUY");
  const std::string price = std::to_string(PrisonManager::getInstance()->getJellyPrice());
  ui::put(button, ui::label(ui::text("t_ui_prison_jelly_msg6"), {.size = 28}),
          ui::middle(button) + Vec2(0, 22));
  ui::put(button, ui::amount("Assets/icon/icon_coin_2.png", price, {.color = ui::yellow}),
          ui::middle(button) - Vec2(0, 18));
  return button;
}

Node* PopupJelly::rewardButton() {
  const PrisonManager* prison = PrisonManager::getInstance();
  auto* button =
      ui::wideButton("Assets/ui_common/btn_1_1_on.png", buttonSize, [this](Ref*) { onClickReward(); });
  button->setName("REWARD");
  // With nothing stored there is nothing to take, so the button can be used only from one heart
  // on.
  ui::setUsable(button, prison->getJellyReward() > 0);
  ui::put(button, Sprite::create(heartIcon), {54, 72});
  // Created empty; startCountdown below gives it its first text.
  CText* time = ui::put(button, ui::label("", {.size = 20, .color = ui::gold}), {54, 34});
  time->setName("UI_TEXT_TIME");
  ui::put(button, ui::label(ui::text("t_ui_prison_jelly_reward_bt"), {.size = 28}), {146, 74});
  const std::string stored = TovUtils::format("%d/%d", prison->getJellyReward(), prison->getJellyRewardMax());
  ui::put(button, ui::label(stored), {146, 36})->setName("UI_TEXT_COUNT");
  startCountdown(time);
  return button;
}

// The period is the effect of the TIME skill at its present level, in seconds. The label shows a
// full period and stands still while the server hasn't answered yet or the store is full.
void PopupJelly::startCountdown(CText* label) {
  const PrisonManager* prison = PrisonManager::getInstance();
  const int period = GameData::getInstance()->GetJellyEffect(jellyRules::TIME, levelOf(jellyRules::TIME));
  label->setString(minutesAndSeconds(period));
  if (_infoTime == 0 || prison->isJellyRewardMax()) return;

  const int64_t now = UtilsDate::getTime();
  // The time since the last answer is added to the progress the server reported then, and whole
  // periods drop out. With a period of 600, a progress of 250 and an answer 100 seconds old, 350
  // are done and 250 remain; 400 seconds after the answer it is 650 % 600 = 50 done and 550 left.
  // The period is the divisor, so it must not be 0 here. The countdown aims one second earlier,
  // hence the + 1 in the text, and its end leads through requestInfo to a new button with a new
  // clock.
  const int64_t nextHeart = now + period - (now - _infoTime + prison->getJellyRewardTime()) % period;
  // In its last second the clock starts over, and the server is asked.
  ui::countDown(
      label, nextHeart - 1,
      [period](ui::TimeLeft left) { return minutesAndSeconds(left.total > 0 ? left.total + 1 : period); },
      [this] { requestInfo(); });
}
