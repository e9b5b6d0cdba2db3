#pragma once

#include <string>
#include <vector>

#include "qel/rules/RankType.h"
#include "qel/rules/club/ClubRules.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"
#include "server/world/Board.h"

// Clubs and who is in them. A club is a record of the kind "club"; a mode keeps its own things under a key of its own
// there. `members` holds rid to {position, joinTime, combat, contribution}, and each member's `playerClub` names it.
//
//   const Ref<Record> club = Clubs::require(call.player);  // or with the right that it takes
//   Operations().on(Clubs::kLeft, giveUpSeat)
namespace Clubs {

// Nothing when there is none, or no more.
Ref<Record> find(GameServer& server, const std::string& clubId);
Ref<Record> of(const Record& player);
// Refuses the call of a player without a club, or without the right. What its townsfolk have done by now is booked.
Ref<Record> require(Record& player);
Ref<Record> require(Record& player, ClubRight right);
// Without reading his record, or making a townsman's; empty without a club.
std::string findClubIdOf(GameServer& server, const std::string& rid);

std::vector<std::string> getMembers(const Record& club);
inline int getLevel(const Record& club) { return club["level"].asInt32(); }
// `kNone` for a stranger.
ClubPosition getPosition(const Record& club, const std::string& rid);
std::string getPresident(const Record& club);
int countAt(const Record& club, ClubPosition position);
bool isFull(const Record& club);

// All clubs, by their members' summed combat.
inline constexpr int kBoardType = RankType::kClub;
Board getBoard(GameServer& server);
// To all members who are online.
void push(const Record& club, int pushId, const Value& fields = {});

// After he is in; after he is out, however that came; before the record goes, when the last has left.
inline const ServerHook<void(Record&player, Record&club)> kJoined{"Clubs::kJoined"}, kLeft{"Clubs::kLeft"};
inline const ServerHook<void(Record& club)> kDissolved{"Clubs::kDissolved"};

// These check nothing but what keeps a club whole: the name is free, he is in no other, there is a seat.
Ref<Record> found(Record& president, const std::string& name, const std::string& icon);
void rename(Record& club, const std::string& name);
void admit(Record& club, Record& player, ClubPosition position = ClubPosition::kMember);
void release(Record& club, Record& player);
// A president before him becomes a member.
void setPosition(Record& club, const std::string& rid, ClubPosition position);
void setCombat(Record& club, const std::string& rid, int64_t combat);
// Of all members, from their own records.
void recountCombat(Record& club);

struct Contribution {
  int64_t total, thisWeek, lastWeek;
};
Contribution getContribution(const Record& club, const std::string& rid);
void contribute(Record& club, const std::string& rid, int64_t amount, int64_t time);

// A happening for the hall: the text "Club_Log_<kind>", with his name and the value.
void noteHappening(Record& club, std::string_view kind, const std::string& rid, const Value& value = {});
std::string getNickname(GameServer& server, const std::string& rid);

}  // namespace Clubs
