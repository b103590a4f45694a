/*
 * Draws the sea of the expeditions and moves what lives on it. init sets up the water, the airship
 * with its clock, the gulls and two clouds; after that the owner calls actionAirship for a mission
 * to an island or uiMapKraken for the kraken. Both read from the mission whether it has started,
 * is running or has ended. They only add to the map and take nothing away, so a changed mission
 * needs a new map. The airship's place is never stored: it follows from the time that is left when
 * the map is drawn.
 */
#include "game/expedition/ExpeditionMap.h"

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/ui/Countdown.h"
#include "game/ui/Ui.h"

namespace {

constexpr Vec2 harbour{375, 510}, krakenPlace{340, 740};
// The kraken lies below the gulls and clouds, which pass over it, while the airship gets skyZ + 1
// and stays above them.
constexpr int krakenZ = 9, skyZ = 10;

// Where a flight ends and the point that pulls its curve aside. The dotted trail leans towards the
// bend but doesn't pass through it.
struct Route {
  Vec2 island;
  Vec2 bend;
};

// Types 1 and 2 have their own islands; every other type, 3 among them, gets the last one.
Route routeOf(int missionType) {
  if (missionType == 1) return {{650, 620}, {375, 601}};
  if (missionType == 2) return {{100, 680}, {375, 601}};
  return {{500, 1000}, {270, 800}};
}

// Plays the four pictures of a path for ever.
Sprite* addMoving(Node* parent, const char* pictures, float secondsPerPicture, Vec2 place, int z) {
  // The pictures are numbered from 1, and the name holds a placeholder for that number. The first
  // one gives the sprite its look until the animation takes over.
  Sprite* sprite = ui::put(parent, Sprite::create(SafeFormat::fill(pictures, 1)), place);
  sprite->setZ(z);
  sprite->run(action::forever(ui::play(pictures, 4, secondsPerPicture)));
  return sprite;
}

// A speech bubble with a clock in it; gives back the clock.
CText* addClock(Node* bearer, Vec2 foot) {
  // The plate hangs on its bearer, so the clock moves and hides with it.
  Node* plate =
      ui::put(bearer, Sprite::create("Assets/ui/expedition/expedition_airship_text.png"), foot, {0.5f, 0});
  ui::put(plate, Sprite::create("Assets/icon/icon_treasure.png"), {50, 36}, {1, 0.5f});
  CText* clock = ui::label(ui::asClock(ui::TimeLeft(0)), {.size = 21, .color = Rgb::black});
  clock->setName("MAP_CLOCK");
  return ui::put(plate, clock, {52, 36}, {0, 0.5f});
}

}  // namespace

bool ExpeditionMap::init(Size size) {
  if (!ClipBox::init()) return false;
  setContentSize(size);
  _sea =
      ui::put(this, Sprite::create("Assets/ui/expedition/expedition_bg.png"), {size.width / 2, 0}, {0.5f, 0});
  addMoving(_sea, "Assets/ui/expedition/expedition_bg_%d.png", 0.25f, ui::middle(_sea), 0);

  _airship = addMoving(_sea, "Assets/ui/expedition/expedition_airship1_%d.png", 0.15f, harbour, skyZ + 1);
  _airship->setName("AIRSHIP");
  // This point of the picture, not its middle, is what stands in the harbour, follows the route
  // and lands on the island.
  _airship->setAnchor(0.38f, 0.23f);
  _airshipTime = addClock(_airship, {_airship->width() / 2 - 20, _airship->height() - 10});
  uiGulls();
  // The two clouds start together but repeat after 15 and 20 seconds, so their rounds coincide
  // only once a minute.
  uiCloud(15);
  uiCloud(20);
  return true;
}

// --- Passers-by ---------------------------------------------------------------------------------

Vec2 ExpeditionMap::anywhere(int lowest, int highest) const {
  // Picks any x across the sea. The gulls pass the same height twice to fix y and leave only x to
  // chance.
  const int x = Random::between(0, static_cast<int>(_sea->width()));
  return Vec2(x, Random::between(lowest, highest));
}

void ExpeditionMap::uiGulls() {
  constexpr int outside = 50;
  Sprite* gulls = addMoving(_sea, "Assets/ui/expedition/expedition_bg_obj_2_%d.png", 0.1f,
                            {_sea->width() + outside, -outside}, skyZ);
  // Runs anew in each round, so that every flight gets fresh points; a single action repeated for
  // ever would fly the same curve each time.
  const auto cross = [this, gulls] {
    const auto at = [this](int y) { return anywhere(y, y); };
    const int top = static_cast<int>(_sea->height());
    gulls->run(action::sequence(action::bezierTo(30, at(-outside), at(top / 2), at(top + outside)),
                                action::placeAt(at(-outside))));
  };
  // A flight takes 30 seconds and ends by putting the gulls back below the sea. The extra second
  // lets it finish before the next one starts on the same sprite.
  gulls->run(action::forever(action::sequence(action::call(cross), action::wait(31))));
}

// A cloud is seen for at most 1 + 13 + 1 = 15 seconds. secondsBetween must not be shorter, or a
// new round would start while the last still moves and fades the same sprite.
void ExpeditionMap::uiCloud(float secondsBetween) {
  Sprite* cloud =
      ui::put(_sea, Sprite::create("Assets/ui/expedition/expedition_bg_obj_1.png"), ui::middle(_sea));
  cloud->setZ(skyZ);
  cloud->setOpacity(0);
  const auto drift = [this, cloud] {
    const auto stay = static_cast<float>(Random::between(6, 13));
    cloud->setPosition(anywhere(300, static_cast<int>(_sea->height())));
    cloud->run(action::sequence(action::fadeIn(1), action::wait(stay), action::fadeOut(1)));
    // Runs beside the fading and lasts just as long, with the 2 standing for both fades, so the
    // cloud drifts for as long as it can be seen.
    cloud->run(action::moveBy(stay + 2, {-200, 0}));
  };
  cloud->run(action::forever(action::sequence(action::call(drift), action::wait(secondsBetween))));
}

// --- The flight ---------------------------------------------------------------------------------

void ExpeditionMap::actionAirship(const InfoExpeditionMission& mission) {
  const Route route = routeOf(mission.getType());
  addMoving(_sea, "Assets/ui/expedition/expedition_route_1_%d.png", 0.15f, route.island, skyZ)
      ->setAnchor(0.5f, 0);
  // The title stands below the marker, where the airship doesn't cover it when it lands.
  CText* title =
      ui::label(mission.getTypeTitle(), {.size = 28, .color = ui::gold, .box = {138, 40}, .wraps = false});
  Node* sign = NineSlice::create("Assets/ui/expedition/balance_box.png", {}, {150, 40});
  ui::put(_sea, sign, route.island - Vec2(0, 34), {0.5f, 1})->setZ(skyZ);
  ui::put(sign, title, ui::middle(sign));
  if (!mission.hasStarted()) return;

  uiTrail(route.bend, route.island);
  // Of the three islands only the one at x = 100 lies left of the harbour at 375, so only there
  // the picture is mirrored.
  _airship->setFlippedX(route.island.x < harbour.x);
  if (mission.hasEnded()) return _airship->setPosition(route.island);
  ui::countDown(_airshipTime, mission.getTimeEnd(), ui::asClock);
  // What a friend or a video has saved counts as flown.
  const auto left = static_cast<float>(mission.getTimeEnd() - UtilsDate::getTime());
  // The flight is laid out over the full hours of the mission and then moved forward to the
  // present. With 3 hours and 2700 seconds left, it starts 10800 - 2700 = 8100 seconds in. Should
  // more time be left than the mission takes, the clamp keeps the airship at the start.
  const float duration = static_cast<float>(mission.getHour()) * expedition::secondsPerHour;
  _airship->run(action::bezierTo(duration, harbour, route.bend, route.island))
      ->advance(std::clamp(duration - left, 0.0f, duration));
}

// Sets dots along a quadratic Bézier curve with the bend as its control point. Their number comes
// from the straight distance: the island at (650, 620) is about 296 away, which gives 9 dots.
// Their shares run from 0.05 to about 0.94, so none lies on the harbour or the island itself.
void ExpeditionMap::uiTrail(Vec2 bend, Vec2 island) {
  constexpr float spacing = 30, firstShare = 0.05f;
  const int dots = static_cast<int>((island - harbour).length() / spacing);
  for (int dot = 0; dot < dots; ++dot) {
    const float gone = firstShare + static_cast<float>(dot) / dots, left = 1 - gone;
    ui::put(_sea, Sprite::create("Assets/ui/expedition/expedition_route_1_0.png"),
            harbour * (left * left) + bend * (2 * gone * left) + island * (gone * gone));
  }
}

// --- The kraken ---------------------------------------------------------------------------------

void ExpeditionMap::uiMapKraken(const InfoExpeditionMission& mission, std::function<void()> onBack) {
  const char* pictures = mission.hasEnded() ? "Assets/ui/expedition/expedition_Kraken_2_%d.png"
                                            : "Assets/ui/expedition/expedition_kraken_1_%d.png";
  Sprite* kraken = addMoving(_sea, pictures, 0.2f, krakenPlace, krakenZ);
  kraken->setName("KRAKEN");
  if (!mission.hasStarted()) return;

  // The kraken takes over the clock; the airship's own hides together with its bearer.
  _airship->setVisible(false);
  CText* clock = addClock(kraken, {kraken->width() / 2, kraken->height()});
  if (!mission.isRunning()) return;
  addMoving(_sea, "Assets/ui/expedition/expedition_kraken_fx_1_%d.png", 0.1f, krakenPlace, krakenZ);
  ui::countDown(clock, mission.getTimeEnd(), ui::asClock, std::move(onBack));
}
