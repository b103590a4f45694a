#pragma once

class Node;

// The marks by which a tab of a stage says that something waits behind it.
namespace tabHints {

void addToQuests(Node* tab);
void addToWeapons(Node* tab);
void addToPets(Node* tab);
void addToShop(Node* tab);
void addToDungeons(Node* tab);

// The name of the shop tab's "new" mark.
inline constexpr const char* newMark = "NEW_ICON";

}  // namespace tabHints
