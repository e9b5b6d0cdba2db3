#pragma once

#include "engine/nodes/Node.h"
#include "story/guide/GuideAction.h"

namespace story {

// `wait`: until a screen reports the name `type`. Its mask lies over the screens and under all popups, and only
// between the guide's first tap and its rest.
class WaitAction : public GuideAction {
  Outcome start(const Value& args) override;
  void observe(double seconds) override;
  void onEnd() override;
  bool isBlocking() const;

  Value _maskArgs;
  Ref<Node> _mask;
};

}  // namespace story
