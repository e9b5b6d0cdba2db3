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

// Each owned heroine has a fans club. It gathers things by the hour, and its members earn it levels.
class BeautyFansClubSystem : public Actor {
 public:
  enum Post { kPresident, kVicePresident };

  const BeautyFansClubList& getClubs() const { return _clubs; }
  // When the output stands still.
  int64_t getFullTime() const;

  // Those who hold a post, and so are never members.
  std::vector<std::string> getAllSpecialMembers() const;
  std::vector<std::string> getCurClubNormalMembersByClubId(std::string_view clubId) const;
  // The heroine in whose club he is a member.
  std::optional<std::string> getPutClubByHeroId(std::string_view heroId) const;
  int getHeroIsLeisure(std::string_view heroId) const { return getPutClubByHeroId(heroId) ? 0 : 1; }
  // 0 without a hero.
  static int64_t getHeroAssistanceByHeroData(const Hero* hero);
  int64_t getAssistance(std::string_view heroId) const;
  // Who may take a slot of that club: the idle first, then those who assist most.
  std::vector<std::string> listCandidates(std::string_view clubId) const;

  bool canActivate(const BeautyFansClub& club, Post post) const;
  bool hasPostToActivate(const BeautyFansClub& club) const {
    return canActivate(club, kPresident) || canActivate(club, kVicePresident);
  }
  bool hasRedPoint() override;

  void requestPlayerFansClubGains();
  // These two show what they brought.
  void requestActivatePresidentOrVicePresident(const std::string& clubId, Post post);
  void requestGetAllHangUpRewards();
  // Tells by EVT_BEAUTY_FANS_CLUB_ADDORCUT_SUCC.
  void requestAddOrRemoveMembers(const Value& params, Callback<void()> onRefused = {});

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  Inject<BeautyFansClubService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  BeautyFansClubList _clubs;
};
