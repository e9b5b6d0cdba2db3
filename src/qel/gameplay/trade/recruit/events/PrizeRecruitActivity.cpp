#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"

#include "qel/base/config/ConfigReader.h"

PrizeRecruitActivity::PrizeRecruitActivity(std::string id)
    : RecruitActivity(std::move(id)), _curPrizePoolId(getPrizePoolIdList()[0].asText()) {
  for (const Value& poolId : getPrizePoolIdList().items())
    _prizePools.emplace_back(ConfigReader::requireRecordById("DrawPrizePool", poolId));
}

void PrizeRecruitActivity::synchronize(const Value& data) {
  RecruitActivity::synchronize(data);
  if (getPrizePoolById(data["curPrizePoolId"].text())) _curPrizePoolId = data["curPrizePoolId"].asText();
  for (PrizePool& pool : _prizePools) pool.synchronize(data["taken"][pool.getId()]);
}

const PrizePool* PrizeRecruitActivity::getPrizePoolById(std::string_view id) const {
  const auto found = std::ranges::find(_prizePools, id, &PrizePool::getId);
  return found == _prizePools.end() ? nullptr : &*found;
}

DrawPrice PrizeRecruitActivity::getRecruitRealCostIdAndCount(std::string_view drawId) const {
  return getRecruitPoolById(drawId)->getRealCostIdAndCount();
}

bool PrizeRecruitActivity::isRecruitValid(std::string_view prizeId, std::string_view drawId) const {
  const RecruitPool* draw = getRecruitPoolById(drawId);
  return draw && prizeId == _curPrizePoolId && getPrizePoolById(prizeId)->getTotalLeft() >= draw->getRecruitTimes();
}
