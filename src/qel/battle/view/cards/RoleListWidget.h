#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "qel/battle/view/cards/RolePlusWidget.h"

// The row of the player's fighters on the bottom bar, sorted by place with the largest number first. The first six of
// the row are shown. The row opens for fighters who enter, and closes up after those who leave.
class RoleListWidget : public BaseWidget {
 public:
  RoleListWidget(Node* node, BattleViewContext* context);

  // Adds a widget for a fighter who has none, and returns it. For other fighters, it returns null, keeps a widget that
  // was about to be removed, and moves the row if `newSize` isn't 0.
  RolePlusWidget* refreshSkillCards(const Ref<BattleRoleModel>& model, int newSize);
  void removeRole(const std::string& roleId, bool isImmediate);
  RolePlusWidget* getRoleWidget(const std::string& roleId) const;

  void setLoadingVisible(bool isVisible);
  // Counts its calls: the cards are free once each call with true has been taken back by one with false.
  void setDisabled(bool isDisabled);
  void forceSCardDisabled(bool isForced);
  void setUniqueDisabled(bool isDisabled);
  bool getDisabled() const { return _isDisabled; }
  // True if the player has something for a combo of that level: a unique skill, or at level 1 also a card.
  bool hasAvailableSkill(int comboLevel) const;
  // Uses a random card or unique skill. Returns false if there is nothing to use or the row is still moving.
  bool randomUseSkill();

  void visitCards(const RolePlusWidget::CardVisitor& visitor) const;
  void visitPlusWidget(const std::function<void(RolePlusWidget&)>& visitor) const;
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
