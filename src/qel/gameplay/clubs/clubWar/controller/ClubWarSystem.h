#pragma once

#include "qel/gameplay/clubs/clubWar/model/ClubWarModel.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ClubSystem;
class ClubWarService;
class DevelopSystem;
struct Response;

// The club's war for the town's forts. Each answer and push brings the model up to date and tells EVT_CLUBWAR_CHANGED;
// callbacks run after that, on success only.
class ClubWarSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  using Answered = Callback<void(const Value& data)>;

  ClubWarModel& getClubWar() { return _war; }
  // One decimal, none when it is 0: "37.5%", "100%".
  static std::string getValue(double value, std::string_view unit);
  int64_t getActionPoints() const;
  bool mayMark() const;

  // The code with which the server would refuse it; 0 when nothing is in the way.
  int checkFight(std::string_view fortId) const;
  int checkStation(std::string_view fortId) const;

  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;
  // His action points are full.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void listenPush() override;

  // From the one to the other he hears what happens on the map. Without a war he is told when the next begins, and
  // `onNone` runs.
  void requestEnterCampaign(Done callback, Done onNone = {});
  void requestLeaveClubWar();
  void requestGetClubBattleInfo(Done onNone);
  void requestHp();

  void requestTeamUp(const Value& team, Done callback);
  void requestAutoTeamUp(Done callback);
  // {`fortId`, `defenders`, `fights`}
  void requestViewFortInfo(const std::string& fortId, Answered callback, bool blockUI = true);
  // Opens the result's popup.
  void requestBattle(const std::string& fortId, const std::string& rid, const std::string& targetName);
  // Also to the own base.
  void requestStationed(const std::string& fortId);
  void requestExchangeMoveTimes(int64_t times);
  void requestResurrect();
  // The marked one again takes the mark away.
  void requestFortMark(const std::string& fortId);
  void requestGetRank(const std::string& businessType, int rankType, int64_t first, int64_t last, Done callback);
  // Leads back to that fort.
  void replayFight(const std::string& reportId, const std::string& fortId);

 protected:
  void userInject() override;

 private:
  int checkAction(const char* costColumn) const;
  void take(const Value& data);
  Callback<void(const Response&)> takeThen(Answered callback = {});
  Callback<void(const Response&)> takeWarThen(Done callback, Done onNone);
  Callback<void(const Response&)> takeTeamThen(const char* toastKey, Done callback);
  void tellFort(const Value& fortId, bool isFight);
  void forgetWithoutClub();

  Inject<ClubWarService> _service{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  ClubWarModel _war;
};
