#pragma once

#include "base/Shape.h"

namespace hero {

// What tells one outfit or weapon from another of the same shapes. The shapes' letters are
//   a main   b cloth   c trim   g gem   h hair   d leather or wood   m steel   w white   l legs
// and their flat digits
//   0 black   1 glint   2 blush   3 iris   4 mouth   5 skin   6 its shade   7 glow   8 the hair's sheen   9
//   slit
struct Colours {
  Ink main;
  Ink cloth;
  Ink trim;
  Ink gem;
  Ink hair = 0x9A5630;
  Ink skin = 0xFFD2A6;

  Palette palette() const;
};

constexpr Ink steel = 0xB4C2DC, iron = 0x808AA6, silver = 0xD8E2F2, copper = 0xD47C48, gold = 0xF4BA38;
constexpr Ink white = 0xF0ECF0, bone = 0xE8DAB8, straw = 0xE6C470, wood = 0xB0743E, brown = 0x86522F;
constexpr Ink red = 0xE23A3E, wine = 0x9C2444, orange = 0xF6842A, yellow = 0xFFDE52, pink = 0xF882B2;
constexpr Ink green = 0x4CB04C, moss = 0x3C7A48, lime = 0xA4E444, teal = 0x2CB0A4, ice = 0x96E2F6;
constexpr Ink azure = 0x44A8F4, blue = 0x3C64D4, navy = 0x38407E, purple = 0x8446C8, violet = 0xC67CF8;
constexpr Ink ash = 0x8C8294, coal = 0x484060;

}  // namespace hero
