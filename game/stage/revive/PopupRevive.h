#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class Button;
class CText;
enum class ReviveChoice;

// The revival of both worlds: what the floor is worth, and the three kinds to choose from. It only reports
// the choice; the stage takes the gems and revives the hero.
class PopupRevive : public DelegatePopup {
 public:
  // The kind is one of revive::Kind. A free revival costs no gems.
  using Result = std::function<void(int kind, bool withAd, bool free)>;

  static PopupRevive* create() { return make<PopupRevive>(); }
  bool init() override;
  void show() override;

  // Called at most once, just before the popup closes.
  void setCallbackResult(Result callback) { _callbackResult = std::move(callback); }

 private:
  // --- Both worlds (PopupRevive.cpp)
  void initUi();
  void uiCircle();
  void uiKeysPlate(Rgb color);
  // Says that the hero has not come far enough.
  void uiTooLow(Vec2 position);
  void uiContentDevil();
  void uiButtons();
  Node* uiKindButton(int kind);
  // A place in the content layer, by fractions of its size.
  Vec2 at(float x, float y) const;

  void onClickPrestigePopup(int kind);
  void onPrestigePopup(int kind);
  void callbackReviveDetailResult(int kind, ReviveChoice choice);
  void callbackReviveDetailDevilResult(int kind, ReviveChoice choice);
  void report(int kind, bool withAd, bool free);

  // --- The normal world (PopupReviveNormal.cpp)
  void uiContentNormal();
  void uiArtifact(int position);
  void uiBooster();
  void uiRevivalBuff();
  void uiAwakening();
  void uiNote();
  void uiCube();
  void drawKeyBooster();
  void drawAwakening();

  void onClickBoosterPopup();
  void callbackBoosterResult();

  int _floor = 0;
  Result _callbackResult;

  Node* _content = nullptr;
  CText* _keysLabel = nullptr;
  Node* _boosterIcon = nullptr;
  CText* _boosterEffectLabel = nullptr;
  CText* _boosterCountLabel = nullptr;
  // Null until the princess has evolved, and below the floor of the first revival.
  Button* _awakeningBox = nullptr;
  CText* _awakeningLabel = nullptr;
};
