#pragma once

#include "game/story/ArchiveList.h"

class InfoDialog;

// The dialogs of the archive: those of the main tale, of its sides and of events.
class LayerDialogList : public ArchiveList {
 public:
  static LayerDialogList* create(Size size) { return make<LayerDialogList>(size); }
  virtual bool init(Size size);
  using ColorLayer::init;

 private:
  int entryCount() const override;
  Entry entryAt(int place) const override;
  // A replay doesn't count as having seen the dialog.
  void onClickEntry(int idx) override;

  Vector<InfoDialog*> dialogs() const;
  bool isLocked(int idx) const;
};
