#include "qel/rules/strength/Strength.h"
#include "server/core/Operations.h"
#include "server/features/contests/clubArena/ClubArenaChest.h"
#include "server/features/contests/clubArena/ClubArenaFights.h"
#include "server/features/contests/clubArena/ClubArenaRivals.h"
#include "server/features/contests/clubArena/ClubArenaTeams.h"
#include "server/features/contests/clubArena/ClubArenaVisit.h"
#include "server/player/PlayerCard.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kFirstPageRows = 20, kMostPageRows = 50;

Value describeOwnRow(ClubArenaVisit& visit, std::string_view theme, int64_t combat) {
  const std::string& rid = visit.call.player.getId();
  const std::optional<Board::Row> row = visit.ladder.open(theme).find(rid);
  return (row ? visit.ladder.describeRow(*row) : Players::describe(visit.call.server, rid).set("rank", 0))
      .set("combat", combat);
}

Value describeThemePage(ClubArenaLadder& ladder, std::string_view theme, int64_t first, int64_t last) {
  Value rows = Value::list();
  for (const Board::Row& row : ladder.open(theme).getRows(first, last)) rows.add(ladder.describeRow(row));
  return rows;
}

// Returns the call's `start` and `end`. A start of 0 counts as 1.
std::pair<int64_t, int64_t> readPageBounds(Call& call) {
  const int64_t first = std::max<int64_t>(1, call.integer("start", 0, 100'000));
  return {first, call.integer("end", first, first + kMostPageRows - 1)};
}

// Once a day, soon after a person with a rank has come to the club arena, a townsman from below attacks them.
void planRaid(ClubArenaVisit& visit) {
  constexpr int64_t kRaidSeconds = 20, kRaiderReach = 5;
  const Ref<Record> notes = ClubArenaLadder::getNotes(visit.call.player);
  const CalendarPhase day = Calendar::now(visit.call.server, "ClubArenaDay");
  if ((*notes)["raidDay"] == day.run) return;
  const std::vector<std::string> themes = visit.ladder.getThemes();
  for (size_t i = 0; i < themes.size(); ++i) {
    const std::string& theme = themes[(static_cast<size_t>(day.run) + i) % themes.size()];
    for (const Board::Row& below : visit.ladder.open(theme).getNeighbours(visit.call.player.getId(), 0, kRaiderReach)) {
      if (!Townsfolk::isOne(below.id)) continue;
      notes->set("raidDay", day.run);
      return Townsfolk::askLater(visit.call.server, below.id, kRaidSeconds, ClubArenaFights::kRaidOperation,
                                 Value::map({{"arenaType", theme}, {"rid", visit.call.player.getId()}}));
    }
  }
}

Value describeStanding(ClubArenaVisit& visit) {
  const Record& player = visit.call.player;
  const Ref<Record> notes = ClubArenaLadder::getNotes(player);
  const std::optional<Board::Row> club = visit.ladder.openClubs().find(Players::getClubId(player));
  Value season = ClubArenaLadder::describeSeason(visit.call.server);
  season.set("newSeason", (*notes)["seenRun"] == visit.ladder.getSeason().run ? 0 : 1);
  Value standing = ClubArenaChest::describe(player);
  for (const char* key : {"challengeTimes", "maxChallengeTimes", "buyTimes", "changePlayerTimes"})
    standing.set(key, player["playerClubArena"][key]);
  return standing.set("season", season)
      .set("totalScore", visit.ladder.getScore(player.getId()))
      .set("clubScore", club ? club->score : 0)
      .set("clubRank", club ? club->place : 0)
      .set("hasNewReport", (*notes)["hasNewReport"].isOn());
}

Value tellClubArenaStanding(Call& call) {
  ClubArenaVisit visit(call);
  return describeStanding(visit);
}

// Only the theme that the call names by `arenaType` comes with a page of its board. If there is no `arenaType`, all do.
Value tellClubArena(Call& call) {
  ClubArenaVisit visit(call);
  const std::string asked = call["arenaType"] ? visit.requireTheme() : "";
  const Strength strength(call.player.getData());
  Value themes = Value::list();
  for (const std::string& id : visit.ladder.getThemes()) {
    const Value team = ClubArenaTeams::get(call.player, id), figures = ClubArenaTeams::measure(strength, team);
    visit.ladder.noteTeam(id, call.player.getId(), figures);
    Value theme = Value::map({{"id", id},
                              {"selfRank", describeOwnRow(visit, id, figures["combat"].asInt())},
                              {"team", team},
                              {"rivals", ClubArenaRivals::describe(visit.ladder, call.player, id)}});
    if (asked.empty() || asked == id) theme.set("lb", describeThemePage(visit.ladder, id, 1, kFirstPageRows));
    themes.add(theme);
  }
  Value answer = describeStanding(visit);
  answer.edit("season").set("themes", themes);
  ClubArenaLadder::getNotes(call.player)->update("seenRun", visit.ladder.getSeason().run);
  planRaid(visit);
  return answer;
}

Value answerWithTeam(ClubArenaVisit& visit, std::string_view theme, const Value& team) {
  visit.ladder.noteTeam(theme, visit.call.player);
  return Value::map({{"team", team}});
}

Value saveThemeTeam(Call& call) {
  ClubArenaVisit visit(call);
  const std::string theme = visit.requireTheme();
  return answerWithTeam(visit, theme, ClubArenaTeams::save(call.player, theme, call.map("team")));
}

Value fillThemeTeam(Call& call) {
  ClubArenaVisit visit(call);
  const std::string theme = visit.requireTheme();
  return answerWithTeam(visit, theme,
                        ClubArenaTeams::save(call.player, theme, ClubArenaTeams::pickStrongest(call.player, theme)));
}

Value releaseThemeHero(Call& call) {
  ClubArenaVisit visit(call);
  const std::string theme = visit.requireTheme();
  const bool isUnranked = visit.ladder.getRank(theme, call.player.getId()) == 0;
  return answerWithTeam(visit, theme, ClubArenaTeams::release(call.player, theme, call.text("heroId"), isUnranked));
}

Value tellThemeRanks(Call& call) {
  ClubArenaVisit visit(call);
  const std::string theme = visit.requireTheme();
  const auto [first, last] = readPageBounds(call);
  const Value figures =
      ClubArenaTeams::measure(Strength(call.player.getData()), ClubArenaTeams::get(call.player, theme));
  return Value::map({{"lb", describeThemePage(visit.ladder, theme, first, last)},
                     {"self", describeOwnRow(visit, theme, figures["combat"].asInt())}});
}

Value tellClubRanks(Call& call) {
  ClubArenaVisit visit(call);
  const auto [first, last] = readPageBounds(call);
  const std::string clubId = Players::getClubId(call.player);
  Board clubs = visit.ladder.openClubs();
  const Value page = clubs.describePage(first, last, clubId);
  const Value unranked = clubId.empty() ? Value() : clubs.describe({{}, clubId, 0});
  return Value::map({{"lb", page["lb"]}, {"self", page.has("pr") ? page["pr"] : unranked}});
}

Value tellMemberRanks(Call& call) {
  ClubArenaVisit visit(call);
  const auto [first, last] = readPageBounds(call);
  Value page = Value::map({{"lb", Value::list()}});
  for (const Board::Row& row : visit.ladder.rankMembers(Players::getClubId(call.player))) {
    const bool isOnPage = row.place >= first && row.place <= last, isOwn = row.id == call.player.getId();
    if (!isOnPage && !isOwn) continue;
    const Value member = Players::describe(call.server, row.id).set("rank", row.place).set("value", row.score);
    if (isOnPage) page.edit("lb").add(member);
    if (isOwn) page.set("self", member);
  }
  return page;
}

Value tellScoreParts(Call& call) {
  ClubArenaVisit visit(call);
  const std::vector<int64_t> ranks = visit.ladder.getRanks(call.player.getId());
  Value parts = Value::list();
  for (const ClubArenaRules::ScorePart& part : ClubArenaRules::weighRanks(visit.ladder.getConfig(), ranks))
    parts.add(Value::map({{"themeId", visit.ladder.getThemes()[part.theme]},
                          {"rank", ranks[part.theme]},
                          {"score", part.score},
                          {"weight", part.weight}}));
  return Value::map({{"themes", parts}, {"totalScore", visit.ladder.getScore(call.player.getId())}});
}

Value takeTimeReward(Call& call) {
  const ClubArenaVisit visit(call);
  return Value::map({{"reward", ClubArenaChest::take(call.player)}});
}

void addThemesToCard(Call& call, Record& shown, Value& card) {
  if (call["showType"] != "clubArena") return;
  std::optional<ClubArenaLadder> ladder = ClubArenaLadder::findPlayed(call.server, call.server.now());
  if (!ladder) return;
  const Value teamOfTheme = ClubArenaTeams::show(shown, call["themeId"].text());
  card.set("team", teamOfTheme["team"]).set("heroes", teamOfTheme["heroes"]);
  for (const std::string& theme : ladder->getThemes())
    if (const int64_t rank = ladder->getRank(theme, shown.getId()))
      card.edit("gameInfo").edit("rankList").set(theme, rank);
}

}  // namespace

extern const Operations kClubArenaOperations = Operations()
                                                   .on(PlayerCard::kFields, addThemesToCard)
                                                   .on(13701, tellClubArena)
                                                   .on(13702, saveThemeTeam)
                                                   .on(13707, tellThemeRanks)
                                                   .on(13708, tellClubRanks)
                                                   .on(13710, tellScoreParts)
                                                   .on(13713, fillThemeTeam)
                                                   .on(13714, tellClubArenaStanding)
                                                   .on(13715, takeTimeReward)
                                                   .on(13716, releaseThemeHero)
                                                   .on(13717, tellMemberRanks);
