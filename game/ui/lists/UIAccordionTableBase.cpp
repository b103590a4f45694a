/*
 * Stacks the groups of an accordion in a scroll box and restacks them when one changes its height.
 * The scroll box is created first, then uiContainer, which a derived table overrides, fills it and
 * _layers. From then on updateLayout runs whenever a linked group opens or closes, and after
 * reloadData has handed new entries to the groups.
 */
#include "game/ui/lists/UIAccordionTableBase.h"

#include "engine/scroll/ScrollBox.h"
#include "game/ui/lists/InfoAccordionUI.h"
#include "game/ui/lists/UIAccordionLayerBase.h"

UIAccordionTableBase::UIAccordionTableBase() = default;
UIAccordionTableBase::~UIAccordionTableBase() = default;

UIAccordionTableBase* UIAccordionTableBase::create(Size size, const Groups& groups) {
  return make<UIAccordionTableBase>(size, groups);
}

bool UIAccordionTableBase::init(Size size, const Groups& groups) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  setAnchorPositions(true);
  _groups = groups;
  initVar();
  initUi();
  return true;
}

void UIAccordionTableBase::initUi() {
  _scroll = ScrollBox::create(contentSize());
  _scroll->setSwallowsTouches(false);
  add(_scroll);
  uiContainer();
}

// Reaches only the groups that are in _layers at the time of the call.
void UIAccordionTableBase::linkLayerCallback() {
  for (UIAccordionLayerBase* layer : _layers)
    layer->setCallbackRefresh(whileAlive(this, [this] { updateLayout(); }));
}

void UIAccordionTableBase::updateLayout() {
  if (!_scroll) return;
  const float space = static_cast<float>(_space);
  float height = 0;
  for (const UIAccordionLayerBase* layer : _layers) height += space + layer->height();
  // What the player looks at stays in place.
  _scroll->setInnerSize({width(), height});

  // Stacking starts from the height that the scroll box reports, which need not be the sum above.
  float top = _scroll->innerSize().height;
  for (UIAccordionLayerBase* layer : _layers) {
    layer->setPosition(_scroll->width() / 2, top);
    top -= space + layer->height();
  }
}

void UIAccordionTableBase::reloadData() {
  for (const auto& [name, entries] : _groups) {
    auto* layer = _scroll->find<UIAccordionLayerBase>(name);
    // A name without a node is passed over; no group is created or removed here.
    if (!layer) continue;
    layer->setList(entries);
    layer->reloadData();
  }
  updateLayout();
}
