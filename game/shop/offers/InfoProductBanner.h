#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

// One step of the banner package, as the server has described it: a product, or the bonus for taking them
// all.
class InfoProductBanner : public Ref {
 public:
  static InfoProductBanner* create() { return make<InfoProductBanner>(); }
  bool init() { return true; }

  // The step's product; the bonus has 0.
  int getItemIdx() const { return _itemIdx; }
  void setItemIdx(int idx) { _itemIdx = idx; }
  bool isBonus() const { return _itemIdx == 0; }
  bool isReceive() const { return _isReceived; }
  void setReceive(bool isReceived) { _isReceived = isReceived; }

  // The picture's file name, with a "%s" where its language goes, and the languages that it has, parted by
  // commas.
  void setBGPath(std::string name) { _picture = std::move(name); }
  void setBGLang(std::string languages) { _languages = std::move(languages); }
  // The one of them that suits the player best.
  std::string getBGLang() const;
  // The picture's whole path; "" when the name is not that of a file in the packages' folder.
  std::string getBGPath() const;

 private:
  int _itemIdx = 0;
  bool _isReceived = false;
  std::string _picture;
  std::string _languages;
};
