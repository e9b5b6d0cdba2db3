#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

// A team by its lead: head, name, role and stars. On a copy of "asset/ui/WOFTeamIcon.csb"; it keeps nothing, so rows
// make one as they need it.
class WOFTeamIconWidget {
 public:
  explicit WOFTeamIconWidget(Node* node) : _node(node) {}

  void updateView(const WOFTeam& team, bool isInEmBattle) const;
  // {`isLock`, `teamInfo` {`npc`, `teamIndex`, `rid`, `heroId`, `quality`, `star`, `model`}}. For guards `rid` is their
  // stage.
  void updateViewWithData(const Value& data) const;
  void showLead(const Value& teamInfo) const { updateViewWithData(Value::map({{"teamInfo", teamInfo}})); }
  void showHero(const Hero& hero) const;

  // Of the last army, on the lowest position; of equals the later one.
  static const Value& getEnemyConfig(const std::string& stageId);
  static int64_t getGuardsCombat(const Value& teamInfo);

 private:
  struct Look {
    std::string name, type, model;
    int colorIndex, background, stars;
  };
  void showOnly(std::string_view part) const;
  void showIndex(const Value& index) const;
  void show(const Look& look) const;

  Node* _node;
};

// The hero's name in the colour of his quality.
void WOFShowHeroName(Text* label, const Hero& hero);
