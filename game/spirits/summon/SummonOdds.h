#pragma once

// What the popup of the odds and the server agree on beyond their table.
namespace spirits {

// Spirit stones stand in the table in the place of this grade.
inline constexpr int gradeOfStones = 0;
// The percent of a grade's summons that go to its first, second, third and fourth spirit.
inline constexpr int sharesInGrade[] = {40, 30, 20, 10};

}  // namespace spirits
