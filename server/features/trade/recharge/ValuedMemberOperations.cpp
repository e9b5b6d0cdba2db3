/*
 * Shows valued members a service page and hands out its two gifts. showValuedMember writes the
 * page and the gifts' statuses to `recharge.vVip`, and claimValuedGift decides from that state.
 * The pictures are named by address in the page and served one by one through serveValuedPicture.
 */
#include "database/DataReader.h"
#include "qel/rules/PaymentRules.h"
#include "server/core/Call.h"
#include "server/core/WebFiles.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Resets.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

// Returns {content, cyclePic, giftPic, servicePic, files: name to drawing}.
const Value& getValuedMemberFile() {
  return DataReader::getDataByNameIdAndKey("DataFile", "server/valuedMember", "Content");
}

// A name without a drawing yields nothing instead of an empty picture.
std::optional<std::string> serveValuedPicture(GameServer&, std::string_view name) {
  const Value& drawing = getValuedMemberFile()["files"][name];
  return drawing ? std::optional(drawing.asText()) : std::nullopt;
}

Value describeValuedService(const GameServer& server) {
  const Value& file = getValuedMemberFile();
  // The `valued/` in the address must match the key under which serveValuedPicture is registered
  // below.
  auto addressOf = [&server](const Value& name) { return server.getWebUrl() + "valued/" + name.asText(); };
  Value carousel = Value::list();
  for (const Value& name : file["cyclePic"].items()) carousel.add(addressOf(name));
  return Value::map({{"content", file["content"]},
                     {"cyclePic", carousel},
                     {"giftPic", addressOf(file["giftPic"])},
                     {"servicePic", addressOf(file["servicePic"])}});
}

// Writes the page for valued members into the player's record, if the VIP level is high enough. Runs at each login too,
// since the addresses of its pictures hold the server's port.
void showValuedMember(Record& player) {
  using enum PrivilegeRewardStatus;
  // Leaves the record untouched below the needed level, so `lockStatus` stays off and
  // claimValuedGift refuses.
  if (player["vipLevel"].asInt() < DataReader::getConfigValue("VVIP_PreCondition").asInt()) return;
  if (Townsfolk::isOne(player.getId())) return;
  player.update("recharge.vVip.lockStatus", 1);
  player.update("recharge.vVip.isPurchased", true);
  player.update("recharge.vVip.vVipInfo", describeValuedService(player.getServer()));
  // The repeating gift's status follows its count each time. The other gift's status is set just
  // once, so it stays `kHasGot` after the claim.
  player.update("recharge.vVip.cycleRewardStatus", Count(player, "ValuedMemberGift").getLeft() > 0 ? kCanGet : kHasGot);
  if (!player.get("recharge.vVip.registRewardStatus")) player.set("recharge.vVip.registRewardStatus", kCanGet);
}

Value claimValuedGift(Call& call) {
  const std::string kind = call.text("kind");
  const Value& gift = DataReader::getConfigValue("VVIP_Gifts")[kind];
  const Value state = call.player.get("recharge.vVip");
  // The kind comes from the request. One that isn't in `VVIP_Gifts` has no text and ends here,
  // before it can become part of a field's name.
  call.require(gift.isText());
  call.require(state["lockStatus"].isOn(), PaymentRules::kVipTooLow);
  call.require(!state["ban"].isOn(), GS_NOT_OPEN);
  if (kind == "cycle")
    Count(call.player, "ValuedMemberGift").use(1, GS_TAKEN_ALREADY);
  else
    call.require(state["registRewardStatus"] == PrivilegeRewardStatus::kCanGet, GS_TAKEN_ALREADY);
  // The kind makes up the field's name: `cycle` leads to `cycleRewardStatus` and `regist` to
  // `registRewardStatus`.
  call.player.set({"recharge", "vVip", kind + "RewardStatus"}, PrivilegeRewardStatus::kHasGot);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, gift)}});
}

}  // namespace

extern const Operations kValuedMemberOperations = Operations()
                                                      .lockedBy(PaymentRules::kFeature)
                                                      .on(42309, claimValuedGift)
                                                      .on(Players::kChanged, "vipLevel", showValuedMember)
                                                      .on(Resets::kAt, "MemberDailyReset", showValuedMember)
                                                      .on(WebFiles::kGet, "valued", serveValuedPicture);
