#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// The plane war as a point of the campaign.
class PlaneWarStage {
 public:
  // The point's "PointGameConfig".
  void sync(const Value& config) { _pointId = config["MiniGameConfig"]["point"].asText(); }
  const std::string& getPointId() const { return _pointId; }

  // The screen whose place the game has taken.
  void setReplacedView(std::string_view viewName) { _replacedView = viewName; }
  const std::string& getReplacedView() const { return _replacedView; }

 private:
  std::string _pointId, _replacedView;
};
