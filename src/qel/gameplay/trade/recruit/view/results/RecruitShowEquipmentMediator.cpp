#include "qel/gameplay/trade/recruit/view/results/RecruitShowEquipmentMediator.h"

#include "engine/anim/Clip.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/gameplay/trade/recruit/view/results/EquipmentTipsWidget.h"
#include "qel/utils/qelAudio.h"

void RecruitShowEquipmentMediator::enterWithData(const Value& data) {
  constexpr int kIconFrame = 16;
  QelPopupViewMediator::enterWithData(data);
  _callback = data["callback"].asFunction();
  letTapAnywhere(*this);
  qelAudio::play("Se_Alert_Shenqi");
  Node* main = child("main");
  bindWidget<EquipmentTipsWidget>(main, {data["data"]["code"].asText(), "#ffffff", 20});
  GameStyle::createTipsBreathingAnim(child("main.txt_tip"));
  main->setVisible(false);

  Clip* clip = RecruitLook::playOnce(child("stage"), "main_huodezhanhun");
  Clip *inner = clip->getNestedClip("main"), *icon = inner->getNestedClip("icon");
  for (Clip* part : {inner, icon}) part->addEndCallback([part] { part->stop(); });
  icon->putInSlot("info", Ref<Node>(main->child("info")));
  for (const char* name : {"attr", "level", "skill"}) {
    const Ref<Node> panel(main->child(name));
    inner->putInSlot(name, panel);
    panel->setAnchorPoint({0, 1});
  }
  RecruitLook::tintLights(clip, RewardSystem::getQuality(data["data"]));
  icon->stopAt(1);
  inner->addFrameCallback(kIconFrame, [main, icon] {
    icon->playFrom(1);
    main->setVisible(true);
  });
}

// The callback is called here so that the back key calls it, too. The result screen waits for it.
void RecruitShowEquipmentMediator::close(const Value& data) {
  std::exchange(_callback, {})({});
  QelPopupViewMediator::close(data);
}
