#include "qel/launch/login/model/ServerInfo.h"

std::string_view getServerStateImgName(ServerState state) {
  constexpr std::string_view kNames[] = {"img_login_point_green.png", "img_login_point_tellow.png",
                                         "img_login_point_red.png", "img_login_point_grey.png"};
  return kNames[static_cast<int>(state)];
}

void ServerInfo::sync(const Value& record) {
  auto take = [&](const char* field, auto& member) {
    const Value& value = record[field];
    if (value.isNothing()) return;
    using Member = std::decay_t<decltype(member)>;
    if constexpr (std::is_same_v<Member, std::string>)
      member = value.asText();
    else if constexpr (std::is_same_v<Member, bool>)
      member = value.asInt() == 1;
    else
      member = static_cast<Member>(value.asInt());
  };
  take("sec", _secId);
  take("secIndex", _secIdx);
  take("name", _name);
  take("ip", _ip);
  take("port", _port);
  take("version", _version);
  take("recommend", _recommend);
  take("registerRecommend", _registerRecommend);
  take("onlineFull", _onlineFull);
  take("open_time", _openTime);
  take("mergeSec", _mergeSec);
  if (_mergeSec == "0") _mergeSec.clear();
  take("headId", _headId);
  take("level", _level);
  take("vip", _vipLevel);
  take("logoutTs", _logoutTs);
  take("dailyLoginTimes", _dailyLoginTimes);
  take("loginDays", _loginDays);
  _state = readServerState(record).value_or(_state);
}

void ServerInfo::takeAddressOf(const ServerInfo& target) {
  _ip = target._ip;
  _port = target._port;
  _version = target._version;
  _recommend = target._recommend;
  _registerRecommend = target._registerRecommend;
  _onlineFull = target._onlineFull;
  _openTime = target._openTime;
  _state = target._state;
}
