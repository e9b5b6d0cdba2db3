// Two graduates of different players become a duo: one publishes a wish, the other accepts it.

#include "database/DataReader.h"
#include "server/features/heroes/artifact/ArtifactCodes.h"
#include "server/features/heroes/artifact/KidWishes.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "server/features/social/friend/Friends.h"
#include "server/player/Conditions.h"
#include "server/world/Townsfolk.h"

namespace {

// Returns the graduate that the request names. Refuses the request if the kid has an open wish or a drawn skill that
// the player hasn't decided on, or if no seat is free among the duos.
Value requireFreeGraduate(Call& call) {
  // Runs before the nursery is read, because the wishUntil test below asks whether a time is set
  // and not whether it has passed. A wish that has run out must be cleared by then, or it would
  // still block the kid.
  KidWishes::endOld(call.player);
  const Nursery nursery(call.player);
  const Value kid = nursery.require(ArtifactKidCategory::kGraduated, call.text("kidUid"));
  Call::require(!kid["wishUntil"].isOn(), GS_KID_PUBLISHING);
  Call::require(!kid["retakeSkill"].isOn(), GS_KID_RETAKE_UNDECIDED);
  Call::require(nursery.hasFreeSeat(ArtifactKidCategory::kEngaged), GS_KID_NO_SEAT);
  return kid;
}

// Both publishing operations end here. KidWishes::post gets the player and the uid but no kid, so
// the kid must be stored with wishUntil and wishTo before it is called.
void publishWish(Call& call, const std::string& to) {
  Value kid = requireFreeGraduate(call);
  const std::string uid = call.text("kidUid");
  // The end is an absolute time: with now at 1000 and Kid_WishTime at 600, wishUntil becomes 1600.
  kid.set("wishUntil", call.server.now() + DataReader::getConfigValue("Kid_WishTime").asInt()).set("wishTo", to);
  Nursery(call.player).put(ArtifactKidCategory::kGraduated, uid, kid);
  KidWishes::post(call.player, uid);
  TownWishes::answerLater(call.player, uid, to);
}

Value publishWishToAll(Call& call) {
  publishWish(call, KidWishes::kEverybody);
  return {};
}

// The tests on the other player come before publishWish, so a request refused by them leaves the
// kid without a wish. The push goes last, when the wish is already posted.
Value publishWishToOne(Call& call) {
  const std::string rid = call.text("rid");
  Call::require(rid != call.player.getId(), GS_WISH_TO_ONESELF);
  const Ref<Record> other = Friends::requireReachable(call, "rid");
  Call::require(Conditions::isUnlocked(*other, "Artifact_System"), GS_WISH_NO_NURSERY);
  // The test is strict because this wish is still to be added: with a most of 5, a list of 4
  // passes and a list of 5 is refused.
  Call::require(KidWishes::list(call.server, rid).size() < KidWishes::getMost(), GS_WISH_TOO_MANY);
  publishWish(call, rid);
  call.server.push(rid, KidRules::kNewsPush);
  return {};
}

Value withdrawWish(Call& call) {
  const std::string uid = call.text("kidUid");
  Call::require(Nursery(call.player).require(ArtifactKidCategory::kGraduated, uid)["wishUntil"].isOn(), GS_WISH_GONE);
  KidWishes::takeDown(call.player, uid);
  // Drops requests by the field "babyUid", which is where acceptWish reads the uid of the wish's
  // kid.
  Townsfolk::dropRequests(call.server, KidWishes::kAccept, "babyUid", uid);
  return {};
}

// Leaves out the caller's own wishes, which acceptWish would refuse anyway. The limit counts what
// has been added to `fellows`, so a skipped wish uses up no place.
Value listWishes(Call& call, const std::string& to) {
  Value fellows = Value::list();
  const size_t most = KidWishes::getMost();
  for (const Value& wish : KidWishes::list(call.server, to))
    if (fellows.size() < most && wish["rid"].text() != call.player.getId()) fellows.add(wish);
  return Value::map({{"fellows", fellows}});
}

Value listPublicWishes(Call& call) {
  // Comes before the list is read, so whatever it changes among the public wishes shows in this
  // same answer.
  TownWishes::keepOpen(call.server);
  return listWishes(call, KidWishes::kEverybody);
}

Value listReceivedWishes(Call& call) {
  TownWishes::keepPromise(call.player);
  return listWishes(call, call.player.getId());
}

// Ties the kid to its partner and notes the uid in newDuos, which takeKidNews later hands to the
// player. Townsfolk return early and get no such note.
void joinDuo(Record& player, const std::string& uid, const Value& partner) {
  Nursery(player).engage(uid, partner);
  if (Townsfolk::isOne(player.getId())) return;
  player.set("develop.nursery.newDuos", Value(player.get("develop.nursery.newDuos")).add(uid));
}

// Both players change in one transaction, so if two accept the wish at once, the second finds it gone.
Value acceptWish(Call& call) {
  // The two uids belong to different players: babyUid is the kid in the wish, kidUid the caller's
  // own graduate.
  const std::string theirUid = call.text("babyUid"), ownUid = call.text("kidUid");
  Value wish = KidWishes::find(call.server, call.player.getId(), theirUid);
  // A wish made to this player is preferred; the public list is searched only if there is none.
  if (!wish) wish = KidWishes::find(call.server, KidWishes::kEverybody, theirUid);
  Call::require(wish.isMap(), GS_WISH_GONE);
  Call::require(wish["rid"].text() != call.player.getId(), GS_WISH_TO_ONESELF);
  const Value ownKid = requireFreeGraduate(call);

  const Ref<Record> owner = call.server.findPlayer(wish["rid"].asText());
  KidWishes::takeDown(*owner, theirUid);
  // Each side stores the other's kid: the owner gets a description of the caller's graduate, and
  // the caller gets the wish itself as the partner.
  joinDuo(*owner, theirUid, Nursery(call.player).describe(ownUid, ownKid));
  joinDuo(call.player, ownUid, wish);
  call.server.push(owner->getId(), KidRules::kNewsPush);
  return {};
}

// Searches only the list addressed to the caller, so a public wish can't be rejected and gives
// GS_WISH_GONE.
Value rejectWish(Call& call) {
  const std::string uid = call.text("babyUid");
  const Value wish = KidWishes::find(call.server, call.player.getId(), uid);
  Call::require(wish.isMap(), GS_WISH_GONE);
  KidWishes::takeDown(*call.server.findPlayer(wish["rid"].asText()), uid);
  call.server.push(wish["rid"].asText(), KidRules::kNewsPush);
  return {};
}

// Reads newDuos and then empties it, so a duo is reported once. With nothing to report the record
// isn't written, and the answer still holds a list.
Value takeKidNews(Call& call) {
  KidWishes::endOld(call.player);
  const Value engaged = call.player.get("develop.nursery.newDuos");
  if (!engaged.empty()) call.player.set("develop.nursery.newDuos", Value::list());
  return Value::map({{"engaged", engaged ? engaged : Value::list()}});
}

}  // namespace

extern const Operations kWishOperations = Operations()
                                              .lockedBy("Artifact_System")
                                              .on(KidWishes::kPublishToAll, publishWishToAll)
                                              .on(KidWishes::kPublishToOne, publishWishToOne)
                                              .on(14512, withdrawWish)
                                              .on(KidWishes::kAccept, acceptWish)
                                              .on(14514, takeKidNews)
                                              .on(14515, listPublicWishes)
                                              .on(14516, listReceivedWishes)
                                              .on(14517, rejectWish);
