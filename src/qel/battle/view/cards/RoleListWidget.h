#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "qel/battle/view/cards/RolePlusWidget.h"

// The row of the player's fighters on the bottom bar, by their places; six are shown. It moves aside for those
// who come and closes up after those who go.
class RoleListWidget : public BaseWidget {
 public:
  RoleListWidget(Node* node, BattleViewContext* context);

  // A fighter without a widget gets one; for the others the row may move. Gives a new widget only.
  RolePlusWidget* refreshSkillCards(const Ref<BattleRoleModel>& model, int newSize);
  void removeRole(const std::string& roleId, bool isImmediate);
  RolePlusWidget* getRoleWidget(const std::string& roleId) const;

  void setLoadingVisible(bool isVisible);
  // Nested: the cards are free when each request was taken back.
  void setDisabled(bool isDisabled);
  void forceSCardDisabled(bool isForced);
  void setUniqueDisabled(bool isDisabled);
  bool getDisabled() const { return _isDisabled; }
  // Whether something can be played in a combo of that level; from 2 on only unique skills.
  bool hasAvailableSkill(int comboLevel) const;
  // Plays something by chance; false when there is nothing to play or the row still moves.
  bool randomUseSkill();

  void visitCards(const RolePlusWidget::CardVisitor& visitor) const;
  void visitPlusWidget(const std::function<void(RolePlusWidget&)>& visitor) const;
  // Off: nothing in the row takes touches.
  void setTouchEnabled(bool isEnabled);
  void skipAnim();
  void cancelAnim();

 protected:
  void onDispose() override;

 private:
  struct AnimatedWidth {
    float now, end, speed;
  };
  float spacingFor(size_t count) const { return count >= 1 && count <= 6 ? 30 : 10; }
  void insertRoleWidget(const std::string& roleId);
  void willAnim();
  void startAnim();
  void stepMove(double seconds);
  void layOut();
  void endMove();
  void animShow();
  void showNew();
  void destroyWidget(const std::string& roleId);

  BattleViewContext* _context;
  Ref<Node> _listNode, _touchFrame;
  Ref<Clip> _reloading;
  std::map<std::string, Ref<RolePlusWidget>> _widgets;
  std::vector<std::string> _order, _toAdd;
  std::set<std::string> _toRemove;
  std::map<std::string, AnimatedWidth> _widths;
  int _disableCount = 0;
  bool _isDisabled = false, _isMoveDue = false, _isShowDue = false;
  enum class Anim { kNone, kAnimating, kRest } _anim = Anim::kNone;
  Ref<ScheduledTask> _pendingStart, _moving;
  float _spacing = -1, _spacingSpeed = 0;
  double _moveLeft = 0;
};
