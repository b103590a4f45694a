#pragma once

#include <string>

// What an infinite artifact raises; CROSS raises the attack once more.
enum class INFINITE_ARTIFACT_TYPE { ATTACK = 1, CRITICAL, QUEST, KILL, CROSS };

namespace infinite {

// Every grade has one artifact of each type.
inline constexpr INFINITE_ARTIFACT_TYPE types[] = {
    INFINITE_ARTIFACT_TYPE::ATTACK, INFINITE_ARTIFACT_TYPE::CRITICAL, INFINITE_ARTIFACT_TYPE::QUEST,
    INFINITE_ARTIFACT_TYPE::KILL, INFINITE_ARTIFACT_TYPE::CROSS};

// The name and the picture of a type are the same in all grades.
inline std::string nameKey(INFINITE_ARTIFACT_TYPE type) {
  return "t_arti_d1_unlimit_title_" + std::to_string(static_cast<int>(type));
}
inline std::string iconPath(INFINITE_ARTIFACT_TYPE type) {
  constexpr int beforeFirst = 103;
  return "Assets/icon_artifact/artifact_" + std::to_string(beforeFirst + static_cast<int>(type)) + ".png";
}

}  // namespace infinite
