/*
 * Loads the language tables into maps and lists and answers lookups from them. readAll runs the
 * three loaders, each of which replaces what it loaded before, so it can run again after a change
 * of language. The lookups by key share find, so an unknown key is reported in one place. Tips are
 * picked from their table on each call, while bad words are read once, at the first check.
 */
#include "game/core/TextManager.h"

#include <algorithm>

#include "engine/base/Missing.h"
#include "engine/base/Random.h"
#include "game/core/UtilsString.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/player/UserInfo.h"

namespace {

std::string withLineBreaks(const std::string& text) {
  return UtilsString::replaceAll(text, "\\n", "\n");
}

// An empty list has to be caught first, as its range would run from 0 to -1.
std::string anyOf(const std::vector<std::string>& texts) {
  return texts.empty() ? "" : texts[Random::between(0, static_cast<int>(texts.size()) - 1)];
}

bool isTipFor(const Json& row, E_PLACE place, int floor) {
  const std::string area = row["type_area"].toText();
  // A tip needs the area that matches the place; a place other than NORMAL and DEVIL gets no tip
  // at all.
  if (place == E_PLACE::NORMAL ? area != "NORMAL" : place != E_PLACE::DEVIL || area != "DEVIL") return false;
  const std::string condition = row["type_condition"].toText();
  if (condition != "FLOOR") return condition == "NONE";
  // The cell holds JSON of its own. With min 10 and max 20, floors 10 and 20 both still match.
  const Json floors = Json::parse(row["params"].toText());
  return floors && floors["min"].toInt() <= floor && floor <= floors["max"].toInt();
}

}  // namespace

void TextManager::readAll() {
  textInit();
  dialogTextInit();
  talkInit();
}

void TextManager::textInit() {
  _texts = load(E_TABLE::LANGUAGE_TEXT);
  // The replacements below live in the loaded map, so each textInit has to put them back, and a
  // change of _isGuest shows only after the next one.
  if (!TovHttpNew::_isGuest) return;
  // What fails a guest is his friend's game, and trying again may never help.
  _texts["t_ui_error_2"] = text("t_ui_error_no_host");
  _texts["t_ui_error_30"] = text("t_ui_error_30_guest");
  _texts["t_ui_draw_msg_3"] = text("t_ui_error_30_guest");
}

void TextManager::dialogTextInit() {
  _dialogTexts = load(E_TABLE::LANGUAGE_DIALOG);
}

TextManager::Texts TextManager::load(E_TABLE table) {
  Texts texts;
  const std::string column = "text_" + getLang();
  const auto rows = TableManager::getInstance()->getRows(table, true);
  if (!rows) return texts;
  for (const Json& row : *rows) {
    std::string text = row[column].toText();
    if (text.empty()) text = row["text_en"].toText();
    // When a key occurs twice, the later row wins.
    texts[row["key"].toText()] = withLineBreaks(text);
  }
  return texts;
}

std::string TextManager::find(const Texts& texts, const std::string& key) {
  const auto found = texts.find(key);
  // An empty key is no mistake: talkTip comes here with one when no tip fits. Only a key that the
  // map lacks is reported.
  if (key.empty()) return "";
  if (found != texts.end()) return found->second;
  Missing::report("text", key);
  return "";
}

std::string TextManager::shorten(std::string text) {
  constexpr size_t longest = 102399;
  if (text.size() > longest) text.resize(longest);
  return text;
}

void TextManager::talkInit() {
  // The lines are appended below, so those of the former language would stay without this.
  _talkLines.clear();
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::LANGUAGE_TALK, true);
  if (!rows) return;
  for (const Json& row : *rows) {
    if (row["lang"].toText() == getLang()) _talkLines.push_back(withLineBreaks(row["text"].toText()));
  }
}

std::string TextManager::talk() const {
  return anyOf(_talkLines);
}

std::string TextManager::talkTip() const {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::LANGUAGE_TALK_TIP, true);
  if (!rows) return "";
  const E_PLACE place = UserInfo::getInstance()->getCurrentPlace();
  const int floor = UserInfo::getInstance()->getFloor(place);
  std::vector<std::string> keys;
  for (const Json& row : *rows) {
    if (isTipFor(row, place, floor)) keys.push_back(row["text_key"].toText());
  }
  return text(anyOf(keys));
}

bool TextManager::isBadWord(const std::string& text) {
  if (!_hasBadWords) loadBadWords();
  // Finds a word inside longer ones too: a listed "bar" is found in "barrel".
  return std::any_of(_badWords.begin(), _badWords.end(),
                     [&](const std::string& word) { return text.find(word) != std::string::npos; });
}

void TextManager::loadBadWords() {
  // Set even when the table gives no rows, so that isBadWord doesn't ask for it at every call.
  _hasBadWords = true;
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::LANGUAGE_BADWORD, true);
  if (!rows) return;
  for (const Json& row : *rows) {
    // An empty word would stand in every text.
    const std::string word = row["text"].toText();
    if (!word.empty()) _badWords.push_back(word);
  }
}
