/*
 * Runs puzzle fights with lent heroes, their rewards and a board of the quickest wins for each
 * point. A player may first save a team, then begins the battle with it or with the point's
 * initial team, and finishes it. A win goes through `Practice::notePass`, which saves stars and
 * frees rewards, and the rewards are then taken by separate requests. All handlers work on the
 * state in "stagePractice", where a point without a record counts as closed.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/battle/session/challenge/TrainingBattleSession.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/challenge/PracticeRules.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/features/challenges/practice/Practice.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Townsfolk.h"

// The player's state in this mode is in "stagePractice": {points: the id of each open point to {passed, starIds, stars,
// firstPassReward, fullStarReward, teams}, mapRewards: the maps whose reward the player has taken}.
namespace {

constexpr const char* kPracticeMode = "practice";

// `Practice::openPoints` gives each open point a map as its record, so having one is the whole
// test.
const Value& requireOpenPracticePoint(Call& call) {
  const Value& point = call.record("StagePracticePoint", "pointId");
  call.require(Practice::getState(call.player, point["Id"]).isMap(), GS_NOT_OPEN);
  return point;
}

// Saves the player's own arrangement for a point. It may move the lent heroes, but not what the
// puzzle holds fixed.
Value savePracticeTeam(Call& call) {
  const Value& point = requireOpenPracticePoint(call);
  const Value lent = PracticeRules::getLentHeroes(point);
  const Value team =
      BattleTeams::check(call.player, call.map("team"), {.matrix = point["BattleMatrix"].asText(), .lent = lent});
  const TeamRecord wanted = TeamRecord::fromValue(team),
                   initial = TeamRecord::fromValue(PracticeRules::getInitialTeam(point));
  // Only points of the type `kCHALLENGE` take a team of the player's. The seats must stay as in
  // the initial team.
  call.require(point["Type"] == SPracticePointType::kCHALLENGE && wanted.seats == initial.seats, GS_WRONG_TEAM);
  // Each hero must be one of those lent for the point, so the player's own heroes are refused.
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    call.require(lent.has(member.heroId), GS_WRONG_TEAM);
  // A fixed position must hold just what it holds in the initial team. If a hero stands there at
  // first, a team with another hero or none in that place is refused.
  for (int position : PracticeRules::getFixedPositions(point)) {
    const std::string place = std::to_string(position);
    call.require(wanted.getWave(0)[place] == initial.getWave(0)[place], GS_WRONG_TEAM);
  }
  Practice::setField(call.player, point, "teams", team);
  return {};
}

// A puzzle must be the same for everybody. So nothing of the player's own counts, and the seeds are the point's.
Value beginPractice(Call& call) {
  const Value& point = requireOpenPracticePoint(call);
  // Without a saved team the point's initial one is used, so a player can begin without saving
  // any.
  const Value saved = Practice::getState(call.player, point["Id"])["teams"];
  const Value playerData = BattleTeams::build(call.player, saved ? saved : PracticeRules::getInitialTeam(point),
                                              {.environment = std::string(GameEnvType::kStagePractice),
                                               .lent = PracticeRules::getLentHeroes(point),
                                               .countsOwn = false});
  // Both seeds are put in before `Battles::begin` receives the battle, so each attempt at the
  // point starts from the same ones.
  Value battle = Battles::make("Practice", Value::map({{"pointId", point["Id"]}, {"playerData", playerData}}));
  return Battles::begin(call.player, kPracticeMode,
                        battle.set("logicSeed", point["Seed"]).set("dataSeed", point["Seed"]));
}

Value finishPractice(Call& call) {
  const Value& point = call.record("StagePracticePoint", "pointId");
  const FoughtBattle fought = Battles::finish(call.player, kPracticeMode, call["resultData"]);
  // The battle must have been begun at this point, or its stars and time would go to the wrong
  // one.
  call.require(fought.battle["pointId"] == point["Id"], GS_BATTLE_VERIFY_ERROR1);
  Value starIds = Value::list();
  if (fought.hasWon()) {
    // A star's id is the place of its condition, counted from 1. If the first and third of three
    // conditions are met, the ids are [1, 3]. A win that meets none still passes the point.
    for (size_t i = 0; i < point["StarCondition"].size(); ++i)
      if (PointBattles::isMet(point["StarCondition"][i], PointBattles::Toll::of(fought))) starIds.add(i + 1);
    Practice::notePass(call.player, point, starIds);
    // The score is the length of the battle in milliseconds. Defeats don't get here, so the board
    // holds wins only.
    Board(call.server, Practice::kBoard, point["Id"]).keepBest(call.player.getId(), {.score = fought.getDurationMs()});
  }
  return Value::map({{"pass", fought.hasWon()}, {"starIds", starIds}, {"time", fought.getDurationMs()}});
}

// One handler serves both rewards of a point: "first" for passing it and "star" for all its stars.
// Other types are refused.
Value takePracticeReward(Call& call) {
  const Value& point = requireOpenPracticePoint(call);
  const bool isFirst = call["type"] == "first";
  call.require(isFirst || call["type"] == "star");
  const char* field = isFirst ? "firstPassReward" : "fullStarReward";
  const Value state = Practice::getState(call.player, point["Id"])[field];
  // Tells the two refusals apart. A reward already taken gives GS_TAKEN_ALREADY, and one that
  // `Practice::notePass` hasn't freed yet gives GS_NOT_DONE.
  call.require(state != SPracticeRewardState::kGot, GS_TAKEN_ALREADY);
  call.require(state == SPracticeRewardState::kCanGet, GS_NOT_DONE);
  Practice::setField(call.player, point, field, SPracticeRewardState::kGot);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, point[isFirst ? "PassReward" : "StarReward"])}});
}

// Pays once for a map on which each point has all its stars.
Value takePracticeMapReward(Call& call) {
  const Value& map = call.record("StagePracticeMap", "mapId");
  call.require(!call.player["stagePractice"]["mapRewards"].has(map["Id"].text()), GS_TAKEN_ALREADY);
  // A point's `stars` must equal the number of its conditions. With three points of 3 conditions
  // each, 3, 3 and 2 stars aren't enough. The count is kept over several wins, so the stars
  // needn't come from one fight.
  for (const Value& id : map["Points"].items())
    call.require(Practice::getState(call.player, id)["stars"] ==
                     DataReader::getDataByNameIdAndKey("StagePracticePoint", id.text(), "StarCondition").size(),
                 GS_NOT_DONE);
  // The map's id as a key is the mark that the check above looks for.
  call.player.set({"stagePractice", "mapRewards", map["Id"].text()}, SPracticeRewardState::kGot);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, map["StarReward"])}});
}

// Gives the first row of the board for each point of a map. A point whose board has no first row
// is missing from the answer.
Value listFastestPractice(Call& call) {
  Value fastest = Value::map();
  for (const Value& id : call.record("StagePracticeMap", "mapId")["Points"].items()) {
    Board board(call.server, Practice::kBoard, id);
    if (const auto first = board.findAt(1)) {
      Value row = board.describe(*first);
      // The row keeps its picture as `headImg` and gets it as `avatar` too.
      fastest.set(id.text(), row.set("avatar", Value(row["headImg"])));
    }
  }
  return fastest;
}

Value getPracticeRanks(Call& call) {
  // A page has at most 50 rows: if `start` is 101, `end` can be 101 to 150.
  const int64_t first = call.integer("start", 1, 30'000), last = call.integer("end", first, first + 49);
  Value page = Board(call.server, Practice::kBoard, call.record("StagePracticePoint", "pointId")["Id"])
                   .describePage(first, last, call.player.getId());
  const auto addAvatar = [](Value& row) { row.set("avatar", Value(row["headImg"])); };
  // The rows are changed inside the page itself, so they are reached through `edit`. `pr` isn't in
  // every page and is looked for first.
  for (size_t i = 0; i < page["lb"].size(); ++i) addAvatar(page.edit("lb").edit(i));
  if (page.has("pr")) addAvatar(page.edit("pr"));
  return page;
}

// About one in ten of the townsfolk has tried the point, and none was faster than its `ParTime`.
void fillPracticeBoard(Board& board) {
  // A sub id that is no practice point leaves the board empty.
  const Value& point = DataReader::getRecordById("StagePracticePoint", board.getSubId());
  if (!point || !board.needsFilling()) return;
  Random random = Townsfolk::getRandom(board.getSubId(), "practice");
  // The score is in milliseconds, and `ParTime` times 50 times 20 is `ParTime` in seconds. For a
  // `ParTime` of 60 the scores run from 60,000 to 135,000, which is 1 to 2.25 times the par time.
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    if (random.random(10) == 1)
      board.set(townsman.rid, {.score = point["ParTime"].asInt() * 50 * random.random(20, 45)});
}

// The veteran has passed the lessons and some puzzles, and can still take the reward of the last one.
void passVeteransPractice(Record& veteran) {
  // Takes the first six points in the order of the table.
  const auto passed = DataReader::getDataTable("StagePracticePoint").entries().first(6);
  for (const auto& [id, point] : passed) {
    // Each pass has the star 1 only, and `Practice::notePass` frees the first reward each time. It
    // is then marked as taken on all points but the last, so this must come after the pass.
    Practice::notePass(veteran, point, Value::list({1}));
    if (id != passed.back().key) Practice::setField(veteran, point, "firstPassReward", SPracticeRewardState::kGot);
  }
}

Ref<DualPlayerBattleSession> makeTrainingSession(const Value& battle) { return make<TrainingBattleSession>(battle); }

}  // namespace

// Points open when the player's level changes and after each pass. A condition that is met in some
// other way takes effect at the next of these.
extern const Operations kPracticeOperations =
    Operations()
        .on(Battles::kSession, "Practice", makeTrainingSession)
        .on(Players::kChanged, "level", Practice::openPoints)
        .on(Board::kFill, Practice::kBoard, fillPracticeBoard)
        .on(Shares::kVeteran, "practice", Shares::kModes, passVeteransPractice)
        .lockedBy("StagePractice_System")
        .on(10902, getPracticeRanks)
        .on(12001, listFastestPractice)
        .on(12002, beginPractice)
        .on(12003, finishPractice)
        .on(12004, takePracticeReward)
        .on(12005, savePracticeTeam)
        .on(12006, takePracticeMapReward);
