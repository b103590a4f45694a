#pragma once

#include <string>

#include "game/ui/popups/WaitingCover.h"

// The spinner of many upgrades in a row. It says which one runs:
//
//   PopupLoadingSequentialUpgrade::setTextKey(key);
//   PopupLoadingSequentialUpgrade::show();
//   PopupLoadingSequentialUpgrade::setCurrentIdx(1);  // before each request
class PopupLoadingSequentialUpgrade : public CountedCover<PopupLoadingSequentialUpgrade> {
 public:
  static constexpr int tag = 1005;
  static constexpr int zOrder = 1002;

  bool init() override;
  // When the spinner goes, its texts are forgotten too.
  static void hide(bool force = false);

  static void setCurrentIdx(int step);
  // The text has a place for the step.
  static void setTextKey(const std::string& key);
  // The remark follows the text.
  static void setClosingRemark(const std::string& remark);

 private:
  static void uiReload();

  inline static int _nCurrentIdx = 0;
  inline static std::string _strTextKey, _strClosingRemark;

  CText* _text = nullptr;
};
