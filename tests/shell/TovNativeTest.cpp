#include "game/shell/TovNative.h"

#include "tests/support/GameTest.h"

namespace {

class TovNativeTest : public GameTest {};

TEST_F(TovNativeTest, VersionsAreComparedNumberByNumber) {
  EXPECT_EQ(TovNative::GetGameVersion(), "0");
  struct Case {
    const char* game;
    const char* version;
    bool mayBeUsed;
  };
  const Case cases[] = {{"1.2.10", "1.2.3", true}, {"1.2.2", "1.2.3", false},   {"1.9", "1.10", false},
                        {"1.2.3", "1.2.3", true},  {"1.2.3", "", true},         {"2.0", "1.9.9", true},
                        {"1.2.3", "1.2", true},    {"1.2.3", "1.2.3.1", false}, {"0", "1", false}};
  for (const auto& [game, version, mayBeUsed] : cases) {
    java.answers["GetGameVersion"] = game;
    EXPECT_EQ(TovNative::IsLessThanCurrVersion(version), mayBeUsed) << version << " in " << game;
  }
}

}  // namespace
