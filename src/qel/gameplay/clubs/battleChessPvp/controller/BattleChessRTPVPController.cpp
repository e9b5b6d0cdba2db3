#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"

#include <algorithm>

#include "foundation/JuxLogger.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/gameplay/clubs/battleChessPvp/BattleChessPvpEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/toast/ToastEvent.h"

void BattleChessRTPVPController::enterRTPVP(const std::string& ip, int port, const std::string& roomId,
                                            const std::string& gameModelID) {
  JuxLogger::info("rtpvp", "entering room {} of {}", roomId, gameModelID);
  listenToRoom();
  _agent->connect(ip, port, _developSystem->getPlayer()->getRid(), GameServerAgent::getInstance()->getAccountToken());
  _roomId = roomId;
  _table = {};
  _lastMoveId = 0;
}

void BattleChessRTPVPController::listenToRoom() {
  const auto forward = [this](int push, EventType event) {
    _agent->registerPushHandler(push, whileAlive([this, event](const Value& data) { dispatch(Event(event, data)); }));
  };
  forward(BattleChessProtocol::kStart, EVT_RTPVP_BATTLECHESS_BATTLE_START);
  forward(BattleChessProtocol::kClashes, EVT_BATTLE_CHESS_CLASHES);
  _agent->registerPushHandler(BattleChessProtocol::kState, bind(&BattleChessRTPVPController::syncState));
}

void BattleChessRTPVPController::connectSucc() {
  send(BattleChessProtocol::kJoin, Value::map({{"roomId", _roomId}}), [this](const Response& response) {
    if (!response.isSuccess() && response.resCode != RTPVPAgent::kLostCode) dispatch(Event(EVT_RTPVP_CONN_FAIL));
  });
}

void BattleChessRTPVPController::syncState(const Value& state) {
  _table.synchronize(state);
  _lastMoveId = std::max(_lastMoveId, state["lastMoveId"].asInt());
  dispatch(Event(EVT_BATTLE_CHESS_TABLE_CHANGED));
}

void BattleChessRTPVPController::leave() {
  send(BattleChessProtocol::kLeave, {}, [this](const Response& response) {
    if (response.resCode != RTPVPAgent::kLostCode) disconnect();
  });
}

void BattleChessRTPVPController::battleFinish(Callback<void(const Value&)> callback) {
  _table.phase = BattleChessPhase::kOver;
  callback(Value::map({{"roomId", _roomId}, {"round", _table.round}}));
}

void BattleChessRTPVPController::disconnect() {
  if (!std::exchange(_roomId, {}).empty()) _agent->disconnect();
}

// ---- Moves

void BattleChessRTPVPController::buy(size_t offer) {
  sendMove(BattleChessProtocol::kBuy, Value::map({{"index", offer}}), Where::kShop, [this](const Value& data) {
    if (data["compound"].isOn()) ui::toast(*this, "AutoChessTips_22");
  });
}

void BattleChessRTPVPController::sell(BattleChessPvpCardState where, size_t index) {
  sendMove(BattleChessProtocol::kSell, Value::map({{"state", where}, {"index", index}}),
           where == BattleChessPvpCardState::kFight ? Where::kSlots : Where::kHand);
}

void BattleChessRTPVPController::field(size_t handCard) {
  sendMove(BattleChessProtocol::kField, Value::map({{"index", handCard}}), Where::kHand);
}

void BattleChessRTPVPController::move(size_t from, size_t to) {
  sendMove(BattleChessProtocol::kMove, Value::map({{"index", from}, {"to", to}}), Where::kSlots);
}

void BattleChessRTPVPController::addCard(std::string_view chessId, Callback<void(const Value&)> callback) {
  sendMove(BattleChessProtocol::kAddCard, Value::map({{"chessId", chessId}}), Where::kNowhere, std::move(callback));
}

std::span<const ChessCard> BattleChessRTPVPController::getCards(Where where) const {
  switch (where) {
    case Where::kNowhere: return {};
    case Where::kShop: return _table.seat.getShop();
    case Where::kHand: return _table.seat.getHand();
    case Where::kSlots: return _table.seat.getSlots();
  }
  return {};
}

const ChessRow* BattleChessRTPVPController::getRow(Where where) const {
  if (where == Where::kShop) return &_table.seat.getShopRow();
  return where == Where::kHand ? &_table.seat.getHandRow() : nullptr;
}

void BattleChessRTPVPController::sendMove(int operation, Value params, Where where,
                                          Callback<void(const Value&)> onMade) {
  params.set("round", _table.round);
  const auto isSame = [&](const Move& move) { return move.operation == operation && move.params == params; };
  if (_roomId.empty() || std::ranges::any_of(_moves, isSame)) return;
  const std::span<const ChessCard> cards = getCards(where);
  const auto index = static_cast<size_t>(params["index"].asInt());
  const ChessCard card = index < cards.size() ? cards[index] : ChessCard();
  const size_t place = getRow(where) ? getRow(where)->findPlace(index) : index;
  _moves.push_back({operation, std::move(params), where, place, card, std::move(onMade)});
  if (_moves.size() == 1) sendFirstMove();
}

bool BattleChessRTPVPController::followCard(Move& move) const {
  if (!move.card) return true;
  const std::span<const ChessCard> cards = getCards(move.where);
  const ChessRow* row = getRow(move.where);
  size_t index = row ? row->at(move.place).value_or(cards.size()) : move.place;
  if (index >= cards.size() || cards[index] != move.card)
    index = static_cast<size_t>(std::ranges::find(cards, move.card) - cards.begin());
  move.params.set("index", index);
  return index < cards.size();
}

void BattleChessRTPVPController::sendFirstMove() {
  while (!_moves.empty() && !followCard(_moves.front())) _moves.pop_front();
  if (_moves.empty()) return;
  Value params = _moves.front().params;
  send(_moves.front().operation, params.set("moveId", ++_lastMoveId), [this](const Response& response) {
    const Move made = std::move(_moves.front());
    _moves.pop_front();
    if (response.resCode == RTPVPAgent::kLostCode) return _moves.clear();
    sendFirstMove();
    if (response.isSuccess()) return made.onMade(response.data);
    if (response.resCode == GS_NOT_ALLOWED) return connectSucc();  // the player may have lost the seat
    dispatch(ShowTipEvent(Strings::find(response.resCode)));
  });
}

void BattleChessRTPVPController::send(int operation, const Value& params, ResponseCallback callback) {
  _agent->sendRequest(_developSystem->getPlayer()->getRid(), operation, params, whileAlive(std::move(callback)));
}
