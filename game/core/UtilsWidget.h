#pragma once

#include <string>

#include "engine/base/Geometry.h"

class Layout;
class Node;

// Measures and fills layouts.
class UtilsWidget {
 public:
  static UtilsWidget* getInstance();

  // The scene that the node is in, or null.
  static Node* seekWidgetParent(const Node* node);

  // What the visible widgets of a layout take with their margins: their sum along a row or column, the
  // average across it.
  static Size getLayoutAccumulatedSize(const Layout* layout);

  // Places the children in rows like words in a text, from the top left corner.
  static void sortWidget(Node* node);

  // An icon, named "WIDGET_ICON", and the text right of it, named "WIDGET_TEXT". The text shrinks when both
  // are wider than maxWidth; 0 is no limit.
  static Layout* createIconText(const std::string& iconPath, const std::string& text, double maxWidth,
                                int fontSize, int spacing);
};
