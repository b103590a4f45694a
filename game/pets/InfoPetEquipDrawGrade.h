#pragma once

#include "engine/base/Ref.h"

// How lucky the opening of one box was.
class InfoPetEquipDrawGrade : public Ref {
 public:
  static InfoPetEquipDrawGrade* create() { return make<InfoPetEquipDrawGrade>(); }
  bool init() { return true; }

  // The number that the server gave the roll.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The grades 1 to 5 mean that the box held 1, 1.5, 2, 5 or 10 times as much.
  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }

 private:
  int _idx = 0;
  int _grade = 0;
};
