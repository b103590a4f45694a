/*
 * Draws the world map with its moving scenery, lays touch regions with signs over it and puts a
 * summary of the chosen party at the foot. These three parts have their own container nodes, which
 * are emptied and refilled on every refresh, so init must create all of them before the first one.
 * A press on an open area leads to its stages, and one on a closed area to the upgrade that would
 * open it. Once a sending has been answered, the stage popup calls back and this popup informs its
 * own opener and closes.
 */
#include "game/adventure/map/PopupAdventureWorldMap.h"

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Layout.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/map/PopupAdventureStage.h"
#include "game/adventure/parties/UILayerAdventurePartyMiniSpec.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/TovUtils.h"
#include "game/ui/Ui.h"

namespace {

constexpr float fullHeight = 1280, mapWidth = 740, mapBottom = 300;
// The summary of the guild's own party covers the foot of the map.
constexpr float ownSummaryHeight = 450, friendsSummaryHeight = 300;

// Where an area takes touches, in the map of a frame of the full height.
struct Region {
  Size size;
  Vec2 centre;
};
// The position in this table is the link to an area: entry 0 belongs to area 1, and so on. A new
// area needs an entry here to become touchable.
const Region regions[] = {{{290, 260}, {600, 380}}, {{300, 130}, {180, 670}}, {{160, 150}, {160, 480}},
                          {{190, 160}, {650, 630}}, {{170, 150}, {100, 280}}, {{300, 150}, {160, 840}},
                          {{250, 170}, {500, 830}}};

// The numbers of a stage's markers and of their texts.
enum Marker { OPEN = 1, RUNNING = 2, COMPLETE = 3, LOCKED = 4 };

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

Marker markerOf(const InfoAdventureStage& stage) {
  // The first state that holds wins, so a stage that is both open and running shows as running.
  return stage.isComplete() ? COMPLETE : stage.isRunning() ? RUNNING : stage.isOpen() ? OPEN : LOCKED;
}

Sprite* markerPicture(int marker) {
  return Sprite::create(TovUtils::format("Assets/ui/adventure/adventure_work_icon%02d.png", marker));
}

// Hung by the top centre, so all layers of the map picture line up whatever the height of the
// window.
Sprite* hang(Node* map, const std::string& picture) {
  return ui::put(map, ui::pixelArt(picture, 1), {map->width() / 2, map->height()}, {0.5f, 1});
}

void addMarkers(Node* region, const InfoAdventureMap& area, float top) {
  constexpr float pitch = 30;
  std::vector<Marker> markers;
  for (const InfoAdventureStage* stage : area.getListStage()) {
    // Stage 0 belongs to the tutorial.
    if (stage->getIdx() != 0) markers.push_back(markerOf(*stage));
  }
  // Centres the row of markers. Three of them in a region 290 wide start at (290 - 60) / 2 = 115
  // and stand at 115, 145 and 175, around the middle at 145.
  float x = (region->width() - pitch * (markers.size() - 1.0f)) / 2;
  for (const Marker marker : markers) {
    ui::put(region, markerPicture(marker), {x, top}, {0.5f, 1});
    x += pitch;
  }
}

// The area's number, a pin or a lock above it, and its stages below.
void addSigns(Node* region, const InfoAdventureMap& area, int number) {
  Sprite* plate =
      ui::put(region, Sprite::create("Assets/ui/adventure/adventure_area_text.png"), ui::middle(region));
  ui::put(plate, ui::label(std::to_string(number), {.size = 25}), ui::middle(plate));
  const Vec2 above = plate->position() + Vec2(0, plate->height() / 2 + 4);
  // A closed area shows only its number and the lock; its stages get no markers.
  if (!area.isOpen()) {
    ui::put(region, Sprite::create("Assets/ui/adventure/adventure_area_select_lock.png"), above, {0.5f, 0});
    return;
  }
  ui::put(region, Sprite::create("Assets/ui/adventure/adventure_area_select.png"), above, {0.5f, 0})
      ->run(action::forever(action::sequence(action::moveBy(0.5f, {0, 15}), action::moveBy(0.5f, {0, -15}))));
  addMarkers(region, area, plate->position().y - plate->height() / 2 - 5);
}

// Runs now, and then every so many seconds.
void every(float seconds, Node* node, std::function<void()> event) {
  // The wait starts as soon as the event has been called, not when the actions it started are
  // over. Those must therefore fit into the given seconds, or two rounds overlap.
  node->run(action::forever(action::sequence(action::call(std::move(event)), action::wait(seconds))));
}

float anywhere(float from, float to) {
  // Both limits and the result are whole numbers, as fractions are cut off.
  return static_cast<float>(Random::between(static_cast<int>(from), static_cast<int>(to)));
}

void addGulls(Node* sky) {
  constexpr float beyondEdge = 50;
  const Size size = sky->contentSize();
  Sprite* gulls =
      ui::put(sky, Sprite::create("Assets/ui/adventure/adventure_bg_obj_2_1.png"), {0, -beyondEdge});
  gulls->run(action::forever(ui::play("Assets/ui/adventure/adventure_bg_obj_2_%d.png", 4)));
  // The flight lasts 30 seconds of the 31, so one has ended before the next sets the gulls back
  // below the lower edge.
  every(31, gulls, [gulls, size] {
    const auto at = [size](float y) { return Vec2(anywhere(0, size.width), y); };
    gulls->setPosition(at(-beyondEdge));
    gulls->run(action::bezierTo(30, at(-beyondEdge), at(size.height / 2), at(size.height + beyondEdge)));
  });
}

void addCloud(Node* sky, float secondsBetween) {
  const Size size = sky->contentSize();
  Sprite* cloud =
      ui::put(sky, Sprite::create("Assets/ui/adventure/adventure_bg_obj_3_1.png"), ui::middle(sky));
  cloud->setOpacity(0);
  every(secondsBetween, cloud, [cloud, size] {
    // With a fade of 1 second at each end, a cloud is busy for stay + 2 seconds. That is 15 at
    // most, which still fits the shorter interval that uiMap passes.
    const float stay = anywhere(6, 13);
    cloud->setPosition(anywhere(0, size.width), anywhere(300, size.height));
    cloud->run(action::sequence(action::fadeTo(1, 128), action::wait(stay), action::fadeTo(1, 0)));
    // Runs beside the fades and takes just as long, so the cloud drifts for as long as it can be
    // seen.
    cloud->run(action::moveBy(stay + 2, {-200, 0}));
  });
}

// What reaches beyond it is cut off.
Layout* window(Size size) {
  Layout* layout = Layout::create();
  layout->setContentSize(size);
  layout->setClips(true);
  return layout;
}

}  // namespace

bool PopupAdventureWorldMap::init(int adventureID, bool isFriend) {
  if (!GuildPopup::init(DelegatePopupType::FRAMED)) return false;
  _adventureID = adventureID;
  _isFriend = isFriend;
  // On a screen lower than 1280 the frame shrinks to the screen; on a higher one it stays at 1280.
  _frame->setContentSize({750, std::min(height(), fullHeight)});
  standAtBottom();
  initUI();
  return true;
}

void PopupAdventureWorldMap::initUI() {
  addTitle(ui::text("t_ui_advt_worldmap_title_1"), 28);
  addCloseButton()->setCallback([this](Ref*) { onClickClose(); });
  const Size mapSize(mapWidth, _frame->height() - titleStripHeight - mapBottom);
  _mapArea = ui::put(_frame, window(mapSize), {5, mapBottom}, {0, 0});
  // Has the size and place of the map window but is a node of its own, so the touch regions are
  // not cut off by the window's clipping.
  _touchArea = ui::put(_frame, ui::group(mapSize), {5, mapBottom});
  // Must exist before callbackRefresh, since the legend takes its height from this node.
  _bottomArea =
      ui::put(_frame, ui::group({mapWidth, _isFriend ? friendsSummaryHeight : ownSummaryHeight}), {5, 0});
  callbackRefresh();
}

void PopupAdventureWorldMap::callbackRefresh() {
  uiMap();
  uiTouchArea();
  uiBottom();
}

void PopupAdventureWorldMap::uiMap() {
  _mapArea->removeAll();
  hang(_mapArea, "Assets/ui/adventure/adventure_bg.png");
  hang(_mapArea, "Assets/ui/adventure/adventure_bg_area.png")
      ->run(action::forever(action::sequence(action::fadeOut(1), action::fadeIn(1))));
  hang(_mapArea, "Assets/ui/adventure/adventure_bg_obj_1_1.png")
      ->run(action::forever(ui::play("Assets/ui/adventure/adventure_bg_obj_1_%d.png", 4, 0.25f)));
  for (const InfoAdventureMap* area : manager().getListMap()) {
    // Each closed area gets a darkened cover picture, chosen by the area's number.
    if (area->isOpen()) continue;
    hang(_mapArea, TovUtils::format("Assets/ui/adventure/adventure_bg_lock_%02d.png", area->getIdx()))
        ->setColor({120, 120, 120});
  }
  addGulls(_mapArea);
  for (const float secondsBetween : {15, 20}) addCloud(_mapArea, secondsBetween);
  // Comes after the scenery and needs no clearing of its own, because the legend is a child of the
  // map that was emptied above.
  uiLegend();
}

void PopupAdventureWorldMap::uiLegend() {
  constexpr float pitch = 142;
  // Set 5 above whatever the summary covers of the map: for the own party at 450 - 300 + 5 = 155,
  // for a friend's at 5.
  Node* legend =
      ui::put(_mapArea, NineSlice::create("Assets/ui/adventure/adventure_work_info_box.png", {}, {590, 34}),
              {mapWidth / 2, _bottomArea->height() - mapBottom + 5}, {0.5f, 0});
  const ui::Look look{.size = 22, .box = {108, 32}, .horizontal = Align::start, .wraps = false};
  for (const Marker marker : {OPEN, RUNNING, COMPLETE, LOCKED}) {
    // The marker's number gives its column: OPEN starts at 14 and COMPLETE at 14 + 2 * 142 = 298.
    const Vec2 place(14 + pitch * (marker - 1), legend->height() / 2);
    const float width = ui::put(legend, markerPicture(marker), place, {0, 0.5f})->width();
    ui::put(legend, ui::label(ui::text("t_ui_advt_stage_state_" + std::to_string(marker)), look),
            place + Vec2(width + 5, 0), {0, 0.5f});
  }
  Node* hint = ui::put(_mapArea, NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, {240, 40}),
                       {mapWidth / 2 - 20, legend->boundingBox().top() + 5}, {0.5f, 0});
  ui::put(hint, ui::label(ui::text("t_ui_advt_worldmap_info_1"), {.size = 26, .box = {224, 38}}),
          ui::middle(hint));
}

void PopupAdventureWorldMap::uiTouchArea() {
  // In a frame 1000 high, for example, the menu below is moved by 1000 - 1280 = -280, and a region
  // centred at 380 comes to lie at 100.
  _touchArea->removeAll();
  // The picture hangs from the top, so on a low screen the areas lie lower.
  auto* menu = ui::addMenu(_touchArea, {0, _frame->height() - fullHeight});
  const auto& areas = manager().getListMap();
  // Stops at the shorter of the two lists, so neither is read past its end. Areas beyond the table
  // are drawn without a touch region.
  for (int i = 0; i < std::min(std::ssize(regions), std::ssize(areas)); ++i) {
    // The press passes i + 1 as the area's number while the signs use areas[i], so the manager's
    // list has to be in the order of the area numbers, starting at 1.
    auto* region = TovNode::TovMenuItemSprite::create(ui::group(regions[i].size), nullptr,
                                                      [this, i](Ref*) { onClickArea(i + 1); });
    region->setName("AREA_" + std::to_string(i + 1));
    addSigns(ui::put(menu, region, regions[i].centre), *areas[i], i + 1);
  }
}

void PopupAdventureWorldMap::uiBottom() {
  _bottomArea->removeAll();
  const Size size = _bottomArea->contentSize();
  ui::put(_bottomArea, NineSlice::create("Assets/ui_common/box_item.png", {}, size), ui::middle(_bottomArea));
  auto* summary = UILayerAdventurePartyMiniSpec::create(size);
  summary->setAdventureID(_adventureID);
  summary->setIsFriend(_isFriend);
  summary->initUi();
  _bottomArea->add(summary);
}

void PopupAdventureWorldMap::onClickArea(int area) {
  const InfoAdventureMap* record = manager().getInfoMap(area);
  if (!record) return;
  const auto refresh = whileAlive(this, [this] { callbackRefresh(); });
  // The condition is the level of the office's map that the area asks for. An upgrade runs the
  // same refresh as one made from the stage list.
  if (!record->isOpen())
    return PopupAdventureStage::offerBetterMap(this, record->getOpenCondition(), refresh);

  auto* stages = PopupAdventureStage::create(_adventureID, area, _isFriend);
  // Both callbacks are bound to this popup's life, as the stage popup may still be there when this
  // one has gone.
  stages->setCallbackHide(whileAlive(this, [this] { callbackHide(); }));
  stages->setCallbackRefresh(refresh);
  stages->show();
}

void PopupAdventureWorldMap::onClickClose() {
  // Unlike callbackHide, this does not run _onHide, so an opener such as the friend list is not
  // told to close.
  if (!guild::mustSendParty()) hide();
}

void PopupAdventureWorldMap::callbackHide() {
  // The opener is told first, while this popup is still up.
  if (_onHide) _onHide();
  hide();
}
