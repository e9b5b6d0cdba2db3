#include "vosk/BaseViewMediator.h"

#include "vosk/MediatorMap.h"

Mediator* BaseViewMediator::getMediatorOfView(const Node* view) const { return getMediatorMap()->retrieveMediator(view); }

BaseViewMediator* BaseViewMediator::addSubLayer(const Ref<Node>& layer, int zOrder, const LayoutFrame* frame) {
  return addSubLayerTo(getView(), layer, zOrder, frame);
}

BaseViewMediator* BaseViewMediator::addSubLayerTo(Node* parent, const Ref<Node>& layer, int zOrder,
                                                  const LayoutFrame* frame) {
  parent->addChild(layer, zOrder);
  auto* mediator = dynamic_cast<BaseViewMediator*>(getMediatorOfView(layer.get()));
  if (mediator) mediator->adjustLayout(frame ? *frame : LayoutFrame{{0, 0, parent->getWidth(), parent->getHeight()}});
  return mediator;
}
