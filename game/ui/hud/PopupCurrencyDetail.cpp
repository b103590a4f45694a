/*
 * Shows one currency with the places where it is spent and earned, and leads the player there or
 * to the shop that sells it. Two tables drive it: waysOf() gives the places and the shop for an
 * item, areaOf() the picture and name of a place. init() builds the frame through uiDetail(), and
 * the other parts hang on that frame. A press ends in onClickMove() or onClickShop(), which hide
 * the popup before they open anything else.
 */
#include "game/ui/hud/PopupCurrencyDetail.h"

#include <map>

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/prison/PopupPrison.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/relics/PopupAdventureRelicDefault.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/stage/Areas.h"
#include "game/stage/DelegateMove.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

using enum E_AREA_MOVE;

namespace {

constexpr float rowHeight = 70;

// --- The shops

template <int tab>
void openShop() {
  // One function for each tab, without captures, so that it fits the plain function pointer in
  // Ways.
  if (checkLogin()) showPopup<PopupPurchase>(tab);
}
constexpr auto openSpecialGoods = openShop<PopupPurchase::specialTab>;
constexpr auto openOrdinaryGoods = openShop<PopupPurchase::normalTab>;

void openRelicShop() {
  // While the guild tutorial runs, the press opens no shop.
  if (!guild::isInTutorial()) PopupAdventureRelicDefault::showShop();
}

// --- What leads to each currency

struct Ways {
  std::vector<E_AREA_MOVE> spent;
  std::vector<E_AREA_MOVE> earned;
  // Opens the shop that sells it; null when none does.
  void (*openShop)() = nullptr;
};

// One mineral stands for all that are had like it: the shop sells the first four.
E_ITEMS exampleOf(E_ITEMS item) {
  // Counts on the minerals being numbered in a row. MINERAL_1 + 2 is in the shop and gives
  // MINERAL_1; MINERAL_1 + 5 lies past the fourth and gives MINERAL_11. Items outside the range
  // come back unchanged.
  constexpr auto lastInShop = static_cast<E_ITEMS>(static_cast<int>(E_ITEMS::MINERAL_1) + 3);
  if (item < E_ITEMS::MINERAL_1 || item > E_ITEMS::MINERAL_11) return item;
  return item <= lastInShop ? E_ITEMS::MINERAL_1 : E_ITEMS::MINERAL_11;
}

// The table is built on the first call and lives as long as the program, so callers may hold on to
// the reference. Only MINERAL_1 and MINERAL_11 need rows among the minerals, because exampleOf()
// maps the others to them. A currency that lists SHOP under earned must also name a shop, since
// its shortcut calls openShop without a check.
const Ways& waysOf(E_ITEMS item) {
  static const std::map<E_ITEMS, Ways> ways = {
      {E_ITEMS::GOLD, {{QUEST, WEAPON, TOWN}, {QUEST, MYHOME}}},
      {E_ITEMS::KEY, {{ARTIFACT}, {NORMAL, PRISON, REVIVE}}},
      {E_ITEMS::GEM, {{ARTIFACT, REVIVE, PET}, {NORMAL, DEVIL, MYHOME}, openOrdinaryGoods}},
      {E_ITEMS::COSTUME_COIN, {{COSTUME, PET, ARTIFACT, PRISON}, {PRISON, COSTUME, SHOP}, openOrdinaryGoods}},
      {E_ITEMS::MATERIAL, {{COSTUME, PET, PRISON}, {PRISON, SHOP, RAID}, openOrdinaryGoods}},
      {E_ITEMS::HONOR_POINT, {{COSTUME, PET}, {RAID}, PopupRaidShopDefault::showProducts}},
      {E_ITEMS::POINT, {{ARTIFACT}, {NORMAL, PRISON, RAID}}},
      {E_ITEMS::CUBE, {{ARTIFACT}, {REVIVE}}},
      {E_ITEMS::DEVIL_KEY, {{DEVIL_ARTIFACT, DEVIL_EQUIP}, {DEVIL_REVIVE}}},
      {E_ITEMS::DEVIL_GOLD, {{DEVIL_QUEST, DEVIL_EQUIP}, {DEVIL_QUEST}}},
      {E_ITEMS::EXPEDITION, {{DRAW}, {EXPEDITION}}},
      {E_ITEMS::CAT_FOOD, {{EXPEDITION}, {EXPEDITION}}},
      {E_ITEMS::FRIENDSHIP, {{DRAW}, {FRIEND}}},
      {E_ITEMS::PRISON_HEART, {{PRISON}, {PRISON, SHOP}, openSpecialGoods}},
      {E_ITEMS::PRISON_TICKET, {{PRISON}, {PRISON, SHOP}, openSpecialGoods}},
      {E_ITEMS::HELLTRIUM, {{HELL_PRISON}, {HELL_PRISON}}},
      {E_ITEMS::BOARD_GAME_POINT, {{BOARD_GAME}, {BOARD_GAME, RAID}}},
      {E_ITEMS::BOARD_GAME_CANDY, {{COSTUME}, {BOARD_GAME}}},
      {E_ITEMS::FISHING_BAIT, {{FISHING}, {FISHING}}},
      {E_ITEMS::FISHING_PEARL, {{COSTUME}, {FISHING}}},
      {E_ITEMS::RACE_SKIN_TICKET, {{COSTUME}, {}}},
      {E_ITEMS::MINERAL_1, {{WEAPON, PET}, {MINE, ADVENTURE}, openSpecialGoods}},
      {E_ITEMS::MINERAL_11, {{WEAPON, PET}, {MINE, ADVENTURE}}},
      {E_ITEMS::MONSTER_SOUL_PIECE, {{}, {NORMAL}}},
      {E_ITEMS::DRAGON_BALL, {{RAID}, {RAID}, PopupRaidShopDefault::showProducts}},
      {E_ITEMS::SPIRIT_STONE, {{RAID}, {RAID}, PopupRaidShopDefault::showProducts}},
      {E_ITEMS::ADVENTURE_CORE, {{ADVENTURE}, {ADVENTURE}, openRelicShop}},
      {E_ITEMS::ADVENTURE_TICKET, {{ADVENTURE}, {ADVENTURE}, openRelicShop}},
  };
  // An item without a row gets empty lists and no shop, which the popup shows as a bare frame with
  // picture and name.
  static const Ways none;
  const auto found = ways.find(exampleOf(item));
  return found == ways.end() ? none : found->second;
}

// What a place looks like in the menu at the bottom of the stage, and what it is called.
struct Area {
  const char* picture;
  const char* nameKey;
};

const Area& areaOf(E_AREA_MOVE area) {
  static const std::map<E_AREA_MOVE, Area> areas = {
      {NORMAL, {"normal", "t_ui_dungeon_normal"}},
      {DEVIL, {"devil", "t_ui_dungeon_devil"}},
      {PRISON, {"prison", "t_ui_prison"}},
      {HELL_PRISON, {"prison_2", "t_ui_prison_title_fire"}},
      {COSTUME, {"costume", "t_ui_costume"}},
      {FRIEND, {"friend", "t_ui_menu_friend"}},
      {DRAW, {"draw", "t_ui_draw"}},
      {SHOP, {"package", "t_ui_shop_gem"}},
      {QUEST, {"quest", "t_ui_quest"}},
      {ARTIFACT, {"treasure", "t_ui_artifact"}},
      {WEAPON, {"weapon", "t_ui_weapon"}},
      {PET, {"pet", "t_ui_pet"}},
      {MYHOME, {"home", "t_ui_myhome_name"}},
      {TOWN, {"tower", "t_ui_town"}},
      {REVIVE, {"relic", "t_ui_revival_1"}},
      {BOARD_GAME, {"board_game", "t_ui_event_boardgame_logo"}},
      {FISHING, {"fishing", "t_ui_event_fish_logo"}},
      {MINE, {"mine", "t_ui_mine"}},
      {DEVIL_QUEST, {"quest", "t_ui_quest"}},
      {DEVIL_EQUIP, {"weapon", "t_ui_equip"}},
      {DEVIL_ARTIFACT, {"slab", "t_ui_slate"}},
      {DEVIL_REVIVE, {"relic", "t_ui_revival_1"}},
      {EXPEDITION, {"cat", "t_ui_expedition"}},
      {RAID, {"raid_3", "t_ui_new_raid_title"}},
      {ADVENTURE, {"adventure", "t_ui_advt_info_title_1"}},
  };
  // Throws for a place without a row, so each place used in waysOf() needs one here.
  return areas.at(area);
}

// Closes what lies over the prison's lobby. False without a lobby.
bool returnToPrisonLobby() {
  const Node* lobby = UtilsScene::findChild<PopupPrison>();
  if (!lobby) return false;
  // A copy, because hide() may take nodes out of the parent's own list during the walk.
  const Vector<Node*> nodes = lobby->parent()->children();
  // Goes from the last child down to the lobby and leaves what comes before it. With stage, lobby,
  // A and B it hides B, then A. The lobby is in its parent's list, so the loop ends before the
  // index can run below zero.
  for (size_t i = nodes.size() - 1; nodes[i] != lobby; --i) {
    auto* popup = dynamic_cast<DelegatePopup*>(nodes[i]);
    // Popups that answer false here stay open, and so do nodes that are no popups.
    if (popup && popup->isHideBackKey()) popup->hide();
  }
  // True means that there is a lobby, even if nothing lay over it.
  return true;
}

// A small frame with the picture of a place.
Sprite* framedArea(const std::string& frame, E_AREA_MOVE area) {
  Sprite* sprite = Sprite::create(frame);
  // The table holds only the middle of the file name: "quest" becomes menu_btn_quest.png.
  Sprite* picture =
      Sprite::create(std::string("Assets/ui/menu_bottom/menu_btn_") + areaOf(area).picture + ".png");
  picture->setScale(0.8f);
  ui::put(sprite, picture, {sprite->width() / 2, sprite->height() / 2 - 5});
  return sprite;
}

}  // namespace

PopupCurrencyDetail::PopupCurrencyDetail() = default;
PopupCurrencyDetail::~PopupCurrencyDetail() = default;

PopupCurrencyDetail* PopupCurrencyDetail::create(E_ITEMS item, E_TYPE type, int typeParams) {
  return make<PopupCurrencyDetail>(item, type, typeParams);
}

bool PopupCurrencyDetail::init(E_ITEMS item, E_TYPE type, int typeParams) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  _item = item;
  InfoItems* info = ItemsManager::getInstance()->getItems(item);
  // An unknown item gets the info of number 0, so the code below needs no null check. The places
  // still follow _item.
  if (!info) info = InfoItems::create(0);
  // Set before uiDetail() asks the info for its picture and text.
  info->setTypeParams(typeParams);
  uiDetail(info);
  // Needs _frame, which uiDetail() has made just before.
  if (type == E_TYPE::SHORTAGE) uiWarning();
  hideOnTouchOutside();
  return true;
}

void PopupCurrencyDetail::show() {
  DelegatePopup::show();
  // It has to lie above the popup of the tutorial.
  if (AdventureManager::getInstance()->isAdventurePopupShow() && guild::isInTutorial()) setZ(popupTag + 1);
}

void PopupCurrencyDetail::onEnter() {
  DelegatePopup::onEnter();
  TovAnalyticsManager::LogEvent("m_explain_goods", false);
}

void PopupCurrencyDetail::uiDetail(InfoItems* item) {
  const Ways& ways = waysOf(_item);
  // At least one row, so that a currency earned nowhere keeps the full base height. One row gives
  // 295, three give 295 + 2 * 70 = 435, and none gives 295 instead of 225.
  const float rows = std::max(static_cast<float>(ways.earned.size()), 1.0f);
  _frame = ui::put(this,
                   NineSlice::create("Assets/ui_common/popup_mini_scale2_2.png", {35, 170, 10, 10},
                                     {506, 295 + rowHeight * (rows - 1)}),
                   {width() / 2, height() / 2});
  // The upper parts are placed from the top edge down, so they keep their distance to it when rows
  // make the frame higher.
  const float top = _frame->height();

  auto* close = addCloseButton();
  close->setPosition(_frame->width() - close->width() / 2 - 25, top - 27.5f);

  Sprite* slot =
      ui::put(_frame, Sprite::create("Assets/ui_common/base_box_2.png"), {25, top - 77}, {0, 0.5f});
  ui::put(slot, ui::pixelArt(item->getPath(), 2), {slot->width() / 2, slot->height() / 2});
  ui::put(_frame,
          ui::label(item->getText(),
                    {.size = 28, .color = ui::gold, .box = {250, 40}, .horizontal = Align::start}),
          {155, top - 27.5f}, {0, 0.5f});
  uiContentsUse(ways.spent);
  uiContentsGet(ways.earned);
  if (ways.openShop) uiShopButton();
}

void PopupCurrencyDetail::uiShopButton() {
  // The shop function itself tells which picture fits; all currencies sold by the raid shop share
  // this one function.
  const bool isOfRaid = waysOf(_item).openShop == PopupRaidShopDefault::showProducts;
  auto* shop = ui::button(isOfRaid ? "Assets/ui/purchase/btn_purchase_shortcuts2.png"
                                   : "Assets/ui/purchase/btn_purchase_shortcuts1.png",
                          [this](Ref*) { onClickShop(); });
  shop->setName("SHOP");
  // Hangs below the frame: the anchor is the button's top edge, which lies 10 under the frame's
  // bottom edge.
  ui::put(ui::addMenu(_frame), shop, {_frame->width() / 2, -10}, {0.5f, 1});
}

void PopupCurrencyDetail::uiContentsUse(const std::vector<E_AREA_MOVE>& areas) {
  // Leaves out the heading too, so no title stands over an empty row.
  if (areas.empty()) return;
  Node* content = Node::create();
  content->setContentSize({290, 80});
  ui::put(_frame, content, {155, _frame->height() - 55}, {0, 1});
  ui::put(content, ui::label(ui::text("t_ui_currency_detail_msg_2"), {.size = 18}), {0, content->height()},
          {0, 1});
  // The pictures stand side by side in steps of 55, so the fourth starts at 165. The longest list
  // in the table has four.
  for (size_t i = 0; i < areas.size(); ++i)
    ui::put(content, framedArea("Assets/ui_common/box_item.png", areas[i]), {55 * static_cast<float>(i), 0},
            {0, 0});
}

void PopupCurrencyDetail::uiContentsGet(const std::vector<E_AREA_MOVE>& areas) {
  if (areas.empty()) return;
  // What remains of the frame below the item's picture and above the bottom margin. It grows with
  // the rows: 295 - 198 = 97 for one, 435 - 198 = 237 for three.
  const Size size(_frame->width() - 50, _frame->height() - 153 - 45);
  Node* content = ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, size),
                          {_frame->width() / 2, 20}, {0.5f, 0});
  Sprite* header =
      ui::put(content, Sprite::create("Assets/ui/pet/pet_guide_2.png"), {0, size.height}, {0, 1});
  ui::put(header, ui::label(ui::text("t_ui_currency_detail_msg_1"), {.size = 18}), {10, header->height() / 2},
          {0, 0.5f});

  auto* menu = ui::addMenu(content);
  for (size_t i = 0; i < areas.size(); ++i) {
    const E_AREA_MOVE area = areas[i];
    // Rows go down from 25 below the top edge, where the header is. With three rows and a height
    // of 237 the middles are 177, 107 and 37.
    const float middle = size.height - 25 - rowHeight * (static_cast<float>(i) + 0.5f);
    ui::put(content, framedArea("Assets/ui/menu_bottom/menu_btn_bg_off_mini.png", area), {10, middle},
            {0, 0.5f});
    ui::put(content, ui::label(ui::text(areaOf(area).nameKey)), {80, middle}, {0, 0.5f});
    // The place is captured by value, as the loop variable is gone when the press comes.
    auto* shortcut =
        ui::button("Assets/ui_common/btn_shortcuts_2.png", [this, area](Ref*) { onClickMove(area); });
    shortcut->setTag(static_cast<int>(area));
    ui::put(menu, shortcut, {size.width - 50, middle});
  }
}

void PopupCurrencyDetail::uiWarning() {
  Sprite* ribbon = ui::put(_frame, Sprite::create("Assets/ui_common/base_text_1_4.png"),
                           {_frame->width() / 2, _frame->height() + 10}, {0.5f, 0});
  ui::put(ribbon, ui::label(ui::text("t_ui_error_31")), {ribbon->width() / 2, ribbon->height() / 2});
  // Makes the text fade along with the ribbon; otherwise it would stand there at full strength
  // from the start.
  ribbon->setCascadesOpacity(true);
  ribbon->setOpacity(0);
  // Seen for 0.5 + 2 + 0.5 = 3 seconds. The ribbon then stays in the frame, fully transparent.
  ribbon->run(action::sequence(action::fadeIn(0.5f), action::wait(2), action::fadeOut(0.5f)));
}

void PopupCurrencyDetail::onClickMove(E_AREA_MOVE area) {
  // The shop is no place to walk to, so this shortcut does the same as the shop button.
  if (area == SHOP) return onClickShop();
  // The popup may be gone after this; the lines below use only the parameter and no member.
  hide();
  // The player is held in the guild until he has learned it.
  if (area == ADVENTURE && guild::isInTutorial() && AdventureManager::getInstance()->isAdventurePopupShow())
    return;
  // The call comes first on purpose: what lies over the lobby is closed for every target. For the
  // two prisons the player has then arrived; for other places the move goes on.
  if (returnToPrisonLobby() && (area == PRISON || area == HELL_PRISON)) return;
  if (dynamic_cast<BaseGameScene*>(UtilsScene::getRunningLayer())) BaseGameScene::hidePopupAll();
  // A running layer that can move by itself does so. From any other, the main stage gets the move.
  if (auto* stage = dynamic_cast<DelegateMove*>(UtilsScene::getRunningLayer())) return stage->move(area);
  areas::onMainStage([area](HelloWorld& stage) { stage.move(area); });
}

void PopupCurrencyDetail::onClickShop() {
  // Keeps the popup alive past hide(), since _transferShop and _item are read afterwards.
  const RefPtr<Node> keep(this);
  hide();
  // A transfer set beforehand takes the place of the usual shop. It is taken out of the member, so
  // it runs only once.
  if (const auto transfer = std::exchange(_transferShop, nullptr)) return transfer();
  guild::stepBack();
  // The player may have asked from within the shop.
  if (auto* open = UtilsScene::findChild<PopupPurchase>()) open->hide();
  // Must not be null. The shop button is made only when there is a shop, and the currencies that
  // list SHOP all name one.
  waysOf(_item).openShop();
}
