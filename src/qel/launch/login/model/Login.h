#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/launch/login/model/ServerInfo.h"
#include "vosk/Injectable.h"

struct ServerGroup {
  int groupId;
  std::vector<Ref<ServerInfo>> list;
};

// The account and its servers, as the account login has answered.
class Login : public Injectable {
 public:
  using Servers = std::vector<Ref<ServerInfo>>;

  void sync(const Value& data);

  const std::string& getUid() const { return _uid; }
  bool isNew() const { return _isNew; }
  const std::string& getGameServerToken() const { return _gameServerToken; }
  const Servers& getServerList() const { return _serverList; }
  // The servers recommended to new players, newest first.
  const Servers& getRecommendList() const { return _recommendList; }
  // The servers on which the account has played, last played first.
  const Servers& getRecentlyList() const { return _recentlyList; }
  const std::vector<ServerGroup>& getServerGroup() const { return _serverGroup; }
  const std::string& getLastLoginSec() const { return _lastLoginSec; }
  const Value& getAnnounce() const { return _announce; }

  // Returns null if the list has no such server.
  Ref<ServerInfo> getServerBySec(std::string_view sec) const;
  bool isHasAccountInSec(std::string_view sec) const;
  // Returns the server's name, or the id itself if it has none.
  std::string getSecNameById(std::string_view sec) const;

  void syncChannelLoginInfo(const Value& info);
  const Value& getChannelLoginInfo() const { return _channelLoginInfo; }
  void syncPlayerFissionData(const Value& data);
  const Value& getPlayerFissionData() const { return _playerFissionData; }
  void setLogoFullPath(const std::string& path) { _logoFullPath = path; }
  const std::string& getLogoFullPath() const { return _logoFullPath; }
  void setShareFullPath(const std::string& path) { _shareFullPath = path; }
  const std::string& getShareFullPath() const { return _shareFullPath; }
  bool isAdvertisePackage() const { return _advertisePackage; }

 private:
  void syncServers(const Value& list);
  void syncRoles(const Value& roles);

  std::string _uid, _gameServerToken, _lastLoginSec, _logoFullPath, _shareFullPath;
  bool _isNew = false, _advertisePackage = false;
  Servers _serverList, _recommendList, _recentlyList;
  std::vector<ServerGroup> _serverGroup;
  Value _announce, _secNamesMap, _channelLoginInfo, _playerFissionData;
};
