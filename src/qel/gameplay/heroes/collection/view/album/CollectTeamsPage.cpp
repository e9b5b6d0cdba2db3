/*
 * Fills a table with one row per entry of the collection's group list and lets the player claim a
 * team's rewards or look at them. The table is built once, and `refreshView` reloads it. Rows and
 * taps carry only an index and look the team up again, so no team data is kept here. A tap on the
 * box either requests the reward or opens a popup with the steps; a success event later shows what
 * was won.
 */
#include "qel/gameplay/heroes/collection/view/album/CollectTeamsPage.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/collection/CollectionEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"

void CollectTeamsPage::userInject() {
  _list = LuaTableView::placeOn(
      child("list"), {.cellNumFunc = [this] { return _collectionSystem->getCollection()->getGroupList().size(); },
                      .cellTemplate = child("clone_row"),
                      .fillCell = [this](Node* row, int index) { fillRow(row, index); },
                      .gap = 6});
  mapEventListener(EVT_COLLECT_GETTEAMREWARD_SUCC, &CollectTeamsPage::onRewarded);
}

void CollectTeamsPage::refreshView() { _list->reloadData(true); }

void CollectTeamsPage::fillRow(Node* row, int index) {
  const CollectTeam& team = *_collectionSystem->getCollection()->getGroupList().at(static_cast<size_t>(index));
  const Value& steps = team.getRewards();
  const int stars = _collectionSystem->getGroupStarNum(team.getId());
  // The bar aims at the first step not yet taken, or at the last step once all are taken: with
  // three steps and three taken, min(3, 2) picks index 2. The default of 1 keeps the division
  // below from dividing by zero if a step has no `star`.
  const int next = steps[std::min(static_cast<size_t>(team.getTakenSteps()), steps.size() - 1)]["star"].asInt32(1);
  row->setText("txt_name", team.getName());
  row->child("complete")->setVisible(_collectionSystem->isGroupComplete(team.getId()));
  row->setText("txt_stars", Strings::get("Collection_TeamStars", {{"stars", stars}, {"next", next}}));
  // 12 stars towards 15 fill 80 percent. Stars beyond the step are cut off at 100, as when earlier
  // steps haven't been taken yet.
  row->child<Bar>("track.bar")
      ->setPercent(std::min(100.f, 100.f * static_cast<float>(stars) / static_cast<float>(next)));
  showHeads(row->child("heads"), team);
  showBox(row->child("box"), team);
  ui::onTap(*this, row->child("box"), [this, index] { onClickBox(index); });
}

void CollectTeamsPage::showHeads(Node* place, const CollectTeam& team) {
  // A row can be filled again after a reload, so the old heads must go first. The positions below
  // also rely on it, since they are counted from the children already placed.
  place->removeAllChildren();
  for (const std::string& heroId : team.getHero()) {
    const Ref<Node> cell = ui::copyOf(child("clone_head"));
    cell->setPosition(cell->getWidth() * static_cast<float>(place->getChildren().size()), 0);
    place->addChild(cell);
    // A hero that this lookup doesn't find still takes up a cell, but its icon and name aren't
    // set.
    if (!_heroLookups->getHeroProById(heroId)) continue;
    // Null if the player doesn't own the hero. The icon is then made from the id alone and turned
    // gray.
    const Hero* hero = _heroLookups->getHeroById(heroId);
    ui::putInto(cell->child("icon"),
                IconFactory::createHeroIcon(hero ? hero->getIconInfo() : Value::map({{"id", heroId}}),
                                            {.hideHeroLevel = true, .hideQualityNum = true}),
                0.8f);
    cell->child("icon")->setGray(!hero);
    cell->setText("txt_name", HeroArt::getHeroName(heroId).name);
  }
}

void CollectTeamsPage::showBox(Node* box, const CollectTeam& team) {
  const CollectLockType lock = team.getTeamLock();
  Node* chest = box->child("chest");
  // A refilled box may still be pulsing from its last state. Without the stop and the reset, a
  // claimed chest would go on pulsing or stay enlarged.
  chest->stopAllActions();
  chest->setScale(1);
  if (lock == CollectLockType::kCanUnlock)
    chest->runAction(act::repeatForever(act::sequence({act::scaleTo(0.5f, 1.12f), act::scaleTo(0.5f, 1)})));
  // `kUnlock` stands for a reward that was already taken, `kCanUnlock` for one that is ready to be
  // taken.
  chest->setGray(lock == CollectLockType::kUnlock);
  for (const char* part : {"glow", "red_point"}) box->child(part)->setVisible(lock == CollectLockType::kCanUnlock);
  box->child("taken")->setVisible(lock == CollectLockType::kUnlock);
}

void CollectTeamsPage::onClickBox(int index) {
  const CollectTeam& team = *_collectionSystem->getCollection()->getGroupList().at(static_cast<size_t>(index));
  qelAudio::play("Se_Click_Box");
  // The state is read at the time of the tap, not when the row was filled.
  if (team.getTeamLock() == CollectLockType::kCanUnlock)
    return _collectionSystem->requestCollectReward(team.getId(), index);
  dispatch(PopupEvent(
      "CollectionRewardTipsView",
      Value::map({{"rewards", team.getRewards()}, {"name", team.getName()}, {"curStarNum", team.getStarNum()}})));
}

void CollectTeamsPage::onRewarded(const Event& event) {
  _developSystem->showRewards(event.getData()["response"]["rewards"]);
}
