/*
 * Draws two packages side by side under a countdown and lets the player take each one while
 * CashManager has a count above zero for it. onEnter() builds the page, while uiMiddle() redraws
 * only the boxes and runs again whenever newer counts may have come. A tap fetches fresh counts
 * before it has the product granted; a successful grant loads the daily info and then the counts,
 * which leads back to uiMiddle(). Those answers draw into _middle, so onEnter() creates it before
 * it sends its request.
 */
#include "game/shop/offers/PopupPurchaseReturn.h"

#include <vector>

#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/shop/CashManager.h"
#include "game/shop/offers/PriceLabel.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

// What the box of a package shows; the texts are keys.
struct PopupPurchaseReturn::Package {
  struct Line {
    const char* text;
    // A small remark on the line above it.
    bool isRemark = false;
  };

  // The same number finds the count, the price and the product to grant.
  int product;
  const char* picture;
  const char* title;
  const char* caption;
  const char* badge;
  // The first line's upper edge, from the bottom of the box, and the share of the box's width that lines
  // have.
  float linesTop;
  float linesWidth;
  // Drawn from top to bottom in this order, so a remark has to follow the line it belongs to.
  std::vector<Line> lines;
};

namespace {

constexpr Size pageSize{750, 1176}, middleSize{746, 748};
constexpr float topHeight = 360;

// The running text is given no days, hence allHours() and not just the hours of the last day. At
// zero a plain clock replaces it.
std::string timeText(ui::TimeLeft left) {
  if (left.total == 0) return ui::asClock(left);
  return ui::text("t_ui_purchase_return_msg_4", left.allHours(), left.minutes, left.seconds);
}

// One line that shrinks to the width.
CText* line(const std::string& text, float size, float width, Rgb color = Rgb::white,
            Align align = Align::centre) {
  // The box is half as high again as the font size, so size 30 gets a height of 45; uiPackage()
  // spaces its lines by that height.
  return ui::label(
      text, {.size = size, .color = color, .box = {width, size * 1.5f}, .horizontal = align, .wraps = false});
}

}  // namespace

void PopupPurchaseReturn::onEnter() {
  DelegatePopup::onEnter();
  // The page is built anew on every entry, so the nodes of an earlier one have to go first.
  removeAll();
  Node* page = ui::put(this, ui::group(pageSize), ui::middle(this), {0.5f, 0.5f});
  ui::put(page, Sprite::create("Assets/ui/purchase/shop_return1_1.png"), ui::middle(page));
  // Hangs from its upper edge at 1176 - 360 = 816 and reaches down to 816 - 748 = 68.
  _middle =
      ui::put(page, ui::group(middleSize), {pageSize.width / 2, pageSize.height - topHeight}, {0.5f, 1});
  uiTop(page);
  // Shows the boxes at once with the counts known so far; the answer to the request redraws them.
  uiMiddle();
  requestRemaining();
}

void PopupPurchaseReturn::uiTop(Node* page) {
  auto* close = ui::button("Assets/ui_common/btn_x_1.png", [this](Ref*) { hide(); });
  close->setName("CLOSE");
  close->setTouchRect(close->contentSize() * 2);
  // Half the button's size is taken off as well, so that its corner and not its centre lies 10
  // from the page's edges.
  ui::put(ui::addMenu(page), close, Vec2(page->width() - 10, page->height() - 10) - ui::middle(close));

  const auto addLine = [page](const std::string& text, float size, Rgb color, float depth) {
    return ui::put(page, line(text, size, page->width() * 0.9f, color),
                   {page->width() / 2, page->height() - depth}, {0.5f, 1});
  };
  addLine(ui::text("t_ui_purchase_return_msg_1"), 70, Rgb::white, 70);
  addLine(ui::text("t_ui_purchase_return_msg_2"), 30, {255, 212, 0}, 170)
      ->label()
      ->setShadow(Rgb(166, 55, 0), {2, -2});
  addLine(ui::text("t_ui_purchase_return_msg_3"), 20, {204, 204, 204}, 265);
  const InfoActivatedEvent* event = EventManager::getInstance()->getActivatedEvent(timedEvent::returnPackage);
  // Packages that he can't get any more would look like claimed ones.
  ui::countDown(addLine("", 24, Rgb::white, 295), event ? event->getEventEnd() : 0, timeText,
                [this] { closeWithNotice("t_ui_draw_msg_1"); });
}

void PopupPurchaseReturn::uiMiddle() {
  // Both packages are built once and kept, which works because they hold keys: uiPackage() looks
  // the texts up on each draw.
  static const Package small{.product = 400000,
                             .picture = "Assets/ui/purchase/shop_return_box_1_1.png",
                             .title = "t_cash_title_373",
                             .caption = "t_ui_purchase_return_msg_5",
                             .badge = "t_ui_purchase_return_msg_7",
                             .linesTop = 280,
                             .linesWidth = 0.8f,
                             .lines = {{"t_ui_purchase_return_msg_9_1"},
                                       {"t_ui_purchase_return_msg_9_2"},
                                       {"t_ui_purchase_return_msg_9_3"}}};
  static const Package large{.product = 400001,
                             .picture = "Assets/ui/purchase/shop_return_box_1_2.png",
                             .title = "t_cash_title_374",
                             .caption = "t_ui_purchase_return_msg_6",
                             .badge = "t_ui_purchase_return_msg_8",
                             .linesTop = 315,
                             .linesWidth = 0.75f,
                             .lines = {{"t_ui_purchase_return_msg_10_1"},
                                       {"t_ui_purchase_return_msg_10_2"},
                                       {"t_ui_purchase_return_msg_10_3"},
                                       {"t_ui_purchase_return_msg_10_5", true},
                                       {"t_ui_purchase_return_msg_10_4"},
                                       {"t_ui_purchase_return_msg_10_6", true}}};
  // Without this, each redraw would stack another pair of boxes and buttons on the old ones.
  _middle->removeAll();
  const Vec2 top(middleSize.width / 2, middleSize.height);
  // One box ends 2.5 left of the middle and the other starts 2.5 right of it, which leaves a gap
  // of 5.
  ui::put(_middle, uiPackage(small), top - Vec2(2.5f, 0), {1, 1});
  const Rect right = ui::put(_middle, uiPackage(large), top + Vec2(2.5f, 0), {0, 1})->boundingBox();

  // The note belongs to the large package alone: it is centred under that box, 5 below its lower
  // edge.
  Sprite* note = ui::put(_middle, Sprite::create("Assets/ui/purchase/shop_return_box_1_3.png"),
                         right.origin() + Vec2(right.width / 2, -5), {0.5f, 1});
  ui::put(note, ui::label(ui::text("t_ui_purchase_return_msg_11"), {.box = note->contentSize() * 0.9f}),
          ui::middle(note));
}

Node* PopupPurchaseReturn::uiPackage(const Package& package) {
  Sprite* box = Sprite::create(package.picture);
  // Title and caption share this point: the title stands on it and the caption hangs from it.
  const Vec2 heading(20, box->height() - 50);
  ui::put(box, line(ui::text(package.title), 30, 230, {255, 229, 0}, Align::start), heading, {0, 0});
  ui::put(box, line(ui::text(package.caption), 24, 230, {226, 169, 0}, Align::start), heading, {0, 1});

  Sprite* badge = ui::put(box, Sprite::create("Assets/ui/purchase/shop_value1_1.png"),
                          {box->width(), box->height() + 5}, {1, 1});
  ui::put(badge, ui::label(ui::text(package.badge), {.box = badge->contentSize() * 0.8f}), ui::middle(badge))
      ->setLineSpacing(-10);

  float y = package.linesTop;
  for (const Package::Line& each : package.lines) {
    CText* label = line(ui::text(each.text), each.isRemark ? 20 : 30, box->width() * package.linesWidth,
                        each.isRemark ? Rgb(96, 214, 0) : Rgb::white);
    ui::put(box, label, {box->width() / 2, y}, {0.5f, 1});
    y -= label->height() * 0.8f;
  }
  uiBuyButton(box, package.product);
  return box;
}

void PopupPurchaseReturn::uiBuyButton(Node* box, int product) {
  constexpr Size size{294, 100};
  constexpr Rect stretched{40, 48, 10, 2};
  auto* button = TovNode::TovMenuItemSprite::create(
      NineSlice::create("Assets/ui_common/btn_4_2.png", stretched, size), nullptr,
      NineSlice::create("Assets/ui_common/btn_4_off.png", stretched, size),
      [this, product](Ref*) { onClickPurchase(product); });
  button->setTag(product);
  // Has to come before the price is chosen below, which asks the button whether it is enabled.
  button->setEnabled(CashManager::getInstance()->getPurchaseRemaining(product) > 0);
  ui::put(ui::addMenu(box), button, {box->width() / 2, 10 + size.height / 2});

  CText* price =
      ui::put(button, ui::outlinedLabel(ui::text("t_ui_popshop_stepdone"), {.size = 32}), ui::middle(button));
  // The label starts with the text for a package that can't be taken any more. Only an enabled
  // button gets the price, because showPriceOn() keeps rewriting the label and would wipe that
  // text out.
  if (button->isEnabled()) showPriceOn(price, product);
}

// --- Taking a package ---------------------------------------------------------------------------

void PopupPurchaseReturn::requestRemaining() {
  CashManager::getInstance()->requestPurchaseRemainingAll(
      PopupLoading::whenAnswered(this, [this](bool) { uiMiddle(); }));
}

void PopupPurchaseReturn::onClickPurchase(int product) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  if (!CashManager::getInstance()->getProduct(product)) return;
  // The counts on the screen may be old by now, so they are fetched again before anything is
  // granted. The product is captured by value, since the redraw removes the button that was
  // tapped.
  CashManager::getInstance()->requestPurchaseRemainingAll(
      PopupLoading::whenAnswered(this, [this, product](bool) {
        uiMiddle();
        CashManager* cash = CashManager::getInstance();
        if (cash->getPurchaseRemaining(product) > 0)
          cash->grantProduct(product, PopupLoading::whenAnswered(this, &PopupPurchaseReturn::callbackGrant));
      }));
}

void PopupPurchaseReturn::callbackGrant(bool succeeded, int, int) {
  PopupDefault::showNotice(succeeded ? "t_ui_cash_msg_1" : "t_ui_error_30");
  if (!succeeded) return;
  // The counts are asked for only after the daily info has been answered, and their answer draws
  // the boxes again.
  CashManager::getInstance()->requestDailyInfo(
      PopupLoading::whenAnswered(this, [this](bool) { requestRemaining(); }));
  // Redraws right away with what CashManager holds, without waiting for the two requests.
  uiMiddle();
}
