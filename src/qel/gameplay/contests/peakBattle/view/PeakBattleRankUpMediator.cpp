#include "qel/gameplay/contests/peakBattle/view/PeakBattleRankUpMediator.h"

#include "engine/anim/Clip.h"
#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleParts.h"

void PeakBattleRankUpMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _callBack = data["callBack"].asFunction();
  child("main.Panel_touch")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) close();
  }));
  const Value& tier = _system->getPeakBattleModel().getTierConfig();
  setText("main.title.txt_tier", PeakBattleParts::nameTier(tier));
  Clip* clip = PeakBattleParts::playToEnd(child("main"), "enter_dianfengjinji");
  clip->putInSlot("dunk", PeakBattleParts::createCup(tier, 1));
  clip->putInSlot("rankTitle", Ref<Node>(child("main.title")));
}

void PeakBattleRankUpMediator::close(const Value& data) {
  const Value::Function callBack = std::exchange(_callBack, {});
  QelPopupViewMediator::close(data);
  callBack({});
}
