#pragma once

#include "engine/base/Ref.h"

enum class INFINITE_ARTIFACT_TYPE;

// One infinite artifact of one grade.
// TODO(growth): its efficiency and largest level.
class InfiniteArtifactInfo : public Ref {
 public:
  static InfiniteArtifactInfo* create(INFINITE_ARTIFACT_TYPE type) {
    return make<InfiniteArtifactInfo>(type);
  }
  bool init(INFINITE_ARTIFACT_TYPE type) {
    _type = type;
    return true;
  }

  INFINITE_ARTIFACT_TYPE getType() const { return _type; }
  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }
  int getCurLv() const { return _level; }
  void setCurLv(int level) { _level = level; }

 private:
  INFINITE_ARTIFACT_TYPE _type{};
  int _grade = 1;
  int _level = 0;
};
