#pragma once

// The kinds of friend lists. They are also the tabs of the friends' screen.
namespace kFriendType {
enum : int { kGame = 1, kRecent, kFind, kApply, kBlackList };
}
