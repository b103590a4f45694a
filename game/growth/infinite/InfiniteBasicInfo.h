#pragma once

// One grade of the infinite artifacts as its table describes it.
class InfiniteBasicInfo {
 public:
  InfiniteBasicInfo(int grade, int demandPoint, int maxLevel, int demandCoin)
      : _grade(grade), _demandPoint(demandPoint), _maxLevel(maxLevel), _demandCoin(demandCoin) {}

  // Grades count from 1.
  int getGrade() const { return _grade; }
  // The points that buy one level; 0 when only keys do.
  int getDemandPoint() const { return _demandPoint; }
  // The highest level of each of the grade's five artifacts.
  int getMaxLv() const { return _maxLevel; }
  // The costume coins that buy the grade.
  int getDemandCoin() const { return _demandCoin; }

 private:
  int _grade;
  int _demandPoint;
  int _maxLevel;
  int _demandCoin;
};
