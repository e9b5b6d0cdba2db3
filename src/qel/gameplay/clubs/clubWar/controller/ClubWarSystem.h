#pragma once

#include "qel/gameplay/clubs/clubWar/model/ClubWarModel.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ClubSystem;
class ClubWarService;
class DevelopSystem;
struct Response;

// The club's war for the forts of the town. Answers and pushes about the war update its data, and `EVT_CLUBWAR_CHANGED`
// is dispatched. Callbacks run after that, on success only.
class ClubWarSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  using Answered = Callback<void(const Value& data)>;

  ClubWarModel& getClubWar() { return _war; }
  // Returns the value with one decimal, or none if that is 0: "37.5%", "100%".
  static std::string getValue(double value, std::string_view unit);
  int64_t getActionPoints() const;
  bool mayMark() const;

  // Return the code with which the server would refuse a fight at the fort or a seat in it, or 0 if it wouldn't.
  int checkFight(std::string_view fortId) const;
  int checkStation(std::string_view fortId) const;

  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;
  // True if the player is in a club and has full action points.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void listenPush() override;

  // Between entering and leaving the war, the server sends what happens on the map. If there is no war, the player is
  // told when the next one begins. `onNone` is called then, and also if the request fails.
  void requestEnterCampaign(Done callback, Done onNone = {});
  void requestLeaveClubWar();
  void requestGetClubBattleInfo(Done onNone);
  void requestHp();

  void requestTeamUp(const Value& team, Done callback);
  void requestAutoTeamUp(Done callback);
  // Calls back with {`fortId`, `defenders`, `fights`}.
  void requestViewFortInfo(const std::string& fortId, Answered callback, bool blockUI = true);
  // Attacks a defender of the fort, and opens the popup with the result.
  void requestBattle(const std::string& fortId, const std::string& rid, const std::string& targetName);
  // Moves the player into the fort, or back into their club's base.
  void requestStationed(const std::string& fortId);
  void requestExchangeMoveTimes(int64_t times);
  void requestResurrect();
  // Marks the fort as the club's next aim. If it is marked already, removes the mark.
  void requestFortMark(const std::string& fortId);
  void requestGetRank(const std::string& businessType, int rankType, int64_t first, int64_t last, Done callback);
  // Shows the fight again, and then leads back to the fort.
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
