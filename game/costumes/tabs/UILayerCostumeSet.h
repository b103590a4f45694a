#pragma once

#include "game/costumes/tabs/UILayerCostumeList.h"

// The tab of the sets. Who owns the five parts of one may buy its aura, and choose which aura surrounds him.
class UILayerCostumeSet : public UILayerCostumeList {
 public:
  static UILayerCostumeSet* create(const std::string& name, Size size) {
    return make<UILayerCostumeSet>(name, size);
  }
  virtual bool init(const std::string& name, Size size) { return initPart(name, size, 224); }

 private:
  CostumeRow* createRow(InfoCostume* set, Size size) override;
  void onClickAction(const InfoCostume* set);
  void askToBuyAura(const InfoCostume* set);
};
