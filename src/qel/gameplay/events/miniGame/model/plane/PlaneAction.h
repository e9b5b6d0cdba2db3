#pragma once

#include "engine/nodes/Actions.h"
#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"

// Turns the flight paths of the tables into actions.
namespace PlaneAction {

struct Flyer {
  // Its present place is read.
  const Node* owner;
  PlaneMemberType type;
};

// A path is a list of groups of single actions. Nothing when none of them gives an action.
Ref<Action> getCompositePlaneAction(const Value& path, const Flyer& flyer, Callback<void()> onEnd = {});
// {`type`, `factor`: {`time`, `point1` to `point3`}, `accelerateType`}
Ref<Action> getSinglePlaneAction(const Value& single, const Flyer& flyer, Callback<void()> onEnd = {});
// Of two shares of the window.
Vec2 getTargetPos(const Value& point);

}  // namespace PlaneAction
