#pragma once

#include <optional>

#include "qel/gameplay/clubs/clubDuel/model/ClubDuelModel.h"
#include "vosk/Actor.h"

class ClubArenaService;
class ClubSystem;
class DevelopSystem;

// The weekly duel with another club. Members score by playing the rest of the game, so there is only looking to do
// here. Callbacks run on success only.
class ClubDuelSystem : public Actor {
 public:
  using Done = Callback<void()>;

  ClubDuelModel& getClubDuel() { return _duel; }
  // The own club first; alone when the rival was dissolved.
  std::vector<std::string> getPkClubList() const { return _duel.getMainData().getClubIds(); }
  // The duel's record of "CrossBusiness".
  const Value& getBusiness() const;
  // When the last match ends.
  int64_t getFightEndTime() const { return _fightEndTime; }
  // From then on the screen tells who has won.
  bool isDuelDecided() const;

  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;

  // A club that sits this duel out is told when the next begins, and `onNone` runs.
  void requestClubDuelInfo(Done callback, Done onNone);
  // The same, but asks only when no running duel is known yet.
  void knowDuel(Done callback);
  void requestGetClubRank(std::string_view businessType, std::optional<int> rankType, Done callback);
  void requestGetClubDuelReport(std::string_view businessType, Done callback);

 protected:
  void userInject() override;

 private:
  void takeDuel(const Value& data, const Done& callback, const Done& onNone);
  void forgetWithoutClub();

  Inject<ClubArenaService> _service{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  ClubDuelModel _duel;
  int64_t _fightEndTime = 0;
};
