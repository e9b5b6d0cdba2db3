#pragma once

#include "qel/gameplay/contests/peakBattle/model/PeakBattle.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HeroLookups;
class Node;
class PeakBattleService;
class PlayerShowPeakBattleInfo;
class TaskSystem;

enum class MatchProblem { kNone, kRestDay, kClosed, kMarksSpent, kNoHeroLeft };

// A weekly climb through tiers against matched rivals. A hero can fight only a few times a day. The server fights and
// pushes the battle; the game replays it.
class PeakBattleSystem : public Actor, public EntryKeeper {
 public:
  PeakBattle& getPeakBattleModel() { return _peakBattleModel; }

  // True if the peak battle is fought today, by the server's clock. `inBattleTime` only compares the time of day, so it
  // can be true on the day of rest, too.
  static bool inBattleDay();
  static bool inThisWeekDay() { return inBattleDay(); }
  static bool inBattleTime();
  MatchProblem checkMatch() const;
  static std::string describe(MatchProblem problem);
  bool isUsedUp(std::string_view heroId) const;
  // Returns how many more fights a day the player's privileges give in the special stages.
  int64_t getPrivilegeNum() const;

  // True if the season's popup hasn't been shown on this device yet. The setter notes that it was.
  bool getPopupNewSeasonView() const;
  void setPopupNewSeasonView() const;
  // True if the player still has to enter the running season for their server, by `requestInitServer`. The setter notes
  // on this device that it is done.
  bool getInitServerView() const;
  void setInitServerView() const;

  // Shows a row of marks, one for each fight that the player may lose in a day, centred on the node's origin. The node
  // holds the first mark, "winIcon1".
  void refreshWinIcon(Node* parent) const;

  void requestPeakBattleInfo(bool wait, Callback<void(const Value& data)> callback);
  void requestInitServer(Callback<void()> callFunc = {});
  void requestGetRank(int rankType, int64_t startNum = 1, int64_t endNum = 10, Callback<void()> callFunc = {});
  // Requests a rival, and opens the team screen with both teams.
  void requestMatching(Value::Function callFunc = {});
  void requestTeamUp(const Value& team, Callback<void(const Value& data)> callFunc = {});
  void requestAutoTeamUp();
  // Calls back whether or not the request succeeds. The battle comes as a push.
  void requestBattle(const std::string& rid, const Value& team, Callback<void()> callBack = {});
  // Replays a battle. Returns false if it has no records.
  bool enterBattle(const Value& battleData, const Value& push);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  // Nothing to do, since the server sends what has been reset as a diff.
  void doReset(std::string_view, const Value&, const Value&) override {}
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view, const Value& data) override { _peakBattleModel.syncData(data); }
  void syncDel(std::string_view, const Value& data) override { _peakBattleModel.syncDel(data); }
  void listenPush() override;

 private:
  void initData(const Value& data);
  std::string getOwnKey(std::string_view prefix) const;
  bool isNotedBeforeSeason(std::string_view prefix) const;
  void tryEnterTeamView(const Ref<PlayerShowPeakBattleInfo>& record, const Value& displayer, int64_t selfCombat,
                        const Value::Function& callback);
  void onBattlePushed(const Value& push);
  void onBattleFinished(const Value& rewardData);

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<PeakBattleService> _peakBattleService{this};
  Inject<TaskSystem> _taskSystem{this};
  PeakBattle _peakBattleModel;
};
