#pragma once

#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"

// The hero box, an event for players from a certain VIP level on. They draw three heroes and their fragments.
class HeroBoxActivity : public RecruitActivity {
 public:
  using RecruitActivity::RecruitActivity;

  bool isVipEnough() const { return getPlayer()->getVipLevel() >= getVipCondition(); }
  bool hasRedPoint() const override { return isVipEnough() && hasFreeDraw(); }
};
