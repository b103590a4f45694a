#pragma once

#include <string>
#include <string_view>

// Reading of what a request carries.
std::string percentDecode(std::string_view text);
// The value of a field in a query or a form; "" when there is none.
std::string formField(const std::string& form, const std::string& name);
