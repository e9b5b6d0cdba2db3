/*
 * Swaps tournament pages in and out of a host's view and drives their one-second refresh.
 */
#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"

#include "engine/nodes/Node.h"
#include "vosk/Injector.h"

ZyvPageMediator* ZyvPageMediator::embed(BaseViewMediator& host, Node* place, std::string_view viewName,
                                        const Value& data) {
  place->removeAllChildren();
  const Ref<Node> view = host.getInjector()->createView(viewName);
  view->setName("view");
  // The cast requires that viewName names a view whose mediator is a ZyvPageMediator.
  auto* page = static_cast<ZyvPageMediator*>(host.addSubLayerTo(place, view, 1));
  page->setupView(data);
  return page;
}

void ZyvPageMediator::everySecond(const Callback<void()>& refresh) {
  refresh();
  getView()->schedule(whileAlive([refresh](float) { refresh(); }), 1);
}
