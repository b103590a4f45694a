/*
 * Builds a row of a growth list, with an icon, a name, a level, an effect and an upgrade button,
 * and offers the means to fill it. init makes the parts with empty texts, and the setters change
 * them later. The description is an extra that replaces the effect's label, so it has to be added
 * before the methods that size it. A change of state is handed to a listener once, or waits until
 * there is one.
 */
#include "game/growth/Cell.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/draw/Texture.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsRect.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/UpgradeBtn.h"
#include "game/ui/ItemViews.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace ModelCell {
namespace {

// The same middle serves every background, so a picture given to setBackground must be cut like
// the first one.
const Rect backgroundMiddle(0, 51, 150, 10);

// These languages have long names.
float nameSize() {
  const std::string language = TextManager::getInstance()->getLang();
  return language == "ru" || language == "pt" || language == "es" ? 20 : 27;
}

}  // namespace

Cell::Cell() = default;
Cell::~Cell() = default;

bool Cell::init() {
  if (!RestingCell::init()) return false;
  setContentSize({UtilsRect::getVisibleSize().width, rowHeight});

  const Size size(width() * 0.98f, rowHeight * 0.95f);
  _background = NineSlice::create("Assets/ui_common/list_bg_1.png", backgroundMiddle, size);
  ui::put(this, _background, {width() / 2, height() / 2})->setZ(2);
  _menu = ui::addMenu(_background);
  _menu->setZ(1);

  _iconButton = ui::put(_menu, ui::swellingButton("Assets/ui_common/box_quest.png", nullptr),
                        {3, size.height / 2}, {0, 0.5f});
  _iconButton->setName("ICON");
  _icon = ui::put(_iconButton, Sprite::create(), ui::middle(_iconButton));

  // The x of `besideIcon` is a distance from the icon's width, and its y a fraction of the row's
  // height: 0.98 is near the top, 0.1 near the bottom.
  const auto addLabel = [&](ui::Look look, Vec2 besideIcon, Vec2 anchor) {
    look.horizontal = Align::start;
    return ui::put(_background, ui::label("", look),
                   {_iconButton->width() + besideIcon.x, size.height * besideIcon.y}, anchor);
  };
  _nameLabel = addLabel({.size = nameSize(), .color = ui::yellow}, {10, 0.98f}, {0, 1});
  _levelLabel = addLabel({.size = 24, .font = fonts::number}, {13, 0.7f}, {0, 1});
  // Hidden until showLevelWithGap, so rows without a level need do nothing.
  _levelLabel->setVisible(false);
  _effectLabel = addLabel({.size = 28, .font = fonts::number}, {10, 0.1f}, {0, 0});

  _upgrade = UpgradeBtn::createQuestStyle(size, _menu);
  _upgradeButton = _upgrade->getButton();
  _priceLabel = _upgrade->getPriceLabel();
  _topLabel = _upgrade->getTopLabel();
  _coinIcon = _upgrade->getCoinIcon();
  return true;
}

// --- Changes ------------------------------------------------------------------------------------

void Cell::setState(E_CHANGE_STATE state) {
  _state = state;
  if (_state == E_CHANGE_STATE::NONE || !_changeStateListener) return;
  _changeStateListener();
  _state = E_CHANGE_STATE::NONE;
}

void Cell::setChangeStateListener(std::function<void()> listener) {
  _changeStateListener = std::move(listener);
  // Delivers a change that came before the listener. If there was none, the state is NONE and
  // nothing is called.
  setState(_state);
}

// --- Looks --------------------------------------------------------------------------------------

void Cell::setBackground(const std::string& picture) {
  if (_background->picture() != picture) _background->setPicture(picture, backgroundMiddle);
}

void Cell::setIcon(const std::string& picture) {
  // The same picture again costs nothing, so this may be called at each refresh.
  if (_icon->picture() == picture) return;
  _icon->setPicture(picture);
  // Without a picture there is no texture to set, and the width to divide by might be 0.
  if (!_icon->hasPicture()) return;
  _icon->texture()->setPixelated(true);
  // A picture 50 wide on a button 100 wide is doubled. Its height follows the same scale.
  _icon->setScale(_iconButton->width() / _icon->width());
}

void Cell::addIconBadge(const std::string& picture) {
  ui::put(_iconButton, Sprite::create(picture), {_iconButton->width() - 15, 15})->setZ(2);
}

void Cell::addDescription(const std::string& text) {
  const float x = _nameLabel->position().x;
  const auto addLine = [&](const std::string& line, float y) {
    CText* label = ui::label(line, {.size = 22, .horizontal = Align::start});
    return ui::put(_background, label, {x, y}, {0, 0});
  };
  // The effect gets a new label lower down, under the description. The old text is lost, so the
  // effect must be set again after this, and earlier pointers to the label are stale.
  _effectLabel->removeFromParent();
  _effectLabel = addLine("", _background->height() * 0.025f);
  _descriptionLabel = addLine(text, 2 + _background->height() * 0.2f);
  fitDescription(true);
  _effectLabel->setTextOverflow(Overflow::shrink);
  _descriptionLabel->setTextOverflow(Overflow::shrink);
}

// On a background 600 wide, 319 remain beside the button and 469 without it, less what is
// reserved. It needs the description's label, so addDescription comes first.
void Cell::fitDescription(bool isBesideButton, float reserved) {
  constexpr float iconRoom = 116, buttonRoom = 150, gap = 15;
  const float room = _background->width() - iconRoom - gap - (isBesideButton ? buttonRoom : 0) - reserved;
  _descriptionLabel->setTextAreaSize({room, 38});
  _effectLabel->setTextAreaSize({room, 30});
}

void Cell::showLevelWithGap() {
  // Moves down from where the label is now, so a second call would lower it by another 7.
  _levelLabel->setPosition(_levelLabel->position() - Vec2(0, 7));
  _levelLabel->setVisible(true);
}

void Cell::showOffer(const std::string& price, const std::string& gain) {
  _priceLabel->setString(TovUtils::convertNumberToShort(price));
  _topLabel->setString("+" + TovUtils::convertNumberToShort(gain));
}

void Cell::setAffordable(bool isAffordable) {
  ui::setButtonPicture(_upgradeButton, isAffordable ? UpgradeBtn::brightPicture : UpgradeBtn::greyPicture);
}

// Level 7 gives "LV.7" with a maximum of 0, which stands for none, and "LV.7(MAX10)" with 10.
// Level 10 of 10 gives "LV.10(MAX)".
std::string Cell::levelText(int level, int maxLevel) {
  const std::string text = "LV." + std::to_string(level);
  if (maxLevel == 0) return text;
  // In capitals, as the font for amounts has a "×" in the place of "x".
  return text + (level >= maxLevel ? "(MAX)" : "(MAX" + std::to_string(maxLevel) + ")");
}

// 3 gives " [+3LV]", with a space in front so that it can follow another text. 0 and less give
// nothing.
std::string Cell::bonusText(int levels) {
  return levels > 0 ? " [+" + std::to_string(levels) + "LV]" : "";
}

void Cell::playUpgradeSound() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
}

// The sprite stays hidden until flash shows it, and lies above the parent's other children with a
// lower z.
Sprite* Cell::addEffect(Node* parent, const std::string& picture, Vec2 position) {
  Sprite* effect = ui::put(parent, Sprite::create(picture), position);
  effect->setZ(50);
  effect->setVisible(false);
  return effect;
}

void Cell::flash(Sprite* effect, const std::string& pictures, std::initializer_list<int> numbers,
                 float secondsPerPicture) {
  std::vector<std::string> files;
  for (const int number : numbers) files.push_back(SafeFormat::fill(pictures, number));
  // Ends a flash that is still running, whose final hide would otherwise cut the new one short.
  effect->stopActions();
  effect->setVisible(true);
  effect->run(action::sequence(action::animate(Animation::create(files, secondsPerPicture)), action::hide()));
}

// The question names the step, such as Lv.4 to Lv.5. `buy` is tied to the cell, so an answer after
// the cell is gone buys nothing.
void Cell::askForNextLevel(const std::string& name, int gems, std::function<void()> buy) {
  const std::string levels = SafeFormat::fill("\n(Lv.%d -> Lv.%d)", _level, _level + 1);
  PopupDefault::ask(name, ui::askPrice("t_ui_msg_buy", E_ITEMS::GEM, gems) + levels,
                    whileAlive(this, std::move(buy)));
}

}  // namespace ModelCell
