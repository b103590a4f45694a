/*
 * Compares names written in the code's string literals with what the content provides: texts,
 * pictures, table columns, parameters and settings. usedIn collects the names from the source
 * files, isKnown allows for names the code completes at run time, and missing returns those that
 * nothing matches. Two further tests use the game's own tables to check that rewards granted on
 * the device alone are not items the server's wallet holds.
 */
#include <fnmatch.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "game/core/Json.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/shell/ads/UIRandomBox.h"
#include "server/base/Document.h"
#include "server/base/GameTables.h"
#include "server/base/Wallet.h"
#include "tests/support/GameTest.h"

namespace {

using Names = std::set<std::string>;

// A file that cannot be opened gives an empty text and no error.
std::string read(const std::filesystem::path& file) {
  std::stringstream content;
  content << std::ifstream(file).rdbuf();
  return content.str();
}

// What the code asks the content for by name must be there.
class ContentTest : public GameTest {
 protected:
  // The names that follow on the given beginnings, up to their closing quote.
  Names usedInCode(const std::vector<std::string>& beginnings) { return usedIn("game", beginnings); }
  Names usedIn(const std::string& folder, const std::vector<std::string>& beginnings) {
    Names names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(projectFolder() + folder)) {
      if (!entry.is_regular_file()) continue;
      const std::string code = read(entry.path());
      for (const std::string& beginning : beginnings) {
        for (size_t at = code.find(beginning); at != std::string::npos; at = code.find(beginning, at + 1)) {
          // The first quote at or after the match opens the name. A beginning such as "t_ starts
          // with that quote, so t_ stays part of the name; one that ends with the quote, such as
          // getParameterInteger(", is cut off.
          const size_t name = code.find('"', at) + 1;
          names.insert(code.substr(name, code.find('"', name) - name));
        }
      }
    }
    return names;
  }

  // A name may be made up in the code: "t_tip_%d", or "t_tip_" with something added.
  static bool isKnown(const std::string& name, const Names& known) {
    if (known.contains(name)) return true;
    std::string pattern;
    for (size_t i = 0; i < name.size(); ++i) {
      // Each placeholder becomes a star, and the index jumps to its closing d or s: t_ui_%02d_x
      // gives t_ui_*_x. Without such a letter the jump goes to the end and the loop stops.
      pattern += name[i] == '%' ? '*' : name[i];
      if (name[i] == '%') i = std::min(name.find_first_of("ds", i), name.size());
    }
    if (name.ends_with('_') || name.ends_with('/')) pattern += '*';
    return std::any_of(known.begin(), known.end(), [&](const std::string& other) {
      // With no flags a star also matches slashes, so a made-up picture path may reach into deeper
      // folders.
      return fnmatch(pattern.c_str(), other.c_str(), 0) == 0;
    });
  }

  static Names missing(const Names& used, const Names& known) {
    Names names;
    for (const std::string& name : used) {
      if (!isKnown(name, known)) names.insert(name);
    }
    return names;
  }
};

TEST_F(ContentTest, EveryTextInTheCodeIsWritten) {
  Names texts;
  for (const auto& file : std::filesystem::directory_iterator(projectFolder() + "content/texts")) {
    std::ifstream in(file.path());
    // The name ends at the first space; a line without one counts as a name as a whole.
    for (std::string line; std::getline(in, line);) texts.insert(line.substr(0, line.find(' ')));
  }
  EXPECT_THAT(missing(usedInCode({"\"t_"}), texts), testing::IsEmpty());
  // Tests the matching itself: t_ti ends without an underscore, so it gets no star and stays
  // missing, even if longer names begin with it.
  EXPECT_THAT(missing({"t_tip_%d", "t_tip_", "t_ui_language_%s", "t_ui_%02d_x", "t_ti"}, texts),
              testing::ElementsAre("t_ti", "t_ui_%02d_x"));
}

TEST_F(ContentTest, EveryPictureInTheCodeAndTablesIsDrawn) {
  const std::string package = projectFolder() + "build/package/";
  Names pictures;
  // Names are cut to start with Assets/, as the code writes them. The package has to be built
  // first, since the iterator throws on a missing folder.
  for (const auto& entry : std::filesystem::recursive_directory_iterator(package + "Assets"))
    pictures.insert(entry.path().string().substr(package.size()));
  const std::string downloads = package + "images/";
  for (const auto& entry : std::filesystem::recursive_directory_iterator(downloads))
    pictures.insert(entry.path().string().substr(downloads.size()));
  Names used = usedInCode({"\"Assets/"});
  // The desktop plays no films, so none ships; a screen shows what lies behind a missing one.
  std::erase_if(used, [](const std::string& path) { return path.ends_with(".mp4"); });
  EXPECT_THAT(missing(used, pictures), testing::IsEmpty());
  EXPECT_THAT(missing(usedIn("content/tables", {"\"Assets/"}), pictures), testing::IsEmpty());
}

// A column that is misspelt, in the table or in the code, would silently read as 0.
TEST_F(ContentTest, EveryColumnOfTheTablesIsRead) {
  // A bare quote matches closing quotes as well, so the code between two strings is collected too,
  // which merely lengthens the list.
  Names words = usedIn("game", {"\""});
  words.merge(usedIn("server", {"\""}));
  // The code makes some names up: "text_" with a language, "effect_%d".
  Names madeUp;
  for (const std::string& word : words) {
    // Short beginnings are left out, as one like t_ would become t_* and fit too many columns.
    if (word.size() > 3 && (word.ends_with('_') || word.find("_%") != std::string::npos)) madeUp.insert(word);
  }
  for (const auto& file : std::filesystem::directory_iterator(projectFolder() + "content/tables")) {
    Names columns;
    Document rows = Document::parse(read(file.path()));
    for (const Document& row : rows.list()) {
      for (const std::string& column : row.names()) columns.insert(column);
    }
    for (const std::string& column : columns) {
      // The roles are turned round: the made-up word is the pattern and the column the single
      // known name, so effect_%d fits effect_3.
      const auto fits = [&](const std::string& name) { return isKnown(name, {column}); };
      EXPECT_TRUE(words.contains(column) || std::any_of(madeUp.begin(), madeUp.end(), fits))
          << "Nobody reads \"" << column << "\" of " << file.path().filename();
    }
  }
}

// The server never hears of these rewards, so its next reply would take its own items away again.
TEST_F(ContentTest, WhatTheDeviceGrantsAloneIsItsOwn) {
  useGamePackage();
  GameTables tables;
  for (const Json row : tables.rows(E_TABLE::ACHIEVEMENTS_NORMAL)) {
    EXPECT_FALSE(Wallet::holds({row["reward_idx"].toInt(), row["type_params"].toInt()}))
        << "achievement " << row["idx"].toInt();
  }
  for (const Json row : tables.rows(E_TABLE::SPECIAL_MISSION)) {
    if (row["is_server"].toInt() != 0) continue;
    for (const InfoItems* item : ItemsManager::getInstance()->getConvertArray(row["reward"].toText())) {
      EXPECT_FALSE(Wallet::holds({item->getIdx(), item->getTypeParams()}))
          << "special mission " << row["idx"].toInt();
    }
  }
  constexpr int giftOfTheDevice = 1;
  for (const Json row : tables.rows(E_TABLE::TIMING_PACKAGE)) {
    if (row["package_type"].toInt() != giftOfTheDevice) continue;
    for (const InfoItems* item : ItemsManager::getInstance()->getConvertArray(row["reward"].toText())) {
      EXPECT_FALSE(Wallet::holds({item->getIdx(), item->getTypeParams()}))
          << "package " << row["idx"].toInt();
    }
  }
}

TEST_F(ContentTest, TheRandomBoxHoldsOnlyWhatTheDeviceKeeps) {
  useGamePackage();
  for (const bool adBox : {false, true}) {
    // Each roll from 1 to 100 is tried for both boxes, so a reward that a single roll reaches
    // cannot slip through, and a roll that reaches none shows as an empty reward.
    for (int roll = 1; roll <= 100; ++roll) {
      const Vector<InfoItems*> reward = UIRandomBox::rewardOf(E_PLACE::NORMAL, adBox, roll);
      EXPECT_FALSE(reward.empty()) << "roll " << roll;
      for (const InfoItems* item : reward)
        EXPECT_FALSE(Wallet::holds({item->getIdx(), item->getTypeParams()})) << "item " << item->getIdx();
    }
  }
}

TEST_F(ContentTest, EveryParameterAndSettingInTheCodeExists) {
  Names parameters;
  for (const Json row : Json::parse(read(projectFolder() + "content/tables/info_parameter.json")))
    parameters.insert(row["key"].toText());
  // Just names written as a literal right behind the bracket are found; one passed in a variable
  // is not checked here.
  const Names usedParameters =
      usedInCode({"getParameterInteger(\"", "getParameterDouble(\"", "getParameterString(\""});
  EXPECT_THAT(missing(usedParameters, parameters), testing::IsEmpty());

  const Json settings = Json::parse(read(projectFolder() + "content/settings.json"));
  for (const std::string& name : usedInCode({"Settings::text(\"", "TovGooglePlay::award(\""})) {
    if (name.find('%') != std::string::npos) continue;  // the code makes that name up
    EXPECT_TRUE(settings[name]) << name << " is missing in content/settings.json";
  }

  const Json remote = Json::parse(read(projectFolder() + "content/remote_config_data.txt"));
  for (const std::string& name :
       usedInCode({"GetRemoteValueInt(\"", "GetRemoteValueBool(\"", "GetRemoteValueString(\""}))
    EXPECT_TRUE(remote[name]) << name << " is missing in content/remote_config_data.txt";
}

}  // namespace
