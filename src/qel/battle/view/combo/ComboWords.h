#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"

class BattleRole;
class BattleViewContext;
class Text;

// "7 COMBO +35%", from its origin to the right, or, for the rival's, up to it.
class ComboNumWidget : public Node {
 public:
  ComboNumWidget(BattleViewContext* context, bool isMine);
  // Without a number the combo goes on counting where it was.
  void reset(int count, double hurtRate, std::string_view grade);
  void updateHurtRate(double hurtRate);
  void hide() { setVisible(false); }

 private:
  void placeParts();

  BattleViewContext* _context;
  bool _isMine;
  Ref<Text> _count, _word, _rate;
};

// How well the last action of the combo was timed, as a word over the target.
class ComboGradeWidget : public Node {
 public:
  explicit ComboGradeWidget(BattleViewContext* context) : _context(context) {}
  void bindActor(BattleRole* role);
  void setGrade(std::string_view grade);

 private:
  BattleViewContext* _context;
  std::string _roleId;
};
