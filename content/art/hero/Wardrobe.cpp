/*
 * Keeps the looks of all numbered costumes, devil gears and skins, and of three named figures, and
 * finds them on request. The tables are built once when the program starts and are constant from
 * then on. The functions at the end turn a number or a name into a reference to one entry, so
 * nothing is copied and nothing is drawn here. A number is nothing but a place in its table, which
 * makes the order of the rows part of the data. The words and colours in a row are not checked
 * when the tables are built or looked up.
 */
#include "hero/Wardrobe.h"

namespace hero {
namespace {

// clang-format off
// Their names are in texts/costumes.txt.
const std::vector<Outfit> costumes = {
  {"helmet", "mail", "pad", "cape", "gauntlet", "greaves", {steel, red, gold, azure}},
  {"hair cap", "tunic", "", "quiver", "glove", "boots", {green, moss, red, green, orange}},
  {"hair glasses mortarboard", "robe", "", "short_cape", "ruffle", "shoes", {navy, azure, gold, azure}},
  {"hair long_hair ribbon", "dress", "", "scarf", "ruffle", "slippers", {pink, purple, yellow, teal, gold}},
  {"hair straw_hat", "apron", "", "pack", "glove", "boots", {blue, orange, straw, green}},
  {"hair bandana", "vest", "", "scarf", "glove", "sandals", {navy, azure, gold, azure, coal}},
  {"hair chef_hat", "apron", "epaulette", "short_cape", "mitten", "shoes", {red, orange, yellow, wood}},
  {"hair top_hat", "coat", "", "cape", "ruffle", "shoes", {coal, purple, gold, violet, silver}},
  {"hair coif cat_ears", "fur", "", "tail", "mitten", "paws", {orange, red, gold, green}},
  {"hair coif frog_eyes", "fur sash", "", "shell", "glove", "paws", {lime, moss, yellow, orange}},
  {"hair iron_cap", "mail tabard", "pad", "short_cape", "gauntlet", "boots", {iron, blue, copper, azure}},
  {"hair hood", "tunic sash", "", "tatters", "glove", "boots", {moss, brown, straw, lime}},
  {"hair toadstool", "dress", "", "pack", "mitten", "fur_boots", {bone, red, green, green, straw}},
  {"hair patch tricorn", "coat", "epaulette", "tatters", "ruffle", "boots", {brown, red, gold, azure, orange}},
  {"hair wizard_hat", "robe", "", "star_cloak", "bracer", "slippers", {blue, navy, yellow, yellow, silver}},
  {"hair beard iron_cap horns", "scales", "fur_pad", "mantle", "mitten", "fur_boots", {iron, brown, copper, azure, orange}},
  {"ninja_hood", "wrap", "", "scarf", "gauntlet", "sandals", {navy, red, iron, red}},
  {"hair turban", "vest", "", "short_cape", "bracer", "slippers", {purple, teal, gold, red, coal, 0xDCA070}},
  {"hair coif rabbit_ears", "fur tabard", "", "scarf", "mitten", "paws", {white, pink, red, red, pink}},
  {"hair crown", "robe", "fur_pad", "mantle", "bracer", "fur_boots", {blue, wine, gold, red, gold}},
  {"helmet plume", "plate", "pauldron", "cape", "gauntlet", "greaves", {silver, blue, azure, azure, gold}},
  {"kabuto", "scales", "pauldron", "short_cape", "bracer", "sandals", {red, coal, gold, teal}},
  {"hair long_hair elf_ear wreath antlers", "robe", "fur_pad", "tatters", "ruffle", "sandals", {moss, green, straw, pink, bone}},
  {"helmet crest", "scales sash", "pad", "cape", "bracer", "sandals", {copper, wine, gold, green, coal}},
  {"nemes", "wrap", "epaulette", "star_cloak", "bracer", "sandals", {white, blue, gold, teal, coal, 0xDCA070}},
  {"hair beak top_hat", "coat sash", "pad", "tatters", "talon", "boots", {moss, coal, copper, lime, ash}},
  {"visor antenna", "plate", "pad", "rockets", "gauntlet", "greaves", {copper, teal, gold, ice}},
  {"hair long_hair tiara", "dress", "fur_pad", "fairy_wings", "bracer", "winged_boots", {azure, blue, silver, ice, white}},
  {"great_helm plume", "mail tabard", "pauldron", "mantle", "gauntlet", "greaves", {gold, purple, white, azure}},
  {"hair long_hair iron_cap head_wings", "plate", "fur_pad", "feathers", "bracer", "winged_boots", {silver, azure, blue, azure, yellow}},
  {"hood skull", "ribs", "spiked_pad", "tatters", "talon", "spiked_boots", {coal, purple, violet, lime}},
  {"hair beard wizard_hat halo", "robe sash", "pauldron", "star_cloak", "bracer", "winged_boots", {purple, teal, gold, ice, white}},
  {"dragon_helm", "scales", "spiked_pad", "dragon_tail", "talon", "spiked_boots", {green, moss, gold, orange}},
  {"great_helm antlers", "plate", "spiked_pad", "mantle", "mitten", "spiked_boots", {ice, blue, white, azure}},
  {"helmet flames", "plate sash", "pauldron", "fire_cloak", "talon", "winged_boots", {red, wine, gold, orange, yellow}},
  {"great_helm horns", "plate", "spiked_pad", "bat_wings", "talon", "spiked_boots", {coal, wine, red, red}},
  {"hair spikes tiara head_wings", "scales", "pauldron", "star_cloak", "bracer", "winged_boots", {navy, azure, yellow, yellow, ice}},
  {"dragon_helm flames", "plate", "spiked_pad", "bat_wings", "talon", "spiked_boots", {wine, orange, gold, yellow}},
  {"helmet head_wings halo", "plate tabard", "pauldron", "feathers", "bracer", "winged_boots", {white, azure, gold, yellow, gold}},
  {"helmet crown head_wings", "plate", "spiked_pad", "mantle feathers", "talon", "winged_boots", {gold, red, yellow, azure, white}},
};

// Their names are in texts/devil_equipment_names.txt.
const std::vector<Outfit> devilGears = {
  {"hair hood", "tunic", "", "short_cape", "glove", "boots", {ash, wine, bone, red}},
  {"hair skull", "ribs", "", "tatters", "glove", "boots", {brown, bone, bone, red}},
  {"hair cap", "apron", "", "scarf", "glove", "boots", {coal, ash, orange, orange}},
  {"helmet", "tunic sash", "pad", "cape", "gauntlet", "boots", {copper, orange, yellow, orange}},
  {"hair wreath", "mail", "spiked_pad", "tatters", "talon", "spiked_boots", {moss, green, wood, red}},
  {"visor", "scales", "pad", "fairy_wings", "gauntlet", "greaves", {teal, purple, violet, lime}},
  {"hair wizard_hat", "coat", "epaulette", "short_cape", "ruffle", "boots", {coal, orange, yellow, orange, ash}},
  {"helmet plume", "mail sash", "pauldron", "cape", "gauntlet", "greaves", {wine, red, silver, red}},
  {"glare hood", "robe", "", "tatters", "glove", "slippers", {navy, coal, violet, violet, coal, 0x6C5C94}},
  {"hair iron_cap horns", "plate", "pauldron", "bat_wings", "bracer", "greaves", {straw, orange, brown, red}},
  {"helmet crest", "plate", "spiked_pad", "dragon_tail", "talon", "spiked_boots", {coal, orange, red, yellow}},
  {"hood beak", "robe sash", "pad", "tatters", "talon", "boots", {moss, lime, copper, lime}},
  {"glare hair long_hair veil imp_horns", "dress", "spiked_pad", "star_cloak", "talon", "slippers", {purple, navy, pink, pink, white}},
  {"great_helm flames", "plate", "spiked_pad", "fire_cloak", "talon", "spiked_boots", {red, wine, gold, orange}},
  {"glare hair spikes tiara", "scales", "spiked_pad", "bat_wings", "talon", "spiked_boots", {navy, teal, ice, ice, teal}},
  {"glare fangs hair horns crown", "plate tabard", "spiked_pad", "mantle", "talon", "spiked_boots", {coal, wine, gold, red, white}},
  {"great_helm head_wings halo", "robe", "pauldron", "feathers", "bracer", "winged_boots", {white, wine, gold, orange}},
};

// The place of a row is the number of the skin, so a row put in or taken out in the middle
// renumbers all rows after it; new ones belong at the end. Each row is an outfit in inner braces,
// with its fields in the order of Outfit, followed by the number of its weapon. Weapons may be
// shared: the third and the fifteenth skin both carry 31. The outfits name four to six colours,
// and those are told apart by position alone, so swapping two of them still compiles but recolours
// the figure.
const std::vector<Skin> skins = {
  {{"hair beard wizard_hat", "robe", "", "cape", "ruffle", "slippers", {ash, navy, silver, azure, white}}, 45},
  {{"hair long_hair elf_ear tiara", "tunic", "pad", "quiver", "bracer", "slippers", {green, moss, gold, lime, yellow}}, 54},
  {{"glare ninja_hood", "wrap", "pad", "scarf", "talon", "sandals", {coal, violet, silver, violet}}, 31},
  {{"hair spikes", "tunic tabard", "", "cape", "gauntlet", "winged_boots", {blue, red, yellow, azure, coal}}, 33},
  {{"fangs hair elf_ear", "coat", "", "bat_wings", "ruffle", "shoes", {coal, red, gold, red, silver, 0xE4DCF0}}, 51},
  {{"hair ponytail elf_ear wreath", "dress", "", "fairy_wings", "ruffle", "slippers", {lime, green, yellow, pink, pink}}, 55},
  {{"hair tiara", "coat sash", "epaulette", "mantle", "ruffle", "boots", {white, blue, gold, azure, gold}}, 41},
  {{"hair long_hair crown", "dress", "fur_pad", "short_cape", "ruffle", "shoes", {pink, violet, gold, azure, yellow}}, 65},
  {{"hair top_hat plume", "coat", "epaulette", "pack", "gauntlet", "boots", {red, white, gold, azure}}, 24},
  {{"hair long_hair elf_ear tiara", "scales", "", "dragon_tail", "bracer", "sandals", {teal, azure, pink, ice, red}}, 97},
  {{"hair glasses cap", "coat", "", "short_cape", "glove", "shoes", {wood, brown, straw, green, coal}}, 30},
  {{"hair space_helmet", "mail", "pad", "rockets", "gauntlet", "greaves", {white, orange, iron, azure}}, 68},
  {{"hair beard chef_hat", "apron", "", "scarf", "mitten", "shoes", {white, red, gold, wood, coal}}, 13},
  {{"hair veil straw_hat", "vest", "", "tatters", "glove", "spiked_boots", {brown, red, wood, azure, straw}}, 17},
  {{"beard elf_ear turban", "vest", "", "fire_cloak", "bracer", "slippers", {red, purple, gold, ice, navy, 0x74B4F4}}, 31},
  {{"hair long_hair cap plume", "tunic tabard", "", "cape", "ruffle", "boots", {blue, azure, white, azure}}, 51},
  {{"pumpkin", "coat", "", "tatters", "talon", "boots", {orange, moss, purple, yellow}}, 82},
  {{"hair coif bear_ears", "fur", "", "pack", "mitten", "paws", {white, coal, green, green, coal}}, 5},
  {{"skull bandana", "ribs", "", "tatters", "glove", "boots", {coal, red, gold, ice, bone, bone}}, 71},
  {{"visor antenna", "plate", "pauldron", "rockets", "gauntlet", "greaves", {steel, red, yellow, lime, iron, iron}}, 78},
  {{"hair long_hair wizard_hat", "dress", "", "bat_wings", "ruffle", "slippers", {coal, purple, lime, lime, orange}}, 85},
  {{"fangs hair ponytail elf_ear", "scales", "spiked_pad", "shell", "talon", "fur_boots", {brown, iron, bone, red, coal, 0x8CC460}}, 32},
  {{"hair long_hair cat_ears", "wrap", "", "tail", "mitten", "sandals", {orange, red, white, gold, orange}}, 75},
  {{"hair beard iron_cap", "mail", "pauldron", "pack", "gauntlet", "fur_boots", {gold, green, iron, green, red}}, 79},
  {{"hair spikes glasses", "vest", "spiked_pad", "scarf", "talon", "spiked_boots", {coal, pink, silver, pink, violet}}, 107},
  {{"hair beard toadstool", "robe", "", "shell", "mitten", "slippers", {wood, azure, bone, ice, white}}, 35},
  {{"fangs hair elf_ear imp_horns", "vest", "", "dragon_tail", "talon", "paws", {coal, red, gold, yellow, coal, 0xF47060}}, 92},
  {{"glare nemes", "ribs", "epaulette", "tatters", "bracer", "sandals", {bone, teal, gold, lime, coal, 0xA8A488}}, 95},
  {{"hair beard coif antlers", "fur sash", "fur_pad", "pack", "mitten", "fur_boots", {red, green, wood, azure, white}}, 113},
  {{"glare hood", "robe", "", "tatters", "glove", "slippers", {white, ice, ice, azure, coal, coal}}, 105},
  {{"glare veil kabuto", "scales", "spiked_pad", "fire_cloak", "talon", "spiked_boots", {coal, wine, gold, red}}, 121},
  {{"hair long_hair elf_ear antlers", "dress", "fur_pad", "fairy_wings", "bracer", "winged_boots", {white, green, gold, lime, green}}, 114},
  {{"skull crown", "ribs", "spiked_pad", "mantle", "talon", "spiked_boots", {navy, teal, silver, ice, bone, bone}}, 102},
  {{"hair flames tiara", "dress", "pauldron", "fire_cloak", "bracer", "winged_boots", {red, orange, gold, orange, red}}, 111},
  {{"hair beard iron_cap head_wings", "plate", "pauldron", "cape", "bracer", "winged_boots", {steel, red, silver, yellow, gold}}, 83},
  {{"dragon_helm", "plate", "spiked_pad", "bat_wings dragon_tail", "talon", "spiked_boots", {azure, blue, white, ice}}, 122},
  {{"hair long_hair rabbit_ears tiara", "robe", "fur_pad", "star_cloak", "bracer", "winged_boots", {white, navy, gold, yellow, violet}}, 96},
  {{"glare fangs hair long_hair horns", "plate", "spiked_pad", "bat_wings", "talon", "spiked_boots", {purple, coal, gold, pink, white, 0xB49CE0}}, 129},
  {{"hair long_hair head_wings halo", "robe", "pauldron", "feathers", "bracer", "winged_boots", {white, ice, gold, yellow, yellow}}, 81},
  {{"great_helm crown antlers", "plate", "spiked_pad", "star_cloak feathers", "talon", "winged_boots", {navy, purple, gold, ice}}, 131},
};

// These figures are found by name, so unlike in the tables above their order means nothing and a
// new one may stand anywhere. The names must differ, since a map keeps just one entry for a key
// and would drop the second without a word. The sleeper wears the same six pieces as the first
// costume, in other colours, so a change to the shape of that costume has to be made here as well
// if the two are to go on matching. Its weapon, 1, is also what Skin has by default.
const std::map<std::string, Skin> specialLooks = {
  {"twin", {{"glare helmet", "mail", "pad", "tatters", "gauntlet", "greaves", {coal, purple, violet, red, coal, 0x40345C}}, 121}},
  {"buffed", {{"hair spikes tiara", "plate", "pauldron", "fire_cloak", "bracer", "winged_boots", {gold, red, white, orange, yellow}}, 111}},
  {"asleep", {{"helmet", "mail", "pad", "cape", "gauntlet", "greaves", {iron, wine, wood, navy, brown, 0xC0A098}}, 1}},
};
// clang-format on

}  // namespace

// The reference points into the constant table, which is never resized, so it stays good until the
// program ends and callers may keep it. The table is filled while the globals are being set up,
// and C++ does not fix the order of that between source files. A global elsewhere must therefore
// not call this or the other lookups from its initialiser, but wait until the program runs.
const Outfit& costume(int number) {
  // The numbers start at 1 and the vector at 0. With 40 rows, number 40 reads index 39, the last
  // one, and 41 throws. Zero gives -1, which becomes a huge unsigned index and throws too, so no
  // separate test for a lower limit is needed. It has to stay at() for that, because square
  // brackets check nothing.
  return costumes.at(number - 1);
}

// Devil gears are numbered on their own, from 1 to 17, so the same number means different clothes
// here and in costume(). Both return the same type, and the compiler can't tell a number meant for
// the other table.
const Outfit& devilGear(int number) {
  // A number from 18 to 40 is good for a costume but throws here, while a lower one mixed up
  // between the two tables quietly yields the wrong clothes.
  return devilGears.at(number - 1);
}

// Gives the outfit and the weapon's number together, so that a figure keeps the weapon chosen for
// it. The weapon itself is not looked up here: for the first skin the caller gets 45 and still has
// to fetch what belongs to it.
const Skin& skin(int number) {
  // The table has 40 rows, as many as the costumes, so a number meant for one of the two is always
  // accepted by the other and at() can't reveal the mistake.
  return skins.at(number - 1);
}

// The name has to match a key exactly, including its case: "twin" is found and "Twin" is not. A
// caller with a literal makes a temporary string for the call, which does no harm, as the result
// refers to the table and not to the name.
const Skin& specialLook(const std::string& name) {
  // An unknown name throws std::out_of_range, just as an unknown number does. Square brackets
  // would not compile here, since they add a missing key and the map is constant.
  return specialLooks.at(name);
}

}  // namespace hero
