/*
 * Shows the three doors of the pageant, each with a live summary and a red point, and leads
 * through the one that is tapped. The view is first drawn from the data the systems already hold,
 * and then fresh data is requested. Events bring the later changes: one redraws everything, one
 * just the clubs, and one asks for news again. The contest's countdown also asks for news when it
 * runs out, so the door can move on to the next state.
 */
#include "qel/gameplay/contests/pageant/view/BeautyPageantEntranceMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantGuard.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/rules/PageantRules.h"

void BeautyPageantEntranceMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Flower101_Title_Main"));
  bindDoor(
      "main.contest", [this] { _system->enterContest(); }, [this] { return _system->hasContestRedPoint(); });
  bindDoor(
      "main.throne", [this] { _system->enterThrone(); }, [this] { return _system->getRecord().hasLeftReward(); });
  bindDoor(
      "main.clubs", [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "beautyFansClubInfoShowView")); },
      [this] { return _fansClubSystem->hasRedPoint(); });
  // The listeners are in place before the requests below go out, so their answers can't be missed.
  mapEventListener(EVT_BEAUTY_PAGEANT_SYNCHRONIZED, &BeautyPageantEntranceMediator::refreshView);
  mapEventListener(EVT_BEAUTY_FANS_CLUB_SYNCHRONIZED, &BeautyPageantEntranceMediator::showFansClubs);
  mapEventListener(EVT_BEAUTY_PAGEANT_NEWS, &BeautyPageantEntranceMediator::requestNews);
  refreshView();
  requestNews();
  _system->requestEnterThrone({});
  _fansClubSystem->requestPlayerFansClubGains();
}

void BeautyPageantEntranceMediator::bindDoor(const char* path, Callback<void()> enter, Callback<bool()> hasRedPoint) {
  ui::onTap(
      *this, child(path),
      [this, enter] {
        // Enters before closing, because the clubs' door dispatches its event through this
        // mediator. `enter` is captured by value, as the tap comes long after bindDoor() has
        // returned.
        enter();
        close();
      },
      "Se_Click_Open_1");
  RedPoint::addTo(child(path), whileAlive(hasRedPoint));
}

void BeautyPageantEntranceMediator::requestNews() { _system->refreshFor(getView()); }

void BeautyPageantEntranceMediator::refreshView() {
  showContest();
  showThrone();
  showFansClubs();
}

void BeautyPageantEntranceMediator::showContest() {
  // There may be no season yet. The door then stays as it is until a later refresh.
  const Ref<BeautyPageantSeason> season = _system->calcSeasonData().season;
  if (!season) return;
  const BeautyPageantRound& round = season->getCurrentRound();
  for (const int side : PageantRules::kSides)
    ui::putInto(child(StringFormat("main.contest.art.side_{}", side)),
                RoleFactory::createSingleRolePic(PageantLook::getModelId(round.getPlayerBySideId(side).getHeroId()),
                                                 RolePicType::kPortrait),
                0.36f);
  // Counts down to the end of the present state in the words of `textId`. At zero it asks for news
  // rather than guessing the next state here.
  const auto count = [this](const char* textId, int64_t endsAt) {
    Countdown::start(
        child<Text>("main.contest.txt_state"),
        {.endsAt = endsAt, .format = Strings::get(textId), .onEnd = bind(&BeautyPageantEntranceMediator::requestNews)});
  };
  // Each state counts to the time that ends it: a vote with sleep at 5000 counts to 5000.
  // getCurrentRound() passes over finished rounds as long as a later one remains, so kOver here
  // concerns the last round and counts to the season's end. The default covers the time before the
  // vote.
  switch (season->getContestRoundPKState(round.getId())) {
    case BeautyPageantPKState::kVote: return count("Flower101_Door_Vote", round.getSleepTime());
    case BeautyPageantPKState::kSleep: return count("Flower101_Door_Sleep", round.getTimes().over);
    case BeautyPageantPKState::kOver: return count("Flower101_Door_Show", season->getEndTime());
    default: return count("Flower101_Door_Foreshow", round.getTimes().vote);
  }
}

void BeautyPageantEntranceMediator::showThrone() {
  // Ranks count from 1. While the first place is vacant, the door's figure and text aren't
  // touched.
  const BeautyPageantGuard& first = _system->getRecord().getGuardByRank(1);
  if (!first.isOccupied()) return;
  ui::putInto(child("main.throne.art.figure"), RoleFactory::createRoleBehavioralAnim(first.getModelId()), 0.9f);
  setText("main.throne.txt_state", Strings::get("Goddess_First", {{"name", first.getNickname()}}));
}

void BeautyPageantEntranceMediator::showFansClubs() {
  // The row is filled even when nothing is ready, so that rewards already collected don't stay on
  // show. The same size picks the text below.
  const Value& ready = _fansClubSystem->getClubs().getHungUpReward();
  fillRewardRow(*this, child("main.clubs.art.rewards"), ready);
  setText("main.clubs.txt_state", Strings::get(ready.size() > 0 ? "FanClub_Waits" : "FanClub_Works"));
}
