#pragma once

#include <string_view>

#include "engine/nodes/Node.h"

class Skeleton;

// A hero on a screen: as large as its model, standing at the bottom centre. The figure itself is the child
// with the tag 555.
class RoleFigure : public Node {
 public:
  static constexpr int kModelTag = 555;

  RoleFigure(Size size, const Ref<Skeleton>& skeleton, float zoom);

  using Node::runAction;
  // Once, then it stands again.
  void runAction(std::string_view animation, Callback<void()> endCallback = {});
  void runStandAction();
  void stop();
  // Nothing while the figure is still being loaded.
  Skeleton* getAnim() const { return _skeleton.get(); }
  void setSkeleton(const Ref<Skeleton>& skeleton, float zoom);

 private:
  Ref<Skeleton> _skeleton;
  int _completeHandler = 0;
};
