#pragma once
// Tools for those who make boards and levels of match-two.

#include <string>
#include <vector>

namespace inspect {

// What can't be right in the levels' data, each with the place where it stands.
std::vector<std::string> FaultsOfMatch2Levels();

// match2 tiles                          the treats that levels use
// match2 sort                           sorts the treats of each pool by their numbers
// match2 layout board-07 8x7            a new board of 8 lines and 7 columns
// match2 layout board-07 board-01       the same board under another name, to be changed
// The number of faults.
int Match2(const std::vector<std::string>& words);

}  // namespace inspect
