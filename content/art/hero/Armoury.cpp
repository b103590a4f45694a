/*
 * Turns a weapon's number into its recipe: a string of part names, three colours and a flag for
 * sparkles. Both tables are constant and private to this code, and numbers count from 1 by
 * position, so an entry put in or moved renumbers those after it and parts them from their names
 * in the texts. weapon() looks in the general table and sets the flag by number, while
 * devilWeapon() takes the flag as its entry has it. palette() reads colours and flag, so it gives
 * the right haft only for a weapon that came through one of these lookups.
 */
#include "hero/Wardrobe.h"

namespace hero {
namespace {

// Their names are in texts/weapons.txt. Each ten are a sword, an axe, a hammer, a bow, a wand, twin hammers,
// a guitar, a wrench, a pickaxe and a screwdriver.
const std::vector<Weapon> weapons = {
    {"grip cross blade", steel, gold, azure},
    {"grip haft hatchet", iron, wood, ice},
    {"grip haft mallet", pink, white, pink},
    {"toy_bow", yellow, red, red},
    {"grip haft twig", wood, wood, green},
    {"grip haft twin_mallets", ash, wood, ice},
    {"pegs neck lute", wood, brown, yellow},
    {"grip shank spanner", ash, brown, ice},
    {"grip haft haft pick", ash, brown, ice},
    {"handle bit", steel, iron, red},

    {"grip guard dagger", copper, teal, teal},
    {"grip haft ring hatchet", copper, teal, orange},
    {"grip haft ring mallet", copper, teal, orange},
    {"bow", wood, moss, green},
    {"grip haft ring orb", wood, straw, green},
    {"grip ring twin_mallets", copper, iron, orange},
    {"pegs neck lute", orange, gold, yellow},
    {"grip shank ring spanner", copper, teal, orange},
    {"grip haft ring pick", copper, teal, orange},
    {"handle ring bit", copper, gold, teal},

    {"grip guard blade", iron, coal, ice},
    {"grip haft haft axe", iron, coal, ice},
    {"grip haft haft hammer", iron, coal, ice},
    {"grip haft crossbow", iron, coal, ice},
    {"grip haft haft twig jewel", white, white, lime},
    {"grip haft twin_hammers", iron, coal, orange},
    {"pegs neck guitar", wood, iron, ice},
    {"grip shank shank pipe_wrench", iron, red, ice},
    {"grip haft haft ring war_pick", iron, coal, ice},
    {"handle shank bit", iron, coal, yellow},

    {"grip basket sabre", steel, gold, blue},
    {"grip haft haft ring double_axe", steel, blue, azure},
    {"grip haft haft ring hammer spike", steel, blue, azure},
    {"bow spike", moss, straw, red},
    {"grip haft haft ring moon", wood, moss, lime},
    {"grip haft twin_hammers spike", steel, blue, red},
    {"pegs neck guitar", steel, blue, azure},
    {"grip shank shank ring pipe_wrench", steel, blue, azure},
    {"grip haft haft ring war_pick spike", steel, blue, azure},
    {"handle cross shank bit", steel, iron, blue},

    {"gem_grip guard broad", silver, azure, violet},
    {"gem_grip haft haft ring axe spike", silver, azure, violet},
    {"gem_grip haft haft ring maul", silver, azure, violet},
    {"bow jewel", silver, azure, violet},
    {"gem_grip haft haft ring cross orb", bone, silver, violet},
    {"gem_grip haft twin_hammers jewel", silver, gold, pink},
    {"pegs neck guitar jewel", silver, violet, violet},
    {"gem_grip shank shank cross spanner", silver, azure, violet},
    {"gem_grip haft haft ring war_pick jewel", silver, azure, violet},
    {"handle guard shank bit", silver, azure, violet},

    {"gem_grip basket shank needle", gold, yellow, red},
    {"gem_grip haft haft ring double_axe jewel", gold, red, red},
    {"gem_grip haft haft ring ring hammer jewel", gold, red, red},
    {"great_bow", gold, red, orange},
    {"gem_grip haft haft ring star", gold, gold, yellow},
    {"gem_grip haft ring twin_mauls", gold, red, yellow},
    {"pegs neck rock_guitar", gold, red, red},
    {"gem_grip shank ring shank pipe_wrench", gold, red, azure},
    {"gem_grip haft haft ring great_pick", gold, red, red},
    {"handle cross screw", gold, yellow, red},

    {"gem_grip guard rune_blade", ice, violet, pink},
    {"gem_grip haft haft great_axe", ice, violet, pink},
    {"gem_grip haft haft ring maul spike", ice, violet, pink},
    {"great_bow jewel", ice, violet, pink},
    {"gem_grip haft haft guard ring moon", ice, violet, pink},
    {"gem_grip ring haft twin_mauls", ice, violet, pink},
    {"pegs neck guitar", ice, violet, pink},
    {"gem_grip shank shank ring cog_wrench", ice, violet, pink},
    {"gem_grip haft haft ring great_pick spike", ice, violet, pink},
    {"handle guard screw", ice, violet, pink},

    {"gem_grip claws saw_blade", bone, wine, red},
    {"gem_grip haft haft great_axe spike", bone, wine, red},
    {"gem_grip haft haft ring spiked_maul", bone, wine, red},
    {"great_bow spike", bone, wine, red},
    {"gem_grip haft haft claws orb flame", bone, wine, orange},
    {"gem_grip ring haft twin_hammers spike", bone, wine, red},
    {"pegs neck rock_guitar", wood, gold, orange},
    {"gem_grip shank ring shank cog_wrench", copper, gold, azure},
    {"gem_grip ring haft ring great_pick jewel", iron, gold, green},
    {"handle basket screw", straw, copper, teal},

    {"gem_grip wings rune_blade", yellow, orange, red},
    {"gem_grip ring haft ring double_axe spike", moss, wood, lime},
    {"gem_grip ring haft haft ring maul", iron, yellow, azure},
    {"great_bow jewel", pink, white, red},
    {"gem_grip haft haft claws ring moon", purple, coal, lime},
    {"gem_grip ring haft twin_mauls flame", coal, copper, orange},
    {"pegs neck rock_guitar", white, teal, ice},
    {"gem_grip shank ring shank pipe_wrench", teal, copper, ice},
    {"gem_grip ring haft haft ring great_pick", coal, ash, violet},
    {"handle guard shank needle", silver, gold, wine},

    {"gem_grip wings broad", silver, gold, blue},
    {"gem_grip ring haft haft ring scythe", red, coal, yellow},
    {"gem_grip ring haft haft ring spiked_maul", coal, iron, lime},
    {"great_bow flame", navy, gold, yellow},
    {"gem_grip haft haft wings ring orb", coal, silver, white},
    {"gem_grip ring haft twin_mauls", silver, navy, yellow},
    {"pegs neck guitar", teal, pink, ice},
    {"gem_grip shank ring shank spanner jewel", violet, gold, yellow},
    {"gem_grip ring haft ring great_pick spike", green, wood, yellow},
    {"handle claws shank key", iron, gold, navy},

    {"gem_grip claws rune_blade", gold, purple, red},
    {"gem_grip ring haft ring great_axe", white, azure, azure},
    {"gem_grip ring haft ring maul flame", wine, coal, lime},
    {"great_bow spike", purple, pink, lime},
    {"gem_grip haft haft claws shank flame", bone, gold, orange},
    {"gem_grip ring haft twin_hammers jewel", violet, gold, ice},
    {"pegs neck rock_guitar", blue, yellow, yellow},
    {"gem_grip shank ring shank cog_wrench", moss, gold, yellow},
    {"gem_grip ring haft haft ring great_pick", navy, silver, yellow},
    {"handle wings screw", gold, teal, azure},

    {"gem_grip wings saw_blade", orange, gold, yellow},
    {"gem_grip ring haft ring great_axe spike", wood, iron, azure},
    {"gem_grip ring haft haft ring spiked_maul", gold, copper, teal},
    {"great_bow jewel", white, gold, green},
    {"gem_grip haft haft wings ring star", lime, azure, pink},
    {"gem_grip ring haft twin_mauls spike", ash, coal, red},
    {"pegs neck guitar", purple, gold, red},
    {"gem_grip shank ring shank pipe_wrench", coal, yellow, red},
    {"gem_grip ring haft ring great_pick flame", ash, brown, orange},
    {"handle claws screw", green, red, pink},

    {"gem_grip claws rune_blade", navy, violet, violet},
    {"gem_grip ring haft ring double_axe spike", ice, navy, white},
    {"gem_grip ring haft ring maul flame", yellow, orange, orange},
    {"great_bow flame", teal, gold, ice},
    {"gem_grip haft haft wings ring moon", white, gold, azure},
    {"gem_grip ring haft twin_mauls flame", gold, white, azure},
    {"pegs neck rock_guitar", coal, violet, pink},
    {"gem_grip shank ring shank cog_wrench", white, gold, azure},
    {"gem_grip ring haft ring great_pick flame", purple, coal, pink},
    {"handle wings screw", azure, green, gold},

    {"gem_grip wings rune_blade", white, gold, azure},
    {"gem_grip wings haft ring great_axe flame", ice, white, azure},
    {"gem_grip wings haft ring spiked_maul flame", purple, gold, orange},
};

// Their names are in texts/devil_equipment_names.txt.
const std::vector<Weapon> devilWeapons = {
    {"grip haft haft twig", ash, ash, ash},
    {"grip cross dagger", bone, ash, red},
    {"grip ring scythe", ash, coal, orange},
    {"grip guard blade", orange, coal, yellow},
    {"grip ring whip", moss, wood, green},
    {"grip guard fang", bone, purple, lime},
    {"grip haft ring axe", coal, orange, orange},
    {"grip haft basket screw", red, silver, red},
    {"gem_grip haft haft ring scythe", purple, coal, violet},
    {"grip haft ring maul", straw, brown, orange},
    {"gem_grip haft ring flail", red, red, orange},
    {"gem_grip haft haft ring trident", lime, moss, purple},
    {"gem_grip claws talons", violet, navy, pink},
    {"gem_grip claws saw_blade", red, gold, yellow, true},
    {"gem_grip haft great_axe spike", teal, navy, ice, true},
    {"gem_grip haft claws moon", gold, wine, red, true},
    {"gem_grip wings rune_blade", white, gold, orange, true},
};

}  // namespace

// Colours spreads the weapon's inks over the letters of a palette, and for a sparkling weapon the
// letter d is then replaced. Number 77 is wood, gold and orange, so its haft is gold mixed with
// wine at 0.3 and shaded by -1. Number 76, with bone, wine and red, keeps the d that Colours gives
// it.
Palette Weapon::palette() const {
  // Four inks are wanted and a weapon has three, so the metal fills the first two places. The
  // palette is built anew at each call, and the weapon itself stays unchanged.
  Palette palette = Colours{metal, metal, trim, gem}.palette();
  // A legend's haft is lacquered to go with its trim.
  if (sparkles) palette['d'] = trim.mixed(wine, 0.3f).shaded(-1);
  return palette;
}

// Numbers run from 1 to 133, one ahead of the position in the table. The last digit gives the
// kind: 25 is the fifth of its ten and so a wand, and 133, the last, is a hammer. Each ten has to
// stay full for this to hold, so new weapons belong at the end. The result is a copy, which the
// caller may change without touching the table.
Weapon weapon(int number) {
  // The legends start in the middle of a ten, with the guitar of the eighth. This is a number and
  // not a position: the first legend sits at position 76, counted from 0.
  constexpr int firstLegend = 77;
  // The range is checked by at(): 134 throws std::out_of_range, and so does 0, since -1 turns into
  // a huge unsigned position.
  Weapon found = weapons.at(number - 1);
  // Set for every weapon, true or false, so a flag written into an entry of the general table
  // would have no effect.
  found.sparkles = number >= firstLegend;
  return found;
}

// Numbers run from 1 to 17, with the same check by at(). This returns the entry itself, which
// lives as long as the table, so the reference may be kept while the program runs. The flag is
// written in the entries 14 to 17, and a further legend needs its own true there. Both tables are
// filled while the program starts, so neither lookup may be called from the initialiser of a
// global in another source file, as the order between files is not fixed.
const Weapon& devilWeapon(int number) {
  return devilWeapons.at(number - 1);
}

}  // namespace hero
