#include "qel/gameplay/campaign/eventPoint/view/LuckBagTipMediator.h"

#include "engine/anim/Clip.h"
#include "qel/utils/qelAudio.h"

void LuckBagTipMediator::enterWithData(const Value& data) {
  constexpr int kLoopFrom = 20, kLoopTo = 100;
  QelPopupViewMediator::enterWithData(data);
  static constexpr ButtonHandler<LuckBagTipMediator> kBtnHandlers[] = {
      {"main.Image_bg", &LuckBagTipMediator::onClickPicture}};
  mapButtonHandlers(kBtnHandlers);
  Node* main = child("main");
  const Ref<Clip> drone = Clip::create("chufatanban_chufatanban");
  drone->setPosition(main->getWidth() / 2, main->getHeight() / 2);
  drone->addFrameCallback(kLoopTo, [drone = drone.get()] { drone->playFrom(kLoopFrom); });
  main->addChild(drone, 1);
  qelAudio::play("Se_Effect_Drone_Remind");
}

// The popup closes first, or it would lie over the home screen.
void LuckBagTipMediator::onClickPicture() {
  close();
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "homeView"));
}
