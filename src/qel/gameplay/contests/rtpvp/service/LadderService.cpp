#include "qel/gameplay/contests/rtpvp/service/LadderService.h"

#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/RealTimeRules.h"

void LadderService::userInject() {
  const auto forward = [this](int push, EventType event) {
    _rtpvp->getAgent()->registerPushHandler(
        push, whileAlive([this, event](const Value& data) { dispatch(Event(event, data)); }));
  };
  forward(LadderProtocol::kBanpickStart, EVT_LADDER_BANPICK_START);
  forward(LadderProtocol::kPicked, EVT_LADDER_PICK_HERO);
  forward(LadderProtocol::kTeamupStart, EVT_LADDER_TEAMUP_START);
  forward(LadderProtocol::kTeamReady, EVT_LADDER_EMBATTLE_READY);
}

const std::string& LadderService::fetchRid() const { return _developSystem->getPlayer()->getRid(); }

void LadderService::connect(const std::string& address, int port) { _rtpvp->connectAs(fetchRid(), address, port); }
void LadderService::disconnect() { _rtpvp->disconnect(); }

void LadderService::join(const Value& teamData, const std::string& roomId, ResponseCallback done) {
  _rtpvp->join(teamData, roomId, static_cast<int>(kRTBattleType::LadderPvp), std::move(done));
}

void LadderService::pick(const std::string& heroId) {
  _rtpvp->send(LadderProtocol::kPick, Value::map({{"heroId", heroId}}));
}

void LadderService::ready(const Value& teamData) { _rtpvp->send(LadderProtocol::kTeam, teamData); }

void LadderService::requestPickTime(ResponseCallback done) {
  _rtpvp->send(LadderProtocol::kPickTime, Value::map(), std::move(done));
}

void LadderService::requestEmbattleTime(ResponseCallback done) {
  _rtpvp->send(LadderProtocol::kEmbattleTime, Value::map(), std::move(done));
}

void LadderService::requestPickStatus(ResponseCallback done) {
  _rtpvp->send(LadderProtocol::kPickStatus, Value::map(), std::move(done));
}
