#include "qel/base/scene/MainSceneMediator.h"

#include "engine/nodes/Image.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "vosk/View.h"

namespace {

constexpr std::string_view kHomeView = "homeView";

}  // namespace

// The backdrop is seen while the first screen after a battle loads, and behind a screen that fades in.
void MainSceneMediator::onRegister() {
  BaseSceneMediator::onRegister();
  const auto backdrop = make<Image>("asset/ui/common/backdrop.svg");
  backdrop->setName("backdrop");
  getView()->addChild(backdrop, -1);
  keepCovering(*backdrop);
}

void MainSceneMediator::enterWithData(const Value& data) {
  getViews().setBottom(kHomeView);
  if (const Value& popup = data["popup"]) dispatch(PopupEvent(popup["viewName"].text(), popup));
  std::string_view viewName = data["viewName"].text();
  if (viewName.empty() || viewName == kHomeView) return getViews().returnToBottom(data);
  BaseSceneMediator::enterWithData(data);
  _first = WeakRef<Node>(getTopView());
  _wayBack = data["wayBack"];
}

void MainSceneMediator::dismissView(Node* view, const Value& data) {
  const bool leadsBack = _wayBack.has("viewName") && view && view == getTopView() && _first == view;
  if (!leadsBack) return BaseSceneMediator::dismissView(view, data);
  const Value wayBack = std::exchange(_wayBack, {});
  switchView(makeView(wayBack["viewName"].text()), wayBack);
}

void MainSceneMediator::switchView(const Ref<Node>& view, const Value& data) {
  if (::getViewName(view.get()) == kHomeView) {
    closePopups();
    getViews().returnToBottom(data);
  } else if (getTopViewName() == kHomeView) {
    pushView(view, data);
  } else {
    BaseSceneMediator::switchView(view, data);
  }
}
