/*
 * Shows one page of help at a time in a scrolling box, with an arrow on each side and a row of
 * numbered buttons below. uiContents builds the nodes once with empty texts. After that each click
 * goes through onClickPage, which sets _page, to uiRedraw, which fills in the texts and updates
 * the buttons. Both formats get the page number and the result is looked up as a text key.
 */
#include "game/ui/popups/PopupHelp.h"

#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/core/SafeFormat.h"
#include "game/ui/Ui.h"

using TovNode::TovMenuItemSprite;

namespace {

const Size contentsSize(650, 400);
constexpr float margin = 13;

}  // namespace

PopupHelp* PopupHelp::create(int pages, const std::string& titleFormat, const std::string& bodyFormat) {
  return make<PopupHelp>(pages, titleFormat, bodyFormat);
}

bool PopupHelp::init(int pages, const std::string& titleFormat, const std::string& bodyFormat) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _pageCount = pages;
  _titleFormat = titleFormat;
  _bodyFormat = bodyFormat;
  _frame->setContentSize({726, 620});
  addTitle(ui::text("t_ui_costume_info"), 30);
  addCloseButton();
  // Without pages only the frame, its title and the close button are there. The node pointers stay
  // null, which does no harm as only the arrows and page buttons lead to uiRedraw.
  if (pages < 1) return true;
  uiContents();
  uiRedraw();
  return true;
}

void PopupHelp::uiContents() {
  auto* box = NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, contentsSize);
  ui::put(_frame, box, {_frame->width() / 2, _frame->height() - 100}, {0.5f, 1});

  // Texts end at the border of the box.
  constexpr float border = 4, titleHeight = 60;
  _scroll = ui::put(box, ScrollView::create({box->width(), box->height() - titleHeight - border}),
                    {box->width() / 2, border}, {0.5f, 0});
  // The height 0 leaves the text's height open; uiRedraw reads it from the label after each change
  // of text.
  ui::Look look{.box = {box->width() - 2 * margin, 0}, .horizontal = Align::start, .vertical = Align::start};
  _body = ui::label("", look);
  _body->setAnchor(0, 1);
  _scroll->add(_body);

  auto* bar =
      ui::put(box, Sprite::create("Assets/ui_common/base_text_2_4.png"), {border, box->height() - 5}, {0, 1});
  // Changed only now, since the body's label was made from the same look and has to wrap.
  look.size = 30;
  look.wraps = false;
  // The bar begins at 4, so 13 - 4 = 9 inside it puts the title in line with the body, which
  // begins at 13.
  _title = ui::put(bar, ui::label("", look), {margin - border, bar->height() / 2}, {0, 0.5f});

  auto* menu = ui::addMenu(_frame);
  const Rect place = box->boundingBox();
  // Reads _page at the click, not now, so one callback serves every page.
  _previous = ui::button("Assets/ui_common/arrow_L02.png", [this](Ref*) { onClickPage(_page - 1); });
  ui::put(menu, _previous, {place.x, 20}, {0, 0});
  _next = ui::button("Assets/ui_common/arrow_R02.png", [this](Ref*) { onClickPage(_page + 1); });
  ui::put(menu, _next, {place.right(), 20}, {1, 0});
  _previous->setName("PREV");
  _next->setName("NEXT");
  for (TovMenuItemSprite* arrow : {_previous, _next})
    arrow->setTouchRect(arrow->contentSize() + Size(15, 40));
  uiPageButtons(menu, 20 + _next->height() / 2);
}

void PopupHelp::uiPageButtons(Node* menu, float y) {
  // Up to 10 pages get the full 50. With 12 pages it is 606 / 12 - 10 = 40.5, so that the row
  // still fits between the arrows.
  const float side = std::min(50.0f, (_frame->width() - 120) / static_cast<float>(_pageCount) - 10);
  const auto box = [side](int number) {
    return NineSlice::create(SafeFormat::fill("Assets/ui_common/base_box_1_%d.png", number), {},
                             {side, side});
  };
  for (int page = 1; page <= _pageCount; ++page) {
    constexpr int plain = 2, current = 9;
    auto* button = TovMenuItemSprite::create(box(plain), nullptr, box(current),
                                             [this, page](Ref*) { onClickPage(page); });
    button->setName("PAGE");
    // uiRedraw compares this tag with _page and disables the button of the page that is open.
    button->setTag(page);
    ui::put(button, ui::label(std::to_string(page), {.box = {side, side}}), {side / 2, side / 2});
    // Counted in buttons from the middle: of 5 pages the first is at -2 and the last at 2; of 4
    // they are at -1.5 and 1.5.
    const float fromMiddle = static_cast<float>(page) - static_cast<float>(_pageCount + 1) / 2;
    ui::put(menu, button, {_frame->width() / 2 + fromMiddle * side, y});
    _pageButtons.push(button);
  }
}

void PopupHelp::onClickPage(int page) {
  // Needs no check of the range: page buttons exist only from 1 to _pageCount, and uiRedraw hides
  // an arrow whose step would lead outside.
  _page = page;
  uiRedraw();
}

void PopupHelp::uiRedraw() {
  _title->setString(ui::text(SafeFormat::fill(_titleFormat, _page)));
  _body->setString(ui::text(SafeFormat::fill(_bodyFormat, _page)));
  // Has to follow setString, because the new text decides the height. The body hangs from its
  // upper left corner, so it is placed at that height, and the lowest offset then shows the
  // beginning of the page.
  _scroll->setContainerSize({contentsSize.width, _body->height()});
  _body->setPosition(margin, _body->height());
  _scroll->setOffset(_scroll->lowestOffset());
  for (TovMenuItemSprite* button : _pageButtons) button->setEnabled(button->tag() != _page);
  _previous->setVisible(_page > 1);
  _next->setVisible(_page < _pageCount);
}
