/*
 * Runs clubs that earn items and experience by the hour, up to a time limit counted from the last
 * collection. No timer adds the earnings: they are reckoned from the time passed when they are
 * shown, collected or about to change rate. Opening a club, filling a post and changing a member
 * therefore put the earnings aside first and change the club afterwards. Item rates are saved in
 * the club, while experience rates are worked out from its members at the moment of reckoning.
 */
#include <algorithm>
#include <cmath>

#include "database/DataReader.h"
#include "qel/rules/PageantRules.h"
#include "qel/rules/ResultCode.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

// The player's "fansClub" is what the game shows. "fansClubEarned" holds what the clubs have earned so far, with
// fractions: {until, items, exp: by club}.
namespace {

constexpr double kClubHour = 3600;
constexpr const char* kPostFields[] = {"leaderActive", "viceLeaderActive"};
constexpr const char* kPostColumns[] = {"President", "VicePresident"};

Value readFansClubs(const Record& player) { return player.get("fansClub.fansClubInfos"); }

// Saves a club, with the member slots and the hourly output that follow from its level and posts.
void writeFansClub(Record& player, const std::string& id, Value club) {
  const Value& config = DataReader::requireRecordById("FlowerFanClub", id);
  const int64_t level = club["level"].asInt();
  for (int slot = 0; slot < PageantRules::kMemberSlots; ++slot) {
    Value& member = club.edit("members").edit(std::to_string(slot));
    member.set("heroId", member["heroId"].asText()).set("unlock", level >= config["MemberUnlock"][slot].asInt());
  }
  // The bonuses of the two posts are added, not multiplied. With both active at 0.5 and 0.2, an
  // amount of 10 at level 3 gives 10 * 3 * 1.7 = 51 an hour.
  double factor = 1;
  for (const int post : {0, 1})
    if (club[kPostFields[post]].isOn()) factor += config[std::string(kPostColumns[post]) + "Factor"].asNumber();
  Value output = Value::map();
  for (const auto& [itemId, amount] : config["OutputItem"].entries())
    output.set(itemId, amount.asNumber() * static_cast<double>(level) * factor);
  club.set("flowerProduce", output["IM_Flower"]).set("hangUpProduce", output);
  player.set({"fansClub", "fansClubInfos", id}, club);
}

double getHourlyClubExp(const Record& player, const Value& club) {
  double exp = 0;
  for (const auto& [slot, member] : club["members"].entries()) {
    const std::string heroId = member["heroId"].asText();
    // A hero the player doesn't own adds nothing. For the others the rate follows the present
    // star.
    if (!Heroes::owns(player, heroId)) continue;
    const std::string fanId = PageantRules::getFanId(DataReader::getRecordById("HeroBase", heroId)["Rarity"].asInt(),
                                                     player.get({"develop", "heroes", heroId, "star"}).asInt());
    exp += DataReader::getRecordById("FlowerFan", fanId)["ProduceEXP"].asNumber();
  }
  return exp;
}

int64_t getClubsFullTime(const Record& player) {
  return player.get("fansClub.lastReceiveTime").asInt() + DataReader::getConfigValue("FanClub_MostSeconds").asInt();
}

// Returns what the clubs have earned until now, at their present rates.
Value reckonClubEarnings(const Record& player) {
  Value earned = player["fansClubEarned"];
  const int64_t now = player.getServer().now();
  // Time counts from the last reckoning to now or to the full time, whichever comes first. With a
  // collection at 0, a limit of 36000, a reckoning at 30000 and now at 50000, 6000 seconds count.
  // The next reckoning starts past the full time, and the maximum with 0 keeps it from taking
  // earnings away.
  const int64_t seconds = std::max<int64_t>(0, std::min(now, getClubsFullTime(player)) - earned["until"].asInt());
  const double hours = static_cast<double>(seconds) / kClubHour;
  const auto add = [&](const char* kind, std::string_view id, double hourly) {
    const double sum = earned[kind][id].asNumber() + hourly * hours;
    earned.edit(kind).set(id, sum);
  };
  const Value clubs = readFansClubs(player);
  for (const auto& [id, club] : clubs.entries()) {
    add("exp", id, getHourlyClubExp(player, club));
    for (const auto& [itemId, amount] : club["hangUpProduce"].entries()) add("items", itemId, amount.asNumber());
  }
  // Once saved, this mark keeps the same hours from being counted twice.
  return earned.set("until", now);
}

// Call it before any rate changes, since the earnings so far count at the old rates.
void putClubEarningsAside(Record& player) { player.set("fansClubEarned", reckonClubEarnings(player)); }

// Amounts are cut down to whole numbers, so 2.7 is listed as 2 and 0.7 is left out. The fractions
// stay in the earnings passed in.
Value listWholeItems(const Value& earned) {
  Value rewards = Value::list();
  for (const auto& [id, amount] : earned["items"].entries())
    if (amount.asNumber() >= 1) rewards.add(Payout::one(id, static_cast<int64_t>(amount.asNumber()))[0]);
  return rewards;
}

Value describeFansClubs(Call& call) {
  Value described = call.player["fansClub"];
  described.set("remainingTime", std::max<int64_t>(0, getClubsFullTime(call.player) - call.server.now()));
  return described.set("reward", listWholeItems(reckonClubEarnings(call.player)));
}

void openFansClubs(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  for (const auto& [id, config] : DataReader::getDataTable("FlowerFanClub").entries()) {
    if (readFansClubs(player).has(id) || !Heroes::owns(player, config["Condition"]["hero"].text())) continue;
    // The unlock doesn't depend on the club, so a locked feature ends the whole loop.
    if (!Conditions::isUnlocked(player, "FansClub")) return;
    // The limit starts with the first club and must be set before the reckoning that uses it.
    // Clubs opened later share the time already running.
    if (!player.get("fansClub.lastReceiveTime")) player.set("fansClub.lastReceiveTime", player.getServer().now());
    // Moves the time mark to now while the club doesn't exist yet. In the other order the new club
    // would be credited with hours from before it opened.
    putClubEarningsAside(player);
    writeFansClub(player, std::string(id), Value::map({{"level", 1}, {"exp", 0}}));
  }
}

Value requireOpenClub(Call& call, const Value& config) {
  const Value club = readFansClubs(call.player)[config["Id"].text()];
  call.require(!club.isNothing(), GS_NOT_OPEN);
  return club;
}

Value activateClubPost(Call& call) {
  const Value& config = call.record("FlowerFanClub", "flowerFanClubId");
  const int64_t post = call.integer("type", 0, 1);
  Value club = requireOpenClub(call, config);
  call.require(Heroes::owns(call.player, config[kPostColumns[post]].text()), GS_NOT_DONE);
  call.require(!club[kPostFields[post]].isOn(), GS_TAKEN_ALREADY);
  putClubEarningsAside(call.player);
  writeFansClub(call.player, config["Id"].asText(), club.set(kPostFields[post], true));
  return Value::map({{"rewards", Payout::give(call.player, config[std::string(kPostColumns[post]) + "Reward"])}});
}

// Heroes named for a post in one club are barred from membership in every club, as are those with
// Queen set to 1.
bool canBeClubMember(const Record& player, const std::string& heroId) {
  for (const auto& [id, config] : DataReader::getDataTable("FlowerFanClub").entries())
    if (config["President"] == heroId || config["VicePresident"] == heroId) return false;
  return Heroes::owns(player, heroId) && DataReader::getRecordById("HeroBase", heroId)["Queen"].asInt() != 1;
}

// Empties the slots that hold the hero in all clubs, which keeps a hero from earning in two
// places.
void leaveFansClubs(Record& player, const std::string& heroId) {
  const Value clubs = readFansClubs(player);
  for (const auto& [id, club] : clubs.entries())
    for (const auto& [slot, member] : club["members"].entries())
      if (member["heroId"] == heroId) player.set({"fansClub", "fansClubInfos", id, "members", slot, "heroId"}, "");
}

Value changeClubMember(Call& call) {
  const Value& config = call.record("FlowerFanClub", "flowerFanClubId");
  const bool isAdded = call.integer("type", 0, 1) == 0;
  const std::string slot = std::to_string(call.integer("index", 0, PageantRules::kMemberSlots - 1));
  const std::string heroId = call.text("heroId");
  const Value member = requireOpenClub(call, config)["members"][slot];
  call.require(member["unlock"].isOn(), GS_NOT_OPEN);
  // Type 0 adds and type 1 removes. A removal has to name the hero who sits in that slot.
  call.require(isAdded ? canBeClubMember(call.player, heroId) : member["heroId"] == heroId, GS_NOT_ALLOWED);
  putClubEarningsAside(call.player);
  // Must come before the new slot is filled, or it would empty that slot too. Another hero who sat
  // in the chosen slot is simply replaced.
  leaveFansClubs(call.player, heroId);
  if (isAdded) call.player.set({"fansClub", "fansClubInfos", config["Id"].text(), "members", slot, "heroId"}, heroId);
  return {};
}

// Level records are numbered by the level they lead out of. From level 1 with 80, a gain of 150
// and needs of 100 and 200, the 230 passes the first need and leaves level 2 with 130. The highest
// level equals the number of records, and experience is dropped there.
Value raiseFansClub(Value club, int64_t gained) {
  const auto top = static_cast<int64_t>(DataReader::getCountOfRecord("FlowerFanClubExp"));
  int64_t level = club["level"].asInt(), exp = club["exp"].asInt() + gained;
  for (; level < top; ++level) {
    const int64_t needed = DataReader::getRecordById("FlowerFanClubExp", std::to_string(level))["NeedExp"].asInt();
    if (exp < needed) break;
    exp -= needed;
  }
  return club.set("level", level).set("exp", level < top ? exp : 0);
}

Value collectClubOutput(Call& call) {
  // Reckoned before the clubs are written, because a higher level changes the saved rates.
  Value earned = reckonClubEarnings(call.player);
  const Value rewards = listWholeItems(earned), clubs = readFansClubs(call.player);
  // Experience alone can't be collected; at least one whole item is needed.
  call.require(rewards.size() > 0, GS_NONE_LEFT);
  // Returns the whole part and leaves the fraction in the earnings, so 2.7 gives 2 and keeps 0.7.
  const auto takeWhole = [&](const char* kind, std::string_view id) {
    const double held = earned[kind][id].asNumber();
    earned.edit(kind).set(id, held - std::floor(held));
    return static_cast<int64_t>(held);
  };
  for (const Value& reward : rewards.items()) takeWhole("items", reward["code"].text());
  for (const auto& [id, club] : clubs.entries())
    writeFansClub(call.player, std::string(id), raiseFansClub(club, takeWhole("exp", id)));
  call.player.set("fansClubEarned", earned);
  call.player.set("fansClub.lastReceiveTime", call.server.now());
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, rewards)}});
}

void fillVeteransClubs(Record& veteran) {
  openFansClubs(veteran);
  const Value heroes = veteran.get("develop.heroes");
  std::vector<std::string> clubIds = {"Club_H003", "Club_H006"};
  // Clubs are filled from the end of the list, so the first hero who can join goes to Club_H006
  // and the second to Club_H003. A club that isn't open still uses up its hero.
  for (const auto& [heroId, hero] : heroes.entries()) {
    if (clubIds.empty() || !canBeClubMember(veteran, std::string(heroId))) continue;
    if (readFansClubs(veteran).has(clubIds.back()))
      veteran.set({"fansClub", "fansClubInfos", clubIds.back(), "members", "0", "heroId"}, heroId);
    clubIds.pop_back();
  }
  // Both times move back eight hours. With the start of the limit moved alone, the reckoning would
  // still begin at the later mark and miss these hours.
  const int64_t since = veteran.getServer().now() - 8 * 3600;
  veteran.set("fansClub.lastReceiveTime", since);
  veteran.set("fansClubEarned.until", since);
}

}  // namespace

extern const Operations kFansClubOperations = Operations()
                                                  .lockedBy("FansClub")
                                                  .on(15401, describeFansClubs)
                                                  .on(15402, activateClubPost)
                                                  .on(15403, changeClubMember)
                                                  .on(15404, collectClubOutput)
                                                  .on(Players::kOpened, "FansClub", openFansClubs)
                                                  .on(Players::kChanged, "develop", openFansClubs)
                                                  .on(Shares::kVeteran, "fansClub", Shares::kModes, fillVeteransClubs);
