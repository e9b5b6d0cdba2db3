#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubList.h"
#include "vosk/Actor.h"

class BeautyFansClub;
class BeautyFansClubService;
class DevelopSystem;
class Hero;
class HeroLookups;

// The fans clubs, one for each heroine, which open once the player owns her. A club gathers things by the hour, and its
// members earn it levels.
class BeautyFansClubSystem : public Actor {
 public:
  enum Post { kPresident, kVicePresident };

  const BeautyFansClubList& getClubs() const { return _clubs; }
  // Returns the second at which the clubs stop gathering.
  int64_t getFullTime() const;

  // Returns the heroes for the posts of all clubs. They are never members.
  std::vector<std::string> getAllSpecialMembers() const;
  std::vector<std::string> getCurClubNormalMembersByClubId(std::string_view clubId) const;
  // Returns the heroine in whose club the hero is a member, or std::nullopt.
  std::optional<std::string> getPutClubByHeroId(std::string_view heroId) const;
  int getHeroIsLeisure(std::string_view heroId) const { return getPutClubByHeroId(heroId) ? 0 : 1; }
  // Returns the experience that the hero earns for a club, or 0 if `hero` is null.
  static int64_t getHeroAssistanceByHeroData(const Hero* hero);
  int64_t getAssistance(std::string_view heroId) const;
  // Returns the heroes who can take a slot of the club. Those who are in no club stand before all others, and in both
  // groups those who earn most come first.
  std::vector<std::string> listCandidates(std::string_view clubId) const;

  bool canActivate(const BeautyFansClub& club, Post post) const;
  bool hasPostToActivate(const BeautyFansClub& club) const {
    return canActivate(club, kPresident) || canActivate(club, kVicePresident);
  }
  bool hasRedPoint() override;

  void requestPlayerFansClubGains();
  // This request and the next one show the player the rewards that they bring.
  void requestActivatePresidentOrVicePresident(const std::string& clubId, Post post);
  void requestGetAllHangUpRewards();
  // Dispatches EVT_BEAUTY_FANS_CLUB_ADDORCUT_SUCC on success.
  void requestAddOrRemoveMembers(const Value& params, Callback<void()> onRefused = {});

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  Inject<BeautyFansClubService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  BeautyFansClubList _clubs;
};
