/*
 * Keeps each wish twice, in the kid and on a board, and brings the two together again when a wish
 * is posted, taken down or runs out. `post` copies the kid's state to the board that its `wishTo`
 * names, and `takeDown` clears both. Time alone changes nothing in the store: run-out wishes leave
 * the board in `list` and the kid in `endOld`. The townsfolk's half first gives a townsman a
 * graduate, then sends the operation numbers of the header in his name.
 */
#include "server/features/heroes/artifact/KidWishes.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "server/features/social/friend/Friends.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr ArtifactKidCategory kGraduates = ArtifactKidCategory::kGraduated;
constexpr const char* kWishPromise = "develop.nursery.isWishPromised";

// The prefix keeps players' boards apart from the public one: even an id "public" would lead to
// "to_public".
Ref<Record> findWishBoard(GameServer& server, const std::string& to) {
  return server.getStore().findOrMake("kidWishes", to.empty() ? "public" : "to_" + to);
}

// Removes a townsman's oldest kids from a full list until a seat is free. Kids with an open wish stay.
void makeRoomInTown(Nursery& nursery, ArtifactKidCategory category) {
  const Value kids = nursery.getKids(category);
  // `hasFreeSeat` is asked anew for each kid, so the removals stop as soon as one seat is free.
  for (const auto& [uid, kid] : kids.entries())
    if (!nursery.hasFreeSeat(category) && !kid["wishUntil"].isOn()) nursery.remove(category, uid);
}

// Run-out wishes have to end first. Until then they still count as on, which protects their kids
// from `makeRoomInTown` and holds seats among the duos. Returns an empty uid if open wishes leave
// no such seat.
std::string giveTownsmanGraduate(Record& townsman) {
  KidWishes::endOld(townsman);
  Nursery nursery(townsman);
  makeRoomInTown(nursery, kGraduates);
  makeRoomInTown(nursery, ArtifactKidCategory::kEngaged);
  // Level 50 gives a charm of 200, with which `drawKidRarity` adds each row's "CharmWeight" twice.
  return nursery.hasFreeSeat(ArtifactKidCategory::kEngaged) ? nursery.addGraduate(townsman["level"].asInt() * 4) : "";
}

Ref<Record> drawTownsmanWithNursery(GameServer& server) {
  const auto all = Townsfolk::getAll();
  const int64_t level = DataReader::getConfigValue("Arti_TownsfolkLevel").asInt();
  // The binary search needs the townsfolk in ascending order of level. With levels 10, 20, 20, 35
  // and a configured 20, the draw is among the last three.
  const auto first = std::ranges::lower_bound(all, level, {}, &Townsfolk::Townsman::level);
  return server.findPlayer(Lots::pick(std::span(first, all.end())).rid);
}

void publishTownWish(Record& townsman, int operation, Value params) {
  if (const std::string uid = giveTownsmanGraduate(townsman); !uid.empty())
    townsman.getServer().act(townsman, operation, params.set("kidUid", uid));
}

}  // namespace

size_t KidWishes::getMost() { return static_cast<size_t>(DataReader::getConfigValue("Kid_MostWishes").asInt()); }

std::vector<Value> KidWishes::list(GameServer& server, const std::string& to) {
  const Ref<Record> board = findWishBoard(server, to);
  const Value all = board->getData();
  std::vector<Value> open;
  // A wish ends at the very second of `wishUntil`: at 1000, one that says 1000 is erased and one
  // that says 1001 stays. `find` and `endOld` draw the same line.
  for (const auto& [uid, wish] : all.entries())
    if (wish["wishUntil"].asInt() > server.now())
      open.push_back(wish);
    else
      board->erase({uid});
  // The order goes by the end of the wish, the latest first. Wishes with the same end keep their
  // order on the board.
  std::ranges::stable_sort(open, std::greater<>(), [](const Value& wish) { return wish["wishUntil"].asInt(); });
  return open;
}

Value KidWishes::find(GameServer& server, const std::string& to, const std::string& uid) {
  const Value wish = findWishBoard(server, to)->get({uid});
  return wish["wishUntil"].asInt() > server.now() ? wish : Value();
}

// `wishUntil` and `wishTo` must already be set in the kid, since both the board and the entry are
// taken from there.
void KidWishes::post(Record& owner, const std::string& uid) {
  const Nursery nursery(owner);
  const Value kid = nursery.require(kGraduates, uid);
  findWishBoard(owner.getServer(), kid["wishTo"].asText())->set({uid}, nursery.describe(uid, kid));
}

void KidWishes::takeDown(Record& owner, const std::string& uid) {
  Nursery nursery(owner);
  Value kid = nursery.require(kGraduates, uid);
  // The board is found through `wishTo`, so this has to come before that field is cleared. It also
  // has to happen before `Nursery::engage`, after which `require` no longer finds the kid among
  // the graduates.
  findWishBoard(owner.getServer(), kid["wishTo"].asText())->erase({uid});
  nursery.put(kGraduates, uid, kid.set("wishUntil", 0).set("wishTo", kEverybody));
}

void KidWishes::endOld(Record& owner) {
  const Value kids = Nursery(owner).getKids(kGraduates);
  // Without the first test, kids whose `wishUntil` is 0 would pass the second one and be taken
  // down too.
  for (const auto& [uid, kid] : kids.entries())
    if (kid["wishUntil"].isOn() && kid["wishUntil"].asInt() <= owner.getServer().now()) takeDown(owner, uid);
}

void TownWishes::keepOpen(GameServer& server) {
  const auto isTheirs = [](const Value& wish) { return Townsfolk::isOne(wish["rid"].text()); };
  const int64_t open = std::ranges::count_if(KidWishes::list(server, KidWishes::kEverybody), isTheirs);
  // With 3 open and 5 wanted, two townsmen are drawn. One without a seat uses up his turn, so the
  // loop ends in any case.
  for (int64_t i = open; i < DataReader::getConfigValue("Kid_TownWishes").asInt(); ++i)
    publishTownWish(*drawTownsmanWithNursery(server), KidWishes::kPublishToAll, {});
}

void TownWishes::answerLater(Record& owner, const std::string& uid, const std::string& to) {
  if (Townsfolk::isOne(owner.getId()) || (!to.empty() && !Townsfolk::isOne(to))) return;
  GameServer& server = owner.getServer();
  const Ref<Record> townsman = to.empty() ? drawTownsmanWithNursery(server) : server.findPlayer(to);
  const Value& seconds = DataReader::getConfigValue("Kid_TownAnswerTime")[to.empty() ? "public" : "own"];
  // The graduate is given now, not when the answer is due, because the delayed request must
  // already name it.
  Townsfolk::askLater(server, townsman->getId(), seconds.asInt(), KidWishes::kAccept,
                      Value::map({{"babyUid", uid}, {"kidUid", giveTownsmanGraduate(*townsman)}}));
}

void TownWishes::promiseOneTo(Record& player) {
  // Asks whether the mark exists, not whether it is on. `keepPromise` leaves it behind as false,
  // which rules out a second promise.
  if (!player.get(kWishPromise)) player.set(kWishPromise, true);
}

void TownWishes::keepPromise(Record& player) {
  GameServer& server = player.getServer();
  if (!player.get(kWishPromise).isOn() || KidWishes::list(server, player.getId()).size() >= KidWishes::getMost())
    return;
  const Ref<Record> townsman = drawTownsmanWithNursery(server);
  // The player is still owed a wish, so the next call draws another townsman.
  if (Friends::hasBlocked(player, townsman->getId())) return;
  player.set(kWishPromise, false);
  publishTownWish(*townsman, KidWishes::kPublishToOne, Value::map({{"rid", player.getId()}}));
}
