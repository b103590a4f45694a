/*
 * Frees the device's picture together with its texture, and tells the device about smoothing only
 * when it changes.
 */
#include "engine/draw/Texture.h"

#include "engine/device/ScreenDevice.h"

Texture::~Texture() {
  ScreenDevice* screen = ScreenDevice::current();
  if (screen && _handle) screen->destroyTexture(_handle);
}

void Texture::setPixelated(bool on) {
  if (_pixelated == on) return;
  _pixelated = on;
  ScreenDevice* screen = ScreenDevice::current();
  if (screen && _handle) screen->setPixelated(_handle, on);
}
