#pragma once

#include <algorithm>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/net/MessageConnection.h"
#include "server/battle/BattleRoom.h"

// Where players' games meet in real time: in rooms of any kind, such as a battle between two.
class BattleServer : public Object {
 public:
  // Whether the player belongs to the account of that token.
  using Login = Callback<bool(const std::string& rid, const std::string& token)>;
  // What the player fights with, from the team that his game names. Throws a Refusal.
  using TeamMaker = Callback<Value(const std::string& rid, const Value& team)>;

  BattleServer(Login isAllowed, TeamMaker makeTeam);
  ~BattleServer() override;

  void listen(int port, bool isPublic);
  void stop();
  int getPort() const { return _listener ? _listener->getPort() : 0; }

  // The rooms' time, which stands still while this server does.
  int64_t nowMs() const { return _nowMs; }

  // For these persons, who are let go by the rooms that they were in. Gives its id.
  std::string open(const Ref<RealTimeRoom>& room, const std::vector<std::string>& rids);
  // A battle between these two players; both have to join it.
  std::string openRoom(BattleRoom::Settings settings);
  // For work that is undone, together with the rooms that it opened: nobody has been told of them yet.
  size_t countRooms() const { return _rooms.size(); }
  void forgetRoomsSince(size_t count) { _rooms.resize(std::min(count, _rooms.size())); }
  // Null once it is over.
  RealTimeRoom* findRoom(const std::string& roomId) const;
  RealTimeRoom* findRoomOf(const std::string& rid) const;
  // Null also for a room of another kind.
  BattleRoom* findBattle(const std::string& roomId) const { return dynamic_cast<BattleRoom*>(findRoom(roomId)); }
  BattleRoom* findBattleOf(const std::string& rid) const { return dynamic_cast<BattleRoom*>(findRoomOf(rid)); }
  // His game has no more part in the battle that he is in.
  void letGo(const std::string& rid);

  void accept(const Ref<MessagePipe>& pipe);
  // Many times a second.
  void update();

 private:
  struct Visitor;
  struct LastResult {
    Value data;
    int64_t atMs;
  };
  void keepTime();
  void leave(Visitor* visitor);
  void handle(Visitor& visitor, std::string_view text);
  int login(Visitor& visitor, const std::string& rid, const std::string& token);
  RealTimeRoom::Answer answer(const std::string& rid, int operation, const Value& params);
  void welcome(const std::string& rid, bool isResuming);
  int join(const std::string& rid, const Value& params);
  void push(const std::string& rid, int push, const Value& data);

  int64_t _clockMs, _nowMs;
  Login _isAllowed;
  TeamMaker _makeTeam;
  Ref<MessageListener> _listener;
  std::vector<Ref<Visitor>> _visitors;
  std::vector<Ref<RealTimeRoom>> _rooms;
  // By rid, for a game that was cut off when its battle ended.
  std::unordered_map<std::string, LastResult> _lastResults;
};
