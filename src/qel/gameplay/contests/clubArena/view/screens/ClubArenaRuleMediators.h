#pragma once

#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class ClubArenaSystem;

// Base of the club arena's popups with rules.
class ClubArenaRulePopup : public SpStageRuleMediator {
 protected:
  // Opens the popup with its title only.
  void begin(std::string_view titleKey);
  // Lets the popup close when the season ends, since what it tells holds only until then.
  void leaveWithSeason();
  // Adds a copy of a node from "asset/ui/clubArena/rule_parts" below the others.
  Node* addPart(std::string_view name);
  // Adds a line with three texts side by side.
  Node* addLine(std::string_view left, std::string_view middle, std::string_view right, bool isOwn = false);

  Inject<ClubArenaSystem> _system{this};
  Ref<Node> _parts;

 private:
  void onDayChanged();

  int64_t _seasonEnd = 0;
};

// The theme's bonus, what ranks score and earn, and the club's members, with buttons to the rewards and to the duel's
// rules: {`tabType`: the theme's place in the season, from 1}.
class ClubArenaRuleMediator : public ClubArenaRulePopup {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addWays();
  void addRankScores();
  void addDailyRewards();
  void addMembers();
};

// What the player's total score consists of, and what the chest gathers in a day from each score on.
class ClubArenaSelfRuleMediator : public ClubArenaRulePopup {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showScore(const Value& data);
  void addStages();
};

// The season's rewards by rank: {`type`: 1 for clubs, 2 for the members of a club}.
class ClubArenaClubRuleMediator : public ClubArenaRulePopup {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void addNextBands();
  void addBand(const Value& band);
  void showHintWhileMoreLiesBelow();

  Value _bandIds;
  int64_t _ownRank = 0;
  size_t _shownBands = 0;
  int _buildTimer = 0;
};
