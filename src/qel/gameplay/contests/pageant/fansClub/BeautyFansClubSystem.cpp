/*
 * Holds the state of the clubs, answers questions about heroes and posts from it, and sends the
 * player's changes to the server. Club state changes in syncDiff alone, which then tells the
 * screen and the red points to refresh. The queries compute their answers afresh from the clubs
 * and the hero lookup, so they need no update of their own after a sync.
 */
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.h"

#include <algorithm>
#include <optional>
#include <tuple>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClub.h"
#include "qel/gameplay/contests/pageant/service/BeautyFansClubService.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/PageantRules.h"

int64_t BeautyFansClubSystem::getFullTime() const {
  // With a last receive time of 1000 and a limit of 3600 seconds, gathering ends at 4600.
  return _clubs.getLastReceiveTime() + ConfigReader::getConfigValue("FanClub_MostSeconds").asInt();
}

std::vector<std::string> BeautyFansClubSystem::getAllSpecialMembers() const {
  std::vector<std::string> ids;
  for (const Ref<BeautyFansClub>& club : _clubs.getBeautyFansClubList())
    ids.insert(ids.end(), {club->getPresidentId(), club->getVicePresidentId()});
  return ids;
}

std::vector<std::string> BeautyFansClubSystem::getCurClubNormalMembersByClubId(std::string_view clubId) const {
  std::vector<std::string> ids;
  if (const BeautyFansClub* club = _clubs.getFansClubById(clubId))
    for (const FansClubSlot& slot : club->getMembers())
      if (!slot.getHeroId().empty()) ids.push_back(slot.getHeroId());
  return ids;
}

std::optional<std::string> BeautyFansClubSystem::getPutClubByHeroId(std::string_view heroId) const {
  for (const Ref<BeautyFansClub>& club : _clubs.getBeautyFansClubList())
    if (std::ranges::count(club->getMembers(), heroId, &FansClubSlot::getHeroId) > 0) return club->getFlowerId();
  return {};
}

int64_t BeautyFansClubSystem::getHeroAssistanceByHeroData(const Hero* hero) {
  if (!hero) return 0;
  const int64_t rarity = ConfigReader::getRecordById("HeroBase", hero->getId())["Rarity"].asInt();
  // The record is chosen by the rarity from the config and the hero's current star, so a hero's
  // worth to a club can change with his stars.
  return ConfigReader::getRecordById("FlowerFan", PageantRules::getFanId(rarity, hero->getStar()))["ProduceEXP"]
      .asInt();
}

int64_t BeautyFansClubSystem::getAssistance(std::string_view heroId) const {
  return getHeroAssistanceByHeroData(_heroLookups->getHeroById(heroId));
}

std::vector<std::string> BeautyFansClubSystem::listCandidates(std::string_view clubId) const {
  const std::vector<std::string> officers = getAllSpecialMembers(), members = getCurClubNormalMembersByClubId(clubId);
  std::vector<std::string> ids = _heroLookups->getOwnHeroIds();
  // Heroes for the posts of all clubs, members of this club and those marked as "Queen" drop out.
  // Members of other clubs stay, as they can be moved here.
  std::erase_if(ids, [&](const std::string& id) {
    return std::ranges::count(officers, id) + std::ranges::count(members, id) > 0 ||
           ConfigReader::getRecordById("HeroBase", id)["Queen"].asInt() == 1;
  });
  // The sort ascends, so negated values put the larger ones first. A free hero who earns 20 gives
  // (-1, -20) and stands before a placed one who earns 50, with (0, -50). The id settles ties,
  // which keeps the order the same between calls.
  std::ranges::sort(
      ids, {}, [this](const std::string& id) { return std::tuple(-getHeroIsLeisure(id), -getAssistance(id), id); });
  return ids;
}

bool BeautyFansClubSystem::canActivate(const BeautyFansClub& club, Post post) const {
  // A post can be activated just once, in an open club, and only if the player has the very hero
  // it asks for.
  if (!club.isOpen() || (post == kPresident ? club.getLeaderActive() : club.getViceLeaderActive())) return false;
  return _heroLookups->hasHero(post == kPresident ? club.getPresidentId() : club.getVicePresidentId());
}

bool BeautyFansClubSystem::hasRedPoint() {
  // A last receive time of 0 means there is none yet. Without this test the full time would be the
  // bare limit, long past, and the dot would show at once.
  if (_clubs.getLastReceiveTime() > 0 && GameServerAgent::remoteTimestamp() >= getFullTime()) return true;
  return std::ranges::any_of(_clubs.getBeautyFansClubList(),
                             [this](const auto& club) { return hasPostToActivate(*club); });
}

void BeautyFansClubSystem::requestPlayerFansClubGains() {
  _service->requestPlayerFansClubGains({}, onSuccess([this](const Value& data) { syncDiff({}, data); }), true);
}

void BeautyFansClubSystem::requestActivatePresidentOrVicePresident(const std::string& clubId, Post post) {
  _service->requestActivatePresidentOrVicePresident(
      Value::map({{"flowerFanClubId", clubId}, {"type", int{post}}}),
      onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}

void BeautyFansClubSystem::requestGetAllHangUpRewards() {
  _service->requestGetAllHangUpRewards({}, onSuccess([this](const Value& data) {
                                         // Empties the waiting reward without asking the server
                                         // again. The other fields are absent here, so sync keeps
                                         // their values, and the screen is redrawn before the
                                         // rewards are shown.
                                         syncDiff({}, Value::map({{"reward", Value::list()}}));
                                         _developSystem->showRewards(data["rewards"]);
                                       }));
}

void BeautyFansClubSystem::requestAddOrRemoveMembers(const Value& params, Callback<void()> onRefused) {
  _service->requestAddOrRemoveMembers(params, whileAlive([this, onRefused](const Response& response) {
                                        // A refusal goes only to the caller, who can then release
                                        // its lock, while success is announced to all listeners.
                                        if (!response.isSuccess()) return onRefused();
                                        dispatch(Event(EVT_BEAUTY_FANS_CLUB_ADDORCUT_SUCC));
                                      }));
}

void BeautyFansClubSystem::syncDiff(std::string_view, const Value& data) {
  // The clubs are updated before the events go out, because the listeners read them while they
  // redraw.
  _clubs.sync(data);
  dispatch(Event(EVT_BEAUTY_FANS_CLUB_SYNCHRONIZED));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}
