#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"

#include "vosk/Injector.h"

ClubPageMediator* ClubPageMediator::embed(BaseViewMediator& host, Node* place, std::string_view viewName) {
  place->removeAllChildren();
  const Ref<Node> view = host.getInjector()->createView(viewName);
  view->setName("view");
  return dynamic_cast<ClubPageMediator*>(host.addSubLayerTo(place, view));
}
