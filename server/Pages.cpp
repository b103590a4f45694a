#include "engine/files/Files.h"
#include "server/base/Call.h"

// The web pages that the game opens or shows. Each is a file in content/Pages, behind the common
// head.html. All are in English, whichever language is asked for.
namespace {

Answer page(const std::string& name) {
  const std::string file = "Pages/" + name + ".html";
  if (!Files::exists(file)) return {404, ""};
  return {200, Files::read("Pages/head.html") + Files::read(file), "text/html; charset=utf-8"};
}

Answer help(Call& call) {
  const std::string& topic = call.values.at(0);
  if (topic.find_first_not_of("abcdefghijklmnopqrstuvwxyz") != std::string::npos) return {404, ""};
  return page("help_" + topic);
}

Answer terms(Call&) {
  return page("terms");
}

Answer privacy(Call&) {
  return page("privacy");
}

const Paths paths = {{"GET /notice/%s", [](Call&) { return page("notice"); }},
                     {"GET /policy/rule", terms},
                     {"GET /policy/rule/en", terms},
                     {"GET /policy/user", privacy},
                     {"GET /policy/user/en", privacy},
                     {"GET /permission/user_hero", [](Call&) { return page("permissions"); }},
                     {"GET /help/%s", help},
                     // What a friend sees who opens his invitation in a browser.
                     {"GET /join/%s", [](Call&) { return page("invitation"); }}};

}  // namespace
