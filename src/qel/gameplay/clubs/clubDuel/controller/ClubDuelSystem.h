#pragma once

#include <optional>

#include "qel/gameplay/clubs/clubDuel/model/ClubDuelModel.h"
#include "vosk/Actor.h"

class ClubArenaService;
class ClubSystem;
class DevelopSystem;

// The weekly duel with another club. The members score by playing the rest of the game, so this feature only shows how
// the duel stands. Callbacks run on success only.
class ClubDuelSystem : public Actor {
 public:
  using Done = Callback<void()>;

  ClubDuelModel& getClubDuel() { return _duel; }
  // Returns the ids of both clubs, the player's own first. If the rival was dissolved, returns only the player's club.
  std::vector<std::string> getPkClubList() const { return _duel.getMainData().getClubIds(); }
  // Returns the record of "CrossBusiness" that describes the duel.
  const Value& getBusiness() const;
  // Returns when the last match ends, in seconds of the server's clock.
  int64_t getFightEndTime() const { return _fightEndTime; }
  // True when the last match is over, so that the screen tells who has won. Also true while no duel is known.
  bool isDuelDecided() const;

  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;

  // Requests the duel. If the player's club takes no part in it, tells the player when the next one begins, and calls
  // `onNone`.
  void requestClubDuelInfo(Done callback, Done onNone);
  // Calls back at once if a running duel is known. Otherwise requests it first. Never calls back if the player has no
  // club, or the club no duel.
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
