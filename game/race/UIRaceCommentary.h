#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "engine/scroll/TableView.h"
#include "game/race/E_RACE_ADS.h"

// What the caster says, line by line, the newest at the bottom. He follows the leader along the course.
class UIRaceCommentary : public Node, public TableViewDataSource {
 public:
  ~UIRaceCommentary() override;
  static UIRaceCommentary* create(Size size) { return make<UIRaceCommentary>(size); }
  bool init(Size size);
  void update(float seconds) override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_lines.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  // Small talk fills the gaps of a race, and is never the current type.
  enum Type { ADS = 1, READY, START, MIDDLE, END, GOAL, TALK };

  void setLoadTextKey();
  void setType(Type type);
  void checkCommentType();
  // The key of the next line; empty when he has nothing to say.
  std::string getCurrentComment();
  // A line names the horses by their order at this moment.
  static std::string getText(const std::string& key);
  void onEventClickStart();
  void onEventClickAds(E_RACE_ADS type);

  Type _type = READY;
  // How many lines of the type he has said.
  size_t _index = 0;
  // The seconds since the last line; the first one comes early.
  float _timer = 0.5f;
  std::map<Type, std::vector<std::string>> _keys;
  // The keys of the lines that are shown, the newest first.
  std::deque<std::string> _lines;
  TableView* _table = nullptr;
};
