/*
 * Turns a sample's row into the members of a cloud save that a profile shows. sampleSave copies
 * the simple columns as text and leaves the artifacts to two helpers, which read the same
 * "artifacts" column in different ways. The table's artifacts get one level each by idx, the
 * infinite ones one by kind.
 */
#include "server/social/SampleSave.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "server/base/GameTables.h"

namespace {

// "artifacts" has the level for each of the five kinds, which all his generations of that kind
// share, each up to its last level.
std::string artifactLevels(GameTables& tables, const Json& sample) {
  std::vector<std::string> levels;
  for (const Json row : tables.rows(E_TABLE::ARTIFACT)) {
    const size_t idx = row["idx"].toInt();
    const int kind = row["type"].toInt();
    // The list must reach this idx before the level is written. It only grows, so the rows may
    // come in any order, and gaps stay "0".
    levels.resize(std::max(levels.size(), idx), "0");
    // A level of 50 becomes 30 where the row's last level is 30. Artifacts of later generations
    // than the sample's keep "0".
    if (idx > 0 && kind > 0 && row["generation"].toInt() <= sample["generation"].toInt())
      levels[idx - 1] =
          std::to_string(std::min(sample["artifacts"][kind - 1].toInt(), row["level_max"].toInt()));
  }
  return TovUtils::splitCreate(levels, ',');
}

// With a "grade" the same levels are those of his infinite artifacts.
JsonText infiniteArtifacts(const Json& sample) {
  JsonText infinite =
      JsonText::object({{"cur_grade", sample["grade"].toInt()}, {"isActive", sample["grade"].toInt() > 0}});
  size_t kind = 0;
  // Names and levels are paired by position alone, so the order of levelNames has to match that of
  // the kinds.
  for (const char* level : InfiniteArtifactManager::levelNames)
    infinite.add(level, sample["artifacts"][kind++].toInt());
  return infinite;
}

}  // namespace

JsonText sampleSave(GameTables& tables, const Json& sample) {
  const auto number = [&](const char* column) { return std::to_string(sample[column].toInt()); };
  // A negative number would turn into an enormous size, hence the lower bound of 0.
  const std::vector<std::string> pieces(std::max(sample["pieces"].toInt(), 0), "1");
  return JsonText::object({{"d_high_stage", number("floor")},
                           {"d_total_stage", number("total_floors")},
                           {"k_sk_a", number("skin")},
                           {"k_gh", number("weapon")},
                           {"k_rst", sample["costume"].toText()},
                           {"k_fg", artifactLevels(tables, sample)},
                           {"k_opq", TovUtils::splitCreate(pieces, ',')},
                           {"k_fe", sample["town"].toText()},
                           {"k_ifat", infiniteArtifacts(sample).text()},
                           {"k_wds", sample["stones"].toText()}});
}
