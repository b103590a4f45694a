/*
 * Shows the expedition window and keeps it in step with the ExpeditionManager. It first draws what
 * the manager already knows, then asks for the cat and after that for the expeditions; either
 * failure closes it with a notice. Fresh state comes in through uiRedraw, which fetches the
 * mission again and rebuilds the layers from it. The cat's window and the videos lead back to the
 * same redraw, so the parts never need to update one another.
 */
#include "game/expedition/PopupExpedition.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/UtilsRect.h"
#include "game/core/items/E_ITEMS.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionMap.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/cat/PopupExpeditionCat.h"
#include "game/expedition/draw/PopupExpeditionDraw.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/shell/start/NewDay.h"
#include "game/story/StoryManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Gauge.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr int welcomeStory = 71;
// Stays true in the Store until the cat is clicked for the first time; the red dot on its button
// depends on it.
constexpr const char* firstVisitKey = "EXPEDITION_CAT_FIRST";
constexpr float buttonsHeight = 248, missionHeight = 183, margin = 25;

CText* outlined(const char* key) {
  return ui::outlinedLabel(ui::text(key), {.size = 21});
}

// The face of the button that leads to the draw board.
Node* shuffledCards() {
  Sprite* cards = Sprite::create("Assets/ui/friend/btn_draw_01.png");
  // The last step puts the first picture back, or the cards would rest on the sixth during the
  // wait.
  cards->run(
      action::forever(action::sequence(action::wait(0.3f), ui::play("Assets/ui/friend/btn_draw_%02d.png", 6),
                                       ui::play("Assets/ui/friend/btn_draw_%02d.png", 1))));
  Node* draw = ui::group({96, 96});
  ui::fit(ui::put(draw, cards, ui::middle(draw)), draw->width());
  return draw;
}

void addBookIcons(Node* book) {
  ui::put(book, ui::pixelArt("Assets/ui/tamrindex/icon_book.png", 2 / 3.0f), {18, book->height() / 2},
          {0, 0.5f});
  ui::put(book, Sprite::create("Assets/ui_common/btn_shortcuts_4.png"),
          {book->width() - 15, book->height() / 2}, {1, 0.5f});
}

}  // namespace

PopupExpedition::PopupExpedition() = default;
PopupExpedition::~PopupExpedition() = default;

// Takes the mission as the manager has it now, which may be null or out of date. The answers asked
// for in onEnter lead to a redraw that replaces it.
bool PopupExpedition::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _mission = ExpeditionManager::getInstance()->getMissionMy();
  initUi();
  return true;
}

void PopupExpedition::initUi() {
  const Size size(750, std::min(UtilsRect::getVisibleSize().height, 1302.0f));
  _frame->setContentSize(size);
  standAtBottom();
  const auto addLayer = [&](float bottom, float height) {
    return ui::put(_frame, ui::group({size.width - 20, height}), {size.width / 2, bottom}, {0.5f, 0});
  };
  // The widgets start above both panels, at 25 + 248 + 183 = 456. In a window of the full height
  // of 1302 that leaves them 1302 - 75 - 456 = 771, while the map reaches down behind the panels
  // and gets 1202.
  constexpr float widgetsBottom = margin + buttonsHeight + missionHeight, titleBand = 75;
  _mapLayer = addLayer(margin, size.height - titleBand - margin);
  _widgetLayer = addLayer(widgetsBottom, size.height - titleBand - widgetsBottom);
  _missionLayer = addLayer(margin, missionHeight);
  // Starts hidden, since it stands at the same bottom margin as the button layer.
  _missionLayer->setVisible(false);
  _buttonLayer = addLayer(margin, buttonsHeight);
  addTitle(ui::text("t_ui_expedition"));
  addCloseButton();
  uiMap();
  uiWidget();
  uiButton();
}

// --- Opening ------------------------------------------------------------------------------------

void PopupExpedition::onEnter() {
  DelegatePopup::onEnter();
  // The requests start only from this callback, whereas the story below is asked for at once and
  // doesn't wait for any answer.
  NewDay::ask(this, [this] { requestInfo(); });
  StoryManager::getInstance()->showStory(welcomeStory);
}

// Begins the chain of two requests. The cat comes first, and nothing is redrawn until both have
// succeeded, so the cat's bar and the missions appear from fresh data together.
void PopupExpedition::requestInfo() {
  ExpeditionManager::getInstance()->requestExpeditionCatInfo(
      PopupLoading::whenAnswered(this, &PopupExpedition::callbackCatInfo));
}

void PopupExpedition::callbackCatInfo(bool succeeded) {
  if (!succeeded) return closeWithNotice("t_ui_error_30");
  ExpeditionManager::getInstance()->requestExpeditionInfo(
      PopupLoading::whenAnswered(this, &PopupExpedition::callbackInfo));
}

void PopupExpedition::callbackInfo(bool succeeded) {
  if (!succeeded) return closeWithNotice("t_ui_error_30");
  uiRedraw();
  // Comes after the redraw, so that a claimed video changes a window which already shows the
  // current state.
  claimLostVideo();
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupExpedition::uiRedraw() {
  // The pointer is fetched again before anything is drawn, because the steps below read _mission
  // and an answer may have replaced it.
  _mission = ExpeditionManager::getInstance()->getMissionMy();
  // Must come before actionAirship, which draws on the map made here; on the old one it would add
  // a second marker and trail.
  uiMap();
  uiWidget();
  uiButton();
  // The mission panel and the flight belong to the islands, so a kraken mission stops here.
  // Without a mission the panel is still drawn, but no flight.
  if (_mission && _mission->isKraken()) return;
  uiMission();
  if (_mission) _map->actionAirship(*_mission);
}

// Builds a new map instead of changing the old one, whose methods only add nodes. _map always
// points to the one in the layer, so nobody may keep it across a redraw.
void PopupExpedition::uiMap() {
  _mapLayer->removeAll();
  _map = ExpeditionMap::create(_mapLayer->contentSize());
  _mapLayer->add(_map);
}

void PopupExpedition::uiWidget() {
  _widgetLayer->removeAll();
  uiShortcuts();
  uiLives();
  // The two balances hang from the top right, 40 and 90 below the edge of the layer.
  float y = _widgetLayer->height() - 40;
  for (const E_ITEMS item : {E_ITEMS::EXPEDITION, E_ITEMS::CAT_FOOD}) {
    const Vec2 place(_widgetLayer->width() - 14, y);
    ui::put(_widgetLayer, NineSlice::create("Assets/ui/expedition/balance_box.png", {}, {132, 46}), place,
            {1, 0.5f});
    UICurrency* balance = UICurrency::create(std::vector{item}, {126, 40});
    balance->setCurrencyEffect(false);
    ui::put(_widgetLayer, balance, place, {1, 0.5f});
    y -= 50;
  }
}

void PopupExpedition::uiShortcuts() {
  Node* menu = ui::addMenu(_widgetLayer);
  const float top = _widgetLayer->height();
  // Names the buttons so that they can be found in the tree, and returns them for the additions
  // some of them need.
  const auto add = [menu](const char* name, const char* picture, Vec2 place, MenuItem::Callback onClick) {
    Node* button = ui::put(menu, ui::button(picture, std::move(onClick)), place);
    button->setName(name);
    return button;
  };

  ui::put(menu,
          TovNode::TovMenuItemSprite::create(shuffledCards(), nullptr,
                                             [](Ref*) { showPopup<PopupExpeditionDraw>(); }),
          {60, top - 60})
      ->setName("DRAW");

  Node* cat = add("CAT", "Assets/ui/expedition/icon_cat_1_1.png", {60, top - 166},
                  [this](Ref* sender) { onClickCat(static_cast<Node*>(sender)); });
  uiCatBar(cat);
  // Asked again at every redraw. The default of true shows the dot to a player who has never
  // clicked the cat.
  if (Store::boolean(firstVisitKey, true))
    addReddot(cat, {cat->width() - 15, cat->height() - 15}, {0.5f, 0.5f}, true);

  Node* tickets = add("KRAKEN_TICKET", "Assets/ui/expedition/btn_kraken.png",
                      {_widgetLayer->width() - 92, top - 166}, [this](Ref*) { onClickKrakenTicket(); });
  ui::put(tickets, outlined("t_ui_expedition_kraken_ticket_name"), {tickets->width() / 2, 0}, {0.5f, 1});

  // It stands on whatever panel is the highest.
  const float bookY = _mission ? 0 : -missionHeight;
  Node* book = add("BOOK", "Assets/ui_common/btn_shotcut.png", {5, bookY + 5},
                   [](Ref*) { showPopup<PopupTamrinDexDefault>(PopupTamrinDexDefault::LOOTS); });
  book->setAnchor(0, 0);
  addBookIcons(book);
}

// Shows how full the cat's bag is.
void PopupExpedition::uiCatBar(Node* button) {
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  const InfoExpedCat* cat = manager->getCatInfo();
  // A cat that hasn't been found has no bag to show, so its button stays without a bar.
  if (!cat->isFound()) return;
  Node* track = ui::put(button, Sprite::create("Assets/ui/expedition/cat_progressbar_1_1.png"),
                        {button->width() / 2, -5}, {0.5f, 1});
  ProgressBar* bar = ui::addFill(track, "Assets/ui/expedition/cat_progressbar_1_2.png");
  bar->setName("CAT_BAR");
  // Takes the count of the last info answer as it is; the time since then, which isCatFinish adds,
  // isn't part of the bar.
  bar->setPercent(ui::percentDone(cat->getExplorationCount(), manager->getCatCapacity()));
}

void PopupExpedition::uiLives() {
  // More would run into the balances.
  constexpr int mostShown = 7;
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  const float top = _widgetLayer->height();
  // Draws one compass for each mission the day allows and fills as many as are left. With 4
  // allowed and 1 left, the first is full and three are spent. The seventh begins at 120 + 6 * 60
  // = 480.
  for (int life = 0; life < std::min(manager->getMissionLifeMax(), mostShown); ++life) {
    const char* picture = life < manager->getMissionLifeNow() ? "Assets/ui/expedition/icon_compass1_1.png"
                                                              : "Assets/ui/expedition/icon_compass1_2.png";
    ui::put(_widgetLayer, Sprite::create(picture), {120 + 60.0f * life, top - 8}, {0, 1});
  }
  ui::put(_widgetLayer, outlined("t_ui_expedition_msg_0"), {120, top - 82}, {0, 0.5f});
}

void PopupExpedition::onClickCat(Node* button) {
  // The dot goes at once, and the Store keeps it from coming back with the next redraw.
  button->remove(UIReddot::nodeName);
  Store::setBoolean(firstVisitKey, false);
  PopupExpeditionCat* cat = PopupExpeditionCat::create();
  // The lambda holds a bare pointer to this window, hence the whileAlive around it. Whatever
  // changes in the cat's window then shows up in the bar and the balances here.
  cat->setCallbackRedraw(whileAlive(this, [this] { uiRedraw(); }));
  cat->show();
}

// --- Videos -------------------------------------------------------------------------------------

void PopupExpedition::offerVideo(E_ADS_INTERSTITIAL_TYPE type) {
  PopupAdsInterstitial* offer = PopupAdsInterstitial::create(static_cast<int>(type));
  // No offer can be made for this type now; the window simply stays as it is.
  if (!offer) return;
  offer->setCallbackResult(whileAlive(this, [this](int watched) { callbackAdsInterstitial(watched); }));
  offer->show();
}

// A day that has its extra mission already allows more than the usual number.
void PopupExpedition::offerExtraMission() {
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  // With 3 allowed and none left the video is offered; with 4 allowed, or with one still left, it
  // isn't.
  if (manager->getMissionLifeMax() == expedition::livesADay && manager->getMissionLifeNow() == 0)
    offerVideo(E_ADS_INTERSTITIAL_TYPE::EXPEDITION_PLUS);
}

// The offer deals in plain numbers, so the type is turned back into its enum before it goes to the
// manager.
void PopupExpedition::callbackAdsInterstitial(int type) {
  ExpeditionManager::getInstance()->requestAdsInterstitial(
      E_ADS_INTERSTITIAL_TYPE(type),
      PopupLoading::whenAnswered(this, &PopupExpedition::callbackAdsInterstitialResult));
}

void PopupExpedition::callbackAdsInterstitialResult(bool succeeded, int code) {
  if (succeeded) return uiRedraw();
  // Only a video that was already used has its own text. All other codes, a missing answer
  // included, share the general one.
  PopupDefault::showNotice(code == expedition::code::videoTaken ? "t_ui_error_49" : "t_ui_error_30");
}

// One at each opening.
void PopupExpedition::claimLostVideo() {
  // The return inside the loop ends it at the first type found. If both are waiting, the extra
  // mission is claimed now and the jump has to wait for another opening.
  for (const auto type :
       {E_ADS_INTERSTITIAL_TYPE::EXPEDITION_PLUS, E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP}) {
    if (!AdsErrorManager::getInstance()->isErrorAdsInterstitial(type)) continue;
    return ExpeditionManager::getInstance()->requestAdsInterstitial(
        type, PopupLoading::whenAnswered(this, &PopupExpedition::callbackAdsInterstitialErrorReward));
  }
}

// A failure passes without a notice, unlike in callbackAdsInterstitialResult, because this claim
// was started by the window and not by a click.
void PopupExpedition::callbackAdsInterstitialErrorReward(bool succeeded, int) {
  if (!succeeded) return;
  PopupDefault::showNotice("t_ui_error_50");
  uiRedraw();
}
