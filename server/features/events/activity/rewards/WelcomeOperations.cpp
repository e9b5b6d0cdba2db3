// Events that run once for each player, from the day on which events open to them: login days, photos and the jar of
// wishes.

#include "foundation/Random.h"
#include "server/features/events/activity/rewards/RewardEvents.h"

namespace {

// ---- Login days

void countLoginDay(RunningActivity& login) {
  // Runs both when the event begins and on each new day, so the count stands at 1 from the start.
  // The cap keeps `day - 1` a valid index in listUnclaimedLoginDays: with 8 rewards, a ninth day
  // leaves the count at 8.
  const auto days = static_cast<int64_t>(login.getSetting("rewards").size());
  login.set("loginDays", std::min(login.get("loginDays").asInt() + 1, days));
}

Value claimLoginDay(Call& call, RunningActivity& login) {
  const Value rewards = login.getSetting("rewards");
  const int64_t day = call.integer("day", 1, std::ssize(rewards.items()));
  call.require(day <= login.get("loginDays").asInt(), GS_NOT_DONE);
  login.takeOnce({"received", std::to_string(day)});
  // Comes after takeOnce, because the day being claimed has to be among the received ones for the
  // last claim to finish the event. Days may be claimed in any order, so the number of entries
  // decides and not the day.
  if (login.get("received").size() == rewards.size()) RewardEvents::finish(login);
  return RewardEvents::pay(call.player, rewards[day - 1]);
}

// Collects what was reached but never claimed, for the end of the event. With 5 login days and
// days 1 and 3 received, these are the rewards of days 2, 4 and 5, merged into one list.
Value listUnclaimedLoginDays(RunningActivity& login) {
  Value lists = Value::list();
  for (int64_t day = 1; day <= login.get("loginDays").asInt(); ++day)
    if (!login.get({"received", std::to_string(day)}).isOn())
      lists.add(Payout::listOf(login.getSetting("rewards")[day - 1]));
  return Rewards::merge(lists);
}

// ---- Photos. A photo waits until the player takes it, and the next one comes on a later day.

void developPhotoOn(RunningActivity& album, int64_t day) {
  // Stored in milliseconds, since receivePhoto compares it with nowMs, while getTimeOnDay returns
  // seconds.
  album.set("receiveTime", RewardEvents::getTimeOnDay(album, day, album.getSetting("time").text()) * 1000);
}

void beginPhotos(RunningActivity& album) { developPhotoOn(album, 1); }

// Returns `Value()` after the last photo.
Value getNextPhoto(const RunningActivity& album) { return album.getSetting("photos")[album.get("received").asInt()]; }

Value receivePhoto(Call& call, RunningActivity& album) {
  const Value photo = getNextPhoto(album);
  // `received` is both the number of photos taken and the index of the next one. The request has
  // to name that next photo, so repeating a request doesn't take a different photo that follows.
  call.require(photo == call.text("photo"));
  call.require(call.server.nowMs() >= album.get("receiveTime").asInt(), GS_WRONG_TIME);
  album.add("received", 1);
  // Counts from today and not from the day the photo was due: one due on day 2 but taken on day 5
  // puts the next on day 6.
  developPhotoOn(album, album.getDay() + 1);
  if (!getNextPhoto(album)) RewardEvents::finish(album);
  return RewardEvents::pay(call.player, Payout::one(photo));
}

Value listWaitingPhoto(RunningActivity& album) {
  const Value photo = getNextPhoto(album);
  // A photo due only at or after the end of the event could never have been taken, so it isn't
  // owed.
  return photo && album.get("receiveTime").asInt() < album.get("endTime").asInt() ? Payout::one(photo) : Value();
}

// ---- The jar of wishes

void allowJarWish(RunningActivity& jar) { jar.set("isAreadyExpectDay", false); }

Value getJarReward(const RunningActivity& jar) {
  const Value tiers = jar.getSetting("ScoreReward");
  return Payout::listOf(RewardEventRules::findWishTier(tiers, jar.get("expectAmount").asInt())["Reward"]);
}

Value wishIntoJar(Call& call, RunningActivity& jar) {
  call.require(!RewardEvents::isPayingOut(jar), GS_WRONG_TIME);
  // One wish a day: the flag is set below and allowJarWish clears it on the next new day.
  call.require(!jar.get("isAreadyExpectDay").isOn(), GS_NONE_LEFT_TODAY);
  const Value range = jar.getSetting("expectRange");
  const int64_t stars = Random::shared().random(range[0].asInt(), range[1].asInt());
  jar.add("expectAmount", stars);
  jar.set("isAreadyExpectDay", true);
  return Value::map({{"amount", stars}});
}

Value openJar(Call& call, RunningActivity& jar) {
  // Wishing and opening exclude each other, as wishIntoJar requires the opposite. The amount is
  // therefore final once the jar can be opened.
  call.require(RewardEvents::isPayingOut(jar), GS_WRONG_TIME);
  call.require(jar.get("expectAmount").isOn(), GS_NOT_DONE);
  call.require(jar.get("obtainedNumDays").empty(), GS_TAKEN_ALREADY);
  // A non-empty list is the mark that the jar was opened, which listLeftInJar reads too.
  jar.set("obtainedNumDays", Value::list({jar.getDay()}));
  return RewardEvents::pay(call.player, getJarReward(jar));
}

Value listLeftInJar(RunningActivity& jar) {
  return jar.get("expectAmount").isOn() && jar.get("obtainedNumDays").empty() ? getJarReward(jar) : Value();
}

void welcomeVeteran(Record& veteran) {
  for (RunningActivity& login : Activities::findByType(veteran, "EIGHTLOGIN")) {
    // Leaves day 3 reached but unclaimed, so there is a reward to take at once.
    login.set("loginDays", 3);
    for (const char* day : {"1", "2"}) login.set({"received", day}, true);
  }
  for (RunningActivity& album : Activities::findByType(veteran, "PHOTOS")) {
    // Has to come before `received` goes up, since getNextPhoto uses that count as its index.
    Payout::give(veteran, Payout::one(getNextPhoto(album)));
    album.add("received", 1);
  }
  for (RunningActivity& jar : Activities::findByType(veteran, "NEWPLAYER")) jar.set("expectAmount", 85);
}

}  // namespace

extern const Operations kWelcomeOperations = Operations()
                                                 .on(Activities::kBegin, "EIGHTLOGIN", countLoginDay)
                                                 .on(Activities::kNewDay, "EIGHTLOGIN", countLoginDay)
                                                 .on(Activities::kAct, "EIGHTLOGIN:101", claimLoginDay)
                                                 .on(Activities::kEnd, "EIGHTLOGIN", listUnclaimedLoginDays)
                                                 .on(Activities::kBegin, "PHOTOS", beginPhotos)
                                                 .on(Activities::kAct, "PHOTOS:101", receivePhoto)
                                                 .on(Activities::kEnd, "PHOTOS", listWaitingPhoto)
                                                 .on(Activities::kNewDay, "NEWPLAYER", allowJarWish)
                                                 .on(Activities::kAct, "NEWPLAYER:101", wishIntoJar)
                                                 .on(Activities::kAct, "NEWPLAYER:102", openJar)
                                                 .on(Activities::kEnd, "NEWPLAYER", listLeftInJar)
                                                 .on(Shares::kVeteran, "welcome", Shares::kEvents, welcomeVeteran);
