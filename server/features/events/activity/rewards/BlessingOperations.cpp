// Blessing words: stages drop them, and each can be sent once. A player who asks for help is lent another word to send.

#include "foundation/Lots.h"
#include "server/features/events/activity/rewards/RewardEvents.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

// States of a box under `receivedTimesReward`. A box has no entry until the number of sent words
// reaches it. Then countSentBlessing makes it ready, and openBlessingBox makes it taken.
// endBlessing pays only for boxes that are still ready.
constexpr int kBlessBoxReady = 1, kBlessBoxTaken = 2;
// askForBlessingWord hands this number to the townsman's delayed request, and the table at the end
// leads it to lendAnyBlessingWord.
constexpr int kTownsmanLendsWord = 42450;

int64_t countBlessingWords() { return std::ssize(DataReader::getConfigValue("Blessing_Drops").items()); }
// Words are numbered from 1 but the list starts at 0, so word 1 is entry 0. Callers keep the index
// between 1 and countBlessingWords().
std::string getBlessingWordId(int64_t index) {
  return DataReader::getConfigValue("Blessing_Drops")[index - 1].asText();
}
bool isBlessingWord(const RunningActivity& blessing, int64_t index, const char* flag) {
  return blessing.get({"starWishInfo", std::to_string(index), flag}).isOn();
}
void markBlessingWord(RunningActivity& blessing, int64_t index, const char* flag) {
  blessing.set({"starWishInfo", std::to_string(index), flag}, true);
}
bool isBlessingTreeFull(const RunningActivity& blessing) {
  return blessing.get("totalSendTimes").asInt() >= blessing.getSetting("BlessingWords_Max").asInt();
}

// Takes every copy that the player holds. If there are none, nothing is taken.
void discardBlessingWord(RunningActivity& blessing, int64_t index) {
  const std::string itemId = getBlessingWordId(index);
  if (const int64_t held = Inventory::count(blessing.player, itemId)) Inventory::take(blessing.player, itemId, held);
}

// Resets only the daily limits. `copyId` stays, so a word lent yesterday can still be sent today,
// and the words and the total go on through the whole event.
void beginBlessingDay(RunningActivity& blessing) {
  blessing.set("dailyCopySendTimes", 0);
  blessing.set("dailySeekHelpTimes", 0);
}

void beginBlessing(RunningActivity& blessing) {
  Value words = Value::map();
  // The keys are the numbers as text, "1", "2" and so on, since the other functions build their
  // paths with std::to_string. `isSend` appears only once a word is sent.
  for (int64_t index = 1; index <= countBlessingWords(); ++index)
    words.set(std::to_string(index), Value::map({{"index", index}, {"isGet", false}}));
  blessing.set("starWishInfo", words);
}

// Drops a word for each running event of this kind in which the player still lacks one.
Value dropBlessingWords(Record& player, std::string_view place) {
  if ((place != "NORMAL" && place != "ELITE") || Count(player, "BlessingDrop").getLeft() == 0) return {};
  Value words = Value::list();
  for (RunningActivity& blessing : Activities::findByType(player, "BLESSING")) {
    std::vector<int64_t> lacking;
    for (int64_t index = 1; index <= countBlessingWords(); ++index)
      if (!isBlessingWord(blessing, index, "isGet")) lacking.push_back(index);
    // With a full set there is nothing to pick from, so this event is passed over.
    if (lacking.empty()) continue;
    const int64_t index = Lots::pick(lacking);
    // The flag, not the inventory, tells what the player lacks. A word that was sent has left the
    // inventory but still has `isGet`, so it doesn't drop again.
    markBlessingWord(blessing, index, "isGet");
    // Payout::one gives a list, and its first entry is added so that `words` stays one flat list.
    words.add(Payout::one(getBlessingWordId(index))[0]);
  }
  // One use covers the drops of all events in this call. A call that drops nothing costs no use.
  if (!words.empty()) Count(player, "BlessingDrop").use();
  return words;
}

// A box becomes ready only when the new total equals its `Num`. With boxes at 3 and 5, the third
// send readies the first box and the fourth readies none. Later sends therefore can't turn a taken
// box back into a ready one, but the total must grow by one at a time, or a box would be skipped.
void countSentBlessing(RunningActivity& blessing) {
  const int64_t sent = blessing.add("totalSendTimes", 1);
  const Value boxes = blessing.getSetting("Collect_List");
  for (const Value& box : boxes.items())
    if (box["Num"] == sent) blessing.set({"receivedTimesReward", std::to_string(sent)}, kBlessBoxReady);
}

// A lent word is used before the player's own, so the own copy of the same word stays for another
// send. Either way the send counts towards the tree and the boxes, and pays the same reward.
Value sendBlessingWord(Call& call, RunningActivity& blessing) {
  const int64_t index = call.integer("index", 1, countBlessingWords());
  call.require(!isBlessingTreeFull(blessing), GS_NONE_LEFT);
  // Word numbers start at 1, so a `copyId` of 0, which means that no word is lent, can't match.
  const bool isLent = blessing.get("copyId") == index;
  // Once the day's lent sends are used up, a lent word falls through to the other branch, where
  // the player can still send his own copy.
  if (isLent && blessing.get("dailyCopySendTimes").asInt() < blessing.getSetting("Copy_Num").asInt()) {
    blessing.add("dailyCopySendTimes", 1);
    blessing.set("copyId", 0);
  } else {
    const bool isSent = isBlessingWord(blessing, index, "isSend");
    // The reason depends on what is in the way: the daily limit if the word is lent, else that it
    // was sent before, else that the player never got it.
    call.require(isBlessingWord(blessing, index, "isGet") && !isSent, isLent   ? GS_NONE_LEFT_TODAY
                                                                      : isSent ? GS_TAKEN_ALREADY
                                                                               : GS_TOO_LITTLE);
    // `isGet` stays on beside `isSend`, so the word neither drops again nor can be sent again from
    // the player's own set, though he can still lend it.
    markBlessingWord(blessing, index, "isSend");
    discardBlessingWord(blessing, index);
  }
  countSentBlessing(blessing);
  return RewardEvents::pay(call.player, blessing.getSetting("Send_Reward"));
}

Value openBlessingBox(Call& call, RunningActivity& blessing) {
  const int64_t step = call.integer("Num", 1, 1000);
  const Value boxes = blessing.getSetting("Collect_List");
  // `Num` is the number of sent words that the box needs and not its place in the list, so the box
  // has to be searched for.
  const auto box = std::ranges::find(boxes.items(), step, [](const Value& one) { return one["Num"].asInt(); });
  call.require(box != boxes.items().end());
  const Value status = blessing.get({"receivedTimesReward", std::to_string(step)});
  // A box without an entry isn't reached yet, and is refused with GS_NOT_DONE.
  call.require(status == kBlessBoxReady, status == kBlessBoxTaken ? GS_TAKEN_ALREADY : GS_NOT_DONE);
  blessing.set({"receivedTimesReward", std::to_string(step)}, kBlessBoxTaken);
  return RewardEvents::pay(call.player, (*box)["Collect_Reward"]);
}

Value askForBlessingWord(Call& call, RunningActivity& blessing) {
  call.require(!isBlessingTreeFull(blessing), GS_NONE_LEFT);
  // `add` gives the new count, so the comparison includes this request. With a `Help_Num` of 3,
  // the third request passes with 3 and the fourth is refused with 4.
  call.require(blessing.add("dailySeekHelpTimes", 1) <= blessing.getSetting("Help_Num").asInt(), GS_NONE_LEFT_TODAY);
  // There is room for one lent word only. Another loan would overwrite `copyId` and lose the word
  // that still waits.
  call.require(!blessing.get("copyId").isOn(), RewardEvents::kWordWaits);
  blessing.set("isSeeking", true);
  const std::string& rid = call.player.getId();
  ChatRooms::post(call.server, {ChannelId::kWorld}, {.sender = rid, .contentId = "Bless_AskHelp"});
  // The townsman's request carries the two fields that lendAnyBlessingWord and lendBlessingWord
  // read. If a player lends a word first, `isSeeking` is off by then and the townsman's word is
  // refused.
  Townsfolk::askLater(call.server, Townsfolk::drawNearLevel(call.player["level"].asInt(), 1).front(),
                      blessing.getSetting("Help_Seconds").asInt(), kTownsmanLendsWord,
                      Value::map({{"rid", rid}, {"activityId", blessing.getId()}}));
  return {};
}

// Shared by players and townsfolk. The caller of the operation is the lender, and `rid` names the
// player who asked. An `index` of 0 means a random word.
void lendBlessingWord(Call& call, const std::string& runId, int64_t index) {
  const Ref<Record> asker = call.server.findPlayer(call.text("rid"));
  call.require(!asker.empty(), GS_NO_SUCH_PLAYER);
  call.require(asker->getId() != call.player.getId());
  // The lender's run id is looked up among the asker's events, so both must have the same run.
  std::optional<RunningActivity> his = Activities::find(*asker, runId);
  call.require(his && his->get("isSeeking").isOn(), RewardEvents::kNoHelpWanted);
  // Closes the request, so that each one brings a single word.
  his->set("isSeeking", false);
  his->set("copyId", index > 0 ? index : Random::shared().random(countBlessingWords()));
  Activities::tellChanged(*asker);
}

Value lendOwnBlessingWord(Call& call, RunningActivity& blessing) {
  const int64_t index = call.integer("index", 1, countBlessingWords());
  // The lender must have got the word, but loses nothing: neither his flags nor his inventory
  // change, and he may have sent it already.
  call.require(isBlessingWord(blessing, index, "isGet"), GS_TOO_LITTLE);
  lendBlessingWord(call, blessing.getId(), index);
  return {};
}

// Townsfolk have no events of their own, so they can lend any word.
Value lendAnyBlessingWord(Call& call) {
  call.require(Townsfolk::isOne(call.player.getId()), GS_NOT_ALLOWED);
  // The 0 makes lendBlessingWord choose the word at random.
  lendBlessingWord(call, call.text("activityId"), 0);
  return {};
}

// Removes the words that were never sent, then lists the rewards of the boxes that are ready but
// unopened. Boxes that were taken or not reached add nothing.
Value endBlessing(RunningActivity& blessing) {
  for (int64_t index = 1; index <= countBlessingWords(); ++index) discardBlessingWord(blessing, index);
  Value lists = Value::list();
  const Value boxes = blessing.getSetting("Collect_List");
  for (const Value& box : boxes.items())
    if (blessing.get({"receivedTimesReward", box["Num"].asText()}) == kBlessBoxReady)
      lists.add(Payout::listOf(box["Collect_Reward"]));
  return Rewards::merge(lists);
}

void sendVeteransBlessings(Record& veteran) {
  for (RunningActivity& blessing : Activities::findByType(veteran, "BLESSING")) {
    // Words 1 to 9 are marked as got and 1 to 7 as sent, which leaves 8 and 9 to send. Each send
    // goes through countSentBlessing, so the boxes become ready as in play.
    for (int64_t index = 1; index <= 9; ++index) {
      markBlessingWord(blessing, index, "isGet");
      if (index > 7) continue;
      markBlessingWord(blessing, index, "isSend");
      countSentBlessing(blessing);
    }
    // Comes after the loop, which would otherwise set the first box back to ready when the count
    // reaches it.
    blessing.set({"receivedTimesReward", blessing.getSetting("Collect_List")[0]["Num"].asText()}, kBlessBoxTaken);
  }
}

}  // namespace

extern const Operations kBlessingOperations =
    Operations()
        .on(kTownsmanLendsWord, lendAnyBlessingWord)
        .on(Activities::kBegin, "BLESSING", beginBlessing)
        .on(Activities::kNewDay, "BLESSING", beginBlessingDay)
        .on(Activities::kEnd, "BLESSING", endBlessing)
        .on(Activities::kAct, "BLESSING:101", sendBlessingWord)
        .on(Activities::kAct, "BLESSING:102", lendOwnBlessingWord)
        .on(Activities::kAct, "BLESSING:103", openBlessingBox)
        .on(Activities::kAct, "BLESSING:104", askForBlessingWord)
        .on(Drops::kExtra, dropBlessingWords)
        .on(Shares::kVeteran, "blessing", Shares::kEvents, sendVeteransBlessings);
