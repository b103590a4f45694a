#pragma once

#include <functional>

#include "engine/base/Vector.h"
#include "engine/nodes/ColorLayer.h"

class CText;
class InfoProduct;

// Base of every layer that lists products as cards: it holds those of one shop group and draws each.
class UILayerPurchaseProduct : public ColorLayer {
 public:
  UILayerPurchaseProduct();
  ~UILayerPurchaseProduct() override;

  virtual bool init(int group);
  // Draws picture, name, ribbon, price and items on a card that has its size already.
  virtual void uiProduct(Node* card, InfoProduct* product);
  // Learns the number of a product whose card is pressed.
  void setCallbackProduct(std::function<void(int idx)> callback) { _pressed = std::move(callback); }

 protected:
  // The parts of a card, for those that lay it out in another way.
  static std::string pictureOf(const InfoProduct& product);
  static CText* nameLabel(const InfoProduct& product, float width);
  // Says the price, or how a daily product stands that the player has.
  static CText* priceLabel(const InfoProduct& product, float width);

  Vector<InfoProduct*> _products;
  std::function<void(int idx)> _pressed;
  // Holds the cards; null until a derived class makes it.
  Node* _list = nullptr;
};
