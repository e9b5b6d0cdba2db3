#pragma once

#include "story/guide/GuideAction.h"

namespace story {

// The step `wait`: waits until a screen reports the name in "type". All screens can be used meanwhile.
class WaitAction : public GuideAction {
  Outcome start(const Value& args) override;
  void observe(double seconds) override;
  bool isOnMap() const;

  std::string _name;
};

}  // namespace story
