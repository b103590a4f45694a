/*
 * Feeds argument lists to StartOptions::read() and checks the fields that come back. A bad list
 * doesn't throw: it is reported as text in mistake, which stays empty when all went well.
 */
#include "game/shell/platform/StartOptions.h"

#include <gmock/gmock.h>

namespace {

TEST(StartOptionsTest, AreReadInAnyOrder) {
  // A value may follow its option as the next argument or after an equals sign. The slash at the
  // end of the server is dropped, so paths can be appended to it.
  const StartOptions options = StartOptions::read({"--picture", "last.png", "--server=http://localhost:80/",
                                                   "--headless", "--saves", "my saves", "--frames", "30"});
  EXPECT_EQ(options.mistake, "");
  EXPECT_TRUE(options.headless);
  EXPECT_EQ(options.frames, 30);
  EXPECT_EQ(options.picture, "last.png");
  EXPECT_EQ(options.saves, "my saves");
  EXPECT_EQ(options.server, "http://localhost:80");
  EXPECT_TRUE(StartOptions::read({"--help"}).wantsHelp);
}

TEST(StartOptionsTest, AFriendsLinkLeadsToHisServer) {
  // One link fills two fields: what precedes /join/ becomes the server, what follows it the
  // invitation.
  const StartOptions options = StartOptions::read({"--invitation", "http://127.0.0.1:4711/join/a1b2"});
  EXPECT_EQ(options.mistake, "");
  EXPECT_EQ(options.server, "http://127.0.0.1:4711");
  EXPECT_EQ(options.invitation, "a1b2");
}

TEST(StartOptionsTest, SavesLieInTheUsersDataFolder) {
  const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
  // Cleared first so that the caller's own environment can't decide the HOME case, and again at
  // the end because the variable would outlive this test in the process.
  unsetenv("XDG_DATA_HOME");
  EXPECT_EQ(StartOptions::read({}).saves, home + "/.local/share/endless-floors");
  setenv("XDG_DATA_HOME", "/data", 1);
  EXPECT_EQ(StartOptions::read({}).saves, "/data/endless-floors");
  unsetenv("XDG_DATA_HOME");
}

TEST(StartOptionsTest, MistakesAreNamed) {
  // The second half need only occur within the message. 99999999999 is made of digits but doesn't
  // fit a 32-bit int, so it is refused like a word.
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"--fullscreen"}, "no option --fullscreen"},
      {{"last.png"}, "no option last.png"},
      {{"--headless", "--frames"}, "--frames needs N"},
      {{"--headless", "--frames", "ten"}, "--frames needs N, not ten"},
      {{"--headless", "--frames", "-1"}, "--frames needs N, not -1"},
      {{"--headless", "--frames", "99999999999"}, "--frames needs N"},
      {{"--headless=yes"}, "--headless takes no value"},
      {{"--saves="}, "--saves needs FOLDER"},
      {{"--server", "localhost"}, "--server needs URL, not localhost"},
      {{"--invitation", "http://127.0.0.1:4711/"}, "--invitation needs LINK"},
      {{"--invitation", "http://127.0.0.1:4711/join/a&b=c"}, "--invitation needs LINK"},
      {{"--to-fight"}, "go with --headless"},
      {{"--frames", "5"}, "go with --headless"}};
  for (const auto& [arguments, mistake] : cases)
    EXPECT_THAT(StartOptions::read(arguments).mistake, testing::HasSubstr(mistake));
}

}  // namespace
