#include "qel/gameplay/shared/battle/BattleGate.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injectable.h"

bool mayBeginBattle(Injectable& mode) {
  if (!GameConfigs::isOn("forbiddenBattle")) return true;
  const std::string tip = GameConfigs::get("forbiddenBattleTips").asText();
  mode.dispatch(ShowTipEvent(tip.empty() ? Strings::get("forbiddenBattleTips") : tip));
  return false;
}
