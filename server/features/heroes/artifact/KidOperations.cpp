// The life of a kid: it gets a name, is tutored up to its top level, graduates, and in the end goes abroad.

#include "database/DataReader.h"
#include "qel/rules/StringChecker.h"
#include "server/features/heroes/artifact/ArtifactCodes.h"
#include "server/features/heroes/artifact/KidWishes.h"
#include "server/features/heroes/artifact/Nursery.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Resets.h"
#include "server/world/Count.h"

namespace {

using KidList = ArtifactKidCategory;

RecoveringPoints powerOf(const Value& kid, int64_t now) {
  return RecoveringPoints::ofKid(kid["power"].asInt(), kid["powerTime"].asInt()).at(now);
}

bool isAtTopLevel(const Value& kid) { return kid["level"].asInt() >= KidRules::getTopLevel(kid["rarity"].asInt32()); }

Value nameKid(Call& call) {
  Nursery nursery(call.player);
  const std::string uid = call.text("kidUid");
  Value kid = nursery.require(KidList::kGrowing, uid);
  const std::string name = call.text("name", KidRules::kLongestName);
  Call::require(StringChecker::checkName(name) == NameProblem::kNone, GS_KID_BAD_NAME);
  nursery.put(KidList::kGrowing, uid, kid.set("name", name));
  return {};
}

// Raises the kid by one level. Returns false if it has no name or no power, or is at its top level.
bool tutorOnce(Record& player, const std::string& uid) {
  Nursery nursery(player);
  Value kid = nursery.require(KidList::kGrowing, uid);
  const RecoveringPoints power = powerOf(kid, player.getServer().now());
  if (kid["name"].text().empty() || power.count < 1 || isAtTopLevel(kid)) return false;
  kid.set("level", kid["level"].asInt() + 1).set("power", power.count - 1).set("powerTime", power.since);
  nursery.put(KidList::kGrowing, uid, kid);
  return true;
}

Value tutorKid(Call& call) {
  Call::require(tutorOnce(call.player, call.text("kidUid")), GS_KID_NOT_NOW);
  return {};
}

// Gives each kid as many lessons as its power and its top level allow.
Value tutorAllKids(Call& call) {
  const Value kids = Nursery(call.player).getKids(KidList::kGrowing);
  int lessons = 0;
  for (const auto& [uid, kid] : kids.entries())
    while (tutorOnce(call.player, uid)) ++lessons;
  Call::require(lessons > 0, GS_KID_NOT_NOW);
  return Value::map({{"lessons", lessons}});
}

void fillPowerOf(Record& player, const std::string& uid, Value kid) {
  Nursery(player).put(KidList::kGrowing, uid, kid.set("power", DataReader::getConfigValue("Kid_EnergyMax")));
}

Value fillKidPower(Call& call) {
  const std::string uid = call.text("kidUid");
  const Value kid = Nursery(call.player).require(KidList::kGrowing, uid);
  Call::require(!powerOf(kid, call.server.now()).isFull(), GS_ENERGY_FULL);
  Inventory::take(call.player, DataReader::getConfigValue("Kid_EnergyItem").text(), 1);
  fillPowerOf(call.player, uid, kid);
  return {};
}

void wakeKids(Record& player) {
  const Value kids = Nursery(player).getKids(KidList::kGrowing);
  for (const auto& [uid, kid] : kids.entries()) fillPowerOf(player, uid, kid);
}

Value graduateKid(Call& call) {
  Nursery nursery(call.player);
  const std::string uid = call.text("kidUid");
  Call::require(isAtTopLevel(nursery.require(KidList::kGrowing, uid)), GS_KID_NOT_NOW);
  Call::require(nursery.hasFreeSeat(KidList::kGraduated), GS_KID_NO_SEAT);
  nursery.graduate(uid);
  TownWishes::promiseOneTo(call.player);
  return {};
}

Value buyKidSeat(Call& call) {
  const std::string key(KidRules::getKey(static_cast<KidList>(call.integer("category", 1, 3))));
  Count seats(call.player, "KidSeat_" + key);
  Call::require(seats.getBuysLeft() > 0, GS_NONE_LEFT);
  seats.buy();
  call.player.set({"develop", "nursery", key, "buyGrid"}, seats.getBought());
  return {};
}

Value retakeKidSkill(Call& call) {
  KidWishes::endOld(call.player);
  Nursery nursery(call.player);
  const std::string uid = call.text("kidUid");
  Value kid = nursery.require(KidList::kGraduated, uid);
  const auto step = static_cast<ArtifactKidRetakeType>(call.integer("type", 1, 3));
  if (step == ArtifactKidRetakeType::kApply) {
    Call::require(!kid["wishUntil"].isOn(), GS_KID_PUBLISHING);
    Call::require(!kid["retakeSkill"].isOn(), GS_KID_RETAKE_UNDECIDED);
    Inventory::take(call.player, "IR_Diamond", DataReader::getConfigValue("Kid_RetakeCost").asInt());
    kid.set("retakeSkill", Nursery::drawGraduateSkill(kid));
  } else {
    Call::require(kid["retakeSkill"].isOn(), GS_KID_NOT_NOW);
    if (step == ArtifactKidRetakeType::kSave) kid.set("graduateSkill", kid["retakeSkill"]);
    kid.set("retakeSkill", "");
  }
  nursery.put(KidList::kGraduated, uid, kid);
  if (kid["wishUntil"].isOn()) KidWishes::post(call.player, uid);
  return {};
}

Value sendKidAbroad(Call& call) {
  KidWishes::endOld(call.player);
  Nursery nursery(call.player);
  const std::string uid = call.text("kidUid");
  const KidList list = nursery.getKids(KidList::kEngaged).has(uid) ? KidList::kEngaged : KidList::kGraduated;
  const Value kid = nursery.require(list, uid);
  Call::require(!kid["wishUntil"].isOn(), GS_KID_PUBLISHING);
  const RecordPath nextTime("develop.nursery.studyAbroadCd");
  Call::require(call.server.now() >= call.player.get(nextTime).asInt(), GS_COOLING_DOWN);
  call.player.set(nextTime, call.server.now() + DataReader::getConfigValue("Kid_AbroadCoolDown").asInt());
  nursery.remove(list, uid);
  const Value& reward = KidRules::getRarityConfig(kid["rarity"].asInt32())["AbroadReward"];
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, reward)}});
}

}  // namespace

extern const Operations kKidOperations = Operations()
                                             .lockedBy("Artifact_System")
                                             .on(14502, tutorKid)
                                             .on(14503, tutorAllKids)
                                             .on(14504, buyKidSeat)
                                             .on(14505, graduateKid)
                                             .on(14506, fillKidPower)
                                             .on(14508, nameKid)
                                             .on(14511, sendKidAbroad)
                                             .on(14518, retakeKidSkill)
                                             .on(Resets::kAt, "Kid_EnergyRecoverMax", wakeKids);
