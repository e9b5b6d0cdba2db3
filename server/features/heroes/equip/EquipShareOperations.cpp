// The equipment of a new player, the veteran and the townsfolk.

#include "database/DataReader.h"
#include "qel/rules/equip/MagicRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

// The three shares are the keys `newPlayer`, `townsfolk` and `veteran` of this one record.
const Value& getEquipShares() {
  return DataReader::requireDataByNameIdAndKey("DataFile", "server/equipShares", "Content");
}

// The piece must already be in the bag under `uid`, since `setField` refuses a uid that it can't
// find.
void enchantWith(Record& player, const std::string& uid, std::string_view badgeId, Random& random) {
  const Value effects = MagicRules::roll(MagicRules::findBadge(badgeId), random);
  Equips::setField(player, uid, "enchant", Value::map({{"itemId", badgeId}, {"effect", effects}}));
}

// `outfit` is {`recommend`: a column of "EquipRecommend", `level`, `star`, `badges`: the ids of badges that enchant the
// first pieces, one each}.
void dressHero(Record& player, const std::string& heroId, const Value& outfit, Random& random) {
  // Index into `badges`, moved on by one for each piece dealt: the first piece takes the badge at
  // 0, the second the one at 1.
  size_t worn = 0;
  for (const Value& id : DataReader::getRecordById("EquipRecommend", heroId)[outfit["recommend"].text()].items()) {
    // `Equips::add` would refuse the whole operation on a full bag, so the hero keeps what is on
    // so far and goes without the rest.
    if (Equips::getRoom(player) <= 0) return;
    const std::string uid = Equips::add(player, id.text());
    Equips::raiseTo(player, uid, outfit["level"].asInt32(), outfit["star"].asInt32());
    if (const Value& badgeId = outfit["badges"][worn++]) enchantWith(player, uid, badgeId.text(), random);
    Equips::wear(player, heroId, uid);
  }
}

std::vector<std::string> listMainTeam(const Record& player) {
  std::vector<std::string> heroIds;
  for (const TeamRules::Member& member : TeamRules::getMembers(player.get({"teamBook", TeamType::kMain})))
    heroIds.emplace_back(member.heroId);
  return heroIds;
}

void equipNewPlayer(Record& player) {
  player.set("develop.equipSettings.decomposeL", Value::list());
  Payout::give(player, getEquipShares()["newPlayer"]);
}

void equipTownsman(Record& townsman, int level) {
  Value outfit;
  // The last step that the level reaches wins, so the steps have to stand in order of rising
  // `from`. With steps from 1, 20 and 40, level 25 gets the one from 20.
  for (const Value& step : getEquipShares()["townsfolk"].items())
    if (level >= step["from"].asInt()) outfit = step;
  if (!outfit) return;
  Random random = Townsfolk::getRandom(townsman.getId(), "equipment");
  for (const std::string& heroId : listMainTeam(townsman)) {
    // Pieces lag behind the townsman: at level 50 they are 2 to 12 levels lower, so 38 to 48. At
    // level 1 the result is -1, which `raiseTo` lifts to 1.
    outfit.set("level", level - random.random(2, 2 + level / 5));
    // One suit of badges is drawn per hero. A step without `suits` keeps its own `badges`.
    if (outfit["suits"]) outfit.set("badges", outfit["suits"][random.random(0, std::ssize(outfit["suits"]) - 1)]);
    dressHero(townsman, heroId, outfit, random);
  }
}

void equipVeteran(Record& veteran) {
  const Value& share = getEquipShares()["veteran"];
  Random random = Townsfolk::getRandom(Shares::kVeteranAccount, "equipment");
  // Heroes beyond the last outfit share that one: with three outfits, the fifth hero has `place` 4
  // and gets the outfit at index 2.
  size_t place = 0;
  for (const std::string& heroId : listMainTeam(veteran))
    dressHero(veteran, heroId, share["team"][std::min(place++, share["team"].size() - 1)], random);
  // The spares follow the team, because equipment among them would take up the room that
  // `dressHero` needs.
  for (const auto& [id, count] : share["spare"].entries()) Payout::give(veteran, Payout::one(id, count.asInt()));
}

}  // namespace

extern const Operations kEquipShareOperations = Operations()
                                                    .on(Players::kCreated, equipNewPlayer)
                                                    .on(Shares::kTownsfolk, "equipment", Shares::kGrowth, equipTownsman)
                                                    .on(Shares::kVeteran, "equipment", Shares::kGrowth, equipVeteran);
