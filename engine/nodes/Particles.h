#pragma once

#include <vector>

#include "engine/nodes/Node.h"

class Texture;

// A value and how far each particle's may lie from it.
struct Spread {
  float value = 0;
  float variance = 0;
};

// How particles are born and move; angles in degrees, counted from the right, anticlockwise.
struct ParticleStyle {
  int total = 100;
  float rate = 10;      // born a second
  float duration = -1;  // seconds of birth; below 0 without end
  Spread life{1, 0};    // seconds
  Spread angle{90, 0};
  Spread speed{50, 0};
  Spread startSize{16, 0};
  Spread endSize{-1, 0};      // below 0: as at the start
  Spread startSpin, endSpin;  // clockwise, as nodes turn
  Vec2 positionVariance;
  Vec2 gravity;
  Spread radial, tangential;  // acceleration from and around the emitter
  Rgba startColor, endColor{255, 255, 255, 0};
  Rgba startColorVariance{0, 0, 0, 0}, endColorVariance{0, 0, 0, 0};
  bool additive = false;
  std::string picture;
};

// An emitter. It plays by itself while its node is in the scene; its particles stay where they were born
// when it moves. Without a picture nothing is drawn.
class Particles : public Node {
 public:
  Particles();
  ~Particles() override;

  // Reads an emitter from a .plist file; a missing one gives an empty node.
  static Particles* create(const std::string& path);
  static Particles* create(const ParticleStyle& style);
  // Snow over the whole window, to start from.
  static ParticleStyle snow();
  bool init() override;
  virtual bool init(const ParticleStyle& style);

  // May be changed while it plays; particles already born keep what they have.
  ParticleStyle& style() { return _style; }
  void setPicture(const std::string& path);
  int count() const;

  void onEnter() override;
  void setPosition(Vec2 position) override;
  using Node::setPosition;
  void update(float seconds) override;
  void draw(Canvas& canvas) override;

 private:
  struct Particle;
  Particle bear() const;

  ParticleStyle _style;
  RefPtr<Texture> _texture;
  std::vector<Particle> _particles;
  float _owed = 0;
  float _age = 0;
};
