#pragma once

#include <optional>
#include <string>

#include "qel/rules/RealTimeRules.h"
#include "server/core/Record.h"

class BattleRoom;

// The room in which a host and a guest meet for a real-time battle, between friends or after a challenge in the chat.
// Both are told of every change. The room ends when the host leaves, and also when the guest leaves a townsman's room
// or that of a challenge. A challenge's room ends after its battle, too.
class FriendRoom {
 public:
  enum Code { kNotInRoom = 51620, kSeatTaken, kGuestNotReady, kEntering };

  static FriendRoom open(GameServer& server, const std::string& hostId, std::string_view kind);
  static std::optional<FriendRoom> find(GameServer& server, const std::string& roomId);
  static std::optional<FriendRoom> findOf(GameServer& server, const std::string& rid);
  // True if the player is in a room with somebody else, in the ladder's queue or in a real-time battle. A host who
  // waits for a guest isn't busy.
  static bool isBusy(GameServer& server, const std::string& rid);
  // Call it before the player enters another room. Refuses the call with that code if the player is busy, and otherwise
  // ends the room in which the player waits.
  static void makeFree(GameServer& server, const std::string& rid, int busyCode);
  // Returns the record of a player's rooms: {last: {roomId, winner, rival, rewards}, isLastUntold: whether the game has
  // yet to ask for `last`, invitedAt: by rid}.
  static Ref<Record> findHistory(GameServer& server, const std::string& rid);
  // Called each second. Tells who has gone offline, and puts out players who have been silent for too long outside a
  // battle.
  static void watchAll(GameServer& server);

  const std::string& getId() const { return _id; }
  std::string getHostId() const { return get("host").asText(); }
  std::string getGuestId() const { return get("guest").asText(); }
  std::string getRivalOf(const std::string& rid) const { return rid == getHostId() ? getGuestId() : getHostId(); }
  bool isDate() const { return get("kind") == FriendRoomKind::kDate; }
  // True from the start of a battle until it is over.
  bool isInBattle() const { return get("guestState") == GuestState::kBattle; }
  // Returns the room's battle on the battle server, or null if there is none.
  BattleRoom* findBattle() const;
  // Returns {roomId, op, playerInfo}. `op` tells the game what has happened in the room. A player who isn't listed in
  // `playerInfo` is no longer in the room.
  Value describe(FriendPvpState op) const;

  // Notes that the player is still there. A townsman who is the guest then gets ready.
  void hear(const std::string& rid);
  void noteInvitation(const std::string& rid);
  void tellDeclined(bool isUnanswered) const;
  // Returns true if the player was invited a moment ago. An invitation counts only once.
  bool takeInvitation(const std::string& rid);

  // All of the following refuse the call if the room's state doesn't allow them.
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
