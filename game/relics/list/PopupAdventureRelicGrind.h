#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

class CText;
class InfoAdventureRelic;

// Grinds as many spare copies of one relic as the player chooses.
class PopupAdventureRelicGrind : public GuildPopup {
 public:
  PopupAdventureRelicGrind();
  ~PopupAdventureRelicGrind() override;
  // Null for a relic that the catalogue lacks.
  static PopupAdventureRelicGrind* create(int relic) { return make<PopupAdventureRelicGrind>(relic); }
  bool init(int relic);

  // Redraws the opener early in the tutorial, when the guild is not to be told.
  void setCallbackRefresh(std::function<void()> callback) { _refreshOpener = std::move(callback); }

 private:
  void uiContents();
  void uiButton();
  void onClickFluctuation(int step);
  void onClickGrind();
  void callbackGrind(bool succeeded, int code);

  RefPtr<InfoAdventureRelic> _relic;
  int _amount = 0;
  std::function<void()> _refreshOpener;
  Node* _contents = nullptr;
  CText* _grindTitle = nullptr;
};
