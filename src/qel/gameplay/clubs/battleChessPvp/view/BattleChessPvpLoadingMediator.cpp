#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessPvpLoadingMediator.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Colors.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/gameplay/clubs/battleChessPvp/BattleChessPvpEvents.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessLooks.h"
#include "qel/gameplay/shared/battle/ClosedPort.h"

namespace {

constexpr double kLoadingTickSeconds = 0.06;
constexpr float kConnectDelaySeconds = 0.1f, kEnterDelaySeconds = 1, kPatienceSeconds = 20;
constexpr int kPercentATick = 5;
constexpr Vec2 kCellStep{500, -190};

}  // namespace

void BattleChessPvpLoadingMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  mapEventListener(EVT_BATTLE_CHESS_MATCH_LOAD_CHANGE, &BattleChessPvpLoadingMediator::onLoadChange);
  mapEventListener(EVT_RTPVP_CONN_SUCC, &BattleChessPvpLoadingMediator::onConnected);
  mapEventListener(EVT_RTPVP_BATTLECHESS_BATTLE_START, &BattleChessPvpLoadingMediator::onStart);
  mapEventListener(EVT_RTPVP_CONN_FAIL, &BattleChessPvpLoadingMediator::giveUp);
  mapEventListener(EVT_RTPVP_CONN_ERROR, &BattleChessPvpLoadingMediator::giveUp);
  mapEventListener(EVT_BATTLE_CHESS_BATTLE_FINISH, &BattleChessPvpLoadingMediator::onFinished);
}

void BattleChessPvpLoadingMediator::adjustLayout(const LayoutFrame& frame) {
  QelPopupViewMediator::adjustLayout(frame);
  adaptBackground(child("bg"));
}

void BattleChessPvpLoadingMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  for (const Value& info : data["infos"].items()) addCell(info);
  showProgress();
  _timer = LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double seconds) { tick(seconds); }),
                                                 kLoadingTickSeconds);
  child("main")->runAction(act::sequence(
      {act::delay(kConnectDelaySeconds), act::call(whileAlive([this, data] { _pvpSystem->enterRtPvp(data); })),
       act::delay(kPatienceSeconds), act::call(bind(&BattleChessPvpLoadingMediator::giveUp))}));
}

// If the popup closes without leading into the match, disconnects, so that the player counts as away.
void BattleChessPvpLoadingMediator::onDispose() {
  if (_timer) std::exchange(_timer, nullptr)->stop();
  if (!_hasEnteredMatch && _pvpSystem) _pvpSystem->getRtpvpController()->disconnect();
  QelPopupViewMediator::onDispose();
}

void BattleChessPvpLoadingMediator::addCell(const Value& info) {
  const size_t index = _loaders.size();
  const Ref<Node> cell = ui::copyOf(child("main.clone_cell"), StringFormat("cell{}", index + 1));
  cell->setPosition(cell->getPosition() +
                    Vec2{static_cast<float>(index % 2) * kCellStep.x, static_cast<float>(index / 2) * kCellStep.y});
  cell->setText("txt_server", Strings::get("Flower101_ServerMain01",
                                           {{"serverNum", info["fromId"]}, {"serverName", info["serverName"]}}));
  cell->setText("txt_name", info["nickName"].asText());
  cell->setText("txt_grade", BattleChessLooks::getGradeName(info["gradeId"]));
  cell->child<Image>("badge")->setPicture(BattleChessLooks::getGrade(info["gradeId"])["Badge"].text());
  BattleChessLooks::showHead(cell->child("head"), info, 0.55f);
  child("main")->addChild(cell);
  _loaders.push_back({info["rid"].asText(), info["robotState"] != 0, static_cast<int>(Random::shared().random(10, 50)),
                      cell->child<Text>("txt_loading")});
}

void BattleChessPvpLoadingMediator::tick(double seconds) {
  for (Loader& loader : _loaders) advance(loader);
  _gatheredSeconds += seconds;
  if (_gatheredSeconds >= 1) {
    ++_seconds;
    _gatheredSeconds = 0;
  }
  showProgress();
  if (std::ranges::count(_loaders, true, &Loader::isLoaded) == BattleChessRules::kPlayerCount) _timer->stop();
}

void BattleChessPvpLoadingMediator::advance(Loader& loader) const {
  loader.percent += kPercentATick;
  if (loader.isRobot && loader.percent > 100) loader.isLoaded = true;
  loader.percent = loader.isLoaded || _hasStarted ? 100 : std::min(loader.percent, loader.isRobot ? 100 : 99);
}

void BattleChessPvpLoadingMediator::showProgress() {
  for (const Loader& loader : _loaders) {
    loader.label->setString(StringFormat("{}%", loader.percent));
    if (loader.percent == 100) loader.label->setTextColor(GameStyle::stringToColor("#78f10c"));
  }
  setText("main.txt_seconds", Strings::get("Mail_Time_4", {{"sec", _seconds}}));
}

void BattleChessPvpLoadingMediator::onLoadChange(const Event& event) {
  for (Loader& loader : _loaders) loader.isLoaded |= event.getData()["rid"] == loader.rid;
}

void BattleChessPvpLoadingMediator::onConnected() { _pvpSystem->getRtpvpController()->connectSucc(); }

void BattleChessPvpLoadingMediator::onStart() {
  if (std::exchange(_hasStarted, true)) return;
  for (Loader& loader : _loaders) loader.percent = 100;
  showProgress();
  child("main")->stopAllActions();
  child("main")->runAction(
      act::sequence({act::delay(kEnterDelaySeconds), act::call(bind(&BattleChessPvpLoadingMediator::enterMatch))}));
}

void BattleChessPvpLoadingMediator::enterMatch() {
  if (isClosing()) return;
  _hasEnteredMatch = true;
  dispatch(ViewEvent(EVT_PUSH_VIEW, "BattleChessPvpFightView"));
  _pvpSystem->requestEnsureConnectedPvp();
  close();
}

void BattleChessPvpLoadingMediator::giveUp() {
  if (isClosing()) return;
  if (isBattlePortClosed(*this)) {
    _pvpSystem->requestWithdrawal();
    tellOfClosedPort(*this);
  } else {
    _pvpSystem->tellOfLostConnection();
  }
  close();
}
