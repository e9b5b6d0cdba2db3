#pragma once

#include <string>
#include <vector>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Whatever a player gets while he isn't asking for it. Townsfolk get none.
//
//   Mail::send(server, rid, {.configId = "ArenaDaily", .customData = Value::map({{"rank", 3}}), .rewards = "Arena3"});
namespace Mail {

struct Letter {
  // A row of "Mail", and what fills its texts.
  std::string configId;
  Value customData;
  // As for `Payout::give`.
  Value rewards;
  // Of letters with the same key a player gets only the first.
  std::string key;
  // A written one has these in place of a row, or in the columns that its row leaves empty.
  std::string title, content, sender;
  bool isPinned = false;
};

// One that says the same as another whose rewards still wait adds its own to them.
void send(GameServer& server, const std::string& rid, const Letter& letter);
void send(GameServer& server, const std::vector<std::string>& rids, const Letter& letter);
// For whatever has an end: what he had earned by then and not taken is never lost. Without any, nothing goes out.
void sendUntaken(Record& player, const std::string& configId, const Value& rewards);
inline const ServerHook<void(GameServer& server, const std::string& rid)> kArrived{"Mail::kArrived"};

// Id to mail, the oldest first, without those that have expired: {id, mailConfigId, customData, title, content, sender,
// rewards, sendTime, expireTime, topStatus, isOneKey, read, receiveMailItems}. Beyond "Mail_MaxNumber" the oldest go,
// but never one with rewards left.
Value list(const Record& player);
// Those that are unread or have rewards left.
int countWaiting(const Record& player);
bool hasRewardsLeft(const Value& mail);

// These two refuse a mail that he doesn't have.
void read(Record& player, int64_t id);
// Gives what came. What finds no room waits in the mail; refuses if that is all.
Value take(Record& player, int64_t id);
// The same with all that have `isOneKey`.
Value takeAll(Record& player);
// Never one with rewards left.
void deleteRead(Record& player);

}  // namespace Mail
