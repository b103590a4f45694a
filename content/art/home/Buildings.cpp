// The five buildings of the town, each as a ground floor, a storey and a roof.
#include <map>

#include "home/Sheet.h"

namespace home {

namespace {

// A house shows its front and, right of it, a narrow side in the evening sun. All count from its middle.
constexpr int frontLeft = -16, frontRight = 9, sideRight = 16, frontMiddle = -4;
// Walls fill exactly these rows, 0 to 15 on the ground floor and 0 to 9 in a storey. The icon sets
// the roof on top by the same height, so a wall that is lower than its constant leaves a gap
// there.
constexpr int groundHeight = 16, storeyHeight = 10;

// One piece while it is painted; rows count upwards from its foot.
struct Piece {
  Sheet& sheet;
  int foot;

  // On the sheet y grows downwards, so the top edge is the foot less the rows below and the
  // height. With the foot at 40, up 0 and height 2 start at 38 and cover rows 38 and 39.
  Area part(int left, int up, int width, int height) const {
    return box(sheet.middle + left, foot - up - height, width, height);
  }
  // Without an overhang it is 32 columns wide, from -16 to 15. A negative overhang draws both ends
  // in, which the stepped roofs use.
  Area across(int up, int height, int overhang = 0) const {
    return part(frontLeft - overhang, up, sideRight - frontLeft + 2 * overhang, height);
  }
  // Paints all the way across, with the light of the two faces.
  void course(int up, int height, const Texture& texture, int overhang = 0) const {
    // The texture goes first, because the shades work on what is already there. The side takes 7
    // columns and the front 25, and an overhang widens each face at its outer end.
    sheet.fill(across(up, height, overhang), texture);
    sheet.shade(part(frontRight, up, sideRight - frontRight + overhang, height), 1);
    sheet.shade(part(frontLeft - overhang, up, frontRight - frontLeft + overhang, height), -0.6f);
    // The outermost column is shaded a second time, which rounds off the corner away from the sun.
    sheet.shade(part(frontLeft - overhang, up, 1, height), -1.2f);
  }
  // The ledge juts out by a column at both ends and throws a shadow on the row below, so it must
  // come after the wall.
  void ledge(int up, Ink ink) const {
    sheet.shade(across(up - 1, 1), -1.2f);
    course(up, 1, ink, 1);
  }
  void pane(int left, int up, int width, int height, bool isLit = true) const {
    sheet.shine(part(left, up, width, height), isLit ? lamplight : unlitPane);
    sheet.shine(part(left, up, width, 1), isLit ? Ink(0xF8A848) : unlitPane.shaded(1));
  }
  // Position and size are those of the glass; the frame adds a cell all around, so a pane of 3 by
  // 4 takes up 5 by 6.
  void framedPane(int left, int up, int width, int height, Ink frame, bool isLit = true) const {
    sheet.fill(part(left - 1, up - 1, width + 2, height + 2), frame);
    pane(left, up, width, height, isLit);
  }
  void door(int x, int half, int height, Ink leaf, Ink frame) const {
    const Arch arch{sheet.middle + x, foot - height, half, foot};
    // The frame is a whole arch, one cell wider, and the leaf then covers all but its rim.
    sheet.fill(arch.widened(1).area(), frame);
    sheet.fill(arch.area(), planks(leaf, 2));
    sheet.shine(part(x + 1, height / 2 - 1, 1, 1), lamplight);
  }
  // A roof whose edges lean inwards by that much a row.
  void slope(int up, int height, float lean, Ink tiles, int overhang = 2) const {
    for (int row = 0; row < height; ++row) {
      // A negative inset is an overhang. With a lean of 0.8 and an overhang of 2, row 0 has -2 and
      // reaches from -18 to 17, and row 11 has 8 - 2 = 6 and reaches from -10 to 9.
      const int inset = static_cast<int>(static_cast<float>(row) * lean) - overhang;
      const int left = frontLeft + inset, right = sideRight - inset;
      // The edge between the two faces moves left at two thirds of the inset, from 10 in that row
      // 0 to 5 in row 11, so the narrow side seems to lean back.
      const int ridge = std::max(left, frontRight - inset * 2 / 3);
      sheet.fill(part(left, up + row, right - left, 1), [&, ramp = Ramp(tiles)](Spot spot) {
        // In even rows three cells of four are darkened, and the free one shifts with the row; odd
        // rows stay plain, which gives courses of tiles.
        const bool isJoint = row % 2 == 0 && (spot.x + row) % 4 != 0;
        return ramp((spot.x - sheet.middle >= ridge ? 1.0f : -0.5f) - (isJoint ? 0.7f : 0));
      });
    }
  }
};

// --- Apartments: brick, with flowers at the windows -------------------------------------------------

constexpr Ink brick = 0xB85C48, sandstone = 0xE0C8A0;

void apartmentsBottom(const Piece& piece) {
  piece.course(0, groundHeight, masonry(brick, 5, 3));
  piece.course(0, 2, sandstone.shaded(-2));
  piece.door(-11, 2, 9, 0x388070, sandstone);
  piece.framedPane(-5, 3, 12, 6, timber);
  for (const int left : {-3, 0, 4}) piece.sheet.fill(piece.part(left, 3, 2, 2), Ink(0xC07838));
  // The awning starts in row 9 to cover the upper frame of the shop window, so it comes after it.
  // Halving x before the remainder makes stripes two columns wide.
  piece.sheet.raise(piece.part(-7, 9, 16, 3),
                    [](Spot spot) { return spot.x / 2 % 2 ? whitewash : Ink(0x38A078); });
  piece.framedPane(12, 6, 2, 4, sandstone);
  piece.ledge(groundHeight - 1, sandstone);
}

void apartmentsMiddle(const Piece& piece) {
  piece.course(0, storeyHeight, masonry(brick, 5, 3));
  for (const int left : {-13, -5, 3}) {
    // The window in the middle is the dark one. The flower box drawn next hides the lowest row of
    // the frame.
    piece.framedPane(left, 3, 3, 4, sandstone, left != -5);
    piece.sheet.fill(piece.part(left - 1, 1, 5, 2), [](Spot spot) {
      return chance(spot.x, spot.y) < 0.35f ? Ink(0xF878A0) : Ink(0x489850);
    });
  }
  piece.framedPane(12, 3, 2, 4, sandstone);
  piece.course(storeyHeight - 1, 1, brick.shaded(-1.5f));
}

void apartmentsTop(const Piece& piece) {
  // The chimney starts at row 5, and the roof painted later hides it up to row 11, so only rows 12
  // to 14 show. Painted after the roof, it would stand in front of the tiles.
  piece.sheet.raise(piece.part(6, 5, 4, 10), masonry(brick, 3, 2));
  piece.sheet.fill(piece.part(5, 15, 6, 1), sandstone);
  for (int puff = 0; puff < 2; ++puff)
    piece.sheet.shine(piece.part(8 + 3 * puff, 17 + 3 * puff, 3 + puff, 2), sheer(whitewash, 0.45f));
  piece.slope(0, 12, 0.8f, 0x388878);
  piece.framedPane(-6, 3, 4, 3, sandstone);
  piece.sheet.fill(wedge(piece.sheet.middle + frontMiddle, piece.foot - 7, 4,
                         piece.sheet.middle + frontMiddle, piece.foot - 11),
                   sandstone.shaded(-1));
}

// --- Villa: timber and whitewash under red tiles ----------------------------------------------------

constexpr Ink beam = 0x6C4430, plaster = 0xF0DCC0;

void villaWall(const Piece& piece, int up, int height) {
  piece.course(up, height, plaster);
  // The posts at 8 and 15 are the last columns of front and side. The ledge follows, so that it
  // runs over their heads.
  for (const int left : {frontLeft, -8, 0, frontRight - 1, sideRight - 1})
    piece.sheet.fill(piece.part(left, up, 1, height), beam);
  piece.ledge(up + height - 1, beam);
}

void villaBottom(const Piece& piece) {
  villaWall(piece, 4, groundHeight - 4);
  piece.course(0, 4, masonry(0x988898, 4, 2));
  piece.door(frontMiddle, 2, 10, 0xB04038, beam);
  for (const int left : {-13, 3}) piece.framedPane(left, 7, 3, 4, 0x4878B8);
  piece.pane(11, 7, 2, 4);
  for (const int x : {-14, 5, 14}) blob(piece.sheet, piece.sheet.middle + x, piece.foot - 2, 3, 2, 0x489850);
}

void villaMiddle(const Piece& piece) {
  villaWall(piece, 0, storeyHeight);
  // The two braces cross at column -4 in row 4. They fill the bay between the posts at -8 and 0,
  // and end in row 7, just under the shadow of the ledge.
  for (int step = 0; step < 7; ++step) {
    for (const int left : {-7 + step, -1 - step}) piece.sheet.fill(piece.part(left, 1 + step, 1, 1), beam);
  }
  for (const int left : {-13, 3}) piece.framedPane(left, 3, 3, 3, 0x4878B8);
  piece.pane(11, 3, 2, 3, false);
}

void villaTop(const Piece& piece) {
  Sheet& sheet = piece.sheet;
  piece.slope(0, 14, 0.7f, 0xD05040, 3);
  const int x = sheet.middle + frontMiddle;
  // The gable is a red wedge with a smaller pale one on it, which leaves the red showing as its
  // edge.
  sheet.raise(wedge(x, piece.foot, 13, x, piece.foot - 19), Ink(0xB84038));
  sheet.fill(wedge(x, piece.foot, 9, x, piece.foot - 14), plaster.shaded(-0.6f));
  sheet.fill(oval(x, piece.foot - 5, 3, 3), beam);
  sheet.shine(oval(x, piece.foot - 5, 2, 2), lamplight);
  sheet.fill(piece.part(frontMiddle, 18, 1, 3), brass);
}

// --- Mansion: columns, and a roof of slate with a golden dome ---------------------------------------

constexpr Ink marble = 0xC0B0D8;

void mansionWall(const Piece& piece, int height) {
  piece.course(0, height, marble.shaded(-1));
  // The windows are measured from the top of the wall, so they hang equally far under the ledge on
  // both floors. The height also tells the floors apart: only in a storey is the window at 4 dark.
  for (const int x : {-12, -4, 4, 12}) {
    piece.sheet.shine(
        Arch{piece.sheet.middle + x, piece.foot - height + 2, 1, piece.foot - height + 8}.area(),
        x == 4 && height == storeyHeight ? unlitPane : lamplight);
  }
  for (const int left : {-16, -9, -1, 7}) {
    piece.sheet.fill(piece.part(left, 0, 1, height), marble.shaded(0.5f));
    piece.sheet.fill(piece.part(left + 1, 0, 1, height), whitewash);
  }
  piece.ledge(height - 1, whitewash);
}

void mansionBottom(const Piece& piece) {
  mansionWall(piece, groundHeight);
  piece.course(0, 3, masonry(marble.shaded(-2), 6, 3), 1);
  piece.door(frontMiddle, 3, 12, 0x683080, brass);
  piece.sheet.fill(piece.part(-9, 0, 11, 1), signalRed);
}

void mansionMiddle(const Piece& piece) {
  mansionWall(piece, storeyHeight);
  piece.sheet.fill(piece.part(-8, 0, 9, 3),
                   [&](Spot spot) { return spot.x % 2 || spot.y == piece.foot - 3 ? brass : Ink(); });
}

void mansionTop(const Piece& piece) {
  Sheet& sheet = piece.sheet;
  // The dome is a full ball around row 12; the band and the roof, painted after it, hide its lower
  // part.
  blob(sheet, sheet.middle, piece.foot - 12, 7, 7, 0xF0B840);
  sheet.fill(piece.part(0, 19, 1, 4), brass);
  sheet.fill(piece.part(-8, 9, 17, 2), whitewash);
  piece.slope(0, 9, 0.4f, 0x4858A8, 1);
  // The last row of the roof has an inset of 3 - 1 = 2, so an overhang of -2 makes this strip just
  // as wide. Changing the lean or the height of the roof means changing it too.
  piece.course(9, 1, brass, -2);
  for (const int left : {-10, 0}) piece.framedPane(left, 3, 2, 3, whitewash, left == 0);
}

// --- Offices: glass, and a clock --------------------------------------------------------------------

constexpr Ink concrete = 0x7890B0, glass = 0x48A8C8;

void officesMiddle(const Piece& piece) {
  piece.course(0, storeyHeight, concrete);
  for (int column = 0; column < 6; ++column) {
    // Windows of three columns leave one between them. The last starts at 6 and is only two wide,
    // so that it ends before the side at 9.
    const int left = -14 + 4 * column;
    piece.sheet.shine(piece.part(left, 2, column == 5 ? 2 : 3, 6), [&](Spot spot) {
      if (column == 1 || column == 4) return lamplight.shaded(spot.y > piece.foot - 5 ? -0.7f : 0);
      // Each seventh diagonal is bright, like a reflection. Rows are counted from the foot, so the
      // pattern is the same wherever the storey stands.
      return glass.shaded((spot.x + spot.y - piece.foot + 100) % 7 == 0 ? 1 : -1.5f);
    });
  }
  piece.sheet.shine(piece.part(11, 2, 4, 6), gradient(piece.foot - 8, piece.foot - 2, {0xC890C0, 0xF8B890}));
  piece.course(storeyHeight - 1, 1, concrete.shaded(1));
}

void officesBottom(const Piece& piece) {
  piece.course(0, groundHeight, masonry(concrete.shaded(-1), 8, 4));
  for (const int left : {-14, 3}) piece.framedPane(left, 3, 4, 5, iron);
  // The frames of the two doors share column -4, the middle of the front.
  for (const int left : {-7, -3}) piece.framedPane(left, 0, 3, 8, iron);
  piece.sheet.shine(piece.part(11, 3, 4, 5), Ink(0xF8B890));
  piece.sheet.raise(piece.part(-12, 10, 17, 4), Ink(0x283868));
  for (int left = -10; left < 3; left += 3) piece.sheet.shine(piece.part(left, 11, 2, 2), Ink(0x70F0D8));
  piece.ledge(groundHeight - 1, concrete.shaded(1));
}

void officesTop(const Piece& piece) {
  Sheet& sheet = piece.sheet;
  // The mast goes first, because the upper step of the roof has to cover its foot in rows 4 and 5.
  sheet.fill(piece.part(8, 4, 1, 16), Ink(0xA8B0CC));
  sheet.fill(piece.part(6, 15, 5, 1), Ink(0xA8B0CC));
  sheet.shine(piece.part(7, 20, 3, 2), signalRed);
  piece.course(0, 3, concrete.shaded(0.5f), 1);
  piece.course(3, 3, concrete.shaded(-0.5f), -3);
  sheet.raise(Arch{sheet.middle + frontMiddle, piece.foot - 16, 7, piece.foot - 3}.area(), concrete);
  sheet.shine(oval(sheet.middle + frontMiddle, piece.foot - 10, 4, 4), Ink(0xFFF0C8));
  // Both hands start at the centre of the dial, in row 9: four cells up and three to the right
  // show three o'clock.
  sheet.shine(piece.part(frontMiddle, 9, 1, 4), darkness);
  sheet.shine(piece.part(frontMiddle, 9, 3, 1), darkness);
}

// --- The tower: round, like the one on the title ----------------------------------------------------

constexpr Ink towerStone = 0xC8A0A0;
constexpr int towerHalf = 16, towerGround = 20, towerStorey = 12;

void drum(const Piece& piece, int up, int height, int half) {
  // The grey masonry is never seen. It only tells where the joints are, while the colour comes
  // from the cylinder.
  const Texture blocks = masonry(0x808080, 6, 4), round = cylinder(towerStone, piece.sheet.middle, half);
  piece.sheet.fill(piece.part(-half, up, 2 * half + 1, height), [&](Spot spot) {
    // Counting from the foot keeps the courses in step between pieces. The 120 keeps the row
    // positive and, like the heights 20 and 12, is a multiple of 4. Green below 100 is darker than
    // the plain grey's 128 and marks a joint.
    const Spot inCourse{spot.x, spot.y - piece.foot + 120, spot.ring};
    return round(spot).mixed(darkness, blocks(inCourse).g < 100 ? 0.2f : 0);
  });
}

void towerRing(const Piece& piece, int up, int half) {
  piece.sheet.shade(piece.part(-half, up - 1, 2 * half + 1, 1), -1.3f);
  piece.sheet.fill(piece.part(-half, up, 2 * half + 1, 2),
                   cylinder(towerStone.shaded(1), piece.sheet.middle, half));
}

void towerBottom(const Piece& piece) {
  Sheet& sheet = piece.sheet;
  drum(piece, 0, towerGround, towerHalf + 1);
  drum(piece, 0, 4, towerHalf + 3);
  towerRing(piece, towerGround - 2, towerHalf + 2);
  const Arch gate{sheet.middle, piece.foot - 13, 5, piece.foot};
  archStones(sheet, gate, towerStone.shaded(1), 2);
  sheet.shine(gate.area(), gradient(gate.top, gate.bottom, {0xC04828, 0xFFD070}));
  for (const int x : {-12, 12}) {
    sheet.fill(piece.part(x, 6, 1, 4), timber.shaded(-1));
    sheet.shine(piece.part(x - 1, 10, 3, 2), Ink(0xFF9038));
    sheet.shine(piece.part(x, 10, 1, 4), lamplight);
  }
}

void towerMiddle(const Piece& piece) {
  drum(piece, 0, towerStorey, towerHalf);
  towerRing(piece, towerStorey - 2, towerHalf + 1);
  for (const int x : {-10, 0, 10}) {
    piece.sheet.shine(Arch{piece.sheet.middle + x, piece.foot - 8, x == 0 ? 2 : 1, piece.foot - 2}.area(),
                      x < 0 ? unlitPane : lamplight);
  }
}

void towerTop(const Piece& piece) {
  Sheet& sheet = piece.sheet;
  const int foot = piece.foot;
  sheet.fill(wedge(sheet.middle, foot - 6, 16, sheet.middle, foot - 32), [&,
                                                                          ramp = Ramp(0x7848B0)](Spot spot) {
    // The divisor grows with the distance from the tip, so the bands of light fan out from there.
    // It is 1 in the tip's row, foot - 32, and so never zero within the wedge.
    const float across = static_cast<float>(spot.x - sheet.middle) / static_cast<float>(spot.y - foot + 33);
    return ramp(std::round(across * 4) / 2 - ((foot - spot.y) % 3 == 0 ? 0.7f : 0));
  });
  sheet.stand(thing("flag"), sheet.middle + 4, foot - 30);
  drum(piece, 0, 6, towerHalf + 3);
  // Six battlements of 4 columns with gaps of 3 make 39, exactly the width of the drum from -19 to
  // 19. They stand in front of the roof, so they come after it.
  for (int x = -towerHalf - 3; x <= towerHalf; x += 7)
    sheet.fill(piece.part(x, 6, 4, 3), cylinder(towerStone, sheet.middle, towerHalf + 3));
  sheet.shade(piece.part(-towerHalf - 3, 0, 2 * towerHalf + 7, 1), -1.5f);
}

// --- The painters -----------------------------------------------------------------------------------

struct Design {
  using Paint = void (*)(const Piece&);
  Paint bottom = nullptr, middle = nullptr, top = nullptr;
  // Only the tower gives its own value, and paintIcon recognises it by that. Another design with a
  // ground floor of 20 would be placed like the tower.
  int groundFloor = groundHeight;
};

const Design& designOf(const Order& order) {
  static const std::map<std::string, Design> designs = {
      {"apartments", {apartmentsBottom, apartmentsMiddle, apartmentsTop}},
      {"villa", {villaBottom, villaMiddle, villaTop}},
      {"mansion", {mansionBottom, mansionMiddle, mansionTop}},
      {"offices", {officesBottom, officesMiddle, officesTop}},
      {"tower", {towerBottom, towerMiddle, towerTop, towerGround}},
  };
  // An unknown building or an order without words throws std::out_of_range.
  return designs.at(order.words.at(0));
}

// "town_building NAME PIECE". The next piece covers the outline along the top.
Pixmap paintPiece(const Order& order) {
  const Design& design = designOf(order);
  // Any word but "bottom" and "middle" paints the top, even a misspelt one; a missing word throws.
  const std::string& which = order.words.at(1);
  Sheet sheet(order, 2);
  (which == "bottom" ? design.bottom : which == "middle" ? design.middle : design.top)({sheet, sheet.bottom});
  return sheet.outlined();
}

// The building as it is at first, in pixels of one point.
Pixmap paintIcon(const Order& order) {
  const Design& design = designOf(order);
  Sheet sheet(order, 1);
  const int foot = design.groundFloor == towerGround ? sheet.bottom + 2 : sheet.bottom - 8;
  design.bottom({sheet, foot});
  // No storey comes between, so the roof's foot is the ground floor's height above the first: for
  // a house, bottom - 8 - 16 = bottom - 24.
  design.top({sheet, foot - design.groundFloor});
  return sheet.outlined();
}

const Painter building("town_building", paintPiece);
const Painter icon("town_icon", paintIcon);

}  // namespace

}  // namespace home
