#pragma once

#include <string>

class Downloader;

// The pictures that don't ship with the game. Each is saved in the writable folder under the path by which
// the game shows it.
namespace imageStorage {

// Clears the picture's place and starts its download; false for a path that climbs out of the folder.
[[nodiscard]] bool fetch(Downloader& downloader, const std::string& path);
// Whether what has come is a picture; all else is removed. A network's login page can come in its place, and
// kept, it would never be fetched again.
[[nodiscard]] bool keepIfPicture(const std::string& path);

}  // namespace imageStorage
