#pragma once

#include "game/ui/popups/DelegatePopup.h"

class ExpeditionMap;
class InfoExpeditionMission;
class InfoFriend;
class Sprite;
enum class E_ADS_INTERSTITIAL_TYPE : int;

// The map with the airship. The compass finds a mission, pets are sent on it, and their reward is collected.
class PopupExpedition : public DelegatePopup {
 public:
  PopupExpedition();
  ~PopupExpedition() override;

  static PopupExpedition* create() { return make<PopupExpedition>(); }
  bool init() override;
  void onEnter() override;
  void backkey() override;

 private:
  // --- The screen as a whole
  void initUi();
  void requestInfo();
  void callbackCatInfo(bool succeeded);
  void callbackInfo(bool succeeded);
  // Takes the manager's current mission, and builds everything anew.
  void uiRedraw();
  void uiMap();

  // --- What stands on the map
  void uiWidget();
  void uiShortcuts();
  void uiCatBar(Node* button);
  void uiLives();
  void onClickCat(Node* button);

  // --- Videos
  void offerVideo(E_ADS_INTERSTITIAL_TYPE type);
  void offerExtraMission();
  void callbackAdsInterstitial(int type);
  void callbackAdsInterstitialResult(bool succeeded, int code);
  void claimLostVideo();
  void callbackAdsInterstitialErrorReward(bool succeeded, int code);

  // --- The compass and the mission's buttons (PopupExpeditionButtons.cpp)
  void uiButton();
  void uiButtonStep1();
  void uiButtonStep2();
  void uiCompass(Vec2 position);
  void uiMissionPicture();
  void uiRewards();
  // Starts the mission or collects it, as its state allows.
  Node* stateButton(Size size, float textSize);
  void actionCompassDefault1();
  void actionCompassDefault2();
  void actionCompassStart();
  void actionSlotStart();
  void onClickSearch();
  void onClickSearchOk();
  void search(bool isPaid);
  void callbackSearch(bool succeeded, int code);
  void onClickStart();
  void callbackStart(bool succeeded, int code);
  void onClickReward();
  void callbackReward(bool succeeded, int code);

  // --- The pets and the time (PopupExpeditionPets.cpp)
  void uiMission();
  Node* uiPetSlot(const char* name, float x, int pet, int evolution, std::function<void()> onClick);
  void uiTimes();
  void showMissionLayer(bool slides);
  bool canChoosePets() const;
  // A layer over the screen, which any tap closes that no button in it takes.
  Node* showPicker();
  void hidePicker();
  void onClickPetSelect();
  void showPetSelect(Vec2 foot);
  void onClickPetChange(int pet);
  void onClickFriendSelect();
  void callbackFriend(bool succeeded);
  void showFriendSelect(Vec2 corner);
  Node* friendRow(const InfoFriend& lender);
  void onClickFriendChange(int useridx);

  // --- The kraken (PopupExpeditionKraken.cpp)
  void onClickKrakenTicket();
  void callbackUseKrakenTicket(bool succeeded, int code);
  void actionKraken();
  void uiKraken();
  void uiMapMissionKraken();
  void uiButtonKraken();
  void uiKrakenHint(const Node* picture, Node* words);

  // Null while the player has none.
  RefPtr<InfoExpeditionMission> _mission;
  bool _isSearchPaid = false;

  Node* _mapLayer = nullptr;
  Node* _widgetLayer = nullptr;
  Node* _buttonLayer = nullptr;
  Node* _missionLayer = nullptr;
  RefPtr<ExpeditionMap> _map;
  RefPtr<Node> _compass, _petButton, _friendButton, _picker;
  RefPtr<Sprite> _compassFace, _missionPicture;
};
