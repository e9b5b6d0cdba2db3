#include "qel/base/view/FitView.h"

#include <algorithm>

#include "vosk/BaseViewMediator.h"
#include "vosk/View.h"

namespace {

constexpr Size kDesignSize{1136, 640};

// Its copies begin at their new parent's origin.
bool isTemplateWithoutPlace(const Node& part) {
  return part.getName().starts_with("clone_") && part.getPosition() == Vec2{};
}

void moveParts(Node& view, Size growth) {
  for (const Ref<Node>& part : view.getChildren()) {
    if (isTemplateWithoutPlace(*part)) continue;
    const Value& ref = part->getUserValue("ref");
    Vec2 share = ref.isNothing() ? Vec2{0.5f, 0.5f} : Vec2{float(ref[0].asNumber()), float(ref[1].asNumber())};
    part->setPosition(part->getPosition() + Vec2{growth.width * share.x, growth.height * share.y});
  }
}

}  // namespace

void widenWithWindow(Node& list) {
  const float more = std::max(0.f, BaseViewMediator::safeAreaFrame().width - kDesignSize.width);
  list.setContentSize({list.getWidth() + more, list.getHeight()});
  list.setPosition(list.getPosition() - Vec2{more / 2, 0});
}

void heightenWithWindow(Node& list) {
  const float more = std::max(0.f, BaseViewMediator::safeAreaFrame().height - kDesignSize.height);
  list.setContentSize({list.getWidth(), list.getHeight() + more});
  list.setPosition(list.getPosition() - Vec2{0, more / 2});
}

void fitView(Node& view, const LayoutFrame& frame) {
  const Size safe{frame.width - frame.left - frame.right, frame.height};
  const Size old = view.getContentSize();
  const bool isEmptyNode = getViewLayout(&view).empty();
  view.setAnchorPoint({0, 0});
  if (isEmptyNode || (old.width >= kDesignSize.width && old.height >= kDesignSize.height)) {
    view.setPosition(frame.x + frame.left, frame.y);
    view.setContentSize(safe);
    if (!isEmptyNode) moveParts(view, {safe.width - old.width, safe.height - old.height});
  } else {
    view.setPosition(frame.x + frame.left + (safe.width - old.width) / 2, frame.y + (safe.height - old.height) / 2);
  }
}
