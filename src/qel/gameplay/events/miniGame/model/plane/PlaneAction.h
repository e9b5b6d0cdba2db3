#pragma once

#include "engine/nodes/Actions.h"
#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"

// Turns the flight paths of the tables into actions.
namespace PlaneAction {

struct Flyer {
  // The node that will fly. Paths begin at its present place.
  const Node* owner;
  PlaneMemberType type;
};

// Returns the action for a path, which is a list of groups of single actions; null if none of them gives an action.
Ref<Action> getCompositePlaneAction(const Value& path, const Flyer& flyer, Callback<void()> onEnd = {});
// Returns the action for {`type`, `factor`: {`time`, `point1` to `point3`}, `accelerateType`}; null for an unknown
// type.
Ref<Action> getSinglePlaneAction(const Value& single, const Flyer& flyer, Callback<void()> onEnd = {});
// Returns the place that `point` gives as shares of the window's width and height.
Vec2 getTargetPos(const Value& point);

}  // namespace PlaneAction
