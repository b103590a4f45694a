#pragma once

#include <string>
#include <vector>

#include "game/ui/popups/DelegatePopup.h"

// Common questions, each leading to a page with its answer, and a letter to the makers.
class PopupContactUs : public DelegatePopup {
 public:
  static PopupContactUs* create() { return make<PopupContactUs>(); }
  bool init() override;
  using DelegatePopup::init;

  // Opens a letter that already says who writes, and from which device.
  static void onClickContactUs();
  // Says that the account can't be used, and lets the player only end the game or write such a letter.
  static void showSuspension(const std::string& message);

 private:
  struct element {
    // The key of the question's text.
    std::string text;
    std::string link;
  };

  void initVal();
  void uiDefaultFAQ();
  Node* createQuestion(const element& question, bool isAlone);
  void uiDefaultContactUs();

  std::vector<element> _questions;
};
