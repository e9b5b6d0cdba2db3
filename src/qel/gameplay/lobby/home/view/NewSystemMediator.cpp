#include "qel/gameplay/lobby/home/view/NewSystemMediator.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kFlightSeconds = 0.45f, kGlanceSeconds = 0.7f;
constexpr float kLandingScale = 0.5f, kWidestGap = 230;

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
  Value features = Value::list({data});
  for (const Value& feature : data["more"].items()) features.add(feature);
  const float gap = std::min(kWidestGap, getView()->getWidth() / static_cast<float>(features.size()));
  float x = -gap * static_cast<float>(features.size() - 1) / 2;
  for (const Value& feature : features.items()) {
    const Value& system = feature["systemData"];
    const Ref<Node> sign = ui::copyOf(child("main.clone_feature"), system["Id"].text());
    sign->child<Image>("icon")->setPicture(system["Icon"].text());
    sign->setText("txt_name", Strings::get(system["Name"].text()));
    sign->setScale(std::min(1.f, gap / sign->getWidth()));
    sign->setPosition(sign->getPosition() + Vec2{x, 0});
    x += gap;
    child("main")->addChild(sign);
    _features.push_back({sign, WeakRef<Node>(feature["targetNode"].asObject<Node>())});
  }
  qelAudio::play("Se_Alert_New_Reward");
  if (!data["wereTold"].isOn()) return;
  for (const char* part : {"glory", "bg", "ribbon", "txt_title", "txt_continue"})
    child("main")->child(part)->setVisible(false);
  getView()->runAction(act::sequence({act::delay(kGlanceSeconds), act::call(whileAlive([this] { leave(); }))}));
}

void NewSystemMediator::leave() {
  if (std::exchange(_isLeaving, true)) return;
  for (const Ref<Node>& part : child("main")->getChildren()) part->setVisible(false);
  if (std::ranges::none_of(_features, [](const Feature& feature) { return bool(feature.target); })) return close();
  for (const auto& [sign, target] : _features)
    if (target) fly(*sign, *target);
  getView()->runAction(act::sequence({act::delay(kFlightSeconds), act::call(whileAlive([this] { close(); }))}));
}

void NewSystemMediator::fly(Node& sign, const Node& target) {
  sign.setVisible(true);
  for (const char* part : {"glow", "txt_name"}) sign.child(part)->setVisible(false);
  Node* icon = sign.child("icon");
  const Vec2 goal = sign.convertToNodeSpace(target.getWorldBox().middle());
  icon->runAction(act::scaleTo(kFlightSeconds, icon->getScaleX() * kLandingScale / sign.getScaleX()));
  icon->runAction(act::moveTo(kFlightSeconds, goal));
}

void NewSystemMediator::close(const Value& data) {
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  notifyWaiting(*this, "exit_newsystem_view");
}
