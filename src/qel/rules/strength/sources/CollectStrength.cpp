/*
 * Turns the collection into effects in two passes: first the favors of each owned hero, which can
 * strengthen that hero, the team mates or the player, then the files, which strengthen all heroes.
 */
#include "database/DataReader.h"
#include "qel/rules/collection/CollectRules.h"
#include "qel/rules/collection/FavorProgress.h"
#include "qel/rules/strength/Grants.h"

namespace {

// A food strengthens the hero who was served it. A finished phase strengthens the hero's team, or gives the player
// energy.
void grantFavor(const HeroStrength& hero, const FavorProgress& favor, Grants& grants) {
  const std::vector<Value>& foods = FavorProgress::getFoods();
  // The index links the two sides: `isMade` takes a food's place in the list of `getFoods`.
  for (size_t food = 0; food < foods.size(); ++food)
    if (favor.isMade(food)) grants.to(hero).addEffect(foods[food]["Attr"].text());

  const Value& mates = CollectRules::findTeamOf(hero.getId())["Hero"];
  // Phases are numbered from 1 and add up, so three finished phases grant 1, 2 and 3. Every hero's
  // phases are granted separately: if two mates have both finished phase 1, its team effect is
  // added twice.
  for (int number = 1, done = favor.countDonePhases(); number <= done; ++number) {
    const Value& phase = FavorProgress::getPhase(number);
    if (phase["Energy"].isOn()) grants.toPlayer().addSpecialEffect(phase["Energy"].text());
    if (!phase["TeamAttr"].isOn()) continue;
    for (const Value& mateId : mates.items())
      if (std::optional<Grant> mate = grants.toHero(mateId.text())) mate->addEffect(phase["TeamAttr"].text());
  }
}

void grantCollection(const Value& player, Grants& grants) {
  const Value& collection = player["collection"];
  for (const HeroStrength& hero : grants.getHeroes())
    if (const Value& favors = collection["heroes"][hero.getId()]["favors"]; !favors.empty())
      grantFavor(hero, FavorProgress(hero.getId(), favors), grants);
  // A file's points serve as the level of its effect, and a file with 0 points is skipped.
  for (const auto& [id, file] : DataReader::getDataTable("CollectFile").entries())
    if (const int points = CollectRules::getFilePoints(file, collection["files"]))
      grants.toPlayer().addEffect(file["Attr"].text(), points);
}

}  // namespace

extern const StrengthSource kCollectStrength{
    .name = AttrSystemName::kCollect, .keys = {"collection"}, .grant = grantCollection};
