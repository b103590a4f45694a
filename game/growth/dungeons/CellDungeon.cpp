/*
 * Draws the rows of the dungeon tab from the table entries, which holds for each place its looks,
 * its rewards, the reason it may be closed, the way in and its news. init finds the entry by the
 * dungeon and keeps the dungeon as the button's tag. onClickMenu finds the entry again by that
 * tag, then either tells why the place is closed or enters it. The row's red dot and the tab's
 * hasNews both ask Entry::isWaiting, so they follow the same rule.
 */
#include "game/growth/dungeons/CellDungeon.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/core/UtilsRect.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/PopupExpedition.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/dungeons/Leaving.h"
#include "game/player/UserInfo.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/stage/Areas.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {

using enum E_ITEMS;

// Items that only the item table names.
constexpr E_ITEMS adventureRelic{40000}, anyMineral{56};

// NONE marks an unused slot of an entry's fixed array, and typeParams 0 leaves the item's
// parameter untouched.
struct Reward {
  E_ITEMS item = NONE;
  int typeParams = 0;
};

// --- Why a place is closed: the key of a text, or null while it is open.

const char* neverClosed() {
  return nullptr;
}

const char* raidClosed() {
  return NewRaidManager::getInstance()->isRaidEnterCondition() ? nullptr : "t_ui_new_raid_condition_1";
}

const char* devilClosed() {
  return areas::isDevilDomainOpen() ? nullptr : "t_ui_error_28";
}

// Asks about the normal world's weapon, whichever world the row is shown in.
const char* guildClosed() {
  return growth::hasLateWeapon(E_PLACE::NORMAL) ? nullptr : "t_ui_error_12";
}

// --- News: whether something waits there.

bool areHeartsFull() {
  return PrisonManager::getInstance()->areHeartsFull();
}

bool isJellyFull() {
  return PrisonManager::getInstance()->isJellyRewardMax();
}

bool hasRaidNews() {
  return NewRaidManager::getInstance()->isReddotCondition();
}

bool hasExpeditionNews() {
  const ExpeditionManager* expedition = ExpeditionManager::getInstance();
  return expedition->isMissionFinish() || expedition->isCatFinish();
}

bool hasGuildNews() {
  const AdventureManager* guild = AdventureManager::getInstance();
  return guild->isAdventureComplete() || guild->isMissionComplete() ||
         AdventureRelicManager::getInstance()->isReddotCondition();
}

// --- The ways in, given the row's button.

template <class Popup>
void openPopup(MenuItem*) {
  // The button is ignored. It is a parameter only so that the function fits Entry::enter.
  showPopup<Popup>();
}

void enterStage(MenuItem* button) {
  growth::leaveFor(UtilsScene::STAGE, button);
}

void enterDevilDomain(MenuItem* button) {
  // Saved before leaveFor, which may first ask about a run in the prison, so the save is made even
  // if the player then stays.
  growth::saveBeforeLeaving();
  growth::leaveFor(UtilsScene::DEVIL, button);
}

// Plain function pointers keep the table constexpr. At most six rewards fit, and the slots left
// out stay NONE. A place without news leaves hasNews null, as NORMAL and DEVIL do.
constexpr struct Entry {
  E_DUNGEON dungeon;
  const char* picture;
  const char* title;
  Reward rewards[6];
  const char* (*whyClosed)();
  void (*enter)(MenuItem* button);
  bool (*hasNews)() = nullptr;

  // The null test must come first, since it guards the call at the end. A closed place never
  // counts as waiting, whatever its news says.
  bool isWaiting() const { return hasNews && !whyClosed() && hasNews(); }
} entries[] = {
    {E_DUNGEON::RAID,
     "Assets/ui/dungeoninput/btn_dragon_slayer.png",
     "t_ui_new_raid_title",
     {{WEAPON_SPIRIT, 1}, {DRAGON_BALL}, {SPIRIT_STONE}, {MATERIAL}, {HONOR_POINT}, {POINT}},
     raidClosed,
     openPopup<PopupRaidDefault>,
     hasRaidNews},
    {E_DUNGEON::PRISON,
     "Assets/ui/dungeoninput/btn_move_prison.png",
     "t_ui_prison",
     {{COSTUME_COIN}, {KEY}, {POINT}},
     neverClosed,
     openPopup<PopupPrison>,
     PopupPrison::hasRewards},
    {E_DUNGEON::NORMAL,
     "Assets/ui/dungeoninput/btn_move_normal.png",
     "t_ui_dungeon_normal",
     {{KEY}, {GEM}, {POINT}},
     neverClosed,
     enterStage},
    {E_DUNGEON::DEVIL,
     "Assets/ui/dungeoninput/btn_move_devil.png",
     "t_ui_dungeon_devil",
     {{GEM}, {POINT}},
     devilClosed,
     enterDevilDomain},
    {E_DUNGEON::EXPEDITION,
     "Assets/ui/dungeoninput/btn_expedition.png",
     "t_ui_expedition",
     {{anyMineral}, {EXPEDITION}, {CAT_FOOD}},
     areas::whyExpeditionIsClosed,
     openPopup<PopupExpedition>,
     hasExpeditionNews},
    {E_DUNGEON::ADVENTURE,
     "Assets/ui/dungeoninput/btn_adventure.png",
     "t_ui_advt_info_title_1",
     {{ADVENTURE_CORE, 5}, {adventureRelic}, {anyMineral}, {GEM}, {POINT}},
     guildClosed,
     openPopup<PopupAdventureGuild>,
     hasGuildNews},
};

// Null for a number that names no place.
const Entry* entryOf(E_DUNGEON dungeon) {
  // Searches by the dungeon and not by index, so the order of the table is free.
  const Entry* entry = std::ranges::find(entries, dungeon, &Entry::dungeon);
  return entry == std::end(entries) ? nullptr : entry;
}

void addRewards(Node* row, const Entry& entry, Vec2 position) {
  const Size size(62, 62);
  for (const Reward& reward : entry.rewards) {
    InfoItems* item = reward.item == NONE ? nullptr : ItemsManager::getInstance()->getItems(reward.item);
    // Skipped rewards leave position as it was, so the row of boxes has no gaps.
    if (!item) continue;
    // Set before the path is read below, so that a path that depends on the parameter is the right
    // one.
    if (reward.typeParams != 0) item->setTypeParams(reward.typeParams);
    if (item->getPath().empty()) continue;

    Node* box = ui::put(row, NineSlice::create("Assets/ui_common/box_item.png", {5, 30, 10, 10}, size),
                        position, {0, 0});
    Sprite* icon = ui::put(box, Sprite::create(item->getPath()), {size.width / 2, size.height / 2});
    // Shrinks a large icon to 48 but never enlarges a small one: 96 by 60 gives 0.5, while 40 by
    // 40 gives 1. The 48 in the maximum also rules out a division by zero.
    icon->setScale(48 / std::max({icon->width(), icon->height(), 48.0f}));
    // Each box moves the next by 62 + 6, so from 150 they start at 150, 218, 286 and so on.
    position.x += size.width + 6;
  }
}

// The dots sit on the very corner, where they stand out also from the red heart.
void addNews(Node* picture, std::function<bool()> isThere) {
  addCheckedReddot(picture, {0, picture->height()}, {0.5f, 0.5f}, 1, std::move(isThere));
}

// The prison's hearts and its jelly have icons of their own.
void addPrisonIcons(Node* row) {
  const auto add = [row](const char* icon, float fromRight, bool (*isFull)()) {
    addNews(ui::put(row, Sprite::create(icon), {row->width() - fromRight, row->height() / 2}), isFull);
  };
  add("Assets/icon/icon_freepass_2.png", 190, areHeartsFull);
  add("Assets/icon/icon_jelly58.png", 120, isJellyFull);
}

}  // namespace

// The place is unused. A dungeon without an entry still yields a valid row, but a bare one whose
// touch does nothing.
bool CellDungeon::init(E_PLACE, E_DUNGEON dungeon) {
  if (!RestingCell::init()) return false;
  // Comes before the children, which are placed by width() and height(). The button's 142 of the
  // row's 150 leave 4 above and below.
  setContentSize({UtilsRect::getVisibleSize().width, rowHeight});

  const Size size(width() * 0.98f, 142);
  NineSlice* background = NineSlice::create("Tov/10x10.png", {}, size);
  background->setColor({29, 41, 51});
  _button =
      TovNode::TovMenuItemSprite::create(background, nullptr, [this](Ref* sender) { onClickMenu(sender); });
  _button->setTag(static_cast<int>(dungeon));
  // Reads the tag back through getDungeonTag, so the tag must be set before: RAID gives
  // "DUNGEON_1".
  _button->setName("DUNGEON_" + std::to_string(getDungeonTag()));
  ui::put(ui::addMenu(this), _button, {width() / 2, height() / 2});

  const Entry* entry = entryOf(dungeon);
  if (!entry) return true;
  constexpr float textLeft = 150;
  Sprite* picture = ui::put(_button, Sprite::create(entry->picture), {textLeft / 2 - 4, size.height / 2});
  CText* title =
      ui::label(ui::text(entry->title), {.size = 30, .box = {width() - 280, 46}, .horizontal = Align::start});
  ui::put(_button, title, {textLeft, 86}, {0, 0})->enableBold();
  addRewards(_button, *entry, {textLeft, 14});
  ui::put(_button, Sprite::create("Assets/ui/dungeoninput/btn_move.png"), {size.width - 14, size.height / 2},
          {1, 0.5f});
  // The lambda may keep the pointer, because entries is a static table that outlives each row.
  addNews(picture, [entry] { return entry->isWaiting(); });
  if (dungeon != E_DUNGEON::PRISON) return true;
  addPrisonIcons(_button);
  // Asked only while the row is built: an event that starts later shows its mark on a new row.
  if (EventManager::getInstance()->isActivatedEvent(timedEvent::prison)) addEventMark(picture);
  return true;
}

// Each world offers the way to the other one: NORMAL is listed in the devil's world and DEVIL in
// the normal one. The order here is the order of the rows.
std::vector<E_DUNGEON> CellDungeon::dungeonsOf(E_PLACE place) {
  if (place == E_PLACE::DEVIL)
    return {E_DUNGEON::RAID, E_DUNGEON::PRISON, E_DUNGEON::ADVENTURE, E_DUNGEON::NORMAL};
  // Only the pets of the normal world go on expeditions.
  return {E_DUNGEON::RAID, E_DUNGEON::PRISON, E_DUNGEON::ADVENTURE, E_DUNGEON::DEVIL, E_DUNGEON::EXPEDITION};
}

bool CellDungeon::hasNews(E_PLACE place) {
  // The entry is used without a null test, so each dungeon that dungeonsOf returns must have one
  // in the table.
  const auto waits = [](E_DUNGEON dungeon) { return entryOf(dungeon)->isWaiting(); };
  // Hearts and jelly have dots on their own icons and are not part of the prison's isWaiting, so
  // they are asked for separately. This holds for both worlds, as both list the prison.
  return areHeartsFull() || isJellyFull() || std::ranges::any_of(dungeonsOf(place), waits);
}

int CellDungeon::getDungeonTag() const {
  return _button->tag();
}

void CellDungeon::onClickMenu(Ref* sender) {
  if (!checkLogin()) return;
  const Entry* entry = entryOf(static_cast<E_DUNGEON>(static_cast<Node*>(sender)->tag()));
  if (!entry) return;
  // Asked anew at each touch, so a place that has opened since the row was drawn can be entered at
  // once.
  if (const char* reason = entry->whyClosed()) {
    PopupDefault::tell(ui::text(entry->title), ui::text(reason));
  } else {
    entry->enter(_button);
  }
}

}  // namespace ModelCell
