#pragma once

#include "qel/gameplay/contests/tournament/ZyvFightEvents.h"
#include "qel/gameplay/contests/tournament/model/ZyvFightClock.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HeroLookups;
class ReplayRegistry;
class SystemKeeper;
class ZyvFightService;

namespace kViewType {
enum : int { kMain = 1, kMyMatch, kReport };
}
namespace ZyvBattleEnterType {
enum : int { kNormal, kBattleGuess };
}
namespace kZyvFightBattleFrom {
enum : int { MainMatch = 1, Report };
}

// The tournament. A heat begins every quarter of an hour: ten rounds of one against one, then three finals of the best
// eight, all fought by the server. The player applies for a heat, chooses heroes, bets and watches. Callbacks run only
// if the request succeeds, unless a comment says otherwise.
class ZyvFightSystem : public Actor, public EntryKeeper {
 public:
  using PlayerCallback = Callback<void(const ZyvFightPlayer&)>;

  const ZyvFight& getZyvFight() const { return _zyvFight; }
  // Returns the heat whose reports are shown: that of `getZyvFight` if it has begun, otherwise the last one that the
  // player was in. `requestTourVsShow` fetches it.
  const ZyvFight& getZyvFightReport() const { return _zyvFightReport; }

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Calls back after a failure too, unless the tournament is locked.
  void requestData(bool showWaiting, Callback<void()> callback = {});
  void requestRefreshCurrVsInfo(Callback<void()> callback = {});
  void requestRefreshTourInfo();
  void requestInSystemPulse(std::string_view funcName);
  // The next two call back whether or not the request succeeds.
  void requestFindCurRoundVsInfo(Callback<void()> callback, bool showWaiting = false);
  void requestTourVsShow(Callback<void()> callback, bool showWaiting = false);
  // Requests an entrant of `getZyvFightReport`. `requestTodayPlayerInfo` requests one of `getZyvFight`.
  void requestPlayerInfo(const std::string& rid, PlayerCallback callback);
  void requestTodayPlayerInfo(const std::string& rid, PlayerCallback callback);

  bool hasEnoughHeroes() const;
  // Applies, or tells the player that they have too few heroes.
  void tryApply();
  void requestApply();
  // `form` holds {`firstTeam`, `finalTeam`}, with a list of hero ids for each round.
  void requestTeamUp(const Value& form, Callback<void()> callback = {}, bool notShowTips = false);
  void requestAutoTeamUp();
  // Lists of hero ids, the strongest in the tournament first.
  std::vector<std::string> getOwnHeroIds() const;
  std::vector<std::string> getHeroIdsByType(std::string_view heroType) const;
  std::vector<std::string> sortHeroList(std::vector<std::string> heroIds) const;
  bool isRoundLocked(int round) const;

  void requestRoundBoxReward(int round);
  void requestOneKeyZyvFight();
  void requestOddPlayerList(Callback<void()> callback);
  void requestBets(const std::string& rid, int bettingType, Callback<void()> callback, Callback<void()> onFailure = {});
  bool isBettingFinished() const;

  // A replay record holds {`reportId`, `index`: the round, `mainPlayerId`: the player from whose side the battle is
  // shown, `viewType`, `viewTypeIndex`: the page to which the replay leads back}. It may hold `wayBack` instead of a
  // page.
  void requestBattleRecord(const Value& record, bool showWaiting = true);
  void requestWatchTourVsShow(const Value& record, Callback<void()> callback = {}, bool showWaiting = true);
  // Returns false if the battle can't be shown.
  bool enterBattle(const Value& battleData, std::string mainPlayerId, const Value& record);
  bool isWdReportWatched(int round) const;

  ZyvFightClock getClock() const;
  int getCurRoundTimeStatus() const { return getClock().getCurRoundTimeStatus(); }
  ZyvFightClock::RemainTime getRemainTime(int timeStatus) const { return getClock().getRemainTime(timeStatus); }
  std::optional<int64_t> getStartRemainTime() const { return getClock().getStartRemainTime(); }
  std::string getShowInfoTime() const;
  static std::string getFinalRoundText(int round);
  // Returns "Round 3", or the name of a final round.
  static std::string getRoundText(int round);

  std::string getOwnRid() const;
  // Returns the player as an entrant.
  ZyvFightPlayer describeSelf() const;

  void synchronize(const Value& data);
  void syncNewEffectState(const Value& data) { _zyvFight.syncNewEffectState(data); }
  void syncRedPointData(const Value& data) { _zyvFight.syncRedPointData(data); }
  void updateMyTeamResult(const Value& result) { _zyvFight.updateMyTeamResult(result); }
  void clearOldData() { _zyvFight.clearOldData(); }

  bool hasRedPoint() override { return isOpen() && _zyvFight.getCanJoin() == 1; }
  bool hasNewOpenEffect() const { return isOpen() && _zyvFight.getNewEffectState() == 1; }
  bool isActive() const { return isOpen() && _zyvFight.getIsFighting() == 1; }
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;

 protected:
  void userInject() override;

 private:
  bool isOpen() const;
  void replay(const Value& answer, const Value& record);
  void takeTeam(const Value& answer);

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<ReplayRegistry> _replayRegistry{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<ZyvFightService> _zyvFightService{this};
  ZyvFight _zyvFight, _zyvFightReport;
  int64_t _toldAt = 0;
};
