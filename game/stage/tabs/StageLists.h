#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "game/player/E_PLACE.h"

class RowList;
enum class E_DUNGEON;

// The lists between the fight and the tabs of a stage, each under its header. They lie in one place, and one
// of them is shown. A world numbers its pages as it likes.
class StageLists : public Node {
 public:
  // Scrolls to the way into that side world.
  void showDungeon(E_DUNGEON dungeon);

 protected:
  // Adds a list that is as high as the room below its header; several lists may share one, or have none.
  RowList* addList(int page, const char* name, Node* header, float rowHeight);
  // The ways to the side worlds, and to the other stage.
  void addDungeons(int page, E_PLACE place);
  // Gives the header that is shown with the page, or null.
  const Node* showPage(int page);
  // The quest before the player's highest one comes first.
  static void scrollToQuest(RowList* list, E_PLACE place);

 private:
  struct Page {
    int number;
    RowList* list;
    Node* header;
  };

  std::vector<Page> _pages;
  RowList* _dungeons = nullptr;
};
