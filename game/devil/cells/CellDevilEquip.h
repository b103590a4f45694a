#pragma once

#include <functional>
#include <string>

#include "game/growth/CellForSteps.h"
#include "game/player/Kinds.h"

namespace ModelCellDevil {

// The row of one slot of the devil equipment: sells the levels of the worn item for gold.
class CellDevilEquip : public ModelCell::CellForSteps {
 public:
  static CellDevilEquip* create(E_PLACE place, E_EQUIP_TYPE slot) {
    return make<CellDevilEquip>(place, slot);
  }
  bool init(E_PLACE place, E_EQUIP_TYPE slot);

  E_EQUIP_TYPE getSlot() const { return _slot; }
  // Called when the icon is pressed.
  void setCallbackDetail(std::function<void(CellDevilEquip*)> callback) {
    _callbackDetail = std::move(callback);
  }
  // Called after the item's level, reinforcement or evolution has changed.
  void setCallbackChange(std::function<void()> callback) { _callbackChange = std::move(callback); }
  // Takes over such a change from the player's state, and reports it.
  void follow();

  void setSpend() override;
  void drawUpgrade() override;
  void onLevelUp(Ref* sender);

 private:
  double listPrice(int level) const override;

  E_EQUIP_TYPE _slot = 0;
  E_EQUIP_IDX _item = 1;
  std::function<void(CellDevilEquip*)> _callbackDetail;
  std::function<void()> _callbackChange;
};

}  // namespace ModelCellDevil
