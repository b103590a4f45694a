/*
 * Turns the stored marks into one text and back, by position: the first entry belongs to row 1.
 */
#include "game/story/SeenMarks.h"

#include "engine/store/Store.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/TableManager.h"

std::string SeenMarks::text() const {
  std::vector<std::string> marks;
  const auto rows = TableManager::getInstance()->getRows(table);
  const size_t count = rows ? rows->size() : 0;
  // Without rows the text stays empty.
  for (size_t number = 1; number <= count; ++number)
    marks.push_back(Store::boolean(SafeFormat::fill(key, static_cast<int>(number))) ? "1" : "0");
  return TovUtils::splitCreate(marks, ',');
}

void SeenMarks::set(const std::string& text) const {
  int number = 0;
  // Goes by the entries of the text and not by the table, so rows beyond its end keep their marks.
  for (const std::string& mark : TovUtils::split(text, ','))
    Store::setBoolean(SafeFormat::fill(key, ++number), TovUtils::toInt(mark) != 0);
}
