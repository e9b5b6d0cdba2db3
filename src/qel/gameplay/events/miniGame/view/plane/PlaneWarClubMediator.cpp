#include "qel/gameplay/events/miniGame/view/plane/PlaneWarClubMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/rules/miniGame/MiniGameRules.h"

void PlaneWarClubMediator::setupUIViewHierarchy(const Value& data) {
  PlaneWarLobbyMediator::setupUIViewHierarchy(data);
  PlaneWarSystem* system = getPlaneWarSystem();
  _record = system->getClubGamePlaneData();
  setText("topmnode.txt_best", Strings::get("MiniGame_BestToday"));
  enterLobby(data.has("pointId") ? data["pointId"].asText() : _record->getGamePointId(),
             {"Arcade_ClubPlane", "PlaneWarClubGamePauseView", "PlaneWarClubGameResultView", _record->getId()});
  _beginRedPoint = RedPoint::addTo(getBeginButton(), [system] { return system->hasResidueDegree(); });
  _beginRedPoint->getView()->setScale(0.8f);
  mapEventListener(EVT_CLUB_MINIGAME_BUYTIMES_SCUESS, &PlaneWarClubMediator::refreshPlays);
  mapEventListener(EVT_CLUB_MINIGAME_RESULT_SCUESS, &PlaneWarClubMediator::onClubResult);
  mapEventListener(EVT_CLUB_MINIGAME_BUYTIMESANDBEGIN_SCUESS, &PlaneWarClubMediator::onNextRun);
  mapEventListener(EVT_RESET_DONE, &PlaneWarClubMediator::onDayReset);
  mapEventListener(EVT_CLUB_PUSHREDPOINT_SUCC, &PlaneWarClubMediator::refreshBeginRedPoint);
  system->requestPlaneClubGameTaskList();
}

void PlaneWarClubMediator::refreshPlays() {
  showPlays(getPlaneWarSystem()->getGameDesc(),
            {_record->getTimes(), _record->getTimesMax(), _record->getBuyTimes() > 0});
  if (_beginRedPoint) refreshBeginRedPoint();
}

void PlaneWarClubMediator::onClickBegin() {
  if (_record->getTimes() <= 0) return onClickAddTimes();
  _miniGameSystem->requestClubGameStart(_record->getId(), whileAlive([this] { leaveLobbyForRun(); }));
}

void PlaneWarClubMediator::onClickAddTimes() { _miniGameSystem->offerClubPlay(*_record); }

void PlaneWarClubMediator::onClickRank() { _miniGameSystem->tryEnterClubGameRank(MiniGameType::kPlaneWar); }

void PlaneWarClubMediator::onClickRule() {
  dispatch(PopupEvent("PlaneWarRuleTipView", ConfigReader::getConfigValue("MiniPlane_Rule")));
}

void PlaneWarClubMediator::onClickReward() { dispatch(PopupEvent("PlaneWarClubGameRewardsTipView")); }

bool PlaneWarClubMediator::hasRewardRedPoint() const { return getPlaneWarSystem()->hasRedPointByReward(); }

void PlaneWarClubMediator::requestResult(const Value& endData) {
  _miniGameSystem->requestClubGameFinish(_record->getId(), endData);
}

void PlaneWarClubMediator::onClubResult(const Event& event) {
  if (event.getData().has("response")) getPlaneWarSystem()->requestPlaneClubGameTaskList();
  onResult(event);
}

void PlaneWarClubMediator::onDayReset() {
  if (getIsRunGame()) return;
  refreshPlays();
  refreshScore();
}
