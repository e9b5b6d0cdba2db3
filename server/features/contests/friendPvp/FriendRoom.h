#pragma once

#include <optional>
#include <string>

#include "qel/rules/RealTimeRules.h"
#include "server/core/Record.h"

class BattleRoom;

// The lobby of a host and his guest, for battles between friends and for the chat's challenges. Whatever changes it
// tells both. It ends when the host leaves, and a challenge's room with its battle or when either leaves.
class FriendRoom {
 public:
  enum Code { kNotInRoom = 51620, kSeatTaken, kGuestNotReady, kEntering };

  static FriendRoom open(GameServer& server, const std::string& hostId, std::string_view kind);
  static std::optional<FriendRoom> find(GameServer& server, const std::string& roomId);
  static std::optional<FriendRoom> findOf(GameServer& server, const std::string& rid);
  // In company in a room, in the ladder's queue or in a real-time battle. Who waits for a guest isn't.
  static bool isBusy(GameServer& server, const std::string& rid);
  // Before he comes into another room: refuses with that code if he is busy, and ends the room in which he waits.
  static void makeFree(GameServer& server, const std::string& rid, int busyCode);
  // What the server remembers of a player's rooms: `last` {roomId, winner, rival, rewards}, whether his game has yet to
  // ask for that (`isLastUntold`), `invitedAt` by rid.
  static Ref<Record> findHistory(GameServer& server, const std::string& rid);
  // Each second: who has gone is shown so, and who has been silent for too long outside a battle is put out.
  static void watchAll(GameServer& server);

  const std::string& getId() const { return _id; }
  std::string getHostId() const { return get("host").asText(); }
  std::string getGuestId() const { return get("guest").asText(); }
  std::string getRivalOf(const std::string& rid) const { return rid == getHostId() ? getGuestId() : getHostId(); }
  bool isDate() const { return get("kind") == FriendRoomKind::kDate; }
  // From the start until the battle is over.
  bool isInBattle() const { return get("guestState") == GuestState::kBattle; }
  // On the battle server; null when there is none.
  BattleRoom* findBattle() const;
  // {roomId, op, playerInfo}. Whoever finds no entry of his own in it is out of the room.
  Value describe(FriendPvpState op) const;

  // He is still there; townsfolk take that as their cue.
  void hear(const std::string& rid);
  void noteInvitation(const std::string& rid);
  void tellDeclined(bool isUnanswered) const;
  // Whether he was invited a moment ago. It counts once.
  bool takeInvitation(const std::string& rid);

  // Each refuses what the room's state doesn't allow.
  void seat(const std::string& guestId);
  void setReady(bool isReady);
  void start();
  void leave(const std::string& rid);
  void kickOut();

 private:
  FriendRoom(GameServer& server, std::string id) : _server(&server), _id(std::move(id)) {}

  Value get(std::string_view field) const;
  void set(std::string_view field, const Value& value);
  void tell(FriendPvpState op, const std::string& alsoTo = {}) const;
  void unseat(FriendPvpState op);
  void noteAbsence();
  void close();
  void watch();
  void dropOldInvitations();
  void onBattleEnd(const std::string& winner, bool hadGathered);

  GameServer* _server;
  std::string _id;
};
