/*
 * Draws small scenes into snapshots and checks their pixels, their size and what a save reports. A
 * snapshot is shown through a Sprite made from its texture, so that drawn can read it like a node.
 * The fixture on DrawingTest reads pixels, while the one on EngineTest covers a snapshot that has
 * a size but yields no file.
 */
#include "engine/nodes/Snapshot.h"

#include "engine/draw/Texture.h"
#include "engine/files/Files.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "tests/support/DrawingTest.h"

namespace {

class SnapshotTest : public DrawingTest {};
class SnapshotWithoutScreenTest : public EngineTest {};

TEST_F(SnapshotTest, ShowsTheNodeAndAllBelow) {
  auto* node = ColorLayer::create(Rgb::blue, {40, 30});
  node->setPosition(500, 700);
  scene()->add(node);
  auto* child = ColorLayer::create(Rgb::red, {10, 10});
  child->setPosition(0, 20);
  node->add(child);

  // Shown as a sprite, it is as it was.
  auto* sprite = Sprite::create(Snapshot::create(node, {40, 30})->texture());
  EXPECT_EQ(sprite->contentSize(), Size(40, 30));
  child->setColor(Rgb::green);
  for (const auto& [picture, topLeft] : {std::pair<Node*, Rgb>(sprite, Rgb::red), {node, Rgb::green}}) {
    // The child covers x 0 to 10 and y 20 to 30, so (5, 25) hits it, and the other two points lie
    // just below and beside it. A picture turned upside down or mirrored would fail here.
    EXPECT_EQ(drawn(picture, {40, 30}, 5, 25), Rgba(topLeft));
    EXPECT_EQ(drawn(picture, {40, 30}, 5, 15), Rgba(Rgb::blue));
    EXPECT_EQ(drawn(picture, {40, 30}, 15, 25), Rgba(Rgb::blue));
  }
}

TEST_F(SnapshotTest, KeepsTheColourOfWhatIsHalfTransparent) {
  auto* node = ColorLayer::create(Rgba(200, 100, 0, 128), {10, 10});
  const Rgba shown = drawn(Sprite::create(Snapshot::create(node, {10, 10})->texture()), {10, 10}, 5, 5);
  // Alpha applied once too often would give a red of about 200 * 128 / 255 = 100.
  EXPECT_NEAR(shown.r, 200, 3);
  EXPECT_NEAR(shown.g, 100, 3);
  EXPECT_NEAR(shown.a, 128, 1);
}

TEST_F(SnapshotTest, SaysOnALaterFrameWhereItWasWritten) {
  std::vector<std::string> paths;
  const auto note = [&](const std::string& path) { paths.push_back(path); };
  Snapshot::create(scene(), {40, 30})->save("shared.png", note);
  Snapshot::create(scene(), {40, 30})->save("no/such/folder.png", note);
  EXPECT_TRUE(paths.empty());
  step();
  // Both callbacks wait for the step, and the save that failed reports an empty path.
  EXPECT_EQ(paths, (std::vector<std::string>{Files::writableFolder() + "shared.png", ""}));
  EXPECT_EQ(readPicture(paths[0]).width, 40);
}

TEST_F(SnapshotWithoutScreenTest, HasASizeButNoFile) {
  std::string path = "unset";
  Snapshot* snapshot = Snapshot::create(scene(), {40, 30});
  EXPECT_EQ(snapshot->texture()->size(), Size(40, 30));
  snapshot->save("shared.png", [&](const std::string& saved) { path = saved; });
  step();
  EXPECT_EQ(path, "");
}

}  // namespace
