#include "engine/draw/Textures.h"

#include <cstring>
#include <filesystem>
#include <unordered_map>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/base/Missing.h"
#include "engine/device/PictureFile.h"
#include "engine/device/ScreenDevice.h"
#include "engine/draw/Font.h"
#include "engine/draw/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"

namespace {

// What a texture was made from: as long as it stays the same, the texture is good.
struct Source {
  std::string file;
  std::filesystem::file_time_type changed;
  int screen = 0;
  bool operator==(const Source&) const = default;
};

// A list builds hundreds of sprites of a few pictures at once, and a look at the disk costs more than a
// sprite. So a file is looked at once a frame, unless the game has changed files meanwhile.
struct Moment {
  int64_t frame = Engine::frame();
  int64_t changes = Files::changes();
  int screen = ScreenDevice::count();
  bool operator==(const Moment&) const = default;
};

struct Entry {
  RefPtr<Texture> texture;
  Source source;
  Moment checked{};
};

// A picture inside a sheet.
struct Part {
  std::string sheet;
  Rect pixels;
  bool rotated = false;  // lies in the sheet turned clockwise by 90 degrees
};

std::unordered_map<std::string, Entry> cache;
std::unordered_map<std::string, Part> parts;

const Part* partOf(const std::string& name) {
  const auto found = parts.find(name);
  return found == parts.end() ? nullptr : &found->second;
}

Source sourceOf(const std::string& path) {
  Source source{Files::fullPath(path), {}, ScreenDevice::count()};
  std::error_code missing;
  if (!source.file.empty()) source.changed = std::filesystem::last_write_time(source.file, missing);
  return source;
}

// PNG files begin with a signature of 8 bytes and a block that holds the size.
Size sizeOfPng(FILE* stream) {
  unsigned char header[24];
  if (std::fread(header, sizeof header, 1, stream) != 1 || std::memcmp(header, "\x89PNG\r\n\x1a\n", 8) != 0)
    return {};
  const auto number = [&](int at) {
    return static_cast<float>(header[at + 1] << 16 | header[at + 2] << 8 | header[at + 3]);
  };
  return {number(16), number(20)};
}

// JPEG files are a chain of blocks, each with a mark and its length. That of the frame holds the size.
Size sizeOfJpeg(FILE* stream) {
  unsigned char block[9];
  const auto number = [&](int at) { return block[at] << 8 | block[at + 1]; };
  for (long at = 2; std::fseek(stream, at, SEEK_SET) == 0; at += 2 + number(2)) {
    if (std::fread(block, sizeof block, 1, stream) != 1 || block[0] != 0xFF) break;
    const bool isFrame = block[1] >= 0xC0 && block[1] <= 0xC2;
    if (isFrame) return {static_cast<float>(number(7)), static_cast<float>(number(5))};
  }
  return {};
}

Size sizeInHeader(const std::string& file) {
  FILE* stream = file.empty() ? nullptr : std::fopen(file.c_str(), "rb");
  if (!stream) return {};
  Size size = sizeOfPng(stream);
  if (size == Size()) size = sizeOfJpeg(stream);
  std::fclose(stream);
  return size;
}

Pixels cut(const Pixels& sheet, const Part& part) {
  const Rect& place = part.pixels;
  const Rect taken(place.origin(), part.rotated ? Size(place.height, place.width) : place.size());
  const Rect whole(0, 0, static_cast<float>(sheet.width), static_cast<float>(sheet.height));
  if (taken.isEmpty() || !whole.contains(taken)) return {};
  const int x = static_cast<int>(place.x);
  const int y = static_cast<int>(place.y);
  const int right = x + static_cast<int>(taken.width);
  Pixels picture{static_cast<int>(place.width), static_cast<int>(place.height), {}};
  picture.bytes.resize(size_t{4} * picture.width * picture.height);
  for (int row = 0; row < picture.height; ++row) {
    for (int column = 0; column < picture.width; ++column) {
      const uint8_t* pixel = part.rotated ? sheet.row(y + column) + 4 * (right - 1 - row)
                                          : sheet.row(y + row) + 4 * (x + column);
      std::memcpy(picture.row(row) + 4 * column, pixel, 4);
    }
  }
  return picture;
}

// Pictures are smoothed when they are scaled, which mixes neighbours. So a transparent pixel takes on the
// colour of the visible ones beside it; else it would darken their edge.
void spreadColors(Pixels& picture) {
  const int stride = 4 * picture.width;
  for (int y = 0; y < picture.height; ++y) {
    uint8_t* row = picture.row(y);
    for (int x = 0; x < picture.width; ++x) {
      uint8_t* pixel = row + 4 * x;
      if (pixel[3] > 0) continue;
      int sum[3] = {0, 0, 0};
      int count = 0;
      for (int down = y > 0 ? -1 : 0; down <= (y + 1 < picture.height ? 1 : 0); ++down) {
        for (int right = x > 0 ? -1 : 0; right <= (x + 1 < picture.width ? 1 : 0); ++right) {
          const uint8_t* other = pixel + down * stride + right * 4;
          if (other[3] == 0) continue;
          for (int i = 0; i < 3; ++i) sum[i] += other[i];
          ++count;
        }
      }
      for (int i = 0; i < 3 && count > 0; ++i) pixel[i] = static_cast<uint8_t>(sum[i] / count);
    }
  }
}

// Empty for a picture that is all transparent.
Rect paintedPart(const Pixels& picture) {
  int left = picture.width, right = 0, top = picture.height, bottom = 0;
  for (int y = 0; y < picture.height; ++y) {
    const uint8_t* row = picture.row(y);
    int first = 0, end = picture.width;
    while (first < end && row[4 * first + 3] == 0) ++first;
    while (end > first && row[4 * end - 1] == 0) --end;
    if (first == end) continue;
    left = std::min(left, first);
    right = std::max(right, end);
    top = std::min(top, y);
    bottom = y + 1;
  }
  if (bottom == 0) return {};
  return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
          static_cast<float>(bottom - top)};
}

RefPtr<Texture> makeTexture(const std::string& path, const std::string& file) {
  ScreenDevice* screen = ScreenDevice::current();
  if (!screen) {
    const Size size = Textures::sizeOf(path);
    return size == Size() ? nullptr : RefPtr<Texture>::adopt(new Texture(size, 0));
  }
  Pixels pixels = readPicture(file);
  if (const Part* part = partOf(path)) pixels = cut(pixels, *part);
  if (pixels.isEmpty()) return nullptr;
  spreadColors(pixels);
  const uintptr_t handle = screen->makeTexture(pixels.width, pixels.height, pixels.bytes.data());
  if (!handle) return nullptr;
  const Size size(static_cast<float>(pixels.width), static_cast<float>(pixels.height));
  auto texture = RefPtr<Texture>::adopt(new Texture(size, handle));
  texture->setPaintedPart(paintedPart(pixels));
  return texture;
}

}  // namespace

Texture* Textures::load(const std::string& path) {
  if (path.empty()) return nullptr;
  const auto found = cache.find(path);
  if (found != cache.end() && std::exchange(found->second.checked, Moment()) == Moment())
    return found->second.texture;
  const Part* part = partOf(path);
  Source source = sourceOf(part ? part->sheet : path);
  if (found != cache.end() && found->second.source == source) return found->second.texture;
  RefPtr<Texture> texture = makeTexture(path, source.file);
  if (!texture) {
    Missing::report("picture", path);
    cache.erase(path);
    return nullptr;
  }
  Entry& entry = cache[path];
  entry = {std::move(texture), std::move(source)};
  return entry.texture;
}

Size Textures::sizeOf(const std::string& path) {
  if (const Part* part = partOf(path)) return part->pixels.size();
  const std::string file = Files::fullPath(path);
  if (!file.ends_with(".jpg")) return sizeInHeader(file);
  // A JPEG has its size at no fixed place, and is rare enough to be read whole.
  const Pixels pixels = readPicture(file);
  return {static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
}

void Textures::dropUnused() {
  std::erase_if(cache, [](const auto& entry) { return entry.second.texture->referenceCount() == 1; });
  Font::dropUnused();
}

void Textures::addSheet(const std::string& path) {
  const ValueMap sheet = readPropertyList(Files::read(path));
  const std::string picture = std::filesystem::path(path).replace_extension(".png").string();
  for (const auto& [name, frame] : sheet["frames"].toMap()) {
    Part part{picture, {}, frame.toMap()["rotated"].toBool()};
    Rect& pixels = part.pixels;
    const std::string rect = frame.toMap()["frame"].toText();
    if (std::sscanf(rect.c_str(), "{{%f,%f},{%f,%f}}", &pixels.x, &pixels.y, &pixels.width, &pixels.height) ==
        4)
      parts[name] = part;
  }
}
