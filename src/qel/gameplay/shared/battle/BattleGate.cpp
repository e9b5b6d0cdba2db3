#include "qel/gameplay/shared/battle/BattleGate.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

bool BattleGate::areBattlesForbidden() const { return _isChallengeWaiting || GameConfigs::isOn("forbiddenBattle"); }
bool BattleGate::areMiniGamesForbidden() const { return _isChallengeWaiting || GameConfigs::isOn("forbiddenMiniGame"); }

bool mayBeginBattle(Injectable& mode) {
  if (!mode.getInjector()->getInstance<BattleGate>()->areBattlesForbidden()) return true;
  // If the server forbids battles, its own text may say why. If only the player's challenge does, the usual text fits.
  const std::string tip = GameConfigs::isOn("forbiddenBattle") ? GameConfigs::get("forbiddenBattleTips").asText() : "";
  mode.dispatch(ShowTipEvent(tip.empty() ? Strings::get("forbiddenBattleTips") : tip));
  return false;
}

bool mayBeginDraw(Injectable& screen) {
  if (!screen.getInjector()->getInstance<BattleGate>()->areDrawsForbidden()) return true;
  screen.dispatch(ShowTipEvent(Strings::get("forbiddenBattleTips")));
  return false;
}
