/*
 * Adds a row of up to three heads to a side's panel and greys out the heroes who have fallen. A
 * hero is marked when a unit of this side dies or when the next wave arrives, and both paths meet
 * in `markFallen`, which can be repeated without harm. `_wave` counts the waves so far, so the
 * current hero has the index `_wave - 1`.
 */
#include "qel/battle/view/tournament/ZYVTeamInfoWidget.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

namespace {

constexpr size_t kMostHeroes = 3;
constexpr float kHeadSize = 48, kHeadStep = 60;

}  // namespace

void ZYVTeamInfoWidget::setViewContext(BattleViewContext* context) {
  TeamInfoWidget::setViewContext(context);
  context->addEventListener(EVT_BATTLE_UNIT_DEADLY, {this, &ZYVTeamInfoWidget::onUnitDeadly});
}

void ZYVTeamInfoWidget::onDispose() {
  if (getViewContext())
    getViewContext()->removeEventListener(EVT_BATTLE_UNIT_DEADLY, {this, &ZYVTeamInfoWidget::onUnitDeadly});
  TeamInfoWidget::onDispose();
}

void ZYVTeamInfoWidget::setupPlayerInfo(const PlayerInfo& info) {
  TeamInfoWidget::setupPlayerInfo(info);
  for (const std::string& model : info.heroGroup) {
    // The limit counts the heads added, so a model without a picture uses up no place and leaves
    // no gap.
    if (_heads.size() == kMostHeroes) break;
    Ref<Image> head = RoleFactory::createSingleRolePic(model, RolePicType::kHead);
    if (!head) continue;
    const Ref<Node> slot = Layouts::load("asset/ui/tournament/fighter_head.csb");
    head->setContentSize({kHeadSize, kHeadSize});
    slot->child("face.picture")->addChild(head);
    const float x = 172 + kHeadStep * static_cast<float>(_heads.size());
    slot->setName("fighter_" + std::to_string(_heads.size() + 1));
    // The second head is at x = 232 on the left side, and 232 from the right edge on the other.
    slot->setPosition(isLeft() ? x : getView()->getWidth() - x, -26);
    getView()->addChild(slot);
    _heads.push_back(slot);
  }
}

void ZYVTeamInfoWidget::onWaveComing() {
  TeamInfoWidget::onWaveComing();
  if (++_wave > 1) markFallen(_wave - 2);
}

void ZYVTeamInfoWidget::onUnitDeadly(const Event& event) {
  BattleRole* role = getViewContext()->get<BattleGroundLayer>()->getRoleObject(event.getData()["roleId"].text());
  // Before the first wave `_wave` is 0, and subtracting 1 from it would wrap around; the maximum
  // gives index 0 instead.
  if (role && role->isLeft() == isLeft()) markFallen(std::max<size_t>(_wave, 1) - 1);
}

void ZYVTeamInfoWidget::markFallen(size_t hero) {
  if (hero >= _heads.size()) return;
  _heads[hero]->child("face")->setGray(true);
  _heads[hero]->child("fallen")->setVisible(true);
}
