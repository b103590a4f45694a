/*
 * Decodes an image file through SDL_image into packed RGBA rows, whatever pixel format the file
 * itself has.
 */
#include "engine/device/PictureFile.h"

#include <SDL2/SDL_image.h>

Pixels readPicture(const std::string& fullPath) {
  SDL_Surface* file = IMG_Load(fullPath.c_str());
  if (!file) return {};
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(file, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(file);
  if (!surface) return {};
  Pixels pixels{surface->w, surface->h, {}};
  pixels.bytes.reserve(size_t{4} * surface->w * surface->h);
  for (int y = 0; y < surface->h; ++y) {
    // SDL may pad its rows, so each is found by pitch and only its 4 * width bytes are taken.
    const auto* row = static_cast<const uint8_t*>(surface->pixels) + size_t{1} * y * surface->pitch;
    pixels.bytes.insert(pixels.bytes.end(), row, row + size_t{4} * surface->w);
  }
  SDL_FreeSurface(surface);
  return pixels;
}
