/*
 * Reads from the node tree what a player could see and press. Buttons are gathered from back to
 * front, and a cover wipes out what was gathered behind it. Other helpers read texts, look for
 * named nodes below a parent, and tell where a row lies within its list. Apart from says(), which
 * takes null, they expect a node that exists, and a scene has to be running for topScreen() and
 * buttonsWithinReach().
 */
#include "tests/support/Eyes.h"

#include <cxxabi.h>

#include <algorithm>

#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/nodes/Scene.h"
#include "engine/scroll/Scroller.h"
#include "engine/scroll/TableViewCell.h"
#include "engine/widgets/MenuItem.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/WaitingCover.h"

namespace eyes {

namespace {

// The middle decides, as that is where a press lands. The button itself and all its parents must
// let a touch through there, and it must lie inside the window; a button half outside may still
// count.
bool isWithinReach(const Node* button) {
  const auto* item = dynamic_cast<const MenuItem*>(button);
  const auto* widget = dynamic_cast<const Widget*>(button);
  const bool isRow = dynamic_cast<const TableViewCell*>(button);
  if (!(item && item->isEnabled()) && !(widget && widget->isTouchEnabled()) && !isRow) return false;
  for (const Node* above = button; above; above = above->parent()) {
    if (!above->letsTouchThrough(middleOf(button))) return false;
  }
  return Rect({}, View::windowSize()).contains(middleOf(button));
}

void collectButtons(const Node* parent, std::vector<const Node*>& buttons) {
  for (const Node* child : parent->children()) {
    // Skips all that lies below a hidden node, too.
    if (!child->isVisible()) continue;
    // All calls share one list, so this also drops buttons from other branches that came earlier.
    // The cover's own are added afterwards.
    if (isCover(child)) buttons.clear();
    if (isWithinReach(child)) buttons.push_back(child);
    collectButtons(child, buttons);
  }
}

}  // namespace

std::string classOf(const Node* node) {
  // The demangled name is allocated with malloc, hence the free. Through typeid of the object it
  // is the actual class, not Node.
  const std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(typeid(*node).name(), nullptr, nullptr, nullptr), std::free);
  return name.get();
}

bool isCover(const Node* node) {
  return node->isVisible() &&
         (dynamic_cast<const DelegatePopup*>(node) || dynamic_cast<const WaitingCover*>(node) ||
          dynamic_cast<const PopupScreenLock*>(node));
}

const Node* topScreen() {
  const Node* top = Scenes::running();
  for (const Node* child : top->children()) {
    // The last match wins, as later children lie in front. Without one, the scene itself is the
    // answer.
    if (isCover(child) || child->tag() == UtilsScene::layerTag) top = child;
  }
  return top;
}

std::vector<const Node*> buttonsWithinReach() {
  std::vector<const Node*> buttons;
  collectButtons(Scenes::running(), buttons);
  return buttons;
}

// Hidden texts are included, and nothing is searched below a text view.
std::vector<std::string> textsOn(const Node* node) {
  if (const auto* label = dynamic_cast<const TextView*>(node)) return {label->getString()};
  std::vector<std::string> texts;
  for (const Node* child : node->children()) {
    for (std::string& text : textsOn(child)) texts.push_back(std::move(text));
  }
  return texts;
}

bool says(const Node* node, const std::string& text) {
  return node && std::ranges::count(textsOn(node), text) > 0;
}

bool speaksOf(const std::string& goal, const Node* row) {
  const std::vector<std::string> texts = textsOn(row);
  return std::any_of(texts.begin(), texts.end(), [&](const std::string& text) {
    // The goal has to contain the row's text, not the reverse. Texts of up to three bytes, such as
    // "5" or "OK", would fit too many goals.
    return text.size() > 3 && goal.find(text) != std::string::npos;
  });
}

int numberAfter(const std::string& word, const std::string& text) {
  const size_t start = text.find(word);
  // With "Lv." and "Lv. 12/30" this gives 12, as atoi skips the space and stops at the slash. It
  // gives 0 when no number follows.
  return start == std::string::npos ? 0 : std::atoi(text.c_str() + start + word.size());
}

// Takes the first in child order, hidden or not, and never the parent itself.
Node* findBelow(const Node* parent, const std::string& name) {
  for (Node* child : parent->children()) {
    if (Node* found = child->name() == name ? child : findBelow(child, name)) return found;
  }
  return nullptr;
}

// Goes on below a button that fits, so nested ones follow it in the result.
std::vector<Node*> buttonsBelow(const Node* parent, const std::string& beginning) {
  std::vector<Node*> buttons;
  for (Node* child : parent->children()) {
    const auto* item = dynamic_cast<const MenuItem*>(child);
    if (item && item->name().starts_with(beginning) && item->isShown() && item->isEnabled())
      buttons.push_back(child);
    for (Node* button : buttonsBelow(child, beginning)) buttons.push_back(button);
  }
  return buttons;
}

Vec2 middleOf(const Node* node) {
  return node->toWorld(ui::middle(node));
}

const Node* listAround(const Node* node) {
  // Starts at the parent, so a list is never its own; null when no list is around.
  const Node* list = node->parent();
  while (list && !dynamic_cast<const Scroller*>(list)) list = list->parent();
  return list;
}

const Node* listOn(const Node* screen) {
  for (const Node* child : screen->children()) {
    if (!child->isVisible()) continue;
    if (const Node* list = dynamic_cast<const Scroller*>(child) ? child : listOn(child)) return list;
  }
  return nullptr;
}

float depthOf(const Node* row) {
  // Positive below the middle of the list, since y grows upwards. The row must lie in a list.
  return middleOf(listAround(row)).y - middleOf(row).y;
}

bool isInView(const Node* row) {
  // In a list 400 high, a row of 100 may be 150 from the middle before its edge leaves; one point
  // more is allowed for rounding.
  return std::abs(depthOf(row)) <= (listAround(row)->height() - row->height()) / 2 + 1;
}

}  // namespace eyes
