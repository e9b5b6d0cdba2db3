#include "qel/gameplay/contests/tournament/view/pages/ZyvFightFinalMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvFightFinalMediator::setupView(const Value&) {
  _bracket = bindWidget<ZyvBracketWidget>("bracket", {Value::map({{"viewType", kViewType::kMain}})});
  mapEventListener(EVT_ZYVFIGHT_FINAL_TEAM_CHANGE, &ZyvFightFinalMediator::fillBracket);
  fillBracket();
  everySecond(bind(&ZyvFightFinalMediator::showTime));
}

void ZyvFightFinalMediator::showTime() {
  const int round = getHeat().getRound(), status = _system->getCurRoundTimeStatus();
  if (round == ZyvFight::kShowRound) return;
  const bool isFighting = status == kTimeStatus::kFighting;
  child("time")->setVisible(status != kTimeStatus::kEnd);
  setText("time.txt_time",
          isFighting ? Strings::get("ZyvFight_Tips48") : _system->getRemainTime(kTimeStatus::kPreNoEmbattle).text);
  if (isFighting) _bracket->markFighting(round);
  setText("txt_round", round > ZyvFight::kFristMatchMaxRound ? ZyvFightSystem::getFinalRoundText(round) : "");
}
