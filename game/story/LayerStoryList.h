#pragma once

#include "game/story/ArchiveList.h"

// The comics of the archive: those of the dungeon, of the devil domain and of events.
class LayerStoryList : public ArchiveList {
 public:
  static LayerStoryList* create(Size size) { return make<LayerStoryList>(size); }
  virtual bool init(Size size);
  using ColorLayer::init;

 private:
  int entryCount() const override;
  Entry entryAt(int place) const override;
  void onClickEntry(int idx) override;

  void uiDownloadAll();
  void offerDownload(int idx);
  void callbackDownload(int idx);
  bool isUnlocked(int idx) const;
};
