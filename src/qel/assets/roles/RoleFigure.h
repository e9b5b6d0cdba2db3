#pragma once

#include <string_view>

#include "engine/nodes/Node.h"

class Skeleton;

// A hero on a screen. The node is as large as its model says, and the hero stands at its bottom centre, as the child
// with the tag `kModelTag`.
class RoleFigure : public Node {
 public:
  static constexpr int kModelTag = 555;

  RoleFigure(Size size, const Ref<Skeleton>& skeleton, float zoom);

  using Node::runAction;
  // Plays the animation once; then the figure stands again.
  void runAction(std::string_view animation, Callback<void()> endCallback = {});
  void runStandAction();
  void stop();
  // Returns null while the figure is still loading.
  Skeleton* getAnim() const { return _skeleton.get(); }
  void setSkeleton(const Ref<Skeleton>& skeleton, float zoom);

 private:
  Ref<Skeleton> _skeleton;
  int _completeHandler = 0;
};
