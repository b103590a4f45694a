/*
 * Keeps the catalogue of a part and, beside it, the records that pass the listing rule and the
 * filter; a row's index counts in the second list. Choosing a filter rebuilds that list, the bar
 * and the rows in this order, whereas a purchase or a wish mark only redraws the rows. Derived
 * tabs put their rows together from the pieces here, buttons first. Buying runs from the purse
 * check through a question and a request to callbackBuy.
 */
#include "game/costumes/tabs/UILayerCostumeList.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/PopupLegendMake.h"
#include "game/costumes/Purse.h"
#include "game/costumes/reviews/PopupReviewCostume.h"
#include "game/costumes/tabs/CostumeRow.h"
#include "game/ui/ItemViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The looks are found by the filter's value, and uiDetailType turns their index back into a
// Filter, so a new filter needs its look at the same position.
struct FilterLook {
  const char* icon;
  const char* text;
};
// In the order of the filters.
constexpr FilterLook filterLooks[] = {
    {"Assets/ui/costume/menu_btn_list_3.png", "t_ui_costume_all"},
    {"Assets/ui/costume/menu_btn_list_6.png", "t_ui_dungeon_normal"},
    {"Assets/ui/costume/menu_btn_list_7.png", "t_ui_prison"},
    {"Assets/ui/costume/menu_btn_list_8.png", "t_ui_buy_yes"},
    {"Assets/ui/costume/menu_btn_list_9.png", "t_ui_buy_no"},
    {"Assets/ui/costume/menu_btn_list_10.png", "t_ui_dibs"},
};

// Where the costume's bonus helps.
std::string placesOf(const InfoCostume* costume) {
  std::string places = costume->isTypeNormal() ? ui::text("t_ui_dungeon_normal") : "";
  if (costume->isTypePrison()) places += (places.empty() ? "" : ", ") + ui::text("t_ui_prison");
  return places;
}

}  // namespace

// Defined here, where InfoCostume is a complete type; the header only declares it, and the vectors
// of it are built and destroyed in these two.
UILayerCostumeList::UILayerCostumeList() = default;
UILayerCostumeList::~UILayerCostumeList() = default;

bool UILayerCostumeList::initPart(const std::string& name, Size size, float rowHeight) {
  _all = CostumeManager::getInstance()->getCostumeType(name);
  // The list is filled first so that there are rows to count once the view exists. The bar comes
  // last, as it needs both _bar and the finished list to know whether to say that nothing fits.
  setList();
  if (!initList(size, 60, rowHeight)) return false;
  uiDetailType();
  return true;
}

// --- Filters ---------------------------------------------------------------------------------------------

void UILayerCostumeList::setList() {
  _shown.clear();
  for (InfoCostume* costume : _all) {
    if (isListed(costume) && passesFilter(costume)) _shown.push(costume);
  }
}

bool UILayerCostumeList::isOwned(const InfoCostume* costume) const {
  return CostumeManager::getInstance()->isExist(costume->getType(), costume->getIdx());
}

bool UILayerCostumeList::passesFilter(const InfoCostume* costume) const {
  switch (_filter) {
    case Filter::NORMAL:
      return costume->isTypeNormal();
    case Filter::PRISON:
      return costume->isTypePrison();
    case Filter::OWNED:
      // The call is virtual, so a tab with its own idea of owning, such as the honors' levels, is
      // filtered by that.
      return isOwned(costume);
    case Filter::NOT_OWNED:
      return !isOwned(costume);
    case Filter::WISHED:
      return costume->isDips();
    default:
      return true;
  }
}

void UILayerCostumeList::uiDetailType() {
  // The bar is built anew each time, which moves the highlight to the chosen filter and also takes
  // away an earlier notice that nothing fits.
  _bar->removeAll();
  Node* menu = ui::addMenu(_bar);
  constexpr int count = std::size(filterLooks);
  // Whole widths only: a bar of 640 gives six places of 106 and leaves 4 over at the right. Each
  // button is 4 narrower than its place, which makes the gaps.
  const Size size(std::trunc(_bar->width() / count), _bar->height());
  for (int i = 0; i < count; ++i) {
    const auto filter = static_cast<Filter>(i);
    const bool isChosen = filter == _filter;
    auto* button = ui::wideButton(
        isChosen ? "Assets/ui/costume/menu_btn_list_4.png" : "Assets/ui/costume/menu_btn_list_5.png",
        Size(size.width - 4, size.height - 10), [this, filter](Ref*) { onClickDetailType(filter); });
    button->setName("FILTER_" + std::to_string(i));
    const float middle = button->height() / 2;
    ui::put(button, Sprite::create(filterLooks[i].icon), {22, middle});
    const ui::Look look{.size = 17,
                        .color = isChosen ? Rgb::white : ui::dimText,
                        .box = {button->width() - 42, button->height()},
                        .wraps = false};
    ui::put(button, ui::label(ui::text(filterLooks[i].text), look), {38, middle}, {0, 0.5f});
    ui::put(menu, button, {(static_cast<float>(i) + 0.5f) * size.width, size.height / 2});
  }
  // The notice hangs 100 below the bar, over the empty list, but belongs to the bar and so goes
  // with it.
  if (_shown.empty()) ui::put(_bar, ui::label(ui::text("t_ui_costume_no_match")), {_bar->width() / 2, -100});
}

void UILayerCostumeList::onClickDetailType(Filter filter) {
  // Without this, pressing the chosen ALL would rebuild everything for the same result.
  if (filter == Filter::ALL && _filter == Filter::ALL) return;
  // A second press on the chosen filter switches it off and goes back to ALL.
  _filter = filter == _filter ? Filter::ALL : filter;
  applyFilter();
}

void UILayerCostumeList::applyFilter() {
  // Must come first, since the bar and the rows both read the list it fills.
  setList();
  uiDetailType();
  drawList();
}

// --- Rows ------------------------------------------------------------------------------------------------

Node* UILayerCostumeList::createRow(int index, Size size) {
  InfoCostume* costume = _shown[index];
  CostumeRow* row = createRow(costume, size);
  // Named by the costume's number and not by the index, so the name stays the same under each
  // filter.
  row->setName("COSTUME_" + std::to_string(costume->getIdx()));
  return row;
}

Node* UILayerCostumeList::addReviewBox(CostumeRow* row, InfoCostume* costume, float boxHeight) {
  const E_COSTUME part = costume->getType();
  const E_COSTUME_IDX number = costume->getIdx();
  // The press keeps the part and the number by value and needs neither this tab nor the record.
  Node* box = row->addBox(CostumeManager::getInstance()->getIconPath(part, number), boxHeight,
                          [part, number](Ref*) { showPopup<PopupReviewCostume>(part, number); });
  box->setName("REVIEWS");

  float right = box->width() - 3;
  const auto mark = [&](const char* picture) {
    Sprite* sprite = ui::put(box, Sprite::create(picture), {right, box->height() - 3}, {1, 1});
    sprite->setZ(1);
    // Each mark moves the place of the next to the left: in a box 116 wide the first ends at 113,
    // and if it is 20 wide the second ends at 91. A costume with one mark has it in the corner,
    // whichever it is.
    right -= sprite->width() + 2;
  };
  if (costume->isTypeNormal()) mark("Assets/ui/costume/icon_normal.png");
  if (costume->isTypePrison()) mark("Assets/ui/costume/icon_prison.png");
  ui::put(box, Sprite::create("Assets/ui/review/icon_magnifier.png"), {box->width() - 17, 17})->setZ(1);
  return box;
}

void UILayerCostumeList::addBuyButton(CostumeRow* row, const InfoCostume* costume, E_ITEMS currency,
                                      std::function<void()> press, const char* captionKey) {
  const int price = costume->getPrice();
  // A grey button can still be pressed, so the given action has to check the purse again, as
  // askToBuy does.
  Node* button = row->addButton(
      "ACTION", [press](Ref*) { press(); }, purse::holds(currency, price));
  if (price == 0) {
    CostumeRow::addCaption(button, ui::text("t_ui_relic_free"), 0.5f);
    return;
  }
  // Any currency other than MATERIAL is shown with the coin.
  const char* icon =
      currency == E_ITEMS::MATERIAL ? "Assets/icon/evilcrystal.png" : "Assets/icon/icon_coin_2.png";
  CostumeRow::addPrice(button, icon, price, 0.7f);
  CostumeRow::addCaption(button, ui::text(captionKey), 0.3f);
}

void UILayerCostumeList::addLegendButton(CostumeRow* row, InfoCostume* costume, const std::string& name,
                                         const char* textKey) {
  row->addButton(name, ui::text(textKey), [this, costume](Ref*) {
    auto* popup = PopupLegendMake::create(costume->getType(), costume->getIdx());
    // The list is drawn again whatever the result, as the flag isn't looked at.
    popup->setCallbackResult(whileAlive(this, [this](bool) { drawList(); }));
    popup->show();
  });
}

Node* UILayerCostumeList::addHeading(CostumeRow* row, InfoCostume* costume, const std::string& name) {
  const float y = row->height() - 29;
  auto* wish = ui::button(
      costume->isDips() ? "Assets/ui/costume/btn_wishlist_1_1.png" : "Assets/ui/costume/btn_wishlist_1_2.png",
      [this, costume](Ref*) { onClickDips(costume); });
  ui::put(row->menu(), wish, {CostumeRow::textLeft, y}, {0, 0.5f})->setName("WISH");

  CText* label = ui::label(name, {.color = ui::yellow});
  // A counter and its button may follow the name.
  const float room = row->textWidth() - 100;
  // Of the 100 kept back, 40 lie before the name for the wish mark and 60 remain behind it. With a
  // text width of 300 a name 250 wide is scaled to 0.8; shorter names aren't enlarged.
  if (label->width() > room) label->setScale(room / label->width());
  ui::put(row, label, {CostumeRow::textLeft + 40, y}, {0, 0.5f});
  row->addText(placesOf(costume), 48, 26, 16, ui::dimText);
  return label;
}

void UILayerCostumeList::addDescription(CostumeRow* row, const std::string& text, float boxHeight) {
  row->addText(text, 73, boxHeight, 20);
}

void UILayerCostumeList::onClickDips(InfoCostume* costume) {
  costume->setDips(!costume->isDips());
  // The filter isn't applied again, so under the wish filter a row stays after its mark is taken
  // off, and the player can put it back.
  drawList();
}

// --- Buying ----------------------------------------------------------------------------------------------

void UILayerCostumeList::askToBuy(const InfoCostume* costume) {
  // Asked before the question, so a player with too few coins never gets to confirm a purchase.
  if (!purse::holdsOrExplain(E_ITEMS::COSTUME_COIN, costume->getPrice())) return;
  const std::string question =
      ui::askPrice("t_ui_costume_msg_31", E_ITEMS::COSTUME_COIN, costume->getPrice());
  // The popup can outlast this tab, so the answer is tied to the tab's life before it may use it.
  PopupDefault::ask(costume->getTitle(), question, whileAlive(this, [this, costume] {
                      CostumeManager::getInstance()->requestBuy(
                          costume->getType(), costume->getIdx(),
                          PopupLoading::whenAnswered(this, &UILayerCostumeList::callbackBuy));
                    }));
}

void UILayerCostumeList::callbackBuy(bool succeeded, int result) {
  if (succeeded) return drawList();
  // The result is read only after a failure, where 0 gets a notice of its own.
  PopupDefault::showNotice(result == 0 ? "t_ui_error_31" : "t_ui_error_30");
}
