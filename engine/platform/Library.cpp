/*
 * Wraps dlopen and dlsym; the library is closed with the object, so addresses found through it
 * must not be used afterwards.
 */
#include "engine/platform/Library.h"

#include <dlfcn.h>

Library::Library(const std::string& fileName) : _handle(dlopen(fileName.c_str(), RTLD_LAZY)) {}

Library::~Library() {
  if (_handle) dlclose(_handle);
}

void* Library::address(const std::string& name) const {
  return _handle ? dlsym(_handle, name.c_str()) : nullptr;
}
