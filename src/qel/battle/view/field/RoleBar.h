#pragma once

#include "engine/nodes/Node.h"

class BattleRoleModel;

// Over a fighter's head: health with the shield as its white end, and rage. What a blow took stays pale for a
// moment.
class RoleBar : public Node {
 public:
  static constexpr float kWidth = 80;

  // Only when hurt or aimed at; always; with the number.
  enum Mode { kWhenWanted = 1, kAlways, kWithNumber };

  RoleBar(const BattleRoleModel& model, Color healthColor, Mode mode);
  void setWanted(bool isWanted) { _isWanted = isWanted; }
  // Lets the bars follow their values for that much battle time.
  void advance(float seconds);

 protected:
  void draw(Painter& painter) override;

 private:
  const BattleRoleModel& _model;
  Color _healthColor;
  Mode _mode;
  bool _isWanted = false;
  Ref<class Text> _number;
  float _health, _pale, _rage, _shield = 0;  // shares of the whole
  float _paleRest = 0;
};
