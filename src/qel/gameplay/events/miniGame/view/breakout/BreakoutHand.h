#pragma once

#include <array>

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutSkillCard.h"

// The bar below the lanes: three cards, the energy that pays for them, and the unique skill.
class BreakoutHand : public BaseWidget {
 public:
  struct Options {
    // The cards that can be drawn, each {`skillId`, `dmg`}.
    Value cards;
    // Returns true if the player can use cards and the unique skill now.
    Callback<bool()> mayPlay;
    Callback<void(int64_t damage)> onCard;
    Callback<void()> onUniqueSkill;
  };

  BreakoutHand(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Begins anew, with three new cards and no energy.
  void deal();
  void update(float seconds);
  void onEnemyThrown();
  void pause();

 protected:
  void userInject() override;

 private:
  void dealCard(size_t place);
  void playCard(size_t place);
  void playUniqueSkill();
  void addEnergy(double energy);
  void showCharge();

  Options _options;
  std::array<BreakoutSkillCard*, 3> _cards{};
  double _energy = 0;
  int _charge = 0;
};
