#pragma once

// The font files of the game.
namespace fonts {

// The font of nearly every text.
inline constexpr const char* normal = "Fonts/NotoSansCJKjp-Medium_small.otf";
// Clocks and counters, in large pixels; Latin letters only.
inline constexpr const char* pixel = "Fonts/visitor1.ttf";
// Bold capitals and digits with a dark edge, for amounts; without mark-up.
inline constexpr const char* number = "Fonts/font_visitor.fnt";

}  // namespace fonts
