#pragma once

#include "game/expedition/book/LayerDexPage.h"
#include "game/player/E_PLACE.h"

// The book's page of weapons. They are collected by making them permanent, one after the other.
class LayerDexEquip : public LayerDexPage {
 public:
  static LayerDexEquip* create(Size size, E_PLACE place) { return make<LayerDexEquip>(size, place); }
  bool init(Size size, E_PLACE place);

 private:
  void drawInfo() override;
  void drawInfoDetail();
  void drawStatus();
  Node* createEntry(int weapon) override;
  // Gives the label of the whole bonus.
  Node* uiBottom();

  // The weapons up to this one are collected.
  int lastPermanent() const;
  bool canBecomePermanent(int weapon) const;
  void onClickPermanent();
  void callbackPermanent();

  E_PLACE _place = E_PLACE::NORMAL;
  Node* _top = nullptr;
  Node* _detail = nullptr;
  Node* _bottom = nullptr;
};
