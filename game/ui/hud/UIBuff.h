#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Layout.h"
#include "game/core/DelegateRefresh.h"
#include "game/player/Kinds.h"

class CText;

// The row of running buffs, each with what is left of it. A tap opens the shop that sells them.
class UIBuff : public Layout, public DelegateRefresh {
 public:
  static UIBuff* create(const std::vector<E_BUFF_TYPE>& kinds);
  virtual bool init(const std::vector<E_BUFF_TYPE>& kinds);

  // A buff was bought.
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // Builds all icons anew.
  void uiContainer();
  // Brings them up to date; runs once a second.
  void drawContainer();

  // "" for a kind without a picture.
  static std::string getPath(E_BUFF_TYPE kind);
  // Whether the icon stays, dimmed, when the buff has run out.
  static bool isVisible(E_BUFF_TYPE kind);
  // Whether a video gives the buff too; the icon sparkles while one can be watched.
  static bool isAdsAvailable(E_BUFF_TYPE kind);

 private:
  void uiIcon(E_BUFF_TYPE kind);
  void drawIcon(E_BUFF_TYPE kind);
  static void drawTime(CText* label, int seconds);
  void onClickBuff();

  std::vector<E_BUFF_TYPE> _kinds;
  RefPtr<Layout> _container;
};
