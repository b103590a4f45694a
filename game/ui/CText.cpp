/*
 * A text widget that draws with a system font, a font file or a bitmap font, and colours marked
 * runs of letters. setFontName picks the font kind, and the other methods branch on it. For a font
 * file, setString sends the text through getStringColor, which strips the mark-up and fills _runs,
 * and then through setStringColor, which shows the plain text and colours letters by those runs.
 * Methods that change how the label is laid out end with takeLabelSize, and new ones should do the
 * same.
 */
#include "game/ui/CText.h"

#include "engine/base/Text.h"
#include "engine/files/Files.h"

namespace {

// Points at which the bitmap fonts are drawn.
constexpr float bitmapSize = 28;

constexpr std::pair<const char*, const char*> colorNames[] = {
    {"red", "FF0000"},        {"blue", "0000FF"},      {"black", "000000"}, {"white", "FFFFFF"},
    {"green", "00FF00"},      {"yellow", "FFCB00"},    {"gray", "B3B0AD"},  {"lightbrown", "854F04"},
    {"lightgreen", "0F913A"}, {"lightblue", "006AEC"},
};

// What is no hexadecimal number reads as 0.
uint8_t readByte(const std::string& digits, size_t position) {
  // A colour with too few digits lacks its last parts: "FF" gives 255, 0, 0. The test also keeps
  // substr from throwing on a position past the end.
  if (position >= digits.size()) return 0;
  return static_cast<uint8_t>(std::strtol(digits.substr(position, 2).c_str(), nullptr, 16));
}

// A known name is replaced by its digits: "yellow" becomes "FFCB00", which is 255, 203, 0. Any
// other text is read as digits itself, and case counts: "Red" matches no name and gives 0, 13, 0.
Rgb readColor(std::string color) {
  for (const auto& [name, digits] : colorNames) {
    if (color == name) color = digits;
  }
  return {readByte(color, 0), readByte(color, 2), readByte(color, 4)};
}

}  // namespace

CText* CText::createWithTTF(const std::string& text, const std::string& fontFile, float size) {
  return makeWith<CText>([&](CText* label) { return label->initWithTTF(text, fontFile, size); });
}

CText* CText::createWithBMFont(const std::string& text, const std::string& fontFile, float size) {
  return makeWith<CText>([&](CText* label) { return label->initWithBMFont(text, fontFile, size); });
}

bool CText::initWithTTF(const std::string& text, const std::string& fontFile, float size) {
  if (!TextView::init(text, fontFile, size)) return false;
  setName("CText");
  return true;
}

bool CText::initWithBMFont(const std::string& text, const std::string& fontFile, float size) {
  if (!initWithTTF(text, fontFile, 0)) return false;
  // The size is made by scaling the whole node: 42 gives 42 / 28 = 1.5. A later setScale therefore
  // replaces the size.
  setScale(size / bitmapSize);
  return true;
}

// --- Font ---------------------------------------------------------------------------------------

void CText::setFontName(const std::string& name) {
  // Tested before the file check, because a .fnt can exist as a file too and would then be loaded
  // as a font file.
  if (name.find(".fnt") != std::string::npos) {
    _fontKind = FontKind::BITMAP;
    _label->setBitmapFont(name);
  } else if (Files::exists(name)) {
    _fontKind = FontKind::TTF;
    _label->setFontFile(name, _fontSize);
  } else {
    _fontKind = FontKind::SYSTEM;
    _label->setSystemFont(name, _fontSize);
  }
  _fontName = name;
  takeLabelSize();
}

void CText::setFontSize(float size) {
  if (_fontKind != FontKind::BITMAP) return TextView::setFontSize(size);
  // The size asked for is not used here; the scale from initWithBMFont stays in force.
  _fontSize = 0;
  takeLabelSize();
}

void CText::enableBold() {
  if (_fontKind != FontKind::TTF) return;
  _label->setBold(true);
  takeLabelSize();
}

void CText::enableWrap(bool on) {
  if (_fontKind != FontKind::TTF) return;
  _label->setWraps(on);
  takeLabelSize();
}

void CText::setTextOverflow(Overflow overflow) {
  _label->setOverflow(overflow);
  takeLabelSize();
}

void CText::setLineSpacing(float points) {
  _label->setLineSpacing(points);
  takeLabelSize();
}

// --- Text ---------------------------------------------------------------------------------------

void CText::setString(const std::string& text) {
  // The mark-up goes first, because the label holds plain text and the comparison below must be
  // between like and like.
  const std::string plain = _fontKind == FontKind::TTF ? getStringColor(text) : text;
  if (plain != _label->text()) setStringColor(plain);
  _runs.clear();
}

// "Gold {#yellow:1,200} gained" returns "Gold 1,200 gained" and leaves one run, from 5 up to 10,
// in "yellow". Runs of an earlier text are dropped first.
std::string CText::getStringColor(const std::string& text) {
  _runs.clear();
  std::string plain;
  size_t position = 0;
  while (true) {
    const size_t start = text.find("{#", position);
    // A search that starts at npos finds nothing, so one failed step makes the later ones fail
    // too. The first "}" after the colon ends the run, so a run's text cannot contain one.
    const size_t colon = text.find(':', start);
    const size_t end = text.find('}', colon);
    // An unfinished run is shown as it is written.
    if (start == std::string::npos || colon == std::string::npos || end == std::string::npos) break;
    plain += text.substr(position, start - position);
    Run run;
    run.color = text.substr(start + 2, colon - start - 2);
    // Counted in the plain text and in characters, since setStringColor addresses letters by their
    // index.
    run.start = static_cast<int>(text::characterCount(plain));
    plain += text.substr(colon + 1, end - colon - 1);
    run.end = static_cast<int>(text::characterCount(plain));
    _runs.push_back(run);
    position = end + 1;
  }
  return plain + text.substr(position);
}

void CText::setStringColor(const std::string& plain) {
  _label->setText(plain);
  _label->resetLetters();
  for (const Run& run : _runs) {
    const Rgb color = readColor(run.color);
    for (int i = run.start; i < run.end; ++i) {
      // A position for which the label has no letter is skipped.
      if (Letter* letter = _label->letter(i)) letter->setColor(color);
    }
  }
  takeLabelSize();
}
