#pragma once

#include <functional>

#include "engine/nodes/Node.h"
#include "game/expedition/loots/LootRecipe.h"

class Button;
class CText;
class InfoLootSyntheticSlot;

// The middle of the loot page: the player chooses ten pieces, waits for their synthesis and collects the
// loot.
class LootSynthesisPanel : public Node {
 public:
  // Hears what came of each request of the panel.
  using Answered = std::function<void(bool succeeded, int code)>;

  static LootSynthesisPanel* create(Size size, Answered answered) {
    return make<LootSynthesisPanel>(size, std::move(answered));
  }
  bool init(Size size, Answered answered);

  // Draws everything anew; the chosen pieces stay.
  void uiSynthetic();
  void resetPieceCount();
  void update(float seconds) override;

 private:
  void uiHeading();
  void uiPieces(E_LOOT_PIECE_GRADE grade);
  // One above the pieces' frame, and one below the bar that hangs from it.
  void uiArrows(Node* frame, const Node* bar, E_LOOT_PIECE_GRADE grade);
  void uiBox();
  void uiButton();
  void uiChances();
  void drawRecipe();
  void drawRunning();
  void drawFinished();

  void onClickLootPieceCount(E_LOOT_PIECE_GRADE grade, int delta);
  // What a press on the box or the button does goes by their names.
  void onClickSynthetic(Ref* sender);
  void synthesize();
  void callbackSynthetic(bool succeeded, int code);

  // Null while no synthesis runs or waits.
  static const InfoLootSyntheticSlot* slot();

  Answered _answered;
  LootRecipe _recipe;

  loots::ByGrade<CText*> _countLabels{}, _chanceLabels{};
  Button* _box = nullptr;
  Node* _shade = nullptr;
  CText* _totalLabel = nullptr;
  Button* _button = nullptr;
  CText* _buttonLabel = nullptr;
  // It is there while the button counts down.
  Node* _clock = nullptr;
};
