#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "game/core/SafeFormat.h"
#include "game/core/TovSingleton.h"
#include "game/core/tables/E_TABLE.h"

// Every text that the player sees, in the chosen language. A key without a text gives "".
class TextManager : public TovSingleton<TextManager> {
 public:
  bool survivesRestart() const override { return true; }

  // Read the texts anew, after a change of the language or of the tables.
  void readAll();
  void textInit();
  void dialogTextInit();
  void talkInit();
  // False until the title has read them.
  bool hasTexts() const { return !_texts.empty(); }

  std::string text(const std::string& key) const { return find(_texts, key); }
  // Fills "%d", "%s" and the like with the values.
  template <class... Values>
  std::string textFormat(const std::string& key, const Values&... values) const {
    return shorten(SafeFormat::fill(text(key), values...));
  }
  // The same for the lines of the story.
  std::string dialogText(const std::string& key) const { return find(_dialogTexts, key); }
  template <class... Values>
  std::string dialogTextFormat(const std::string& key, const Values&... values) const {
    return shorten(SafeFormat::fill(dialogText(key), values...));
  }

  // What the hero says, and a tip for the place and floor where the player is; chosen at random.
  std::string talk() const;
  std::string talkTip() const;

  bool isBadWord(const std::string& text);

  // One of "en", "zh_tw", "fr", "de", "es", "ru", "ko", "jp", "pt" and "tr"; English where the game has no
  // texts in the player's language.
  std::string getLang();
  // Takes effect on the texts when they are read anew.
  void setLang(const std::string& code);
  // A file that exists once for each language, such as "Assets/ui_intro/title_logo_normal_%s.png".
  std::string getLangFileName(const std::string& format);

 private:
  using Texts = std::unordered_map<std::string, std::string>;
  Texts load(E_TABLE table);
  static std::string find(const Texts& texts, const std::string& key);
  static std::string shorten(std::string text);
  void loadBadWords();

  std::string _lang;
  Texts _texts;
  Texts _dialogTexts;
  std::vector<std::string> _talkLines;
  std::vector<std::string> _badWords;
  bool _hasBadWords = false;
};
