#include "server/features/contests/ladder/LadderDraft.h"

#include <algorithm>
#include <set>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/HeroTeam.h"
#include "qel/rules/RealTimeRules.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/core/Call.h"

namespace {

enum DraftCode { kNotHisTurn = 51610, kHeroNotFree, kTeamSentAlready };

constexpr size_t kPoolSize = 20;
// How long a player may take for a pick and for the team. Both are a little longer than the time that the games show,
// so that the games' own choice comes first.
constexpr int64_t kLongestPickMs = (LadderProtocol::kPickSeconds + 2) * 1000;
constexpr int64_t kLongestTeamUpMs = (LadderProtocol::kTeamupSeconds + 3) * 1000;
constexpr int64_t kPauseMs = 3000, kComputerTeamUpMs = 5000;
constexpr int kComputerTanks = 2;

const Value& getLadderHero(const std::string& id) { return DataReader::requireRecordById("RTPKHeroBase", id); }
bool isLadderTank(const std::string& id) { return getLadderHero(id)["Type"] == "TANK"; }

Value makeLadderFighter(const std::string& id) {
  const Value& hero = getLadderHero(id);
  Value fighter = makeHeroRecord({.heroId = id, .level = hero["Level"].asInt32(), .star = hero["Star"].asInt32()});
  return fighter.set("atk", fighter["atk"].asInt() * DataReader::getConfigValue("RTPK_AttackPercent").asInt() / 100);
}

Value toIdList(const std::vector<std::string>& ids) {
  Value list = Value::list();
  for (const std::string& id : ids) list.add(id);
  return list;
}

}  // namespace

LadderDraft::LadderDraft(std::array<Seat, 2> seats, Value matrix)
    : _seats(std::move(seats)), _matrix(std::move(matrix)), _first(Random::shared().random(2) - 1) {
  for (const auto& [id, hero] : DataReader::getDataTable("RTPKHeroBase").entries()) _pool.push_back(id);
  Lots::shuffle(_pool);
  _pool.resize(std::min(_pool.size(), kPoolSize));
  _picksEach = std::min<size_t>(LadderProtocol::kMostPicks, _pool.size() / 2);
}

void LadderDraft::enter(Phase phase, int64_t nowMs) {
  _phase = phase;
  _sinceMs = nowMs;
  _thinkingMs = Random::shared().random(1000, 3000);
}

void LadderDraft::begin(Teller tell, int64_t nowMs) {
  _tell = std::move(tell);
  enter(Phase::kPicks, nowMs);
  _tell(LadderProtocol::kBanpickStart, Value::map({{"heroes", toIdList(_pool)}, {"turn", getTurn()}}));
}

Value LadderDraft::answer(const std::string& rid, int operation, const Value& params, int64_t nowMs) {
  Seat& seat = _seats[rid != _seats[0].rid];
  const auto passTimeOf = [&](Phase phase) {
    return Value::map({{"passTime", _phase == phase ? static_cast<double>(nowMs - _sinceMs) / 1000 : 0}});
  };
  switch (operation) {
    case LadderProtocol::kPick: askPick(seat, Parameters(params).text("heroId"), nowMs); return {};
    case LadderProtocol::kTeam: askTeam(seat, params); return {};
    case LadderProtocol::kPickTime: return passTimeOf(Phase::kPicks);
    case LadderProtocol::kEmbattleTime: return passTimeOf(Phase::kTeamUp);
    case LadderProtocol::kPickStatus: return describe();
    default: throw Refusal{GS_UNKNOWN_OPERATION};
  }
}

void LadderDraft::update(int64_t nowMs) {
  const int64_t passed = nowMs - _sinceMs;
  if (Seat* picker = findPicker()) {
    if (passed >= (picker->isComputer ? _thinkingMs : kLongestPickMs)) pick(*picker, chooseFor(*picker), nowMs);
  } else if (_phase == Phase::kPause && passed >= kPauseMs) {
    enter(Phase::kTeamUp, nowMs);
    _tell(LadderProtocol::kTeamupStart, Value::map());
  } else if (_phase == Phase::kTeamUp) {
    for (Seat& seat : _seats)
      if (!seat.team && passed >= (seat.isComputer ? kComputerTeamUpMs : kLongestTeamUpMs))
        setTeam(seat, lineUpFor(seat));
  }
}

Value LadderDraft::describe() {
  if (_phase == Phase::kWaiting) return {};
  Value picks = Value::map();
  for (const Seat& seat : _seats) picks.set(seat.rid, toIdList(seat.picks));
  return Value::map({{"heroes", toIdList(_pool)},
                     {"picks", picks},
                     {"turn", getTurn()},
                     {"isTeamUp", _phase == Phase::kTeamUp},
                     {"ready", listReady()}});
}

// ---- Picks

LadderDraft::Seat* LadderDraft::findPicker() {
  const size_t picked = _seats[0].picks.size() + _seats[1].picks.size();
  return _phase == Phase::kPicks ? &_seats[(_first + (picked + 1) / 2) % 2] : nullptr;
}

std::string LadderDraft::getTurn() {
  const Seat* picker = findPicker();
  return picker ? picker->rid : "";
}

std::vector<std::string> LadderDraft::listFree() const {
  std::vector<std::string> free = _pool;
  for (const Seat& seat : _seats)
    for (const std::string& taken : seat.picks) std::erase(free, taken);
  return free;
}

// Returns the hero whom the computer picks, for itself or for a player who takes too long: the strongest tank until the
// player has two tanks, then the strongest hero.
std::string LadderDraft::chooseFor(const Seat& seat) const {
  const bool needsTank = std::ranges::count_if(seat.picks, isLadderTank) < kComputerTanks;
  return std::ranges::max(listFree(), {}, [&](const std::string& id) {
    return std::pair(needsTank && isLadderTank(id), getLadderHero(id)["BattleValue"].asInt());
  });
}

void LadderDraft::askPick(Seat& seat, const std::string& heroId, int64_t nowMs) {
  // The game has repeated the request after a broken connection.
  if (std::ranges::count(seat.picks, heroId) > 0) return;
  Parameters::require(findPicker() == &seat, kNotHisTurn);
  Parameters::require(std::ranges::count(listFree(), heroId) > 0, kHeroNotFree);
  pick(seat, heroId, nowMs);
}

void LadderDraft::pick(Seat& seat, const std::string& heroId, int64_t nowMs) {
  seat.picks.push_back(heroId);
  const bool isLast = _seats[0].picks.size() + _seats[1].picks.size() == 2 * _picksEach;
  enter(isLast ? Phase::kPause : Phase::kPicks, nowMs);
  _tell(LadderProtocol::kPicked, Value::map({{"rid", seat.rid}, {"heroId", heroId}, {"turn", getTurn()}}));
}

// ---- Team-up

void LadderDraft::askTeam(Seat& seat, const Value& params) {
  Parameters::require(_phase == Phase::kTeamUp, GS_WRONG_TIME);
  const TeamRecord wanted = TeamRecord::fromValue(params);
  const Value wave = wanted.getWave(0);
  Parameters::require(wanted.waves.size() == 1 && wave.isMap() && !wave.empty() &&
                          std::cmp_less_equal(wave.size(), _matrix["Martrix"].asInt()),
                      GS_WRONG_TEAM);
  const Value team = TeamRecord{{checkPlaces(seat, wave, _matrix["BattleField"].asInt())},
                                checkPlaces(seat, wanted.seats, _matrix["Substitution"].asInt())}
                         .toValue();
  std::set<std::string> fielded;
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    Parameters::require(fielded.insert(member.heroId).second, GS_WRONG_TEAM);
  if (team == seat.team) return;
  Parameters::require(!seat.team, kTeamSentAlready);
  setTeam(seat, team);
}

Value LadderDraft::checkPlaces(const Seat& seat, const Value& places, int64_t lastPlace) const {
  Value sound = Value::map();
  for (const auto& [place, hero] : places.entries()) {
    const int64_t number = Value(place).asInt();
    Parameters::require(number >= 1 && number <= lastPlace && std::to_string(number) == place, GS_WRONG_TEAM);
    Parameters::require(std::ranges::count(seat.picks, hero.text()) > 0, GS_WRONG_TEAM);
    sound.set(place, hero);
  }
  return sound;
}

// Returns a team of the player's picks in their order. The computer picks tanks first, so they stand in front.
Value LadderDraft::lineUpFor(const Seat& seat) const {
  Value wave = Value::map(), sub = Value::map();
  for (const std::string& heroId : seat.picks) {
    const bool isFieldFull = std::ssize(wave) == _matrix["Martrix"].asInt();
    if (isFieldFull && std::ssize(sub) == _matrix["Substitution"].asInt()) break;
    Value& places = isFieldFull ? sub : wave;
    places.set(std::to_string(places.size() + 1), heroId);
  }
  return TeamRecord{{wave}, sub}.toValue();
}

void LadderDraft::setTeam(Seat& seat, const Value& team) {
  std::vector<FighterInTeam> fighters;
  int64_t combat = 0;
  for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
    fighters.push_back({makeLadderFighter(member.heroId), member.wave > 0 ? member.position : 0});
    combat += getLadderHero(member.heroId)["BattleValue"].asInt();
  }
  seat.team = team;
  seat.battleData = assembleBattleData(seat.rid, seat.nickname, fighters, combat);
  seat.battleData.set("avatar", seat.headImg);
  _tell(LadderProtocol::kTeamReady, Value::map({{"ready", listReady()}}));
}

Value LadderDraft::listReady() const {
  Value ready = Value::list();
  for (const Seat& seat : _seats)
    if (seat.team) ready.add(seat.rid);
  return ready;
}

Value LadderDraft::getTeams() const {
  if (!_seats[0].team || !_seats[1].team) return {};
  return Value::map({{_seats[0].rid, _seats[0].battleData}, {_seats[1].rid, _seats[1].battleData}});
}

std::vector<std::string> LadderDraft::getFielded(const std::string& rid) const {
  std::vector<std::string> heroIds;
  for (const TeamRules::Member& member : TeamRules::getMembers(_seats[rid != _seats[0].rid].team))
    heroIds.push_back(member.heroId);
  return heroIds;
}
