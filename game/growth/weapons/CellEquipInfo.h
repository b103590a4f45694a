#pragma once

#include <functional>
#include <string>

#include "game/growth/RestingCell.h"
#include "game/player/E_PLACE.h"

class CText;
namespace TovNode {
class TovMenuItemSprite;
}

namespace ModelCell {

// The header of the weapon tab: the damage a second, a button that buys all that the gold reaches, and the
// ways to the spirits and the collection.
class CellEquipInfo : public RestingCell {
 public:
  static CellEquipInfo* create(E_PLACE place) { return make<CellEquipInfo>(place); }
  bool init(E_PLACE place);

  // Called after each press of the level-max button, whether that bought something or not.
  void setCallbackLevel(std::function<void()> callback) { _callbackLevel = std::move(callback); }
  // The collection's button, for the tutorial.
  TovNode::TovMenuItemSprite* getDictionary() const { return _dictionary; }

  void calculationDPS();
  void update(float seconds) override;

  void onClickLevelMax(Ref* sender);
  void onClickSpirit(Ref* sender);
  void onClickDictionary(Ref* sender);

 private:
  void addLevelMaxButton();
  TovNode::TovMenuItemSprite* addShortcut(const std::string& picture, const std::string& textKey, float x,
                                          void (CellEquipInfo::*click)(Ref*));
  // Searches in a job, and buys what that has found.
  void calculationLevelMax();
  void callbackLevelMax();

  E_PLACE _place = E_PLACE::NORMAL;
  CText* _damageLabel = nullptr;
  Node* _spiritDot = nullptr;
  TovNode::TovMenuItemSprite* _dictionary = nullptr;
  std::function<void()> _callbackLevel;
};

}  // namespace ModelCell
