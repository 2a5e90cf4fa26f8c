#pragma once
// Numbers as the analytics services read and write them, whatever the device's language is.

#include <optional>
#include <string>
#include <string_view>

namespace services {

std::string NumberText(double value);                // at most ten decimals, none that says nothing: "0.5", "42"
int WholeNumber(double value);                       // without its fraction; 0 for one that no int can hold
std::optional<int> ParseInt(std::string_view text);  // the whole text, which may have blanks around it

}  // namespace services
