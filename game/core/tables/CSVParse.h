#pragma once

#include <string>
#include <string_view>
#include <vector>

// Reads a file of rows whose fields stand between separators.
class CSVParse {
 public:
  explicit CSVParse(char separator = ',') : _separator(separator) {}

  // False when there is no such file. Empty lines are skipped.
  bool openFile(const std::string& path);
  // A field in double quotes may hold separators, and quotes written twice.
  void split(std::vector<std::string>& fields, std::string_view line) const;

  // The text of a cell; "" outside the table.
  std::string getData(int row, int column) const;
  // The first row with this text in the column, or -1.
  int findColsData(int column, const std::string& text) const;
  // The most fields that a row has.
  int columnCount() const { return _columnCount; }

  // The pieces between runs of the character; none is empty.
  static void StringSplit(std::string_view text, std::vector<std::string>& pieces, char character);

 private:
  char _separator;
  int _columnCount = 0;
  std::vector<std::vector<std::string>> _rows;
};
