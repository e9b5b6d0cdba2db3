#include "qel/gameplay/trade/recharge/valuedMember/ValuedMember.h"

void ValuedMember::synchronize(const Value& data) {
  if (data["isPurchased"].isOn()) isPurchased = true;
  if (data["ban"]) isBanned = data["ban"].isOn();
  lockStatus = data["lockStatus"].asInt32(lockStatus);
  rewardEndTime = data["endTime"].asInt(rewardEndTime);
  if (const Value& status = data["cycleRewardStatus"]) cycleRewardStatus = PrivilegeRewardStatus(status.asInt32());
  if (const Value& status = data["registRewardStatus"]) registRewardStatus = PrivilegeRewardStatus(status.asInt32());

  const Value& info = data["vVipInfo"];
  if (info["servicePic"]) servicePicUrl = info["servicePic"].asText();
  if (info["giftPic"]) giftPicUrl = info["giftPic"].asText();
  if (info["content"]) content = info["content"].asText();
  if (info["cyclePic"]) cyclePicUrls.clear();
  for (const Value& url : info["cyclePic"].items()) cyclePicUrls.push_back(url.asText());
}
