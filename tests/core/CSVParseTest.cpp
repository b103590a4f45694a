/*
 * Checks how quoted fields are split, how rows and cells of an opened table are found, and how
 * StringSplit treats repeated separators.
 */
#include "game/core/tables/CSVParse.h"

#include <gmock/gmock.h>

#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;

TEST(CSVParse, FieldsMayBeQuoted) {
  const std::pair<std::string, std::vector<std::string>> cases[] = {
      {"a,,b", {"a", "", "b"}},
      {"a,", {"a", ""}},
      {R"(1,"big, red",x)", {"1", "big, red", "x"}},
      {R"("say ""hi""",5" wide)", {"say \"hi\"", "5\" wide"}},
      {R"("never closed, really)", {"never closed, really"}},
  };
  for (const auto& [line, expected] : cases) {
    std::vector<std::string> fields;
    CSVParse().split(fields, line);
    EXPECT_EQ(fields, expected) << line;
  }
}

using CSVParseFile = EngineTest;

TEST_F(CSVParseFile, FindsFields) {
  // The empty line does not count: sword is in row 1 and axe in row 2. The longest row sets the
  // three columns, though the heading has two.
  addFile("table.csv", "id;name\n\n1;sword\n2;axe;heavy\n");
  CSVParse table(';');
  ASSERT_TRUE(table.openFile("table.csv"));
  EXPECT_EQ(table.columnCount(), 3);
  EXPECT_EQ(table.findColsData(1, "axe"), 2);
  EXPECT_EQ(table.findColsData(0, "axe"), -1);
  EXPECT_EQ(table.getData(2, 2), "heavy");
  EXPECT_EQ(table.getData(1, 2), "");
  EXPECT_EQ(table.getData(-1, 0), "");
  EXPECT_EQ(table.getData(3, 0), "");
  EXPECT_FALSE(table.openFile("missing.csv"));
  // The failed opening has emptied the table; this cell held id before.
  EXPECT_EQ(table.getData(0, 0), "");
}

TEST(CSVParse, StringSplitLeavesOutEmptyPieces) {
  std::vector<std::string> pieces;
  CSVParse::StringSplit("  a  b ", pieces, ' ');
  EXPECT_THAT(pieces, ElementsAre("a", "b"));
}

}  // namespace
