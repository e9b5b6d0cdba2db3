#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

// Shows a team by the hero who leads it: head, name, role and stars. It works on a copy of "asset/ui/WOFTeamIcon.csb"
// and keeps nothing, so it can be made whenever a row is filled.
class WOFTeamIconWidget {
 public:
  explicit WOFTeamIconWidget(Node* node) : _node(node) {}

  void updateView(const WOFTeam& team, bool isInEmBattle) const;
  // `data` holds {`isLock`, `teamInfo` {`npc`, `teamIndex`, `rid`, `heroId`, `quality`, `star`, `model`}}. For guards,
  // `rid` is the id of their stage.
  void updateViewWithData(const Value& data) const;
  void showLead(const Value& teamInfo) const { updateViewWithData(Value::map({{"teamInfo", teamInfo}})); }
  void showHero(const Hero& hero) const;

  // Returns the enemy who leads the guards of a stage: the one on the lowest position of the last army. If two share
  // that position, the later one.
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

// Shows the hero's name in the colour of the hero's quality.
void WOFShowHeroName(Text* label, const Hero& hero);
