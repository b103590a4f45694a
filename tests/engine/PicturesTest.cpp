// Sprites, nine-slices and the textures behind them: sizes without a screen, looks with one.
#include "engine/draw/Texture.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "tests/support/DrawingTest.h"

namespace {

class PicturesTest : public EngineTest {};

// Tests here make a round trip: picture turns letters into a texture, a node draws it, and letters
// turns the drawn pixels back into letters, so that a test compares rows of text.
class PictureLooksTest : public DrawingTest {
 protected:
  // A square of pixels for each character: r, g, b, w(hite), and a space for none.
  static RefPtr<Texture> picture(const std::vector<std::string>& rows, int side = 1) {
    const std::map<char, Rgba> colors{
        {'r', Rgb::red}, {'g', Rgb::green}, {'b', Rgb::blue}, {'w', Rgb::white}, {' ', Rgba(0, 0, 0, 0)}};
    std::vector<Rgba> pixels;
    // The first row sets the width for all, so there must be at least one row and all must be
    // equally long.
    const int width = static_cast<int>(rows[0].size()) * side;
    const int height = static_cast<int>(rows.size()) * side;
    for (int y = 0; y < height; ++y) {
      // Integer division spreads a character over its square: with side 10 the pixels 0 to 9 read
      // character 0 and 10 to 19 character 1.
      for (int x = 0; x < width; ++x) pixels.push_back(colors.at(rows[y / side][x / side]));
    }
    const uintptr_t handle = ScreenDevice::current()->makeTexture(width, height, pixels.data());
    auto texture =
        RefPtr<Texture>::adopt(new Texture({static_cast<float>(width), static_cast<float>(height)}, handle));
    texture->setPixelated(true);
    return texture;
  }

  // The drawn node in the same letters, one for each square.
  std::vector<std::string> letters(Node* node, Size size, int side = 1) const {
    const Pixels pixels = drawn(node, size);
    std::vector<std::string> rows;
    for (int y = side / 2; y < pixels.height; y += side) {
      rows.emplace_back();
      for (int x = side / 2; x < pixels.width; x += side) {
        const uint8_t* pixel = pixels.row(y) + 4 * x;
        const bool r = pixel[0] > 127, g = pixel[1] > 127, b = pixel[2] > 127;
        // Alpha is asked first, so a faint pixel is a space whatever its colour. An opaque pixel
        // with three dark channels becomes '?'. Mixed colours are not told apart: yellow reads as
        // 'r' and cyan as 'g'.
        rows.back() += pixel[3] < 128 ? ' ' : r && g && b ? 'w' : r ? 'r' : g ? 'g' : b ? 'b' : '?';
      }
    }
    return rows;
  }
};

using Rows = std::vector<std::string>;

}  // namespace

TEST_F(PicturesTest, MissingPicturesGiveEmptyNodes) {
  addFile("Assets/broken.png", "no picture at all");
  for (const char* path : {"", "Assets/missing.png", "Assets/broken.png", "Assets"}) {
    Sprite* sprite = Sprite::create(path);
    ASSERT_TRUE(sprite) << path;
    EXPECT_FALSE(sprite->hasPicture()) << path;
    EXPECT_EQ(sprite->contentSize(), Size()) << path;
    // Layouts scale to a width that may be 0.
    sprite->setScale(100 / sprite->width());
    // The width is 0, so the division gives infinity, and the sprite has to turn that into a scale
    // of 0.
    EXPECT_EQ(sprite->scale(), 0) << path;
    EXPECT_EQ(sprite->picture(), path);
  }
  NineSlice* plate = NineSlice::create("Assets/missing.png", {}, {200, 50});
  EXPECT_FALSE(plate->hasPicture());
  EXPECT_EQ(plate->contentSize(), Size(200, 50));
}

TEST_F(PicturesTest, AFileThatAppearsOrChangesIsFoundAtTheNextLoad) {
  Sprite* sprite = Sprite::create("Assets/event.png");
  EXPECT_FALSE(sprite->hasPicture());
  addPicture("Assets/event.png", 30, 20);
  EXPECT_FALSE(sprite->hasPicture());
  // The failed load must not be remembered: the same name, set again, has to look for the file
  // once more.
  sprite->setPicture("Assets/event.png");
  EXPECT_EQ(sprite->contentSize(), Size(30, 20));

  // A download of the same name wins over what ships with the game.
  addPicture("newer.png", 60, 40);
  ASSERT_TRUE(Files::makeFolder("Assets"));
  ASSERT_TRUE(Files::write("Assets/event.png", Files::read("newer.png")));
  EXPECT_EQ(Sprite::create("Assets/event.png")->contentSize(), Size(60, 40));
  EXPECT_EQ(sprite->contentSize(), Size(30, 20));
  Files::removeFile("Assets/event.png");
  EXPECT_EQ(Textures::sizeOf("Assets/event.png"), Size(30, 20));
}

TEST_F(PicturesTest, EverybodySharesATextureUntilNobodyShowsIt) {
  expectNoLeaks();
  addPicture("a.png", 4, 4);
  Sprite* sprite = Sprite::create("a.png");
  scene()->add(sprite);
  // The flag serves as a mark on the texture object: a later sprite that finds it set shares this
  // texture, and one that finds it unset got a freshly loaded one.
  sprite->texture()->setPixelated(true);
  Textures::dropUnused();
  EXPECT_TRUE(Sprite::create("a.png")->texture()->isPixelated());

  sprite->removeFromParent();
  // The texture is unused only when both sprites are gone, the removed one and the one made for
  // the check above, so a frame passes first.
  step();
  Textures::dropUnused();
  EXPECT_FALSE(Sprite::create("a.png")->texture()->isPixelated());
}

TEST_F(PicturesTest, AChangedPictureChangesOnlyTheSize) {
  addPicture("small.png", 10, 10);
  addPicture("large.png", 40, 20);
  Sprite* sprite = Sprite::create("small.png");
  Node* child = Node::create();
  sprite->add(child);
  sprite->setAnchor(0, 1);
  sprite->setPosition(5, 6);
  sprite->setScale(2);
  sprite->setColor(Rgb::red);
  sprite->setPicture("large.png");
  EXPECT_EQ(sprite->contentSize(), Size(40, 20));
  // The anchor is the top left corner and y points up: 40 by 20 at scale 2 is 80 by 40, so the box
  // reaches from 6 down to 6 - 40 = -34.
  EXPECT_EQ(sprite->boundingBox(), Rect(5, -34, 80, 40));
  EXPECT_EQ(sprite->color(), Rgb::red);
  EXPECT_EQ(child->parent(), sprite);

  // Made without a size, the plate follows its picture. Once setContentSize has been called, a new
  // picture leaves the size alone.
  NineSlice* plate = NineSlice::create("small.png");
  plate->setPicture("large.png");
  EXPECT_EQ(plate->contentSize(), Size(40, 20));
  plate->setContentSize({100, 50});
  plate->setPicture("small.png");
  EXPECT_EQ(plate->contentSize(), Size(100, 50));
}

TEST_F(PictureLooksTest, SpritesAreMirroredTurnedCutAndTinted) {
  const RefPtr<Texture> texture = picture({"rg", "bw"}, 10);
  // Tinting multiplies: red and white stay red under a red tint, while green and blue turn black,
  // which letters writes as '?'.
  const struct {
    const char* what;
    std::function<void(Sprite*)> change;
    Rows rows;
  } cases[] = {
      {"plain", [](Sprite*) {}, {"rg", "bw"}},
      {"mirrored", [](Sprite* sprite) { sprite->setFlippedX(true); }, {"gr", "wb"}},
      {"a quarter clockwise", [](Sprite* sprite) { sprite->setRotation(90); }, {"br", "wg"}},
      {"tinted", [](Sprite* sprite) { sprite->setColor(Rgb::red); }, {"r?", "?r"}},
      {"lower row",
       [](Sprite* sprite) {
         // The part is counted from the top and cut to the picture, so only the lower 20 by 10
         // pixels are left.
         sprite->setPart({0, 10, 99, 99});
       },
       {"bw", "  "}},
  };
  for (const auto& [what, change, rows] : cases) {
    Node* holder = Node::create();
    Sprite* sprite = Sprite::create(texture);
    holder->add(sprite);
    change(sprite);
    sprite->setPosition(sprite->width() / 2, 20 - sprite->height() / 2);
    EXPECT_EQ(letters(holder, {20, 20}, 10), rows) << what;
  }
}

TEST_F(PictureLooksTest, AdditivePicturesShineOnWhatLiesBelow) {
  auto* ground = ColorLayer::create(Rgb::red, {2, 2});
  Sprite* light = Sprite::create(picture({"gb", "  "}));
  light->setAdditive(true);
  light->setPosition(1, 1);
  ground->add(light);
  // Here y counts from the bottom, so (0, 1) is the top left pixel, where green light on red
  // ground adds up to yellow. At (0, 0) the light's picture is empty.
  EXPECT_EQ(drawn(ground, {2, 2}, 0, 1), Rgba(Rgb::yellow));
  EXPECT_EQ(drawn(ground, {2, 2}, 0, 0), Rgba(Rgb::red));
  light->setAdditive(false);
  EXPECT_EQ(drawn(ground, {2, 2}, 0, 1), Rgba(Rgb::green));
}

// The picture has edges of 1, 2, 3 and 1 pixels (left, top, right, bottom) around a middle of 2 by 1.
TEST_F(PictureLooksTest, OnlyTheMiddleOfANineSliceStretches) {
  const RefPtr<Texture> texture = picture({"rwwgbg", "rwwbgb", "wggwww", "brrrgr"});
  // The edges take 1 + 3 pixels across and 2 + 1 down. At 9 by 6 the middle therefore grows to 5
  // by 3, and at 4 by 3 nothing is left for it.
  const struct {
    Size size;
    Rows rows;
  } cases[] = {
      {{6, 4}, {"rwwgbg", "rwwbgb", "wggwww", "brrrgr"}},
      {{9, 6}, {"rwwwwwgbg", "rwwwwwbgb", "wgggggwww", "wgggggwww", "wgggggwww", "brrrrrrgr"}},
      // No room for the middle.
      {{4, 3}, {"rgbg", "rbgb", "brgr"}},
  };
  for (const auto& [size, rows] : cases) {
    NineSlice* plate = NineSlice::create("", {1, 2, 2, 1}, size);
    plate->setTexture(texture);
    EXPECT_EQ(letters(plate, size), rows) << size.width;
  }

  // Smaller than its edges they shrink evenly; nothing reaches past the node.
  Node* holder = Node::create();
  NineSlice* tiny = NineSlice::create("", {1, 2, 2, 1}, {2, 1});
  tiny->setTexture(texture);
  tiny->setAnchor(0, 0);
  holder->add(tiny);
  // The edges need 4 by 3 pixels and get 2 by 1. The canvas is larger than the plate at its bottom
  // left, so anything drawn past the plate would show.
  const Rows rows = letters(holder, {4, 3});
  EXPECT_EQ(rows[0], "    ");
  EXPECT_EQ(rows[2].substr(2), "  ");
  EXPECT_NE(rows[2].substr(0, 2), "  ");
}

TEST_F(PictureLooksTest, WithoutAMiddleTheThirdsCount) {
  const RefPtr<Texture> texture = picture({"rgr", "bwb", "rgr"});
  // The second rectangle lies outside the picture.
  for (const Rect middle : {Rect(), Rect(5, 5, 2, 2)}) {
    // Neither rectangle gives a usable middle, so the picture is cut into thirds of one pixel
    // each, and at 5 by 4 the middle becomes 3 by 2.
    NineSlice* plate = NineSlice::create("", middle, {5, 4});
    plate->setTexture(texture);
    EXPECT_EQ(letters(plate, {5, 4}), (Rows{"rgggr", "bwwwb", "bwwwb", "rgggr"}));
  }
}

TEST_F(PictureLooksTest, ClipBoxesCutTheirChildrenAndEachOther) {
  ClipBox* outer = ClipBox::create({3, 3});
  outer->add(ColorLayer::create(Rgb::red, {9, 9}));
  ClipBox* inner = ClipBox::create({3, 3});
  inner->setPosition(2, 1);
  inner->add(ColorLayer::create(Rgb::green, {9, 9}));
  outer->add(inner);
  Node* holder = Node::create();
  holder->add(outer);
  Node* after = ColorLayer::create(Rgb::blue, {1, 1});
  after->setPosition(4, 0);
  holder->add(after);
  // The inner box covers x 2 to 4 and y 1 to 3, the outer one 0 to 2 both ways, so green is left
  // only at x 2, y 1 and 2. The blue pixel shows that the clipping ends with the box.
  EXPECT_EQ(letters(holder, {5, 4}), (Rows{"     ", "rrg  ", "rrg  ", "rrr b"}));
  EXPECT_TRUE(outer->letsTouchThrough({1, 1}));
  EXPECT_FALSE(outer->letsTouchThrough({4, 1}));
}

TEST_F(PictureLooksTest, APictureKnowsWhereItIsPainted) {
  drawn(Sprite::create(picture({"      ", "   w  ", "  ww r", "      ", "      "})), {6, 5});
  // The drawn picture is read back from drawn.png. Its painted pixels lie in columns 2 to 5 and in
  // rows 1 and 2 from the top.
  EXPECT_EQ(Textures::load("drawn.png")->paintedPart(), Rect(2, 1, 4, 2));
}

TEST_F(PictureLooksTest, SmoothEdgesKeepTheirColour) {
  drawn(Sprite::create(picture({"    ", " ww ", " ww ", "    "})), {4, 4});
  // Under a new name the picture is not overwritten by the next call of drawn.
  ASSERT_TRUE(Files::rename("drawn.png", "dot.png"));
  Node* holder = Node::create();
  Sprite* dot = Sprite::create("dot.png");
  holder->add(dot);
  dot->setScale(4);
  dot->setPosition(8, 8);
  const Pixels pixels = drawn(holder, {16, 16});
  int smooth = 0;
  for (size_t i = 0; i < pixels.bytes.size(); i += 4) {
    if (pixels.bytes[i + 3] < 60) continue;  // too faint for exact colours
    if (pixels.bytes[i + 3] < 255) ++smooth;
    // White must stay white where it fades out; mixing in the black of the empty pixels around it
    // would darken the rim.
    EXPECT_GT(pixels.bytes[i], 245);
  }
  // Hard edges would pass the loop without testing anything, so some pixels have to be partly
  // transparent.
  EXPECT_GT(smooth, 0);
}

TEST_F(PictureLooksTest, SheetPicturesLoadByTheirNames) {
  Sprite* sheet = Sprite::create(picture({"rgbw", "wbgr"}));
  drawn(sheet, {4, 2});
  // The list below names no image, so the sheet has to be found by the name it shares with
  // icons.plist.
  ASSERT_TRUE(Files::rename("drawn.png", "icons.png"));
  // The second one lies on its side.
  addFile("icons.plist", R"(<plist version="1.0"><dict><key>frames</key><dict>
    <key>icon_1.png</key><dict><key>frame</key><string>{{1,0},{2,1}}</string><key>rotated</key><false/></dict>
    <key>icon_2.png</key><dict><key>frame</key><string>{{2,0},{2,1}}</string><key>rotated</key><true/></dict>
    <key>icon_3.png</key><dict><key>frame</key><string>{{3,0},{2,1}}</string></dict>
    <key>icon_4.png</key><dict><key>frame</key><string>{{3,0},{-2,1}}</string></dict>
    </dict></dict></plist>)");
  EXPECT_FALSE(Sprite::create("icon_1.png")->hasPicture());
  Textures::addSheet("icons.plist");
  EXPECT_EQ(letters(Sprite::create("icon_1.png"), {2, 1}), (Rows{"gb"}));
  // On the sheet this picture is the column b over g at x 2. Turned back a quarter
  // counterclockwise, its top comes to the left.
  EXPECT_EQ(letters(Sprite::create("icon_2.png"), {2, 1}), (Rows{"bg"}));
  EXPECT_FALSE(Sprite::create("icon_3.png")->hasPicture()) << "reaches past the sheet";
  EXPECT_FALSE(Sprite::create("icon_4.png")->hasPicture()) << "has no width";
}
