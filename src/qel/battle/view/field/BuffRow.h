#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Image.h"

class BattleRoleModel;
class BattleViewContext;

// The buffs over a fighter's head, with one icon for each kind, five at most. The icon of a timed buff runs out like a
// clock.
class BuffRow : public Node {
 public:
  BuffRow(BattleViewContext* context, const BattleRoleModel& model) : _context(context), _model(model) {}

  // Called when the fighter's buffs have changed.
  void refresh(int64_t logicTime);
  void showTime(int64_t logicTime);

 private:
  struct Icon {
    std::string display;
    Ref<RadialImage> clock;
    int64_t since;
  };
  void addIcon(const std::string& display, size_t place, int64_t since, bool isNew);

  BattleViewContext* _context;
  const BattleRoleModel& _model;
  std::vector<Icon> _icons;
  int64_t _shownTime = 0;
};
