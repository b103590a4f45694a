#pragma once

#include "game/expedition/book/LayerDexPage.h"

class InfoLoot;
class LootSynthesisPanel;

// The book's page of loots: the selected one with its next level, the synthesis, and all of them in a grid.
class LayerDexLoots : public LayerDexPage {
 public:
  static LayerDexLoots* create(Size size) { return make<LayerDexLoots>(size); }
  bool init(Size size);

  // Each time the page is shown it asks the server, and no piece is chosen.
  void setVisible(bool visible) override;

 private:
  void uiInfo();
  void drawInfo() override;
  void drawLevelButton(const InfoLoot& loot);
  Node* createEntry(int idx) override;
  void listLoots();
  void uiBottom();

  void onClickLevelUp();
  // After every request the page asks anew, whatever came of it.
  void callbackAction(bool succeeded, int code);
  void requestInfo();
  void callbackInfo(bool succeeded);

  Node* _info = nullptr;
  LootSynthesisPanel* _synthesis = nullptr;
  Node* _bottom = nullptr;
};
