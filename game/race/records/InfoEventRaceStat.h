#pragma once

#include <string>

#include "engine/base/Ref.h"

class Json;

// The kinds of stats, as the table names them.
namespace raceStat {

inline constexpr const char* speed = "SPEED";
inline constexpr const char* stamina = "STAMINA";
inline constexpr const char* power = "POWER";
inline constexpr const char* guts = "GUTS";
inline constexpr const char* wisdom = "WISDOM";
inline constexpr const char* condition = "CONDITION";
inline constexpr const char* ability = "ABILITY";

}  // namespace raceStat

// A row of the table of stats. All horses that were dealt it share it, so it never changes.
class InfoEventRaceStat : public Ref {
 public:
  static InfoEventRaceStat* create(const Json& row, int grade) { return make<InfoEventRaceStat>(row, grade); }
  bool init(const Json& row, int grade);

  int getIdx() const { return _idx; }
  const std::string& getTypeName() const { return _typeName; }
  // Its place among the rows of its kind; 1 is the worst.
  int getGrade() const { return _grade; }
  double getValue() const { return _value; }
  // The player sees it only after a video.
  bool isHidden() const { return _isHidden; }
  // The skill that an ability gives.
  const std::string& getTendency() const { return _tendency; }
  // What the player reads in place of the value.
  std::string getText() const;

 private:
  bool _isHidden = false;
  int _idx = 0;
  int _grade = 0;
  double _value = 0;
  std::string _typeName;
  std::string _tendency;
  std::string _textKey;
};
