/*
 * Simulates and draws a particle emitter. A style, built in code or read from a property list,
 * gives mean values and variances; each particle draws its own numbers from them once, at birth.
 * Every update first moves the living particles and removes the dead, then adds the births that
 * are due. Drawing changes nothing: it derives size, spin and colour from a particle's age as a
 * share of its life.
 */
#include "engine/nodes/Particles.h"

#include <filesystem>
#include <random>

#include "engine/app/View.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"

// Its position in the node's space is source + place. They are kept apart so that moving the
// emitter can shift the source without disturbing the radial and tangential directions, which come
// from place alone.
struct Particles::Particle {
  Vec2 source;  // where the emitter stood at its birth, in the node's space
  Vec2 place;   // from there
  Vec2 velocity;
  float radial, tangential;
  float age, life;
  float startSize, endSize;
  float startSpin, endSpin;
  Rgba startColor, endColor;

  // False at the end of its life.
  bool move(Vec2 gravity, float seconds) {
    const float distance = place.length();
    // At the source itself there is no direction, and the zero vector avoids a division by 0.
    const Vec2 outward = distance > 0 ? place * (1 / distance) : Vec2();
    // Outward turned a quarter anticlockwise: (1, 0) becomes (0, 1).
    const Vec2 around(-outward.y, outward.x);
    // The new velocity already counts for this step's movement, so the order of these two lines
    // affects the paths.
    velocity += (gravity + outward * radial + around * tangential) * seconds;
    place += velocity * seconds;
    age += seconds;
    return age < life;
  }
};

namespace {

// A generator of its own: what is only looks must not disturb the game's draws.
float vary(Spread spread) {
  // Shared by all emitters and seeded by default, so its sequence is the same in every run.
  static std::minstd_rand generator;
  // A value of 50 with variance 10 gives numbers from 40 to 60, evenly spread.
  return spread.value + spread.variance * std::uniform_real_distribution<float>(-1, 1)(generator);
}

// Larger ones cover every screen, and from some size on the screen can't draw them.
float varySize(Spread spread) {
  constexpr float largest = 4096;
  // The order of the arguments matters: std::max returns its first one when the other is NaN, so
  // NaN ends as 0.
  return std::min(std::max(0.0f, vary(spread)), largest);
}

uint8_t vary(uint8_t value, uint8_t variance) {
  // Clamped before the cast, since converting a float outside the byte's range is undefined. 250
  // with variance 20 can reach 270 and is then 255.
  return static_cast<uint8_t>(std::clamp(vary(Spread{float(value), float(variance)}), 0.0f, 255.0f));
}

Rgba vary(Rgba color, Rgba variance) {
  return {vary(color.r, variance.r), vary(color.g, variance.g), vary(color.b, variance.b),
          vary(color.a, variance.a)};
}

float between(float start, float end, float progress) {
  return start + (end - start) * progress;
}

Rgba between(Rgba start, Rgba end, float progress) {
  const auto channel = [progress](uint8_t a, uint8_t b) {
    // Progress stays below 1 for living particles, so the result lies between the two bytes. The
    // fraction is cut off: halfway from 255 to 0 is 127.
    return static_cast<uint8_t>(between(a, b, progress));
  };
  return {channel(start.r, end.r), channel(start.g, end.g), channel(start.b, end.b), channel(start.a, end.a)};
}

Vec2 atAngle(float degrees, float length) {
  const float radians = degrees * static_cast<float>(M_PI / 180);
  return {std::cos(radians) * length, std::sin(radians) * length};
}

// Reads a particle file; what it leaves out stays as it is in every style, but without a number of
// particles, as in a missing file, there are none.
class StyleReader {
 public:
  explicit StyleReader(const std::string& path) : _path(path), _values(readPropertyList(Files::read(path))) {}

  ParticleStyle read() const {
    ParticleStyle style;
    // No file may stall the game.
    constexpr int most = 10'000;
    style.total = std::min(_values["maxParticles"].toInt(), most);
    read("duration", style.duration);
    read("particleLifespan", style.life);
    // Births keep pace with deaths when the emitter is full: 100 particles living 2 seconds need
    // 50 a second. Without a positive life the style's own rate stays.
    if (style.life.value > 0) style.rate = static_cast<float>(style.total) / style.life.value;
    read("angle", style.angle);
    read("speed", style.speed);
    read("startParticleSize", style.startSize);
    read("finishParticleSize", style.endSize);
    read("rotationStart", style.startSpin);
    read("rotationEnd", style.endSpin);
    // This key and the acceleration keys below don't follow the naming that the Spread overload
    // expects, so they are read one number at a time.
    read("sourcePositionVariancex", style.positionVariance.x);
    read("sourcePositionVariancey", style.positionVariance.y);
    read("gravityx", style.gravity.x);
    read("gravityy", style.gravity.y);
    read("radialAcceleration", style.radial.value);
    read("radialAccelVariance", style.radial.variance);
    read("tangentialAcceleration", style.tangential.value);
    read("tangentialAccelVariance", style.tangential.variance);
    read("startColor", style.startColor);
    read("startColorVariance", style.startColorVariance);
    read("finishColor", style.endColor);
    read("finishColorVariance", style.endColorVariance);
    // The file has the number of the graphics library's "one" there.
    style.additive = _values["blendFuncDestination"].toInt() == 1;
    // The picture lies beside the file that names it.
    const std::string picture = _values["textureFileName"].toText();
    // "fx/snow.plist" naming "flake.png" gives "fx/flake.png".
    if (!picture.empty()) style.picture = std::filesystem::path(_path).replace_filename(picture).string();
    return style;
  }

 private:
  void read(const std::string& key, float& value) const {
    // A missing key leaves the default that ParticleStyle gave.
    if (_values.has(key)) value = static_cast<float>(_values[key].toDouble());
  }
  void read(const std::string& key, Spread& spread) const {
    read(key, spread.value);
    read(key + "Variance", spread.variance);
  }
  // Given as fractions of 1.
  void read(const std::string& key, uint8_t& channel) const {
    if (_values.has(key))
      channel = static_cast<uint8_t>(std::lround(255 * std::clamp(_values[key].toDouble(), 0.0, 1.0)));
  }
  void read(const std::string& key, Rgba& color) const {
    read(key + "Red", color.r);
    read(key + "Green", color.g);
    read(key + "Blue", color.b);
    read(key + "Alpha", color.a);
  }

  // Only a reference, so the reader must not outlive the string it was made with.
  const std::string& _path;
  const ValueMap _values;
};

}  // namespace

// Defined here because the header only declares Particle and Texture, and the members that hold
// them need the complete types.
Particles::Particles() = default;
Particles::~Particles() = default;

Particles* Particles::create(const std::string& path) {
  return create(StyleReader(path).read());
}

Particles* Particles::create(const ParticleStyle& style) {
  return make<Particles>(style);
}

ParticleStyle Particles::snow() {
  ParticleStyle style;
  style.total = 700;
  style.life = {45, 15};
  style.angle = {-90, 5};
  style.speed = {5, 1};
  style.startSize = {10, 5};
  // Half the width to either side of the emitter covers the whole window when it stands in the
  // middle.
  style.positionVariance = {View::windowSize().width / 2, 0};
  style.gravity = {0, -1};
  style.radial = style.tangential = {0, 1};
  return style;
}

bool Particles::init() {
  return init(ParticleStyle());
}

bool Particles::init(const ParticleStyle& style) {
  if (!Node::init()) return false;
  _style = style;
  setPicture(style.picture);
  return true;
}

void Particles::setPicture(const std::string& path) {
  _style.picture = path;
  _texture = Textures::load(path);
}

int Particles::count() const {
  return static_cast<int>(_particles.size());
}

void Particles::onEnter() {
  Node::onEnter();
  startUpdate();
}

void Particles::setPosition(Vec2 position) {
  // Taken before the move; afterwards the same world point is expressed in the moved node's space.
  // If an unscaled, unturned node goes 10 to the right, each source shifts by (-10, 0) and the
  // particles stay put on screen. A moving parent doesn't pass through here and takes them along.
  const Vec2 before = toWorld({});
  Node::setPosition(position);
  if (_particles.empty()) return;
  const Vec2 left = toNode(before);
  for (Particle& particle : _particles) particle.source += left;
}

void Particles::update(float seconds) {
  // The predicate also does the moving; it is called exactly once for each particle.
  std::erase_if(_particles, [&](Particle& particle) { return !particle.move(_style.gravity, seconds); });

  // Compared before the time is added, so the frame that crosses the end still has births, while a
  // duration of 0 has none. Particles already born live on after the end.
  const bool ended = _style.duration >= 0 && _age >= _style.duration;
  _age += seconds;
  if (ended) return;
  // Keeps the fraction between frames: at 10 a second and 60 frames a second about every sixth
  // frame has a birth.
  _owed += _style.rate * seconds;
  for (; _owed >= 1; --_owed) {
    // Births that find no room are not made up for.
    if (count() >= _style.total) {
      _owed = 0;
      return;
    }
    _particles.push_back(bear());
  }
}

Particles::Particle Particles::bear() const {
  Particle particle{};
  // The source stays at (0, 0), the emitter itself. The scatter goes into place, so radial
  // acceleration points away from the emitter and not from the spot of birth.
  particle.place = {vary(Spread{0, _style.positionVariance.x}), vary(Spread{0, _style.positionVariance.y})};
  particle.velocity = atAngle(vary(_style.angle), vary(_style.speed));
  particle.radial = vary(_style.radial);
  particle.tangential = vary(_style.tangential);
  // The lower bound keeps draw from dividing by 0.
  particle.life = std::max(0.01f, vary(_style.life));
  particle.startSize = varySize(_style.startSize);
  particle.endSize = _style.endSize.value < 0 ? particle.startSize : varySize(_style.endSize);
  particle.startSpin = vary(_style.startSpin);
  particle.endSpin = vary(_style.endSpin);
  particle.startColor = vary(_style.startColor, _style.startColorVariance);
  particle.endColor = vary(_style.endColor, _style.endColorVariance);
  return particle;
}

void Particles::draw(Canvas& canvas) {
  if (!_texture) return;
  // Read once before the loop, because setSpace is called again for each particle.
  const Rgba shown = canvas.color();
  for (const Particle& particle : _particles) {
    const float progress = particle.age / particle.life;
    const float size = between(particle.startSize, particle.endSize, progress);
    const float spin = between(particle.startSpin, particle.endSpin, progress);
    const Rgba color = shown * between(particle.startColor, particle.endColor, progress);
    const Vec2 centre = particle.source + particle.place;
    // Spin counts clockwise and atAngle anticlockwise, hence the minus. A spin of 90 turns the
    // picture's right side to point down.
    const Vec2 right = atAngle(-spin, 1);
    const Transform turned{right.x, right.y, -right.y, right.x, centre.x, centre.y};
    canvas.setSpace(worldTransform() * turned, shown);
    canvas.quad(_texture, {-size / 2, -size / 2, size, size}, {0, 0, 1, 1}, color, _style.additive);
  }
}
