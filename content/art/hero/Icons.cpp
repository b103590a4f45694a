/*
 * Paints icons for costume parts, jewels, skins and weapons. The first word of an order chooses
 * the drawing function and its first number chooses the item. The drawing functions work on sheets
 * of the hero's size or larger, and the result is then usually cropped and scaled to the order's
 * square. Heads and weapons share one standing pose, while the other pieces are laid out around
 * the middle of the sheet.
 */
#include <set>

#include "base/Painter.h"
#include "hero/Figure.h"

namespace hero {
namespace {

// Built before main runs. Pose::of reads only constexpr tables, so the order in which files are
// initialised does not matter.
const Pose standing = Pose::of("walk", 1);

Pixmap portrait(const Outfit& outfit) {
  return drawHead(outfit, standing);
}

// Seen from behind: a cape or a wing is mirrored to make a whole one or a pair. Other things are enlarged.
Pixmap spreadCape(const Outfit& outfit) {
  static const std::set<std::string> lopsided = {"scarf", "pack", "quiver", "tail", "dragon_tail"};
  constexpr int halfWidth = 10;
  Shape cape = pinned(outfit.cape, middle - Point{halfWidth, 0});
  // These would look wrong as a mirrored pair. The doubled sheet is 116 cells wide, which the
  // later fitting crops to what is painted.
  if (lopsided.contains(outfit.cape)) return finished(doubled(cape), outfit.colours.palette());
  for (int y = 0; y < side; ++y) {
    // Columns 0 to 28 overwrite columns 57 to 29, so whatever the shape had in the right half is
    // lost. The clasp must follow, or its right half would be replaced too.
    for (int x = 0; x < middle.x; ++x) cape.set(side - 1 - x, y, cape.at(x, y));
  }
  pin(cape, "hero_clasp", middle);
  return finished(cape, outfit.colours.palette());
}

Pixmap openGlove(const Outfit& outfit) {
  // Both words go through pinned, which puts "hero_" before each, and the glove's shape is laid
  // over the fingers.
  return finished(pinned(std::string("icon_fingers icon_") + outfit.hand, middle), outfit.colours.palette());
}

Pixmap pairOfBoots(const Outfit& outfit) {
  const Pixmap one = finished(pinned(std::string("icon_") + outfit.foot, middle), outfit.colours.palette());
  Pixmap pair(side, side);
  // The rear boot is stamped first, 5 to the right and 3 up, so that the front one overlaps it.
  pair.stamp(one, 5, -3);
  pair.stamp(one, 0, 0);
  return pair;
}

// Their names are in texts/costumes.txt: eight kinds in each rank, and the three honors from 1001.
Pixmap jewel(int number) {
  static const std::vector<std::string> kinds = wordsOf("ring beads ball charm watch hand medal rosette");
  static const std::vector<Colours> ranks = {{silver, blue, iron, azure},
                                             {gold, red, copper, red},
                                             {white, teal, gold, green},
                                             {purple, wine, gold, pink},
                                             {yellow, purple, orange, violet}};
  static const std::vector<Colours> honors = {
      {copper, green, red, orange}, {silver, green, blue, azure}, {gold, green, red, red}};
  constexpr int firstHonor = 1001, firstSparklingRank = 2;
  const bool isHonor = number >= firstHonor;
  // Numbers 1 to 8 are rank 0, 9 to 16 rank 1, and so on: 18 gives rank 2 and kind 1, the white
  // beads. Number 1002 takes the second honor. The at() below throws for numbers past the last
  // rank or honor, such as 41 or 1004.
  const size_t rank = isHonor ? number - firstHonor : (number - 1) / kinds.size();
  const Colours& colours = (isHonor ? honors : ranks).at(rank);
  Shape shape = emptySheet();
  // This calls pin directly because pinned would put "hero_" before the name.
  pin(shape, "jewel_" + (isHonor ? "honor" : kinds[(number - 1) % kinds.size()]), middle);
  Pixmap picture = finished(shape, colours.palette());
  if (!isHonor && rank >= firstSparklingRank) {
    drawSparkle(picture, middle + Point{8, -15}, 2, colours.gem.shaded(2));
    drawSparkle(picture, middle + Point{-8, -2}, 2, colours.gem.shaded(2));
  }
  return picture;
}

// Both painters below look words up here, and at() throws for an unknown one. Words that need
// another kind of argument must be handled before the lookup.
const std::map<std::string, Pixmap (*)(const Outfit&)> parts = {{"head", portrait},
                                                                {"body", drawShirt},
                                                                {"cape", spreadCape},
                                                                {"hand", openGlove},
                                                                {"foot", pairOfBoots}};

// "paint hero_icon head": a part of a costume, a jewel, a skin or a weapon.
Pixmap paintIcon(const Order& order) {
  const std::string& part = order.words.at(0);
  const int number = order.number(0);
  // This returns the whole sheet at its own size; order.width is not used for weapons here, unlike
  // in paintDevilIcon.
  if (part == "weapon") return drawLooseWeapon(weapon(number), standing);
  if (part == "jewel") return fitted(jewel(number), order.width);
  if (part == "skin") return fitted(portrait(skin(number).outfit), order.width);
  return fitted(parts.at(part)(costume(number)), order.width);
}

// "paint hero_devil_icon head": a piece of the devil equipment.
Pixmap paintDevilIcon(const Order& order) {
  const std::string& part = order.words.at(0);
  const int number = order.number(0);
  return fitted(
      part == "weapon" ? drawLooseWeapon(devilWeapon(number), standing) : parts.at(part)(devilGear(number)),
      order.width);
}

const Painter iconPainter("hero_icon", paintIcon);
const Painter devilIconPainter("hero_devil_icon", paintDevilIcon);

}  // namespace
}  // namespace hero
