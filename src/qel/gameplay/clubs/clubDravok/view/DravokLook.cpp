/*
 * Draws a reward's icon, its touch handler and a ready-made amount text on a cell, for the rule
 * page and the result page.
 */
#include "qel/gameplay/clubs/clubDravok/view/DravokLook.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/tips/ItemTips.h"

void DravokLook::showReward(ViewPart& screen, Node* cell, const Value& reward, std::string_view amount) {
  const Ref<IconWidget> icon =
      IconFactory::createRewardIcon(reward, {.isWidget = true, .hideAmount = true, .hideAnim = true});
  // Scales the icon to the holder's width: 60 over 120 gives 0.5.
  ui::putInto(cell->child("icon"), icon, cell->child("icon")->getWidth() / icon->getWidth());
  IconFactory::bindTouchHander(icon.get(), &screen, reward, {.needDelay = true});
  cell->setText("txt_amount", amount);
}
