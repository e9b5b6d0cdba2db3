// The player's garage kits, "garageKit": `figures` (id to star) and `skills` (school id to `basic` and `special`).

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/garageKit/BaseGarageKitSchool.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Mail.h"

namespace {

// The school is a snapshot of the player's kits. It doesn't follow later changes to the record, so
// code that has written to "garageKit" reads the school again.
BaseGarageKitSchool readSchool(const Record& player, const Value& config) {
  BaseGarageKitSchool school(config);
  school.synchronize(player["garageKit"]);
  return school;
}

// Only ever raises a skill: a level equal to or below the present one is ignored, so calling this
// again does no harm.
void setSkillLevel(Record& player, const BaseGarageKitSchool& school, const GarageKitSchoolSkill& skill, int level) {
  if (level > skill.getLevel())
    player.set({"garageKit", "skills", school.getId(), skill.getId()}, skill.describeAt(level));
}

// Brings the basic skill up to the level that the figures' stars are due. It reads the school
// itself, since a caller's snapshot may be older than the stars just added.
void followStars(Record& player, const Value& config) {
  const BaseGarageKitSchool school = readSchool(player, config);
  setSkillLevel(player, school, school.getBasicSkill(), school.getDueBasicSkillLevel());
}

// Activating a figure and raising its star are the same step, one more star for the figure's
// price. They differ in the state they ask for: `true` needs a figure that isn't active yet,
// `false` one that is.
template <bool isActivating>
Value raiseFigure(Call& call) {
  const BaseGarageKitSchool school = readSchool(call.player, call.record("GarageKitSchool", "schoolId"));
  const GarageKitLayer* layer = school.getLayerById(call.text("layerId"));
  // The layer is looked up in the school and the figure in that layer, so ids that don't belong
  // together end as null and are refused.
  const GarageKitHero* figure = layer ? layer->getFigureById(call.text("garageKitId")) : nullptr;
  call.require(figure != nullptr);
  call.require(figure->getIsActive() != isActivating,
               isActivating ? static_cast<int>(RaiseProblem::kDoneAlready) : GS_NOT_OPEN);
  call.require(!figure->isMaxStar(), static_cast<int>(RaiseProblem::kAtTop));
  Payout::charge(call.player, figure->getCostList());
  call.player.add({"garageKit", "figures", figure->getId()}, 1);
  followStars(call.player, school.getConfig());
  return {};
}

// The special skill is paid for level by level, unlike the basic one, which follows the stars for
// free. The price is looked up by the present level, and the skill then goes one higher.
Value raiseSpecialSkill(Call& call) {
  const BaseGarageKitSchool school = readSchool(call.player, call.record("GarageKitSchool", "schoolId"));
  const int level = school.getCurrSpecialSkillLevel();
  call.require(!school.getSpecialSkillIsMaxLv(), static_cast<int>(RaiseProblem::kAtTop));
  call.require(school.getSkillCanUpById(school.getCurLvSpecialSkillId()), kSpecialSkillWaitsForBasic);
  Payout::charge(call.player, school.getSpecialSkillUpCostItemList(level));
  setSkillLevel(call.player, school, school.getSpecialSkill(), level + 1);
  return {};
}

void sendFirstKits(Record& player) {
  Mail::send(player.getServer(), player.getId(), {.configId = "GarageKitWelcome", .rewards = "GarageKit_Welcome"});
}

void dealVeteranKits(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranGarageKit", "Content");
  for (const auto& [itemId, count] : share["items"].entries()) Inventory::give(veteran, itemId, count.asInt());
  // A figure that the veteran already has keeps its star, even if the share's is higher.
  for (const auto& [id, star] : share["figures"].entries())
    if (const RecordPath place{"garageKit", "figures", id}; !veteran.get(place)) veteran.set(place, star);
  // Runs after the figures are set, because the basic skills are worked out from their stars.
  for (const auto& [id, config] : DataReader::getDataTable("GarageKitSchool").entries()) {
    followStars(veteran, config);
    // Read after `followStars`, so that the snapshot holds the new basic skill.
    const BaseGarageKitSchool school = readSchool(veteran, config);
    setSkillLevel(veteran, school, school.getSpecialSkill(), share["special"][id].asInt32());
  }
}

// Townsfolk fill one shelf after another, so the figures on earlier shelves have more stars.
void dealTownsmanKits(Record& townsman, int level) {
  // At level 75 the first shelf has a lead of 65 and gets 65 / 20 = 3 stars, the next ones 2, 2, 1
  // and 1, and the sixth, with a lead of 15, none. Stars are capped at the figures' maximum. Below
  // level 30 a townsman gets no figures.
  constexpr int kLevelsForAShelf = 10, kLevelsForAStar = 20;
  int lead = level;
  for (const auto& [id, layer] : DataReader::getDataTable("GarageKitLayer").entries()) {
    lead -= kLevelsForAShelf;
    const int star = std::min(lead / kLevelsForAStar, GarageKitHero::getMaxStar());
    // The lead only shrinks from shelf to shelf, so no later one could get a star either.
    if (star <= 0) break;
    for (const Value& figureId : layer["Figures"].items())
      townsman.set({"garageKit", "figures", figureId.text()}, star);
  }
  // Without any figures there are no stars for the skills to follow.
  if (!townsman["garageKit"]) return;
  for (const auto& [id, config] : DataReader::getDataTable("GarageKitSchool").entries()) followStars(townsman, config);
}

}  // namespace

extern const Operations kGarageKitOperations =
    Operations()
        .on(Players::kOpened, "GarageKit_System", sendFirstKits)
        .on(Shares::kVeteran, "garageKit", Shares::kGrowth, dealVeteranKits)
        .on(Shares::kTownsfolk, "garageKit", Shares::kGrowth, dealTownsmanKits)
        .lockedBy("GarageKit_System")
        .on(41300, raiseFigure<true>)
        .on(41301, raiseFigure<false>)
        .on(41302, raiseSpecialSkill);
