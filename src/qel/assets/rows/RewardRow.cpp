/*
 * Keeps one icon group under the place, which later calls find by its name and fill again, then
 * scales and aligns it.
 */
#include "qel/assets/rows/RewardRow.h"

#include <algorithm>

#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/tips/ItemTips.h"

void fillRewardRow(ViewPart& screen, Node* place, const Value& rewards, TextAlign align) {
  if (!place->getChildByName("icons")) {
    auto group = make<IconGroupWidget>();
    group->setName("icons");
    place->addChild(group);
  }
  auto* icons = place->child<IconGroupWidget>("icons");
  // The touch handler refers to the screen, so the screen must outlive the icons.
  icons->refresh(rewards, {.gap = 10}, [&screen](BaseIconWidget* icon, int, const Value& reward) {
    IconFactory::bindTouchHander(icon, &screen, reward, {.needDelay = true});
  });
  if (rewards.empty()) return;
  // Icons 400 by 100 in a place 200 by 60 give min(1, 0.6, 0.5) = 0.5.
  icons->setScale(std::min({1.f, place->getHeight() / icons->getHeight(), place->getWidth() / icons->getWidth()}));
  const float share = align == TextAlign::kLeft ? 0 : align == TextAlign::kRight ? 1 : 0.5f;
  icons->setAnchorPoint({share, 0.5f});
  icons->setPosition(place->getWidth() * share, place->getHeight() / 2);
}
