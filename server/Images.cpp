#include "engine/files/Files.h"
#include "server/base/Call.h"

// The storage of pictures that the game downloads when it needs them. They lie in the package under
// "images/", where the game itself never looks.
namespace {

Answer image(Call& call) {
  const std::string path = "images/" + call.values.at(0);
  if (!Files::exists(path)) return {404, ""};
  return {200, Files::read(path), path.ends_with(".jpg") ? "image/jpeg" : "image/png"};
}

const Paths paths = {{"GET /images/%p", image}};

}  // namespace
