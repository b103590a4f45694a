#pragma once

#include <array>
#include <string>

#include "engine/nodes/ColorLayer.h"
#include "game/ui/lists/DelegateListView.h"

// One half of the archive: three groups under a row of tabs, each a list of icons, three in a row.
class ArchiveList : public ColorLayer, public DelegateListView {
 public:
  Size listviewCellSize(CListView* view, int row) override;
  void listviewCell(CListView* view, Layout* cell, int row) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 protected:
  static constexpr int groupCount = 3;
  // The third group of both lists holds events, which are open to everybody.
  static constexpr int eventGroup = 2;
  // The lower part of an icon carries its title.
  static constexpr float titleHeight = 40;

  // What an icon shows.
  struct Entry {
    int idx = 0;
    // Without an icon its place stays empty.
    std::string icon = "";
    std::string title = "";
    bool isLocked = false;
    std::string lockText = "";
    bool needsDownload = false;
  };

  // The keys of the tabs' texts.
  bool initList(Size size, const std::array<const char*, groupCount>& tabs);
  virtual int entryCount() const = 0;
  virtual Entry entryAt(int place) const = 0;
  virtual void onClickEntry(int idx) = 0;

  int group() const { return _group; }
  // The row of the tabs, which has room at its right end.
  Node* menuBand() const { return _menuBand; }
  void drawContents(bool resetOffset);

 private:
  void drawMenu();
  void onClickTab(int group);
  Node* createIcon(const Entry& entry);

  std::array<const char*, groupCount> _tabTexts{};
  int _group = 0;
  Node* _menuBand = nullptr;
  Node* _tabs = nullptr;
  CListView* _list = nullptr;
};
