/*
 * Shows received items in a grid inside a box that fades after two seconds, and on request goes on
 * with rows about what a new day brings. Both public ways in go through enqueue(), which leaves
 * the creation to the toast queue. Long lists are summed up before init() sizes the box by the
 * number of rows. The name given to a toast with news lets the next one find it, replace it and
 * carry the news on.
 */
#include "game/ui/hud/PopupToastItems.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemTotal.h"
#include "game/growth/GrowthRules.h"
#include "game/home/myhome/Room.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ToastQueue.h"

namespace {

ToastQueue<PopupToastItems> queue(1, 0.5f);

// Of a toast that goes on with what a new day brings. The next one takes its place, and ends with that too.
constexpr const char* newsName = "DAILY_NEWS";

// The list and the flag are copied into the function, because the queue may call it after this
// method has returned.
void enqueue(const Vector<InfoItems*>& items, bool isAttend) {
  queue.show([=] {
    Scene* scene = UtilsScene::getRunningScene();
    // Has to be asked before the old toast is removed in the next step, or its news would be lost
    // with it.
    const bool hasNews = isAttend || scene->find(newsName);
    scene->remove(newsName);
    return PopupToastItems::create(items, hasNews);
  });
}

constexpr int mostColumns = 4;
// More wouldn't fit on the screen.
constexpr int mostRows = 5;
constexpr float cell = 90;
constexpr float columnGap = 15;
// The counts hang in it.
constexpr float rowGap = 22;

// A weapon spirit with a count below 1 shows no number at all. Other items show their text
// whatever the count is.
std::string countText(const InfoItems* item) {
  const bool isSpirit = item->getIdx() == static_cast<int>(E_ITEMS::WEAPON_SPIRIT);
  if (isSpirit && TovUtils::toInt(item->getCount()) < 1) return "";
  return item->getCountText();
}

// A monster's soul is drawn as the monster itself: type parameter 12 leads to monster_12.png.
std::string iconPath(const InfoItems* item) {
  return item->getIdx() == static_cast<int>(E_ITEMS::MONSTER_SOUL)
             ? SafeFormat::fill("Assets/character_mon/normal/monster_%d.png", item->getTypeParams())
             : item->getPath();
}

// A long list as its totals: one blow can beat many dragons, and each pays the same kinds.
Vector<InfoItems*> shortList(const Vector<InfoItems*>& items) {
  // Up to 4 * 5 = 20 items are shown one by one, and from 21 on they are added up.
  if (items.size() <= mostColumns * mostRows) return items;
  ItemTotal total;
  total.add(items);
  return total.items();
}

// A pet skin in the player's own colours.
bool hasOwnColors(const InfoItems* item) {
  if (item->getType() != "PET_SKIN") return false;
  const auto* skin = PetManager::getInstance()->getPetSkin(item->getPet(), item->getTypeParams());
  // A skin that isn't found counts as one without own colours.
  return skin && skin->isCustomized();
}

constexpr E_PLACE normal = E_PLACE::NORMAL;

bool hasFinishedRoom() {
  // Rooms are numbered from 1, so the last one is Room::count itself.
  for (int room = 1; room <= Room::count; ++room) {
    if (Room(room).isAtTop()) return true;
  }
  return false;
}

// What begins anew each day, for whom it is open.
constexpr struct {
  const char* icon;
  const char* textKey;
  // A plain function pointer. The lambdas in the table must therefore capture nothing.
  bool (*isOpen)();
} dailyNews[] = {
    {"Assets/ui/attendance/icon_attendance_reset_01.png", "t_ui_attend_msg_8",
     [] { return growth::hasLateWeapon(normal); }},
    {"Assets/ui/attendance/icon_attendance_reset_02.png", "t_ui_attend_msg_9",
     [] { return UserInfo::getInstance()->areCubesOpen(); }},
    {"Assets/ui/attendance/icon_attendance_reset_03.png", "t_ui_attend_msg_10",
     [] { return UserInfo::getInstance()->getArtifactLevel(normal, artifact::floorsPerPoint) > 0; }},
    {"Assets/ui/attendance/icon_attendance_reset_04.png", "t_ui_attend_msg_11", hasFinishedRoom},
    {"Assets/ui/shop/shop_fever_1.png", "t_ui_attend_msg_13", [] { return true; }},
};

Node* createCell(const InfoItems* item) {
  auto* box = NineSlice::create("Assets/ui_common/box_item.png", {}, {cell, cell});
  // The box passes its opacity on to the icon and the count, so the whole cell fades with the
  // reward box.
  box->setCascadesOpacity(true);
  const std::string path = iconPath(item);
  if (!path.empty()) {
    Sprite* icon = ui::put(box, Sprite::create(path), {cell / 2, cell / 2});
    const float largest = std::max(icon->width(), icon->height());
    // A picture without a size would lead to a division by zero.
    if (largest > 0) icon->setScale(std::max(1.0f, 0.9f * cell / largest));
  }
  if (hasOwnColors(item))
    ui::put(box, Sprite::create("Assets/ui/costume/icon_skin_color_palette.png"), {cell, cell}, {1, 1});
  // The text may be 90 + 15 - 3 = 102 wide. Cells stand 105 apart, so 3 stay free between two
  // counts.
  ui::put(box, ui::label(countText(item), {.size = 18, .box = {cell + columnGap - 3, 0}, .wraps = false}),
          {cell / 2, 4}, {0.5f, 1});
  return box;
}

}  // namespace

void PopupToastItems::show(const Vector<InfoItems*>& items) {
  enqueue(items, false);
}

void PopupToastItems::showAttend(const Vector<InfoItems*>& items) {
  enqueue(items, true);
}

PopupToastItems* PopupToastItems::create(const Vector<InfoItems*>& items, bool isAttend) {
  return make<PopupToastItems>(shortList(items), isAttend);
}

bool PopupToastItems::init(const Vector<InfoItems*>& items, bool isAttend) {
  if (!Layer::init()) return false;
  // Rounds up: 4 items need (4 + 3) / 4 = 1 row and 5 items need 2. An empty list gives 0.
  const int rows = (static_cast<int>(items.size()) + mostColumns - 1) / mostColumns;
  const float gridHeight = static_cast<float>(rows) * (cell + rowGap);
  constexpr float seconds = 2;
  const Vec2 middle(width() / 2, height() / 2);

  Sprite* backdrop = ui::put(this, Sprite::create("Assets/ui_common/reward_bg_1.png"), middle);
  backdrop->setOpacity(0);
  backdrop->run(action::sequence(action::fadeIn(0.4f), action::fadeOut(0.4f)));

  // The box grows with the grid but never falls below 558. One row needs 112 + 362 = 474 and gets
  // 558, two rows get 224 + 362 = 586.
  const Size size(750, std::max(558.0f, gridHeight + 211 + 151));
  auto* box = NineSlice::create("Assets/ui_common/reward_box_1.png", {356, 200, 2, 2}, size);
  // The gift of the day lies over its calendar, and leaves the heading free.
  ui::put(this, box, middle + Vec2(0, isAttend ? 60 : 200));
  box->setCascadesOpacity(true);
  box->setOpacity(0);
  // 0.1 + 1.8 + 0.1 makes just the two seconds after which the news begins or the toast ends.
  box->run(action::sequence(action::fadeIn(0.1f), action::wait(seconds - 0.2f), action::fadeOut(0.1f)));

  Sprite* title = ui::put(box, Sprite::create("Assets/ui_common/reward_1_1.png"),
                          {size.width / 2, size.height}, {0.5f, 1});
  title->run(action::sequence(action::wait(0.15f), ui::play("Assets/ui_common/reward_1_%d.png", 6),
                              action::fadeOut(0.5f), action::removeSelf()));

  uiReward(box, items, gridHeight);
  // Set for enqueue(), which looks for this name in the scene when the next toast is built.
  if (isAttend) setName(newsName);
  // The rows start when the box has faded, in the place where it was. Without news nothing is
  // added to the toast's life.
  const float newsSeconds = isAttend ? uiAttend(box->position() + Vec2(0, size.height / 2), seconds) : 0;
  run(action::sequence(action::wait(seconds + newsSeconds), action::removeSelf()));
  return true;
}

// Lays the cells out from the top left corner of a grid that is centred across the box. Fewer than
// four items make a narrower grid: three take 3 * 105 - 15 = 300.
void PopupToastItems::uiReward(Node* box, const Vector<InfoItems*>& items, float gridHeight) {
  const Vec2 middle(box->width() / 2, box->height() / 2 - 30);
  const int columns = std::min(mostColumns, static_cast<int>(items.size()));
  const float gridWidth = static_cast<float>(columns) * (cell + columnGap) - columnGap;
  const Vec2 topLeft = middle + Vec2(-gridWidth / 2, gridHeight / 2);
  // With an empty list columns is 0, but the loop body, which divides by it, doesn't run then.
  for (int i = 0; i < static_cast<int>(items.size()); ++i) {
    const auto column = static_cast<float>(i % columns);
    const auto row = static_cast<float>(i / columns);
    // Item 5 in four columns falls into column 1 and row 1, 105 to the right and 112 down. The
    // anchor is the cell's upper left corner.
    ui::put(box, createCell(items[i]), topLeft + Vec2(column * (cell + columnGap), -row * (cell + rowGap)),
            {0, 1});
  }
}

// Each open row starts 0.1 seconds after the one before and lasts 0.5 + 2 + 0.2 = 2.7 seconds.
// Five rows thus take 2.7 + 4 * 0.1 = 3.1.
float PopupToastItems::uiAttend(Vec2 top, float start) {
  constexpr float rise = 20, coming = 0.5f, staying = 2, going = 0.2f, between = 0.1f;
  // Begins lower by the distance that each row rises while it fades in, so the first one ends at
  // the given point.
  Vec2 place = top - Vec2(0, rise);
  float wait = start, end = start;
  for (const auto& [icon, text, isOpen] : dailyNews) {
    // A skipped row takes neither a place nor time, so the open ones stay close together.
    if (!isOpen()) continue;
    Sprite* row =
        ui::put(this, Sprite::create("Assets/ui/attendance/attendance_reset_box1_1.png"), place, {0.5f, 1});
    const float middle = row->height() / 2;
    ui::put(row, Sprite::create("Assets/ui/attendance/attendance_reset_box1_2.png"), {66, middle});
    ui::put(row, Sprite::create(icon), {66, middle});
    ui::put(row, ui::label(ui::text(text), {.box = {500, 0}, .horizontal = Align::start, .wraps = false}),
            {140, middle}, {0, 0.5f});
    row->setCascadesOpacity(true);
    row->setOpacity(0);
    row->run(action::sequence(action::wait(wait),
                              action::together(action::fadeIn(coming), action::moveBy(coming, {0, rise})),
                              action::wait(staying), action::fadeOut(going)));
    place.y -= 130;
    // Later rows wait longer, so the value of the last open row is the end of them all.
    end = wait + coming + staying + going;
    wait += between;
  }
  return end - start;
}
