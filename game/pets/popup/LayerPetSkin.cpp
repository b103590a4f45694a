/*
 * Lists a pet's skins and lets the player wear or buy them. initUi gathers the skins once, while
 * each row asks UserInfo anew which are bought and which is worn. In onClickSkin a bought skin is
 * put on at once; any other passes the login, the sale check and a question before the request
 * goes out, and callbackSkinBuy takes the answer. Both ways end in showWornSkin, which refreshes
 * the other views and rebuilds the rows.
 */
#include "game/pets/popup/LayerPetSkin.h"

#include "engine/base/Text.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

LayerPetSkin::LayerPetSkin() = default;
LayerPetSkin::~LayerPetSkin() = default;

int LayerPetSkin::wornSkin() const {
  return UserInfo::getInstance()->getPetSkin(_place, _pet);
}

bool LayerPetSkin::isBought(const InfoPetSkin& skin) const {
  return UserInfo::getInstance()->isPetSkinBuy(_pet, skin.getIdx());
}

// --- Building -----------------------------------------------------------------------------------

void LayerPetSkin::initUi() {
  for (InfoPetSkin* skin : PetManager::getInstance()->getListPetSkin()) {
    // Customized skins get no row of their own. The row of the skin they belong to stands for
    // them, which is why tableCellAtIndex also asks isMyCustomized.
    if (skin->getPetType() == _pet && !skin->isCustomized()) _skins.push(skin);
  }
  Sprite* plate = ui::put(this, Sprite::create("Assets/ui_common/base_text_1_3.png"),
                          {width() / 2, height() - 10}, {0.5f, 1});
  const ui::Look look{.size = 22, .box = {plate->width() * 0.85f, 0}, .wraps = false};
  ui::put(plate, ui::label(ui::text("t_ui_pet_msg_12"), look), ui::middle(plate));
  // The list starts below the plate, so the plate has to be built first for its height to be
  // known.
  uiList(height() - plate->height() - 20);
}

TableViewCell* LayerPetSkin::tableCellAtIndex(TableView* table, int index) {
  const InfoPetSkin& skin = *_skins[index];
  const bool isOfWornFamily = skin.getIdx() == wornSkin() || skin.isMyCustomized(wornSkin());
  TableViewCell* cell = table->takeEmptyCell();
  const char* picture =
      isOfWornFamily ? "Assets/ui/pet/pet_list_bg_2.png" : "Assets/ui/pet/pet_list_bg_1.png";
  Node* row = ui::put(cell, NineSlice::create(picture, {}, {width(), 118}), {0, 2}, {0, 0});
  uiIcon(row, skin);

  const Vec2 names(120, row->height() - 54);
  const std::string petName = PetManager::getInstance()->getPetName(_place, _pet, skin.getIdx() != 0);
  ui::put(row, ui::label(petName, {.size = 22, .color = ui::yellow}), names, {0, 0});
  const ui::Look look{.box = {350, 50}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(row, ui::label(skin.getName(), look), names, {0, 1});
  uiButton(row, skin, isOfWornFamily);
  return cell;
}

void LayerPetSkin::uiIcon(Node* row, const InfoPetSkin& skin) {
  Node* frame = ui::put(row, NineSlice::create("Assets/ui_common/box_item.png", {}, {82, 82}),
                        {102, row->height() / 2}, {1, 0.5f});
  const std::string icon = SafeFormat::fill("Assets/icon_pet/skin_%d_%d.png", _pet, skin.getIdx());
  ui::fit(ui::put(frame, ui::pixelArt(icon, 1), ui::middle(frame)), frame->width() - 3);
  if (skin.getCustomCount() > 0)
    ui::put(frame, Sprite::create("Assets/ui/costume/icon_skin_color_palette.png"),
            {frame->width() - 18.5f, 35}, {0.5f, 1});
  // The sale mark is for skins that can still be bought, so it goes once the player has the skin.
  if (!isBought(skin) && skin.isEventSale())
    ui::put(frame, ui::pixelArt("Assets/ui_common/icon_sale.png", 0.7f), {4, frame->height() + 12},
            {0.5f, 1});
}

// isWorn means exactly this skin, while isOfWornFamily also covers its customized ones. If a
// customized one is worn, the row and the button have the pictures of a worn skin, but the button
// stays enabled and a tap on a bought skin puts on the plain one.
void LayerPetSkin::uiButton(Node* row, const InfoPetSkin& skin, bool isOfWornFamily) {
  const bool isWorn = skin.getIdx() == wornSkin();
  Node* face = nullptr;
  if (isWorn || isBought(skin)) {
    face = ui::label(ui::text(isWorn ? "t_ui_costume_equip_now" : "t_ui_costume_equip"),
                     {.color = isWorn ? ui::gold : Rgb::white, .box = {126, 0}, .wraps = false});
  } else {
    InfoItems* price = ItemsManager::getInstance()->getItems(skin.getItemIdx());
    // A skin that is not bought and has no price item or is not on sale gets no button at all.
    if (!price || !skin.isEventSale()) return;
    price->setTypeParams(skin.getItemTypeParams());
    face = ui::amount(price->getPath(), skin.getItemCount(), {.iconSide = 40, .maxWidth = 126});
  }
  const char* picture =
      isOfWornFamily ? "Assets/ui_common/btn_1_3_on.png" : "Assets/ui_common/btn_1_1_on.png";
  // skin refers to the object that _skins points to, not to something local, and _skins is filled
  // only in initUi. The reference therefore stays good after this call and after the row is
  // rebuilt.
  auto* button = ui::wideButton(picture, {140, 82}, [this, &skin](Ref*) { onClickSkin(skin); });
  ui::put(ui::addMenu(row), button, {row->width() - 90, row->height() / 2});
  ui::put(button, face, ui::middle(button));
  button->setName("PET_SKIN_" + std::to_string(skin.getIdx()));
  button->setEnabled(!isWorn);
}

// --- Wearing and buying -------------------------------------------------------------------------

void LayerPetSkin::onClickSkin(const InfoPetSkin& skin) {
  if (skin.getIdx() == wornSkin()) return;
  // This comes before the login check, so that only buying asks for a login.
  if (isBought(skin)) {
    UserInfo::getInstance()->setPetSkin(_pet, skin.getIdx(), true);
    return showWornSkin();
  }
  if (!checkLogin()) return;
  // The row was built earlier and the sale may have ended since, so it is checked again at the
  // tap.
  if (!skin.isEventSale()) {
    PopupDefault::showNotice("t_ui_draw_msg_1");
    return;
  }
  // The question is answered later, so this is only prepared here and handed to whileAlive, which
  // ties it to the page. The request's answer comes later still and goes to callbackSkinBuy.
  const auto buy = [this, &skin] {
    PetManager::getInstance()->requestSkinBuy(
        _pet, skin.getIdx(), skin.getItemIdx(), skin.getItemCount(),
        PopupLoading::whenAnswered(this, &LayerPetSkin::callbackSkinBuy));
  };
  const std::string question = ui::askPrice("t_ui_costume_msg_30", static_cast<E_ITEMS>(skin.getItemIdx()),
                                            text::toInt(skin.getItemCount()));
  PopupDefault::ask(skin.getName(), question, whileAlive(this, buy));
}

// Stores nothing itself: after a success the rebuilt rows read UserInfo again. result matters only
// after a failure, where 2 and 0 have their own notices and any other value gets the general one.
void LayerPetSkin::callbackSkinBuy(bool succeeded, int result) {
  if (succeeded) return showWornSkin();
  constexpr int tooPoor = 0, notOnSale = 2;
  PopupDefault::showNotice(result == notOnSale ? "t_ui_error_6"
                           : result == tooPoor ? "t_ui_error_31"
                                               : "t_ui_error_30");
}

void LayerPetSkin::showWornSkin() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::PET, {{"type", _pet}});
  drawList();
}
