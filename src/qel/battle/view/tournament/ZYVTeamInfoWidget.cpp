#include "qel/battle/view/tournament/ZYVTeamInfoWidget.h"

#include "engine/nodes/Image.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

namespace {

constexpr size_t kMostHeroes = 3;
constexpr float kHeadSize = 48, kHeadStep = 54;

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
    if (_heads.size() == kMostHeroes) break;
    Ref<Image> head = RoleFactory::createSingleRolePic(model, RolePicType::kHead);
    if (!head) continue;
    head->setContentSize({kHeadSize, kHeadSize});
    const float x = 172 + kHeadStep * static_cast<float>(_heads.size());
    head->setPosition(isLeft() ? x : getView()->getWidth() - x, -22);
    getView()->addChild(head);
    _heads.push_back(head);
  }
}

void ZYVTeamInfoWidget::onWaveComing() {
  TeamInfoWidget::onWaveComing();
  if (++_wave > 1) markFallen(_wave - 2);
}

void ZYVTeamInfoWidget::onUnitDeadly(const Event& event) {
  BattleRole* role = getViewContext()->get<BattleGroundLayer>()->getRoleObject(event.getData()["roleId"].text());
  if (role && role->isLeft() == isLeft()) markFallen(std::max<size_t>(_wave, 1) - 1);
}

void ZYVTeamInfoWidget::markFallen(size_t hero) {
  if (hero >= _heads.size() || _heads[hero]->isGray()) return;
  _heads[hero]->setGray(true);
  auto cross = make<Image>("img_cuowu.png");
  cross->setContentSize({30, 30});
  cross->setPosition(kHeadSize / 2, kHeadSize / 2);
  _heads[hero]->addChild(cross);
}
