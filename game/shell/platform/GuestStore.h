#pragma once

#include <memory>

#include "engine/device/StoreDevice.h"

// The saves of a player who has joined another's game. He goes on with his progress, but what the device only
// knows from a server, such as his skins, lies there once for each server. So at home all is as he left it.
class GuestStore : public StoreDevice {
 public:
  GuestStore(std::unique_ptr<StoreDevice> saves, const std::string& server);
  void load(const std::function<void(std::string key, std::string value)>& each) override;
  bool write(const std::vector<Change>& changes) override;

 private:
  std::unique_ptr<StoreDevice> _saves;
  // Ends the keys of what this server has told.
  std::string _mark;
};
