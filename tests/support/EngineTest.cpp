/*
 * Starts the engine on fakes and a temporary folder, moves its time by hand, and finds and touches
 * nodes as a player would. The constructor sets clock, zone, random seed and language before the
 * engine starts, so that each test begins alike. TearDown() stops the engine, and the destructor
 * then counts the objects left and clears up. Searches go through the overlay first and then the
 * running scene, and presses go through Input at a point. The PNG helpers build a picture byte by
 * byte for addPicture().
 */
#include "tests/support/EngineTest.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>

#include "engine/app/View.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/device/ScreenDevice.h"
#include "engine/device/StoreDevice.h"
#include "engine/files/Files.h"
#include "engine/nodes/Label.h"
#include "engine/platform/Device.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/TextView.h"

namespace {

constexpr int64_t noon = 1700049600;
const Size screen(750, 1334);

// mkdtemp fills in the X's within the name itself and makes the folder, so tests that run side by
// side don't share one.
std::string temporaryFolder() {
  std::string name = (std::filesystem::temp_directory_path() / "gametest.XXXXXX").string();
  return mkdtemp(name.data());
}

// Depth first from the topmost node, so that of equal names the one in front is found.
template <class Fits>
Node* search(Node* node, const Fits& fits) {
  if (!node) return nullptr;
  const Vector<Node*>& children = node->children();
  for (size_t i = children.size(); i-- > 0;) {
    if (Node* found = search(children[i], fits)) return found;
  }
  return fits(node) ? node : nullptr;
}

template <class Fits>
Node* searchAll(const Fits& fits) {
  Node* found = search(Scenes::overlay(), fits);
  return found ? found : search(Scenes::running(), fits);
}

// A null node fits none of the casts and gives "", which text() relies on for unknown names.
std::string textOf(Node* node) {
  if (const auto* label = dynamic_cast<Label*>(node)) return label->text();
  if (const auto* view = dynamic_cast<TextView*>(node)) return view->getString();
  if (const auto* button = dynamic_cast<Button*>(node)) return button->title();
  if (const auto* box = dynamic_cast<EditBox*>(node)) return box->text();
  return "";
}

// Highest byte first, as PNG wants it: 750 becomes 0, 0, 2, 238.
void putNumber(std::string& out, uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) out += static_cast<char>(number >> shift);
}

// The checksum is a CRC-32 over kind and data, while the length counts the data alone.
void putChunk(std::string& png, const std::string& kind, const std::string& data) {
  uint32_t sum = ~0u;
  for (const char c : kind + data) {
    sum ^= static_cast<unsigned char>(c);
    for (int bit = 0; bit < 8; ++bit) sum = sum >> 1 ^ (sum & 1 ? 0xEDB88320u : 0);
  }
  putNumber(png, static_cast<uint32_t>(data.size()));
  png += kind + data;
  putNumber(png, ~sum);
}

// One bit a pixel, stored without compression.
std::string whitePng(int width, int height) {
  // Each row begins with a filter byte, zero for none, and is filled up to whole bytes: 10 pixels
  // take 2.
  const std::string row = std::string(1, '\0') + std::string((width + 7) / 8, '\xFF');
  std::string rows;
  for (int y = 0; y < height; ++y) rows += row;

  std::string packed = "\x78\x01";
  // A stored block has 16 bits for its length, so longer data is split. A picture of 750 by 1334
  // has 1334 rows of 95 bytes, 126730 in all: one block of 65535 and a last one of 61195.
  for (size_t start = 0; start < rows.size(); start += 65535) {
    const size_t length = std::min<size_t>(65535, rows.size() - start);
    packed += start + length == rows.size() ? '\1' : '\0';
    // Low byte first, unlike the PNG numbers, and followed by the complement, which readers
    // compare.
    for (const size_t number : {length, ~length}) {
      packed += static_cast<char>(number);
      packed += static_cast<char>(number >> 8);
    }
    packed += rows.substr(start, length);
  }
  // Adler-32 of the rows themselves, without the block headers.
  uint32_t low = 1, high = 0;
  for (const char c : rows) {
    low = (low + static_cast<unsigned char>(c)) % 65521;
    high = (high + low) % 65521;
  }
  putNumber(packed, high << 16 | low);

  std::string header;
  putNumber(header, static_cast<uint32_t>(width));
  putNumber(header, static_cast<uint32_t>(height));
  // One bit of grey a pixel, so a set bit is white. The length is given because the text would
  // otherwise end at its first zero.
  header += std::string("\1\0\0\0\0", 5);
  std::string png = "\x89PNG\r\n\x1A\n";
  putChunk(png, "IHDR", header);
  putChunk(png, "IDAT", packed);
  putChunk(png, "IEND", "");
  return png;
}

}  // namespace

EngineTest::EngineTest() : EngineTest(std::make_unique<FakeHttp>(), std::make_unique<FakeAudio>()) {}

// The references are bound before the fakes move into the setup, so tests can still reach them
// there. Objects are counted before the engine starts, so its own count as leaks too if they stay.
EngineTest::EngineTest(std::unique_ptr<FakeHttp> network, std::unique_ptr<FakeAudio> speakers)
    : http(*network), audio(*speakers), _folder(temporaryFolder()), _objectsBefore(Ref::liveCount()) {
  setTimeZone("UTC");
  setTime(noon);
  Random::seed(1);
  Device::setLanguage(DeviceLanguage::english);

  EngineSetup setup;
  setup.packageFolder = _folder + "/package";
  setup.writableFolder = _folder + "/writable";
  setup.http = std::move(network);
  setup.audio = std::move(speakers);
  Engine::start(std::move(setup));
  View::setFrameSize(screen);
  View::setDesignSize(screen);
  Scenes::replace(Scene::create());
  step();
}

void EngineTest::TearDown() {
  Engine::stop();
}

EngineTest::~EngineTest() {
  // Objects that only the pool still holds go first, or they would count as leaks.
  AutoreleasePool::drain();
  EXPECT_TRUE(!_expectsNoLeaks || Ref::liveCount() <= _objectsBefore)
      << Ref::liveCount() - _objectsBefore << " objects are left";
  Clock::reset();
  Device::resetLanguage();
  std::filesystem::remove_all(_folder);
}

void EngineTest::step(float seconds) {
  Engine::step(seconds);
}

void EngineTest::run(float seconds) {
  constexpr float frame = 1 / 60.0f;
  // The small subtraction keeps rounding from adding a frame: 0.25 seconds take 15 frames, 0.26
  // take 16, and 0 takes none.
  for (int frames = static_cast<int>(std::ceil(seconds / frame - 0.001f)); frames > 0; --frames) step(frame);
}

void EngineTest::setTime(int64_t seconds) {
  Clock::set(seconds * 1000);
}

void EngineTest::setTimeZone(const std::string& zone) {
  setenv("TZ", zone.c_str(), 1);
  // The C library takes over a changed TZ only with this call.
  tzset();
}

Node* EngineTest::find(const std::string& name) const {
  return searchAll([&](Node* node) { return node->name() == name; });
}

Node* EngineTest::find(int tag) const {
  return searchAll([&](Node* node) { return node->tag() == tag; });
}

Node* EngineTest::findText(const std::string& text) const {
  // Being shown is part of the search, so a hidden node with the same text doesn't hide the
  // visible one.
  return searchAll([&](Node* node) { return textOf(node) == text && node->isShown(); });
}

std::string EngineTest::text(const std::string& name) const {
  return textOf(find(name));
}

// Failures here don't end the test. A null node goes on to press(), which ignores it; a hidden one
// is still pressed.
Node* EngineTest::shown(Node* node, const std::string& what) const {
  if (!node) ADD_FAILURE() << "Nothing on the screen is called " << what;
  if (node && !node->isShown()) ADD_FAILURE() << what << " is hidden";
  return node;
}

void EngineTest::press(Node* node) {
  if (node) press(node->toWorld({node->width() / 2, node->height() / 2}));
}

void EngineTest::press(Vec2 point) {
  Input::press(point);
  Input::release(point);
}

void EngineTest::pressAgain(Vec2 point) {
  Input::pressAgain(point);
  Input::release(point);
}

void EngineTest::drag(Vec2 from, Vec2 to) {
  constexpr int moves = 8;
  Input::press(from);
  for (int i = 1; i <= moves; ++i) {
    step();
    // Each move comes after a frame of its own. From 0 to 80 the finger stops at 10, 20 and so on,
    // and the eighth move ends exactly where it lifts.
    Input::move(from + (to - from) * (static_cast<float>(i) / moves));
  }
  Input::release(to);
}

void EngineTest::type(const std::string& text) {
  EXPECT_TRUE(EditBox::focused()) << "No edit box was pressed before typing " << text;
  // Checked again, since EXPECT_TRUE goes on after a failure.
  if (EditBox::focused()) EditBox::focused()->type(text);
}

void EngineTest::pressEnter() {
  ASSERT_TRUE(EditBox::focused()) << "No edit box was pressed before Enter";
  EditBox::focused()->enter();
}

void EngineTest::usePackage(const std::string& folder) {
  Files::setFolders(folder, Files::writableFolder());
}

void EngineTest::addFile(const std::string& path, const std::string& content) {
  // After usePackage() has pointed elsewhere, this fails the test and writes nothing.
  ASSERT_TRUE(Files::packageFolder().starts_with(_folder)) << "The real package is no test's to change";
  const std::filesystem::path full = Files::packageFolder() + path;
  Files::makeFolder(full.parent_path().string());
  EXPECT_TRUE(Files::write(full.string(), content));
}

void EngineTest::addPicture(const std::string& path, int width, int height) {
  addFile(path, whitePng(width, height));
}
