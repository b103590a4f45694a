#pragma once

#include "engine/base/Ref.h"

enum class INFINITE_ARTIFACT_TYPE;

// One infinite artifact of one grade.
// TODO(growth): its grade, efficiency and largest level.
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
  int getCurLv() const { return _level; }
  void setCurLv(int level) { _level = level; }

 private:
  INFINITE_ARTIFACT_TYPE _type{};
  int _level = 0;
};
