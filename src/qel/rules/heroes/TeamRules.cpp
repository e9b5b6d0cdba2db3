/*
 * Answers from the data tables what a team may hold, who is in it and which buff its sects earn.
 * lineUp filters the heroes by the limits, fills wave after wave through placeWave and seats those
 * who are left. For the buff, getSectTypes turns team data into a list of sects ordered by
 * position, and parseTeamActive counts them with countSects before it compares the entries of
 * "School_BuffTip".
 */
#include "qel/rules/heroes/TeamRules.h"

#include <algorithm>
#include <span>

#include "database/DataReader.h"
#include "qel/rules/heroes/TeamRecord.h"

namespace {

constexpr int kLastFrontPosition = 3;

const Value& heroField(std::string_view heroId, const char* column) {
  return DataReader::getDataByNameIdAndKey("HeroBase", heroId, column);
}

// Tanks are placed from the middle of the front row on, the other heroes from the middle of the second row.
Value placeWave(std::vector<std::string> heroIds, int battleField) {
  const auto isTank = [](const std::string& id) { return heroField(id, "Type") == "TANK"; };
  // Tanks must choose first, or other heroes could take the front row before them. The partition
  // is stable, so both groups stay in the order in which they were given.
  std::ranges::stable_partition(heroIds, isTank);
  Value places = Value::map();
  for (const std::string& id : heroIds) {
    // Each hero takes the first position of their list that exists on the field and is still free.
    // With a battleField of 5, two tanks and two others get 2, 1, 5 and 4.
    constexpr int kForTanks[] = {2, 1, 3, 5, 4, 6, 8, 7, 9}, kForOthers[] = {5, 4, 6, 2, 1, 3, 8, 7, 9};
    for (int position : isTank(id) ? kForTanks : kForOthers) {
      if (position > battleField || places.has(std::to_string(position))) continue;
      places.set(std::to_string(position), id);
      break;
    }
  }
  return places;
}

struct SectCount {
  std::string sectType;
  int count = 0;
};

// Returns the sects in the order of their first positions.
std::vector<SectCount> countSects(const std::vector<std::string>& sectTypes) {
  const auto examined = static_cast<size_t>(DataReader::getConfigValue("Embattle_Max_Num").asInt(20));
  std::vector<SectCount> sects;
  // Empty entries use up part of the examined number too. The smaller of the two sizes keeps the
  // span inside the list.
  for (const std::string& sectType : std::span(sectTypes).first(std::min(examined, sectTypes.size()))) {
    if (sectType.empty()) continue;
    const auto known = std::ranges::find(sects, sectType, &SectCount::sectType);
    // A new sect starts with a count of 0, so the first hero and later ones go through the same
    // increment.
    ++(known == sects.end() ? sects.emplace_back(SectCount{sectType}) : *known).count;
  }
  return sects;
}

}  // namespace

std::string_view TeamRules::BattlePosEffects(int position) {
  if (position < 1 || position > kLastPosition) return {};
  return position <= kLastFrontPosition ? "FRONT" : "BACK";
}

std::vector<TeamRules::Member> TeamRules::getMembers(const Value& team) {
  std::vector<Member> members;
  const TeamRecord record = TeamRecord::fromValue(team);
  int wave = 0;
  for (const Value& places : record.waves) {
    ++wave;
    for (const auto& [position, id] : places.entries())
      if (id.isOn()) members.push_back({id.asText(), Value(position).asInt32(), wave});
  }
  // Substitutes keep the default wave 0, and their positions follow the battlefield's: seat 1
  // becomes position 10.
  for (const auto& [seat, id] : record.seats.entries())
    if (id.isOn()) members.push_back({id.asText(), getSeatPosition(Value(seat).asInt32())});
  return members;
}

bool TeamRules::Limits::admits(std::string_view heroId) const {
  return school.empty() || heroField(heroId, "School").text() == school;
}

std::optional<TeamRules::Limits> TeamRules::getLimits(std::string_view teamType) {
  const Value& type = DataReader::getRecordById("TeamType", teamType);
  if (!type) return {};
  const Value& matrix = DataReader::requireRecordById("BattleMatrix", type["Matrix"]);
  return Limits{type["Matrix"].asText(),          matrix["BattleField"].asInt32(), matrix["Martrix"].asInt32(),
                matrix["Substitution"].asInt32(), type["Waves"].asInt32(1),        type["School"].asText()};
}

Value TeamRules::lineUp(const std::vector<std::string>& strongestFirst, const Limits& limits) {
  std::vector<std::string> waiting = strongestFirst;
  // Heroes who aren't admitted must go before the waves are cut, or they would use up places.
  std::erase_if(waiting, [&](const std::string& id) { return !limits.admits(id); });
  TeamRecord team;
  // With 14 admitted heroes, a maxHeroNumber of 5 and 2 waves, each wave gets 5 and the last 4
  // wait for a seat.
  while (!waiting.empty() && std::cmp_less(team.waves.size(), limits.waves)) {
    const auto end = waiting.begin() + std::min<ptrdiff_t>(limits.maxHeroNumber, std::ssize(waiting));
    team.waves.push_back(placeWave({waiting.begin(), end}, limits.battleField));
    waiting.erase(waiting.begin(), end);
  }
  // Whoever is left when maxStoolNum seats are filled isn't in the team.
  for (const std::string& id : waiting)
    if (std::cmp_less(team.seats.size(), limits.maxStoolNum)) team.seats.set(std::to_string(team.seats.size() + 1), id);
  return team.toValue();
}

const Value& TeamRules::SchoolBuff::getConfig() const {
  // `index` counts from 1, so it must be set before this is called.
  return DataReader::getConfigValue("School_BuffTip")[index - 1];
}

std::optional<TeamRules::SchoolBuff> TeamRules::parseTeamActive(const std::vector<std::string>& sectTypes) {
  const std::vector<SectCount> sects = countSects(sectTypes);
  const Value& neutralTypes = DataReader::getConfigValue("School_Buff_Zhongli");
  int neutrals = 0;
  SectCount leading;
  // Neutral sects never lead, but their heroes count towards whichever sect does. At a tie the
  // sect met first stays in the lead, so the order of `sectTypes` matters.
  for (const SectCount& sect : sects)
    if (std::ranges::count(neutralTypes.items(), sect.sectType, &Value::text) > 0)
      neutrals += sect.count;
    else if (sect.count > leading.count)
      leading = sect;

  // A lower `order` is better, and an entry without one ranks as 999.
  const auto orderOf = [](const SchoolBuff& buff) { return buff.getConfig()["order"].asInt(999); };
  std::optional<SchoolBuff> best;
  int index = 0;
  for (const Value& entry : DataReader::getConfigValue("School_BuffTip").items()) {
    const bool isForSame = entry["type"] == "Same";
    const SchoolBuff buff{++index, isForSame ? leading.sectType : ""};
    const int64_t amount = entry["amount"].asInt();
    // Three heroes of one sect and one neutral hero earn a "Same" entry with amount 4, as 4 <= 3 +
    // 1. Neutral heroes alone earn none. For other entries the number of different sects counts,
    // neutral ones included: here 2.
    const bool isEarned =
        isForSame ? leading.count > 0 && amount <= leading.count + neutrals : amount <= std::ssize(sects);
    if (isEarned && (!best || orderOf(buff) < orderOf(*best))) best = buff;
  }
  return best;
}

std::vector<std::string> TeamRules::getSectTypes(const Value& team) {
  std::vector<Member> members = getMembers(team);
  // A record keeps positions in the order in which they were filled, but parseTeamActive needs
  // them from the lowest on. Substitutes come last, as their positions start at 10.
  std::ranges::sort(members, {}, &Member::position);
  std::vector<std::string> sectTypes;
  // Wave 0 marks the substitutes, so this check lets them pass together with the first wave.
  for (const Member& member : members)
    if (member.wave <= 1) sectTypes.push_back(heroField(member.heroId, "SectType").asText());
  return sectTypes;
}
