#include "qel/assets/roles/RoleFigure.h"

#include "engine/anim/Skeleton.h"

RoleFigure::RoleFigure(Size size, const Ref<Skeleton>& skeleton, float zoom) {
  setContentSize(size);
  setAnchorPoint({0.5f, 0});
  setCascade(true);
  if (skeleton) setSkeleton(skeleton, zoom);
}

void RoleFigure::setSkeleton(const Ref<Skeleton>& skeleton, float zoom) {
  if (_skeleton) _skeleton->removeFromParent();
  _skeleton = skeleton;
  skeleton->setTag(kModelTag);
  skeleton->setScale(zoom);
  skeleton->setPosition(getWidth() / 2, 0);
  addChild(skeleton);
}

void RoleFigure::runAction(std::string_view animation, Callback<void()> endCallback) {
  if (!_skeleton) return endCallback();
  _skeleton->removeCallback(_completeHandler);
  _completeHandler = _skeleton->addCompleteHandler([weak = WeakRef<RoleFigure>(this), endCallback](const std::string&) {
    if (Ref<RoleFigure> self = weak.lock()) self->runStandAction();
    endCallback();
  });
  _skeleton->play(animation);
}

void RoleFigure::runStandAction() {
  if (!_skeleton) return;
  _skeleton->removeCallback(std::exchange(_completeHandler, 0));
  _skeleton->play("stand", true);
}

void RoleFigure::stop() {
  if (_skeleton) _skeleton->pauseAnimation();
}
