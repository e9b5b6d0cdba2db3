#pragma once

#include "server/core/Call.h"

// The wishes of graduates who look for a partner. An open wish is kept in two places: in its kid (`wishUntil`,
// `wishTo`), and on a board of the store, which is the public one or that of the player for whom the wish is meant.
namespace KidWishes {

inline constexpr int kPublishToAll = 14509, kPublishToOne = 14510, kAccept = 14513;
// Stands in place of a player's id for wishes that are meant for everybody.
inline const std::string kEverybody;

// Returns the most wishes that a player is shown of those meant for everybody. No more than this may wait for one
// player, either.
size_t getMost();
// Returns the open wishes that are meant for a player, or for `kEverybody`, the newest first. They have the form of
// `Nursery::describe`. Wishes that have run out are removed from the board.
std::vector<Value> list(GameServer& server, const std::string& to);
// Returns `Value()` if the wish is gone or has run out.
Value find(GameServer& server, const std::string& to, const std::string& uid);

// Puts a graduate's wish on its board, or brings it up to date there.
void post(Record& owner, const std::string& uid);
void takeDown(Record& owner, const std::string& uid);
// Takes down the player's wishes that have run out.
void endOld(Record& owner);

}  // namespace KidWishes

// How the townsfolk take part. They make the same requests as a person, with graduates that they are given for it.
namespace TownWishes {

// Adds public wishes of townsfolk until as many are open as "Kid_TownWishes" says.
void keepOpen(GameServer& server);
// Lets a townsman accept the wish after a while, unless it is meant for a person, or a person is quicker.
void answerLater(Record& owner, const std::string& uid, const std::string& to);
// Promises the player a townsman's wish, once for ever. `keepPromise` sends it when the player next looks at the wishes
// that they have received.
void promiseOneTo(Record& player);
void keepPromise(Record& player);

}  // namespace TownWishes
