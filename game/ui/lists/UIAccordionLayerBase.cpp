/*
 * Draws one group as a header button with a list of rows below it. A tap flips the open flag and
 * rebuilds both parts: the header, whose arrow shows the flag, and the rows, which exist only
 * while the group is open. Each rebuild ends in updateLayout, which derives the group's height
 * from both parts and hangs them from its top edge. Last comes the refresh callback, through which
 * an owner can react to the new height.
 */
#include "game/ui/lists/UIAccordionLayerBase.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/ui/CText.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"
#include "game/ui/lists/UIAccordionItemBase.h"

namespace {
constexpr Size rowSize{710, 42};
constexpr float rowGap = 5;
}  // namespace

UIAccordionLayerBase::UIAccordionLayerBase() = default;
UIAccordionLayerBase::~UIAccordionLayerBase() = default;

UIAccordionLayerBase* UIAccordionLayerBase::create(const Vector<InfoAccordionUI*>& entries, bool isOpen) {
  return make<UIAccordionLayerBase>(entries, isOpen);
}

bool UIAccordionLayerBase::init(const Vector<InfoAccordionUI*>& entries, bool isOpen) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), Size())) return false;
  // It hangs from its place in the list.
  setAnchor(0.5f, 1);
  _entries = entries;
  _isOpen = isOpen;
  initVar();
  initUi();
  return true;
}

void UIAccordionLayerBase::initUi() {
  // Both parts must exist before the first uiButton, because its updateLayout already reads the
  // size of the list, which is still empty then.
  for (Layer** part : {&_header, &_list}) {
    *part = Layer::create();
    (*part)->setContentSize({});
    ui::put(this, *part, {}, {0.5f, 1});
  }
  uiButton();
  uiContainer();
}

// --- Header -------------------------------------------------------------------------------------

void UIAccordionLayerBase::setButtonText(const std::string& text) {
  _title = text;
  uiButton();
}

void UIAccordionLayerBase::setButtonImage(const std::string& path, Size size, Rect middle) {
  _buttonPath = path;
  _buttonSize = size;
  _buttonMiddle = middle;
  uiButton();
}

void UIAccordionLayerBase::uiButton() {
  // An empty title, size or middle is replaced here, and the usual value then stays in the field
  // for later rebuilds.
  if (_title.empty()) _title = "title";
  if (_buttonSize == Size()) _buttonSize = {710, 46};
  if (_buttonMiddle == Rect()) _buttonMiddle = {6, 6, 35, 35};
  _header->removeAll();
  // The header is 10 points higher than its button, so the usual 46 points make a header of 56.
  _header->setContentSize(_buttonSize + Size(0, 10));

  Button* button = Button::create(_buttonPath);
  button->setSliced(_buttonMiddle);
  button->setContentSize(_buttonSize);
  button->onClick(ui::singleClick([this](Ref* sender) { onClickAccordion(sender); }));
  ui::put(_header, button, {_header->width() / 2, _header->height() / 2});

  const float middle = button->height() / 2;
  const Size titleBox(button->width() / 2, button->height() - 10);
  ui::put(button, ui::label(_title, {.box = titleBox, .horizontal = Align::start}), {15, middle}, {0, 0.5f});
  const char* arrow = _isOpen ? "Assets/ui/adventure/adventure_relic_info_list_uparrow.png"
                              : "Assets/ui/adventure/adventure_relic_info_list_downarrow.png";
  ui::put(button, Sprite::create(arrow), {button->width() - 15, middle}, {1, 0.5f});
  updateLayout();
}

void UIAccordionLayerBase::onClickAccordion(Ref*) {
  _isOpen = !_isOpen;
  uiButton();
  uiContainer();
  // Comes last, when the group has its final height. The copy keeps the function alive even if the
  // callback sets another one.
  if (const auto refresh = _refresh) refresh();
}

// --- Rows ---------------------------------------------------------------------------------------

void UIAccordionLayerBase::uiContainer() {
  _list->removeAll();
  // A closed group counts as one without rows: the list shrinks to nothing and the group is as
  // high as its header.
  const size_t rows = _isOpen ? _entries.size() : 0;
  // Each row brings its gap along, the last one too. Three rows make 3 * (42 + 5) = 141, and their
  // top edges lie at 141, 94 and 47.
  const float height = static_cast<float>(rows) * (rowSize.height + rowGap);
  _list->setContentSize({rows > 0 ? rowSize.width : 0, height});
  for (size_t i = 0; i < rows; ++i) {
    UIAccordionItemBase* row = uiItem(rowSize, _entries[i]);
    ui::put(_list, row, {rowSize.width / 2, height - static_cast<float>(i) * (rowSize.height + rowGap)},
            {0.5f, 1});
  }
  updateLayout();
}

// A derived group returns its own kind of row here and keeps the layout of uiContainer.
UIAccordionItemBase* UIAccordionLayerBase::uiItem(Size size, InfoAccordionUI* entry) {
  return UIAccordionItemBase::create(size, entry);
}

void UIAccordionLayerBase::updateLayout() {
  setContentSize(_header->contentSize() + _list->contentSize());
  // Positions count from the bottom, so both parts are placed again whenever the height changes.
  // With a header of 56 and a list of 141 the header hangs from 197 and the list from 141.
  _header->setPosition(width() / 2, height());
  _list->setPosition(width() / 2, height() - _header->height());
}
