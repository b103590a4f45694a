/*
 * Remembers the application constructed last until that object is destroyed.
 */
#include "engine/app/Application.h"

namespace {
Application* newest = nullptr;
}

Application::Application() {
  newest = this;
}

Application::~Application() {
  if (newest == this) newest = nullptr;
}

Application* Application::current() {
  return newest;
}
