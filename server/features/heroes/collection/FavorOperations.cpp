// A hero's page of the collection: foods, secrets, stories and the birthday.

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/collection/CollectRules.h"
#include "server/core/GameServer.h"
#include "server/features/heroes/collection/Collection.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"

namespace {

// The order of the ids matters to callers: the first secret sets a missing birthday in
// unlockSecrets and must be opened before takeBirthdayGifts pays.
const Value& getSecretIds(std::string_view heroId) {
  return DataReader::getDataByNameIdAndKey("CollectHero", heroId, "Secrets");
}

// Gives a reward that can be taken once. Refuses the request if the reward is still locked or has been taken.
Value takeOnce(Call& call, const RecordPath& state, const Value& reward) {
  // Tests for kUnlock first, so that a reward already taken isn't reported as locked. The state is
  // set before the reward is given, and a second request then stops at this line.
  call.require(call.player.get(state) != CollectLockType::kUnlock, GS_TAKEN_ALREADY);
  call.require(call.player.get(state) == CollectLockType::kCanUnlock, GS_NOT_OPEN);
  call.player.set(state, CollectLockType::kUnlock);
  return Value::map({{"rewards", Payout::give(call.player, reward)}});
}

// Finds the food's place in the table from favorId, then asks for its status, which depends on the
// stored favours and the hero's quality. The price is charged once these tests have passed.
Value makeFood(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), favorId = call.text("favorId");
  const std::optional<size_t> food = FavorProgress::findFood(heroId, favorId);
  // Refuses a favorId that isn't one of this hero's foods; `food` is dereferenced below and must
  // hold a value.
  call.require(food.has_value());
  const CollectLockType status =
      Collection::getFavor(call.player, heroId).getStatus(*food, Collection::getQuality(call.player, heroId));
  call.require(status != CollectLockType::kUnlock, static_cast<int>(RaiseProblem::kDoneAlready));
  call.require(status == CollectLockType::kCanUnlock, Collection::kPhaseNotOpen);
  Payout::charge(call.player, FavorProgress::getFoods()[*food]["Cost"]);
  call.player.set({"collection", "heroes", heroId, "favors", favorId}, CollectLockType::kUnlock);
  // Must follow the write above, since renewStories reads the favours back from the record.
  Collection::renewStories(call.player, heroId);
  Deeds::note(call.player, "foodMade", 1, heroId);
  return {};
}

// Marks the facts about a hero ("CollectSecret") that the player can open now. With the first of them, a hero without a
// birthday gets today's date as one.
Value unlockSecrets(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const RecordPath hero{"collection", "heroes", heroId};
  // Read once before the loop, which is enough because the loop writes secrets and the birthday
  // but no favours or quality.
  const FavorProgress favor = Collection::getFavor(call.player, heroId);
  const int quality = Collection::getQuality(call.player, heroId);
  const Value& ids = getSecretIds(heroId);
  for (const Value& id : ids.items()) {
    const RecordPath state = hero / "secrets" / id.text();
    // Skips secrets that are open or already taken, so a taken one can't return to kCanUnlock.
    if (call.player.get(state).isOn()) continue;
    if (!favor.isSecretDue(DataReader::requireRecordById("CollectSecret", id), quality)) continue;
    call.player.set(state, CollectLockType::kCanUnlock);
    // Only the first id leads on to the birthday, and one that is there already, from the table or
    // an earlier call, is kept.
    if (id != ids[0] || call.player.get(hero / "birthday")) continue;
    const DateTime today = TimeUtil::remoteDate(call.server.now());
    call.player.set(hero / "birthday", Value::map({{"month", today.month}, {"day", today.day}}));
  }
  return {};
}

Value openSecret(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value& secret = call.record("CollectSecret", "secretId");
  // The request names hero and secret separately. Without this test a secret's state could be
  // looked up and paid under a hero it doesn't belong to.
  call.require(std::ranges::count(getSecretIds(heroId).items(), secret["Id"]) > 0);
  return takeOnce(call, {"collection", "heroes", heroId, "secrets", secret["Id"].text()}, secret["Reward"]);
}

// Brings the stories of the owned heroes and the gift states up to date in one request. It pays
// nothing; it only marks what rewardStory and takeBirthdayGifts can then hand out.
Value renewHeroPages(Call& call) {
  const Value heroes = call.player.get("develop.heroes");
  for (const auto& [heroId, hero] : heroes.entries()) Collection::renewStories(call.player, heroId);
  Collection::renewBirthdays(call.player);
  return {};
}

Value rewardStory(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value& story = call.record("CollectStory", "storyId");
  // Story states are stored by story id alone, not under the hero, so this is what ties the story
  // to the hero named in the request.
  call.require(story["Hero"] == heroId);
  return takeOnce(call, {"collection", "stories", story["Id"].text()}, story["Reward"]);
}

// Returns the year of the birthday if it is today. Yesterday's counts too, since a story may run past midnight. Refuses
// the request on any other day.
int requireBirthdayYear(Call& call, const Value& birthday) {
  // Today is tried first. For a birthday on 31 December, a request at 00:30 on 1 January 2025
  // matches on the second try and returns 2024, so the gift counts for 2024 and the one for 2025
  // stays open.
  for (const int64_t time : {call.server.now(), call.server.now() - 24 * 3600})
    if (const DateTime date = TimeUtil::remoteDate(time);
        CollectRules::isBirthday(date, birthday["month"].asInt32(), birthday["day"].asInt32()))
      return date.year;
  throw Refusal{GS_WRONG_TIME};
}

// Checks the heroes one after another and pays once at the end, so a single hero who fails a test
// refuses the whole request before any reward is given.
Value takeBirthdayGifts(Call& call) {
  const Value& heroIds = call.list("heroIds", 100);
  call.require(!heroIds.empty());
  for (const Value& heroId : heroIds.items()) {
    call.require(Heroes::owns(call.player, heroId.text()), static_cast<int>(RaiseProblem::kNotOwned));
    const RecordPath place{"collection", "heroes", heroId.text()};
    // Read from the record in each round. If a hero is named twice, the second round sees the
    // giftYear set by the first and is refused.
    const Value hero = call.player.get(place);
    call.require(hero["secrets"][getSecretIds(heroId.text())[0].text()] == CollectLockType::kUnlock, GS_NOT_OPEN);
    const int year = requireBirthdayYear(call, hero["birthday"]);
    call.require(hero["giftYear"].asInt() < year, GS_TAKEN_ALREADY);
    call.player.set(place / "giftYear", year);
  }
  // Brings giftStatus in line with the years just written, which the loop doesn't do itself.
  Collection::renewBirthdays(call.player);
  // One payout covers the whole list: 3 heroes give three times Collect_Birthday.
  const Value gifts = Payout::times("Collect_Birthday", static_cast<double>(heroIds.size()));
  return Value::map({{"rewards", Payout::give(call.player, gifts)}});
}

Value renewBirthdayGifts(Call& call) {
  Collection::renewBirthdays(call.player);
  return {};
}

}  // namespace

extern const Operations kFavorOperations = Operations()
                                               .lockedBy("Collect_System")
                                               .on(10215, makeFood)
                                               .on(10216, unlockSecrets)
                                               .on(10217, openSecret)
                                               .on(10220, takeBirthdayGifts)
                                               .on(10221, renewBirthdayGifts)
                                               .on(11603, renewHeroPages)
                                               .on(11604, rewardStory);
