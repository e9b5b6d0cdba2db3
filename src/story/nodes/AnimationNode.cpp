/*
 * Turns the verbs of a story into calls on a clip or skeleton, and hands over from one animation
 * to the next. A play step gives the node its whenDone and stays open until the node calls it. The
 * node keeps one such callback and one player hook at a time, both exchanged in await.
 */
#include "story/nodes/AnimationNode.h"

namespace story {
namespace {

// A fraction is cut off, so 12.9 becomes frame 12. An absent frame stays absent, and the caller
// chooses what that means.
std::optional<int> toFrame(const Value& frame) {
  return frame ? std::optional(static_cast<int>(frame.asNumber())) : std::nullopt;
}

class PlayAnimationAction : public NodeAction<AnimationNode> {
  Outcome perform(AnimationNode& node, const Value& args) override {
    // With nothing to draw, no end would ever be reported, so the step must end here.
    if (!node.getRenderNode()) return kDone;
    node.play(args["name"].text(), args["loop"].asFlag(), toFrame(args["frame"]), whenDone());
    return kLater;
  }
  // Pausing only stops the player. The hook and the stored callback stay in place.
  void cancel(AnimationNode& node) override { node.pause(); }
};

class PlayWithFrameAnimationAction : public NodeAction<AnimationNode> {
  Outcome perform(AnimationNode& node, const Value& args) override {
    if (!node.getRenderNode()) return kDone;
    const AnimationNode::FrameRange range{toFrame(args["startFrame"]), toFrame(args["endFrame"]),
                                          toFloat(args["speed"], 1)};
    node.playWithFrame(range, args["name"].text(), whenDone());
    return kLater;
  }
  void cancel(AnimationNode& node) override { node.pause(); }
};

class FreezeAnimationAction : public NodeAction<AnimationNode> {
  Outcome perform(AnimationNode& node, const Value& args) override {
    if (node.getRenderNode()) node.freezeFrame(toFrame(args["frame"]).value_or(1));
    return kDone;
  }
};

using StopAnimationAction = CallAction<AnimationNode, &AnimationNode::stop>;
using PauseAnimationAction = CallAction<AnimationNode, &AnimationNode::pause>;
using ResumeAnimationAction = CallAction<AnimationNode, &AnimationNode::resume>;

}  // namespace

ActionDefinition AnimationNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {
      {"freezeFrame", ACTION<FreezeAnimationAction>}, {"pause", ACTION<PauseAnimationAction>},
      {"play", ACTION<PlayAnimationAction>},          {"playWithFrame", ACTION<PlayWithFrameAnimationAction>},
      {"resume", ACTION<ResumeAnimationAction>},      {"stop", ACTION<StopAnimationAction>},
  };
  // A verb found here hides one of the same name in StageNode.
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : StageNode::getActionDefinition(verb);
}

void AnimationNode::pause() {
  if (getPlayer()) getPlayer()->stop();
}

void AnimationNode::await(int hook, OnComplete onComplete) {
  // 0 means no hook. Any other id came from this player, so the player exists here.
  if (const int old = std::exchange(_hook, hook)) getPlayer()->removeCallback(old);
  // The new callback is stored before the old one runs. The old one may start another animation
  // and enter await again, and storing afterwards would overwrite what that call has set.
  std::exchange(_onComplete, std::move(onComplete))();
}

}  // namespace story
