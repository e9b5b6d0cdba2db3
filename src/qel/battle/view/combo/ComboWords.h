#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"

class BattleRole;
class BattleViewContext;
class Text;

// The count of a combo: "7 COMBO +35%". For the player's combo, the text begins at the node's origin; for the rival's,
// it ends there.
class ComboNumWidget : public Node {
 public:
  ComboNumWidget(BattleViewContext* context, bool isMine);
  // Shows the number of actions and the extra damage. If `count` is 0, the number that is shown stays.
  void reset(int count, double hurtRate, std::string_view grade);
  void updateHurtRate(double hurtRate);
  void hide() { setVisible(false); }

 private:
  void placeParts();

  BattleViewContext* _context;
  bool _isMine;
  Ref<Text> _count, _word, _rate;
};

// The grade of the combo's last action, as a word beside the target.
class ComboGradeWidget : public Node {
 public:
  explicit ComboGradeWidget(BattleViewContext* context) : _context(context) {}
  void bindActor(BattleRole* role);
  void setGrade(std::string_view grade);

 private:
  BattleViewContext* _context;
  std::string _roleId;
};
