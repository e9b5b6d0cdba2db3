#include "qel/battle/view/cards/RoleListWidget.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "foundation/Random.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/field/BattleRoleModel.h"

namespace {

constexpr size_t kShown = 6;
constexpr float kCenter = 390;
constexpr double kMoveSeconds = 0.4, kStepSeconds = 0.1;

}  // namespace

RoleListWidget::RoleListWidget(Node* node, BattleViewContext* context) : BaseWidget(node), _context(context) {
  _listNode = make<Node>();
  _listNode->setName("listnode");
  node->addChild(_listNode);
  const Size frame = child("frame")->getContentSize();
  _reloading = Clip::create("reloading_REdonghua", kBattleClips);
  _reloading->setPosition(frame.width / 2 + 30, frame.height / 2);
  _reloading->setVisible(false);
  node->addChild(_reloading, 100);
  _touchFrame = Ref<Node>(child("touchFrame"));
  _touchFrame->setZOrder(999);
  _touchFrame->setTouchEnabled(false);
}

void RoleListWidget::onDispose() {
  for (const Ref<ScheduledTask>& task : {_pendingStart, _moving})
    if (task) task->stop();
  for (auto& [id, widget] : std::exchange(_widgets, {})) widget->dispose();
  BaseWidget::onDispose();
}

RolePlusWidget* RoleListWidget::getRoleWidget(const std::string& roleId) const {
  auto found = _widgets.find(roleId);
  return found == _widgets.end() ? nullptr : found->second.get();
}

RolePlusWidget* RoleListWidget::refreshSkillCards(const Ref<BattleRoleModel>& model, int newSize) {
  const std::string& id = model->getRoleId();
  // If the fighter has left and comes back before the row has closed up, the widget stays.
  const bool isKept = _toRemove.erase(id) > 0;
  if (RolePlusWidget* known = getRoleWidget(id)) {
    if (isKept) known->setVisible(true);
    if (newSize > 0 || isKept) _isMoveDue = true, willAnim();
    return nullptr;
  }
  auto widget = make<RolePlusWidget>(_context, model);
  widget->setMediator(getMediator());
  _isMoveDue = _isShowDue = true;
  willAnim();
  _widgets[id] = widget;
  widget->setSCardDisabled(_isDisabled);
  widget->setUniqueDisabled(_disableCount > 0);
  _listNode->addChild(Ref<Node>(widget->getView()));
  widget->setVisible(false);
  insertRoleWidget(id);
  _toAdd.push_back(id);
  return widget.get();
}

// The row is sorted by place, with the largest number first.
void RoleListWidget::insertRoleWidget(const std::string& roleId) {
  auto keyOf = [this](const std::string& id) { return std::abs(_widgets.at(id)->getDataModel().getCellId()); };
  const int key = keyOf(roleId);
  _order.insert(std::find_if(_order.begin(), _order.end(), [&](const std::string& id) { return keyOf(id) < key; }),
                roleId);
}

void RoleListWidget::removeRole(const std::string& roleId, bool isImmediate) {
  if (!_widgets.count(roleId)) return;
  if (isImmediate) return destroyWidget(roleId);
  if (_toRemove.count(roleId)) return;
  _isMoveDue = true;
  willAnim();
  _toRemove.insert(roleId);
}

void RoleListWidget::destroyWidget(const std::string& roleId) {
  std::erase(_order, roleId);
  std::erase(_toAdd, roleId);
  _toRemove.erase(roleId);
  _widths.erase(roleId);
  auto found = _widgets.find(roleId);
  if (found == _widgets.end()) return;
  Ref<RolePlusWidget> widget = found->second;
  _widgets.erase(found);
  widget->dispose();
}

// Starts a move of the row in the next frame. Ends one that is still running, so that fighters who come or go now get a
// move of their own.
void RoleListWidget::willAnim() {
  if (_moving && !_moving->isStopped()) {
    const bool isMoveDue = _isMoveDue, isShowDue = _isShowDue;
    skipAnim();
    _isMoveDue = isMoveDue, _isShowDue = isShowDue;
  }
  if (_pendingStart && !_pendingStart->isStopped()) return;
  _pendingStart = _context->scalableSchedule(whileAlive([this](ScheduledTask* task, double) {
    task->stop();
    startAnim();
  }));
}

void RoleListWidget::startAnim() {
  _pendingStart = nullptr;
  _anim = Anim::kAnimating;
  if (!std::exchange(_isMoveDue, false)) return animShow();
  if (_spacing < 0) _spacing = spacingFor(_order.size());
  auto animate = [this](const std::string& id, float from, float to) {
    _widths[id] = {from, to, (to - from) / static_cast<float>(kMoveSeconds)};
  };
  for (const std::string& id : _toAdd) animate(id, -_spacing, _widgets.at(id)->getStaticSize().width);
  for (const std::string& id : _toRemove) {
    _widgets.at(id)->setVisible(false);
    animate(id, _widgets.at(id)->getStaticSize().width, -_spacing);
  }
  const float target = spacingFor(_order.size() - _toRemove.size());
  _spacingSpeed = (target - _spacing) / static_cast<float>(kMoveSeconds);
  _moveLeft = kMoveSeconds;
  for (const std::string& id : _order)
    if (!_widths.count(id)) _widgets.at(id)->processAnim();
  layOut();
  _moving = _context->scalableSchedule(whileAlive([this](ScheduledTask*, double dt) { stepMove(dt); }), kStepSeconds);
}

void RoleListWidget::stepMove(double seconds) {
  const double step = std::min(seconds, _moveLeft);
  _moveLeft -= step;
  _spacing += _spacingSpeed * static_cast<float>(step);
  for (auto& [id, width] : _widths) width.now += width.speed * static_cast<float>(step);
  layOut();
  if (_moveLeft > 1e-6) return;
  _moving->stop();
  animShow();
}

void RoleListWidget::layOut() {
  float x = 0, rowWidth = 0;
  for (size_t i = 0; i < _order.size(); ++i) {
    RolePlusWidget& widget = *_widgets.at(_order[i]);
    widget.getView()->setPosition(x, 0);
    auto width = _widths.find(_order[i]);
    x += (width == _widths.end() ? widget.getCurrentSize().width : width->second.now) + _spacing;
    if (i < kShown) rowWidth = x;
  }
  _listNode->setPosition(kCenter - (rowWidth - _spacing) / 2, 0);
}

void RoleListWidget::endMove() {
  if (_moving) _moving->stop();
  for (const std::string& id : std::set(_toRemove)) destroyWidget(id);
  _widths.clear();
  _spacing = spacingFor(_order.size());
  float x = -_spacing / 2, rowWidth = 0;
  for (size_t i = 0; i < _order.size(); ++i) {
    RolePlusWidget& widget = *_widgets.at(_order[i]);
    widget.endAnim();
    widget.getView()->setPosition(x, 0);
    x += widget.getStaticSize().width + _spacing;
    // Fighters who move up into the first six become visible.
    const bool isNew = std::find(_toAdd.begin(), _toAdd.end(), _order[i]) != _toAdd.end();
    widget.setVisible(i < kShown && !isNew);
    if (i < kShown) rowWidth = x;
    widget.getView()->setZOrder(static_cast<int>(i) + 1);
  }
  _listNode->setPosition(kCenter - (rowWidth - _spacing) / 2, 0);
}

void RoleListWidget::showNew() {
  for (const std::string& id : std::exchange(_toAdd, {})) {
    auto place = std::find(_order.begin(), _order.end(), id);
    if (place == _order.end() || place - _order.begin() >= static_cast<long>(kShown)) continue;
    _widgets.at(id)->setVisible(true);
    _widgets.at(id)->playEntrance();
  }
  _isShowDue = false;
}

void RoleListWidget::animShow() {
  endMove();
  _anim = Anim::kRest;
  if (_isShowDue) showNew();
}

void RoleListWidget::skipAnim() {
  if (_pendingStart) _pendingStart->stop();
  _pendingStart = nullptr;
  _isMoveDue = false;
  endMove();
  showNew();
}

void RoleListWidget::cancelAnim() {
  if (_moving) _moving->stop();
  animShow();
}

void RoleListWidget::setLoadingVisible(bool isVisible) {
  _reloading->setVisible(isVisible);
  if (isVisible) _reloading->playFrom(1);
}

void RoleListWidget::setDisabled(bool isDisabled) {
  _disableCount = std::max(0, _disableCount + (isDisabled ? 1 : -1));
  _isDisabled = _disableCount > 0;
  visitPlusWidget([this](RolePlusWidget& widget) {
    widget.setSCardDisabled(_isDisabled);
    widget.setUniqueDisabled(_isDisabled);
  });
  _context->dispatch(Event(EVT_BATTLE_CARD_DISABLED, Value::map({{"isDisabled", _isDisabled}})));
}

void RoleListWidget::forceSCardDisabled(bool isForced) {
  _isDisabled = isForced || _disableCount > 0;
  visitPlusWidget([this](RolePlusWidget& widget) { widget.setSCardDisabled(_isDisabled); });
}

void RoleListWidget::setUniqueDisabled(bool isDisabled) {
  visitPlusWidget([isDisabled](RolePlusWidget& widget) { widget.setUniqueDisabled(isDisabled); });
}

bool RoleListWidget::hasAvailableSkill(int comboLevel) const {
  bool isFound = false;
  if (comboLevel == 1) visitCards([&](Node*, SkillCardWidget* card, int) { isFound |= card && card->isNormalState(); });
  visitPlusWidget([&](RolePlusWidget& widget) { isFound |= widget.getSuperAnimVisible(); });
  return isFound;
}

bool RoleListWidget::randomUseSkill() {
  if (_anim != Anim::kRest) return false;
  struct Choice {
    RolePlusWidget* widget;
    SkillCardWidget* card;
  };
  std::vector<Choice> uniques, cards;
  visitPlusWidget([&](RolePlusWidget& widget) {
    if (widget.getSuperAnimVisible()) uniques.push_back({&widget, nullptr});
    if (widget.getDisabled()) return;
    widget.visitCards([&](Node*, SkillCardWidget* card, int) {
      if (card && card->isNormalState() && card->isEnergyEnough()) cards.push_back({&widget, card});
    });
  });
  const bool isInCombo = !_context->getValue("ComboPlayer").isNothing();
  const std::vector<Choice>& first = isInCombo ? cards : uniques;
  const std::vector<Choice>& choices = first.empty() ? (isInCombo ? uniques : cards) : first;
  if (choices.empty()) return false;
  const Choice choice = choices[Random::shared().random(static_cast<int64_t>(choices.size())) - 1];
  if (choice.card)
    choice.widget->callSkillEvent(*choice.card);
  else
    choice.widget->callUniqueEvent();
  return true;
}

void RoleListWidget::visitCards(const RolePlusWidget::CardVisitor& visitor) const {
  if (visitor) visitPlusWidget([&](RolePlusWidget& widget) { widget.visitCards(visitor); });
}

void RoleListWidget::visitPlusWidget(const std::function<void(RolePlusWidget&)>& visitor) const {
  if (!visitor) return;
  for (const std::string& id : std::vector(_order)) visitor(*_widgets.at(id));
}

void RoleListWidget::setTouchEnabled(bool isEnabled) { _touchFrame->setTouchEnabled(!isEnabled); }
