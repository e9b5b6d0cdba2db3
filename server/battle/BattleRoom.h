#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "server/battle/RealTimeRoom.h"

class DualPlayerBattleSession;

// One real-time battle between two players. It releases a frame every 50 ms to both, with the operations
// that happen at it, and fights the same battle itself: so the result is its own, and it notices when
// the battle of a client goes another way.
class BattleRoom : public RealTimeRoom {
 public:
  struct Settings {
    std::vector<std::string> rids;  // side A first
    int type = 0;                   // the kind of real-time battle
    std::string battleConfig = "Battle_Pvp";
    int fieldCapacity = 6;
    int64_t logicSeed = 0;
  };

  BattleRoom(Settings settings, int64_t nowMs);
  ~BattleRoom() override;

  const Settings& getSettings() const { return _settings; }
  bool hasPlayer(const std::string& rid) const override {
    return const_cast<BattleRoom*>(this)->findPlayer(rid) != nullptr;
  }
  bool isOver() const override { return _state == State::kOver; }

  // Gives the result code. `team` is what the player fights with, made by this server.
  int join(const std::string& rid, const Value& team);
  Answer handle(const std::string& rid, int operation, const Value& params) override;
  void setOnline(const std::string& rid, bool isOnline, int64_t nowMs) override;
  void letGo(const std::string&) override { _state = State::kOver; }
  void update(int64_t nowMs) override;

 private:
  enum class State { kGathering, kMatched, kFighting, kFought, kOver };
  struct Player {
    std::string rid;
    Value team;
    bool isReady = false, isOnline = false, isDone = false;
    int64_t awaySince = 0;
    int confirmedFrame = 0;
    int64_t lastOperationId = 0;
  };
  struct Checkpoint {
    std::string checksum;
    std::vector<std::string> state;
  };

  Player* findPlayer(const std::string& rid);
  Value makeMatch() const;
  void beginFight(int64_t nowMs);
  int ready(Player& player);
  int operate(Player& player, const Value& params);
  int confirm(Player& player, const Value& params);
  int finish(Player& player, const Value& params);
  void addOperation(const Player& player, int frame, Value operation);
  // What players are sent of a frame: its number and its operations.
  Value makeFrame(int frame) const;
  // The next frame, fought here too.
  Value releaseFrame();
  void sendFramesAfter(const Player& player, int frame);
  void leaveForThoseAway(int64_t nowMs);
  void end(const std::string& winner, const std::string& reason, const Value& detail = {});

  Settings _settings;
  State _state = State::kGathering;
  int64_t _stateSince;  // ms
  std::vector<Player> _players;
  Ref<DualPlayerBattleSession> _session;
  int _frame = 0;                                 // the last one that was released
  std::map<int, std::vector<Value>> _operations;  // by frame, past and future
  std::map<int, Checkpoint> _checkpoints;
};
