#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/core/net/StoredCallback.h"
#include "game/story/InfoStory.h"
#include "game/ui/popups/DelegatePopup.h"

class Sprite;

// Shows a comic on the whole screen. A tap turns the page, the left arrow turns it back.
class PopupStory : public DelegatePopup {
 public:
  // Stories and dialogs lie above all other popups.
  static constexpr int zOrder = 1004;

  // Null for a story without pages.
  static PopupStory* create(int idx) { return make<PopupStory>(idx); }
  virtual bool init(int idx);
  using DelegatePopup::init;

  // Runs just before the viewer closes.
  void setCallbackFinish(std::function<void()> callback) { _finish = std::move(callback); }
  // Turns forth by 1 or back by -1; beyond the last page the viewer closes.
  void setStoryPage(int step);

  void show() override;
  void hide() override;

 private:
  void uiButtons();
  void drawContents();
  void drawPets();
  void drawLateText();
  // Some last pages have to be earned.
  int pageCount() const;

  RefPtr<InfoStory> _story;
  int _page = 0;
  std::vector<std::string> _pictures;
  std::vector<std::string> _texts;
  StoredCallback<> _finish;
  Sprite* _picture = nullptr;
  Sprite* _text = nullptr;
};
