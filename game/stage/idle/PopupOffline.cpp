/*
 * Shows the waiting reward, lets the player double it with an ad, and pays it on confirmation.
 * `init` settles the news texts and builds the frame once, while `drawParts` builds all that
 * depends on `_doubled` and runs again when that changes. The manager's numbers stay undoubled
 * throughout: the popup shows the second half as an addition and passes the flag to `reward` when
 * it closes. Both the video and the film offered in its place end in `callbackAds`.
 */
#include "game/stage/idle/PopupOffline.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsString.h"
#include "game/growth/InfoArtifact.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/stage/idle/IdleAmount.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/pets/PetLooks.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr const char* adSlot = "offline";
constexpr const char* doublingBadge = "Assets/ui/offline/icon_adx200.png";
constexpr float partWidth = 700;
constexpr float speechWidth = 275, speechHeight = 150;
// What the border and the tail of a speech box take from its text.
constexpr Size speechBorder{32, 47};

// Gives read access only, so drawing can't change the reward. Paying goes through the singleton
// itself in `onClickClose`.
const OfflineRewardManager& offline() {
  return *OfflineRewardManager::getInstance();
}

enum class Beside { left, right };

// Adds a speech box beside the middle of the area, and gives back the place of its text.
Node* addSpeech(Node* area, Beside side, float bottom, float height = speechHeight) {
  constexpr float fromMiddle = 70, margin = 16;
  // Both sides keep 70 from the middle. In an area 700 wide the left box covers 5 to 280 and the
  // right one 420 to 695.
  const float left =
      side == Beside::left ? area->width() / 2 - fromMiddle - speechWidth : area->width() / 2 + fromMiddle;
  auto* box =
      NineSlice::create("Assets/ui/offline/offline_text_box.png", {28, 10, 2, 2}, {speechWidth, height});
  // One picture serves both sides, mirrored for the left.
  box->setFlippedX(side == Beside::left);
  ui::put(area, box, {left, bottom}, {0, 0});
  // A box of the usual size leaves 243 by 103 for its text.
  const Size inside(speechWidth - speechBorder.width, height - speechBorder.height);
  // Hangs the text area 16 below the top edge, which leaves 31 free at the bottom. The group is
  // returned and not the box, so a caller who needs the box asks for its parent.
  return ui::put(box, ui::group(inside), {margin, height - margin}, {0, 1});
}

void say(Node* place, const std::string& text) {
  // The label gets the size of the whole place, so long text wraps inside the speech box.
  ui::put(place, ui::label(text, {.size = 20, .box = place->contentSize()}), ui::middle(place));
}

std::string timeAway(int seconds) {
  // Under an hour only minutes are shown, cut down: 3599 seconds give 59. From an hour on, 5400
  // seconds give 1 and 30.
  if (seconds < 3600) return ui::text("t_ui_minute", seconds / 60);
  return ui::text("t_ui_time_2", seconds / 3600, seconds % 3600 / 60);
}

}  // namespace

bool PopupOffline::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // Closing it in any other way would leave the player without a game to return to.
  setHideBackKey(false);
  setHideAll(false);

  std::vector<std::string> evolved;
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    // This asks about the gains that are still waiting, so the popup must be made after the
    // calculation and before the payment.
    if (!offline().isRewardPetEvolution(pet)) continue;
    const std::string name = PetManager::getInstance()->getPetName(E_PLACE::NORMAL, pet, false);
    evolved.push_back(ui::text("t_ui_offline_msg16", name));
  }
  const TextManager* texts = TextManager::getInstance();
  // One line for each evolving pet, or small talk if there is none. Both texts are kept in fields,
  // so a redraw shows the same ones.
  _petNews = evolved.empty() ? texts->talk() : UtilsString::splitJoin(evolved, "\n");
  _storyNews = offline().isRewardStory() ? ui::text("t_ui_offline_msg17") : texts->talk();

  _frame = NineSlice::create("Assets/ui_common/popup_mini_scale2_1.png", {77, 23, 2, 2}, {750, 1300});
  ui::put(this, _frame.get(), ui::middle(this) - Vec2(0, 13.5f));
  // Everything that a redraw replaces goes into this group, which covers the whole frame.
  _parts = ui::put(_frame, ui::group(_frame->contentSize()), {0, 0}, {0, 0});
  drawParts();

  // The title hangs on the frame and not on the parts, so it outlives a redraw.
  Sprite* title = ui::put(_frame, Sprite::create("Assets/ui/offline/offline_title.png"),
                          {_frame->width() / 2, _frame->height()});
  ui::put(title, ui::label(ui::text("t_ui_offline_title"), {.size = 28}), ui::middle(title));
  return true;
}

void PopupOffline::drawParts() {
  // Destroys the buttons too, so this must not run from inside a click on one of them;
  // `callbackAds` puts it off for that reason.
  _parts->removeAll();
  constexpr float gap = 25;
  float bottom = gap;
  // Stacks the parts upwards, each 25 above the last, so the order of the calls below is the order
  // on the screen from the bottom.
  const auto addPart = [&](float height) {
    Node* part = ui::put(_parts, ui::group({partWidth, height}), {_parts->width() / 2, bottom}, {0.5f, 0});
    bottom += height + gap;
    return part;
  };
  uiButtons(addPart(89));
  uiMine(addPart(350));
  // The top part takes what is left: it starts at 25 + 89 + 25 + 350 + 25 = 514, and of 1300 there
  // remain 786.
  uiContents(addPart(_parts->height() - bottom));
}

// --- What happened in the dungeon -----------------------------------------------------------------

void PopupOffline::uiContents(Node* area) {
  ui::put(area, Sprite::create("Assets/ui/offline/offline_bg_1.png"), {area->width() / 2, area->height()},
          {0.5f, 1});
  uiTime(area);
  uiCurrencies(area);

  // The box grows with the pets, up to the one above it.
  constexpr float petsBottom = 300, highest = 200;
  // A height of 0 lets the label grow with its text, so a label that is never shown can measure
  // what the news needs.
  const Size freeHeight(speechWidth - speechBorder.width, 0);
  // Text 120 high needs a box of 167. Text 60 high would need 107 and gets the usual 150. At most
  // 200 are allowed, as the box of the time begins at 500.
  const float needed = ui::label(_petNews, {.size = 20, .box = freeHeight})->height() + speechBorder.height;
  say(addSpeech(area, Beside::left, petsBottom, std::clamp(needed, speechHeight, highest)), _petNews);
  say(addSpeech(area, Beside::right, 100), _storyNews);
  uiArtifact(area);
}

void PopupOffline::uiTime(Node* area) {
  Node* place = addSpeech(area, Beside::left, 500);
  ui::put(place, Sprite::create("Assets/ui/offline/offline_tamrin.png"), {0, place->height() / 2}, {0, 0.5f});
  const auto addLine = [place](float y, const char* icon, const std::string& text) {
    constexpr float left = 112;
    ui::put(place, Sprite::create(icon), {left - 22, y})->setScale(0.6f);
    // Right of the icon 131 remain, and the line doesn't wrap, so that it can't run into the other
    // one.
    const Size box(place->width() - left, 40);
    ui::put(place, ui::label(text, {.size = 22, .box = box, .horizontal = Align::start, .wraps = false}),
            {left, y}, {0, 0.5f});
  };
  addLine(76, "Assets/ui/offline/icon_offline_time.png", timeAway(offline().getOfflineTime()));
  addLine(28, "Assets/ui/offline/icon_offline_normal.png",
          ui::text("t_ui_offline_msg4", offline().getRewardFloor()));
}

void PopupOffline::uiCurrencies(Node* area) {
  // The rows are placed from the edges of the box itself and not of its text area, hence the
  // parent.
  Node* box = addSpeech(area, Beside::right, 400, 173)->parent();
  const std::pair<const char*, std::string> rows[] = {
      {"Assets/icon/menu_key.png", TovUtils::convertNumberToShort(offline().getRewardKey())},
      {"Assets/icon/icon_jewel.png", std::to_string(offline().getRewardGem())},
      {"Assets/icon/menu_coin.png", TovUtils::convertNumberToShort(offline().getRewardGold())},
      {"Assets/icon/icon_point1.png", std::to_string(offline().getRewardPoint())},
  };
  // The four rows stand at 142, 110, 78 and 46 in a box 173 high.
  float y = box->height() - 31;
  for (const auto& [icon, amount] : rows) {
    addAmount(box, y, icon, amount);
    y -= 32;
  }
  ui::put(box, Sprite::create(doublingBadge), {box->width(), box->height()}, {1, 0.3f});
}

void PopupOffline::addAmount(Node* row, float y, const std::string& icon, const std::string& amount) {
  // The label's right edge decides where the addition begins, so the plain amount has to be placed
  // first.
  CText* label = addIdleAmount(row, y, icon, amount);
  if (!_doubled) return;
  // In a box 242 wide with a label that ends at 120, the addition starts at 130 and has 106 to
  // itself, with 6 left at the border.
  const float left = label->boundingBox().right() + 10;
  const ui::Look look{.size = 20,
                      .color = {0, 255, 13},
                      .box = {row->width() - left - 6, 30},
                      .horizontal = Align::start,
                      .wraps = false};
  // The bonus is as large as the amount, so the same text is shown again instead of a sum.
  ui::put(row, ui::label("(+" + amount + ")", look), {left, y}, {0, 0.5f});
}

void PopupOffline::uiArtifact(Node* area) {
  Node* place = addSpeech(area, Beside::left, 100);
  const auto* info = GameData::getInstance()->GetArtifactInfo(artifact::offlineSpeed);
  // Without data on the artifact the speech box stays empty.
  if (!info) return;
  constexpr float iconSize = 64;
  Sprite* icon = ui::put(place, Sprite::create(info->iconPath), {0, place->height() / 2}, {0, 0.5f});
  ui::fit(icon, iconSize);
  const std::string text = info->name + "\n" + ui::text("t_ui_offline_mag_1", OfflineRewardManager::haste());
  // The text takes what the icon and a gap of 10 leave, 169 of 243, and is set against the right
  // edge.
  const Size box(place->width() - iconSize - 10, place->height());
  ui::put(place, ui::label(text, {.box = box, .horizontal = Align::start}), {place->width(), 0}, {1, 0});
}

// --- What happened in the mine --------------------------------------------------------------------

void PopupOffline::uiMine(Node* panel) {
  Sprite* cave = ui::put(panel, Sprite::create("Assets/ui/offline/offline_bg_2.png"),
                         {panel->width() / 2, panel->height()}, {0.5f, 1});
  const int skin = UserInfo::getInstance()->getPetSkin(E_PLACE::NORMAL, pet::mole);
  Sprite* mole = ui::pixelArt("Assets/character_pet/normal/mole/pet_mole_walk_1.png", 0.5f);
  ui::put(cave, mole, {10 + cave->width() * 0.45f, cave->height() - 85}, {0.5f, 0});
  const std::string frames = petFolder(E_PLACE::NORMAL, pet::mole, skin) + "pet_mole_attack_%d.png";
  // Four frames of 0.15 seconds make a loop of 0.6 seconds.
  mole->run(action::forever(ui::play(frames, 4, 0.15f)));
  // An open mine shows its minerals and ends here; a closed one shows the mole with a hint
  // instead.
  if (OfflineRewardManager::isMineOpen()) return uiMinerals(panel);

  auto* hint = NineSlice::create("Assets/ui_common/base_text_1_2.png", {}, {480, 80});
  ui::put(panel, hint, {panel->width() / 2, 120});
  // Anchored by its right edge at the left edge of the hint, so the mole stands outside the text.
  ui::put(hint, ui::pixelArt("Assets/character_pet/normal/mole/pet_mole_attack_1.png", 0.75f),
          {0, hint->height() / 2}, {1, 0.5f});
  const Size box(hint->width() * 0.9f, hint->height() - 12);
  ui::put(hint, ui::label(ui::text("t_ui_offline_msg11"), {.size = 20, .box = box}), ui::middle(hint));
}

void PopupOffline::uiMinerals(Node* panel) {
  constexpr E_MINE empty = 0;
  // The rows run from top to bottom: the special mineral alone, then 1 to 3 down the left column
  // and 4 to 6 down the right. 0 is free to mean an empty place, because the slots start at 1.
  constexpr E_MINE grid[][2] = {{OfflineRewardManager::specialMine, empty}, {1, 4}, {2, 5}, {3, 6}};
  constexpr float columns[] = {103, 355};
  constexpr Size boxSize{242, 46};
  const float firstY = panel->height() - 130;
  float y = firstY;
  for (const auto& row : grid) {
    for (const int column : {0, 1}) {
      auto* box = NineSlice::create("Assets/ui/offline/offline_item_box1.png", {}, boxSize);
      ui::put(panel, box, {columns[column], y}, {0, 0.5f});
      const E_MINE slot = row[column];
      // The box has been drawn by now, so the empty place still completes the grid.
      if (slot == empty) continue;
      addAmount(box, box->height() / 2,
                GameData::getInstance()->GetMineMineralPath(OfflineRewardManager::mineralOf(slot)),
                std::to_string(offline().getRewardMine(slot)));
    }
    // In a panel 350 high the rows stand at 220, 169, 118 and 67.
    y -= 51;
  }
  // Sits 2 above the top edge of the first box, which is half a box height over the row's middle.
  ui::put(panel, Sprite::create(doublingBadge), {columns[0], firstY + boxSize.height / 2 + 2}, {0, 0});
}

// --- Buttons --------------------------------------------------------------------------------------

void PopupOffline::uiButtons(Node* bar) {
  auto* menu = ui::addMenu(bar, ui::middle(bar));
  auto* confirm =
      ui::wideButton("Assets/ui_common/btn_1_1_on.png", {132, 88}, [this](Ref*) { onClickClose(); });
  // Confirming is possible in both states and pays whatever `_doubled` says at that moment.
  confirm->setName("CONFIRM");
  ui::put(confirm, ui::label(ui::text("t_ui_confirm"), {.size = 26}), ui::middle(confirm));
  menu->add(confirm);
  // The reward can be doubled once: after that the redraw leaves this button out.
  if (!_doubled) {
    auto* ad = ui::wideButton("Assets/ui_common/btn_1_7_on.png", {264, 88}, [this](Ref*) { onClickAds(); });
    ad->setName("AD");
    ui::put(ad, Sprite::create("Assets/ui_common/btn_ads_play.png"), {46, ad->height() / 2});
    const ui::Look look{.size = 26, .box = {170, 70}, .horizontal = Align::start};
    ui::put(ad, ui::label(ui::text("t_ui_offline_bt_ad"), look), {80, ad->height() / 2}, {0, 0.5f});
    menu->add(ad);
  }
  menu->alignInRow(10);
}

void PopupOffline::onClickClose() {
  // Pays first, since the callback may lead back to the fight, and the floor must not change
  // between calculation and payment.
  OfflineRewardManager::getInstance()->reward(_doubled);
  if (_callbackResult) _callbackResult();
  hide();
}

// This video stands outside the wait between ads: it neither heeds nor starts it.
void PopupOffline::onClickAds() {
  // A player without ads gets the doubling at once. This calls `callbackAds` from within the
  // button's own click.
  if (UserInfo::getInstance()->getAdsFree()) return callbackAds(ADS_RESULT::WATCHED);
  TovGoogleRewardAds::ShowGoogleRewardedVideo(this,
                                              PopupLoading::whenAnswered(this, &PopupOffline::callbackAds));
}

void PopupOffline::callbackAds(ADS_RESULT result) {
  // An answer that comes after the popup has left the screen changes nothing.
  if (!isRunning()) return;
  // Any result other than these two counts as watched. The flag is set right away and not in the
  // action below, so a confirmation in between already pays double.
  if (result != ADS_RESULT::NONE_AVAILABLE && result != ADS_RESULT::FAILED) _doubled = true;
  // Put off to an action because the call can come from the click on the ad button, which
  // `drawParts` removes.
  run(action::call([this, result] {
    if (result == ADS_RESULT::NONE_AVAILABLE) {
      // Without a video a film is offered instead. Its result comes back through this same method,
      // so watching it doubles the reward too.
      PopupAdsTovGames::showFor(adSlot, whileAlive(this, [this](ADS_RESULT film) { callbackAds(film); }));
    } else if (result == ADS_RESULT::FAILED) {
      PopupDefault::showNotice("t_ui_error_14");
    } else {
      TovRewardAdsManager::setHistoryData(adSlot, UserInfo::getInstance()->getAdsFree());
      // Draws the amounts with their additions and the row of buttons without the ad.
      drawParts();
    }
  }));
}
