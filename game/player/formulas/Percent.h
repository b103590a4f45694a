#pragma once

#include <string>
#include <string_view>

// How the formulas apply percentages to big numbers. All results are cut to whole numbers.

// The percentage is itself the text of a whole number.
std::string percentOf(std::string number, std::string_view percent);
// These round the percentage to a whole one first.
std::string percentOf(std::string number, double percent);
void addPercent(std::string& number, double percent);
void scale(std::string& number, double factor);
