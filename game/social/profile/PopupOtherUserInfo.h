#pragma once

#include <array>
#include <functional>
#include <string>
#include <utility>

#include "game/social/profile/Profile.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class ServerReply;
class Sprite;

// Another player's profile: his hero, floors, artifacts and badges, as his last cloud save has them.
class PopupOtherUserInfo : public DelegatePopup {
 public:
  static PopupOtherUserInfo* create(int userIdx, const std::string& platform, const std::string& nickname) {
    return make<PopupOtherUserInfo>(userIdx, platform, nickname);
  }
  virtual bool init(int userIdx, const std::string& platform, const std::string& nickname);
  using DelegatePopup::init;
  // Told when the player has asked for a friendship here.
  void setCallbackAsked(std::function<void()> callback) { _callbackAsked = std::move(callback); }

 private:
  // The empty profile.
  void initUI();
  void initTopUI();
  void initArtifactUI();
  void initButtonUI();

  void requestUserInfo();
  void responsUserInfo(const ServerReply& reply);
  void afterInitTopUI(const Profile& profile);
  void afterInitBottomUI(const Profile& profile);
  void initBadgeUI(const Profile& profile);
  void drawHero(const Profile& profile);
  void drawSpiritLevels(const Profile::Spirit& spirit);
  void drawInfoLines(const Profile& profile);

  void onClickFriendAdd();
  void callbackFriendAdd(bool isAnswered, int result);
  void onClickReport();

  int _userIdx = 0;
  std::string _platform;
  std::string _nickname;
  std::function<void()> _callbackAsked;

  Node* _topArea = nullptr;
  Node* _artifactArea = nullptr;
  Node* _badgeArea = nullptr;
  Node* _buttonArea = nullptr;
  // Highest floor, floors climbed, days and costume pieces.
  std::array<CText*, 4> _values{};
  std::array<Sprite*, Profile::artifactKinds> _artifactBoxes{};
};
