#pragma once

#include <string>

namespace inspect {

// Prints the object with all below it, and beside each value the file that wrote it. 0 when there is one.
int Show(const std::string& name);

}  // namespace inspect
