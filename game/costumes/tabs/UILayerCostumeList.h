#pragma once

#include <functional>
#include <string>

#include "game/costumes/tabs/UILayerCostumeParent.h"

class CostumeRow;
class InfoCostume;
enum class E_ITEMS;

// Base of the tabs that list the catalogue of one part under a bar of filters, with all that their rows
// share.
class UILayerCostumeList : public UILayerCostumeParent {
 public:
  UILayerCostumeList();
  ~UILayerCostumeList() override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_shown.size()); }

 protected:
  // The name is that of a part, such as "CAPE".
  bool initPart(const std::string& name, Size size, float rowHeight);
  // Lists what fits the filter now. Between two calls a row stays in the list, whatever happens to its
  // costume.
  void applyFilter();
  virtual bool isOwned(const InfoCostume* costume) const;
  // Whether any filter may show it.
  virtual bool isListed(const InfoCostume*) const { return true; }
  virtual CostumeRow* createRow(InfoCostume* costume, Size size) = 0;

  // --- Pieces of a row. The buttons come before the texts, which take the room that is left.
  // The box that leads to the reviews; a set puts its figure into it.
  Node* addReviewBox(CostumeRow* row, InfoCostume* costume, float boxHeight = 116);
  // Shows the price in that currency, or that the costume is free.
  void addBuyButton(CostumeRow* row, const InfoCostume* costume, E_ITEMS currency,
                    std::function<void()> press, const char* captionKey = "t_ui_buy");
  // Leads to where a legend is made and raised.
  void addLegendButton(CostumeRow* row, InfoCostume* costume, const std::string& name, const char* textKey);
  // The wish mark, the name, and where the bonus helps; gives back the name.
  Node* addHeading(CostumeRow* row, InfoCostume* costume, const std::string& name);
  static void addDescription(CostumeRow* row, const std::string& text, float boxHeight = 58);

  // Buys a costume for coins, after a question.
  void askToBuy(const InfoCostume* costume);
  void callbackBuy(bool succeeded, int result);

 private:
  enum class Filter { ALL, NORMAL, PRISON, OWNED, NOT_OWNED, WISHED };

  Node* createRow(int index, Size size) final;
  void setList();
  bool passesFilter(const InfoCostume* costume) const;
  void uiDetailType();
  void onClickDetailType(Filter filter);
  void onClickDips(InfoCostume* costume);

  Filter _filter = Filter::ALL;
  // This list holds the records, so the rows' buttons may point at them.
  Vector<InfoCostume*> _all;
  Vector<InfoCostume*> _shown;
};
