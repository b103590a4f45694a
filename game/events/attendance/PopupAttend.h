#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoAttend;
class InfoItems;
class ServerReply;

// The gift of the day, in a calendar of twenty days for each VIP level. Opening it checks the player in, and
// nothing else starts a new day for what the device limits by the day. PopupAttend.cpp has the check-in and
// the bonuses, PopupAttendDraw.cpp the screen.
class PopupAttend : public DelegatePopup {
 public:
  static PopupAttend* create();
  PopupAttend();
  ~PopupAttend() override;
  bool init() override;
  void onEnter() override;

  // Gives back what is limited by the day: purchases in the mine, revivals' extras, fevers and videos.
  static void setResetDaliy();

 private:
  // The VIP level from which a premium skin is the player's for the asking, and that skin.
  static constexpr int vipOfSkin = 10;
  static constexpr int vipSkin = 5;

  void initVar();
  // Shows the calendar of a VIP level.
  void setLoad(int vip);

  void requestAttendData();
  // What a sound reply changes for the player, whether the popup is still open or not.
  static void checkIn(const ServerReply& reply);
  void responseAttendData(const ServerReply& reply);

  // Whether today's video for gems can still be watched.
  static bool isAdBonusOpen();
  void onClickBonus(Ref* sender);
  void callbackBonus();
  void onClickVip10Bonus();
  void callbackVIPBonus(bool success, int code, int skin);

  void initUi();
  void uiTop();
  void uiBonus();
  void uiVipBonus();
  void drawTop();
  void drawList();
  void drawStamp(Vec2 position);
  void drawDetail();

  // The days of all calendars, and those of the player's.
  Vector<InfoAttend*> _allDays;
  Vector<InfoAttend*> _days;
  // What this check-in has brought; nothing at a second one on the same day.
  Vector<InfoItems*> _rewards;
  bool _isNewStamp = false;
  int _day = 0;
  int _vip = 0;

  Node* _list = nullptr;
  Node* _bonus = nullptr;
  CText* _vipLabel = nullptr;
  CText* _detailLabel = nullptr;
};
