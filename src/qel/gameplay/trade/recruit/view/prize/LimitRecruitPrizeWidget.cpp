#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitPrizeWidget.h"

#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/events/PrizePool.h"

Ref<Node> LimitRecruitPrizeWidget::createWidgetNode(int pattern) {
  return Layouts::load(pattern == 2 ? "asset/ui/recruit/prizes_row" : "asset/ui/recruit/prizes_one");
}

void LimitRecruitPrizeWidget::setupData(const PrizePool& pool) {
  const Value& prizes = pool.getPrizes();
  setText("txt_top", RewardSystem::getName(prizes[0]));
  for (size_t i = 0; Node* place = getView()->child(StringFormat("prize_{}", i + 1)); ++i) {
    place->setVisible(i < prizes.size());
    if (!place->isVisible()) continue;
    const bool isGone = pool.getLeft(i) == 0;
    ui::showReward(*this, place->child("icon"), prizes[i]);
    place->child("icon")->setBrightness(isGone ? 0.4f : 1);
    place->child("gone")->setVisible(isGone);
    place->setText("txt_left",
                   Strings::get("PrizeRecruit_Left", {{"left", pool.getLeft(i)}, {"count", pool.getCount(i)}}));
  }
}
