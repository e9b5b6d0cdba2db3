#pragma once

#include <deque>
#include <span>

#include "qel/base/server/Request.h"
#include "qel/gameplay/clubs/battleChessPvp/model/BattleChessTable.h"
#include "vosk/Actor.h"

class DevelopSystem;
class RTPVPAgent;

// The game's side of a match on the battle server. The room decides everything; its word comes as the table.
class BattleChessRTPVPController : public Actor {
 public:
  // EVT_RTPVP_CONN_SUCC follows, or EVT_RTPVP_CONN_FAIL.
  void enterRTPVP(const std::string& ip, int port, const std::string& roomId, const std::string& gameModelID);
  // Takes the seat. EVT_RTPVP_BATTLECHESS_BATTLE_START follows, or EVT_RTPVP_CONN_FAIL.
  void connectSucc();
  // For good: he takes the last open place. Then it disconnects.
  void leave();
  void battleFinish(Callback<void(const Value& data)> callback);
  // Without leaving: the computer plays for him.
  void disconnect();

  const BattleChessTable& getTable() const { return _table; }
  void syncState(const Value& state);

  // Moves, one at a time: while one is under way the others wait, and then follow their cards, which may lie elsewhere
  // by then. The same move again is a double click. Places count from 0. Of a refusal the player is told.
  void buy(size_t offer);
  void sell(BattleChessPvpCardState where, size_t index);
  void field(size_t handCard);
  void move(size_t from, size_t to);
  void refreshShop() { sendMove(BattleChessProtocol::kRefresh); }
  void levelUpShop() { sendMove(BattleChessProtocol::kLevelUp); }
  void lockShop(bool isLocked) { sendMove(BattleChessProtocol::kLock, Value::map({{"isLock", int{isLocked}}})); }
  void ready() { sendMove(BattleChessProtocol::kReady); }
  bool isMoving() const { return !_moves.empty(); }

  // For developers: the room asks for the console's right.
  void addGold() { sendMove(BattleChessProtocol::kAddGold); }
  void addCard(std::string_view chessId, Callback<void(const Value& data)> callback);

 private:
  enum class Where { kNowhere, kShop, kHand, kSlots };
  struct Move {
    int operation;
    Value params;
    // Lies where `index` says, and keeps its place there while others go.
    Where where;
    size_t place;
    ChessCard card;
    Callback<void(const Value& data)> onMade;
  };

  void listenToRoom();
  void send(int operation, const Value& params, ResponseCallback callback);
  void sendMove(int operation, Value params = Value::map(), Where where = Where::kNowhere,
                Callback<void(const Value& data)> onMade = {});
  void sendFirstMove();
  std::span<const ChessCard> getCards(Where where) const;
  // Null for the slots, where each card has its own.
  const ChessRow* getRow(Where where) const;
  // False when its card is gone.
  bool followCard(Move& move) const;

  Inject<RTPVPAgent> _agent{this};
  Inject<DevelopSystem> _developSystem{this};
  // Empty while the agent isn't ours.
  std::string _roomId;
  BattleChessTable _table;
  int64_t _lastMoveId = 0;
  // The first is under way.
  std::deque<Move> _moves;
};
