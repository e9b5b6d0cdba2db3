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

// A real-time battle between two players. Every 50 ms the room sends both players the next frame, with the operations
// that happen at it, and fights the same battle itself. So the room decides about the result, and a player whose battle
// takes another course has lost.
class BattleRoom : public RealTimeRoom {
 public:
  struct Settings {
    std::vector<std::string> rids;  // side A first
    int type = 0;                   // the kind of real-time battle
    std::string battleConfig = "Battle_Pvp";
    int fieldCapacity = 6;
    int64_t logicSeed = 0;
    Value environments;  // ids of "StageEnvironment"

    // The players whom the computer plays, each with its skill from 0 to 1.
    std::map<std::string, double> computers;
    // Battle data by rid. If there are any, or a `RoomPrelude` makes the teams, the teams that the games name are
    // ignored.
    Value teams;
    Ref<RoomPrelude> prelude;
    // How long the players have to join.
    int64_t gatheringMs = 60000;
    // Called once, before the players are told of the result: {winner, reason, detail}. `hadGathered` says whether both
    // had joined.
    Callback<void(const Value& result, bool hadGathered)> onEnd;
  };

  BattleRoom(Settings settings, int64_t nowMs);
  ~BattleRoom() override;

  const Settings& getSettings() const { return _settings; }
  bool hasPlayer(const std::string& rid) const override;
  bool takesTeamsFromGames() const { return !_settings.teams && !_settings.prelude; }
  bool isGathering() const { return _state == State::kGathering; }
  bool isOver() const override { return _state == State::kOver; }

  // Returns the result code. `team` is the battle data with which the player fights, made by this server.
  int join(const std::string& rid, const Value& team);
  Answer handle(const std::string& rid, int operation, const Value& params) override;
  // Ends the room because the player's game no longer takes part. The player has lost, unless the fight is decided
  // already. If both players had joined and the rival isn't there either, nobody wins.
  void letGo(const std::string& rid) override;
  // Ends the battle without a winner.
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
    // True if the player's present connection has been sent the match.
    bool hasMatch = false;
    int64_t awaySince = 0, nextEmojiAt = 0;
    // "surrender", "disconnect", or "" while the player hasn't left.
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
  // A player who keeps the other waiting for too long has lost. If both do so, the battle has no winner.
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
  // Returns what players are sent of a frame: its number and its operations.
  Value makeFrame(int frame) const;
  // Releases the next frame, and fights it here too.
  void releaseFrame();
  // Sends a player the frames that they lack. If there are many, the next ones go out when the player has confirmed
  // some.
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
  // Callbacks for the computer's operations that wait for their frame, by rid and operation id.
  std::map<std::pair<std::string, int64_t>, OperationCallback> _callbacks;
};
