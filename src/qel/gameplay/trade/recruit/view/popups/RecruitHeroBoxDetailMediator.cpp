/*
 * Fills the reward popup for one box and words its state.
 */
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxDetailMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/model/RecruitBox.h"

void RecruitHeroBoxDetailMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  const Value& box = data["boxData"];
  addRewardIcons(ConfigReader::getDataByNameIdAndKey("Reward", box["rewardId"].text(), "Content"));
  // A box for 50 draws gives a `num` of 8 after 42 draws. The number is passed for a box that has
  // been taken too, where it may be zero or less.
  setDescription(Strings::get(box["state"] == RecruitBoxState::kHasReceived ? "Recruit_BoxTaken" : "Recruit_BoxMissing",
                              {{"num", box["times"].asInt() - data["recruitTimes"].asInt()}}));
}
