#include "qel/gameplay/contests/tournament/view/popups/ZyvFightBattleResultMediator.h"

#include "engine/nodes/Node.h"
#include "qel/base/scene/ViewDirector.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/qelAudio.h"

void ZyvFightBattleResultMediator::enterWithData(const Value& data) {
  const bool hasWon = data["isPass"].isOn();
  _record = data["record"];
  qelAudio::stopAll(AudioType::kMusic);
  qelAudio::play(hasWon ? "Mus_Battle_Win" : "Mus_Battle_Lose");
  child(hasWon ? "img_win" : "img_lose")->setVisible(true);
}

void ZyvFightBattleResultMediator::close(const Value& data) {
  if (!_record) return QelPopupViewMediator::close(data);
  qelAudio::stopAll();
  const Value& wayBack = _record["wayBack"];
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {},
                      wayBack ? wayBack : Value::map({{"viewName", "ArenaEntranceView"}, {"viewData", _record}})));
}
