// A busy screen, against the cost of drawing its quads alone.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "bench/Recorder.h"
#include "engine/actions/Actions.h"
#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/device/Devices.h"
#include "engine/device/ScreenDevice.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Scene.h"
#include "engine/nodes/Sprite.h"

namespace {
// Atomic, because other threads allocate through the same operator. It needs no code to
// initialise, so it can count allocations made before main.
std::atomic<int64_t> allocations{0};
}

// Not inlined: the compiler would miss that both belong together.
[[gnu::noinline]] void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept {
  std::free(memory);
}
// The compiler may call this form when it knows the size. It has to free just as the other does,
// since the memory came from malloc.
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}

namespace {

constexpr Size screenSize(750, 1334);

// Needs a started engine, since the picture is made on the current screen device.
Texture* makePicture(int side, uint8_t shade) {
  // Four bytes a pixel, so a side of 48 takes 9,216 bytes. The shade fills them all, then the
  // fourth of each pixel is set to 255 to make it opaque.
  std::vector<uint8_t> pixels(size_t{4} * side * side, shade);
  for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
  const auto length = static_cast<float>(side);
  const uintptr_t handle = ScreenDevice::current()->makeTexture(side, side, pixels.data());
  auto* texture = new Texture({length, length}, handle);
  // Nobody here keeps the texture, so it lives on through the plates and sprites that take it.
  texture->autorelease();
  return texture;
}

// 400 sprites, 150 labels and 50 nine-slices, as ten lists of rows would have them.
class BusyScreen {
 public:
  explicit BusyScreen(bool moves) {
    EngineSetup setup;
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    // With SDL_VIDEODRIVER set the frames go to a window, otherwise to a picture in memory.
    auto device =
        std::make_unique<Recorder>(driver ? devices::window("", screenSize) : devices::picture(screenSize));
    // Taken before the device is moved to the engine, which owns it from then on. The pointer is
    // good until Engine::stop in the destructor.
    screen = device.get();
    setup.screen = std::move(device);
    Engine::start(std::move(setup));
    View::setDesignSize(screenSize);

    Scene* scene = Scene::create();
    Scenes::replace(scene);
    Texture* pictures[20];
    // Twenty shades, from 80 to 232 in steps of 8, which all fit into a byte.
    for (int i = 0; i < 20; ++i) pictures[i] = makePicture(48, static_cast<uint8_t>(80 + 8 * i));
    for (int row = 0; row < 50; ++row) {
      auto* plate = NineSlice::create();
      plate->setTexture(pictures[row % 20]);
      plate->setContentSize({360, 50});
      // Two columns of 25 plates: row 49 lands at x 562 and y 1288, still within the height of
      // 1334.
      plate->setPosition(static_cast<float>(187 + 375 * (row % 2)), static_cast<float>(40 + 52 * (row / 2)));
      scene->add(plate);
      for (int i = 0; i < 8; ++i) {
        // The eight sprites of a plate have eight different pictures, so sprites drawn one after
        // the other don't share a texture.
        Sprite* sprite = Sprite::create(pictures[(row + i) % 20]);
        sprite->setPosition(static_cast<float>(20 + 44 * i), 25);
        sprite->setScale(0.5f);
        plate->add(sprite);
        // Two of the eight sprites on each plate move, 100 in all. Each goes out and back in two
        // seconds, so the screen stays much the same however long the run is.
        if (moves && i < 2)
          sprite->run(
              action::forever(action::sequence(action::moveBy(1, {10, 0}), action::moveBy(1, {-10, 0}))));
      }
      for (int i = 0; i < 3; ++i) {
        Label* label = Label::create("Level 1,234", "", 18);
        label->setPosition(static_cast<float>(60 + 110 * i), 25);
        plate->add(label);
      }
    }
    // The first frame does what is only done once. The second is recorded, so that replay has the
    // calls of exactly one settled frame.
    Engine::step(frame);
    screen->record(true);
    Engine::step(frame);
    screen->record(false);
  }
  ~BusyScreen() { Engine::stop(); }

  static constexpr float frame = 1 / 60.0f;
  Recorder* screen;
};

void frameWithActions(benchmark::State& state) {
  BusyScreen busy(true);
  for (auto _ : state) Engine::step(BusyScreen::frame);
}
BENCHMARK(frameWithActions)->Unit(benchmark::kMicrosecond);

// Sends the recorded calls straight to the device, without nodes or actions. What frameWithActions
// takes beyond this is the cost of the engine's own work.
void plainLoopOfTheSameQuads(benchmark::State& state) {
  BusyScreen busy(true);
  for (auto _ : state) busy.screen->replay();
}
BENCHMARK(plainLoopOfTheSameQuads)->Unit(benchmark::kMicrosecond);

// What the layer itself costs.
void frameWithoutDevice(benchmark::State& state) {
  BusyScreen busy(true);
  // Frames now end at the Recorder, while the textures made on the device stay.
  busy.screen->draws = false;
  for (auto _ : state) Engine::step(BusyScreen::frame);
}
BENCHMARK(frameWithoutDevice)->Unit(benchmark::kMicrosecond);

void stillFrame(benchmark::State& state) {
  BusyScreen busy(false);
  busy.screen->draws = false;
  // Read after the screen is built, so that only the frames count. The counter is then divided by
  // the number of iterations.
  const int64_t before = allocations;
  for (auto _ : state) Engine::step(BusyScreen::frame);
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(stillFrame)->Unit(benchmark::kMicrosecond);

// The texts of a list row, which is rebuilt at every reload.
void eightShrinkingLabels(benchmark::State& state) {
  Engine::start({});
  for (auto _ : state) {
    for (int i = 0; i < 8; ++i) {
      // At size 24 this text doesn't fit the box of 150 by 40, so shrinking has real work to do.
      Label* label = Label::create("Strike power +1,234,567% for 30 seconds", "", 24);
      label->setBox({150, 40});
      label->setAlign(Align::centre, Align::centre);
      label->setOverflow(Overflow::shrink);
    }
    // No frame runs here, so without this the labels of every pass would pile up until the end.
    AutoreleasePool::drain();
  }
  Engine::stop();
}
BENCHMARK(eightShrinkingLabels)->Unit(benchmark::kMicrosecond);

}  // namespace
