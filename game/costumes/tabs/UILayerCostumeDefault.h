#pragma once

#include "game/costumes/tabs/UILayerCostumeList.h"
#include "game/player/Kinds.h"

// The tab of one of the five wear parts, where its costumes are bought, rented and put on.
class UILayerCostumeDefault : public UILayerCostumeList {
 public:
  static UILayerCostumeDefault* create(const std::string& name, Size size) {
    return make<UILayerCostumeDefault>(name, size);
  }
  virtual bool init(const std::string& name, Size size) { return initPart(name, size, 150); }

 private:
  CostumeRow* createRow(InfoCostume* costume, Size size) override;
  void addActionButton(CostumeRow* row, InfoCostume* costume);
  void addRentButton(CostumeRow* row, const InfoCostume* costume);
  // How far a bonus that builds up has come; it stands behind the name.
  void addStackCounter(CostumeRow* row, const InfoCostume* costume, const Node* name);

  void wear(const InfoCostume* costume);
  void onClickRent(const InfoCostume* costume);
  void rent(const InfoCostume* costume, bool usesCoupon);
  void callbackRent(bool succeeded);
};
