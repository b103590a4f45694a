#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/nodes/ColorLayer.h"
#include "game/core/DelegateRefresh.h"

class InfoItems;
class Label;
enum class E_ITEMS;

// A strip that shows how much the player has of a few things, and keeps itself up to date:
//
//   ui::put(this, UICurrency::create({E_ITEMS::GOLD, E_ITEMS::GEM}, {400, 50}), {375, 1250});
//
// A tap on an icon explains the thing, a tap on the keys shows all their digits for a while.
class UICurrency : public ColorLayer, public DelegateRefresh {
 public:
  UICurrency();
  ~UICurrency() override;

  // Without a size the bar is as wide as the screen. Records serve where a kind has several, such as one core
  // of many.
  static UICurrency* create(const std::vector<E_ITEMS>& kinds, Size size = {});
  static UICurrency* create(const Vector<InfoItems*>& items, Size size = {});
  virtual bool init(const std::vector<E_ITEMS>& kinds, Size size);
  virtual bool init(const Vector<InfoItems*>& items, Size size);

  // Whether a gain floats up over its count; on at first.
  void setCurrencyEffect(bool on) { _showsGains = on; }

  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // Builds everything anew.
  void uiCurrency();
  // Writes the counts anew.
  void drawCurrency();

 private:
  Label* uiSlot(size_t index, Size size);
  std::string countOf(const InfoItems& item) const;
  void showGain(int idx, const std::string& count, bool isOfPet);
  void onClickCurrencyIcon(const InfoItems& item);
  void onClickCurrency();

  Vector<InfoItems*> _items;
  // One an item, in the same order; null for an item that this version of the game doesn't know.
  std::vector<Label*> _counts;
  RefPtr<Node> _container;
  bool _showsGains = true;
  bool _showsAllDigits = false;
};
