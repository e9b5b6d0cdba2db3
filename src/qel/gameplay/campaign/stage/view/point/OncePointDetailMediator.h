#pragma once

#include "qel/gameplay/campaign/stage/view/point/BasePointDetailMediator.h"

// The popup of a once-only point, which has no stars, sweeps or leaderboard.
class OncePointDetailMediator : public BasePointDetailMediator {
 protected:
  void showPoint(const Value& data) override {
    setText("main.Panel_title.Title2", _point->getName());
    for (const char* path : {"main.Panel_title.Panel_star", "main.btn_rank", "main.wipe1_btn", "main.wipe10_btn"})
      child(path)->setVisible(false);
    child("main.btn_embattle")->setPosition(child("main.btn_rank")->getPosition());
    if (_point->isMiniGame())
      for (const char* path : {"main.btn_embattle", "main.Panel_combat"}) child(path)->setVisible(false);
    child("main.Panel_cost")->setVisible(_point->getCostEnergy() > 0);
    child("main.challenge_btn")->setVisible(!_point->isPass());
    child("main.txt_done")->setVisible(_point->isPass());
    if (!data["isBack"].isOn() && !_point->isPass() && _point->getSpRulePanel()) onClickSpRule();
  }
};
