// The first screens of the two events, and the grounds of their boards.
#include "icons/Icon.h"
#include "world/Landmarks.h"

namespace boards {

using namespace world;

namespace {

// The two boards of the haunted event hand this look to their sheets; the pond and the lagoon pass
// none.
constexpr Look midnight{0x887898, 0x70203C, 0xFFB050, 0xB0A0D0};
constexpr Ink turf = 0x3C3460, deadWood = 0x281C40, pumpkinLight = 0xFF9830, reed = 0x58A048, sand = 0xF0D898;

// The game writes its balances over these rows.
void darkenBelow(Sheet& sheet, int top) {
  // It dims only what is already painted, so each painter calls it last, just before it takes the
  // picture. At 0.6 the scene still shows faintly through.
  sheet.shine(sheet.rows(top, sheet.bottom), sheer(darkness, 0.6f));
}

// --- The board game ---------------------------------------------------------------------------------

void lantern(Sheet& sheet, Point foot, int size) {
  // The light centres half a size above the foot, near the middle of the lantern. For size 17 at
  // foot row 116 that is row 108, with a reach of 29.
  sheet.lamp(foot.x, foot.y - size / 2, size + 12, pumpkinLight);
  erect(sheet, icon("jack_o_lantern", size), foot);
}

// The height is captured by copy, so the landmark stays valid after this call returns and erect
// can run it later with a scene and a column.
Landmark bareTree(int height) {
  return [=](Scene& scene, int x) { tree(scene, x, height, 0x584070); };
}

void grave(Scene& scene, int x) {
  prop(scene, "grave", x, wallFoot);
}

// The foot is the row just under the posts, and the right end is left out. With 0, 76 and 109 the
// posts stand at 0, 4 and so on to 72, in rows 98 to 108, and the rail runs along row 101.
void fence(Sheet& sheet, int left, int right, int foot) {
  sheet.shine(box(left, foot - 8, right - left, 1), deadWood);
  for (int x = left; x < right; x += 4) sheet.shine(box(x, foot - 11, 1, 11), deadWood);
}

// Painted from back to front, since each layer covers part of the one before: sky, hills, mound
// and castle, then the near ground, and at last what stands on it.
Pixmap hauntedHill(const Order& order) {
  Sheet sheet(order, 1, midnight);
  sky(sheet, {0x141038, 0x282060, 0x582C7C, 0xA04870, 0xE07850});
  moon(sheet, 104, 48, 27, 0xFCE0A0);
  cloud(sheet, 62, 58, 20, 0x68448C);
  cloud(sheet, 150, 40, 17, 0x583C84);
  hills(sheet, 90, 12, 0x40285C);
  // The mound reaches from row 82 to row 150, so the castle's foot at 86 rests on its top. The
  // near ground, from row 106, hides the lower part.
  sheet.fill(oval(108, 116, 52, 34).ragged(1), soil(turf.shaded(-1)));
  erect(sheet, castle(0x605080, 0x70285C), {108, 86});
  // The row of a bat also chooses its wings: only 28 divides by 4, so that one has them down.
  // Moving a bat by a row can change its pose.
  for (const Point bat : {Point{72, 34}, {132, 28}, {140, 58}, {40, 26}})
    sheet.stand(thing(bat.y % 4 ? "bat_up" : "bat_down"), bat.x, bat.y);

  // The area runs two rows past the bottom, so that only its upper edge shows as ragged.
  sheet.fill(sheet.rows(106, sheet.bottom + 2).ragged(1), soil(turf));
  fence(sheet, 0, 76, 109);
  fence(sheet, 132, sheet.right, 109);
  // The nine slabs of the path grow and spread towards the viewer. Step 0 lies at row 90 with a
  // half width of 3, step 8 at 90 + 32 + 25 = 147 with 12.6. The sine makes the path wind, and
  // wider the nearer it comes.
  for (int step = 0; step < 9; ++step) {
    const int x = 106 - static_cast<int>(std::sin(step * 0.62f) * (3 + step * 1.4f) + step);
    sheet.raise(oval(x, 90 + step * 4 + step * step * 2 / 5, 3 + step * 1.2f, 1 + step * 0.3f),
                step % 2 ? 0xE09848 : 0xA898C0);
  }
  erect(sheet, bareTree(74), {16, 114});
  erect(sheet, bareTree(58), {170, 113});
  for (const Point foot : {Point{38, 114}, {148, 116}}) erect(sheet, grave, foot);
  lantern(sheet, {60, 116}, 17);
  lantern(sheet, {126, 146}, 25);
  erect(sheet, icon("strolling_ghost", 37), {88, 136});
  darkenBelow(sheet, 156);
  return sheet.picture();
}

Pixmap graveyard(const Order& order) {
  Sheet sheet(order, 1, midnight);
  // The soil covers the whole sheet, so it has to come before the patches and specks.
  sheet.fill(sheet.all(), soil(turf));
  sheet.fill(sheet.all(), patches(0x30485C, 0.35f));
  sheet.fill(sheet.all(), specks(0xB86838, 0.004f));
  // Starting at row -2 keeps the ragged upper edge out of sight; only the horizon is uneven.
  sheet.shine(sheet.rows(-2, 17).ragged(1), gradient(0, 17, {0x282060, 0x582C7C, 0xA04870}));
  moon(sheet, 166, 8, 6);
  fence(sheet, 0, 152, 19);
  // Things are placed kind by kind and not by their rows, so where two overlap, a lantern covers a
  // grave and a grave covers a tree.
  for (const Point foot : {Point{8, 84}, {177, 122}, {7, 214}}) erect(sheet, bareTree(46), foot);
  for (const Point foot : {Point{40, 64}, {98, 64}, {84, 107}, {140, 107}, {36, 160}, {62, 154}, {174, 186}})
    erect(sheet, grave, foot);
  for (const Point foot :
       {Point{68, 63}, {174, 52}, {112, 106}, {10, 132}, {62, 214}, {174, 228}, {100, 214}})
    lantern(sheet, foot, 15);
  erect(sheet, cottage(0x70285C, 12, 14), {106, 166});
  // The path ends beside this flag.
  sheet.lamp(110, 184, 30, lamplight);
  erect(sheet, icon("pennant", 23), {127, 192});
  sheet.shine(sheet.rows(20, 240), specks(0xC8F890, 0.0012f, 3));
  darkenBelow(sheet, 262);
  return sheet.picture();
}

// --- The fishing ------------------------------------------------------------------------------------

void ripple(Sheet& sheet, Point at, float radius) {
  // The ring is what remains of an oval without a smaller one. Radius 6 gives 6 by 2 less 4.5 by
  // 1.1. The radius has to stay above 2.7, where the height of the inner oval reaches zero.
  sheet.shine(oval(at.x, at.y, radius, radius / 3) - oval(at.x, at.y, radius - 1.5f, radius / 3 - 0.9f),
              sheer(0xE8F8F8, 0.7f));
}

void lilyPad(Sheet& sheet, Point at) {
  // The wedge has its tip at the middle of the pad and opens to the lower right, which cuts the
  // notch of the leaf.
  sheet.raise(oval(at.x, at.y, 6, 2.6f) - wedge(at.x + 3, at.y + 4, 2, at.x, at.y), reed);
  // Only pads in odd columns bear a flower, so moving a pad by one pixel adds or removes it.
  if (at.x % 2) blob(sheet, at.x - 1, at.y - 2, 2, 1.6f, 0xF890B8);
}

void reeds(Sheet& sheet, Point foot) {
  for (int stalk = -2; stalk <= 2; ++stalk) {
    // The height depends on the foot and the stalk but not on the frame, so the reeds keep still
    // while the pond moves. The feet are 2 apart and the tips 4, which makes the stalks fan out.
    const Point tip{foot.x + stalk * 4, foot.y - 20 - static_cast<int>(chance(foot.x, stalk) * 14)};
    limb(sheet, {foot.x + stalk * 2, foot.y}, {foot.x + stalk * 2, tip.y + 8}, tip, 0.9f, 0.5f, reed);
    if (stalk % 2 == 0) blob(sheet, tip.x, tip.y, 1.4f, 3.5f, timber);
  }
}

// An empty ink leaves the water as it is; only the peaks of the noise become pale streaks. Another
// seed gives other streaks.
Texture wavelets(int seed) {
  return [seed](Spot spot) { return noise(spot, 6, 1, seed) > 0.86f ? sheer(0xD8F4F8, 0.45f) : Ink(); };
}

// The backdrop of every pond frame. Only the wavelets depend on the frame, and they repeat after
// three.
void lakeside(Sheet& sheet, int frame) {
  constexpr int shore = 78;
  sheet.shine(sheet.all(), gradient(0, shore, {0x2868C0, 0x50A0E8, 0xB8E8F8}));
  sun(sheet, 150, 28, 7, 0xFFF0C0);
  cloud(sheet, 108, 34, 16, cloudWhite);
  cloud(sheet, 174, 44, 13, cloudWhite);
  mountains(sheet, 42, 40, 0x6888C0, 0xE8F0FF);
  hills(sheet, 62, 10, 0x488868);
  sheet.scatter(70, 4, [&](int x, float luck) {
    pine(sheet, {x, shore}, 8 + static_cast<int>(luck * 10), 0x2E7058);
  });
  sheet.shine(sheet.rows(shore, sheet.bottom), gradient(shore, 160, {0x58B8D0, 0x3088C0, 0x205898}));
  // The colour of the pines, laid thinly over the first five rows of water, serves as their
  // reflection.
  sheet.shine(sheet.rows(shore, shore + 5).ragged(1), sheer(0x2E7058, 0.45f));
  sheet.shine(sheet.rows(shore + 3, sheet.bottom), wavelets(frame % 3));
  for (const Point pad : {Point{21, 102}, {34, 110}, {12, 116}, {169, 126}}) lilyPad(sheet, pad);
  reeds(sheet, {8, 158});
  reeds(sheet, {176, 160});

  // The posts come before the planks, which then cover their tops. Each ripple lies at row 116,
  // where its post enters the water.
  for (const int post : {126, 150, 174}) {
    ripple(sheet, {post, 116}, 6);
    sheet.fill(upright(post, 102, 2, 116), cylinder(timber.shaded(-1), post, 2));
  }
  sheet.raise(box(120, 98, 70, 8), planks(0xB88850, 6));
  prop(sheet, "barrel", 172, 101);
}

// The rod reaches from the angler's flippers to its tip, and the line from there to `end`.
void tackle(Sheet& sheet, Point bend, Point tip, Point end) {
  // The middle point lies halfway between the ends, so the line is straight. The rod is drawn
  // after it and covers the joint at the tip. The rod's lower end is fixed, so it fits only an
  // angler who stands where the pond puts him.
  limb(sheet, tip, {(tip.x + end.x) / 2, (tip.y + end.y) / 2}, end, 0.5f, 0.5f, whitewash);
  limb(sheet, {138, 92}, bend, tip, 1.3f, 0.5f, timber);
}

Pixmap pond(const Order& order) {
  constexpr int firstOfPull = 5;
  constexpr Point spot{84, 102};
  const int frame = order.number(0);
  const bool pulls = frame >= firstOfPull;
  Sheet sheet(order, 1);
  lakeside(sheet, frame);
  // The ripple widens from 5 to 8 to 11 and starts again.
  ripple(sheet, spot, 5 + frame % 3 * 3.0f);
  sheet.stand(modelIcon({"angler"}, 37).mirrored(), 142 + (pulls ? frame % 2 : 0), 103);
  if (pulls) {
    const int jerk = frame - firstOfPull;
    tackle(sheet, {124, 46}, {100, 58 + jerk % 2 * 6}, spot);
    for (int drop = -4; drop <= 4; ++drop) {
      // The drops in the middle can leap highest, up to 16 rows for drop 0 but only 4 for the
      // outermost. The frame takes part in the chance, so the splash differs each time.
      const int rise = static_cast<int>(chance(drop, frame) * (16 - 3 * std::abs(drop)));
      sheet.shine(oval(spot.x + drop * (2 + jerk % 2), spot.y - rise, 1, 1.6f), 0xE8F8F8);
    }
    sheet.shine(oval(spot.x, spot.y, 7, 2).ragged(1), 0xE8F8F8);
  } else {
    // While the angler waits, the line ends 6 rows above the spot, at the float. In a pull it runs
    // down to the spot itself, and no float is drawn.
    tackle(sheet, {118, 66}, {92, 60}, {spot.x, spot.y - 6});
    sheet.stand(modelIcon({"fishing_float"}, 11), spot.x, spot.y + 2 + frame % 2);
  }
  // The game lists the kinds of fish here.
  sheet.shine(box(2, 3, 74, 64), sheer(darkness, 0.5f));
  darkenBelow(sheet, 156);
  return sheet.picture();
}

// The pale shallows are wider than the sand and must be painted first, so that only a rim of them
// remains.
void islet(Sheet& sheet, Point at, float radius) {
  sheet.shine(oval(at.x, at.y + 1, radius + 5, radius / 2 + 4).ragged(1), sheer(0xA0F0E0, 0.5f));
  sheet.fill(oval(at.x, at.y, radius, radius / 2).ragged(1), soil(sand));
}

Pixmap lagoon(const Order& order) {
  Sheet sheet(order, 1);
  sheet.shine(sheet.all(), gradient(0, sheet.bottom, {0x38B0C8, 0x2888C0, 0x205898}));
  sheet.shine(sheet.all(), wavelets(1));
  islet(sheet, {134, 38}, 34);
  erect(sheet, lighthouse, {146, 44});
  erect(sheet, palmTree(26, -4), {116, 44});
  islet(sheet, {108, 158}, 26);
  erect(sheet, palmTree(22, 5), {116, 160});
  erect(sheet, icon("coffer_open", 15), {98, 164});
  for (const Point at : {Point{2, 110}, {184, 206}}) islet(sheet, at, 16);
  erect(sheet, icon("lucky_starfish", 11), {8, 114});
  erect(sheet, icon("seashell", 11), {176, 209});
  sheet.stand(modelIcon({"sailing_ship"}, 21), 70, 107);
  sheet.stand(modelIcon({"carp"}, 15), 96, 212);
  sheet.stand(modelIcon({"perch"}, 13).mirrored(), 54, 211);
  for (const Point pad : {Point{11, 40}, {173, 92}, {10, 186}, {175, 140}, {62, 146}}) lilyPad(sheet, pad);
  darkenBelow(sheet, 243);
  return sheet.picture();
}

const Painter painters[] = {
    {"haunted_hill", hauntedHill}, {"graveyard", graveyard}, {"pond", pond}, {"lagoon", lagoon}};

}  // namespace

}  // namespace boards
