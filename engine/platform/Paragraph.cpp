/*
 * Turns HTML into a flat list of paragraphs in a single pass, without building a tree. Text
 * gathers in one open paragraph until a block, link or line break tag closes it; other tags are
 * dropped and the text around them runs on.
 */
#include "engine/platform/Paragraph.h"

#include <algorithm>
#include <cctype>
#include <utility>

namespace {

// Runs of white space become one blank, and entities their characters.
std::string plain(std::string_view written) {
  static constexpr std::pair<std::string_view, char> entities[] = {
      {"&amp;", '&'}, {"&lt;", '<'}, {"&gt;", '>'}, {"&quot;", '"'}, {"&#39;", '\''}, {"&nbsp;", ' '}};
  std::string text;
  while (!written.empty()) {
    char character = std::isspace(static_cast<unsigned char>(written[0])) ? ' ' : written[0];
    size_t length = 1;
    for (const auto& [entity, meaning] : entities) {
      // Decoded characters are not looked at again, so "&amp;lt;" becomes "&lt;" and not "<".
      if (!written.starts_with(entity)) continue;
      character = meaning;
      length = entity.size();
    }
    written.remove_prefix(length);
    // Drops blanks at the start and after another blank, also those from "&nbsp;".
    if (character != ' ' || (!text.empty() && text.back() != ' ')) text += character;
  }
  if (text.ends_with(' ')) text.pop_back();
  return text;
}

// Takes what stands before the mark off the text, and the mark too; all of it when there is none.
std::string_view takeUpTo(std::string_view& text, std::string_view mark) {
  const std::string_view taken = text.substr(0, text.find(mark));
  // Without the mark the sum would run past the end, so it is capped at what is left.
  text.remove_prefix(std::min(text.size(), taken.size() + mark.size()));
  return taken;
}

bool isAnyOf(std::string_view name, std::initializer_list<std::string_view> names) {
  return std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace

std::vector<Paragraph> Paragraph::readPage(std::string_view html) {
  std::vector<Paragraph> page;
  Paragraph open;
  const auto close = [&] {
    open.text = plain(open.text);
    // A paragraph without text is dropped, its link included.
    if (!open.text.empty()) page.push_back(open);
    open = {};
  };

  while (!html.empty()) {
    open.text += takeUpTo(html, "<");
    std::string_view tag = takeUpTo(html, ">");
    const bool isEnd = tag.starts_with('/');
    if (isEnd) tag.remove_prefix(1);
    const std::string name(tag.substr(0, tag.find_first_of(" /\n")));

    // What these elements hold is no page text. If the end tag is missing, the rest of the page is
    // skipped.
    if (isAnyOf(name, {"head", "style", "script"}) && !isEnd) takeUpTo(html, "</" + name + ">");
    if (!isAnyOf(name, {"h1", "h2", "h3", "p", "li", "a", "br", "div"})) continue;
    close();
    // Text after an end tag starts a plain paragraph, neither heading nor link.
    if (isEnd) continue;
    open.isHeading = name[0] == 'h';
    if (name == "li") open.text = "• ";
    if (name == "a") {
      // Without an href this uses up the whole tag, and the link stays empty.
      takeUpTo(tag, "href=\"");
      open.link = plain(takeUpTo(tag, "\""));
    }
  }
  close();
  return page;
}
