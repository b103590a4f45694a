/*
 * Builds the normal world's last question before a revival. From top to bottom the frame holds the
 * question, three boxes on side rewards, the progress towards a free revival and the row of
 * answers. All amounts are read when the popup is built and don't change while it is open. The
 * answers end in choose, which reports and closes; the ad itself is not played here.
 */
#include "game/stage/revive/PopupReviveDetail.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
// The answers below add up to the same width: 100 + 140 + 238 and two gaps of 10 make 498.
constexpr float boxWidth = 498;
// From the top of the frame: where the question and the side rewards begin, and where they end.
constexpr float contentTop = 80, contentBottom = 470;
constexpr float questionHeight = 44;
constexpr float buttonHeight = 88;

std::string pointsText() {
  const UserInfo* user = UserInfo::getInstance();
  // Without this artifact a revival has no points to show, so another text takes the place of the
  // numbers.
  if (user->getArtifactLevel(normal, artifact::floorsPerPoint) == 0) return ui::text("t_ui_revive_msg_16");
  const revive::Points points = revive::artifactPoints(user->getFloor(normal));
  return ui::text("t_ui_revive_msg_14", points.gain, points.gained, points.limit);
}

// Three lines once the cubes are open: the leeway in percent, the floor in brackets, and the day's
// count against its limit. Before that a single text stands in for them.
std::string cubesText() {
  const UserInfo* user = UserInfo::getInstance();
  if (!user->areCubesOpen()) return ui::text("t_ui_revive_msg_32");
  return ui::text("t_ui_revive_msg_33", user->getCubeLeewayPercent()) + "\n(" +
         ui::text("t_ui_revive_msg_35", user->getCubeFloor()) + ")\n" +
         ui::text("t_ui_revive_msg_30", user->getCubeDay(), revive::cubesADay);
}

Sprite* gemIcon() {
  const InfoItems* gems = ItemsManager::getInstance()->getItems(E_ITEMS::GEM);
  return Sprite::create(gems ? gems->getPath() : "");
}

}  // namespace

bool PopupReviveDetail::init(int kind) {
  // Creates the frame and sets the kind, both of which the steps below use.
  if (!initFrame(normal, kind, {550, 696})) return false;
  addCloseButton();
  uiContent();
  uiContentAds();
  uiButton();
  return true;
}

void PopupReviveDetail::uiContent() {
  const UserInfo* user = UserInfo::getInstance();
  ui::put(_frame, ui::label(question(), {.box = {_frame->width() - 50, questionHeight}}),
          {_frame->width() / 2, _frame->height() - contentTop}, {0.5f, 1});
  uiSideReward(1, "Assets/icon_artifact/artifact_50.png", pointsText());
  uiSideReward(2, "Assets/icon_artifact/artifact_52.png",
               ui::text("t_ui_revive_msg_18", text::toInt(revive::feverSeconds()), user->getFeverDay(),
                        revive::feversADay));
  Node* cube = uiSideReward(3, "Assets/icon/menu_cube.png", cubesText());
  // The number under the cube is left out while cubes are locked or none remain for the day, as
  // this revival would bring none.
  if (!user->areCubesOpen() || user->getCubeDay() <= 0) return;
  CText* gain = ui::outlinedLabel(std::to_string(revive::cubes()), {.size = 20});
  // The icon's parent is its box, so the number is centred under the icon and hangs 5 points over
  // the box's lower edge.
  ui::put(cube->parent(), gain, {cube->position().x, -5}, {0.5f, 0});
}

// Returns the icon's button, so that the caller can place more beside it. A press on it explains
// the reward in a toast, whose text is chosen by the number, counted from 1.
Node* PopupReviveDetail::uiSideReward(int number, const std::string& icon, const std::string& text) {
  constexpr float height = 100, gap = 15, iconRoom = 108;
  // Measured downwards from the top of the frame: the boxes begin at 129, 244 and 359. The third
  // ends at 459, just above contentBottom at 470, so a fourth or a higher box would run into the
  // ads.
  const float top = contentTop + questionHeight + 5 + static_cast<float>(number - 1) * (height + gap);
  auto* box = NineSlice::create("Assets/ui_common/base_box_1_7.png", {}, {boxWidth, height});
  ui::put(_frame, box, {_frame->width() / 2, _frame->height() - top}, {0.5f, 1});

  Button* button = ui::put(box, Button::create(icon), {iconRoom / 2, height / 2});
  button->setName("SIDE_REWARD_" + std::to_string(number));
  ui::fit(button, 84);
  button->setPressZoom(0.05f);
  button->onClick([this, number](Ref*) {
    // The constant above hides the method of the same name, so the popup's own height needs
    // this->.
    PopupToast::show(ui::text("t_ui_revive_detail_toast_" + std::to_string(number)), width() / 2,
                     this->height() / 2);
  });

  CText* label = ui::label(
      text, {.size = 20, .box = {boxWidth - iconRoom - 10, height - 10}, .horizontal = Align::start});
  label->setLineSpacing(-5);
  ui::put(box, label, {iconRoom, height / 2}, {0, 0.5f});
  return button;
}

void PopupReviveDetail::uiContentAds() {
  auto* box = NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {boxWidth, 88});
  ui::put(_frame, box, {_frame->width() / 2, _frame->height() - contentBottom}, {0.5f, 1});
  // The caption stands on this point and the bar hangs from it, which puts them above and below
  // the middle of the box.
  const Vec2 left(10, box->height() / 2);
  const ui::Look caption{.size = 16, .box = {280, 36}, .horizontal = Align::start};
  ui::put(box, ui::label(ui::text("t_ui_revive_msg_34"), caption), left, {0, 0});

  // Capped, so that more ads than needed still show a full bar and a count that ends at its limit.
  const int watched = std::min(UserInfo::getInstance()->getRevivalAds(normal), revive::adsForFree);
  Sprite* bar = ui::put(box, Sprite::create("Assets/ui/revive/revive_btn_progress1_1.png"), left, {0, 1});
  ProgressBar* progress = ProgressBar::create("Assets/ui/revive/revive_btn_progress1_2.png");
  progress->setPercent(100.0f * static_cast<float>(watched) / revive::adsForFree);
  ui::put(bar, progress, ui::middle(bar), {0.5f, 0.5f});
  ui::put(bar, ui::label(TovUtils::format("%d/%d", watched, revive::adsForFree), {.size = 20}),
          ui::middle(bar));

  Sprite* picture = Sprite::create("Assets/ui/revive/revive_btn_play_3.png");
  // Kept in a variable because the picture is darkened below while the button is locked.
  auto* free =
      TovNode::TovMenuItemSprite::create(picture, nullptr, [this](Ref*) { choose(ReviveChoice::FREE); });
  free->setName("FREE");
  ui::put(ui::addMenu(box), free, {box->width() - free->width() / 2, box->height() / 2});
  ui::put(free, ui::label(ui::text("t_ui_revive_free"), {.size = 20, .color = ui::yellow}), ui::middle(free),
          {0.5f, 0});
  // Shows the factor of GREAT and not that of the chosen kind, since that is what choose reports
  // for a free revival.
  ui::put(free,
          ui::label(ui::text("t_ui_revive_key", revive::keyFactor(normal, revive::GREAT)), {.size = 18}),
          ui::middle(free), {0.5f, 1});
  // The button is built in full either way, and locked and darkened until enough ads have been
  // watched.
  if (watched >= revive::adsForFree) return;
  free->setEnabled(false);
  picture->setColor({100, 100, 100});
}

void PopupReviveDetail::uiButton() {
  auto* menu = addAnswers({100, buttonHeight});
  Node* yes = ui::wideButton("Assets/ui_common/btn_1_1_on.png", {140, buttonHeight},
                             [this](Ref*) { choose(ReviveChoice::YES); });
  // The plain kind costs no gems, so a "Yes" stands where the others show the gem and their price.
  if (_kind == revive::PLAIN) {
    ui::put(yes, ui::label(ui::text("t_ui_yes")), ui::middle(yes));
  } else {
    ui::put(yes, gemIcon(), {0.3f * yes->width(), yes->height() / 2});
    ui::put(yes, ui::label(std::to_string(revive::gemPrice(_kind))),
            {0.47f * yes->width(), yes->height() / 2}, {0, 0.5f});
  }
  menu->add(yes, 0, "YES");
  menu->add(uiAdButton(), 0, "AD");
  // Has to follow the last add, as it lays out the buttons that the menu holds by then.
  menu->alignInRow(10);
}

// The same price as on the button beside it, with a memo at the right that names what the ad adds:
// a share more keys and twice the cubes.
Node* PopupReviveDetail::uiAdButton() {
  Node* button =
      ui::wideButton("Assets/ui_common/btn_1_7_on.png", {238, buttonHeight}, [this](Ref*) { onClickAds(); });
  ui::put(button, Sprite::create("Assets/icon/icon_ad_1_1.png"), {38, button->height() - 6}, {0, 1});

  auto* memo = NineSlice::create("Assets/ui_common/base_memo_1_1.png", {}, {116, 68});
  ui::put(button, memo, {button->width() - 8, button->height() / 2}, {1, 0.5f});
  const auto addBonus = [memo](float y, const char* icon, const std::string& text) {
    ui::fit(ui::put(memo, Sprite::create(icon), {30, y}), 28);
    ui::put(memo, ui::label(text, {.size = 16, .color = Rgb::black}), {50, y}, {0, 0.5f});
  };
  addBonus(memo->height() * 0.72f, "Assets/icon/menu_key.png",
           TovUtils::format("+%d%%", revive::adKeyPercent()));
  addBonus(memo->height() * 0.28f, "Assets/icon/menu_cube.png", "+100%");

  const float y = button->height() / 4 + 5;
  const bool isPlain = _kind == revive::PLAIN;
  if (!isPlain) ui::fit(ui::put(button, gemIcon(), {30, y}), 30);
  const std::string text = isPlain ? ui::text("t_ui_yes") : std::to_string(revive::gemPrice(_kind));
  // Starts 8 points further left for the plain kind, which has no gem in front of the word.
  ui::put(button, ui::label(text, {.box = {56, 34}, .horizontal = Align::start, .wraps = false}),
          {isPlain ? 40.0f : 48.0f, y}, {0, 0.5f});
  return button;
}

void PopupReviveDetail::onClickAds() {
  const bool mustWait = AdsErrorManager::getInstance()->getAdsCooldown() >= 1;
  // While the wait has a second or more to go, a press makes no choice and the popup stays open.
  // Players free of ads needn't wait, but still report WITH_AD and so get its bonus.
  if (!mustWait || UserInfo::getInstance()->getAdsFree()) choose(ReviveChoice::WITH_AD);
}
