#pragma once

#include "engine/nodes/Node.h"

class BattleRoleModel;

// The bar over a fighter's head: the health, with the shield as its white end, and the rage. The health that a blow has
// taken stays pale for a moment.
class RoleBar : public Node {
 public:
  static constexpr float kWidth = 80;

  // When the bar is shown: only while the fighter is hurt or aimed at; always; always and with the health as a number.
  enum Mode { kWhenWanted = 1, kAlways, kWithNumber };

  RoleBar(const BattleRoleModel& model, Color healthColor, Mode mode);
  void setWanted(bool isWanted) { _isWanted = isWanted; }
  // Lets `seconds` of battle time pass, in which the bars follow their values.
  void advance(float seconds);

 protected:
  void draw(Painter& painter) override;

 private:
  const BattleRoleModel& _model;
  Color _healthColor;
  Mode _mode;
  bool _isWanted = false;
  Ref<class Text> _number;
  float _health, _pale, _rage, _shield = 0;  // shares of the maximum
  float _paleRest = 0;
};
