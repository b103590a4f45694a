// The launch pad with its rocket and its workers, and the satellites.
#include "home/Sheet.h"
#include "pets/Look.h"

namespace home {

namespace {

constexpr Ink steel = 0x9098B8, girder = 0xD87038, solarBlue = 0x3858C0, foil = 0xF0B840;
// paintPad draws the pad this high, and paintRocket and paintLiftOff raise the rocket by as much,
// so that it stands on the pad.
constexpr int padHeight = 6, rocketHeight = 88, rocketHalf = 11;

// --- The pad ----------------------------------------------------------------------------------------

void lattice(Sheet& sheet, int x, int top, int foot) {
  constexpr int half = 3;
  sheet.fill(upright(x, top, half, foot), [=](Spot spot) {
    // The brace zigzags with a period of 12 rows: up 0 gives column 6, up 3 gives 3, up 6 gives 0
    // and up 9 gives 3 again. The posts at columns 0 and 6 are settled first.
    const int across = spot.x - x + half, up = (foot - spot.y) % (4 * half);
    if (across == 0 || across == 2 * half) return girder.shaded(across == 0 ? -1 : 0.5f);
    return across == std::abs(up - 2 * half) ? girder.shaded(-1.5f) : Ink();
  });
  sheet.fill(upright(x, top - 1, half, top), girder);
  sheet.shine(upright(x, top - 3, 0, top - 1), signalRed.shaded(1));
}

// The decks lie where the game stands the workers.
Pixmap paintPad(const Order& order) {
  Sheet sheet(order, 2);
  const int x = sheet.middle, foot = sheet.bottom;
  lattice(sheet, x - 36, foot - 90, foot - padHeight);
  lattice(sheet, x + 36, foot - 74, foot - padHeight);
  // Places count from the middle and the bottom edge. With a width of 27 the left decks run from
  // -39 to -13 and the right one from 13 to 39: flush with the towers' outer sides, and clear of a
  // hull that reaches 11.
  for (const Point deck : {Point{-39, 22}, {-39, 67}, {13, 54}}) {
    sheet.fill(box(x + deck.x, foot - deck.y, 27, 2), steel);
    sheet.shade(box(x + deck.x, foot - deck.y + 1, 27, 1), -1.5f);
  }
  sheet.raise(upright(x, foot - padHeight, 41, foot), steel.shaded(-1));
  // The sum grows by one per column and per row, so the stripes lean: sums 6 to 8 are dark, 9 to
  // 11 foil.
  sheet.fill(upright(x, foot - 4, 40, foot - 2),
             [](Spot spot) { return (spot.x + spot.y) / 3 % 2 ? foil : darkness; });
  return sheet.picture();
}

void dish(Sheet& sheet, int x, int y, int radius) {
  const auto size = static_cast<float>(radius);
  const int shift = radius / 2;
  const Area bowl = oval(x, y, size, size);
  // Its opening is a narrow ellipse that lies along the diagonal.
  Area opening = bowl;
  // The sum of both distances grows towards the lower right, their difference towards the upper
  // right. The divisors make the long half axis about 1.03 radii and the short one about 0.39.
  opening.form = [=](int atX, int atY) {
    const auto along = static_cast<float>(atX - x + atY - y), across = static_cast<float>(atX - x - atY + y);
    return std::hypot(along / 1.45f, across / 0.55f) <= size;
  };
  Area back = bowl;
  // Keeps the half to the lower left of the diagonal. It asks bowl, as asking back would call this
  // same form again.
  back.form = [&](int atX, int atY) { return bowl.has(atX, atY) && atX - x < atY - y; };
  sheet.raise(back, steel.shaded(0.5f));
  sheet.raise(opening, whitewash);
  limb(sheet, {x, y}, {x, y}, {x + shift, y - shift}, 0.3f, 0.3f, iron);
  blob(sheet, x + shift, y - shift, size / 8, size / 8, signalRed);
}

// It stands on the pad, and listens to the satellites, once the last rocket is built.
Pixmap paintDish(const Order& order) {
  Sheet sheet(order, 2);
  spike(sheet, sheet.middle - 6, sheet.bottom - 1, 8, 22, steel);
  dish(sheet, sheet.middle, 18, 16);
  return sheet.outlined();
}

// --- The rocket -------------------------------------------------------------------------------------

float hullHalfAt(int up) {
  // Full width up to 52, then a parabola that ends in a point at 88: at 70, beyond is 0.5 and the
  // half 11 * 0.75 = 8.25. Below 18 a quarter pixel goes per row, so at 10 the half is 9.
  constexpr float shoulder = 52;
  const float beyond = std::max(0.0f, (static_cast<float>(up) - shoulder) / (rocketHeight - shoulder));
  return rocketHalf * (1 - beyond * beyond) - std::max(0.0f, static_cast<float>(18 - up) / 4);
}

// Built up to that height; bare ribs stand where the next part will be.
Pixmap rocket(int builtHeight) {
  Sheet sheet(48, rocketHeight + 2);
  const int x = sheet.middle, foot = sheet.bottom;
  // Fins and nozzle come before the hull, which hides where they join it.
  for (const int side : {-1, 1}) {
    limb(sheet, {x + side * 9, foot - 24}, {x + side * 19, foot - 17}, {x + side * 18, foot - 2}, 4, 1.4f,
         signalRed);
  }
  sheet.fill(wedge(x, foot - 1, 7, x, foot - 16), cylinder(iron.shaded(1), x, 6));
  // The hull is filled row by row, because the cylinder's shading needs each row's own half width
  // to follow the taper.
  for (int up = 7; up < rocketHeight; ++up) {
    const int half = static_cast<int>(std::lround(hullHalfAt(up)));
    const bool isRed = up > 68 || (up > 26 && up < 32), isBrass = up == 68 || up < 9;
    sheet.fill(upright(x, foot - up - 1, half, foot - up), cylinder(isBrass ? foil
                                                                    : isRed ? signalRed
                                                                            : whitewash,
                                                                    x, half));
    if (up == 18 || up == 40) sheet.shade(upright(x, foot - up - 1, half, foot - up), -1);
  }
  for (const auto& [up, radius] : {std::pair{56, 5.0f}, {44, 2.5f}}) {
    blob(sheet, x, foot - up, radius + 1, radius + 1, foil);
    blob(sheet, x, foot - up, radius - 0.6f, radius - 0.6f, 0x48A8E0);
  }
  sheet.raise(upright(x, foot - 22, 1, foot - 1), signalRed);

  Pixmap picture = sheet.picture();
  // The rows above are cleared before the outline is drawn, so that it closes the cut edge too;
  // the ribs come later and get none. With 26 built, the top 90 - 26 = 64 rows go.
  if (builtHeight < rocketHeight) picture.box(0, 0, sheet.right, foot - builtHeight, {});
  picture.outline();
  for (int up = builtHeight; up < std::min(builtHeight + 9, rocketHeight); ++up) {
    const int half = static_cast<int>(hullHalfAt(up));
    for (int across = -half; across <= half; ++across) {
      // Rungs in the fourth and eighth of the nine rows, posts at every fifth column from the
      // middle, and both edges of the hull.
      if ((up - builtHeight) % 4 == 3 || across % 5 == 0 || std::abs(across) == half)
        picture.set(x + across, foot - up - 1, steel.shaded(across < 0 ? -1 : 0.5f));
    }
  }
  return picture;
}

Pixmap paintRocket(const Order& order) {
  Sheet sheet(order, 2);
  // The number counts tenths, cut to whole pixels: 3 gives 264 / 10 = 26, and 10 gives the full
  // 88, which leaves no ribs.
  sheet.stand(rocket(order.number(0) * rocketHeight / 10), sheet.middle, sheet.bottom - padHeight);
  return sheet.picture();
}

Pixmap paintLiftOff(const Order& order) {
  Sheet sheet(order, 2);
  const int frame = order.number(0), x = sheet.middle, pad = sheet.bottom - 22 - padHeight;
  // The climb grows with the square of the frame: 18 at frame 4, 72 at frame 8. The fire grows by
  // 7 a frame and stays at 34 from frame 5 on.
  const int foot = pad - frame * frame * 9 / 8, fire = std::min(frame * 7, 34);
  float half = 7;
  for (const Ink heat : {Ink(0xF06030), Ink(0xFFB848), Ink(0xFFF8D0)}) {
    // Each hotter wedge is narrower and shorter, so the one before shows around it: a fire of 28
    // gives lengths of 28, 20 and 12.
    if (frame > 0) sheet.shine(wedge(x, foot - 1, half, x, foot + static_cast<int>(fire * half / 7)), heat);
    half -= 2;
  }
  sheet.stand(rocket(rocketHeight), x, foot);
  for (int puff = 0; puff < frame * 3; ++puff) {
    // chance gets the puff's number and not the frame, so that its luck belongs to the puff, while
    // the frame makes it swell, rise and spread.
    const float luck = chance(puff, 3), size = 3 + luck * 3 + static_cast<float>(frame) / 4;
    const int spread =
        static_cast<int>((chance(puff, 4) - 0.5f) * static_cast<float>(std::min(20 + frame * 6, 66)));
    blob(sheet, x + spread, pad + 4 - static_cast<int>(luck * static_cast<float>(frame)), size, size * 0.8f,
         0xE0D0E0);
  }
  return sheet.picture();
}

// The pet mole's colleagues: the first five hammer, the last two dance.
Pixmap paintWorker(const Order& order) {
  Sheet sheet(order, 2);
  const int worker = order.number(0);
  constexpr int onRopes = 3, lastBuilder = 5;
  if (worker == onRopes) {
    for (const int side : {-13, 11}) sheet.fill(box(sheet.middle + side, 0, 1, sheet.bottom), bone);
    sheet.raise(box(sheet.middle - 14, sheet.bottom - 2, 27, 2), timber.shaded(1));
  }
  // Adding the worker's number to the frame shifts the motion, so that neighbours aren't in step.
  const Pixmap mole = pets::Look("mole", worker % 3 == 2 ? "evolved" : "plain")
                          .draw(worker <= lastBuilder ? "attack" : "walk", (order.number(1) + worker) % 4,
                                sheet.right, sheet.bottom);
  const bool facesLeft = worker == 2 || (worker > onRopes && worker < 7);
  // The worker on the ropes stands two pixels higher, on top of the plank.
  sheet.stand(facesLeft ? mole.mirrored() : mole, sheet.middle, sheet.bottom - (worker == onRopes ? 2 : 0));
  return sheet.picture();
}

// --- Satellites -------------------------------------------------------------------------------------

// Two wings of that length, over which a gleam wanders.
void solarWings(Sheet& sheet, int y, int inner, int length, int half, int frame) {
  // The strut reaches one pixel into both wings, so that no gap shows; the wings are drawn over
  // its ends.
  sheet.fill(upright(sheet.middle, y, inner + 1, y + 1), steel);
  for (const int left : {sheet.middle - inner - length, sheet.middle + inner + 1}) {
    sheet.fill(box(left, y - half, length, 2 * half + 1), [&](Spot spot) {
      if ((spot.x - left) % 4 == 3 || spot.y == y) return solarBlue.shaded(-2);
      // The gleam is a slanting band, five pixels wide in a row, that moves 8 to the right per
      // frame: in the middle row it is centred on column 24 at frame 3.
      return solarBlue.shaded(std::abs(spot.x + spot.y - y - frame * 8) < 3 ? 3 : 0);
    });
  }
}

void satelliteBody(Sheet& sheet, int kind, int y) {
  const int x = sheet.middle;
  switch (kind) {
    case 1:  // a relay
      sheet.raise(upright(x, y - 5, 5, y + 8), masonry(foil, 4, 5));
      return dish(sheet, x + 1, y - 10, 6);
    case 2:  // a ball with feelers
      // Division rounds towards zero, so the knees stay symmetric: -4, -1, 1 and 4. The ball comes
      // later and hides the roots.
      for (const int side : {-9, -3, 3, 9})
        limb(sheet, {x, y}, {x + side / 2, y + 8}, {x + side, y + 15}, 0.3f, 0.3f, steel);
      blob(sheet, x, y, 8, 8, 0xC8D0E8);
      return blob(sheet, x, y, 3, 3, signalRed);
    case 3:  // a telescope
      sheet.fill(upright(x, y - 12, 4, y + 12), cylinder(whitewash, x, 4));
      sheet.fill(upright(x, y + 4, 5, y + 13), cylinder(0x8850C0, x, 5));
      sheet.fill(oval(x, y - 12, 5, 2), foil);
      return sheet.shine(oval(x, y - 12, 3, 1), Ink(0x78E0F0));
    case 4:  // a station
      sheet.fill(upright(x, y - 11, 1, y + 12), steel);
      sheet.raise(oval(x, y, 12, 12) - oval(x, y, 8, 8), Ink(0x58C0A8));
      // The ports lie about 9.9 from the middle, within the ring between 8 and 12.
      for (const Point port : {Point{-7, -7}, {7, -7}, {-7, 7}, {7, 7}})
        sheet.shine(box(x + port.x, y + port.y, 1, 2), lamplight);
      return blob(sheet, x, y, 4, 4, whitewash);
    default:  // the moles' own chick
      blob(sheet, x, y - 9, 1, 2, foil);
      blob(sheet, x, y, 9, 8, 0xFCD848);
      for (const int side : {-4, 4}) sheet.shine(upright(x + side, y - 2, 0, y + 1), darkness);
      sheet.fill(wedge(x, y + 1, 2, x, y + 5), girder);
  }
}

// The lists are the kind and the frame.
Pixmap paintSatellite(const Order& order) {
  Sheet sheet(order, 3);
  const int kind = order.number(0), frame = order.number(1), y = sheet.bottom / 2;
  const bool unfolds = order.words.at(0) == "unfolding";
  // Inner and length add up to 25, so all kinds span the same width; the station's ring of radius
  // 12 needs the wider gap.
  const int inner = kind == 4 ? 14 : 10, length = 25 - inner;
  // Unfolding takes until frame 4: a length of 15 goes through 0, 3, 7, 11 and 15. Odd kinds have
  // wings of half height 6, even ones 4.
  solarWings(sheet, y, inner, unfolds ? length * frame / 4 : length, 4 + kind % 2 * 2, frame);
  satelliteBody(sheet, kind, y);
  // The lamp is drawn last, over the body: dark in frames 0 and 1, green in 2 and 3.
  sheet.shine(box(sheet.middle + 2, y + 5, 2, 1), frame / 2 % 2 ? Ink(0x80FF90) : iron);
  return sheet.outlined();
}

Pixmap paintSatelliteIcon(const Order& order) {
  Sheet sheet(order, 2);
  solarWings(sheet, 17, 5, 7, 3, 1);
  sheet.raise(upright(sheet.middle, 13, 3, 23), foil);
  dish(sheet, sheet.middle + 1, 7, 5);
  return sheet.outlined();
}

// These names are what orders call the painters by. The rocket and the lift-off read one number,
// the worker and the satellite two, and the satellite also a word.
const Painter pad("town_pad", paintPad);
const Painter listeningDish("town_dish", paintDish);
const Painter growingRocket("town_rocket", paintRocket);
const Painter liftOff("town_lift_off", paintLiftOff);
const Painter workers("town_worker", paintWorker);
const Painter satellites("town_satellite", paintSatellite);
const Painter satelliteIcon("town_satellite_icon", paintSatelliteIcon);

}  // namespace

}  // namespace home
