/*
 * Turns the saved progress into one JSON text and back, driven by a table of members. allMembers
 * builds that table anew for each call: a member is a store key, a form with its read and restore
 * functions, and the defaults for a value that is missing on either side. Writing, checking,
 * restoring and erasing all walk the same table, so a key that is added to a group takes part in
 * all four. The order of the groups is the order of the members in the document.
 */
#include "game/save/CloudDocument.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/Json.h"
#include "game/core/JsonText.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/Receipts.h"
#include "game/shell/platform/TovNative.h"
#include "game/shop/CashManager.h"
#include "game/story/DialogManager.h"
#include "game/story/StoryManager.h"

namespace {

// Declared ahead because the function pointers in Form take a Member, which in turn points to a
// Form.
struct Member;

// How a value gets from this device into the document, and back.
struct Form {
  // Reads what is saved; a member that gives nothing is left out of the document.
  std::optional<JsonText> (*read)(const Member& member);
  // The value is missing when the document lacks it. Null for what only the server gets.
  void (*restore)(const Member& member, const Json& value);
};

// The two defaults serve opposite directions: unsaved is used by the read functions, missing by
// the restore functions. An empty text is not the same as none: an empty unsaved text writes the
// member as "", while none leaves it out.
struct Defaults {
  // Written while nothing is saved; none leaves the member out.
  std::optional<std::string> unsaved;
  // Restored when the document lacks the member; none leaves what this device has.
  std::optional<std::string> missing = "";
};

struct Member {
  std::string key;
  // Points to one of the constants below, which live as long as the program, so members can be
  // copied freely.
  const Form* form;
  Defaults defaults;
};

// --- Forms -------------------------------------------------------------------------------------------------

std::optional<JsonText> readText(const Member& member) {
  const std::string text = Store::text(member.key);
  // A text that was saved as empty can't be told from one that was never saved; both take the
  // default.
  if (text.empty()) return member.defaults.unsaved;
  return text;
}

void restoreText(const Member& member, const Json& value) {
  if (value.isText()) {
    Store::setText(member.key, value.toText());
  } else if (member.defaults.missing) {
    Store::setText(member.key, *member.defaults.missing);
  }
}

std::optional<JsonText> readEnciphered(const Member& member) {
  // The raw text in the store decides whether anything is saved; only then is it read through
  // Saved.
  if (Store::text(member.key).empty()) return member.defaults.unsaved;
  return Saved::text(member.key);
}

void restoreEnciphered(const Member& member, const Json& value) {
  // For k_ab, which the document lacks, this is "100", and 100 is saved enciphered. For k_lm,
  // which has no such default, it is empty, and restoreText then leaves the device's value alone.
  const std::string missing = member.defaults.missing.value_or("");
  if (value.isText() || !missing.empty()) {
    Saved::set(member.key, value.toText(missing));
  } else {
    // Not enciphered, an empty text means that nothing is saved.
    restoreText(member, value);
  }
}

std::optional<JsonText> readList(const Member& member) {
  std::string list = Saved::text(member.key);
  if (list.empty()) return member.defaults.unsaved;
  // The saved "1,2,3," goes out as "1,2,3". Restoring doesn't put the comma back, so whoever reads
  // such a list has to accept it with and without one.
  if (list.ends_with(',')) list.pop_back();
  return list;
}

int savedNumber(const Member& member) {
  // While nothing is saved the default takes the number's place: k_vhb, whose default is "1",
  // reads as 1.
  return Store::integer(member.key, TovUtils::toInt(member.defaults.unsaved.value_or("")));
}

std::optional<JsonText> readNumber(const Member& member) {
  const int number = savedNumber(member);
  // A 0 without an unsaved default is left out, even if it was really saved, which keeps untouched
  // packs out of the document. With the default "0", as for k_pc, the 0 is written.
  if (number == 0 && !member.defaults.unsaved) return std::nullopt;
  return number;
}

void restoreNumber(const Member& member, const Json& value) {
  const std::optional<std::string>& missing = member.defaults.missing;
  if (!value && !missing) return;
  // The argument of toInt is what to fall back on: the missing default or, where there is none,
  // the number that this device already has, so that an unusable value doesn't overwrite it.
  Store::setInteger(member.key, value.toInt(missing ? TovUtils::toInt(*missing) : savedNumber(member)));
}

constexpr Form text{readText, restoreText};
constexpr Form enciphered{readEnciphered, restoreEnciphered};
// Numbers with commas between them, but none after the last.
constexpr Form list{readList, restoreEnciphered};
constexpr Form number{readNumber, restoreNumber};
// The null restore marks what only goes to the server. Both restore and erase test for it, so
// these keys stay on the device as they are.
constexpr Form sentText{readText, nullptr};
constexpr Form sentNumber{readNumber, nullptr};

// The value comes from the platform and not from the store; the member's key only names it in the
// document.
constexpr Form deviceId{[](const Member&) -> std::optional<JsonText> { return TovNative::GetDeviceID(); },
                        nullptr};
// This form and the next four ignore the member's key and defaults: a manager puts the whole text
// together and takes it apart again.
constexpr Form stories{
    [](const Member&) -> std::optional<JsonText> { return StoryManager::getInstance()->getCloudStory(); },
    [](const Member&, const Json& value) { StoryManager::getInstance()->setCloudStory(value.toText()); }};
constexpr Form dialogs{
    [](const Member&) -> std::optional<JsonText> { return DialogManager::getInstance()->getCloud(); },
    [](const Member&, const Json& value) { DialogManager::getInstance()->setCloud(value.toText()); }};
constexpr Form statistics{
    [](const Member&) -> std::optional<JsonText> { return DataManager::getHistorySaveToServerData(); },
    [](const Member&, const Json& value) { DataManager::setHistorySaveFromServerData(value.toText()); }};
constexpr Form productsTaken{[](const Member&) -> std::optional<JsonText> {
                               return CashManager::getInstance()->getHistoryProductCloud();
                             },
                             [](const Member&, const Json& value) {
                               CashManager::getInstance()->setHistoryProductCloud(value.toText());
                             }};
constexpr Form offersShown{
    [](const Member&) -> std::optional<JsonText> { return CashManager::getInstance()->getHistoryAdsCloud(); },
    [](const Member&, const Json& value) { CashManager::getInstance()->setHistoryAdsCloud(value.toText()); }};
// The day that this device already knows stays.
constexpr Form day{readText, [](const Member& member, const Json& value) {
                     // If the document lacks the day as well, nothing is written, because the
                     // missing default of "today" is none.
                     if (Store::text(member.key).empty()) restoreText(member, value);
                   }};

// --- The members, in their order ---------------------------------------------------------------------------

// The counters of UserInfoStack and all that UserInfoSaved.cpp lists are in the document by themselves; a
// line here only gives one of them another place or form. What is kept under any other key needs its line.
struct Group {
  const Form* form;
  std::vector<std::string> keys;
};

// The groups are split in four because the counters, the packs and the guild's keys, which are
// worked out at run time, stand between them. Neighbouring groups of the same form are kept apart
// only by the order of the keys.
const std::vector<Group> beforeCounters = {
    {&sentText, {"ver"}},
    {&enciphered, {"d_revival", "d_revival_a", "k_cd", "k_zz", "k_ed", "k_l_ab", "k_l_bc", "k_l_cd"}},
    {&list, {"k_mtpt", "k_mtptll", "k_fg"}},
    {&enciphered, {"k_fr"}},
    {&number, {"u_a", "place"}},
    {&enciphered,
     {"d_high_stage", "d_total_stage", "k_rst",  "k_opq", "k_aae", "k_aab", "k_rli", "k_rti", "k_rlc",
      "k_sk_a",       "k_sk_b",        "k_mtsl", "k_mm",  "k_mt",  "k_mbm", "k_ms",  "k_mhl", "k_mhc",
      "k_mhd",        "k_amb",         "k_amj",  "k_amg", "k_amc", "k_amn", "k_amm", "k_amt", "k_hcn",
      "k_hcd",        "k_hhcn",        "k_hhcd", "k_ab",  "k_bc",  "k_de",  "k_ef",  "k_gh",  "k_gj",
      "k_gk",         "k_gl",          "k_gkk",  "k_hi",  "k_wdm", "k_rlo"}},
    {&list, {"k_wds", "k_wdss", "k_ff"}},
    {&enciphered, {"k_fj"}},
    {&list, {"k_fe", "k_fd"}},
    {&enciphered, {"k_fs", "k_ft", "k_hn"}},
    {&list, {"k_rs", "k_rq", "k_rq_r", "k_ry"}},
    {&enciphered, {"k_ry_b"}},
    {&list, {"k_rr"}},
    {&enciphered,
     {"k_ru", "k_pes", "k_pel_c", "k_pel_h", "k_pel_d", "k_pel_p", "k_pel_u", "k_pel_o", "k_pel_m", "k_pel_a",
      "k_pea_c", "k_pea_h", "k_pea_d", "k_pea_p", "k_pea_u", "k_pea_o", "k_pea_m", "k_pea_a"}},
    {&list, {"k_ij"}},
    {&enciphered,
     {"k_lm",     "k_lm_f",   "k_lm_s", "k_mn",   "k_pq",   "k_zvs",  "k_zvt",    "k_no",     "k_mno",
      "k_mnp",    "k_mnq",    "k_mnr",  "k_taba", "k_tabg", "k_tabm", "k_d_taba", "k_d_tabs", "k_d_tabg",
      "k_d_tabm", "k_tabg_i", "k_ifv",  "k_ifvc", "r_m_l",  "r_m_d",  "k_gcd",    "k_gce"}}};

// The package numbers here are sent but never restored, and a 0 is left out since they have no
// unsaved default.
const std::vector<Group> beforePackages = {
    {&enciphered, {"k_ee", "k_er", "k_ra", "k_rb", "k_rc", "k_ata"}},
    {&text, {"k_wx3"}},
    {&sentNumber, {"package", "package2", "packagenew1", "packagenew2"}}};

const std::vector<Group> afterPackages = {
    {&number, {"k_pc"}},
    {&productsTaken, {"k_pc_h"}},
    {&offersShown, {"k_pc_a"}},
    {&enciphered, {"k_sm_d", "k_sm_w"}},
    {&text, {"k_sm_d_s", "k_sm_d_w"}},
    {&enciphered, {"k_ifat", "k_anc", "k_ancp", "k_angr", "k_tpfc"}},
    {&deviceId, {"NAS_KEY"}},
    {&enciphered, {"k_bx", "k_by", "k_bz", "k_bp"}},
    {&stories, {"cm_show"}},
    {&dialogs, {"dl_show"}},
    {&statistics, {"his_data"}},
    {&day, {"today"}},
    {&enciphered, {"d_h_s", "d_t_s", "d_a", "d_b", "d_c"}},
    {&text, {"d_d"}},
    {&enciphered,
     {"d_e", "d_f", "d_g", "d_h", "d_i", "d_j", "d_k", "d_p", "d_q", "d_m", "d_l", "d_o", "d_r", "d_p_f"}},
    {&text, {"k_ke"}},
    {&enciphered, {"k_tp", "k_travel_l", "k_travel_c", "k_travel_t", "advt_o_v"}}};

const std::vector<Group> afterState = {
    // Saves of earlier versions lack these.
    {&enciphered, {"k_chat_block", "k_climb", "d_climb", "k_off_h", Receipts::savedKey}},
    {&number, {"PRESET", "k_vhb", "princessEvolutionActive", "letters_explained"}},
    // Only saves of earlier versions have these; loading turns them into something else.
    {&enciphered, {"k_rsc", "k_mp"}}};

// Where a member isn't just left out while nothing is saved, and emptied when the document lacks it.
struct OtherDefaults {
  Defaults defaults;
  std::vector<const char*> keys;
};

constexpr std::nullopt_t none = std::nullopt;

// Each row starts with {unsaved, missing}. {"0", none} for u_a writes 0 while nothing is saved,
// but keeps the device's number when the document lacks it; {none, "3"} for k_by leaves it out
// while unsaved, but restores 3. Only the key counts, so a row also reaches keys that addGuild or
// savedKeys bring in.
const std::vector<OtherDefaults> otherDefaults = {
    {{"", ""},
     {"ver", "r_m_l", "r_m_d", "k_sm_d", "k_sm_w", "k_sm_d_s", "k_sm_d_w", "k_ifat", "k_anc", "k_ancp",
      "k_angr", "k_tpfc"}},
    {{"0", ""}, {"k_wx3", "k_pc", "advt_tuto_f", "advt_tuto_c", "advt_a_u_g"}},
    {{"1", ""}, {"k_de", "k_ef"}},
    {{"0,0,0,0,0,0", ""}, {"k_fe", "k_fd"}},
    {{"0", "0"}, {"k_cd", "k_zz", "k_ed", "k_l_ab", "k_l_bc", "k_l_cd", "k_bc"}},
    {{"100", "100"}, {"k_ab"}},
    {{"1", "1"}, {"advt_tuto_step"}},
    {{none, "0"}, {"k_zvt", "k_bx", "k_ke"}},
    {{none, "1"}, {"k_gkk"}},
    {{none, "3"}, {"k_by", "k_bz"}},
    {{none, none}, {"k_lm", "k_kl", "k_chat_block"}},
    {{"", none}, {"today"}},
    {{"0", none}, {"u_a", "place", "PRESET", "k_off_h"}},
    {{"1", none}, {"k_vhb", "princessEvolutionActive"}}};

Defaults defaultsOf(const std::string& key) {
  for (const auto& [defaults, keys] : otherDefaults) {
    // The first row with the key wins, so a key belongs in one row only.
    if (std::find(keys.begin(), keys.end(), key) != keys.end()) return defaults;
  }
  return {};
}

void add(std::vector<Member>& members, const std::vector<Group>& groups) {
  for (const auto& [form, keys] : groups) {
    for (const std::string& key : keys) members.push_back({key, form, defaultsOf(key)});
  }
}

// What the player's state saves and no line names.
void addOtherState(std::vector<Member>& members) {
  std::vector<std::string> keys = UserInfo::getInstance()->savedKeys();
  // Compares only with the members that are in the table already, so this has to run after the
  // groups whose place or form should count. Otherwise their keys would be in the document twice.
  std::erase_if(keys, [&](const std::string& key) {
    return std::any_of(members.begin(), members.end(),
                       [&](const Member& member) { return member.key == key; });
  });
  add(members, {{&enciphered, keys}});
}

void addPackages(std::vector<Member>& members) {
  // Pack numbers and grades both run from 1 to 106, which makes 318 keys in the first loop and 106
  // * 5 = 530 in the second.
  constexpr int last = 106;
  for (int i = 1; i <= last; ++i) {
    members.push_back({TovUtils::format("pack_%d", i), &number, {}});
    members.push_back({TovUtils::format("pack_e_%d", i), &number, {}});
    // Unlike its two neighbours, this number is only sent: restoring and erasing pass it by.
    members.push_back({TovUtils::format("pack_w_%d", i), &sentNumber, {}});
  }
  for (int grade = 1; grade <= last; ++grade) {
    for (int i = 1; i <= 5; ++i)
      members.push_back({TovUtils::format("Infinite_pack_%d_%d", grade, i), &number, {}});
  }
}

void addGuild(std::vector<Member>& members) {
  const auto* guild = AdventureManager::getInstance();
  const int presets = guild->getPresetCount();
  std::string unsaved;
  // One "0," for each slot, and one more: a party_max of 3 gives "0,0,0,0,". The comma at the end
  // stays, because these members use the enciphered form and not the list form.
  for (int slots = guild->getSettingInt("party_max", 3) + 1; slots > 0; --slots) unsaved += "0,";

  // Parties and presets count from 1, and their numbers come from the adventure manager, so its
  // data has to be there before the table is built.
  for (int party = 1; party <= static_cast<int>(guild->getListParty().size()); ++party) {
    for (int preset = 1; preset <= presets; ++preset) {
      // Party 2 with preset 1 gives advt_p_2_a_t_1, advt_p_2_a_g_1 and advt_p_2_a_s_1. The pattern
      // isn't a literal at the call, hence SafeFormat.
      for (const char* key : {"advt_p_%d_a_t_%d", "advt_p_%d_a_g_%d", "advt_p_%d_a_s_%d"})
        members.push_back({SafeFormat::fill(key, party, preset), &enciphered, {unsaved}});
    }
    members.push_back({TovUtils::format("advt_p_%d_m_lv", party), &enciphered, {unsaved}});
    members.push_back({TovUtils::format("advt_p_%d_a_p", party), &number, {"1", "1"}});
  }
  // These go through add, unlike the keys above, so that otherDefaults applies to them.
  add(members,
      {{&number, {"advt_tuto_step", "advt_tuto_f", "advt_tuto_c", "advt_a_u_g", "advt_stop_grade"}}});
}

std::vector<Member> allMembers() {
  std::vector<Member> members;
  add(members, beforeCounters);
  add(members, {{&enciphered, UserInfoStack::getInstance()->savedKeys()}});
  add(members, beforePackages);
  addPackages(members);
  add(members, afterPackages);
  addGuild(members);
  addOtherState(members);
  add(members, afterState);
  return members;
}

}  // namespace

std::string CloudDocument::write() {
  JsonText document = JsonText::object();
  for (const Member& member : allMembers()) {
    // A read that gives nothing leaves the member out; the defaults have been applied by then.
    if (const auto value = member.form->read(member)) document.add(member.key, *value);
  }
  return document.text();
}

bool CloudDocument::isSave(const Json& document) {
  const std::vector<Member> members = allMembers();
  // One known key is enough. A document that is empty or has only foreign keys gives false.
  return std::any_of(members.begin(), members.end(),
                     [&](const Member& member) { return static_cast<bool>(document[member.key]); });
}

void CloudDocument::restore(const Json& document) {
  for (const Member& member : allMembers()) {
    // Called for absent members too, with a missing value, since that is how the defaults for them
    // get applied. The state in memory isn't loaded again here; DataManager::loadAllData reads the
    // store.
    if (member.form->restore) member.form->restore(member, document[member.key]);
  }
}

void CloudDocument::erase() {
  for (const Member& member : allMembers()) {
    // Keeps what a restore couldn't bring back, such as the package numbers.
    if (member.form->restore) Store::remove(member.key);
  }
}
