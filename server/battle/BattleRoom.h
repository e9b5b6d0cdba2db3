#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"

class DualPlayerBattleSession;

// One real-time battle between two players. It releases a frame every 50 ms to both, with the operations
// that happen at it, and fights the same battle itself: so the result is its own, and it notices when
// the battle of a client goes another way.
class BattleRoom : public Object {
 public:
  struct Settings {
    std::string roomId;
    std::vector<std::string> rids;  // side A first
    int type = 0;                   // the kind of real-time battle
    std::string battleConfig = "Battle_Pvp";
    int fieldCapacity = 6;
    int64_t logicSeed = 0;
  };
  // To a player, if he is there.
  using Sender = Callback<void(const std::string& rid, int push, const Value& data)>;

  BattleRoom(Settings settings, Sender send, int64_t nowMs);
  ~BattleRoom() override;

  const Settings& getSettings() const { return _settings; }
  bool hasPlayer(const std::string& rid) const { return const_cast<BattleRoom*>(this)->findPlayer(rid) != nullptr; }
  bool isOver() const { return _state == State::kOver; }

  // Gives the result code. `team` is what the player fights with, made by this server.
  int join(const std::string& rid, const Value& team);
  int handle(const std::string& rid, int operation, const Value& params);
  // The player's connection came back, or went.
  void setOnline(const std::string& rid, bool isOnline, int64_t nowMs);
  void update(int64_t nowMs);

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
  Sender _send;
  State _state = State::kGathering;
  int64_t _stateSince;  // ms
  std::vector<Player> _players;
  Ref<DualPlayerBattleSession> _session;
  int _frame = 0;                                 // the last one that was released
  std::map<int, std::vector<Value>> _operations;  // by frame, past and future
  std::map<int, Checkpoint> _checkpoints;
};
