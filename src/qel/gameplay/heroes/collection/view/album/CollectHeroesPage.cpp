/*
 * Joins the owned and the missing heroes into one ordered list of ids and shows it in a table with
 * six cards a row. Each refresh rebuilds _heroIds and reloads the table, which has fillRow make
 * the cards anew; showCard then draws the favor of an owned hero or the fragments of a missing
 * one. A tap composes the hero if that is possible and opens a view otherwise.
 */
#include "qel/gameplay/heroes/collection/view/album/CollectHeroesPage.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

// The x of the cards in a row, three on each side of the album's spine.
constexpr float kCardXs[] = {78, 220, 362, 542, 684, 826};
constexpr size_t kCardsInRow = std::size(kCardXs);

}  // namespace

void CollectHeroesPage::userInject() {
  // The row count rounds up: 13 heroes give (13 + 5) / 6 = 3 rows, the last with one card, and no
  // heroes give 0 rows.
  _list = LuaTableView::placeOn(child("list"),
                                {.cellNumFunc = [this] { return (_heroIds.size() + kCardsInRow - 1) / kCardsInRow; },
                                 .cellTemplate = child("clone_row"),
                                 .fillCell = [this](Node* row, int index) { fillRow(row, index); }});
}

void CollectHeroesPage::refreshView() {
  auto [owned, places, total, missing] = _collectionSystem->getCollectHeroConfigIds();
  // Drops heroes for which getHeroProById finds nothing, as onClickCard dereferences its result
  // when it composes one.
  std::erase_if(missing, [this](const std::string& id) { return !_heroLookups->getHeroProById(id); });
  // Keeps the order within both groups: of A, B, C, D with B and D composable, this makes B, D, A,
  // C.
  std::ranges::stable_partition(missing, [this](const auto& id) { return _collectionSystem->isHeroCanCompose(id); });
  _heroIds = std::move(owned);
  _heroIds.insert(_heroIds.end(), missing.begin(), missing.end());
  _list->reloadData(true);
  // Comes after the reload, so that the first cards still fade in one by one but rows filled later
  // appear at once.
  _isDealing = false;
}

void CollectHeroesPage::fillRow(Node* row, int rowIndex) {
  row->removeAllChildren();
  const size_t first = static_cast<size_t>(rowIndex) * kCardsInRow;
  // With 13 heroes, row 2, counted from 0, starts at index 12 and min ends it at 13, so the last
  // row may be short.
  for (size_t i = first; i < std::min(first + kCardsInRow, _heroIds.size()); ++i) {
    const Ref<Node> card = ui::copyOf(child("clone_card"), _heroIds[i]);
    card->setPosition(kCardXs[i - first], row->getHeight() / 2);
    row->addChild(card);
    showCard(card.get(), _heroIds[i]);
    // The delay grows over the whole list, not within the row: index 7, the second card of row 1,
    // waits 0.14 seconds.
    if (_isDealing) card->runAction(FadeInAfterAction(card.get(), 0.02f * static_cast<float>(i)));
    // Captures the id rather than the index, as a refresh can move another hero to that index.
    GameStyle::setBtnClickEffect(card.get(),
                                 whileAlive([this, id = _heroIds[i]](Node*, TouchEventType) { onClickCard(id); }));
  }
}

void CollectHeroesPage::showCard(Node* card, const std::string& heroId) {
  const std::string modelId = _heroLookups->getBattleModelByHeroId(heroId);
  card->child<Image>("picture")->setPicture(RoleFactory::createRolePicPath(modelId, RolePicType::kSmallPortrait));
  card->setText("txt_name", HeroArt::getHeroName(heroId).name);
  if (_heroLookups->hasHero(heroId))
    showFavor(card, heroId);
  else
    showFragments(card, heroId);
}

void CollectHeroesPage::showFavor(Node* card, const std::string& heroId) {
  const CollectionSystem& system = *_collectionSystem;
  // With no phase done, the card keeps its template's frame and ground.
  if (const int phase = system.getHeroRecord(heroId)->countDonePhases()) {
    card->child<Image>("frame")->setPicture(CollectionSystem::getPhaseRes(phase));
    card->child<Image>("ground")->setPicture(StringFormat("img_favor_ground_{}.png", phase));
  }
  if (const auto light = system.getCurPhaseLightAnim(heroId)) {
    const Ref<Clip> clip = Clip::create(light->clip);
    clip->setPosition(light->offset);
    card->child("light")->addChild(clip);
  }
  card->child("favor")->setVisible(true);
  card->setText("favor.txt", std::to_string(system.getFavorLevel(heroId)));
  // A phase that can be unlocked lights the point only if isMainTeamById holds, while the two
  // checks for secrets count without it.
  card->child("red_point")
      ->setVisible(system.isHeroCanGetSecretReward(heroId) || system.isHeroSecretCanUnlock(heroId) ||
                   (system.isMainTeamById(heroId) && system.isHeroPhaseCanUnlock(heroId)));
}

void CollectHeroesPage::showFragments(Node* card, const std::string& heroId) {
  const bool canCompose = _collectionSystem->isHeroCanCompose(heroId);
  for (const char* part : {"ground", "picture", "frame"}) card->child(part)->setGray(true);
  card->child("picture")->setOpacity(canCompose ? 255 : 150);
  card->child("red_point")->setVisible(canCompose);
  card->child("compose")->setVisible(canCompose);
  card->child("fragments")->setVisible(!canCompose);
  card->setText("fragments.txt", StringFormat("{}/{}", _heroLookups->getHeroDebrisCount(heroId),
                                              _heroLookups->getComposeHeroFragCount(heroId)));
}

void CollectHeroesPage::onClickCard(const std::string& heroId) {
  qelAudio::play("Se_Click_Pick_Card");
  // Asked before the ownership test, so a hero that can be composed never opens a view from here.
  if (_collectionSystem->isHeroCanCompose(heroId))
    return _bagSystem->requestComposeHero(_heroLookups->getHeroProById(heroId)->getFragmentId(),
                                          whileAlive([this](const std::string& id) {
                                            if (const Hero* hero = _heroLookups->getHeroById(id))
                                              HeroParts::showNewHero(*this, *hero);
                                          }));
  const char* view = _heroLookups->hasHero(heroId) ? "CollectionHeroView" : "HeroInfoShowView";
  dispatch(ViewEvent(EVT_PUSH_VIEW, view, {}, Value::map({{"heroId", heroId}})));
}
