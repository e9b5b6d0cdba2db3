#include "vosk/BaseViewMediator.h"

#include "engine/stage/Stage.h"
#include "vosk/MediatorMap.h"

Size BaseViewMediator::safeAreaFrame() {
  Size window = Stage::getWindowSize();
  Insets insets = Stage::getSafeInsets();
  return {window.width - insets.left - insets.right, window.height};
}

void BaseViewMediator::adaptBackground(Node* background) {
  if (!background || background->getWidth() <= 0 || background->getHeight() <= 0) return;
  Size window = Stage::getWindowSize();
  background->setScale(std::max(window.width / background->getWidth(), window.height / background->getHeight()));
  background->setAnchorPoint({0.5f, 0.5f});
  Vec2 center = {window.width / 2, window.height / 2};
  background->setPosition(background->getParent() ? background->getParent()->convertToNodeSpace(center) : center);
}

Mediator* BaseViewMediator::getMediatorOfView(const Node* view) const {
  return getMediatorMap()->retrieveMediator(view);
}

BaseViewMediator* BaseViewMediator::addSubLayer(const Ref<Node>& layer, int zOrder, const LayoutFrame* frame) {
  return addSubLayerTo(getView(), layer, zOrder, frame);
}

BaseViewMediator* BaseViewMediator::addSubLayerTo(Node* parent, const Ref<Node>& layer, int zOrder,
                                                  const LayoutFrame* frame) {
  parent->addChild(layer, zOrder);
  auto* mediator = dynamic_cast<BaseViewMediator*>(getMediatorOfView(layer.get()));
  if (!mediator) return nullptr;
  // A caller who gives a frame has to call `adjustLayout` again when that frame changes.
  if (frame) return mediator->adjustLayout(*frame), mediator;
  const Callback<void()> fit = mediator->whileAlive([mediator] {
    if (const Node* place = mediator->getView()->getParent())
      mediator->adjustLayout({{0, 0, place->getWidth(), place->getHeight()}});
  });
  fit();
  Stage::followShape(*layer, fit);
  return mediator;
}
