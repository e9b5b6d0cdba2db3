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

// Where a line is said. The type is a channel's id; the id is the club's or team's, or the partner's rid.
struct ChatRoom {
  int type = 0;
  std::string id = "1";

  auto operator<=>(const ChatRoom&) const = default;
};

// What becomes of a challenge that was posted.
enum class DateBattleState { kOpen, kWithdrawn, kAccepted, kExpired };

inline constexpr size_t kChatRoomLines = 50, kChatLineLength = 80;
