/*
 * Draws the deals button and the strip that unfolds to its left. A tap flips _isExpanded, then
 * setMenu gathers the icons and drawContainer folds or unfolds the strip. While unfolding,
 * drawExpand places the icons and sends the reward event, on which the visible package buttons
 * collect their gifts. The package buttons outlive each rebuild by moving between _backstage and
 * _strip, while the shop's offers are made anew.
 */
#include "game/shop/timing/UIHotDealMenu.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Layout.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/shop/CashManager.h"
#include "game/shop/growth/UIGrowthPurchase.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/offers/UIBannerPurchase.h"
#include "game/shop/offers/UIReturnPurchase.h"
#include "game/shop/ui/UIFirstPurchase.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"

namespace {

constexpr float side = 64;
constexpr float stripHeight = 92, stripMargin = 20, iconGap = 20;
constexpr float stepSeconds = 0.1f;
constexpr int unfoldedZ = 9999;

}  // namespace

bool UIHotDealMenu::init(E_PLACE) {
  if (!BaseTimingPackageManagement::init()) return false;
  setAnchor(0.5f, 0.5f);
  setContentSize({side, side});
  initUi();
  return true;
}

void UIHotDealMenu::onEnterTransitionDidFinish() {
  BaseTimingPackageManagement::onEnterTransitionDidFinish();
  initTimingPackage();
}

void UIHotDealMenu::initUi() {
  // Anchored by its right edge to the button's left edge, so a growing width extends it to the
  // left.
  _strip = ui::put(this, Layout::create({0, stripHeight}), {0, side / 2}, {1, 0.5f});
  _strip->setName("HOT_DEAL_STRIP");
  _strip->setBackground("Assets/ui/main/main_side_menu_listbox.png", {8, 8, 2, 44});
  _strip->setVisible(false);
  _backstage = ui::put(this, Node::create(), {});
  _backstage->setVisible(false);

  Layout* button = ui::put(this, Layout::create({side, side}), {});
  button->setName("HOT_DEAL");
  button->setTouchEnabled(true);
  button->onClick(ui::singleClick([this](Ref*) { onExpand(); }));
  std::vector<std::string> frames = numberedPictures("Assets/ui/main/icon_hot_%02d.png", 0, 7);
  // The first picture closes the animation too, so that it is the one that stands during the half
  // second's wait.
  frames.push_back(frames.front());
  ui::put(button, Sprite::create(frames.front()), ui::middle(button))
      ->run(action::forever(
          action::sequence(action::animate(Animation::create(frames, 0.1f)), action::wait(0.5f))));
  addIconName(button, ui::text("t_ui_deals"), 0);
  // The dot stays for as long as one package is running, even if the player has already looked at
  // it.
  addCheckedReddot(button, {side, side}, {1, 1}, 1, [this] {
    return std::any_of(getButtons().begin(), getButtons().end(),
                       [](const auto* each) { return each->isActive(); });
  });
}

// --- The icons ----------------------------------------------------------------------------------

template <class Offer>
void UIHotDealMenu::addOffer() {
  Offer* offer = Offer::create();
  offer->setCallbackReload(whileAlive(this, [this] { callbackReload(); }));
  _icons.push(offer);
}

// Has to run before drawContainer: it takes the package buttons out of the strip, which
// drawContainer then empties. Folded, it leaves _icons empty.
void UIHotDealMenu::setMenu() {
  _icons.clear();
  for (UITimingPackageBtn* button : getButtons()) {
    button->setVisibleTimingPackageBtn(false);
    _backstage->add(button);
  }
  if (!_isExpanded) return;

  // The order here is the order on screen, since the first icon pushed stands nearest to the
  // button.
  if (PopupPurchaseBanner::isOnOffer()) addOffer<UIBannerPurchase>();
  addOffer<UIGrowthPurchase>();
  if (CashManager::getInstance()->isFirstBonusOffered()) addOffer<UIFirstPurchase>();
  if (EventManager::getInstance()->isActivatedEvent(timedEvent::returnPackage)) addOffer<UIReturnPurchase>();
  for (UITimingPackageBtn* button : getButtons()) {
    button->setName("TIMING");
    if (button->isActive()) _icons.push(button);
  }
}

// Each icon brings its own gap, so one gap is taken off at the start. Two icons 72 wide give 20 +
// 92 + 92 = 204, which is margin, icon, gap, icon, margin.
float UIHotDealMenu::stripWidth() const {
  float width = 2 * stripMargin - iconGap;
  for (const Node* icon : _icons) width += icon->width() + iconGap;
  return width;
}

void UIHotDealMenu::drawExpand() {
  // Each icon hangs by its right edge. With two icons 72 wide the strip is 204, so the first spans
  // 112 to 184 and the second 20 to 92.
  float right = stripWidth() - stripMargin;
  for (Node* icon : _icons) {
    icon->setAnchor(1, 0);
    icon->setPosition(right, 0);
    right -= icon->width() + iconGap;
    _strip->add(icon);
    if (auto* button = dynamic_cast<UITimingPackageBtn*>(icon)) button->setVisibleTimingPackageBtn(true);
  }
  // Comes after the buttons are shown, because a hidden one ignores this event.
  timingEvent::send(timingEvent::reward);
}

// --- Folding and unfolding ----------------------------------------------------------------------

void UIHotDealMenu::onExpand() {
  // Flipped first, as both calls below read it.
  _isExpanded = !_isExpanded;
  setMenu();
  drawContainer();
}

void UIHotDealMenu::callbackReload() {
  // Folded, the strip is empty, and the next unfolding gathers the icons afresh anyway.
  if (!_isExpanded) return;
  setMenu();
  drawContainer();
}

void UIHotDealMenu::drawContainer() {
  // Also cancels an unfolding under way, whose pending drawExpand would otherwise put icons into a
  // folded strip.
  _strip->stopActions();
  _strip->removeAll();
  // The old catcher goes in both cases, so that a reload doesn't stack a second one that would
  // flip the state twice.
  remove(MenuCatcher::nodeName);
  _isExpanded ? unfold() : fold();
}

void UIHotDealMenu::fold() {
  if (_foldedZ) setZ(*std::exchange(_foldedZ, std::nullopt));
  _strip->run(action::sequence(action::resizeTo(stepSeconds, {0, stripHeight}), action::hide()));
}

void UIHotDealMenu::unfold() {
  // A reload unfolds again while z is already unfoldedZ, so the value from before is kept.
  if (!_foldedZ) _foldedZ = z();
  setZ(unfoldedZ);

  // With many packages at once the strip shrinks to the room that the screen has.
  const float width = stripWidth();
  // The room is what lies left of the button, less 4. With x at 404 and a width of 500 the scale
  // is 400 / 500 = 0.8.
  _strip->setScale(std::min(1.0f, (toWorld({}).x - 4) / width));
  const auto resize = [width](float wider, float higher) {
    return action::resizeTo(stepSeconds, {width * wider, stripHeight * higher});
  };
  // The icons come in after three steps, when the strip has its exact size for the first time. The
  // last two steps are a small bounce with the icons in place.
  _strip->run(action::sequence(action::show(), resize(1.1f, 1), resize(1.1f, 1.1f), resize(1, 1),
                               action::call([this] { drawExpand(); }), resize(1, 1.1f), resize(1, 1)));

  // The strip also unfolds by itself, so it doesn't cost the player his next touch.
  MenuCatcher::addTo(this, [this] { onExpand(); })->setSwallowsTouches(false);
}
