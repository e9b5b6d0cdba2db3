/*
 * Runs the album's two faces, the cards and one heroine's page, and carries won hearts from the
 * page back to her card. A tap on a card selects an entry and turns the page; taking a reward
 * there raises _pendingHearts, and turning back plays those hearts one by one. _taskUnderWay
 * allows one request at a time and is released by the stamp or a refusal. Cards are redrawn from
 * the entries after events and animations, while the played marks on the device keep unlock and
 * completion effects from repeating.
 */
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyMediator.h"

#include <algorithm>
#include <utility>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/popups/GetRewardMediator.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyDetailWidget.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyEntry.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategySystem.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroCardShowWidget.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr const char *kFullHeart = "img_gonglue_xin.png", *kEmptyHeart = "img_gonglue_kongxin.png";
constexpr const char *kGuideCloseLook = "btn_gonglue_guanbi.png", *kGuideBackLook = "btn_gonglue_fanhui.png";

// Callers check for null, so a card may hold fewer hearts than its heroine has tasks.
Image* findHeart(Node* card, int number) {
  return card->child<Image>(StringFormat("cardBg.heartPanel.bgImg.heart{}", number));
}

}  // namespace

void BeautyStrategyMediator::enterWithData(const Value& data) {
  using Self = BeautyStrategyMediator;
  QelPopupViewMediator::enterWithData(data);
  _system->markOpened();
  // The number of cards is the smaller of the entries and the numbered places in the layout.
  // Entries beyond the last place get no card but still count in the progress. Index 0 belongs to
  // beautyCard1.
  while (_cardCount < _system->getList().size() &&
         getView()->child(StringFormat("main.bg.beautyInfo.beautyCard{}", _cardCount + 1)))
    buildCard(_cardCount++);
  _detail = bindWidget<BeautyStrategyDetailWidget>(
      "main.detail.listview", {.templates = getView(), .onClickGetReward = bind(&Self::onClickGetReward)});
  ui::onTap(*this, child("main.bg.btn_back"), bind(&Self::onClickBack), "Se_Click_Close_2");
  ui::onTap(*this, child("main.detail.gotoBtn"), bind(&Self::onClickGoto), "Se_Click_Active_Open");
  showCards();
  showProgress();
  mapEventListener(EVT_REDPOINT_REFRESH, &Self::onRedPointRefresh);
  mapEventListener(EVT_BEAUTY_STRATEGY_STATUS_REFRESH, &Self::showDetail);
  mapEventListener(EVT_ARENA_GETSEASONREWARDSCUESS, &Self::stamp);
  qelAudio::play("Se_Effect_Page_Pretty");
  PageantLook::slideIn(child("main"), {0, -60});
  getView()->runAction(act::sequence({act::delay(0.4f), act::call(bind(&Self::celebrateNews))}));
}

// ---- The cards

BeautyStrategyEntry& BeautyStrategyMediator::getEntry(size_t index) const { return _system->getList()[index]; }

Node* BeautyStrategyMediator::getCard(size_t index) {
  return child(StringFormat("main.bg.beautyInfo.beautyCard{}.card", index + 1));
}

void BeautyStrategyMediator::buildCard(size_t index) {
  const BeautyStrategyEntry& entry = getEntry(index);
  // The copy must be named "card", because getCard looks for it under that name inside its
  // numbered place.
  const Ref<Node> card = ui::copyOf(child("beautyCard"), "card");
  child(StringFormat("main.bg.beautyInfo.beautyCard{}", index + 1))->addChild(card);
  card->setText("cardBg.beautyName", Strings::get(entry.getName()));
  const Ref<Image> portrait = RoleFactory::createSingleRolePic("Model_" + entry.getHeroId(), RolePicType::kPortrait);
  ui::putInto(card->child("cardBg.heroPanel"), portrait, 0.5f);
  const Value& offset = entry.getDrawingOffset();
  // The config's offset is added to the position the portrait has after putInto, so it has to come
  // after that call.
  portrait->setPosition(portrait->getPosition() +
                        Vec2{static_cast<float>(offset[0].asNumber()), static_cast<float>(offset[1].asNumber())});
  card->setText("cardBg.lockPanel.imgLock.lockText",
                Strings::get("GuildFlower_Flower_Unlock", {{"stage", entry.getOpenStage().describe()}}));
  ui::putInto(card->child("redPointImg"), RedPoint::createDefaultNode());
  ui::onTap(*this, card->child("touchPanel"), [this, index] { onClickItem(index); });
}

void BeautyStrategyMediator::showCards() {
  for (size_t index = 0; index < _cardCount; ++index) showCard(index);
}

void BeautyStrategyMediator::showCard(size_t index) {
  const BeautyStrategyEntry& entry = getEntry(index);
  Node* card = getCard(index);
  // A page that is unlocked but whose unlock effect hasn't played still looks locked, so that
  // playUnlock has a lock to burst. Opening the page ends its newness and so removes the lock too.
  const bool isLocked = !entry.getIsUnlock() || (entry.getIsNew() && !entry.getPlayedNewAnim());
  const bool isFinished = entry.getIsStrategy() && entry.getPlayedFinishAnim();
  card->child("cardBg.lockPanel")->setVisible(isLocked);
  card->child("cardBg.finishImg")->setVisible(isFinished);
  card->child("redPointImg")->setVisible(entry.hasRedPoint());
  // Hearts appear once at least one task is reached, even if no reward is taken yet, and give way
  // to the finish mark at the end.
  card->child("cardBg.heartPanel")->setVisible(!isLocked && !isFinished && entry.getStrategyCount() > 0);
  // While hearts are pending, the selected card keeps its old pictures; filling them here would
  // give away what playHearts is about to show. Otherwise, with 2 of 5 rewards taken, hearts 1 and
  // 2 are full and 3 to 5 empty.
  if (_pendingHearts > 0 && index == _selected) return;
  for (int number = 1; number <= std::ssize(entry.getStatusList()); ++number)
    if (Image* heart = findHeart(card, number))
      heart->setPicture(number <= entry.getHeartCount() ? kFullHeart : kEmptyHeart);
}

void BeautyStrategyMediator::showProgress() {
  const auto [reached, total] = _system->getStrategyCount();
  setText("main.progressBg.progressText", Strings::get("GuildFlower_Stage_Rate", {{"num1", reached}, {"num2", total}}));
}

// If the selected heroine has all her rewards taken and hearts are still pending, the cards wait.
// The last heart leads to playCompletion, which redraws them.
void BeautyStrategyMediator::onRedPointRefresh() {
  if (_pendingHearts == 0 || !getEntry(_selected).getIsStrategy()) showCards();
}

// Runs shortly after the guide opens, and again when a reward's answer arrives after the player
// has returned to the cards.
void BeautyStrategyMediator::celebrateNews() {
  for (size_t index = 0; index < _cardCount; ++index) {
    const BeautyStrategyEntry& entry = getEntry(index);
    if (entry.getIsNew() && !entry.getPlayedNewAnim()) playUnlock(index);
    if (entry.getIsStrategy() && !entry.getPlayedFinishAnim()) playCompletion(index);
  }
}

void BeautyStrategyMediator::playUnlock(size_t index) {
  // The mark is set before the animation, so another call of celebrateNews can't start it twice.
  // The lock itself goes when showCards runs at the end.
  getEntry(index).setPlayedNewAnim(true);
  Node* card = getCard(index);
  PageantLook::burstHearts(card->child("burst"));
  card->child("cardBg.lockPanel.imgLock")
      ->runAction(act::sequence({act::scaleTo(0.25f, 1.4f), act::call(bind(&BeautyStrategyMediator::showCards))}));
}

void BeautyStrategyMediator::playCompletion(size_t index) {
  getEntry(index).setPlayedFinishAnim(true);
  Node* card = getCard(index);
  PageantLook::burstHearts(card->child("burst"));
  card->child("cardBg.heartPanel")
      ->runAction(act::sequence(
          {act::scaleTo(0.3f, 1.3f), act::scaleTo(0.3f, 1), act::call(bind(&BeautyStrategyMediator::showCards))}));
}

// ---- A heroine's page

void BeautyStrategyMediator::onClickItem(size_t index) {
  // This stays true until the page has fully turned back, so taps on cards during either turn are
  // ignored.
  if (_isDetailShown) return;
  qelAudio::play("Se_Click_Open_1");
  if (!getEntry(index).getIsUnlock()) return ui::toast(*this, "GuildFlower_Flower_None");
  _selected = index;
  _isDetailShown = true;
  // Hearts left from an earlier visit are dropped, and animations still running on the cards are
  // told through _mayPlayHearts to finish without show.
  _pendingHearts = 0;
  _mayPlayHearts = false;
  // Must come before the refresh event, whose listener redraws the cards and reads this mark for
  // the red point.
  _system->setIsNew(getEntry(index).getHeroId(), false);
  dispatch(Event(EVT_REDPOINT_REFRESH));
  showDetail();
  showHeroCard();
  qelAudio::play("Se_Effect_Page_Pretty");
  turnPage(true);
}

// Also answers the status event, so the total is refreshed even when only the cards are in view.
// An open page is rebuilt whole.
void BeautyStrategyMediator::showDetail() {
  showProgress();
  if (!_isDetailShown) return;
  _detail->show(getEntry(_selected));
  child("main.detail.gotoBtn")->setVisible(getEntry(_selected).getShowGoto());
}

void BeautyStrategyMediator::showHeroCard() {
  // The widget is made on the first visit and reused; later pages only replace its data.
  if (!_heroCard) {
    const Ref<Node> node = HeroCardShowWidget::createWidgetNode();
    node->setAnchorPoint({0.5f, 0.5f});
    ui::putInto(child("main.detail.heronode"), node);
    _heroCard = bindWidget<HeroCardShowWidget>(node.get());
  }
  const std::string id = getEntry(_selected).getHeroId();
  const HeroShowData hero = _heroProfiles->getHeroShowData(id);
  _heroCard->updateRoleInfo(Value::map({{"id", id},
                                        {"modelId", "Model_" + id},
                                        {"quality", hero.quality},
                                        {"star", hero.star},
                                        {"page", hero.innerAttrPage},
                                        {"innerAttrFull", hero.innerAttrFull},
                                        {"rareity", hero.rareity}}));
}

// One page folds into the album's spine, and the other unfolds from it.
void BeautyStrategyMediator::turnPage(bool toDetail) {
  constexpr float kSeconds = 0.18f;
  _isTurning = true;
  auto* back = child<Image>("main.bg.btn_back");
  back->setPicture(toDetail ? kGuideBackLook : kGuideCloseLook);
  back->setVisible(false);
  Node *cards = child("main.bg.beautyInfo"), *detail = child("main.detail");
  Node *leaving = toDetail ? cards : detail, *coming = toDetail ? detail : cards;
  // The leaving side narrows for 0.18 seconds and hides; the coming side waits as long, then
  // widens, so the turn takes 0.36 seconds in all. Back is refused until onPageTurned.
  leaving->runAction(act::sequence({act::scaleTo(kSeconds, 0.01f, 1), act::hide()}));
  coming->setScale(0.01f, 1);
  coming->runAction(act::sequence({act::delay(kSeconds), act::show(), act::scaleTo(kSeconds, 1, 1),
                                   act::call(bind(&BeautyStrategyMediator::onPageTurned))}));
}

void BeautyStrategyMediator::onPageTurned() {
  _isTurning = false;
  child("main.bg.btn_back")->setVisible(true);
  // The detail's visibility tells the direction: it is shown after a turn to the page and hidden
  // after a turn to the cards. Only the latter goes on to the hearts.
  if (child("main.detail")->isVisible()) return;
  _isDetailShown = false;
  _mayPlayHearts = true;
  playHearts();
}

void BeautyStrategyMediator::onClickBack() {
  if (_isTurning) return;
  if (!_isDetailShown) return close();
  turnPage(false);
}

// The map may lie beneath the guide already, with another chapter open.
void BeautyStrategyMediator::onClickGoto() {
  const bool isOverMap = getCurrentSceneMediator()->getTopViewName() == "stageView";
  dispatch(QelViewEvent(isOverMap ? EVT_SWITCH_VIEW : QEL_EVT_PUSH_VIEW, "stageView"));
}

// ---- Hearts

void BeautyStrategyMediator::onClickGetReward(int task) {
  if (_taskUnderWay) return;
  _taskUnderWay = task;
  // The index is captured because another page may be selected by the time the answer comes. With
  // nothing shown the stamp plays at once; with a rewards popup it waits for
  // EVT_ARENA_GETSEASONREWARDSCUESS. A refusal frees the task and withdraws its pending heart if
  // the selection is unchanged.
  const auto answered = [this, index = _selected](BeautyStrategySystem::Outcome outcome) {
    if (outcome == BeautyStrategySystem::Outcome::kNothingShown) stamp();
    if (outcome == BeautyStrategySystem::Outcome::kRefused) {
      _taskUnderWay = 0;
      if (index == _selected && _pendingHearts > 0) --_pendingHearts;
    } else if (!_isDetailShown) {
      celebrateNews();
    }
  };
  // Counted before the request, so that the refresh events sent ahead of the answer already find
  // the card's hearts held back.
  ++_pendingHearts;
  _system->requestReward(Value::map({{"flowerId", getEntry(_selected).getHeroId()}, {"taskId", task}}),
                         whileAlive(answered));
}

void BeautyStrategyMediator::stamp() {
  // The exchange clears the task, so a second signal finds 0 and does nothing, and the next reward
  // can be asked for.
  if (const int task = std::exchange(_taskUnderWay, 0)) _detail->playStamp(task);
}

void BeautyStrategyMediator::playHearts() {
  constexpr float kPause = 0.3f;
  const BeautyStrategyEntry& entry = getEntry(_selected);
  // A heart isn't won yet while the answer to its request is on the way.
  if (_taskUnderWay && _pendingHearts > 0 &&
      entry.getStatusList()[static_cast<size_t>(_taskUnderWay - 1)] != strategyStatus::alreadyGet)
    --_pendingHearts;
  _pendingHearts = std::min(_pendingHearts, entry.getHeartCount());
  for (int i = 0; i < _pendingHearts; ++i) {
    // The pending hearts are the last of the full ones. With 3 taken and 2 pending, the numbers
    // are 2 and 3; they are emptied first and then fill 0.3 seconds apart.
    Image* heart = findHeart(getCard(_selected), entry.getHeartCount() - _pendingHearts + 1 + i);
    if (!heart) continue;
    heart->setPicture(kEmptyHeart);
    heart->runAction(
        act::sequence({act::delay(kPause * static_cast<float>(i)), act::scaleTo(0.2f, 1.8f),
                       act::call(whileAlive([this, index = _selected, heart] { onHeartPlayed(index, heart); })),
                       act::scaleTo(0.15f, 1)}));
  }
}

void BeautyStrategyMediator::onHeartPlayed(size_t index, Image* heart) {
  BeautyStrategyEntry& entry = getEntry(index);
  // The player has opened a page since this heart was started. The effect is skipped, and a
  // finished heroine is marked as celebrated so that her card shows the finish mark directly.
  if (!_mayPlayHearts) {
    if (entry.getIsStrategy()) entry.setPlayedFinishAnim(true);
    return showCards();
  }
  heart->setPicture(kFullHeart);
  // Only the last pending heart goes on to completion or a redraw; earlier ones just fill.
  if (_pendingHearts > 0 && --_pendingHearts > 0) return;
  if (entry.getIsStrategy())
    playCompletion(index);
  else
    showCards();
}
