#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"
#include "qel/rules/ServerState.h"

std::string_view getServerStateImgName(ServerState state);

enum class ServerMarkType { kNone = 0, kNew = 1, kRecommend = 2, kHot = 3 };

// A game server, and what it tells about the account's player there, if there is one.
class ServerInfo : public Object {
 public:
  // Takes over the fields that the record has. The others stay as they are.
  void sync(const Value& record);

  const std::string& getSecId() const { return _secId; }
  int getSecIdx() const { return _secIdx; }  // its place in the list, from 1
  const std::string& getName() const { return _name; }
  const std::string& getIp() const { return _ip; }
  int getPort() const { return _port; }
  const std::string& getVersion() const { return _version; }
  ServerMarkType getMarkType() const { return _markType; }
  void setMarkType(ServerMarkType type) { _markType = type; }
  ServerState getState() const { return _state; }
  bool isInMaintenance() const { return _state == ServerState::kGray; }
  bool isOnlineFull() const { return _onlineFull; }
  bool isRecommended() const { return _recommend; }
  bool isRegisterRecommended() const { return _registerRecommend; }
  int64_t getOpenTime() const { return _openTime; }
  // Returns the id of the server that this one was merged into, or "" if there is none.
  const std::string& getMergeSec() const { return _mergeSec; }

  bool hasRole() const { return _level > 0; }
  const std::string& getHeadId() const { return _headId; }
  int getLevel() const { return _level; }
  int getVipLevel() const { return _vipLevel; }
  int64_t getLogoutTs() const { return _logoutTs; }
  int getDailyLoginTimes() const { return _dailyLoginTimes; }
  int getLoginDays() const { return _loginDays; }

  // Takes over the address, the state and the opening time of the server that this one was merged into. Id, name and
  // what is known of the player stay.
  void takeAddressOf(const ServerInfo& target);

 private:
  std::string _secId, _name, _ip, _version, _mergeSec, _headId;
  int _secIdx = 0, _port = 0;
  ServerMarkType _markType = ServerMarkType::kNone;
  ServerState _state = ServerState::kGreen;
  bool _recommend = false, _registerRecommend = false, _onlineFull = false;
  int64_t _openTime = 0, _logoutTs = 0;
  int _level = 0, _vipLevel = 0, _dailyLoginTimes = 0, _loginDays = 0;
};
