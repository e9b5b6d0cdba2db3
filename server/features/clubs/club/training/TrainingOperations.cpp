/*
 * Answers the requests about training spots and boosts, and reacts when a player leaves a club or
 * a veteran is set up. Spots are booked before they are shown, changed or boosted, whether they
 * are the caller's own or another member's, so that levels and full heroes are judged on current
 * experience. Boosting goes through one round object: it checks that the caller may still give,
 * collects the boosts, then pays the reward and builds the answer.
 */
#include <algorithm>
#include <set>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/training/ClubTraining.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Count.h"

namespace {

// Returns the caller's club, with the caller's training spots brought up to date.
Ref<Record> requireTrainingClub(Call& call) {
  const Ref<Record> club = Clubs::require(call.player);
  // Booking comes first, because the townsfolk's boosts go only to heroes that aren't full yet.
  ClubTraining::book(call.player, *club);
  ClubTraining::receiveFromTownsfolk(call.player, *club);
  return club;
}

Value describeOwnSpots(const Call& call) {
  return Value::map({{"trainingHeroes", ClubTraining::describeSpots(call.player)}});
}

Value getOwnSpots(Call& call) {
  requireTrainingClub(call);
  return describeOwnSpots(call);
}

Value openSpot(Call& call) {
  requireTrainingClub(call);
  const Value& spot = call.record("ClubTrainSpot", "spotId");
  call.require(!ClubTraining::isSpotOpen(call.player, spot), GS_OWNED_ALREADY);
  // A closed spot without a price can't be bought; it opens with the player's level.
  call.require(spot["Price"].isOn(), GS_CLUB_SPOT_CLOSED);
  Inventory::take(call.player, "IR_Diamond", spot["Price"].asInt());
  call.player.set({"playerClub", "practice", "opened", spot["Id"].asText()}, true);
  return describeOwnSpots(call);
}

bool trainsElsewhere(const Record& player, const std::string& heroId, const std::string& spotId) {
  const Value seats = player.get("playerClub.practice.spots");
  // The spot itself is left out, so a hero may be put again on the spot where it already trains.
  return std::ranges::any_of(
      seats.entries(), [&](const Value::Entry& seat) { return seat.key != spotId && seat.value["heroId"] == heroId; });
}

Value setTrainees(Call& call) {
  requireTrainingClub(call);
  // Entries are applied one after another, and each check sees the seats set before it. A hero
  // sent for two spots is therefore refused at the second.
  for (const auto& [spotId, hero] : call.map("params", DataReader::getCountOfRecord("ClubTrainSpot")).entries()) {
    const Value& spot = DataReader::getRecordById("ClubTrainSpot", spotId);
    const std::string heroId = hero.asText();
    // The id comes from the request, so the record must be found before its price and level are
    // read.
    call.require(spot && ClubTraining::isSpotOpen(call.player, spot), GS_CLUB_SPOT_CLOSED);
    call.require(Heroes::owns(call.player, heroId));
    call.require(!trainsElsewhere(call.player, heroId, spotId), GS_CLUB_HERO_TRAINS);
    call.require(!ClubTraining::isFull(call.player, heroId), GS_CLUB_HERO_FULL);
    ClubTraining::seat(call.player, spotId, heroId);
  }
  return describeOwnSpots(call);
}

// ---- Boosts

Value describeTrainingOf(Record& member) {
  // Expects a member whose spots have been booked. `canBoost` is false both when the day's boosts
  // are used up and when no trainee can gain more.
  return Value::map({{"rid", member.getId()},
                     {"nickname", member["nickname"]},
                     {"headImg", member["headImg"]},
                     {"headFrame", member["headFrame"]},
                     {"level", member["level"]},
                     {"receiveBoostTimes", Count(member, "ClubTrainReceive").getUsed()},
                     {"canBoost", !ClubTraining::findBoostable(member).empty()},
                     {"trainingHeroes", ClubTraining::describeSpots(member)}});
}

// Returns the other members of the club, with their training spots brought up to date.
std::vector<Ref<Record>> getFellows(Call& call, const Record& club) {
  std::vector<Ref<Record>> fellows;
  for (const std::string& rid : Clubs::getMembers(club))
    if (rid != call.player.getId()) fellows.push_back(call.server.findPlayer(rid));
  // Booking writes to the records of the other members, even if the caller only wants to look at
  // them.
  for (const Ref<Record>& fellow : fellows) ClubTraining::book(*fellow, club);
  return fellows;
}

Ref<Record> readFellow(Call& call, const Record& club) {
  const std::string rid = call.text("rid");
  // Refusing the caller's own id also keeps players from boosting themselves.
  call.require(rid != call.player.getId() && Clubs::getPosition(club, rid) != ClubPosition::kNone,
               GS_CLUB_NO_SUCH_MEMBER);
  const Ref<Record> fellow = call.server.findPlayer(rid);
  ClubTraining::book(*fellow, club);
  return fellow;
}

// Saves the members whom the player wants to boost first. Those who have left the club are dropped.
void keepMarks(Call& call, const Record& club, const Value& rids) {
  Value marks = Value::list();
  // Order is kept, and repeated ids, the caller and strangers are dropped. If B has left, the list
  // A, A, B, C becomes A, C.
  for (const Value& rid : rids.items())
    if (rid.isText() && rid != call.player.getId() && club["members"].has(rid.text()) &&
        std::ranges::count(marks.items(), rid) == 0)
      marks.add(rid);
  call.player.update("playerClub.practice.marks", marks);
}

Value setMarks(Call& call) {
  const auto most = static_cast<size_t>(DataReader::getConfigValue("ClubTrain_MaxMark").asInt());
  keepMarks(call, *Clubs::require(call.player), call.list("rids", most));
  return {};
}

Value getBoostInfo(Call& call) {
  const Ref<Record> club = requireTrainingClub(call);
  // The saved marks pass through the same filter again, so members who have left since then
  // disappear here.
  keepMarks(call, *club, call.player.get("playerClub.practice.marks"));
  Value members = Value::list();
  for (const Ref<Record>& fellow : getFellows(call, *club)) members.add(describeTrainingOf(*fellow));
  return Value::map({{"playerList", members}, {"selfReceiveBoostRecord", ClubTraining::describeGivers(call.player)}});
}

Value getFellowSpots(Call& call) {
  return Value::map({{"player", describeTrainingOf(*readFellow(call, *Clubs::require(call.player)))}});
}

// All boosts that one request gives, and its answer.
class BoostRound {
 public:
  explicit BoostRound(Call& call) : _call(call), _club(Clubs::require(call.player)) {
    // Refuses the request before any boost if the caller has none left to give today.
    call.require(hasGivesLeft(), GS_NONE_LEFT_TODAY);
  }

  const Record& getClub() const { return *_club; }
  bool hasGivesLeft() const { return Count(_call.player, "ClubTrainGive").getLeft() > 0; }

  void boost(const Ref<Record>& fellow, const std::string& spotId) {
    Count(_call.player, "ClubTrainGive").use();
    // Each boost overwrites the target's hero and name, so after several the answer names the last
    // one.
    _answer.set("targetHero", ClubTraining::receiveBoost(*fellow, *_club, spotId, _call.player.getId()));
    _answer.set("targetNickName", (*fellow)["nickname"]);
    // Each member is listed once, while `_count` counts boosts. Three boosts on two members give a
    // count of 3 and an `addPlayers` of 2.
    if (std::ranges::count(_boosted, fellow) == 0) _boosted.push_back(fellow);
    ++_count;
  }

  // Boosts a random hero of another member, of the marked members first. Returns false if nobody can take a boost.
  bool boostAtRandom() {
    // Everything is read anew at each call, because the boost before may have filled a hero or
    // used up a member's last one. Marks only narrow the open members, so a mark on someone who
    // has left has no effect.
    const Value marks = _call.player.get("playerClub.practice.marks");
    std::vector<Ref<Record>> open = getFellows(_call, *_club), marked;
    std::erase_if(open, [](const Ref<Record>& fellow) { return ClubTraining::findBoostable(*fellow).empty(); });
    for (const Ref<Record>& fellow : open)
      if (std::ranges::count(marks.items(), Value(fellow->getId())) > 0) marked.push_back(fellow);
    if (open.empty()) return false;
    // Unmarked members get their turn only when no marked one can take a boost.
    const Ref<Record> fellow = Lots::pick(marked.empty() ? open : marked);
    boost(fellow, Lots::pick(ClubTraining::findBoostable(*fellow)));
    return true;
  }

  Value finish() {
    // Here a round without a boost is refused, which is why `boostOnce` may ignore the result of
    // `boostAtRandom`.
    _call.require(_count > 0, GS_CLUB_NOTHING_TO_BOOST);
    // Members are described after the last boost, so the answer shows their final experience and
    // counts.
    for (const Ref<Record>& fellow : _boosted) _answer.edit("playerList").add(describeTrainingOf(*fellow));
    Deeds::note(_call.player, "boosted", _count);
    const Value rewards = Payout::times(DataReader::getConfigValue("ClubTrain_BoostReward"), _count);
    return _answer.set("addPlayers", _boosted.size()).set("rewards", Payout::give(_call.player, rewards));
  }

 private:
  Call& _call;
  Ref<Record> _club;
  std::vector<Ref<Record>> _boosted;
  int _count = 0;
  Value _answer;
};

Value boostSpot(Call& call) {
  BoostRound round(call);
  const Ref<Record> fellow = readFellow(call, round.getClub());
  const std::string spotId = call.text("configId");
  // `findBoostable` is also empty when the member has received all boosts of the day. Checking
  // that first gives this case its own error.
  call.require(Count(*fellow, "ClubTrainReceive").getLeft() > 0, GS_CLUB_BOOSTED_ENOUGH);
  call.require(std::ranges::count(ClubTraining::findBoostable(*fellow), spotId) > 0, GS_CLUB_NOTHING_TO_BOOST);
  round.boost(fellow, spotId);
  return round.finish();
}

Value boostOnce(Call& call) {
  BoostRound round(call);
  round.boostAtRandom();
  return round.finish();
}

Value boostAll(Call& call) {
  // The loop ends when the caller's gives run out or nobody can take more. With 5 gives left and
  // room for 3 boosts, it gives 3 and pays 3 rewards.
  BoostRound round(call);
  while (round.hasGivesLeft() && round.boostAtRandom()) continue;
  return round.finish();
}

// Puts the veteran's three heroes with the lowest levels on training spots.
void seatVeteransTrainees(Record& veteran) {
  if (!Clubs::of(veteran)) return;
  const Value all = veteran["develop"]["heroes"];
  std::vector<Value::Entry> heroes(all.entries().begin(), all.entries().end());
  // Heroes of equal level keep their order. Levels 8, 3, 5, 1 put the heroes of level 1, 3 and 5
  // on spots "1", "2" and "3"; with fewer than three heroes, spots stay empty.
  std::ranges::stable_sort(heroes, {}, [](const Value::Entry& hero) { return hero.value["level"].asInt(); });
  for (size_t i = 0; i < std::min<size_t>(3, heroes.size()); ++i)
    ClubTraining::seat(veteran, std::to_string(i + 1), heroes[i].key);
}

}  // namespace

// Binds request numbers to their handlers. `emptySpots` hangs on the event of leaving a club, so
// the final booking happens there and not in a request of this feature.
extern const Operations kTrainingOperations =
    Operations()
        .on(42030, getOwnSpots)
        .on(42031, openSpot)
        .on(42032, setTrainees)
        .on(42033, getBoostInfo)
        .on(42034, getFellowSpots)
        .on(42035, boostSpot)
        .on(42036, boostOnce)
        .on(42037, boostAll)
        .on(42038, setMarks)
        .on(Clubs::kLeft, ClubTraining::emptySpots)
        .on(Shares::kVeteran, "clubTraining", Shares::kModes, seatVeteransTrainees);
