#include <map>
#include <mutex>

#include "base/Painter.h"
#include "places/tower/Tower.h"

namespace places {

namespace {

struct Place {
  void (*paint)(Scene&) = nullptr;
  Look look;
  int bays = 3;
};

// By the number in the pictures' names.
const std::map<int, Place> tower = {
    {1, {dungeon, {0x76708F, 0xB03444, 0xFFA040, 0x8884B4, nightDrapes}, 4}},
    {1000, {overgrownHall, {0x66786C, 0x9A5830, 0xF0D060, 0x80A0A0}}},
    {2000, {sandTomb, {0xB08858, 0x308890, 0xFFA848, 0x90789A, nightDrapes}}},
    {3000, {iceHall, {0x506C9C, 0x4048A0, 0x68B8E8, 0x7880AC}}},
    {4000, {crypt, {0x666478, 0x603888, 0x68E890, 0x807CA8, pineDrapes}}},
    {5000, {forge, {0x584450, 0x983028, 0xFF8838, 0x987888, nightDrapes}}},
    {6000, {floodedTemple, {0x98A8A8, 0x287898, 0xFFB058, 0x8884AC}}},
    {7000, {mine, {0x705C58, 0xA06030, 0xFFB850, 0x847C9C, nightDrapes}}},
    {8000, {library, {0x845438, 0x386858, 0xFFC068, 0x8878A0, pineDrapes}}},
    {9000, {coralGrotto, {0x46688A, 0xD07098, 0x80F0E0, 0x7098B8, pineDrapes}}},
    {12000, {blossomGarden, {0x9890A8, 0xB04068, 0xFFB070, 0x988CBC, nightDrapes}}},
    {14000, {mushroomCave, {0x504870, 0x884098, 0x98F0B0, 0x8888B8, pineDrapes}}},
    {16000, {crystalHall, {0x54448A, 0x3858B0, 0xE090FF, 0x8C84BC, pineDrapes}}},
    {18000, {clockwork, {0x80603E, 0x286878, 0xFFC860, 0x988490, nightDrapes}}},
    {20000, {summit, {0x8480B0, 0x3840A0, 0x80C8FF, 0x8480B8}}},
};

// By the kind of floor, from 1.
constexpr void (*occasions[])(Scene&) = {[](Scene&) {}, addFeast, addLair, addHellGate};

// A place is painted once for all its kinds of floor and their strips.
const Pixmap& panorama(int number, int kind) {
  struct Painted {
    std::once_flag once;
    std::map<int, Pixmap> kinds;
  };
  static std::mutex guard;
  static std::map<int, Painted> all;
  std::unique_lock lock(guard);
  Painted& painted = all[number];
  lock.unlock();
  std::call_once(painted.once, [&] {
    const Place& place = tower.at(number);
    Scene plain(place.bays, place.look);
    place.paint(plain);
    // Only the first place has the gate.
    for (int i = 0; i < std::ssize(occasions) - (number != 1); ++i) {
      Scene scene = plain;
      occasions[i](scene);
      painted.kinds.emplace(i + 1, scene.litForFight());
    }
  });
  return painted.kinds.at(kind);
}

// The lists are the place, the kind of floor and the strip.
const Painter painter("tower", [](const Order& order) {
  return cutOut(panorama(order.number(0), order.number(1)), (order.number(2) - 1) * bay, 0, order.width,
                order.height);
});

// A low view of the place that the word names, for a figure that stands 19 pixels above its lower edge.
const Painter viewPainter("tower_view", [](const Order& order) {
  constexpr int groundAboveEdge = 19;
  return cutOut(panorama(std::stoi(order.words.at(0)), 1), bay / 2,
                groundLine + groundAboveEdge - order.height, order.width, order.height);
});

}  // namespace

}  // namespace places
