// What surrounds the hero for a while, and the souls that fly about him.

#include "effects/Frame.h"

namespace effects {

namespace {

constexpr int loopFrames = 4;

// White flames with a bright edge, through which the place shows.
Pixmap paintAura(const Order& order) {
  Blaze body = blazeFor(order);
  const float phase = fullTurn * frameOf(order) / loopFrames;
  const float middle = body.middle().x, ground = body.height() - 1.0f;
  body.streak({middle, ground - 13}, {middle, ground - 24}, 17, 14);
  for (int tongue = -3; tongue <= 3; ++tongue) {
    const float flicker = phase + 2.3f * tongue;
    const float height = 46 - 2.4f * tongue * tongue + 3 * std::sin(flicker);
    body.streak({middle + 4.2f * tongue, ground - height + 17},
                {middle + 6.6f * tongue + std::cos(flicker), ground - height}, 5.5f, 0.6f);
  }
  Pixmap picture(body.width(), body.height());
  for (int y = 0; y < body.height(); ++y) {
    for (int x = 0; x < body.width(); ++x) {
      const auto isWithin = [&](int depth) {
        return body.at(x - depth, y) > 0 && body.at(x + depth, y) > 0 && body.at(x, y - depth) > 0;
      };
      if (body.at(x, y) > 0) picture.set(x, y, Ink(0xFFFFFF, isWithin(3) ? 36 : isWithin(1) ? 100 : 220));
    }
  }
  return picture;
}

// "buff SIGN RAMP PIXEL X": a ring at the feet of a hero who stands at x, and signs that rise beside him.
Pixmap paintBuff(const Order& order) {
  const int pixel = std::stoi(order.words.at(2));
  const float heroX = std::stof(order.words.at(3));
  const int frame = frameOf(order);

  Blaze signs = blazeFor(order, pixel);
  const float ground = signs.height() - 5.0f;
  constexpr Point starts[] = {{-9, -5}, {16, -28}, {13, -4}, {-9, -30}};
  for (int i = 0; i < loopFrames; ++i) {
    const int age = (frame + i) % loopFrames;
    signs.sign(age == loopFrames - 1 ? "glint" : order.words.at(0),
               {heroX + starts[i].x, ground + starts[i].y - 2 * age});
  }
  Pixmap rising = signs.coloured(order.words.at(1));
  rising.outline();

  Blaze ring = blazeFor(order, pixel);
  ring.ring({heroX, ground}, 12.0f + frame % 2, 2.4f, 4);
  // Its far side is behind his feet.
  ring.box(static_cast<int>(heroX) - 8, 0, 17, static_cast<int>(ground), 0);
  Pixmap picture = ring.coloured(order.words.at(1));
  picture.stamp(rising, 0, 0);
  return picture;
}

// Hearts and twinkles that spring from the hero.
Pixmap paintBlessing(const Order& order) {
  Blaze blaze = blazeFor(order);
  const int frame = frameOf(order);
  const Point chest{15, blaze.height() - 20.0f};
  blaze.ring(chest, 5 + 3.0f * frame, 3.9f - frame);
  constexpr int count = 8;
  for (int i = 0; i < count; ++i) {
    const float angle = fullTurn * i / count, distance = 7 + 4.0f * frame;
    const Point place = chest.moved(angle, distance);
    // The picture ends close behind his back.
    if (place.x >= 3) blaze.sign(frame == 3 ? "glint" : i % 2 ? "heart" : "twinkle", place);
  }
  return blaze.coloured("pink");
}

// Streaks of fire that stream to the left, in a loop of six frames.
Pixmap paintTrail(const Order& order) {
  Blaze blaze = blazeFor(order);
  constexpr int frames = 6;
  const float tip = blaze.width() - 5.0f, middle = blaze.middle().y;
  for (int lane = -4; lane <= 4; ++lane) {
    const float age = static_cast<float>((frameOf(order) + (lane + 4) * (lane + 7) / 2) % frames) / frames;
    const float y = middle + 4.4f * lane, front = tip - 1.3f * lane * lane;
    const float end = front - 26 - 18 * age;
    blaze.streak({front, middle + 3.4f * lane}, {end, y}, 3.4f - 0.3f * std::abs(lane), 0.5f);
    blaze.streak({end - 5 - 8 * age, y}, {end - 16 - 2 * age, y}, 1.5f - age, 0.5f);
  }
  return blaze.coloured("fire");
}

// In eight frames, light gathers and then bursts.
Pixmap paintSummons(const Order& order) {
  Blaze blaze = blazeFor(order);
  const float burst = frameOf(order) - 4.0f;
  if (burst < 0) {
    blaze.rays(blaze.middle(), 8, 0, -3 * burst, 5 - 3 * burst, 1.2f);
    blaze.streak(blaze.middle(), blaze.middle(), 6 + burst, 6 + burst);
  } else {
    if (burst > 1) blaze.ring(blaze.middle(), 3 + 3 * burst, 4 - burst);
    blaze.rays(blaze.middle(), 8, 0, 5 * burst, 17, 3 - 0.7f * burst);
  }
  return blaze.coloured("white");
}

Pixmap paintTwinkle(const Order& order) {
  Blaze blaze = blazeFor(order);
  blaze.sign("twinkle", blaze.middle());
  return blaze.coloured("white");
}

// It is whole in the first of nine frames, and then fades into twinkles.
Pixmap paintSoul(const Order& order) {
  constexpr float frames = 9;
  const int frame = frameOf(order);
  Blaze soul = blazeFor(order), twinkles = blazeFor(order);
  soul.sign("soul", {soul.middle().x, soul.middle().y - frame / 2});
  Pixmap picture = soul.coloured("blue");
  picture.outline();
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      if (!dithered(x, y, 1 - 1.4f * frame / frames)) picture.set(x, y, Ink());
    }
  }
  constexpr int count = 5;
  for (int i = 0; frame > 0 && i < count; ++i)
    twinkles.sign(frame < 6 ? "twinkle" : "glint",
                  soul.middle().moved(fullTurn * i / count + 0.25f * frame, 7 + 0.7f * frame));
  picture.stamp(twinkles.coloured("blue"), 0, 0);
  return picture;
}

const Painter painters[] = {{"aura", paintAura},   {"buff", paintBuff},       {"blessing", paintBlessing},
                            {"trail", paintTrail}, {"summons", paintSummons}, {"twinkle", paintTwinkle},
                            {"soul", paintSoul}};

}  // namespace

}  // namespace effects
