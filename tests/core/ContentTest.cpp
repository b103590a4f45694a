#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "game/core/Json.h"
#include "tests/support/GameTest.h"

namespace {

using Names = std::set<std::string>;

std::string read(const std::filesystem::path& file) {
  std::stringstream content;
  content << std::ifstream(file).rdbuf();
  return content.str();
}

// What the code asks the content for by name must be there.
class ContentTest : public GameTest {
 protected:
  // The names that stand in the first group of the expression anywhere in the game's code.
  Names usedInCode(const std::string& expression) {
    Names names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(projectFolder() + "game")) {
      if (!entry.is_regular_file()) continue;
      const std::string code = read(entry.path());
      const std::regex pattern(expression);
      for (std::sregex_iterator found(code.begin(), code.end(), pattern), end; found != end; ++found)
        names.insert((*found)[1]);
    }
    return names;
  }

  // A name may be made up in the code: "t_tip_%d", or "t_tip_" with something added.
  static bool isKnown(const std::string& name, const Names& known) {
    if (known.contains(name)) return true;
    const std::string made = std::regex_replace(name, std::regex("%[0-9]*[ds]|_$"), "_?\\w+");
    return made != name &&
           std::any_of(known.begin(), known.end(), [pattern = std::regex(made)](const auto& other) {
             return std::regex_match(other, pattern);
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
    for (std::string line; std::getline(in, line);) texts.insert(line.substr(0, line.find(' ')));
  }
  EXPECT_THAT(missing(usedInCode(R"re("(t_[\w%]+)")re"), texts), testing::IsEmpty());
  EXPECT_THAT(missing({"t_tip_%d", "t_tip_", "t_ui_language_%s"}, texts), testing::IsEmpty());
  EXPECT_EQ(missing({"t_tips_%d", "t_ti", "t_unknown"}, texts).size(), 3u);
}

TEST_F(ContentTest, EveryParameterAndSettingInTheCodeExists) {
  Names parameters;
  for (const Json row : Json::parse(read(projectFolder() + "content/tables/info_parameter.json")))
    parameters.insert(row["key"].toText());
  EXPECT_THAT(missing(usedInCode(R"re(getParameter\w+\("(\w+)"\))re"), parameters), testing::IsEmpty());

  const Json settings = Json::parse(read(projectFolder() + "content/settings.json"));
  for (const std::string& name : usedInCode(R"re(Settings::\w+\("(\w+)"\))re"))
    EXPECT_TRUE(settings[name]) << name << " is missing in content/settings.json";
}

}  // namespace
