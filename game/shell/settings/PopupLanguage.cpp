/*
 * Shows the languages of a table as a list, lets the player mark one and applies it on request. A
 * tap only changes the marked code and redraws the list. Applying asks TableManager for the
 * language's texts, shows the progress, and on success sets the language, saves and restarts the
 * game. Until then the current language stays in force.
 */
#include "game/shell/settings/PopupLanguage.h"

#include "engine/nodes/Sprite.h"
#include "game/core/tables/TableManager.h"
#include "game/save/DataManager.h"
#include "game/shell/GameApplication.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoadingLock.h"

namespace {
constexpr float titleHeight = 75, buttonsHeight = 139, margin = 25;
}

bool PopupLanguage::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The list asks for its cells through this object, so the languages are read before it is made.
  initVal();
  _frame->setContentSize({596, 850});
  addTitle(ui::text("t_ui_menu_language"), 28);
  // The list ends above the buttons: 139 + 2 * 25 = 189 from the bottom, which leaves it 850 - 75
  // - 25 - 189 = 561 in height.
  const float bottom = buttonsHeight + 2 * margin;
  const Size size(_frame->width() - 2 * margin, _frame->height() - titleHeight - margin - bottom);
  _list = ui::put(_frame, CListView::create(this, size), {margin, bottom});
  _list->reloadData();
  uiButtons();
  return true;
}

// Marks the current language and puts it in front. From en, ko, ja with ko in use comes ko, en,
// ja.
void PopupLanguage::initVal() {
  _selected = TextManager::getInstance()->getLang();
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::LANGUAGE_LIST);
  // Without the table the popup still opens, with an empty list.
  if (!rows) return;
  for (const Json& row : *rows) {
    // The first row that lacks a code or the beta field ends the table; rows after it aren't read
    // either.
    if (!row["lang"].isText() || !row["beta"]) break;
    const element language{row["lang"].toText(), row["beta"].toInt() != 0};
    _languages.insert(language.code == _selected ? _languages.begin() : _languages.end(), language);
  }
}

void PopupLanguage::uiButtons() {
  const float middle = _frame->width() / 2;
  // Empty until a download reports its progress. It hangs down from 25 + 139 = 164, just below the
  // list.
  _progress = ui::put(_frame, ui::label("", {.size = 20}), {middle, margin + buttonsHeight}, {0.5f, 1});

  const std::string picture = "Assets/ui_common/btn_empty.png";
  auto* menu = ui::addMenu(_frame, {middle, buttonsHeight / 2});
  menu->add(ui::button(
      picture, ui::text("t_ui_cancel"), [this](Ref*) { hide(); }, 34));
  menu->add(ui::button(
      picture, ui::text("t_ui_apply"), [this](Ref*) { onClickApply(); }, 34));
  menu->alignInRow(20);
}

int64_t PopupLanguage::listviewNumberOfCells(CListView*) {
  return static_cast<int64_t>(_languages.size());
}

Size PopupLanguage::listviewCellSize(CListView* view, int) {
  return {view->width(), 75};
}

// The index is the place in _languages, the same one that the tap hands to onClickSelect.
void PopupLanguage::listviewCell(CListView*, Layout* cell, int index) {
  const element& language = _languages[index];
  const bool isSelected = language.code == _selected;
  auto* button = ui::button(
      isSelected ? "Assets/ui/language/btn_language_on.png" : "Assets/ui/language/btn_language_off.png",
      [this, index](Ref*) { onClickSelect(index); });
  ui::put(ui::addMenu(cell), button, {cell->width() / 2, cell->height() / 2});

  // The code completes the key of the name: "en" gives "t_ui_language_en".
  const std::string name = ui::text(SafeFormat::fill("t_ui_language_%s", language.code));
  ui::put(button, ui::label(name, {.size = 28, .color = isSelected ? Rgb(246, 155, 5) : Rgb::grey}),
          {button->width() / 2, button->height() / 2});
  if (!language.isBeta) return;
  ui::put(button, Sprite::create("Assets/ui/language/icon_beta.png"),
          {button->width() - 30, button->height()}, {1, 1})
      ->setName("BETA");
}

// Reloading builds the cells anew, so the highlight leaves the old row and appears on the tapped
// one.
void PopupLanguage::onClickSelect(int index) {
  _selected = _languages[index].code;
  _list->reloadData();
}

// Nothing is changed here yet; callbackTable does that once the answer has come. Of the three
// progress numbers only the percentage is used.
void PopupLanguage::onClickApply() {
  TableManager::getInstance()->requestLanguage(
      _selected, PopupLoadingLock::whenAnswered(this, &PopupLanguage::callbackTable),
      whileAlive(this, [this](int, int, int percent) { callbackTableProgress(percent); }));
}

void PopupLanguage::callbackTableProgress(int percent) {
  _progress->setString(SafeFormat::fill("Download - %d%%", percent));
}

void PopupLanguage::callbackTable(bool succeeded) {
  // After a failure the language isn't set and the popup stays, so the player can try again or
  // choose another.
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_2");
    return;
  }
  TextManager::getInstance()->setLang(_selected);
  // Must come before the restart, while the data of this run is still there to be saved.
  DataManager::getInstance()->saveAllData();
  GameApplication::restart();
}
