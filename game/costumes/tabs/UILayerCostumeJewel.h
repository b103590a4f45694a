#pragma once

#include "game/costumes/tabs/UILayerCostumeList.h"

// The tab of the jewels, which are only owned and never put on, and of the honors, which rise in levels.
class UILayerCostumeJewel : public UILayerCostumeList {
 public:
  static UILayerCostumeJewel* create(const std::string& name, Size size) {
    return make<UILayerCostumeJewel>(name, size);
  }
  virtual bool init(const std::string& name, Size size) { return initPart(name, size, 150); }

  // What was bought on another tab may have uncovered a jewel.
  void refreshList() override { applyFilter(); }

 private:
  bool isOwned(const InfoCostume* costume) const override;
  bool isListed(const InfoCostume* costume) const override;
  CostumeRow* createRow(InfoCostume* costume, Size size) override;
  void fillJewelRow(CostumeRow* row, InfoCostume* jewel);
  void fillHonorRow(CostumeRow* row, InfoCostume* entry);

  void onClickActionHonor(const InfoCostume* entry);
  void callbackBuyHonor(bool succeeded);
};
