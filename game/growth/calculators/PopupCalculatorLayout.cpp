/*
 * Builds the nodes of the calculator popup and wires its buttons. initUi makes the frame and its
 * menu first, since the other parts measure the frame and hang their buttons in that one menu. The
 * labels kept in members start at "0" and are filled elsewhere. The step keys and the reset button
 * all change the target through aimAt, while MAX goes through searchMax. addPayment writes into
 * _resultBox and _menu, so it may be called only after initUi.
 */
#include "engine/draw/Texture.h"
#include "engine/nodes/Sprite.h"
#include "game/core/CappedSum.h"
#include "game/growth/Cell.h"
#include "game/growth/calculators/PopupCalculator.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

using TovNode::TovMenuItemSprite;

namespace {

// A label for a number, named for those who look for it.
CText* addNumber(Node* parent, const char* name, float size, Rgb color, Vec2 position, Vec2 anchor) {
  CText* label = ui::label("0", {.size = size, .color = color, .font = fonts::number});
  label->setName(name);
  return ui::put(parent, label, position, anchor);
}

}  // namespace

void PopupCalculator::initUi(const std::vector<E_ITEMS>& currencies, const Subject& subject) {
  constexpr int frameTag = 10;
  _frame = NineSlice::create("Assets/ui_common/popup_mini_scale2_2.png", {35, 170, 10, 10}, {740, 484});
  ui::put(this, _frame.get(), {width() / 2, height() / 2})->setTag(frameTag);
  _menu = ui::addMenu(_frame);
  // Lifts the buttons above the frame's other children, which are added later and would otherwise
  // cover them.
  _menu->setZ(1);
  uiCurrency(currencies);
  uiCorner();
  uiTop(subject);
  uiBottom();
  uiKeypad();
}

void PopupCalculator::uiCurrency(const std::vector<E_ITEMS>& currencies) {
  const Size size(_frame->width(), 60);
  // The anchor is the strip's bottom middle, so its lower edge floats 5 above the frame: at 489
  // for a frame 484 high.
  Node* strip =
      ui::put(_frame, NineSlice::create("Assets/ui_common/popup_mini_scale2_4.png", {27, 27, 6, 6}, size),
              {size.width / 2, _frame->height() + 5}, {0.5f, 0});
  ui::put(strip, UICurrency::create(currencies, size), {size.width / 2, size.height / 2}, {0.5f, 0.5f})
      ->setCurrencyEffect(false);
}

void PopupCalculator::uiCorner() {
  // fromCorner counts leftwards and downwards from the frame's top right corner: {35, 27} in a
  // frame of 740 by 484 gives {705, 457}.
  const auto add = [this](const char* name, const char* picture, Vec2 fromCorner, float scale, float reach,
                          MenuItem::Callback click) {
    auto* button = ui::put(_menu, ui::button(picture, std::move(click)),
                           Vec2(_frame->width(), _frame->height()) - fromCorner);
    button->setName(name);
    button->setScale(scale);
    // Must follow setScale, because the bounding box includes the scale. For CLOSE, 0.6 times a
    // reach of 2 makes the touch area 1.2 times the unscaled picture.
    button->setTouchRect(button->boundingBox().size() * reach);
  };
  add("CLOSE", "Assets/ui_common/btn_x.png", {35, 27}, 0.6f, 2, [this](Ref*) { hide(); });
  add("RESET_TARGET", "Assets/ui/calculator/btn_refresh.png", {95, 27}, 1, 1.8f, [this](Ref*) { aimAt(0); });
  add("MAGNIFIER", "Assets/ui/review/icon_magnifier.png", {50, 90}, 1.5f, 1.5f,
      [this](Ref*) { onClickCurrency(); });
}

void PopupCalculator::uiTop(const Subject& subject) {
  _iconBox = ui::put(_frame, Sprite::create(subject.box), {90, _frame->height() - 80});
  Sprite* icon = ui::put(_iconBox, ui::pixelArt(subject.icon, 1), ui::middle(_iconBox));
  // Fits the icon to the box by its width. Without a picture the width could be zero, so the
  // division is skipped.
  if (icon->hasPicture()) icon->setScale(_iconBox->width() / icon->width());

  // Read only after the box was placed: the texts to its right take their left edge and heights
  // from this rect in the frame's coordinates.
  const Rect box = _iconBox->boundingBox();
  const float left = box.x + box.width + 10;
  // The name stands in the frame's title bar.
  ui::put(_frame, ui::label(subject.name, {.size = 27, .color = ui::yellow}), {left, _frame->height() - 27},
          {0, 0.5f});
  _levelLabel = addNumber(_frame, "LEVEL", 22, Rgb::white, {left + 2, _frame->height() - 58}, {0, 1});
  const ui::Look description{.size = 22, .box = {500, 32}, .horizontal = Align::start};
  ui::put(_frame, ui::label(subject.description, description), {left, box.y + box.height / 4 - 9}, {0, 0});
  // Anchored at its right end, so a longer number grows to the left and stays 40 away from the
  // frame's edge.
  _effectLabel = addNumber(_frame, "EFFECT", 24, Rgb::white, {_frame->width() - 40, box.y}, {1, 0});
}

void PopupCalculator::uiBottom() {
  _resultBox = ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {268, 178}),
                       {20, 130}, {0, 0});
  // Lies behind the TARGET line, whose y is also 110. It is added before the lines so that they
  // are drawn over it.
  ui::put(_resultBox, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {268, 34}), {134, 110});
  // The caption starts at the left and the number ends at 260 of the box's 268, so long numbers
  // grow towards the caption. Only the number is returned, as the caption never changes.
  const auto addLine = [this](const char* name, const char* textKey, Rgb color, float y) {
    ui::put(_resultBox, ui::label(ui::text(textKey), {.size = 22, .color = color}), {10, y}, {0, 0.5f});
    return addNumber(_resultBox, name, 24, color, {260, y}, {1, 0.5f});
  };
  _currentValue = addLine("CURRENT", "t_ui_calculator_msg_1", ui::dimText, 140);
  _targetValue = addLine("TARGET", "t_ui_calculator_msg_2", Rgb::white, 110);
  _addedValue = addNumber(_resultBox, "ADDED", 22, ui::yellow, {260, 80}, {1, 0.5f});
  _addedValue->setVisible(false);
}

void PopupCalculator::uiKeypad() {
  // The tags follow the order of steps: 20 to 23 raise the target by 1, 10, 100 and 1000, and 30
  // to 33 lower it by the same amounts. A fifth step would still fit between the two ranges.
  constexpr int firstUpTag = 20, firstDownTag = 30;
  constexpr int steps[] = {1, 10, 100, 1000};
  const auto addStep = [this](int tag, int step, Vec2 position) {
    // std::to_string writes the minus itself, so only a positive step needs its sign added.
    const std::string text = (step > 0 ? "+" : "") + std::to_string(step);
    addKey(tag, text, {76, 76}, position, [this, step] {
      // _target is read at each click, not when the key is made, so the repeats of a long click
      // add up.
      aimAt(cappedSum(_target, step));
    })->setLongClick(true);
  };
  for (int i = 0; i < static_cast<int>(std::size(steps)); ++i) {
    // The columns stand at 338, 419, 500 and 581. Keys 76 wide leave a gap of 5 between them.
    const auto x = static_cast<float>(338 + 81 * i);
    addStep(firstUpTag + i, steps[i], {x, 268});
    addStep(firstDownTag + i, -steps[i], {x, 170});
  }
  // At 174 high and centred on 218 it spans 131 to 305, and so covers both rows of step keys.
  addKey(MAX, "MAX", {76, 174}, {682, 218}, [this] { searchMax(); });
}

TovMenuItemSprite* PopupCalculator::addKey(int tag, const std::string& text, Size size, Vec2 position,
                                           std::function<void()> click) {
  auto* key = addButton(size, "Assets/ui_common/btn_3_1_on.png", "Assets/ui_common/btn_3_1_off.png", position,
                        std::move(click));
  key->setTag(tag);
  key->setName(text);
  ui::put(key, ui::label(text, {.size = 22}), {size.width / 2, size.height / 2});
  return key;
}

// Any tag but APPLY gets the lower line and the names of the point payment. The price goes into
// the result box and the button into the frame's menu. All payment buttons share one height, so
// the caller must choose a buttonX that keeps them apart.
PopupCalculator::Payment PopupCalculator::addPayment(Tag tag, const std::string& icon, Rgb color,
                                                     float buttonX) {
  const bool isFirst = tag == APPLY;
  const float y = isFirst ? 60 : 20;
  ui::put(_resultBox, Sprite::create(icon), {30, y})->setScale(0.75f);
  CText* price = addNumber(_resultBox, isFirst ? "PRICE" : "POINT_PRICE", 24, color, {50, y}, {0, 0.5f});

  // The click passes the tag on, which is how onClickConfirm learns which payment was chosen.
  auto* button = addButton({194, 76}, "Assets/ui_common/btn_2_1_on.png", "Assets/ui_common/btn_2_1_off.png",
                           {buttonX, 65}, [this, tag] { onClickConfirm(tag); });
  button->setTag(tag);
  button->setName(isFirst ? "APPLY" : "APPLY_POINTS");
  ui::put(button, Sprite::create(icon), {30, button->height() / 2}, {0, 0.5f});
  ui::put(button, ui::label(ui::text("t_ui_apply"), {.size = 22}), {100, button->height() / 2}, {0, 0.5f});
  return {price, button};
}

TovMenuItemSprite* PopupCalculator::addButton(Size size, const std::string& picture,
                                              const std::string& offPicture, Vec2 position,
                                              std::function<void()> click) {
  // Called once per state, because each state needs a node of its own even where two share a
  // picture. An empty path gives no node for that state.
  const auto slice = [size](const std::string& path) {
    return path.empty() ? nullptr : NineSlice::create(path, {}, size);
  };
  return ui::put(_menu,
                 TovMenuItemSprite::create(slice(picture), slice(picture), slice(offPicture),
                                           [click = std::move(click)](Ref*) { click(); }),
                 position);
}
