#pragma once

#include <string>

#include "game/expedition/book/LayerDexPage.h"

// The book's page of monsters, whose souls raise their soul levels.
class LayerDexMonster : public LayerDexPage {
 public:
  static LayerDexMonster* create(Size size) { return make<LayerDexMonster>(size); }
  bool init(Size size);

 private:
  // Floors on which the same monsters live.
  struct Range {
    std::string label;
    int firstMonster = 0, lastMonster = 0;
    std::string background;
  };
  // How far the player has got with one monster.
  struct Souls;

  // The first range has all monsters.
  void setFloor();
  void setMonster();
  void callbackFloor(const std::string& label);

  void uiInfo();
  void drawInfo() override;
  void drawLevelButton(const Souls& souls);
  void drawProgress(const Souls& souls);
  void drawTexts(int level);
  void drawEffects(int level);
  Node* createEntry(int monster) override;
  void uiHeader();
  // Gives the label of the whole bonus.
  Node* uiBottom();

  void onClickLevel();
  void onClickSoulChange();
  void callbackSoulChange();

  std::vector<Range> _ranges;
  size_t _range = 0;
  Node* _info = nullptr;
  Node* _bottom = nullptr;
};
