#include "qel/gameplay/contests/tournament/view/parts/ZyvFightFinishCell.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightMyMatchMediator.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvFightFinishCell::refreshView(int index) {
  const ZyvFight& heat = _system->getZyvFight();
  const int round = std::max(1, heat.getMyAllRound() + 1 - index);
  ZyvParts::MatchRow match = ZyvParts::describeOwnMatch(*_system, heat, round);
  match.heat = ZyvParts::Heat::kOnShow;
  const ZyvRivalInfo* info = heat.getRivalInfoByRound(round);
  if (info && info->result >= 0) {
    const Value record = Value::map({{"reportId", info->reportKey}, {"viewType", kViewType::kMyMatch}});
    if (!info->reportKey.empty()) match.onReplay = [this, record] { _system->requestBattleRecord(record); };
    if (info->hasBox()) match.onBox = [this, round] { _system->requestRoundBoxReward(round); };
    if (info->result == 0) match.onGrow = [this] { enterStrongView(); };
    match.isBoxTaken = info->rewardState == ZyvRivalInfo::kBoxClaimed;
  }
  ZyvParts::fillMatchRow(*this, *_system, getView(), match);
}

void ZyvFightFinishCell::enterStrongView() {
  _delegate->setEnterStrongView(true);
  dispatch(PopupEvent("beStrongView"));
}
