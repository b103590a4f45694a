/*
 * Walks the server's pages like a crawler, from the links in the settings and tables to whatever
 * the pages themselves link to. Each page must answer with status 200, begin with a heading and
 * have more than one paragraph.
 */
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "engine/platform/Paragraph.h"
#include "game/core/SafeFormat.h"
#include "game/core/Settings.h"
#include "server/Server.h"
#include "tests/support/GameTest.h"

namespace {

using PagesTest = GameTest;

TEST_F(PagesTest, NoLinkLeadsNowhere) {
  useGamePackage();
  Server server;
  // The code adds these to addresses from the settings.
  std::vector<std::string> links = {"/policy/rule",    "/policy/rule/en",       "/policy/user",
                                    "/policy/user/en", "/permission/user_hero", "/notice/en",
                                    "/join/friend"};
  for (const char* file : {"settings.json", "tables/info_parameter.json", "tables/info_game_list.json"}) {
    std::stringstream content;
    content << std::ifstream(projectFolder() + "content/" + file).rdbuf();
    const std::string text = content.str();
    EXPECT_EQ(text.find("://"), std::string::npos) << file << " names a host";
    // Takes quoted values that begin with a slash; the group leaves out the quotes.
    const std::regex link("\"(/[^\"]+)\"");
    for (std::sregex_iterator found(text.begin(), text.end(), link), end; found != end; ++found)
      links.push_back(SafeFormat::fill((*found)[1].str(), "en"));
  }

  // Purchases are posted to their path, which is no page.
  std::set<std::string> visited = {Settings::text("purchase_path")};
  while (!links.empty()) {
    const std::string link = links.back();
    links.pop_back();
    // Pages may link to each other in circles, so a link seen before is dropped; otherwise the
    // walk wouldn't end.
    if (!visited.insert(link).second) continue;
    const Answer answer = server.answer({"GET", link});
    const std::vector<Paragraph> page = Paragraph::readPage(answer.body);
    EXPECT_TRUE(answer.status == 200 && page.size() > 1 && page[0].isHeading) << link;
    for (const Paragraph& paragraph : page) {
      if (!paragraph.link.empty()) links.push_back(paragraph.link);
    }
  }
  EXPECT_TRUE(visited.contains("/help/start") && visited.contains("/join/friend"));
  // The encoded slashes must not act as folders: resolved that way, the path would lead to
  // /help/terms.
  EXPECT_EQ(server.answer({"GET", "/help/save%2F..%2Fterms"}).status, 404);
}

}  // namespace
