#pragma once

#include <string>

namespace ChatTabType {
enum : int { kSystem = 1, kWorld, kUnion, kTeam, kPrivate, kDateBattle, kPageant };
}

// A filter channel shows the lines of several others.
namespace ChannelId {
enum : int {
  kSystem = 1,
  kWorld,
  kUnion,
  kTeam,
  kPrivate,
  kDateBattle,
  kPageant,
  kHomeChatFilter = 101,
  kTeamBattleFilter
};
}

constexpr int TabTypeToChannelId(int tabType) { return tabType; }

namespace MessageType {
enum : int { kPlayer = 1, kReport, kRedPocket };
}

// The room in which a chat line is written. `type` is the channel's id. `id` is the id of the club or team, or in a
// private chat the partner's rid.
struct ChatRoom {
  int type = 0;
  std::string id = "1";

  auto operator<=>(const ChatRoom&) const = default;
};

// The state of a challenge that a player has posted in the chat.
enum class DateBattleState { kOpen, kWithdrawn, kAccepted, kExpired };

inline constexpr size_t kChatRoomLines = 50, kChatLineLength = 80;
