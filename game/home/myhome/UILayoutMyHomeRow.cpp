// A floor of the house: the room with its resident and its screen for videos, and a box with its figures.

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/LoadingBar.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/home/myhome/UILayoutMyHome.h"
#include "game/player/Pets.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

namespace {

// Every second level brings new furniture.
std::string pictureOf(Room room) {
  constexpr int lastStage = 5;
  if (!room.isBuilt()) return "Assets/ui/myhome/myroom_0.png";
  // Levels 1 and 2 share stage 1, levels 3 and 4 stage 2, and from level 9 on it stays at 5. Room
  // 2 at level 4 gives (4 + 1) / 2 = 2 and so myroom2_2.png.
  return SafeFormat::fill("Assets/ui/myhome/myroom%d_%d.png", room.number(),
                          std::min((room.level() + 1) / 2, lastStage));
}

// Puts the hero into the first room, whose kind has no pet. He doesn't talk there and stands in
// the middle of the picture's lower edge.
void addHero(Node* picture) {
  Model::Hero* hero = Model::Hero::create(E_PLACE::NORMAL);
  hero->setTalkShow(false);
  hero->setMotion(0, 0);
  hero->actionRun();
  hero->getLayerCharacter()->setScale(0.75f);
  ui::put(picture, hero, {picture->width() / 2, 0});
}

void addPet(Node* picture, E_PET kind) {
  Pet* resident = Pet::create(kind);
  resident->setSkinUse(false);
  resident->setEvolution();
  if (kind == pet::princess) resident->setScale(0.8f);
  // Pets stand at a quarter of the picture's width, the hamster 65 further to the left.
  ui::put(picture, resident, {picture->width() / 4 - (kind == pet::hamster ? 65 : 0), 0}, {0.5f, 0});
}

// Adds the floor to the button's name, as in ROOM_AD_3, so that the same button has a different
// name in each row.
std::string nameOf(const char* button, Room room) {
  return button + std::to_string(room.number());
}

}  // namespace

void UILayoutMyHome::listviewCell(CListView*, Layout* cell, int index) {
  // The list runs from the top of the house down: index 0 is room 5 and index 4 is room 1.
  const Room room(Room::count - index);
  Layout* row =
      ui::put(cell, home::panel({cell->width(), cell->height() - 5}), ui::middle(cell), {0.5f, 0.5f});
  Sprite* picture = ui::put(row, Sprite::create(pictureOf(room)), {0, row->height() / 2}, {0, 0.5f});
  ui::put(picture, Sprite::create("Assets/ui/myhome/myroom_bg_tablet.png"),
          {picture->width(), picture->height() / 2}, {0, 0.5f});

  // There are three states. A built room shows its resident, an unbuilt one that can be built
  // shows a text, and a locked one shows only the empty picture.
  if (room.isBuilt()) {
    room.kind().pet ? addPet(picture, room.kind().pet) : addHero(picture);
  } else if (!room.isLocked()) {
    const ui::Look look{.box = {310, 108}, .horizontal = Align::start, .vertical = Align::start};
    ui::put(picture, ui::label(ui::text("t_ui_myhome_zero_text"), look), {24, picture->height() - 20},
            {0, 1});
  }
  // A locked room gets neither screen nor clock, so no video can be started for it from here. Its
  // box with the figures is drawn all the same.
  if (!room.isLocked()) {
    drawAdButton(picture, room);
    drawCountdown(picture, room);
  }
  drawInfoBox(row, room);
}

void UILayoutMyHome::drawAdButton(Node* picture, Room room) {
  // Resting goes before full: a room that has just had its last video first shows the resting
  // screen, and the full one when the time is up. The button can be touched in each state, and
  // onClickAdsAsk decides what follows.
  const bool rests = room.restSeconds() > 0;
  const char* screen = rests           ? "Assets/ui/myhome/btn_myroom_ad2.png"
                       : room.isFull() ? "Assets/ui/myhome/btn_myroom_ad3.png"
                                       : "Assets/ui/myhome/btn_myroom_ad.png";
  Button* button = home::button(nameOf("ROOM_AD_", room), screen, [this, room] { onClickAdsAsk(room); });
  ui::put(picture, button, {512, 131}, {1, 1});
  // The extra picture on the corner marks only a room that takes a video right now.
  if (rests || room.isFull()) return;
  ui::put(button, Sprite::create("Assets/ui/myhome/btn_myroom_ad_1.png"),
          {button->width(), button->height()});
}

void UILayoutMyHome::drawCountdown(Node* picture, Room room) {
  if (room.restSeconds() <= 0) return;
  CText* clock = ui::put(picture, ui::label("", {.size = 23, .font = fonts::pixel}),
                         {picture->width() - 222, picture->height() - 55});
  addRefresher(clock, 1, [this, clock, room] {
    // When the rest is over the whole list is redrawn, because the ad button has to change its
    // screen too. Returning here keeps the clock from being written to after that.
    if (room.restSeconds() <= 0) return drawList();
    clock->setString(TovUtils::convertNumberToTime(room.restSeconds(), false));
  });
}

void UILayoutMyHome::drawInfoBox(Node* row, Room room) {
  constexpr float margin = 8, itemSide = 82;
  Sprite* box = ui::put(row, Sprite::create("Assets/ui/myhome/myhome_box_2_1.png"),
                        {row->width(), row->height() / 2}, {1, 0.5f});
  const float top = box->height() - margin;

  Button* item = home::button(nameOf("ROOM_ITEM_", room), "Assets/ui_common/box_item.png", nullptr);
  // The handler is set after creation because it needs the button itself, over which the toast
  // appears.
  item->onClick([this, room, item](Ref*) { onClickItem(room, item); });
  item->setSliced();
  item->setContentSize({itemSide, itemSide});
  ui::put(box, item, {margin, top}, {0, 1});
  ui::put(item, Sprite::create(room.kind().icon), ui::middle(item));

  const float left = margin + itemSide + 4;
  Sprite* title =
      ui::put(box, Sprite::create("Assets/ui/myhome/myhome_box_title1_1.png"), {left, top - 4}, {0, 1});
  // Full is asked first, which also keeps a maximum of 0 out of the division, as such a room
  // counts as full. With 2 of 3 videos watched the bar stands at about 67 percent.
  const float watched =
      room.isFull() ? 1 : static_cast<float>(room.watches()) / static_cast<float>(room.getAdsWatchMax());
  ui::put(title, LoadingBar::create("Assets/ui/myhome/myhome_box_title1_2.png", watched * 100), {}, {});
  CText* level = ui::label("LV." + std::to_string(room.level()), {.size = 20, .color = {242, 255, 0}});
  ui::put(title, level, ui::middle(title))->enableBold();

  const Vec2 floorLine(left, top - 62);
  Sprite* stairs =
      ui::put(box, Sprite::create("Assets/ui/myhome/myhome_box_icon1_off.png"), floorLine, {0, 0.5f});
  ui::put(box, ui::label(ui::text("t_ui_town_floor", room.number()), {.size = 18, .color = {118, 104, 69}}),
          floorLine + Vec2(stairs->width() + 4, 0), {0, 0.5f});

  ui::put(box, levelButtonOrCount(room), {box->width() / 2, 10}, {0.5f, 0});
}

// Returns a node that the caller must put in place. A full room below the top gets the button for
// the next level, with its own picture when the room is yet to be built. Otherwise a plate shows
// the count, such as 2/3; a room at the top keeps this plate even when full.
Node* UILayoutMyHome::levelButtonOrCount(Room room) {
  if (room.isFull() && !room.isAtTop()) {
    const char* picture =
        room.isBuilt() ? "Assets/ui/myhome/btn_myhome_lv_on.png" : "Assets/ui/myhome/btn_myhome_lv_on_1.png";
    return home::button(nameOf("ROOM_UP_", room), picture, [this, room] { onClickUpgrade(room); });
  }
  Sprite* plate = Sprite::create("Assets/ui/myhome/btn_myhome_lv_off.png");
  const Vec2 middle = ui::middle(plate);
  // The icon ends 5 left of the middle and the count begins 5 right of it, so the gap stays
  // centred however long the count is.
  ui::put(plate, Sprite::create("Assets/ui/myhome/myhome_ad_icon2.png"), middle - Vec2(5, 0), {1, 0.5f});
  ui::put(plate, ui::label(SafeFormat::fill("%d/%d", room.watches(), room.getAdsWatchMax()), {.size = 22}),
          middle + Vec2(5, 0), {0, 0.5f});
  return plate;
}
