/*
 * Draws the current map as a bar with a medal for each of its points. show() writes the texts,
 * sets the bar to the current point and rebuilds the medals from scratch. Bar and medals use the
 * same share of the way, so the bar ends right at the current point's medal.
 */
#include "qel/gameplay/campaign/stage/adventure/view/AdventurePointStrip.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStagePoint.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"

void AdventurePointStrip::show(const AdventureStagePoint& current) {
  const BaseStageMap& map = *current.getOwner();
  setText("txt_map", map.getName());
  setText("txt_point", StringFormat("{}-{} {}", map.getIndex(), current.getIndex(), current.getName()));
  setText("txt_stars", StringFormat("{}/{}", map.getCurrentStarCount(), map.getTotalStarCount()));
  // Indices count from 1, so in a map of five points the third lies at 2 / 4, half the way. The
  // max() avoids a division by zero in a map with a single point, which then lies at 0.
  const auto getShare = [&map](const BaseStagePoint& point) {
    return static_cast<float>(point.getIndex() - 1) / static_cast<float>(std::max(1, map.getPointCount() - 1));
  };
  child<Bar>("bar")->setPercent(100 * getShare(current));
  child("points")->removeAllChildren();
  // The current point is recognized by its address, so show() needs the map's own object and not a
  // copy. The cast relies on the map holding adventure points.
  for (const Ref<BaseStagePoint>& point : map.getPoints())
    addPoint(static_cast<const AdventureStagePoint&>(*point), point.get() == &current,
             getShare(*point) * child("bar")->getWidth());
}

void AdventurePointStrip::addPoint(const AdventureStagePoint& point, bool isCurrent, float x) {
  // The current point doesn't count as ahead even if it isn't passed, so it keeps its color and
  // shows its stars.
  const bool isAhead = !isCurrent && !point.isAllPass();
  const Ref<Node> medal = ui::copyOf(child("clone_point"), point.getId());
  medal->setPosition(x, 0);
  medal->child<Image>("face.head")
      ->setPicture(RoleFactory::createRolePicPath(point.getHeadId(), RolePicType::kNormalPoint));
  medal->child<Image>("face.disc")->setPicture(isCurrent ? "stage_medal_orange.png" : "stage_medal_green.png");
  medal->child("face")->setGray(isAhead);
  medal->child("glow")->setVisible(isCurrent);
  medal->child("lock")->setVisible(!point.isUnlock());
  medal->child("stars")->setVisible(!isAhead);
  AdventureLook::showStars(*medal->child("stars"), point.getStarCount(), point.getTotalStarCount());
  child("points")->addChild(medal);
}
