#pragma once

#include "qel/gameplay/contests/clubArena/model/ClubArenaChallengePlayer.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaRankList.h"

// One arena of the season: how the player stands there, the player's rivals, and the arena's ranks.
class ClubArenaThemeEntry : public Object {
 public:
  using RankList = ClubArenaRankList<ClubArenaChallengePlayer>;
  explicit ClubArenaThemeEntry(std::string id) : _id(std::move(id)) {}

  // `record` holds any of {`selfRank`, `rivals`, `lb`, `pr`}.
  void sync(const Value& record);
  void clearCache() { _ranks.clear(); }

  const std::string& getId() const { return _id; }
  // Returns the theme's record of "ClubArenaTheme".
  const Value& getConfig() const;
  std::string getName() const;

  // The player's own row.
  const ClubArenaChallengePlayer& getSelf() const { return _self; }
  int64_t getRank() const { return _self.getRank(); }
  int64_t getCombat() const { return _self.getCombat(); }
  ClubArenaChallengePlayerList& getPlayerListOj() { return _rivals; }
  const RankList& getRankOj() const { return _ranks; }

 private:
  std::string _id;
  ClubArenaChallengePlayer _self;
  ClubArenaChallengePlayerList _rivals;
  RankList _ranks;
};

// The themes of the season, in the order of their tabs.
class ClubArenaTheme {
 public:
  // Replaces the themes. A theme that was there already keeps what its new record lacks.
  void syncByList(const Value& themes);
  const std::vector<Ref<ClubArenaThemeEntry>>& getThemeList() const { return _themes; }
  // Returns null if the season lacks the theme.
  ClubArenaThemeEntry* getThemeById(std::string_view id) const;

 private:
  std::vector<Ref<ClubArenaThemeEntry>> _themes;
};
