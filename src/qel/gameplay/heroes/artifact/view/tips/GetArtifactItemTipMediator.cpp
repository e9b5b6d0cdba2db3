#include "qel/gameplay/heroes/artifact/view/tips/GetArtifactItemTipMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"

void GetArtifactItemTipMediator::enterWithData(const Value& data) {
  constexpr float kRest = 0.7f, kFlight = 0.6f, kLife = 1.5f;
  QelPopupViewMediator::enterWithData(data);
  Node* item = child("main.item");
  item->child("icon")->addChild(IconFactory::createSimplePic(CurrencyIdKind::kArtifact, 84));
  item->setText("txt_amount", "+" + std::to_string(data["amount"].asInt()));
  item->runAction(
      act::sequence({act::delay(kRest),
                     act::spawn({act::easeSineIn(act::moveTo(kFlight, findButton())), act::scaleTo(kFlight, 0.35f)}),
                     act::fadeOut(0.15f)}));
  getView()->runAction(act::sequence({act::delay(kLife), act::call(whileAlive([this] { close(); }))}));
}

// Returns where the heroines' button is. On a screen without that button, the item only rises a little.
Vec2 GetArtifactItemTipMediator::findButton() {
  const Node* screen = getCurrentSceneMediator()->getTopView();
  const Node* button = screen ? screen->findDescendant("artifact_btn") : nullptr;
  if (!button) return child("main.item")->getPosition() + Vec2{0, 80};
  return child("main")->convertToNodeSpace(
      button->convertToWorldSpace({button->getWidth() / 2, button->getHeight() / 2}));
}
