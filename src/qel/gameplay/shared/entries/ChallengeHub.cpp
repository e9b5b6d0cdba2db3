#include "qel/gameplay/shared/entries/ChallengeHub.h"

#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/links/UrlEntry.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Actor.h"
#include "vosk/Injector.h"

void ChallengeHub::link(Actor& mode, const char* viewName) {
  UrlEntryManage::setTryEnter(
      viewName, mode.whileAlive([&mode](URLContext&, const Value& data, const Callback<void(Value)>& gotoView) {
        mode.tryEnter(data, gotoView);
      }));
}

bool ChallengeHub::checkUnlocked(const Actor& mode, const char* unlockId) {
  const auto unlock = mode.getInjector()->getInstance<SystemKeeper>()->isUnlock(unlockId);
  if (!unlock) mode.dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

void ChallengeHub::open(const Actor& mode, const char* viewName, const Value& data,
                        const Callback<void(Value)>& gotoView) {
  if (gotoView) return gotoView(data);
  mode.dispatch(ViewEvent(EVT_PUSH_VIEW, viewName, {}, data));
}

Value ChallengeHub::getWayBack(const char* viewName, Value data) {
  return data.set("isBackEntrance", true).set("viewName", viewName);
}

void ChallengeHub::leave(QelAreaViewMediator& screen, const Value& entryData) {
  if (!entryData["isBackEntrance"].isOn()) return screen.dismiss();
  screen.dispatch(ViewEvent(EVT_SWITCH_VIEW, "PracticeEntranceView"));
}
