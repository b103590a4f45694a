#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoAttend;
class ServerReply;

// The calendar of the month. Today's gift is free, or doubled by a video; a video also makes up for a missed
// day. PopupAttend2020.cpp has the claims, PopupAttend2020Draw.cpp the screen.
class PopupAttend2020 : public DelegatePopup {
 public:
  static PopupAttend2020* create();
  PopupAttend2020();
  ~PopupAttend2020() override;
  bool init() override;
  void onEnter() override;

 private:
  void initVar();
  // Shows the days of a month, and last its bonus.
  void setLoad(int month);

  void requestInfo();
  void responseInfo(const ServerReply& reply);
  void onClickReward(const InfoAttend& day);
  void watchAdFor(int day);
  void requestReward(int day, bool isAfterAd);
  void responseReward(const ServerReply& reply);

  void initUi();
  void uiContents(Node* sheet);
  void drawTitle();
  void drawContetns();
  Node* createDay(InfoAttend* day);
  Node* createBonus() const;

  // The rows of all months, and those that are shown.
  Vector<InfoAttend*> _allDays;
  Vector<InfoAttend*> _days;
  int _month = 0;
  int _today = 0;
  int _claimedDays = 0;
  bool _hasBonus = false;

  CText* _title = nullptr;
  Node* _list = nullptr;
};
