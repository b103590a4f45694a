/*
 * Turns the table's rows and one saved JSON text into artifacts, and rewrites that text when a
 * level or the owned grade changes. Loading has a fixed order: table, saved state, artifacts,
 * save. A purchase runs from the request to its answer, which hands the highest owned grade to
 * ownGrade; that adds the artifacts, moves the mark of the current grade and saves. _curGrade
 * keeps the bought grade even beyond the table, while getCurGrade is capped to it, so it matters
 * which of the two a method compares with.
 */
#include "game/growth/infinite/InfiniteArtifactManager.h"

#include <algorithm>
#include <cmath>

#include "game/core/CappedSum.h"
#include "game/core/JsonText.h"
#include "game/core/TovUtils.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/PopupFirstUpgradeInfiniteArtifact.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/Percent.h"
#include "game/save/Saved.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

const std::string savedKey = "k_ifat";

constexpr E_ARTIFACT lastGeneration[] = {84, 85, 86, 87, 88};

// What the server answers to a purchase, besides a plain success.
constexpr int refused = 0, ownedBefore = 4;

// Keeps the order of the list, so the results also run from the oldest grade to the newest.
template <class Test>
Vector<InfiniteArtifactInfo*> those(const Vector<InfiniteArtifactInfo*>& artifacts, Test fits) {
  Vector<InfiniteArtifactInfo*> found;
  for (InfiniteArtifactInfo* artifact : artifacts) {
    if (fits(*artifact)) found.push(artifact);
  }
  return found;
}

}  // namespace

InfiniteArtifactManager::InfiniteArtifactManager() = default;
InfiniteArtifactManager::~InfiniteArtifactManager() = default;

bool InfiniteArtifactManager::init() {
  setLoad();
  return true;
}

// --- Loading and saving -------------------------------------------------------------------------

void InfiniteArtifactManager::setLoad() {
  // The save comes last because it reads the levels back from the artifacts; run before they
  // exist, it would overwrite the stored levels with 0.
  initInfoData();
  loadInfiniteArtiData();
  createArtifactInfo();
  saveInfiniteArtiData();
}

void InfiniteArtifactManager::initInfoData() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::ARTIFACT_BEYOND, true);
  // Without rows the grades from an earlier load stay in place.
  if (!rows) return;
  _grades.clear();
  for (const Json& row : *rows)
    _grades.emplace_back(row["grade"].toInt(), row["point"].toInt(), row["max"].toInt(),
                         row["require_coin"].toInt());
}

void InfiniteArtifactManager::loadInfiniteArtiData() {
  const Json saved = Json::parse(Saved::text(savedKey));
  _curGrade = std::max(saved["cur_grade"].toInt(), 0);
  _isActive = saved["isActive"].toBool();
  // A player who comes back with a purchase behind him doesn't count as first again.
  _isFirst = !_isActive;
  for (size_t i = 0; i < _savedLevels.size(); ++i) _savedLevels[i] = saved[levelNames[i]].toInt();
}

// When the save is ahead of the table, say grade 5 with a table of 3, the artifacts of grade 3 are
// found here. They were created complete, and setCurLv leaves a complete artifact alone, so the
// levels of grade 5 don't reach them.
void InfiniteArtifactManager::createArtifactInfo() {
  _artifacts.clear();
  addNewGrade(_curGrade);
  for (size_t i = 0; i < _savedLevels.size(); ++i) {
    if (auto* artifact = getCurrentInfiniteArtiInfoFromType(infinite::types[i]))
      artifact->setCurLv(_savedLevels[i]);
  }
}

void InfiniteArtifactManager::saveInfiniteArtiData() {
  JsonText saved = JsonText::object({{"cur_grade", _curGrade}, {"isActive", _isActive}});
  for (size_t i = 0; i < _savedLevels.size(); ++i) {
    // The artifacts hold the true levels only while the table knows the bought grade. Beyond it,
    // the loaded levels are written back as they were, so that they are still there once the table
    // has caught up.
    if (_curGrade <= getMaxGrade()) {
      const InfiniteArtifactInfo* artifact = getCurrentInfiniteArtiInfoFromType(infinite::types[i]);
      _savedLevels[i] = artifact ? artifact->getCurLv() : 0;
    }
    saved.add(levelNames[i], _savedLevels[i]);
  }
  Saved::set(savedKey, saved.text());
}

std::string InfiniteArtifactManager::getInfiniteArtifactData() {
  // Read before the save below, which would replace a damaged text with a sound one and hide the
  // damage from the check.
  const std::string stored = Saved::text(savedKey);
  saveInfiniteArtiData();
  return Json::parse(stored) ? stored : "";
}

// --- Grades -------------------------------------------------------------------------------------

int InfiniteArtifactManager::getCurGrade() const {
  return std::min(_curGrade, getMaxGrade());
}

// Searches from the end, so the last of several rows with the same grade counts. The pointer leads
// into _grades and doesn't outlast the next setLoad that finds rows.
const InfiniteBasicInfo* InfiniteArtifactManager::getInfiniteBasicInfoFromGrade(int grade) const {
  const auto row = std::find_if(_grades.rbegin(), _grades.rend(),
                                [grade](const InfiniteBasicInfo& row) { return row.getGrade() == grade; });
  return row == _grades.rend() ? nullptr : &*row;
}

bool InfiniteArtifactManager::canPayNextGrade() const {
  const InfiniteBasicInfo* next = getNextGrade();
  return next && TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) >= next->getDemandCoin();
}

// Once met, the condition stays met for as long as the manager lives, and the artifacts aren't
// asked again.
bool InfiniteArtifactManager::isOpenCondition() {
  _isOpen =
      _isOpen || std::all_of(std::begin(lastGeneration), std::end(lastGeneration), artifact::isComplete);
  return _isOpen;
}

// Compares with the uncapped _curGrade: before the first purchase, and while the table lacks the
// bought grade, nothing matches and the answer is false.
bool InfiniteArtifactManager::isUpgradeCondition() const {
  const auto complete = those(_artifacts, [this](const InfiniteArtifactInfo& artifact) {
    return artifact.getGrade() == _curGrade && artifact.isMaxed();
  });
  return complete.size() >= std::size(infinite::types);
}

// Compares the level with what all the stones together allow: at level 2, ten stones aren't
// enough, as 10 / 5 = 2, but fifteen are.
bool InfiniteArtifactManager::isUpgradeConditionToRiviveKeyArti() const {
  constexpr E_STONE_TYPE bothCounts = 0;
  constexpr E_ENCHANT_STONE keyStone = 3;
  constexpr int stonesPerLevel = 5;
  const UserInfo* user = UserInfo::getInstance();
  return user->getArtifactLevel(E_PLACE::NORMAL, artifact::keyStones) <
         user->getEnchantStoneCount(bothCounts, keyStone) / stonesPerLevel;
}

void InfiniteArtifactManager::requestInfiniteArtiBuy(std::function<void(bool)> callback) {
  _buyDone = std::move(callback);
  TovHttpNew request = TovHttpNew::ofPlayer("/artifact/transcendence/buy");
  // Counts from the uncapped grade, so an owner of grade 5 asks for 6 even if the table ends at 3.
  request.setData("_grade", cappedSum(_curGrade, 1));
  request.send(PopupLoading::whenAnswered(this, &InfiniteArtifactManager::responseInfiniteArtiBuy));
}

// No answer drops the callback, a refusal calls it with false, and everything else counts as
// owned, including a grade bought before. The grade and the coin balance are brought up to date
// before the callback runs, so that it can draw from the new state.
void InfiniteArtifactManager::responseInfiniteArtiBuy(const ServerReply& reply) {
  if (!reply) {
    _buyDone = nullptr;
    PopupDefault::showNotice("t_ui_error_2");
    return;
  }
  if (reply.result() == refused) {
    PopupDefault::showNotice("t_ui_error_17");
    return _buyDone.call(false);
  }

  if (reply.result() == ownedBefore) PopupDefault::showNotice("t_ui_menu_restoration");
  // The list may hold several grades in any order, so the highest one decides.
  int highest = 0;
  for (const Json owned : reply["_artifact_info_list"]) highest = std::max(highest, owned["_grade"].toInt());
  ownGrade(highest);
  if (_curGrade == 1) showPopup<PopupFirstUpgradeInfiniteArtifact>();
  artifact::takeCoinBalance(reply);
  _buyDone.call(true);
}

// _curGrade must change before addNewGrade, which compares with it to decide what starts complete.
// Going from 1 to 3 creates grade 2 complete and grade 3 at level 0. The old saved levels are
// cleared as they belonged to the former grade; when the grade is owned already, they stay.
void InfiniteArtifactManager::ownGrade(int grade) {
  _isActive = true;
  if (grade > _curGrade) {
    _curGrade = grade;
    _savedLevels = {};
  }
  addNewGrade(_curGrade);
  renewalArtifact();
  saveInfiniteArtiData();
}

void InfiniteArtifactManager::addNewGrade(int grade) {
  for (int each = 1; each <= std::min(grade, getMaxGrade()); ++each) {
    const InfiniteBasicInfo* row = getInfiniteBasicInfoFromGrade(each);
    // Skipping grades that have their artifacts makes repeated calls harmless, and their levels
    // are kept.
    if (!row || !getInfiniteArtiInfoFromGrade(each).empty()) continue;
    for (const INFINITE_ARTIFACT_TYPE type : infinite::types) addNewInfiniteArtifact(type, *row);
  }
}

// Needed for the artifacts made earlier, since those of the former grade still carry the mark.
void InfiniteArtifactManager::renewalArtifact() {
  for (InfiniteArtifactInfo* artifact : _artifacts) artifact->setIsCurrent(artifact->getGrade() == _curGrade);
}

// --- Artifacts ----------------------------------------------------------------------------------

Vector<InfiniteArtifactInfo*> InfiniteArtifactManager::getInfiniteArtiInfoFromGrade(int grade) const {
  return those(_artifacts, [grade](const InfiniteArtifactInfo& each) { return each.getGrade() == grade; });
}

Vector<InfiniteArtifactInfo*> InfiniteArtifactManager::getInfiniteArtiInfoFromType(
    INFINITE_ARTIFACT_TYPE type) const {
  return those(_artifacts, [type](const InfiniteArtifactInfo& each) { return each.getType() == type; });
}

InfiniteArtifactInfo* InfiniteArtifactManager::getCurrentInfiniteArtiInfoFromType(
    INFINITE_ARTIFACT_TYPE type) const {
  // The grades are added in rising order, so the search from the end meets the current one first.
  for (size_t i = _artifacts.size(); i-- > 0;) {
    if (_artifacts[i]->getType() == type && _artifacts[i]->getGrade() == getCurGrade()) return _artifacts[i];
  }
  return nullptr;
}

InfiniteArtifactInfo* InfiniteArtifactManager::addNewInfiniteArtifact(INFINITE_ARTIFACT_TYPE type,
                                                                      const InfiniteBasicInfo& grade) {
  InfiniteArtifactInfo* artifact = InfiniteArtifactInfo::create(type, grade);
  artifact->setIsCurrent(grade.getGrade() == _curGrade);
  if (grade.getGrade() < _curGrade) artifact->setCurLv(grade.getMaxLv());
  _artifacts.push(artifact);
  return artifact;
}

void InfiniteArtifactManager::setInfiniteArtifactLevel(InfiniteArtifactInfo* artifact, int level) {
  if (!artifact) return;
  artifact->setCurLv(level);
  saveInfiniteArtiData();
}

// Each percent applies to the result of the one before: 100 with two artifacts of 50 percent
// becomes 150 and then 225.
std::string InfiniteArtifactManager::getInfiniteArtiCalculation(std::string value,
                                                                INFINITE_ARTIFACT_TYPE type) const {
  for (const InfiniteArtifactInfo* artifact : _artifacts) {
    if (artifact->getType() == type && artifact->getEfficiency() > 0)
      addPercent(value, artifact->getEfficiency());
  }
  return value;
}

// Each grade costs 100000 times the one before, and CROSS 50 times the other types. ATTACK in
// grade 1 to level 4 takes 1.25e87 * 1 * 8 = 1e88 keys, and in grade 2 it takes 1e93.
double InfiniteArtifactManager::getInfiniteArtiUpgradeKey(int grade, int level, INFINITE_ARTIFACT_TYPE type,
                                                          bool) {
  const double base = type == INFINITE_ARTIFACT_TYPE::CROSS ? 6.25e88 : 1.25e87;
  return base * std::pow(100000.0, grade - 1) * std::pow(level, 1.5);
}
