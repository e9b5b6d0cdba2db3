#include "qel/gameplay/trade/recruit/events/LimitHeroUpActivity.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "vosk/Injector.h"

LimitHeroUpActivity::LimitHeroUpActivity(std::string id)
    : RecruitActivity(std::move(id)), _nextSSRTimes(ConfigReader::getConfigValue("DrawCard_UP_Bottom").asInt()) {
  for (const Value& box : getSetting("AmountReward").items())
    _timesBoxList.push_back(
        {.times = box["Amount"].asInt(), .rewardId = box["Reward"].asText(), .index = _timesBoxList.size() + 1});
}

void LimitHeroUpActivity::synchronize(const Value& data) {
  RecruitActivity::synchronize(data);
  if (data["drawTimes"]) {
    _drawTimes = data["drawTimes"].asInt();
    reachRecruitBoxes(_timesBoxList, _drawTimes, data["resetStatus"].isOn());
  }
  _nextSSRTimes = data["upNextSSRTime"].asInt(_nextSSRTimes);
  for (RecruitBox& box : _timesBoxList)
    if (std::ranges::count(data["obtainedExtraRewards"].items(), Value(box.index - 1)) > 0)
      box.state = RecruitBoxState::kHasReceived;
  _isUseCoupon = data["useLimitUpRecruitCoupon"].asFlag(_isUseCoupon);
}

RecruitActivity::Pools LimitHeroUpActivity::getBatchPools() const {
  const Pools& all = getRecruitPools();
  return all.empty() ? all : Pools(all.begin() + 1, all.end());
}

std::string LimitHeroUpActivity::getTabName() const { return Strings::get(getSetting("tabName").text()); }

const Value& LimitHeroUpActivity::getShowItem() const {
  return ConfigReader::getDataByNameIdAndKey("Reward", getSetting("showItem").text(), "Content");
}

bool LimitHeroUpActivity::hasRedPoint() const {
  return getInjector()->getInstance<RecruitSystem>()->hasLimitUpActivityRedPoint(this);
}
