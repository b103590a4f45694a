#include "game/shell/platform/DesktopProgram.h"

#include "engine/files/Files.h"
#include "tests/support/GameTest.h"

namespace {

class DesktopProgramTest : public GameTest {};

TEST_F(DesktopProgramTest, SavesBelongToOneGameAtATime) {
  StartOptions options;
  options.headless = true;
  options.saves = Files::writableFolder() + "saves";
  {
    DesktopProgram first(options), second(options);
    EXPECT_TRUE(first.open());
    EXPECT_FALSE(second.open());
  }
  EXPECT_TRUE(DesktopProgram(options).open());
}

}  // namespace
