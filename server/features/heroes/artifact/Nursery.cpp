/*
 * Reads and writes the kids directly in the player's record and keeps no copy of its own, so each
 * change shows in the next call. A kid passes from growing to graduated to engaged by leaving one
 * list and entering the next under the same uid. Names, looks, rarities and skills are drawn from
 * data tables, with the `Random` that the caller passes in. Adding a kid doesn't check for a seat;
 * callers ask `hasFreeSeat` beforehand where it matters.
 */
#include "server/features/heroes/artifact/Nursery.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/artifact/ArtifactKidSlot.h"
#include "server/features/heroes/artifact/ArtifactCodes.h"

namespace {

RecordPath kidListOf(ArtifactKidCategory category) { return {"develop", "nursery", KidRules::getKey(category)}; }

Value drawKidRow(std::string_view table, Random& random) {
  return Lots::pick(DataReader::getDataTable(table).entries(), random).value;
}

int drawKidRarity(int64_t charm, Random& random) {
  // The product is formed before the division, so that small charms count too. "Weight" 10,
  // "CharmWeight" 5 and charm 150 give 10 + 750 / 100 = 17.
  const auto weigh = [charm](const Value::Entry& row) {
    return row.value["Weight"].asInt() + row.value["CharmWeight"].asInt() * charm / 100;
  };
  return Lots::pickByWeight(DataReader::getDataTable("KidRarity").entries(), weigh, random).value["Id"].asInt32();
}

const Value& kidConfigOf(const Value& kid) { return DataReader::getRecordById("ArtifactKid", kid["configId"].text()); }

}  // namespace

Value Nursery::getKids(Category category) const { return _player.get(kidListOf(category) / "babys"); }

Value Nursery::require(Category category, const std::string& uid) const {
  const Value kids = getKids(category);
  Call::require(kids.has(uid), GS_NO_SUCH_KID);
  return kids[uid];
}

bool Nursery::hasFreeSeat(Category category) const {
  ArtifactKidSlot seats(category);
  seats.synchronize(_player.get(kidListOf(category)));
  auto taken = static_cast<int64_t>(getKids(category).size());
  if (category == Category::kEngaged) {
    // With 4 seats, 2 duos and 1 open wish, 3 are taken and one is free. The test looks at the
    // mark and not at the time, so a run-out wish holds its seat until `KidWishes::endOld` clears
    // it.
    const Value graduates = getKids(Category::kGraduated);
    taken += std::ranges::count_if(graduates.entries(),
                                   [](const Value::Entry& kid) { return kid.value["wishUntil"].isOn(); });
  }
  return taken < seats.getCount(_player["level"].asInt32());
}

void Nursery::put(Category category, const std::string& uid, const Value& kid) {
  _player.set(kidListOf(category) / "babys" / uid, kid);
}

void Nursery::remove(Category category, const std::string& uid) { _player.erase(kidListOf(category) / "babys" / uid); }

std::string Nursery::welcomeKid(int64_t charm, Random& random) {
  // The counter isn't lowered when a kid is removed, so its uid doesn't pass to a later kid.
  const std::string uid = _player.getId() + "_" + std::to_string(_player.add("develop.nursery.born", 1));
  const int64_t now = _player.getServer().now();
  Value kid = Value::map({{"name", ""}, {"level", 1}, {"createTime", now}, {"powerTime", now}});
  kid.set("configId", drawKidRow("ArtifactKid", random)["Id"]);
  kid.set("rarity", drawKidRarity(charm, random));
  kid.set("power", DataReader::getConfigValue("Kid_EnergyMax"));
  put(Category::kGrowing, uid, kid);
  return uid;
}

void Nursery::graduate(const std::string& uid, Random& random) {
  Value kid = require(Category::kGrowing, uid);
  const bool learns = random.random(100) <= DataReader::getConfigValue("Kid_GraduateSkillChance").asInt();
  kid.set("graduateSkill", learns ? drawGraduateSkill(kid, random) : "");
  kid.set("graduateTime", _player.getServer().now());
  remove(Category::kGrowing, uid);
  put(Category::kGraduated, uid, kid);
}

std::string Nursery::addGraduate(int64_t charm, Random& random) {
  const std::string uid = welcomeKid(charm, random);
  Value kid = require(Category::kGrowing, uid);
  kid.set("name", drawName(kid, random));
  kid.set("level", KidRules::getTopLevel(kid["rarity"].asInt32()));
  // `graduate` fetches the kid from the list again, so name and level would be lost if they
  // weren't stored first.
  put(Category::kGrowing, uid, kid);
  graduate(uid, random);
  return uid;
}

void Nursery::engage(const std::string& uid, const Value& partner) {
  Value kid = require(Category::kGraduated, uid);
  // Clearing the wish gives up the seat that was kept for it, and the kid then takes that seat as
  // a duo: 2 duos and 1 wish become 3 duos. The board isn't touched here.
  kid.set("wishUntil", 0).set("retakeSkill", "").set("engageTime", _player.getServer().now()).set("lover", partner);
  remove(Category::kGraduated, uid);
  put(Category::kEngaged, uid, kid);
}

Value Nursery::describe(const std::string& uid, const Value& kid) const {
  Value fellow = Value::map({{"babyUid", uid}, {"rid", _player.getId()}, {"nickname", _player["nickname"]}});
  // Other players see only these fields, and those the kid lacks are left out. `wishUntil` must
  // stay among them, since `KidWishes::list` drops entries by it.
  for (const char* field : {"configId", "name", "rarity", "level", "graduateSkill", "wishUntil"})
    if (kid.has(field)) fellow.set(field, kid[field]);
  return fellow;
}

std::string Nursery::drawGraduateSkill(const Value& kid, Random& random) {
  return Lots::pick(kidConfigOf(kid)["GraduateSkills"].items(), random).asText();
}

std::string Nursery::drawName(const Value& kid, Random& random) {
  const char* given = kidConfigOf(kid)["Sex"] == ArtifactKidSex::kBoy ? "BoyName" : "GirlName";
  // The column with the text's id has the same name as its table.
  const auto drawPart = [&](const char* table) {
    return DataReader::getDataByNameIdAndKey("Text_EN", drawKidRow(table, random)[table].asText(), "Text").asText();
  };
  // Drawn in a statement of its own, because C++ leaves open which operand of + is evaluated
  // first. The same `random` thus yields the same name.
  const std::string surname = drawPart("SurName");
  return surname + drawPart(given);
}
