/*
 * Gives every number one identity, either a sample's or a real player's, with isSample as the
 * single test between them. Once find knows that the number exists, it fills a Person from the
 * sample's row or from the player's cloud save. saveOf hands out both kinds of save in the same
 * form, so its callers needn't ask whose it is. What a real player has reported or chosen lies in
 * his "person" document, apart from the save, and describePlayer joins the two.
 */
#include "server/social/People.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/player/Pets.h"
#include "server/account/Account.h"
#include "server/social/SampleSave.h"

namespace {

// A sample's number is his "idx" above this one, which no real player will reach.
constexpr int beforeSamples = 1'000'000;
// The only platform that the game is built for.
constexpr const char* ownPlatform = "aos";

const Json& samples(Call& call) {
  return call.tables.file("Data/sample_players.json");
}

void describeSample(people::Person& person, const Json& sample) {
  person.platform = sample["platform"].toText(ownPlatform);
  person.highFloor = sample["floor"].toInt();
  person.weapon = std::to_string(sample["weapon"].toInt());
  person.costume = sample["costume"].toText();
  person.skin = sample["skin"].toInt();
  person.pet = sample["pet"].toInt();
  person.petEvolution = sample["pet_evolution"].toInt();
}

// No screen asks a player which pet he lends. Until he has named one, it is the most evolved one of his save.
void describeLentPet(people::Person& person, const Json& save, const Document& named) {
  // A pet's place in the list is its distance from the first normal pet. A number before that pet
  // or beyond the list's end counts as 0, so a short or empty list is never read past its end.
  const auto entry = [&](const char* list, E_PET pet) {
    const std::vector<std::string> entries = TovUtils::split(save[list].toText(), ',');
    const bool isListed = pet >= pet::firstNormal && pet <= std::ssize(entries);
    return isListed ? TovUtils::toInt(entries[pet - pet::firstNormal]) : 0;
  };
  constexpr const char *levels = "k_rs", *evolutions = "k_rq";
  E_PET best = 0;
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    // A pet without a level is passed over. Of equal evolutions the later pet wins: with 2,3,3 and
    // all levels above 0 it is the third.
    if (entry(levels, pet) > 0 && entry(evolutions, pet) >= entry(evolutions, best)) best = pet;
  }
  person.pet = named.toInt(best);
  person.petEvolution = entry(evolutions, person.pet);
}

void describePlayer(Call& call, people::Person& person) {
  const Json save = people::saveOf(call, person.idx);
  person.platform = ownPlatform;
  // Save and report arrive separately, so either may be ahead: 120 saved and 125 reported give
  // 125.
  person.highFloor = std::max(TovUtils::toInt(save["d_high_stage"].toText()),
                              people::reportedFloorOf(call, person.idx).toInt());
  person.weapon = save["k_gh"].toText(person.weapon);
  person.costume = save["k_rst"].toText(person.costume);
  person.skin = TovUtils::toInt(save["k_sk_a"].toText());
  describeLentPet(person, save, people::lentPetOf(call, person.idx));
}

}  // namespace

std::vector<int> people::all(Call& call) {
  std::vector<int> numbers = call.players.all();
  // The sample with idx 7 becomes 1000007. An idx of 0 would give 1000000, which isSample takes
  // for a real player.
  for (const Json sample : samples(call)) numbers.push_back(beforeSamples + sample["idx"].toInt());
  return numbers;
}

bool people::exists(Call& call, int idx) {
  return isSample(idx) ? static_cast<bool>(sampleOf(call, idx)) : !call.players.userIdOf(idx).empty();
}

bool people::isSample(int idx) {
  return idx > beforeSamples;
}

people::Person people::find(Call& call, int idx) {
  Person person;
  // The idx stays 0 here, which makes the Person false for the caller.
  if (!exists(call, idx)) return person;
  person.idx = idx;
  person.nick = nickOf(call, idx);
  isSample(idx) ? describeSample(person, sampleOf(call, idx)) : describePlayer(call, person);
  return person;
}

std::string people::nickOf(Call& call, int idx) {
  return isSample(idx) ? sampleOf(call, idx)["nick"].toText() : account::nickOf(call, idx).toText();
}

Json people::saveOf(Call& call, int idx) {
  // A real player's number finds no row here and goes on to his account.
  if (const Json sample = sampleOf(call, idx)) return Json::parse(sampleSave(call.tables, sample).text());
  return Json::parse(account::saveOf(call, idx)["_savedata"].toText());
}

Json people::sampleOf(Call& call, int idx) {
  if (!isSample(idx)) return {};
  for (const Json sample : samples(call)) {
    if (sample["idx"].toInt() == idx - beforeSamples) return sample;
  }
  return {};
}

Document& people::reportedFloorOf(Call& call, int player) {
  return call.documentOf(player, "person")["floor"];
}

Document& people::lentPetOf(Call& call, int player) {
  return call.documentOf(player, "person")["pet"];
}
