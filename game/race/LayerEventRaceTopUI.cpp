/*
 * Builds two strips of the bar's size, one with buttons and balances and one with the map, and
 * lets the clip box show one at a time. The ready event slides both up so that the map takes the
 * lobby's place, and the start event begins the updates that move its icons. Nothing slides them
 * back: for the next race the screen makes a new bar, which also brings the balances up to date.
 */
#include "game/race/LayerEventRaceTopUI.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/race/EventRaceManager.h"
#include "game/race/PopupEventRaceRankRewardInfo.h"
#include "game/race/RaceViews.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The count may reach up to `right`.
void addBalance(Node* strip, const char* name, const char* picture, float left, float right,
                const std::string& count, Rgb color) {
  const float y = strip->height() / 2;
  const float x = ui::put(strip, Sprite::create(picture), {left, y}, {0, 0.5f})->boundingBox().right() + 4;
  // The label gets the room between the picture and `right`, so a wider picture leaves less for
  // the count.
  CText* label = ui::label(count, {.size = 30,
                                   .color = color,
                                   .box = {right - x, 0},
                                   .horizontal = Align::start,
                                   .wraps = false,
                                   .font = fonts::number});
  ui::put(strip, label, {x, y}, {0, 0.5f})->setName(name);
}

}  // namespace

LayerEventRaceTopUI::~LayerEventRaceTopUI() {
  EventRaceManager::unSubAllEvents(this);
}

bool LayerEventRaceTopUI::init(Size size) {
  if (!ClipBox::init()) return false;
  setContentSize(size);
  _lobby = ui::put(this, ui::group(size), {});
  // One full height below the bar, where the clipping hides it until the race is ready.
  _minimap = ui::put(this, ui::group(size), {0, -size.height});
  uiLobby();
  uiMinimap();
  auto* race = EventRaceManager::getInstance();
  race->subRaceReadyEvent(EventRaceManager::listener(this, &LayerEventRaceTopUI::onEventGameRaedy));
  race->subRaceStartEvent(EventRaceManager::listener(this, &LayerEventRaceTopUI::onEventGameStart));
  return true;
}

void LayerEventRaceTopUI::uiLobby() {
  constexpr Rgb ink{110, 80, 30}, violet{214, 130, 255};
  const auto* race = EventRaceManager::getInstance();
  // Asked at the press and not here, because the buttons are made before the race begins.
  const auto isRacing = [] { return EventRaceManager::getInstance()->isGameRunning(); };

  auto* help = raceViews::addButton(_lobby, "RACE_HELP", "Assets/ui/race_event/race_btn_gameinfo.png",
                                    {10, 6, 190, 44}, [=] {
                                      if (!isRacing()) raceViews::showHelp();
                                    });
  ui::put(help, raceViews::line(ui::text("t_ui_event_race_info_title_1"), 20, ink, {135, 39}, Align::start),
          {15, 22}, {0, 0.5f});
  raceViews::addButton(_lobby, "RACE_REWARDS", "Assets/icon/icon_reward_info_box.png", {210, 6, 44, 44}, [=] {
    if (!isRacing()) showPopup<PopupEventRaceRankRewardInfo>();
  });

  addBalance(_lobby, "RACE_TICKETS", raceViews::ticketIcon, width() - 300, width() - 200,
             std::to_string(race->getTicket()), ui::yellow);
  addBalance(_lobby, "RACE_COINS", raceViews::coinIcon, width() - 180, width() - 5,
             raceViews::coins(race->getCoin()), violet);
}

void LayerEventRaceTopUI::uiMinimap() {
  // The ends of the rail, which don't stretch.
  constexpr float end = 79;
  auto* rail = NineSlice::create("Assets/ui/race_event/minimap_rail.png", {78, 0, 5, 46}, {width() - 10, 46});
  ui::put(_minimap, rail, {width() / 2, 5}, {0.5f, 0});
  // The icons' way leaves out both ends of the rail. In a bar 750 wide it measures 750 - 2 * 79 =
  // 592.
  _iconLayer = ui::put(_minimap, ui::group({width() - 2 * end, height() - rail->height()}), {end, 15});
  _iconLayer->setName("MAP_ICONS");
  for (const InfoEventRaceHorse* horse : EventRaceManager::getInstance()->getListHorse()) {
    const int idx = horse->getIdx();
    // Numbers rise along the list, so the first one beyond the lanes ends the loop.
    if (idx > raceCourse::lanes) break;
    Sprite* icon =
        Sprite::create(SafeFormat::fill("Assets/ui/race_event/minimap_race_rail_number%d.png", idx));
    // The tag is how update finds the horse again, as the records themselves may be replaced.
    ui::put(_iconLayer, icon, {}, {0.5f, 0})->setTag(idx);
  }
}

void LayerEventRaceTopUI::onEventGameRaedy() {
  // Both move by the same height, so the lobby leaves at the top as the map arrives from below.
  for (Node* strip : {_lobby, _minimap}) strip->run(action::moveBy(0.2f, {0, height()}));
}

void LayerEventRaceTopUI::onEventGameStart() {
  startUpdate();
}

// Who is ahead is drawn on top.
void LayerEventRaceTopUI::update(float) {
  // Walks over a copy of the list, because setZ changes the drawing order of the children.
  for (Node* icon : Vector<Node*>(_iconLayer->children())) {
    const InfoEventRaceHorse* horse = EventRaceManager::getInstance()->getInfoHorse(icon->tag());
    if (!horse) continue;
    // The share of the course that is done becomes the same share of the layer's width: halfway to
    // the finish is its middle.
    icon->setX(_iconLayer->width() * horse->getCurrentSection() / raceCourse::finish);
    // Within one whole section the rank decides: 40.6 in first place gives 39, and 40.2 in second
    // gives 38.
    icon->setZ(static_cast<int>(horse->getCurrentSection()) - horse->getCurrentRank());
  }
}
