/*
 * Fetches the state of the club duel and keeps it in `_duel`, together with the time at which the
 * fighting ends. Entering the feature and requesting the duel both pass their answer to
 * `takeDuel`, which is the one place that fills these two fields. Rank pages and reports go into
 * the same model, and callers are called back once it is up to date. When the player turns out to
 * have no club, everything is dropped.
 */
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"

#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/contests/clubArena/service/ClubArenaService.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

void ClubDuelSystem::userInject() { mapEventListener(EVT_CLUB_SYNCHRONIZED, &ClubDuelSystem::forgetWithoutClub); }

const Value& ClubDuelSystem::getBusiness() const {
  return ConfigReader::getRecordById("CrossBusiness", _duel.getConfigId());
}

// While no duel is known the end time is 0, which lies in the past, so the result is true.
bool ClubDuelSystem::isDuelDecided() const { return _fightEndTime <= GameServerAgent::remoteTimestamp(); }

bool ClubDuelSystem::tryEnter(const Value&, const Callback<void(Value)>&) {
  _service->requestEnterClubDuel({}, true, onSuccess([this](const Value& data) {
                                   // The view is pushed only after the duel was stored, so it
                                   // finds the data in place. `tryEnter` itself returns true
                                   // before the answer comes.
                                   takeDuel(data, [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "ClubDuelView")); }, {});
                                 }));
  return true;
}

void ClubDuelSystem::requestClubDuelInfo(Done callback, Done onNone) {
  _service->requestClubDuelInfo({}, true,
                                onSuccess([=, this](const Value& data) { takeDuel(data, callback, onNone); }));
}

void ClubDuelSystem::knowDuel(Done callback) {
  // An unknown duel counts as decided and is therefore requested, and so is one whose fighting is
  // over.
  if (!isDuelDecided())
    callback();
  else if (_clubSystem->getHasJoinClub())
    requestClubDuelInfo(callback, {});
}

void ClubDuelSystem::takeDuel(const Value& data, const Done& callback, const Done& onNone) {
  const int64_t now = GameServerAgent::remoteTimestamp();
  // An answer with "nextDuelTime" describes no duel, so the stored one isn't touched.
  if (const Value& next = data["nextDuelTime"]) {
    ui::toast(*this, "ClubPk_SitsOut", Value::map({{"time", Countdown::describe(next.asInt() - now)}}));
    return onNone();
  }
  // Must come first, since `getBusiness` looks up its record by the config id of `_duel`.
  _duel.synchronize(data);
  const Value& matches = getBusiness()["CrossConfig"]["ClubRankPk"];
  // The last match ends with a phase of "ShowTime" seconds in which only the result is shown. With
  // an end at 10000 and a "ShowTime" of 600, the duel is decided from 9400 on.
  _fightEndTime = _duel.getEndTime() -
                  ConfigReader::getRecordById("ClubRankPk", matches[matches.size() - 1].text())["ShowTime"].asInt();
  callback();
}

void ClubDuelSystem::requestGetClubRank(std::string_view businessType, std::optional<int> rankType, Done callback) {
  Value params = Value::map({{"businessType", businessType}});
  // Without a rank type the key is left out altogether, and no default is sent.
  if (rankType) params.set("rankType", *rankType);
  _service->requestGetClubDuelRank(params, true, onSuccess([this, callback](const Value& page) {
                                     _duel.setRankPage(page);
                                     callback();
                                   }));
}

void ClubDuelSystem::requestGetClubDuelReport(std::string_view businessType, Done callback) {
  _service->requestGetClubDuelReport(Value::map({{"businessType", businessType}}), true,
                                     onSuccess([this, callback](const Value& data) {
                                       _duel.synchronizeReports(data["reports"]);
                                       callback();
                                     }));
}

void ClubDuelSystem::forgetWithoutClub() {
  // The event also comes while the player is in a club, and the duel is kept then.
  if (_clubSystem->getHasJoinClub()) return;
  _duel = {};
  // Reset along with the model, or `knowDuel` could still take the dropped duel for a running one.
  _fightEndTime = 0;
}
