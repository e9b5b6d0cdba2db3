// The friend bargain: an offer whose price falls with each player who enters the buyer's code.

#include "foundation/Lots.h"
#include "server/features/events/activity/rewards/RewardEvents.h"
#include "server/player/TypedCode.h"
#include "server/world/Townsfolk.h"

namespace {

// All letters but I and O, which look like digits.
constexpr std::string_view kBargainLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ";

std::string drawBargainCode(Random& random = Random::shared()) {
  std::string code;
  while (code.size() < RewardEventRules::kBargainCodeLength) code += Lots::pick(kBargainLetters, random);
  return code;
}

// A player keeps the same code from run to run.
void giveBargainCode(RunningActivity& bargain) {
  if (bargain.get("kept.code")) return;
  Store& store = bargain.player.getServer().getStore();
  std::string code = drawBargainCode();
  while (store.find("bargainCode", code)) code = drawBargainCode();
  store.findOrMake("bargainCode", code)->set("rid", bargain.player.getId());
  bargain.set("kept.code", code);
}

void beginBargainDay(RunningActivity& bargain) {
  bargain.set("hasInvited", false);
  bargain.set("newFriend", Value::list());
}

void addBargainFriend(RunningActivity& bargain, const Record& helper, const Value& helpersCode) {
  Value friends = bargain.get("friendInfo");
  Parameters::require(friends.size() < bargain.getSetting("bargain").size() && !bargain.get("alreadyBuy").isOn(),
                      RewardEvents::kNoFriendPlace);
  Value extraInfo = Value::map();
  for (const char* key : {"nickname", "level", "headImg", "headFrame", "vipLevel"}) extraInfo.set(key, helper[key]);
  friends.add(Value::map(
      {{"activityId", bargain.getId()}, {"rid", helper.getId()}, {"ownCDKey", helpersCode}, {"extraInfo", extraInfo}}));
  bargain.set("friendInfo", friends);
  bargain.set("boundPlayer", friends.size());
  bargain.set("newFriend", Value(bargain.get("newFriend")).add(helpersCode));
}

Value buyBargain(Call& call, RunningActivity& bargain) {
  bargain.takeOnce("alreadyBuy");
  const double factor =
      RewardEventRules::getBargainFactor(bargain.getSetting("bargain"), bargain.get("boundPlayer").asInt());
  RewardEvents::chargeDiamonds(call.player,
                               RewardEventRules::getBargainPrice(bargain.getSetting("price").asInt(), factor));
  return Value::map({{"reward", Payout::giveOrRefuse(call.player, bargain.getSetting("reward"))}});
}

Value bindToBargainCode(Call& call, RunningActivity& bargain) {
  const std::string code = readTypedCode(call.text("code"));
  call.require(call.player["level"].asInt() >= bargain.getSetting("playerlimit").asInt(), GS_NOT_OPEN);
  call.require(bargain.get("kept.code") != code, RewardEvents::kOwnCode);
  call.require(!bargain.get("boundTo"), RewardEvents::kBoundAlready);
  const Ref<Record> entry = call.server.getStore().find("bargainCode", code);
  const Ref<Record> buyer = entry ? call.server.findPlayer((*entry)["rid"].asText()) : Ref<Record>();
  call.require(!buyer.empty(), RewardEvents::kNoSuchCode);
  std::optional<RunningActivity> his = Activities::find(*buyer, bargain.getId());
  call.require(his.has_value(), RewardEvents::kFriendIsAway);
  addBargainFriend(*his, call.player, bargain.get("kept.code"));
  bargain.set("boundTo", (*buyer)["nickname"]);
  Activities::tellChanged(*buyer);
  return {};
}

void bindTownsmanToBargain(RunningActivity& bargain) {
  const Value friends = bargain.get("friendInfo");
  std::vector<std::string> rids = Townsfolk::drawNearLevel(bargain.player["level"].asInt(), friends.size() + 1);
  for (const Value& bound : friends.items()) std::erase(rids, bound["rid"].asText());
  Random random = Townsfolk::getRandom(rids.front(), "bargain");
  addBargainFriend(bargain, *bargain.player.getServer().findPlayer(rids.front()), drawBargainCode(random));
}

Value inviteToBargain(Call& call, RunningActivity& bargain) {
  call.require(!bargain.get("hasInvited").isOn(), GS_NONE_LEFT_TODAY);
  bargain.set("hasInvited", true);
  bindTownsmanToBargain(bargain);
  return {};
}

void bringVeteranAFriend(Record& veteran) {
  for (RunningActivity& bargain : Activities::findByType(veteran, "BARGAIN"))
    if (!bargain.get("boundPlayer").isOn() && !bargain.get("alreadyBuy").isOn()) bindTownsmanToBargain(bargain);
}

}  // namespace

extern const Operations kBargainOperations = Operations()
                                                 .on(Activities::kBegin, "BARGAIN", giveBargainCode)
                                                 .on(Activities::kNewDay, "BARGAIN", beginBargainDay)
                                                 .on(Activities::kAct, "BARGAIN:101", buyBargain)
                                                 .on(Activities::kAct, "BARGAIN:102", bindToBargainCode)
                                                 .on(Activities::kAct, "BARGAIN:103", inviteToBargain)
                                                 .on(Shares::kVeteran, "bargain", Shares::kEvents, bringVeteranAFriend);
