/*
 * Draws the hall as pixel art standing at fixed places. The crew, the furniture and the gummy are
 * placed once by init, and afterwards only the manager is replaced by a timer. Figures and
 * furniture go through stand(), which turns a depth below the room's top into a position; the
 * gummy is a button and is placed from the bottom instead. The order of the place tables matters,
 * since a picture's number selects its entry.
 */
#include "game/adventure/hall/HallRoom.h"

#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/core/TovUtils.h"
#include "game/prison/PrisonManager.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

namespace {

constexpr float roomScale = 4, crewScale = 3;

}  // namespace

bool HallRoom::init(Size size, MenuItem::Callback onGummy) {
  if (!Node::init()) return false;
  // Needed before anything is placed, because stand() and the background measure from the room's
  // height and width.
  setContentSize(size);
  ui::put(this, ui::pixelArt("Assets/ui/adventure/adventure_main_bg1_1.png", roomScale),
          {width() / 2, height()}, {0.5f, 1});
  uiMember();
  uiFurniture();
  constexpr float secondsAtOnePlace = 10;
  addRefresher(this, secondsAtOnePlace, [this] { uiManagerCat(); });
  // The gummy is checked only here, so a room that is already built keeps its button after the
  // gummy has been taken.
  if (!PrisonManager::getInstance()->isGummy()) uiGummie(std::move(onGummy));
  return true;
}

// The depth is measured to the sprite's lower edge: in a room 575 high, a depth of 311 puts that
// edge at 264. A higher z draws the sprite in front of others.
Sprite* HallRoom::stand(Sprite* sprite, const Place& place) {
  sprite->setFlippedX(place.isMirrored);
  ui::put(this, sprite, {place.x, height() - place.depth}, {0, 0})->setZ(place.z);
  return sprite;
}

void HallRoom::uiMember() {
  // By the number of the figure. The first member of a party is its wagon, which stays outside.
  constexpr int wagon = 1, firstFigure = 2;
  // Nine places for figures 2 to 10: figure 2 takes the first entry and figure 10 the last.
  static constexpr Place places[] = {{654, 311, 1, true}, {27, 301, 1},        {289, 444, 5, true},
                                     {308, 308, 1, true}, {495, 440, 5},       {395, 357, 2},
                                     {17, 450, 5},        {180, 374, 3, true}, {649, 452, 5, true}};
  for (const InfoAdventureParty* party : AdventureManager::getInstance()->getListParty()) {
    if (!party->isOpen()) continue;
    for (const InfoAdventureMember* member : party->getListMemeber()) {
      const int figure = member->getImageIdx(), place = figure - firstFigure;
      // Leaves out wagons, members who haven't joined and figures without a place. The range check
      // protects the table lookup below, since the figure's number comes from the table of
      // members.
      if (member->getIdx() == wagon || !member->isOpen() || place < 0 || place >= std::ssize(places))
        continue;
      // The doubled percent sign survives this formatting as "%d", which animated() fills later.
      // Figure 3 of grade 2 gives "adventure_crew_3_2_%d.png".
      const std::string pictures = TovUtils::format("Assets/ui/adventure/adventure_crew_%d_%d_%%d.png",
                                                    figure, member->getImageGrade());
      stand(hallLooks::animated(pictures, 2, crewScale), places[place])->setName("FIGURE");
    }
  }
}

void HallRoom::uiFurniture() {
  static constexpr Place places[] = {
      {228, 348, 2}, {68, 352, 2}, {348, 392, 2}, {488, 428, 4}, {156, 424, 3}};
  int number = 0;
  for (const Place& place : places) {
    // The number rises with each place, so the five places belong to pictures 01 to 05 in this
    // order.
    const std::string picture = TovUtils::format("Assets/ui/adventure/adventure_main_obj_%02d.png", ++number);
    stand(ui::pixelArt(picture, roomScale), place);
  }
}

void HallRoom::uiManagerCat() {
  static constexpr Place places[] = {{40, 200}, {142, 236}, {456, 208}, {564, 300}, {96, 424, 3}};
  // One number picks both the picture and the place, so picture 3 always stands at {456, 208}. The
  // same number may come up twice running, and then the manager stays where he is.
  const int number = Random::between(1, std::size(places));
  const std::string pictures = TovUtils::format("Assets/ui/adventure/adventure_manager_%d_%%d.png", number);
  // The old sprite goes first, so that there is never more than one under this name.
  remove("MANAGER");
  stand(hallLooks::animated(pictures, 2, roomScale), places[number - 1])->setName("MANAGER");
}

void HallRoom::uiGummie(MenuItem::Callback onGummy) {
  // The button's own picture is an empty group of 80 by 160, which sets the area to press; the
  // gummy and the arrow are only children on top of it.
  auto* button = TovNode::TovMenuItemSprite::create(ui::group({80, 160}), nullptr, std::move(onGummy));
  button->setName("GUMMY");
  ui::put(ui::addMenu(this), button, {224, 266}, {0, 0});
  ui::put(button, hallLooks::animated("Assets/ui/prison/jelly/pet_gummy_%d.png", 4, roomScale),
          {button->width() / 2, 0}, {0.5f, 0});
  // The upper half of its picture is empty.
  constexpr float gummyHeight = 66;
  ui::put(button, hallLooks::animated("Assets/ui/prison/arrow_%d.png", 6, 1),
          {button->width() / 2, gummyHeight}, {0.5f, 0});
}
