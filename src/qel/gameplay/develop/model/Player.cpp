/*
 * Takes over only the fields present in the data, so a diff with just `level` leaves the name,
 * experience and the rest untouched.
 */
#include "qel/gameplay/develop/model/Player.h"

void Player::synchronize(const Value& data) {
  if (data.has("rid")) _rid = data["rid"].asText();
  if (data.has("nickname")) _nickname = data["nickname"].asText();
  if (data.has("headImg")) _headImg = data["headImg"].asText();
  if (data.has("level")) _level = static_cast<int>(data["level"].asInt());
  if (data.has("exp")) _exp = data["exp"].asInt();
  if (data.has("vipLevel")) _vipLevel = static_cast<int>(data["vipLevel"].asInt());
}
