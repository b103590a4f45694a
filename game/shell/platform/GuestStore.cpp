#include "game/shell/platform/GuestStore.h"

#include <algorithm>
#include <map>

namespace {

// The pet equipment in each place of all presets, and the preset that is worn.
constexpr const char *placesOfPets = "k_pes", *presetOfPets = "PRESET";

// Gifts that have come, skins, honors, pet equipment, attendance, purchases, blocked players, marked friends,
// and the last cloud save.
bool isKnownFromServer(const std::string& key) {
  static constexpr const char* beginnings[] = {"receipts",     "k_sk_",        "k_hn",  "k_pel_", "k_pea_",
                                               placesOfPets,   presetOfPets,   "k_rb",  "k_rc",   "k_pc_h",
                                               "k_chat_block", "dibs_friend_", "k_jkl", "k_ke"};
  return std::ranges::any_of(beginnings,
                             [&key](const char* beginning) { return key.starts_with(beginning); });
}

}  // namespace

GuestStore::GuestStore(std::unique_ptr<StoreDevice> saves, const std::string& server)
    : _saves(std::move(saves)), _mark("@" + server) {}

void GuestStore::load(const std::function<void(std::string key, std::string value)>& each) {
  std::map<std::string, std::string> known, knownAtHome;
  _saves->load([&](const std::string& key, const std::string& value) {
    if (key.ends_with(_mark)) {
      known.emplace(key.substr(0, key.size() - _mark.size()), value);
    } else if (isKnownFromServer(key)) {
      knownAtHome.emplace(key, value);
    } else {
      each(key, value);
    }
  });
  // Who has been here with an earlier version wore the same as at home.
  const bool isNewHere = known.empty();
  for (const char* key : {placesOfPets, presetOfPets}) {
    const std::string worn = isNewHere ? "" : knownAtHome[key];
    if (known.emplace(key, worn).second) write({{key, worn}});
  }
  for (const auto& [key, value] : known) each(key, value);
}

bool GuestStore::write(const std::vector<Change>& changes) {
  std::vector<Change> marked = changes;
  for (Change& change : marked) {
    if (isKnownFromServer(change.key)) change.key += _mark;
  }
  return _saves->write(marked);
}
