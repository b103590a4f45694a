#pragma once

#include <string>

// The ways in which the rankings write a score.
namespace rankScore {

using Form = std::string (*)(double score);

// 1234567
std::string plain(double score);
// 1,234,567
std::string grouped(double score);
// 1.2B
std::string shortened(double score);
// 1,234F
std::string floor(double score);

}  // namespace rankScore
