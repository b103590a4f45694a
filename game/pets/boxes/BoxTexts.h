#pragma once

#include <string>

// What the screens say about the contents of the boxes, with the numbers by which the server draws them.
namespace boxText {

std::string guide();
std::string eventRules();
// The ribbon on the button of the special box.
std::string specialContents();

}  // namespace boxText
