// The lowest panel: the compass that finds a mission, and the mission with its button and its rewards.

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/PopupExpedition.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/ads/E_ADS_INTERSTITIAL_TYPE.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Rebuilds the button layer from the mission's state, and takes the player from the search through
// the start to the collecting. A tap leads to a request to ExpeditionManager, whose answer comes
// back to a callback here: a failure closes the screen with a notice, and a success ends in
// uiRedraw, which replaces the mission and its views. _compass, _compassFace and _missionPicture
// point to what was built last, so the motions below need the matching uiButtonStep to have run
// before them. _isSearchPaid carries the kind of search from the request to its answer.
constexpr int searchPrice = 100;
constexpr float compassPanelWidth = 223;
constexpr const char* compassPicture = "Assets/ui/expedition/compass1_1.png";
constexpr const char* needleName = "NIDDLE";

struct Turn {
  float seconds;
  float degrees;
};

// The turns are relative, so their sum has to be a multiple of 360 degrees, or the needle would
// drift a little further with every round. A turn of zero degrees is a pause. The old actions are
// stopped first, because two endless swings would add up on the same needle.
void swing(Node* needle, std::initializer_list<Turn> turns) {
  Vector<TimedAction*> steps;
  for (const Turn& turn : turns) steps.push(action::rotateBy(turn.seconds, turn.degrees));
  needle->stopActions();
  needle->run(action::forever(action::sequence(steps)));
}

void addPanel(Node* layer, float left, float width) {
  ui::put(
      layer,
      NineSlice::create("Assets/ui_common/popup_mini_scale2_3.png", {77, 23, 2, 2}, {width, layer->height()}),
      {left, 0}, {0, 0});
}

// Starting and collecting share these texts. A code other than missionGone, whatever it is, falls
// to the general notice.
const char* failureText(int code) {
  return code == expedition::code::missionGone ? "t_ui_expedition_notice_2" : "t_ui_expedition_notice_3";
}

}  // namespace

void PopupExpedition::uiButton() {
  _buttonLayer->removeAll();
  // Has to come before the next line, which reads the mission.
  if (!_mission) return uiButtonStep1();
  _mission->isKraken() ? uiKraken() : uiButtonStep2();
}

void PopupExpedition::uiButtonStep1() {
  addPanel(_buttonLayer, 0, _buttonLayer->width());
  uiCompass(ui::middle(_buttonLayer));
  ui::put(_buttonLayer, ui::label(ui::text("t_ui_expedition_search"), {.size = 22}),
          {_buttonLayer->width() / 2, 25});
  actionCompassDefault1();
}

// Needs a mission. The compass keeps the left 223 units and the mission gets the rest, but the
// picture and the button are placed from the middle of the whole layer, not of the right panel.
void PopupExpedition::uiButtonStep2() {
  const Vec2 middle = ui::middle(_buttonLayer);
  addPanel(_buttonLayer, 0, compassPanelWidth);
  addPanel(_buttonLayer, compassPanelWidth, _buttonLayer->width() - compassPanelWidth);
  uiCompass({compassPanelWidth / 2, middle.y});
  actionCompassDefault2();
  ui::put(_buttonLayer, ui::amount(E_ITEMS::GEM, searchPrice, {.color = {241, 71, 71}}),
          {compassPanelWidth / 2, 28});

  uiMissionPicture();
  ui::put(ui::addMenu(_buttonLayer), stateButton({236, 96}, 25), middle - Vec2(0, 53));
  uiRewards();
}

// The needle is a child of the compass, so it moves, scales and fades along with it, and the
// motions find it by its name. The face is kept apart because its picture is animated and set back
// on its own.
void PopupExpedition::uiCompass(Vec2 position) {
  _compassFace = Sprite::create(compassPicture);
  _compass = TovNode::TovMenuItemSprite::create(_compassFace, nullptr, [this](Ref*) { onClickSearch(); });
  _compass->setName("COMPASS");
  ui::put(ui::addMenu(_buttonLayer), _compass.get(), position);
  ui::put(_compass, Sprite::create("Assets/ui/expedition/compass1_2.png"), ui::middle(_compass))
      ->setName(needleName);
}

// Three reels, which have stopped on the mission's first rewards.
void PopupExpedition::uiMissionPicture() {
  // The reels take the rewards 0, 1 and 2 by index, so a mission has to bring at least three.
  // Their icons stand at x = 80, 140 and 200.
  constexpr int reels = 3;
  _missionPicture = Sprite::create(
      TovUtils::format("Assets/ui/expedition/expedition_mission_%02d.png", _mission->getType()));
  ui::put(_buttonLayer, _missionPicture.get(), ui::middle(_buttonLayer) + Vec2(0, 5), {0.5f, 0});
  const Vector<InfoItems*> rewards = _mission->getRewardAll();
  for (int reel = 0; reel < reels; ++reel)
    ui::put(_missionPicture, ui::itemIcon(rewards.at(reel), 44),
            {80 + 60.0f * reel, _missionPicture->height() / 2});
}

void PopupExpedition::uiRewards() {
  const Size size(186, 221);
  Node* panel = ui::put(_buttonLayer, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, size),
                        {_buttonLayer->width() - 120, _buttonLayer->height() / 2});
  // Tier 0 has a header and a title of its own. Above it the title gets a number that grows by 100
  // with the tier: tier 1 gives 200, tier 2 gives 300.
  const int tier = expedition::tierOf(_mission->getIdx());
  const char* headerPicture = tier == 0 ? "Assets/ui/expedition/expedition_reward1_1.png"
                                        : "Assets/ui/expedition/expedition_reward2_1.png";
  Node* header = ui::put(panel, Sprite::create(headerPicture), {size.width / 2, size.height - 6}, {0.5f, 1});
  const std::string title = tier == 0 ? ui::text("t_ui_expedition_reward")
                                      : ui::text("t_ui_expedition_reward_more", 100 * (tier + 1));
  ui::put(header, ui::label(title, {.size = 21, .box = header->contentSize(), .wraps = false}),
          ui::middle(header));

  // Rows hang by their upper edge, 35 apart: 221 - 41 = 180, then 145, 110, 75 and 40. A sixth
  // would begin at 5, almost at the panel's lower edge, so more than five rewards need a taller
  // panel or a smaller step.
  float top = size.height - 41;
  for (const InfoItems* reward : _mission->getRewardAll()) {
    Node* row = ui::put(panel, Sprite::create("Assets/ui/expedition/expedition_reward1_2.png"),
                        {size.width / 2, top}, {0.5f, 1});
    ui::put(row, ui::itemIcon(reward, 32), {56, row->height() / 2}, {1, 0.5f});
    ui::put(row, ui::label(reward->getCountText(), {.size = 21}), {66, row->height() / 2}, {0, 0.5f});
    top -= 35;
  }
}

// Needs a mission, and serves the kraken's view too. The order of the checks matters: what has not
// started is asked first, then what is running, and so the last case can only be a mission that is
// over and waits to be collected.
Node* PopupExpedition::stateButton(Size size, float textSize) {
  const auto button = [&](const char* name, const char* picture, const char* key,
                          MenuItem::Callback onClick) {
    auto* made = ui::wideButton(picture, size, ui::text(key), std::move(onClick), textSize);
    made->setName(name);
    // A running mission leaves its button disabled, which is why ONGOING can do without a
    // callback.
    made->setEnabled(!_mission->isRunning());
    return made;
  };
  if (!_mission->hasStarted())
    return button("START", "Assets/ui_common/btn_1_1_on.png", "t_ui_expedition_start",
                  [this](Ref*) { onClickStart(); });
  if (_mission->isRunning())
    return button("ONGOING", "Assets/ui_common/btn_1_off.png", "t_ui_expedition_ongoing", nullptr);
  return button("COLLECT", "Assets/ui_common/btn_1_3_on.png", "t_ui_expedition_end",
                [this](Ref*) { onClickReward(); });
}

// --- Motion -------------------------------------------------------------------------------------

void PopupExpedition::actionCompassDefault1() {
  // Only the compass without a mission has a moving face. Beside a mission the face stands still
  // and just the needle swings.
  _compassFace->run(action::forever(action::animate(
      Animation::create(numberedPictures("Assets/ui/expedition/compass1_1_%d.png", 2, 8), 0.1f))));
  actionCompassDefault2();
}

// The turns add up to zero (-60 + 120 - 80 + 30 - 30 + 30 - 30 + 20), so the needle is back at its
// first angle when the two seconds of rest begin. One round takes 5.8 seconds.
void PopupExpedition::actionCompassDefault2() {
  swing(_compass->find(needleName), {{1, -60},
                                     {1.5f, 120},
                                     {0.5f, -80},
                                     {0.2f, 30},
                                     {0.2f, -30},
                                     {0.15f, 30},
                                     {0.15f, -30},
                                     {0.1f, 20},
                                     {2, 0}});
}

// The face may have stopped at any picture of its animation, so the still one is put back. The
// needle makes three full turns and then wavers; the sum is -1080 degrees, so this round too ends
// where it began.
void PopupExpedition::actionCompassStart() {
  _compassFace->stopActions();
  _compassFace->setPicture(compassPicture);
  swing(_compass->find(needleName), {{1, -1080},
                                     {0.4f, -60},
                                     {0.8f, 120},
                                     {0.3f, -80},
                                     {0.1f, 30},
                                     {0.1f, -30},
                                     {0.1f, 30},
                                     {0.11f, -30},
                                     {0.1f, 20}});
}

// Runs only for a paid search, where uiButtonStep2 has made the picture. The icons on it belong to
// the mission that is being given up, so they go first. The film lasts 4 x 6 x 0.05 = 1.2 seconds.
void PopupExpedition::actionSlotStart() {
  _missionPicture->removeAll();
  _missionPicture->run(
      action::repeat(ui::play("Assets/ui/expedition/expedition_mission1_%d.png", 6, 0.05f), 4));
}

// --- Searching ----------------------------------------------------------------------------------

void PopupExpedition::onClickSearch() {
  // The first search is free. A mission that waits for its start can be exchanged for gems after a
  // question, and one that has started can't be exchanged at all, so the compass is silent until
  // it has been collected.
  if (!_mission) return search(false);
  if (_mission->hasStarted()) return;
  PopupDefault* question =
      PopupDefault::create(ui::text("t_ui_notice"), ui::text("t_ui_expedition_notice_12"));
  question->addButton(ui::text("t_ui_cancel"));
  // Without a price item the question has only its cancel button, and no paid search can follow.
  if (InfoItems* price = ItemsManager::getInstance()->getItems(E_ITEMS::GEM, searchPrice)) {
    question->addButton(price, false, whileAlive(this, [this](PopupDefault*) { onClickSearchOk(); }))
        ->setName("SEARCH_AGAIN");
  }
  question->show();
}

void PopupExpedition::onClickSearchOk() {
  // Checked before anything moves, so a player with too few gems keeps the mission and its picture
  // as they were.
  if (UserInfoMoney::getInstance()->getGem() < searchPrice)
    return showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
  actionSlotStart();
  search(true);
}

void PopupExpedition::search(bool isPaid) {
  SoundManager::SoundEffectStart("Sound/expedition_search.mp3");
  actionCompassStart();
  // Hides the old mission's pets and times while the search runs. It also makes showMissionLayer
  // treat the next mission as new, and so fade its panel in.
  _missionLayer->setVisible(false);
  // The compass turns for half a second before the request goes out, and the flag is stored just
  // ahead of it, as callbackSearch is told only the success and the code.
  PopupLoadingLock::during(this, 0.5f, [this, isPaid] {
    _isSearchPaid = isPaid;
    auto tell = PopupLoadingLock::whenAnswered(this, &PopupExpedition::callbackSearch);
    // The new mission costs its gems also when the screen has closed meanwhile.
    ExpeditionManager::getInstance()->requestExpeditionSearch(
        [isPaid, tell](bool succeeded, int code) mutable {
          // Paid here and not in callbackSearch, since this function uses no member of the screen.
          // A failed or a free search costs nothing.
          if (succeeded && isPaid) UserInfoMoney::getInstance()->setGem(-searchPrice, true);
          tell(succeeded, code);
        });
  });
}

void PopupExpedition::callbackSearch(bool succeeded, int code) {
  if (!succeeded)
    return closeWithNotice(code == expedition::code::noLives ? "t_ui_expedition_notice_7" : "t_ui_error_30");
  if (_isSearchPaid) {
    // The answer may come while the reels still turn, so their film is stopped before the closing
    // one. That has two pictures of 0.07 seconds, hence the wait of 0.14 before uiRedraw replaces
    // the picture.
    _missionPicture->stopActions();
    _missionPicture->run(ui::play("Assets/ui/expedition/expedition_mission2_%d.png", 2, 0.07f));
    return PopupLoadingLock::during(this, 0.14f, [this] { uiRedraw(); });
  }
  // The compass swells, and slides aside to make room for the mission.
  const Vec2 aside(compassPanelWidth / 2, _compass->position().y);
  // Without this the needle would stay opaque while the face fades.
  _compass->setCascadesOpacity(true);
  _compass->run(action::sequence(
      action::scaleTo(0.4f, 1.5f),
      action::together(action::scaleTo(0.2f, 1), action::moveTo(0.2f, aside), action::fadeTo(0.2f, 150))));
  // As long as the motion above: 0.4 seconds of swelling and 0.2 of sliding. A change to one needs
  // the same change to the other.
  PopupLoadingLock::during(this, 0.6f, [this] { uiRedraw(); });
}

// --- Starting and collecting --------------------------------------------------------------------

void PopupExpedition::onClickStart() {
  if (!_mission) return;
  // Pet 0 means that none is chosen. The player's own pet is required, a friend's is not, and the
  // kraken's mission goes without either.
  if (_mission->getPet() == 0 && !_mission->isKraken()) {
    PopupDefault::showNotice("t_ui_expedition_notice_9");
    return;
  }
  ExpeditionManager::getInstance()->requestExpeditionStart(
      PopupLoading::whenAnswered(this, &PopupExpedition::callbackStart));
}

void PopupExpedition::callbackStart(bool succeeded, int code) {
  if (!succeeded) return closeWithNotice(failureText(code));
  uiRedraw();
  // uiRedraw has just taken the manager's mission anew, and that may be null.
  if (!_mission) return;
  SoundManager::SoundEffectStart(_mission->isKraken() ? "Sound/kraken_dive.mp3"
                                                      : "Sound/expedition_start.mp3");
  if (!_mission->isKraken()) offerVideo(E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP);
}

void PopupExpedition::onClickReward() {
  // The mission can have been replaced since the button was built, so its state is asked again.
  if (!_mission || !_mission->hasEnded()) return;
  ExpeditionManager::getInstance()->requestExpeditionReward(
      PopupLoading::whenAnswered(this, &PopupExpedition::callbackReward));
}

void PopupExpedition::callbackReward(bool succeeded, int code) {
  if (!succeeded) return closeWithNotice(failureText(code));
  SoundManager::SoundEffectStart("Sound/expedition_home.mp3");
  // Has to be read before uiRedraw, which replaces the mission that was collected. The kraken is
  // left out below because its extra mission is offered when it is called, in
  // callbackUseKrakenTicket.
  const bool wasKraken = _mission && _mission->isKraken();
  uiRedraw();
  if (!wasKraken) offerExtraMission();
}
