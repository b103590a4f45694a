/*
 * Opens whole headless programs to check that a folder of saves has one owner at a time, and that
 * a folder that can't be made is named in the error.
 */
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
    // Both programs stay alive through the block, so the second meets a folder that is in use.
    // Leaving the block sets it free for the last open().
    DesktopProgram first(options), second(options);
    EXPECT_NO_THROW(first.open());
    EXPECT_ANY_THROW(second.open());
  }
  EXPECT_NO_THROW(DesktopProgram(options).open());
}

TEST_F(DesktopProgramTest, NamesTheFolderThatItCantSaveIn) {
  Files::write("file", "");
  StartOptions options;
  options.headless = true;
  // "file" is an ordinary file, so no folder can be created beneath it. The message must contain
  // the full path.
  options.saves = Files::writableFolder() + "file/saves";
  EXPECT_THAT([&options] { DesktopProgram(options).open(); },
              testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(options.saves)));
}

}  // namespace
