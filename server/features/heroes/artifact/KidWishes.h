#pragma once

#include "server/core/Call.h"

// Graduates who look for a partner. An open wish stands twice: in its kid (`wishUntil`, `wishTo`), and on a board of
// the store, the public one or that of the player whom it is meant for.
namespace KidWishes {

inline constexpr int kPublishToAll = 14509, kPublishToOne = 14510, kAccept = 14513;
// In place of a player's id.
inline const std::string kEverybody;

// So many are shown of a board, and may wait for one player.
size_t getMost();
// Kids as `Nursery::describe` gives them, the newest first. Those that have run out are taken off.
std::vector<Value> list(GameServer& server, const std::string& to);
// Nothing when it is gone or has run out.
Value find(GameServer& server, const std::string& to, const std::string& uid);

// Puts the graduate's wish up as the kid now is.
void post(Record& owner, const std::string& uid);
void takeDown(Record& owner, const std::string& uid);
void endOld(Record& owner);

}  // namespace KidWishes

// How the townsfolk take part: through the same requests as a person, with graduates that they get for it.
namespace TownWishes {

// Tops up the public wishes that they keep open.
void keepOpen(GameServer& server);
// One of them accepts in a while, unless the wish is meant for a person or a person is quicker.
void answerLater(Record& owner, const std::string& uid, const std::string& to);
// With his first graduate a player is promised a wish. It is written when he next looks for one.
void promiseOneTo(Record& player);
void keepPromise(Record& player);

}  // namespace TownWishes
