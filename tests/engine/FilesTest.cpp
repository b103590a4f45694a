/*
 * Reads, writes and removes files in a temporary folder that holds a package folder and a writable
 * one. Relative paths are looked up in the writable folder first and then in the package, while
 * changes go to the writable one. The folders are static settings, so each test sets them up and
 * clears them.
 */
#include "engine/files/Files.h"

#include <filesystem>

namespace {

class FilesTest : public testing::Test {
 protected:
  FilesTest() {
    std::string name = (std::filesystem::temp_directory_path() / "filestest.XXXXXX").string();
    // mkdtemp writes the final name into the string it is given, so it needs one that can be
    // changed.
    _folder = mkdtemp(name.data());
    Files::setFolders(_folder + "/package", _folder + "/writable");
    Files::makeFolder(Files::packageFolder() + "Tables");
  }
  ~FilesTest() override {
    Files::setFolders("", "");
    std::filesystem::remove_all(_folder);
  }
  static void ship(const std::string& path, const std::string& content) {
    EXPECT_TRUE(Files::write(Files::packageFolder() + path, content));
  }

  std::string _folder;
};

}  // namespace

TEST_F(FilesTest, WhatWasWrittenWinsOverWhatShipped) {
  ship("Tables/a+b=c 100%.json", "old");
  EXPECT_EQ(Files::read("Tables/a+b=c 100%.json"), "old");
  // Writing does not make folders, and "Tables" exists so far only in the package.
  EXPECT_FALSE(Files::write("Tables/a+b=c 100%.json", "new")) << "the folder is missing";

  EXPECT_TRUE(Files::makeFolder("Tables/deeper"));
  EXPECT_TRUE(Files::write("Tables/a+b=c 100%.json", "newer"));
  EXPECT_EQ(Files::read("Tables/a+b=c 100%.json"), "newer");
  EXPECT_EQ(Files::size("Tables/a+b=c 100%.json"), 5);
  EXPECT_EQ(Files::fullPath("Tables/a+b=c 100%.json"), Files::writableFolder() + "Tables/a+b=c 100%.json");

  // Removes the written copy alone, and the shipped file shows through again.
  Files::removeFolder("Tables");
  EXPECT_EQ(Files::read("Tables/a+b=c 100%.json"), "old");
}

TEST_F(FilesTest, AMissIsSilentAndOnlyTheRightKindIsRemoved) {
  EXPECT_EQ(Files::read("none"), "");
  EXPECT_EQ(Files::size("none"), -1);
  EXPECT_EQ(Files::fullPath(""), "");
  Files::removeFile("none");
  Files::removeFolder("none");

  Files::makeFolder("folder");
  // The length is given because the text starts with a zero byte, where a plain literal would end.
  Files::write("file", std::string("\0binary", 7));
  Files::removeFile("folder");
  Files::removeFolder("file");
  // An empty path must not stand for the whole writable folder.
  Files::removeFolder("");
  EXPECT_TRUE(Files::folderExists("folder"));
  EXPECT_FALSE(Files::exists("folder"));
  EXPECT_EQ(Files::read("file").size(), 7u);
}

TEST_F(FilesTest, NoRelativePathLeavesTheFolders) {
  std::filesystem::create_directory(_folder + "/secret");
  Files::write(_folder + "/secret/key", "x");
  EXPECT_FALSE(Files::exists("../secret/key"));
  // Goes down before it climbs out, so looking at the start of a path is not enough.
  EXPECT_FALSE(Files::write("a/../../secret/key", "y"));
  EXPECT_FALSE(Files::rename("../secret/key", "key"));
  Files::removeFolder("../secret");
  EXPECT_EQ(Files::read(_folder + "/secret/key"), "x");
  // Dots within a name are no way up.
  EXPECT_TRUE(Files::write("..dots..", "fine"));
}
