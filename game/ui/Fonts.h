#pragma once

// The font files of the game.
namespace fonts {

// Nearly every text.
inline constexpr const char* normal = "Fonts/NotoSansCJKjp-Medium_small.otf";

}  // namespace fonts
