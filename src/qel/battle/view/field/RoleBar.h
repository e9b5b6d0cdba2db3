#pragma once

#include "engine/Node.h"

class BattleRoleModel;

// Over a fighter's head: health with the shield as its white end, and rage. What a blow took stays pale for a
// moment.
class RoleBar : public Node {
 public:
  static constexpr float kWidth = 80;

  RoleBar(const BattleRoleModel& model, Color healthColor);
  // Lets the bars follow their values for that much battle time.
  void advance(float seconds);

 protected:
  void draw(Painter& painter) override;

 private:
  const BattleRoleModel& _model;
  Color _healthColor;
  float _health, _pale, _rage, _shield = 0;  // shares of the whole
  float _paleRest = 0;
};
