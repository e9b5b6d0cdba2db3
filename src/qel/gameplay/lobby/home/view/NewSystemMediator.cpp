#include "qel/gameplay/lobby/home/view/NewSystemMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kFlightSeconds = 0.45f;
constexpr float kLandingScale = 0.5f;

}  // namespace

void NewSystemMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  getView()->setTouchEnabled(true);
  getView()->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) leave();
  }));
}

void NewSystemMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const Value& system = data["systemData"];
  _target = WeakRef<Node>(data["targetNode"].asObject<Node>());
  child<Image>("main.icon")->setPicture(system["Icon"].text());
  setText("main.txt_name", Strings::get(system["Name"].text()));
  qelAudio::play("Se_Alert_New_Reward");
}

void NewSystemMediator::leave() {
  if (std::exchange(_isLeaving, true)) return;
  if (!_target) return close();
  Node* icon = child("main.icon");
  for (const Ref<Node>& part : child("main")->getChildren()) part->setVisible(part.get() == icon);
  const Vec2 goal = icon->getParent()->convertToNodeSpace(
      _target->convertToWorldSpace({_target->getWidth() / 2, _target->getHeight() / 2}));
  icon->runAction(act::scaleTo(kFlightSeconds, icon->getScaleX() * kLandingScale));
  icon->runAction(act::sequence({act::moveTo(kFlightSeconds, goal), act::call(whileAlive([this] { close(); }))}));
}

void NewSystemMediator::close(const Value& data) {
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  notifyWaiting(*this, "exit_newsystem_view");
}
