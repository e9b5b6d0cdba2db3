#pragma once

#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"

// The hero box: draws of three heroes and their fragments, from a VIP level on.
class HeroBoxActivity : public RecruitActivity {
 public:
  using RecruitActivity::RecruitActivity;

  bool isVipEnough() const { return getPlayer()->getVipLevel() >= getVipCondition(); }
  bool hasRedPoint() const override { return isVipEnough() && hasFreeDraw(); }
};
