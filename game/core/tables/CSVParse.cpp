/*
 * Loads a text file into rows of fields and looks cells up by their numbers. openFile cuts the
 * text into lines, and split cuts each line at the separators that stand outside quotes. Row
 * numbers count only the lines that are not empty.
 */
#include "game/core/tables/CSVParse.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "game/core/TovUtils.h"

bool CSVParse::openFile(const std::string& path) {
  _rows.clear();
  _columnCount = 0;
  if (!Files::exists(path)) return false;
  std::vector<std::string> lines;
  StringSplit(Files::read(path), lines, '\n');
  for (const std::string& line : lines) {
    split(_rows.emplace_back(), line);
    _columnCount = std::max(_columnCount, static_cast<int>(_rows.back().size()));
  }
  return true;
}

void CSVParse::split(std::vector<std::string>& fields, std::string_view line) const {
  // There is one field from the start, so back() is valid and an empty line gives one empty field.
  // The line a,"b "",c" gives two fields: a and b ",c.
  fields.assign(1, "");
  bool quoted = false;
  for (size_t i = 0; i < line.size(); ++i) {
    // Fetched anew for each character, because emplace_back may move the fields.
    std::string& field = fields.back();
    const bool quote = line[i] == '"';
    // Must be tested before the closing quote, or the first of two quotes would end the field.
    if (quoted && quote && line.substr(i + 1).starts_with('"')) {
      field += line[++i];
    } else if (quoted && quote) {
      quoted = false;
    } else if (!quoted && line[i] == _separator) {
      fields.emplace_back();
    } else if (quote && field.empty()) {
      // Quotes open only while the field is empty; in 5" the quote is plain text.
      quoted = true;
    } else {
      field += line[i];
    }
  }
}

std::string CSVParse::getData(int row, int column) const {
  if (row < 0 || row >= static_cast<int>(_rows.size())) return "";
  const std::vector<std::string>& fields = _rows[row];
  return column < 0 || column >= static_cast<int>(fields.size()) ? "" : fields[column];
}

// A search for "" also finds a row that is too short for the column, as getData gives "" there.
int CSVParse::findColsData(int column, const std::string& text) const {
  for (int row = 0; row < static_cast<int>(_rows.size()); ++row) {
    if (getData(row, column) == text) return row;
  }
  return -1;
}

void CSVParse::StringSplit(std::string_view text, std::vector<std::string>& pieces, char character) {
  for (std::string& piece : TovUtils::split(text, character)) {
    if (!piece.empty()) pieces.push_back(std::move(piece));
  }
}
