#pragma once

#include <deque>
#include <span>

#include "qel/base/server/Request.h"
#include "qel/gameplay/clubs/battleChessPvp/model/BattleChessTable.h"
#include "vosk/Actor.h"

class DevelopSystem;
class RTPVPAgent;

// The game's side of a match on the battle server. The match's room there decides everything, and sends the state of
// the match.
class BattleChessRTPVPController : public Actor {
 public:
  // Connects to the battle server. `EVT_RTPVP_CONN_SUCC` or `EVT_RTPVP_CONN_FAIL` follows.
  void enterRTPVP(const std::string& ip, int port, const std::string& roomId, const std::string& gameModelID);
  // Takes the player's seat in the room. `EVT_RTPVP_BATTLECHESS_BATTLE_START` follows once the match runs, or
  // `EVT_RTPVP_CONN_FAIL` if the room refuses.
  void connectSucc();
  // Gives the match up, which puts the player on the last place that is still open. Then disconnects.
  void leave();
  void battleFinish(Callback<void(const Value& data)> callback);
  // Disconnects without giving the match up. The computer plays for the player.
  void disconnect();

  const BattleChessTable& getTable() const { return _table; }
  void syncState(const Value& state);

  // The player's moves, sent one at a time. A move that had to wait follows its card, which may lie elsewhere by then.
  // If the same move is already waiting or under way, a second one is ignored as a double click. Indexes count from 0.
  // If the room refuses a move, the player is told why, unless the seat was lost: then it is taken again.
  void buy(size_t offer);
  void sell(BattleChessPvpCardState where, size_t index);
  void field(size_t handCard);
  void move(size_t from, size_t to);
  void refreshShop() { sendMove(BattleChessProtocol::kRefresh); }
  void levelUpShop() { sendMove(BattleChessProtocol::kLevelUp); }
  void lockShop(bool isLocked) { sendMove(BattleChessProtocol::kLock, Value::map({{"isLock", int{isLocked}}})); }
  void ready() { sendMove(BattleChessProtocol::kReady); }
  bool isMoving() const { return !_moves.empty(); }

  // For developers: coins and a card. The room refuses players who don't hold the console's right.
  void addGold() { sendMove(BattleChessProtocol::kAddGold); }
  void addCard(std::string_view chessId, Callback<void(const Value& data)> callback);

 private:
  enum class Where { kNowhere, kShop, kHand, kSlots };
  struct Move {
    int operation;
    Value params;
    // Whether the move's card lies in the shop, the hand or the slots, and its place there. Unlike the index in
    // `params`, the place stays the same when other cards go.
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
  // Returns the row of the shop or the hand. Null for the slots, where a card's index is also its place.
  const ChessRow* getRow(Where where) const;
  // Sets the move's index to where its card lies now. Returns false if the card is gone.
  bool followCard(Move& move) const;

  Inject<RTPVPAgent> _agent{this};
  Inject<DevelopSystem> _developSystem{this};
  // The room of the match, or "" while the controller isn't connected.
  std::string _roomId;
  BattleChessTable _table;
  int64_t _lastMoveId = 0;
  // The move that is under way, and behind it those that wait.
  std::deque<Move> _moves;
};
