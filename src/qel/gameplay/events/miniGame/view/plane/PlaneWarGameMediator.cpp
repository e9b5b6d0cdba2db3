#include "qel/gameplay/events/miniGame/view/plane/PlaneWarGameMediator.h"

#include <utility>

#include "engine/anim/Clip.h"
#include "engine/nodes/Node.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarFightData.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/utils/qelAudio.h"

void PlaneWarGameMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _pointId = data["pointId"].asText();
  static constexpr ButtonHandler<PlaneWarGameMediator> kBtnHandlers[] = {
      {"main.back_btn", &PlaneWarGameMediator::onClickBack},
  };
  mapButtonHandlers(kBtnHandlers);
  placeNodes(static_cast<float>(data["offset"].asNumber()));
  createPlaneWarController();
  refreshRewardPanel();
  refreshScorePanel();
  getView()->schedule(bind(&PlaneWarGameMediator::refreshEnergy));
}

void PlaneWarGameMediator::placeNodes(float offset) {
  Node* back = child("main.back_btn");
  back->setPosition(back->getPosition() - Vec2{offset, 0});
  moveWithWindow(*back, {0.5f, 0.5f});
  moveWithWindow(*child("main.rewardnode"), {-0.5f, 0.5f});
}

void PlaneWarGameMediator::createPlaneWarController() {
  _hasEnded = _isShowingWin = false;
  if (_controller) {
    _controller->remove();
    _controller->getMainNode()->removeFromParent();
  }
  const auto showScore = [this] {
    if (!isGameOver()) refreshScorePanel();
  };
  const auto showItems = [this] {
    if (isGameOver()) return;
    refreshScorePanel();
    refreshRewardPanel();
  };
  _controller = make<PlaneWarController>(
      child("main"), PlaneRunData{_pointId, bind(&PlaneWarGameMediator::onLoss), bind(&PlaneWarGameMediator::onWin),
                                  whileAlive(showScore), whileAlive(showItems)});
  keepInCorner(*_controller->getMainNode());
}

void PlaneWarGameMediator::runGame() {
  _isShowingWin = false;
  _controller->build();
  child("main.back_btn")->setVisible(true);
  child("main.rewardnode")->setVisible(true);
}

void PlaneWarGameMediator::pause() { _controller->pause(); }

void PlaneWarGameMediator::resume() {
  if (!_isShowingWin && !isGameOver()) _controller->resume();
}

void PlaneWarGameMediator::onClickBack() {
  if (_hasEnded) return;
  pause();
  dispatch(Event(EVT_PLANEWAR_STAGE_PAUSE, Value::map({{"rewards", _controller->getFightData().getRewardList()}})));
}

void PlaneWarGameMediator::refreshScorePanel() {
  setText("main.rewardnode.scorelabel2", std::to_string(_controller->getFightData().getScore()));
}

void PlaneWarGameMediator::refreshRewardPanel() {
  const Value& gathered = _controller->getFightData().getRewardList();
  setText("main.rewardnode.scorelabel1", Strings::get("MiniPlane_UI6"));
  Node* holder = child("main.rewardnode.rewardlabel");
  holder->setVisible(!gathered.empty());
  GameEffects::showAmounts(holder, gathered);
}

void PlaneWarGameMediator::refreshEnergy(float) {
  if (const PlanePlayer* player = getPlayer())
    child<Bar>("main.rewardnode.energy")->setPercent(player->getEnergyPercent());
}

void PlaneWarGameMediator::onLoss() {
  if (std::exchange(_hasEnded, true)) return;
  refreshScorePanel();
  pause();
  announceEnd(false);
}

void PlaneWarGameMediator::onWin() {
  if (std::exchange(_hasEnded, true)) return;
  refreshScorePanel();
  pause();
  _isShowingWin = true;
  child("main.back_btn")->setTouchEnabled(false);
  qelAudio::play("Se_Arcade_Win");
  Clip* clip = ui::addClip(child("main"), "zongdh_tongguantexiao", 20);
  clip->addEndCallback(whileAlive([this, clip] {
    refreshScorePanel();
    clip->stop();
    clip->removeFromParent();
    announceEnd(true);
    _isShowingWin = false;
    child("main.back_btn")->setTouchEnabled(true);
  }));
}

void PlaneWarGameMediator::announceEnd(bool isWin) {
  const PlaneWarFightData& tally = _controller->getFightData();
  dispatch(Event(EVT_PLANEWAR_GAMEOVER, Value::map({{"isWin", isWin},
                                                    {"planes", tally.getEnemyList()},
                                                    {"score", tally.getScore()},
                                                    {"rewards", tally.getRewardIds()},
                                                    {"time", _controller->getPlayTime()}})));
}
