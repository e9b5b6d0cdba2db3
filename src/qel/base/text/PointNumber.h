#pragma once

#include <string>
#include <string_view>

#include "foundation/Format.h"
#include "foundation/Value.h"

// Returns what players call a point of the campaign: "2-1" for "M02P01". Any other text is returned as it is.
inline std::string getPointNumber(std::string_view pointId) {
  const size_t map = pointId.find('M') + 1, point = pointId.find('P');
  if (map == 0 || point == pointId.npos) return std::string(pointId);
  return StringFormat("{}-{}", Value(pointId.substr(map, point - map)).asInt(),
                      Value(pointId.substr(point + 1)).asInt());
}
