#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "qel/battle/core/players/BattleOperation.h"
#include "server/battle/RealTimeRoom.h"
#include "server/battle/RoomPrelude.h"

class ComputerSide;
class DualPlayerBattleSession;

// One real-time battle between two players. It releases a frame every 50 ms to both, with the operations
// that happen at it, and fights the same battle itself: so the result is its own, and whose battle goes
// another way has lost.
class BattleRoom : public RealTimeRoom {
 public:
  struct Settings {
    std::vector<std::string> rids;  // side A first
    int type = 0;                   // the kind of real-time battle
    std::string battleConfig = "Battle_Pvp";
    int fieldCapacity = 6;
    int64_t logicSeed = 0;
    Value environments;  // ids of "StageEnvironment"

    // The sides that the computer plays, each with its skill from 0 to 1.
    std::map<std::string, double> computers;
    // Rid to battle data. With these, or a prelude, it doesn't matter what team a game names.
    Value teams;
    Ref<RoomPrelude> prelude;
    // So long they have for joining.
    int64_t gatheringMs = 60000;
    // Once, before the players hear of it: {winner, reason, detail}, and whether both had joined.
    Callback<void(const Value& result, bool hadGathered)> onEnd;
  };

  BattleRoom(Settings settings, int64_t nowMs);
  ~BattleRoom() override;

  const Settings& getSettings() const { return _settings; }
  bool hasPlayer(const std::string& rid) const override;
  bool takesTeamsFromGames() const { return !_settings.teams && !_settings.prelude; }
  bool isGathering() const { return _state == State::kGathering; }
  bool isOver() const override { return _state == State::kOver; }

  // Gives the result code. `team` is what the player fights with, made by this server.
  int join(const std::string& rid, const Value& team);
  Answer handle(const std::string& rid, int operation, const Value& params) override;
  // His game has no more part in it, so the room ends now: he has lost, unless the fight is decided already or the
  // rival isn't there either.
  void letGo(const std::string& rid) override;
  // It ends without a winner.
  void callOff() { end("", "disconnect"); }
  void breakOff() override { callOff(); }
  void setOnline(const std::string& rid, bool isOnline, int64_t nowMs) override;
  void update(int64_t nowMs) override;

 private:
  enum class State { kGathering, kPrelude, kMatched, kFighting, kFought, kOver };
  struct Player {
    std::string rid;
    Value team;
    bool isComputer = false, hasJoined = false, isReady = false, isOnline = false, isDone = false;
    // His connection has brought him the match.
    bool hasMatch = false;
    int64_t awaySince = 0, nextEmojiAt = 0;
    // "surrender" or "disconnect"
    std::string leftBy;
    int confirmedFrame = 0, sentFrame = 0;
    int64_t lastOperationId = 0;
    int operationCount = 0;
  };
  struct Checkpoint {
    std::string checksum;
    std::vector<std::string> state;
  };

  Player* findPlayer(const std::string& rid);
  const Player& getRival(const Player& player) const { return _players[&player == &_players[0]]; }
  void enter(State state);
  void tellBoth(int push, const Value& data);
  void tellMatch(Player& player);
  void showEmoji(const std::string& rid, const Value& emoji);
  int sendEmoji(Player& player, const Value& emoji);
  void endGathering();
  void announceMatch(const Value& teams);
  Value makeMatch() const;
  bool isLate(const Player& player) const;
  // Who lets the other wait too long has lost; when neither is there, nobody has.
  void watchLatecomers();
  void beginFight();
  void seatComputer(Player& player);
  int ready(Player& player);
  int operate(Player& player, const Value& params);
  int confirm(Player& player, const Value& params);
  int finish(Player& player, const Value& params);
  void leave(Player& player, const char* leftBy);
  bool isAcceptable(const Player& player, int frame, const Value& operation) const;
  void addOperation(const Player& player, int frame, Value operation);
  // What players are sent of a frame: its number and its operations.
  Value makeFrame(int frame) const;
  // The next frame, fought here too.
  void releaseFrame();
  // All that he lacks, in pieces: the next one goes out when he has confirmed the last.
  void sendFrames(Player& player);
  void resendFrames(Player& player);
  void releaseFrames();
  void endAsFought();
  void end(const std::string& winner, const std::string& reason, const Value& detail = {});

  Settings _settings;
  State _state = State::kGathering;
  int64_t _stateSince, _nowMs;
  std::vector<Player> _players;
  Ref<DualPlayerBattleSession> _session;
  int _frame = 0;                                 // the last one that was released
  std::map<int, std::vector<Value>> _operations;  // by frame, past and future
  std::map<int, Checkpoint> _checkpoints;
  std::vector<std::unique_ptr<ComputerSide>> _computers;
  // Of the computer's operations that wait for their frame, by rid and id.
  std::map<std::pair<std::string, int64_t>, OperationCallback> _callbacks;
};
