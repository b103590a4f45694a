#include "tests/support/Eyes.h"

#include <algorithm>

#include "engine/scroll/Scroller.h"
#include "engine/widgets/MenuItem.h"
#include "game/ui/Ui.h"

namespace eyes {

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
    return text.size() > 3 && goal.find(text) != std::string::npos;
  });
}

int numberAfter(const std::string& word, const std::string& text) {
  const size_t start = text.find(word);
  return start == std::string::npos ? 0 : std::atoi(text.c_str() + start + word.size());
}

Node* findBelow(const Node* parent, const std::string& name) {
  for (Node* child : parent->children()) {
    if (Node* found = child->name() == name ? child : findBelow(child, name)) return found;
  }
  return nullptr;
}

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
  return middleOf(listAround(row)).y - middleOf(row).y;
}

bool isInView(const Node* row) {
  return std::abs(depthOf(row)) <= (listAround(row)->height() - row->height()) / 2 + 1;
}

}  // namespace eyes
