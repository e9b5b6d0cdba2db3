#include "qel/gameplay/trade/recruit/controller/SignetDrawSystem.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/service/RecruitService.h"

bool SignetDrawSystem::getSignetDrawIsOpen() const {
  return _systemKeeper->isUnlock(DrawRules::kSignets) && !GameConfigs::isOn("closeSchoolImprint");
}

bool SignetDrawSystem::hasRedPoint() const {
  return getSignetDrawIsOpen() && _recruitSystem.getPool(RecruitPoolId::kSignetOnce).getRealCostIdAndCount().isFree();
}

void SignetDrawSystem::requestSignetDraw(std::string_view recruitId) {
  if (!mayBeginDraw(*this)) return void(dispatch(Event(EVT_RECRUIT_FAIL)));
  auto onAnswer = [this, id = Value(recruitId)](const Response& response) {
    if (response.isSuccess())
      dispatch(Event(EVT_SIGNET_RECRUIT_SUCC, Value(response.data).set("recruitId", id).set("isAgain", false)));
    else
      dispatch(Event(EVT_RECRUIT_FAIL));
  };
  _recruitSystem.getService()->requestRecruit(Value::map({{"drawID", recruitId}}), whileAlive(onAnswer), false);
}
