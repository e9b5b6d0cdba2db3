#pragma once

#include "server/core/Record.h"

// The points of a club: strengths that its members raise by donations, the rows of "ClubTechnologyPoint".
namespace ClubPoints {

struct Progress {
  int level = 1;
  int64_t exp = 0;
};

Progress get(const Record& club, std::string_view pointId);
void set(Record& club, std::string_view pointId, Progress progress);
bool isAtTop(const Record& club, std::string_view pointId);
// Adds experience to a point. At the top level the rest of it is lost.
void raise(Record& club, std::string_view pointId, int64_t exp);
// Returns the factor by which the point increases its effect: 1.2 for two levels of 10 %.
double getFactor(const Record& club, std::string_view pointId);

}  // namespace ClubPoints
