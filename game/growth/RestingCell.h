#pragma once

#include "engine/scroll/TableViewCell.h"

class ScrollView;

namespace ModelCell {

// A row or header of the growth tabs. They stay for hours, so one whose tab is hidden or that is scrolled out
// of its list rests: it is not drawn, and its `update` waits until it comes into view.
class RestingCell : public TableViewCell {
 public:
  bool isInView() const;

  void onEnter() override;
  void onExit() override;
  void drawTree(Canvas& canvas) override;

 protected:
  // Calls `update` every so many seconds while the cell is in view, with the time since the last call.
  void startRefresh(float interval);
  virtual void stopRefresh();
  // Called every frame while the refresh runs.
  virtual void advance(float seconds);

 private:
  bool isScrolledAway() const;

  // The list around the cell while that is in a scene; a header has none.
  const ScrollView* _list = nullptr;
  float _refreshInterval = 0;
  float _sinceRefresh = 0;
};

}  // namespace ModelCell
