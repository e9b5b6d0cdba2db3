#pragma once

#include <set>
#include <string>
#include <vector>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTaskBook.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/model/WOFTechItem.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/wof/WOFCell.h"

namespace WOFPlayerId {
inline constexpr const char* kNormal = "1";
}

// What the player brings to the map, and keeps from season to season.
class WOFPlayer : public Object {
 public:
  WOFPlayer(std::string id, Callback<Hero*(const std::string&)> findHero)
      : _id(std::move(id)), _findHero(std::move(findHero)) {}
  void sync(const Value& force);

  const std::string& getId() const { return _id; }
  WOFTeamBook& getTeamBook() { return _teamBook; }
  const WOFFighterBook& getFighterBook() const { return _fighterBook; }
  const WOFTechsMap& getTechsMap() const { return _techsMap; }

 private:
  std::string _id;
  Callback<Hero*(const std::string&)> _findHero;
  WOFFighterBook _fighterBook;
  WOFTeamBook _teamBook{_fighterBook};
  WOFTechsMap _techsMap;
};

// The report of one of the season's last fights. `own` and `rival` hold the hero who leads each side, as
// `WOFTeamIconWidget::showLead` takes them.
struct WOFReport {
  std::string id;
  int64_t time = 0;
  WOFCell pos;
  bool hasWon = false;
  int hpLost = 0;
  Value own, rival, rewards;
};

// The mode in which the player is alone on a map of their own.
class WOFPVEGame : public Object {
 public:
  WOFPVEGame(std::string mode, Ref<WOFPlayer> player) : _mode(std::move(mode)), _player(std::move(player)) {}

  // `force` is all of "playerForce", or its changes. On entering the map, `mapData` holds `controlCells` and
  // `mapUnlock`.
  void sync(const Value& force, const Value& mapData = {});
  void syncDel(const Value& force) { _taskBook.syncDel(force["schedules"]); }
  void syncReports(const Value& reports);

  WOFMap& getWOFMap() const { return *_map; }
  WOFPlayer& getWOFPlayer() const { return *_player; }
  const WOFScheduleTaskBook& getWOFTaskBook() const { return _taskBook; }
  const WOFTeamBook& getTeamBook() const { return _player->getTeamBook(); }
  // Returns the reports, the newest first.
  const std::vector<WOFReport>& getReportList() const { return _reports; }
  int getNewReportCount() const { return _newReportCount; }
  // Returns true if the player hasn't been told yet what came of the task. Later calls return false.
  bool tellOnce(const std::string& taskId) { return _toldTasks.insert(taskId).second; }

  // Returns what the player is told about the first condition that doesn't hold, or "" if all hold. The conditions are
  // those of a tech or range.
  std::string describeUnmet(const Value& conditions) const;
  // Returns what the cells yield in an hour, with the bonus of the techs: a list of {`id`, `amount`}.
  Value getYield(const std::vector<const WOFGrid*>& grids) const;

 private:
  std::string _mode;
  Ref<WOFPlayer> _player;
  Ref<WOFMap> _map = make<WOFMap>();
  WOFScheduleTaskBook _taskBook;
  std::vector<WOFReport> _reports;
  int _newReportCount = 0;
  std::set<std::string> _toldTasks;
};
