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

// A weekly climb through tiers against matched rivals, on which heroes wear out. The server fights and pushes the
// battle; the game replays it.
class PeakBattleSystem : public Actor, public EntryKeeper {
 public:
  PeakBattle& getPeakBattleModel() { return _peakBattleModel; }

  // By the server's clock.
  static bool inBattleDay();
  static bool inThisWeekDay() { return inBattleDay(); }
  static bool inBattleTime();
  MatchProblem checkMatch() const;
  static std::string describe(MatchProblem problem);
  bool isUsedUp(std::string_view heroId) const;
  // The resource-stage fights a day that his privileges add.
  int64_t getPrivilegeNum() const;

  // Whether these two are due this season, and the note that they were shown.
  bool getPopupNewSeasonView() const;
  void setPopupNewSeasonView() const;
  bool getInitServerView() const;
  void setInitServerView() const;

  // The lose marks, in a row around the node's origin; it holds the first, "winIcon1".
  void refreshWinIcon(Node* parent) const;

  void requestPeakBattleInfo(bool wait, Callback<void(const Value& data)> callback);
  void requestInitServer(Callback<void()> callFunc = {});
  void requestGetRank(int rankType, int64_t startNum = 1, int64_t endNum = 10, Callback<void()> callFunc = {});
  // Leads to the team screen.
  void requestMatching(Value::Function callFunc = {});
  void requestTeamUp(const Value& team, Callback<void(const Value& data)> callFunc = {});
  void requestAutoTeamUp();
  // Calls back whatever the answer; the battle comes as a push.
  void requestBattle(const std::string& rid, const Value& team, Callback<void()> callBack = {});
  // False when the battle has no records.
  bool enterBattle(const Value& battleData, const Value& push);

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  // The server's diff tells what starts over.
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
