#pragma once

// The kinds of lists, and the tabs of the friends' screen.
namespace kFriendType {
enum : int { kGame = 1, kRecent, kFind, kApply, kBlackList };
}
