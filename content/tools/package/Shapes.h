#pragma once

#include <optional>
#include <string>

#include "Canvas.h"

// The one palette and the shapes of all drawn pictures. Each has a name in the description files.

std::optional<Colour> findColour(const std::string& name);
bool isShape(const std::string& name);
// Without a colour the shape has its own.
Canvas drawShape(const std::string& shape, const std::optional<Colour>& colour, int width, int height);
// How far a point lies outside a box with round corners that begins at (0, 0); below 0 inside.
float roundedBox(float x, float y, float width, float height, float radius);
