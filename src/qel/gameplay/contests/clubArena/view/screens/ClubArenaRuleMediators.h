#pragma once

#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class ClubArenaSystem;

// What the club arena's rule popups share.
class ClubArenaRulePopup : public SpStageRuleMediator {
 protected:
  // With the title only.
  void begin(std::string_view titleKey);
  // What it tells holds only until then.
  void leaveWithSeason();
  // A copy of a piece of "asset/ui/clubArena/rule_parts", below the others.
  Node* addPart(std::string_view name);
  // Three texts side by side.
  Node* addLine(std::string_view left, std::string_view middle, std::string_view right, bool isOwn = false);

  Inject<ClubArenaSystem> _system{this};
  Ref<Node> _parts;

 private:
  void onDayChanged();

  int64_t _seasonEnd = 0;
};

// The theme's bonus, what ranks score and earn, the club's members; ways to the rewards and the duel's rules:
// {`tabType`}.
class ClubArenaRuleMediator : public ClubArenaRulePopup {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addWays();
  void addRankScores();
  void addDailyRewards();
  void addMembers();
};

// How the player's total comes about, and what each stage's chest gathers in a day.
class ClubArenaSelfRuleMediator : public ClubArenaRulePopup {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showScore(const Value& data);
  void addStages();
};

// The season's rewards by rank: {`type`: 1 of the clubs, 2 of a club's members}.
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
