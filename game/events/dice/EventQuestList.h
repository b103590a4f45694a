#pragma once

#include "engine/nodes/Node.h"
#include "game/ui/lists/DelegateListView.h"

namespace ModelInfo {
class InfoQuest;
}

// The quests of an event under a header, each with its progress and its reward. They pay by themselves.
class EventQuestList : public Node, public DelegateListView {
 public:
  EventQuestList();
  ~EventQuestList() override;

  bool init(Size size);
  void setQuests(const Vector<ModelInfo::InfoQuest*>& quests);

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 private:
  Vector<ModelInfo::InfoQuest*> _quests;
  CListView* _list = nullptr;
};
