#pragma once

#include <string>
#include <string_view>
#include <vector>

// A piece of a web page's text.
struct Paragraph {
  // Reads the headings, paragraphs, list items and links of a page's HTML; all else is left out. A link
  // becomes a paragraph of its own.
  static std::vector<Paragraph> readPage(std::string_view html);

  bool operator==(const Paragraph&) const = default;

  std::string text;
  bool isHeading = false;
  // Where it leads, as the page writes it; "" for plain text.
  std::string link = "";
};
