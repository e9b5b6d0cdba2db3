#pragma once

#include "server/core/Record.h"

// What a club's members raise by their donations: the rows of "ClubTechnologyPoint".
namespace ClubPoints {

struct Progress {
  int level = 1;
  int64_t exp = 0;
};

Progress get(const Record& club, std::string_view pointId);
void set(Record& club, std::string_view pointId, Progress progress);
bool isAtTop(const Record& club, std::string_view pointId);
// What goes beyond the top level is lost.
void raise(Record& club, std::string_view pointId, int64_t exp);
// What its effect multiplies by: 1.2 for two levels of 10 %.
double getFactor(const Record& club, std::string_view pointId);

}  // namespace ClubPoints
