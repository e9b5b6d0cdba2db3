#include "server/features/contests/clubArena/ClubArenaTeams.h"

#include <algorithm>
#include <set>

#include "database/DataReader.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/battle/BattleTeams.h"
#include "server/core/Call.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"
#include "server/player/PlayerCard.h"
#include "server/player/StrengthOf.h"
#include "server/world/Townsfolk.h"

namespace {

const Value& getSeasonThemes(const Record& player) {
  return ClubArenaLadder::getConfig(player.getServer())["ClubArenaTheme"];
}

TeamRules::Limits getThemeLimits() {
  const std::string matrixId = DataReader::getConfigValue("ClubArena_BattleMatrix").asText();
  const Value& matrix = DataReader::requireRecordById("BattleMatrix", matrixId);
  return {matrixId, matrix["BattleField"].asInt32(), matrix["Martrix"].asInt32(), matrix["Substitution"].asInt32()};
}

std::set<std::string> findHeroesElsewhere(const Record& player, std::string_view theme) {
  std::set<std::string> heroes;
  for (const Value& other : getSeasonThemes(player).items())
    if (other != theme)
      for (const TeamRules::Member& member : TeamRules::getMembers(ClubArenaTeams::get(player, other.text())))
        heroes.insert(member.heroId);
  return heroes;
}

Value withCombat(const Record& player, Value team) {
  return team.set("combat", ClubArenaTeams::measure(Strength(player.getData()), team)["combat"]);
}

Value leaveOut(const Value& places, const std::string& heroId) {
  Value others = Value::map();
  for (const auto& [place, id] : places.entries())
    if (id != heroId) others.set(place, id);
  return others;
}

// Returns the heroes who fight in no other theme, the strongest first.
std::vector<std::string> listFreeHeroes(const Record& player, std::string_view theme) {
  std::vector<std::string> heroes = strengthOf(player)->getHeroIdsByCombat();
  const std::set<std::string> taken = findHeroesElsewhere(player, theme);
  std::erase_if(heroes, [&](const std::string& id) { return taken.contains(id); });
  return heroes;
}

}  // namespace

Value ClubArenaTeams::get(const Record& player, std::string_view theme) {
  if (!Townsfolk::isOne(player.getId())) return player["playerClubArena"]["teams"][theme];
  const auto themes = getSeasonThemes(player).items();
  const auto found = std::ranges::find(themes, Value(theme));
  if (found == themes.end()) return {};
  return deal(player, Strength(player.getData()))[static_cast<size_t>(found - themes.begin())];
}

std::vector<Value> ClubArenaTeams::deal(const Record& townsman, const Strength& strength) {
  const std::vector<std::string> heroes = strength.getHeroIdsByCombat();
  std::vector<std::vector<std::string>> hands(getSeasonThemes(townsman).size());
  const auto first = static_cast<size_t>(Townsfolk::getRandom(townsman.getId(), "clubArena").random(0, 99));
  for (size_t i = 0; i < std::max(heroes.size(), hands.size()); ++i)
    hands[(first + i) % hands.size()].push_back(heroes.at(i % heroes.size()));
  std::vector<Value> teams;
  for (const auto& hand : hands) teams.push_back(TeamRules::lineUp(hand, getThemeLimits()));
  return teams;
}

Value ClubArenaTeams::pickStrongest(const Record& player, std::string_view theme) {
  const std::vector<std::string> heroes = listFreeHeroes(player, theme);
  Parameters::require(!heroes.empty(), ClubArenaRules::kNoFreeHero);
  return TeamRules::lineUp(heroes, getThemeLimits());
}

int64_t ClubArenaTeams::estimate(const Record& player, std::string_view theme) {
  const Value saved = get(player, theme);
  if (!saved && listFreeHeroes(player, theme).empty()) return 0;
  return measure(*strengthOf(player), saved ? saved : pickStrongest(player, theme))["combat"].asInt();
}

Value ClubArenaTeams::save(Record& player, std::string_view theme, const Value& wanted) {
  const Value team = withCombat(player, BattleTeams::check(player, wanted, {.matrix = getThemeLimits().matrixId}));
  const std::set<std::string> taken = findHeroesElsewhere(player, theme);
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    Parameters::require(!taken.contains(member.heroId), ClubArenaRules::kHeroElsewhere);
  player.set({"playerClubArena", "teams", theme}, team);
  return team;
}

Value ClubArenaTeams::release(Record& player, std::string_view theme, const std::string& heroId, bool mayEnd) {
  const Value old = get(player, theme);
  const TeamRecord before = TeamRecord::fromValue(old);
  Value field = leaveOut(before.getWave(0), heroId), seats = leaveOut(before.seats, heroId);
  Parameters::require(field.size() + seats.size() < TeamRules::getMembers(old).size());
  if (field.empty() && !seats.empty()) {
    const Value::Entry substitute = seats.entries().front();
    field.set(before.waves[0].entries().front().key, substitute.value);
    seats.erase(substitute.key);
  }
  Value team = TeamRecord{{field}, seats}.toValue();
  if (!field.empty()) return save(player, theme, team);
  Parameters::require(mayEnd, ClubArenaRules::kLastHero);
  player.erase({"playerClubArena", "teams", theme});
  return team.set("combat", 0);
}

void ClubArenaTeams::dropPastThemes(Record& player) {
  const Value teams = player.get("playerClubArena.teams");
  for (const auto& [theme, team] : teams.entries())
    if (std::ranges::count(getSeasonThemes(player).items(), Value(theme)) == 0)
      player.erase({"playerClubArena", "teams", theme});
}

Value ClubArenaTeams::measure(const Strength& strength, const Value& team) {
  int64_t most = 0;
  Value figures = Value::map({{"combat", strength.getTeamCombat(team, {}, GameEnvType::kClubArena)}});
  for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
    const HeroStrength* hero = strength.findHero(member.heroId);
    const int64_t combat = hero ? strength.measure(*hero, {GameEnvType::kClubArena, member.position}).combat : 0;
    if (combat > most) figures.set("leader", member.heroId);
    most = std::max(most, combat);
  }
  return figures;
}

Value ClubArenaTeams::measureTownsman(GameServer& server, const std::string& rid) {
  const Ref<Record> kept = server.getStore().findOrMake("clubArenaTownHands", rid);
  const std::string themeCount = std::to_string(ClubArenaLadder::getConfig(server)["ClubArenaTheme"].size());
  if (!kept->getData().has(themeCount)) {
    const Ref<Record> townsman = server.findPlayer(rid);
    const auto strength = strengthOf(*townsman);
    Value figures = Value::list();
    for (const Value& team : deal(*townsman, *strength)) figures.add(measure(*strength, team));
    kept->set(themeCount, figures);
  }
  return (*kept)[themeCount];
}

Value ClubArenaTeams::build(const Record& player, std::string_view theme) {
  return BattleTeams::build(player, get(player, theme),
                            {.environment = std::string(GameEnvType::kClubArena), .teamType = {}});
}

Value ClubArenaTeams::show(const Record& player, std::string_view theme) {
  const Value team = withCombat(player, get(player, theme));
  return Value::map({{"team", team}, {"heroes", PlayerCard::describeHeroes(player, team)}});
}
