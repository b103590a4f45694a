/*
 * Runs particle emitters through chosen stretches of time and checks how many particles live,
 * where they are drawn and what is read from particle files. Most tests begin with dot(), a style
 * without chance in it, and change the few values they need. A step takes its length in seconds,
 * so counts and places can be reckoned by hand.
 */
#include "engine/nodes/Particles.h"

#include "tests/support/DrawingTest.h"

namespace {

class ParticlesTest : public DrawingTest {
 protected:
  ParticlesTest() { addPicture("dot.png", 10, 10); }

  // One white dot that stands where it was born.
  static ParticleStyle dot() {
    // In the pairs the second number is the variance; 0 makes them exact. At 1000 births a second
    // the one dot is there after a single frame, and equal colours keep it from fading.
    ParticleStyle style;
    style.total = 1;
    style.rate = 1000;
    style.life = {10, 0};
    style.speed = {0, 0};
    style.startSize = {10, 0};
    style.endColor = style.startColor;
    style.picture = "dot.png";
    return style;
  }
};

TEST_F(ParticlesTest, ABornParticleLivesItsTime) {
  ParticleStyle style = dot();
  style.total = 15;
  style.rate = 10;
  style.life = {2, 0};
  auto* particles = Particles::create(style);
  scene()->add(particles);
  step(0.5f);
  EXPECT_EQ(particles->count(), 5);
  // Births that found no room are not made up for.
  step(1.25f);
  // Twelve births were due in this step, but there was room for ten.
  EXPECT_EQ(particles->count(), 15);
  step(0.75f);
  // At 2.5 seconds the first ones have passed their age of 2, and new births have filled their
  // places.
  EXPECT_EQ(particles->count(), 15);

  // Taken off it stands still, and added again it goes on.
  const RefPtr<Particles> keep(particles);
  // Stops new births but leaves the living alone, so the count can show whether time passes for
  // them.
  particles->style().total = 0;
  particles->removeFromParent();
  step(10);
  EXPECT_EQ(particles->count(), 15);
  scene()->add(particles);
  step(10);
  EXPECT_EQ(particles->count(), 0);
}

TEST_F(ParticlesTest, BirthsEndWithTheDuration) {
  ParticleStyle style = dot();
  style.total = 100;
  style.rate = 10;
  style.duration = 1;
  auto* particles = Particles::create(style);
  scene()->add(particles);
  for (int frame = 0; frame < 30; ++frame) step(0.1f);
  // One second at 10 births a second. Neither the total of 100 nor the life of 10 seconds limits
  // the count in these 3 seconds.
  EXPECT_EQ(particles->count(), 10);
}

TEST_F(ParticlesTest, ParticlesStayWhenTheEmitterMoves) {
  auto* particles = Particles::create(dot());
  particles->setPosition(30, 50);
  particles->setScale(2);
  particles->setRotation(90);
  scene()->add(particles);
  step();
  particles->setPosition(70, 20);
  step();
  const Rgba nothing(0, 0, 0, 0);
  EXPECT_EQ(drawn(scene(), {100, 100}, 30, 50), Rgba(Rgb::white));
  // At scale 2 the dot is 20 wide and covers 20 to 40 across and 40 to 60 upwards: (38, 58) is
  // inside it and (42, 50) outside. The quarter turn leaves a square as it was.
  EXPECT_EQ(drawn(scene(), {100, 100}, 38, 58), Rgba(Rgb::white));
  EXPECT_EQ(drawn(scene(), {100, 100}, 42, 50), nothing);
  EXPECT_EQ(drawn(scene(), {100, 100}, 70, 20), nothing);
}

TEST_F(ParticlesTest, MoveByTheirSpeedAndGravity) {
  ParticleStyle style = dot();
  style.angle = {0, 0};
  style.speed = {20, 0};
  style.gravity = {0, 10};
  style.endColor = {255, 255, 255, 0};
  auto* particles = Particles::create(style);
  particles->setPosition(10, 10);
  scene()->add(particles);
  step(0.1f);
  // Small steps keep the summed movement close to the exact one: half of 10 times 2 squared is 20
  // upwards.
  for (int frame = 0; frame < 200; ++frame) step(0.01f);
  // After 2 of 10 seconds: 40 to the right, 20 up, and a fifth of its light gone.
  EXPECT_EQ(drawn(scene(), {100, 100}, 50, 30), Rgba(255, 255, 255, 204));
  // The dot reaches 5 to either side of its middle at 50, so nothing may be left at 42.
  EXPECT_EQ(drawn(scene(), {100, 100}, 42, 30).a, 0);
}

TEST_F(ParticlesTest, ReadsParticleFiles) {
  addPicture("effects/dot.png", 10, 10);
  // Numbers may be written as real or integer, and keys that are absent keep the style's defaults.
  addFile("effects/dust.plist", R"(<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0"><dict>
  <key>maxParticles</key><real>30</real>
  <key>particleLifespan</key><real>1.5</real>
  <key>particleLifespanVariance</key><real>0.5</real>
  <key>speed</key><integer>40</integer>
  <key>gravityy</key><real>-12</real>
  <key>radialAccelVariance</key><real>3</real>
  <key>finishParticleSize</key><real>-1</real>
  <key>startColorRed</key><real>0.2</real>
  <key>blendFuncDestination</key><integer>1</integer>
  <key>textureFileName</key><string>dot.png</string>
</dict></plist>)");
  auto* particles = Particles::create("effects/dust.plist");
  const ParticleStyle& style = particles->style();
  EXPECT_EQ(style.total, 30);
  // The file gives no rate, so it follows from the others: 30 particles over a life of 1.5
  // seconds.
  EXPECT_EQ(style.rate, 20);
  EXPECT_EQ(style.life.value, 1.5f);
  EXPECT_EQ(style.life.variance, 0.5f);
  EXPECT_EQ(style.speed.value, 40);
  EXPECT_EQ(style.gravity, Vec2(0, -12));
  EXPECT_EQ(style.radial.variance, 3);
  // 0.2 of 255 is 51; the other parts are not in the file and stay full.
  EXPECT_EQ(style.startColor, Rgba(51, 255, 255, 255));
  EXPECT_TRUE(style.additive);
  // The picture's name counts from the folder of the particle file, although a dot.png exists
  // outside it too.
  EXPECT_EQ(style.picture, "effects/dot.png");

  // A damaged file neither stalls the game nor draws what no screen can.
  addFile("effects/huge.plist", R"(<plist><dict>
  <key>maxParticles</key><integer>2000000000</integer>
  <key>particleLifespan</key><real>1</real>
  <key>startParticleSize</key><real>100000000</real>
  <key>rotationStart</key><real>45</real>
  <key>textureFileName</key><string>dot.png</string>
</dict></plist>)");
  auto* huge = Particles::create("effects/huge.plist");
  scene()->add(huge);
  step(0.1f);
  // Taken at its word, the file would ask for 200 million births in this tenth of a second.
  EXPECT_LT(huge->count(), 10000);
  drawn(huge, {20, 20});

  // A file that is not there still gives a node that can be added and run; it just stays empty.
  auto* missing = Particles::create("effects/none.plist");
  scene()->add(missing);
  run(1);
  EXPECT_EQ(missing->count(), 0);
}

TEST_F(ParticlesTest, SnowCoversTheWindow) {
  ParticleStyle style = Particles::snow();
  style.picture = "dot.png";
  style.rate = 1000;
  auto* snow = Particles::create(style);
  // The middle of the window's upper edge.
  snow->setPosition(375, 1334);
  scene()->add(snow);
  step(0.5f);
  const Pixels picture = drawn(scene(), {750, 1334});
  for (const int left : {0, 250, 500}) {
    bool falls = false;
    // Looks at the fourth byte of each pixel, its opacity, in the second row from the top. Each
    // third of the width must have at least one flake there.
    for (int x = left; x < left + 250; ++x) falls = falls || picture.row(1)[4 * x + 3] > 0;
    EXPECT_TRUE(falls) << left;
  }
}

}  // namespace
