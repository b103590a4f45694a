#pragma once

#include <map>

#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Adventure.h"

// A veteran on the main stage whose weapon has opened the guild.
class HallTest : public StageTest {
 protected:
  static constexpr int mapTable = 1, beds = 2;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
    UserInfo::getInstance()->setEquipHigh(E_PLACE::NORMAL, 76);
    enterStage();
    http.always = [this, server = http.always](const HttpDevice::Request& request) {
      if (!_lostPath.empty() && request.url.find(_lostPath) != std::string::npos) {
        _lostPath.clear();
        if (_loss == Loss::REPLY) server(request);
        return HttpDevice::Reply{.succeeded = false, .status = 0, .body = "", .error = "timed out"};
      }
      for (const auto& [path, body] : _replies) {
        if (request.url.find(path) != std::string::npos)
          return HttpDevice::Reply{.succeeded = true, .status = 200, .body = body, .error = ""};
      }
      return server(request);
    };
  }

  // From now on this is the answer to all addresses that hold the path.
  void answer(const std::string& path, const std::string& body) { _replies[path] = body; }
  // The next exchange with such an address fails, before or after the server has done its work.
  enum class Loss { REQUEST, REPLY };
  void lose(Loss loss, const std::string& path) {
    _loss = loss;
    _lostPath = path;
  }

  void enterGuild() {
    if (!find("DUNGEON_6")->isShown()) tap("DUNGEON_INPUT");
    tap("DUNGEON_6");
    run(0.5f);
  }
  // With the tutorial behind him.
  void enterGuildOfLevel(int level) {
    give::guildLevel(server(), level);
    give::finishedGuildTutorial();
    enterGuild();
  }
  void beRich() {
    for (E_MINERAL mineral = 1; mineral <= 11; ++mineral)
      UserInfo::getInstance()->setMineMineralCount(mineral, 90000, false);
    UserInfoMoney::getInstance()->setGem(50000, false);
    UserInfoMoney::getInstance()->setPoint(50000, false);
  }

  // Whether a message box says this. It is closed then.
  bool confirms(const std::string& message) {
    if (!popup<PopupDefault>() || !shows(message)) return false;
    tap(findText(ui::text("t_ui_confirm")));
    return !shows(message);
  }
  int countOf(const std::string& name, const Node* below) const {
    int count = below->name() == name;
    for (const Node* child : below->children()) count += countOf(name, child);
    return count;
  }
  static AdventureManager& manager() { return *AdventureManager::getInstance(); }

 private:
  std::map<std::string, std::string> _replies;
  Loss _loss = Loss::REQUEST;
  std::string _lostPath;
};
