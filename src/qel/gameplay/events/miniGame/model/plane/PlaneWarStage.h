#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// The plane war at a point of the campaign.
class PlaneWarStage {
 public:
  // Takes the point's column "PointGameConfig".
  void sync(const Value& config) { _pointId = config["MiniGameConfig"]["point"].asText(); }
  const std::string& getPointId() const { return _pointId; }

  // The screen that the game has replaced.
  void setReplacedView(std::string_view viewName) { _replacedView = viewName; }
  const std::string& getReplacedView() const { return _replacedView; }

 private:
  std::string _pointId, _replacedView;
};
