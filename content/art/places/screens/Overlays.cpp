// What covers the fight during a fever or a time jump, and the box that flies across it.
#include "base/Painter.h"
#include "base/Shape.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/screens/Knight.h"

namespace places {

namespace {

constexpr Look evening{0xB090A0, 0xC03848, 0xFFA040, 0xB098B8},
    timeless{0x6878C8, 0x3840A0, 0x80D8FF, 0x8890D0};

// The bar names its inks itself, so stone, cloth and flame can stay empty.
constexpr Look daylight{{}, {}, {}, 0xFFFFFF};

// The knight with his feet there, and the ghosts that his speed leaves behind, each a step further back.
void stampRunner(Pixmap& picture, int frame, Point feet, Point step, Ink glow) {
  // From the furthest ghost to the knight himself, so that he covers them all.
  for (int back = 3; back >= 0; --back) {
    // Each ghost also shows an earlier stride. The 8 keeps the number from going below 0: frame 0
    // asks for 5, 6, 7 and 8.
    const Pixmap knight = walkingKnight(frame + 8 - back);
    for (int y = 0; y < knight.height(); ++y) {
      for (int x = 0; x < knight.width(); ++x) {
        const Ink ink = knight.at(x, y);
        if (ink.isClear()) continue;
        // The ghosts are flat shapes in the glow's colour, with shares of 0.53, 0.36 and 0.19 from
        // the nearest to the furthest.
        picture.blend(feet.x - knightFeet + x - back * step.x, feet.y - knight.height() + y - back * step.y,
                      back == 0 ? ink : sheer(glow, 0.7f - back * 0.17f));
      }
    }
  }
}

// Wedges round a point, which look the same again when the phase reaches 1.
Texture rays(Point middle, float phase, Ink ink) {
  return [=](Spot spot) {
    constexpr int count = 10;
    // Once round adds ten whole wedges, so the jump of the angle from one half turn to the other
    // leaves no seam.
    const float turn = std::atan2(spot.x - middle.x, spot.y - middle.y) / fullTurn * count + phase;
    return turn - std::floor(turn) < 0.45f ? ink : Ink();
  };
}

// The knight races up a stair in the sky. In eight frames it passes by one arch.
Pixmap paintFeverRun(const Order& order) {
  constexpr int tread = 16, riser = 6, archSpacing = 4 * tread, frames = 8;
  // The stair moves 8 pixels a frame. A ninth frame would have passed 64, one whole arch, and look
  // like the first.
  const int frame = order.number(0) - 1, passed = frame * archSpacing / frames;
  const Point feet{order.width / 2, groundLine - 2};
  Scene scene(2, evening);
  scene.shine(scene.all(), gradient(0, 160, {0x24205C, 0x6A3080, 0xC0506C, 0xF09058}));
  scene.shine(scene.all(),
              rays({feet.x, feet.y - 18}, static_cast<float>(frame) / frames, sheer(0xFFD890, 0.13f)));
  scene.scatter(6, 1,
                [&](int x, float luck) { cloud(scene, x, 74 + static_cast<int>(luck * 90), 22, 0xC87898); });

  const Texture blocks = masonry(evening.stone, 16, riser);
  scene.fill(box(0, 0, order.width, sceneHeight), [&](Spot spot) {
    // From the picture to the stair, which slides left and down along its own slope: 16 pixels
    // across go with 6 down.
    const int x = spot.x + passed, y = spot.y - passed * riser / tread;
    const int surface = feet.y + (feet.x / tread - x / tread) * riser;
    // The surface of the lowest step in this arch's bay. At x = 100 that is step 4, while the
    // surface there belongs to step 6.
    const int bayTop = feet.y + (feet.x / tread - x / archSpacing * 4) * riser;
    const Arch arch{archSpacing / 2, bayTop + 8, 20, 2 * sceneHeight};
    // A clear ink leaves the sky visible. The arch begins 8 rows below the bay's lowest step, so
    // it never cuts into the carpet, which is 3 rows thick.
    if (y < surface || arch.area().has(x % archSpacing, y)) return Ink();
    if (y < surface + 3) return y == surface ? brass.shaded(2) : evening.cloth;
    if (arch.widened(3).area().has(x % archSpacing, y)) return evening.stone.shaded(1);
    // Rows count from the bay's top and the ring is one arch, so every bay has the same stones and
    // the loop closes. Rows can start 18 above the bay's top; the 20 extra courses keep them
    // positive, as masonry divides them.
    return blocks({x, y - bayTop + 20 * riser, archSpacing});
  });
  scene.lamp(feet.x, feet.y - 16, 60, evening.flame);
  for (int streak = 0; streak < 14; ++streak) {
    // The frame is part of the chance, so the streaks jump to new places in each picture. Taking
    // 26 off the width keeps their far ends inside it.
    const int x = static_cast<int>(chance(streak, frame) * (order.width - 26)), y = 30 + streak * 7;
    scene.shine(wedge(x, y, 0.9f, x + 26, y - 10), sheer(0xFFF0C0, 0.7f));
  }
  Pixmap picture = cutOut(scene.litForFight(), 0, 0, order.width, order.height);
  // The ghosts trail to the left and lower, close to the slope of the stair.
  stampRunner(picture, frame, feet, {11, -4}, 0xFFD060);
  return picture;
}

// White, as the game tints it. The middle stays free for the fight.
Pixmap paintFeverLights(const Order& order) {
  constexpr float frames = 6;
  const Point middle{order.width / 2, groundLine - 20};
  const Texture beams = rays(middle, order.number(0) / frames, 0xFFFFFF);
  Pixmap picture(order.width, order.height);
  for (int y = 0; y < order.height; ++y) {
    for (int x = 0; x < order.width; ++x) {
      // Nothing within 18 pixels of the middle, then a quarter more for every 18, up to full
      // strength at 90. At 54 that is about a half, and a tenth between the beams.
      const float strength = banded(std::hypot(x - middle.x, y - middle.y) / 18 - 1, {x, y}) / 4.0f;
      picture.set(x, y, sheer(0xFFFFFF, beams({x, y}).isClear() ? strength / 5 : strength));
    }
  }
  return picture;
}

// The word is "frame" or "fire".
Pixmap paintFeverBar(const Order& order) {
  Scene scene(1, daylight);
  const int width = order.width / pixel, height = order.height / pixel;
  if (order.words.at(0) == "fire") {
    scene.fill(scene.all(), gradient(0, height, {0xF88830, 0xD83828, 0x881830}));
  } else {
    // This box and the next leave out the four corner pixels, which rounds the frame.
    scene.fill(box(1, 0, width - 2, height), darkness);
    scene.fill(box(0, 1, width, height - 2), darkness);
    scene.raise(box(1, 1, width - 2, height - 2) - box(2, 2, width - 4, height - 4), brass.shaded(1));
  }
  return cutOut(scene.lit(), 0, 0, width, height);
}

// Clocks and stars that rush past a road of light.
Pixmap paintTimeStream(const Order& order) {
  Scene scene(3, timeless);
  scene.shine(scene.all(), gradient(0, sceneHeight, {darkness, 0x1C2060, 0x2C48A0, 0x1C2060, darkness}));
  scene.scatter(7, 1, [&](int x, float luck) {
    gear(scene, x, 30 + static_cast<int>(chance(x, 2) * 120), 12 + static_cast<int>(luck * 14),
         timeless.stone);
  });
  for (int i = 0; i < 3; ++i) clockFace(scene, middleOf(i), 40 + i * 22, 16);
  // Gears and clocks have to be painted before this to sink into the haze; the streaks and the
  // road come after it and stay clear.
  scene.recede(0x1C2870, 0.5f);
  scene.shine(scene.all(), [](Spot spot) {
    // Noise below 0.8 gives a negative share, which sheer turns into 0. Above that it rises in
    // flat steps: 0.93 gives 2 steps, or 0.28.
    return sheer(timeless.flame, std::floor((noise(spot, 46, 1) - 0.8f) * 20) * 0.14f);
  });
  scene.shine(scene.rows(groundLine - 2, groundLine + 5), liquid(0x3868C8, 0xB0E8FF, 40, 1));
  return cutOut(scene.litForFight(), 0, 0, order.width, order.height);
}

// The knight in a dial whose marks race round him.
Pixmap paintTimeRunner(const Order& order) {
  constexpr int frames = 30, strides = 32, marks = 12, radius = 27;
  const int frame = order.number(0) - 1;
  const Point feet{order.width / 2, groundLine};
  Pixmap picture(order.width, order.height);
  for (int mark = 0; mark < marks; ++mark) {
    // Two waves of six sizes run round the twelve marks and move on by one mark a frame. Adding
    // the frame count keeps the remainder from going negative, and as 30 is a multiple of 6 the
    // loop closes.
    const float angle = mark * fullTurn / marks, size = (mark + frames - frame) % 6 * 0.45f;
    picture.ellipse(std::round(feet.x + std::sin(angle) * radius),
                    std::round(feet.y - 17 - std::cos(angle) * radius), size, size, brass.shaded(size));
  }
  // Spreads 32 strides over 30 pictures, so two are left out: frame 14 shows stride 14, and frame
  // 15 stride 16.
  stampRunner(picture, frame * strides / frames, feet, {13, 0}, timeless.flame);
  return picture;
}

// The word is the shape that the wings carry; the second list counts their beat.
Pixmap paintFlyingBox(const Order& order) {
  constexpr const char* beat[] = {"up", "up", "level", "down", "down", "level"};
  const int frame = order.number(1) - 1;
  const Palette& palette = Shape::palette("place_mail");
  const Pixmap wing = Shape::named(std::string("place_wing_") + beat[frame]).lit(palette);
  Pixmap load(order.width / pixel, order.height / pixel), picture = load;
  picture.stamp(wing, 1, 2);
  picture.stamp(wing.mirrored(), picture.width() - 1 - wing.width(), 2);
  // Outlined before the load is stamped, so that the load, with an outline of its own, lies
  // cleanly over the wings' inner ends.
  picture.outline();
  // The load sits one pixel higher in the second half of the beat, when the wings press down.
  load.stamp(Shape::named("place_" + order.words.at(0)).lit(palette), wing.width(), frame < 3 ? 8 : 7);
  load.outline();
  picture.stamp(load, 0, 0);
  return picture;
}

// The functions above are local to this file, so they are reached through these objects and the
// names given here.
const Painter feverRun("fever_run", paintFeverRun);
const Painter feverLights("fever_lights", paintFeverLights);
const Painter feverBar("fever_bar", paintFeverBar);
const Painter timeStream("time_stream", paintTimeStream);
const Painter timeRunner("time_runner", paintTimeRunner);
const Painter flyingBox("flying_box", paintFlyingBox);

}  // namespace

}  // namespace places
