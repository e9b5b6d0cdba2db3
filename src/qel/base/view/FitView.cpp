/*
 * Fits views and single nodes to the window, at once or when the returned function is called, and
 * again through `Stage::followShape` when its shape changes. Whole views are resized or centred by
 * `fitView`, which shifts their parts by a share of the growth. Single nodes mostly go through
 * `growWithWindow`, which turns sizes into differences. Positions and sizes are changed step by
 * step, so each difference must be applied exactly once.
 */
#include "qel/base/view/FitView.h"

#include <algorithm>

#include "engine/stage/Stage.h"
#include "foundation/ErrorTrap.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "vosk/MediatorMap.h"
#include "vosk/View.h"

namespace {

constexpr Size kDesignSize{1136, 640};

constexpr std::string_view kFitted = "isFitted";

// True for a part that stays at its parent's origin when the window changes: a template, whose copies get other
// parents, or a node that the screen's code has added, which is as large as the screen.
bool staysInCorner(const Node& part, bool isFromLayout) {
  return part.getPosition() == Vec2{} && (!isFromLayout || part.getName().starts_with("clone_"));
}

// Marks the view and each moved part as fitted. On the first pass all children count as parts of
// the layout; later, an unmarked child at the origin is taken for one added by code and stays
// there.
void moveParts(Node& view, Size growth) {
  const bool isFirstTime = !view.getUserValue(kFitted).isOn();
  view.setUserValue(kFitted, true);
  // The code of a screen without a layout has just placed the parts itself.
  if (isFirstTime && getViewLayout(&view).empty()) return;
  for (const Ref<Node>& part : view.getChildren()) {
    if (staysInCorner(*part, isFirstTime || part->getUserValue(kFitted).isOn())) continue;
    part->setUserValue(kFitted, true);
    const Value& ref = part->getUserValue("ref");
    // The share of the growth that the part moves by. With 184 more width, 0.5 moves it by 92 and
    // keeps its distance to the middle, 1 moves it by 184 and keeps that to the right side, and 0
    // leaves it.
    Vec2 share = ref.isNothing() ? Vec2{0.5f, 0.5f} : Vec2{float(ref[0].asNumber()), float(ref[1].asNumber())};
    part->setPosition(part->getPosition() + Vec2{growth.width * share.x, growth.height * share.y});
  }
}

}  // namespace

void fitView(Node& view, const LayoutFrame& frame, bool takesAll) {
  const Size safe{frame.width - frame.left - frame.right, frame.height};
  // Holds the size from the last fit, if that resized the view, so the parts move by what has
  // changed since. It must be read before `setContentSize`.
  const Size old = view.getContentSize();
  const bool isEmptyNode = getViewLayout(&view).empty();
  view.setAnchorPoint({0, 0});
  if (takesAll || isEmptyNode || (old.width >= kDesignSize.width && old.height >= kDesignSize.height)) {
    view.setPosition(frame.x + frame.left, frame.y);
    view.setContentSize(safe);
    moveParts(view, {safe.width - old.width, safe.height - old.height});
  } else {
    // The size stays, so this can be repeated. A view 600 wide in a safe width of 1320 that starts
    // at 40 gets x = 40 + 360 = 400.
    view.setPosition(frame.x + frame.left + (safe.width - old.width) / 2, frame.y + (safe.height - old.height) / 2);
  }
}

// Doesn't call the fit itself; the caller does that when the view is ready. The function holds a
// plain reference to the view, so it must not be called once the view is gone.
Callback<void()> fitWithWindow(BaseSceneMediator& scene, Node& view, bool takesAll) {
  const Callback<void()> fit = scene.whileAlive([&scene, &view, takesAll] {
    const LayoutFrame frame = scene.getLayoutFrame();
    // Comes before `adjustLayout`, so that the mediator works with the new size and positions.
    fitView(view, frame, takesAll);
    const Ref<BaseViewMediator> mediator(scene.getMediatorMap()->retrieveMediator<BaseViewMediator>(&view));
    if (mediator) trycall([&] { mediator->adjustLayout(frame); });
  });
  Stage::followShape(view, fit);
  return fit;
}

void fitWithScreen(Node& page, Node& screen) {
  const auto fit = [&page, screen = WeakRef<Node>(&screen)] {
    // The frame starts at 0, 0 because the page's position counts within the screen. If the screen
    // is gone, nothing happens.
    if (screen) fitView(page, {{0, 0, screen->getWidth(), screen->getHeight()}});
  };
  fit();
  Stage::followShape(page, fit);
}

void growWithWindow(Node& node, Callback<void(Size more)> grow) {
  // `known` starts as the design size. Safe widths of 1320 and then 1200 give 184 and then -120.
  const auto follow = [grow = std::move(grow), known = kDesignSize]() mutable {
    const Size safe = BaseViewMediator::safeAreaFrame(), old = std::exchange(known, safe);
    grow({safe.width - old.width, safe.height - old.height});
  };
  // Wrapped before the first call, so that the stage gets the function with `known` already
  // updated. Passing `follow` itself would give the first growth twice.
  const Callback<void()> shared(follow);
  shared();
  Stage::followShape(node, shared);
}

void moveWithWindow(Node& node, Vec2 shares) {
  growWithWindow(node, [&node, shares](Size more) {
    node.setPosition(node.getPosition() + Vec2{more.width * shares.x, more.height * shares.y});
  });
}

void widenWithWindow(Node& list) {
  growWithWindow(list, [&list](Size more) {
    list.setContentSize({list.getWidth() + more.width, list.getHeight()});
    // Takes back the half that `fitView` moves a part by unless its `ref` says otherwise. If the
    // position is the list's left edge, both sides keep their distance.
    list.setPosition(list.getPosition() - Vec2{more.width / 2, 0});
  });
}

void heightenWithWindow(Node& list) {
  growWithWindow(list, [&list](Size more) {
    list.setContentSize({list.getWidth(), list.getHeight() + more.height});
    list.setPosition(list.getPosition() - Vec2{0, more.height / 2});
  });
}

void keepCovering(Node& picture) {
  const auto cover = [&picture] { BaseViewMediator::adaptBackground(&picture); };
  cover();
  Stage::followShape(picture, cover);
}

void keepInCorner(Node& node) {
  // The growth is ignored; `growWithWindow` just supplies the moments. Without a parent nothing is
  // placed, so add the node first.
  growWithWindow(node, [&node](Size) {
    if (const Node* parent = node.getParent()) node.setPosition(parent->convertToNodeSpace({0, 0}));
  });
}

void growWithParent(Node& part) {
  // The part must have a parent already. That parent's present size is the starting point, so
  // nothing changes until the window does.
  const auto follow = [&part, known = part.getParent()->getContentSize()]() mutable {
    const Node* parent = part.getParent();
    if (!parent) return;
    const Size room = parent->getContentSize(), old = std::exchange(known, room);
    part.setContentSize({part.getWidth() + room.width - old.width, part.getHeight() + room.height - old.height});
  };
  Stage::followShape(part, follow);
}
