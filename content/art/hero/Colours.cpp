/*
 * Maps the characters in the shapes' cells to inks: some come straight from the outfit, some are
 * mixed or shaded from its colours, and the rest are the same for all outfits.
 */
#include "hero/Colours.h"

namespace hero {

Palette Colours::palette() const {
  return {{'a', main},
          {'b', cloth},
          {'c', trim},
          {'g', gem},
          {'h', hair},
          {'d', brown},
          {'m', silver},
          {'w', white},
          {'l', main.mixed(navy, 0.6f)},
          {'0', 0x1C1230},
          {'1', 0xFFFFFF},
          {'2', skin.mixed(0xFF6070, 0.4f)},
          {'3', gem.shaded(-2)},
          {'4', skin.mixed(wine, 0.7f)},
          {'5', skin},
          {'6', skin.mixed(wine, 0.22f)},
          {'7', gem.mixed(0xFFFFE0, 0.5f)},
          {'8', hair.shaded(2)},
          {'9', coal}};
}

}  // namespace hero
