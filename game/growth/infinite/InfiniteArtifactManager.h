#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/growth/infinite/INFINITE_ARTIFACT_TYPE.h"
#include "game/growth/infinite/InfiniteBasicInfo.h"

class InfiniteArtifactInfo;
class ServerReply;

// The artifacts beyond the last ordinary ones, in grades of five. The player buys a grade with costume coins
// ("ascends") and levels its artifacts with keys; when all five are complete he may buy the next one. All
// grades that he owns multiply with each other.
class InfiniteArtifactManager : public TovSingleton<InfiniteArtifactManager> {
 public:
  // The saved members with the levels, in the order of the types.
  static constexpr const char* levelNames[] = {"atk_lv", "cri_lv", "quest_lv", "kill_lv", "cross_lv"};

  InfiniteArtifactManager();
  ~InfiniteArtifactManager() override;
  bool init() override;

  // Reads the table and the saved state anew.
  void setLoad();

  // --- Grades
  // True from the first purchase on.
  bool isActive() const { return _isActive; }
  // True until the screens have shown the first purchase.
  bool isFirst() const { return _isFirst; }
  void setFirstUpgrade(bool isFirst) { _isFirst = isFirst; }
  // The grade that is being levelled; 0 before the first purchase.
  int getCurGrade() const;
  int getMaxGrade() const { return static_cast<int>(_grades.size()); }
  // Null when the table lacks the grade.
  const InfiniteBasicInfo* getInfiniteBasicInfoFromGrade(int grade) const;
  // The grade that the next purchase brings; null after the last one.
  const InfiniteBasicInfo* getNextGrade() const { return getInfiniteBasicInfoFromGrade(getCurGrade() + 1); }
  // Whether the player's costume coins reach for it.
  bool canPayNextGrade() const;

  // Whether the first grade may be bought: the last five ordinary artifacts are complete.
  bool isOpenCondition();
  // Whether the next grade may be bought: the five artifacts of the current one are complete.
  bool isUpgradeCondition() const;
  // Whether the artifact of the key stones may take another level: it needs five stones for each.
  bool isUpgradeConditionToRiviveKeyArti() const;

  // The grade is the player's from now on, and those below it are complete. Saves.
  void ownGrade(int grade);
  // Buys the next grade behind a spinner, and tells the player what came of it. The callback is dropped when
  // the server can't be reached.
  void requestInfiniteArtiBuy(std::function<void(bool succeeded)> callback);

  // --- Artifacts, the oldest grade first
  const Vector<InfiniteArtifactInfo*>& getInfiniteArtiInfoAll() const { return _artifacts; }
  Vector<InfiniteArtifactInfo*> getInfiniteArtiInfoFromGrade(int grade) const;
  Vector<InfiniteArtifactInfo*> getInfiniteArtiInfoFromType(INFINITE_ARTIFACT_TYPE type) const;
  // The one of the grade that is being levelled; null before the first purchase.
  InfiniteArtifactInfo* getCurrentInfiniteArtiInfoFromType(INFINITE_ARTIFACT_TYPE type) const;
  // A new artifact starts at level 0, or complete when its grade lies below the current one.
  InfiniteArtifactInfo* addNewInfiniteArtifact(INFINITE_ARTIFACT_TYPE type, const InfiniteBasicInfo& grade);
  // Sets the level and saves it.
  void setInfiniteArtifactLevel(InfiniteArtifactInfo* artifact, int level);

  // The big number with all artifacts of the type applied.
  std::string getInfiniteArtiCalculation(std::string value, INFINITE_ARTIFACT_TYPE type) const;
  // The keys that raise an artifact to `level` from the level below. The last argument has no effect.
  static double getInfiniteArtiUpgradeKey(int grade, int level, INFINITE_ARTIFACT_TYPE type, bool = true);

  // --- Saving
  void saveInfiniteArtiData();
  // The JSON text that is saved; "" when it is damaged.
  std::string getInfiniteArtifactData();

 private:
  void initInfoData();
  void loadInfiniteArtiData();
  void createArtifactInfo();
  // Gives the grades up to this one their artifacts, where they have none yet.
  void addNewGrade(int grade);
  void renewalArtifact();
  void responseInfiniteArtiBuy(const ServerReply& reply);

  std::vector<InfiniteBasicInfo> _grades;
  Vector<InfiniteArtifactInfo*> _artifacts;
  // The highest grade that was bought. It lies beyond the table when that is older than the save.
  int _curGrade = 0;
  // The levels in that grade by type, which must survive also while the table lacks it.
  std::array<int, std::size(infinite::types)> _savedLevels{};
  bool _isActive = false;
  bool _isFirst = true;
  bool _isOpen = false;
  StoredCallback<bool> _buyDone;
};
