/*
 * Shows the chosen team on the field and lets the player rearrange it. `_members`, a map from
 * position to hero id, is a draft: `put` changes it during arranging, and only `onClickSave` sends
 * it. `showTeam` loads the draft from the team again, which is also how cancelling discards
 * changes. `showMembers` turns the draft into `_cards`, and `showFreeHeroes` relies on those
 * cards, so it has to run second. Leaving the view or switching teams passes through
 * `afterLeavingChanges`.
 */
#include "qel/gameplay/contests/wof/view/team/WOFTeamMediator.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/stage/Stage.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/wof/WOFEvents.h"
#include "qel/gameplay/contests/wof/view/WOFQuestion.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamInfoWidget.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFTeamMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  // The picture stands so high that the places lie on its road, and still covers the window.
  constexpr float kRise = 100;
  Node* road = child("road");
  const Size window = Stage::getWindowSize();
  // The largest factor wins, and the picture never shrinks below its own size. A picture of 800 by
  // 700 in a window of 1000 by 600 needs 1.25 for the width and 800 / 700, about 1.14, for the
  // height, so it gets 1.25.
  road->setScale(std::max({1.f, window.width / road->getWidth(), (window.height + 2 * kRise) / road->getHeight()}));
}

void WOFTeamMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  auto leave = [this] { afterLeavingChanges(whileAlive([this] { dismiss(); })); };
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("WOF_Teams"),
                                             .currencyInfo = {"IR_Forage", "IR_Diamond"},
                                             .onBack = leave,
                                             .currencyBarStyle = CurrencyBarStyle::kWOF});
  _list = bindWidget<WOFTeamListWidget>("teams", {[this](int, Callback<void()> done) {
                                          afterLeavingChanges(whileAlive([this, done] {
                                            // `done` has to run before `showTeam`, which asks the
                                            // list for its current team.
                                            done();
                                            showTeam();
                                          }));
                                        }});
  bindWidget<TwoLevelMainButton>(
      "buttons.btn_arrange", {.text = Strings::get("WOF_Arrange"), .onClick = bind(&WOFTeamMediator::onClickArrange)});
  bindWidget<TwoLevelViceButton>(
      "buttons.btn_cure", {.text = Strings::get("WOF_TITLE_CURE"), .onClick = bind(&WOFTeamMediator::onClickCure)});
  bindWidget<TwoLevelViceButton>("buttons.btn_swap", {.text = Strings::get("WOF_Swap"), .onClick = [this] {
                                                        dispatch(ViewEvent(EVT_PUSH_VIEW, "wofChangeTeamMembersView"));
                                                      }});
  bindWidget<ThreeLevelMainButton>("strip.btn_save",
                                   {.text = Strings::get("WOF_Save"), .onClick = bind(&WOFTeamMediator::onClickSave)});
  bindWidget<ThreeLevelViceButton>("strip.btn_cancel",
                                   {.text = Strings::get("Common_Cancel"), .onClick = [this] { setArranging(false); }});
  mapEventListener(EVT_WOF_SYNC_DIFF, &WOFTeamMediator::onSynchronized);
  // Comes last because it draws the whole view for the first time and needs `_list` to be bound.
  setArranging(false);
}

void WOFTeamMediator::onSynchronized() {
  _list->refreshView();
  // During arranging the draft stays, so a synchronization doesn't throw away unsaved moves.
  if (!_isArranging) _members = getTeam().getMembers();
  showMembers();
}

void WOFTeamMediator::setArranging(bool isArranging) {
  _isArranging = isArranging;
  _list->setViewMode(isArranging);
  child("buttons")->setVisible(!isArranging);
  child("strip")->setVisible(isArranging);
  showTeam();
}

void WOFTeamMediator::showTeam() {
  _members = getTeam().getMembers();
  showMembers();
  if (_isArranging) showFreeHeroes();
}

// Cards are reused by hero id, so a hero who only changes place keeps his card. The old cards move
// to `left`, each one still needed is taken back out, and the rest are removed at the end.
void WOFTeamMediator::showMembers() {
  std::map<std::string, WOFTeamFighterWidget*> left = std::exchange(_cards, {});
  int64_t combat = 0;
  for (const auto& [position, heroId] : _members) {
    const Ref<Hero> hero(_heroLookups->getHeroById(heroId));
    if (!hero) continue;
    // Leaves null behind, and `[]` also adds a null entry for a hero without a card. The loop over
    // `left` therefore skips nulls, or it would touch cards that are in use or were never made.
    WOFTeamFighterWidget* card = std::exchange(left[heroId], nullptr);
    if (!card) {
      const Ref<Node> node = WOFTeamFighterWidget::createWidgetNode();
      node->setName(heroId);
      child("field")->addChild(node);
      card = bindWidget<WOFTeamFighterWidget>(node.get(),
                                              {hero, whileAlive([this, id = heroId](Node* sender, TouchEventType type) {
                                                 onTouchHero(id, sender, type);
                                               })});
    }
    card->setPosition(getPlace(position)->getPosition());
    card->refreshInfoAndTaskView();
    _cards[heroId] = card;
    combat += hero->getCombatWithoutPos(GameEnvType::kWOF);
  }
  for (const auto& [heroId, card] : left) {
    if (!card) continue;
    card->getView()->removeFromParent();
    releaseObject(card);
  }
  setText("txt_combat", Strings::get("WOF_Combat", {{"combat", combat}}));
  setText("txt_hint", Strings::get(_isArranging ? "WOF_Arrange_Hint" : "WOF_Team_Location",
                                   {{"pos", WOFGetFormatTextByLogicExt(getTeam().getLocation())}}));
}

void WOFTeamMediator::showFreeHeroes() {
  auto* list = child<ListView>("strip.list");
  list->removeAllItems();
  std::vector<std::string> ids = _heroLookups->getOwnHeroIds();
  // Strongest first; heroes of equal strength keep the order of the lookup.
  std::ranges::stable_sort(ids, std::greater(), [this](const std::string& id) {
    return _heroLookups->getHeroById(id)->getCombatWithoutPos();
  });
  for (const std::string& id : ids) {
    const int team = findFighter(id) ? findFighter(id)->getTeamIndex() : 0;
    // Leaves out heroes with a card on the field and those in another team. A hero just taken out
    // of this draft still carries this team's index, so he is listed and can be put back.
    if (_cards.contains(id) || (team != 0 && team != getTeam().getIndex())) continue;
    const Ref<Node> cell = ui::copyOf(child("strip.cell"));
    WOFTeamIconWidget(cell->child("icon")).showHero(*_heroLookups->getHeroById(id));
    cell->addTouchEventListener(
        whileAlive([this, id](Node* sender, TouchEventType type) { onTouchHero(id, sender, type); }));
    list->pushItem(cell);
  }
}

void WOFTeamMediator::onClickArrange() {
  if (const char* tip = WOFGetAwayTip(getTeam()))
    dispatch(ShowTipEvent(Strings::get(tip)));
  else
    setArranging(true);
}

void WOFTeamMediator::onClickSave() {
  // Arranging ends only in the callback, so the draft stays on screen until then.
  _wOFSystem->requestEmbattle(getTeam().getIndex(), _members, {}, whileAlive([this] { setArranging(false); }));
}

void WOFTeamMediator::onClickCure() {
  dispatch(PopupEvent("wofCureTeamMembersView", Value::map({{"teamIndex", getTeam().getIndex()}})));
}

void WOFTeamMediator::afterLeavingChanges(Callback<void()> goOn) {
  // Positions count too: the same heroes in other places are a change, while moving a hero away
  // and back is none.
  if (!_isArranging || _members == getTeam().getMembers()) return goOn();
  dispatch(WOFQuestion("wofOneStrNoticeView", Strings::get("WOF_IMPORTANT_TIP"), Strings::get("WOF_Unsaved"), goOn));
}

// A touch is cancelled if the finger is lifted away from the node, and also when the strip scrolls.
void WOFTeamMediator::onTouchHero(const std::string& heroId, Node* sender, TouchEventType type) {
  if (!_isArranging) return;
  Node* dragged = child("node_hero");
  const bool isOver = type == TouchEventType::kEnded || type == TouchEventType::kCancelled;
  if (type == TouchEventType::kBegan) WOFTeamIconWidget(dragged).showHero(*_heroLookups->getHeroById(heroId));
  // The dragged icon shows only between moves, so both ways of ending a touch hide it.
  dragged->setVisible(type == TouchEventType::kMoved);
  dragged->setPosition(getView()->convertToNodeSpace(sender->getTouchMovePosition()));
  // A touch that ended in scrolling the strip must not place or remove a hero.
  if (!isOver || child<ListView>("strip.list")->isDragging()) return;

  int position = findPosition(sender->getTouchEndPosition());
  // A tap on a hero in the strip hits no place, so he gets the lowest free one: with 1 and 3
  // taken, that is 2. If none is free the position stays 0 and `put` does nothing. For a hero with
  // a card, 0 means he was dropped outside and leaves the team.
  const bool isTapOnStrip = type == TouchEventType::kEnded && !_cards.contains(heroId);
  for (int free = 1; isTapOnStrip && position == 0 && free <= WOFRules::kPositions; ++free)
    if (!_members.contains(free)) position = free;
  put(heroId, position);
}

int WOFTeamMediator::findPosition(Vec2 worldPoint) {
  // Cards are tried before places, so where a card overlaps a neighbouring place, the card's own
  // position wins. The `contains` check keeps `[]` from adding a null card for a hero who has
  // none.
  for (const auto& [position, heroId] : _members)
    if (_cards.contains(heroId) && _cards[heroId]->checkCollision(worldPoint)) return position;
  for (int position = 1; position <= WOFRules::kPositions; ++position)
    if (getPlace(position)->hitTest(worldPoint)) return position;
  return 0;
}

const char* WOFTeamMediator::findMoveProblem(const std::string& heroId) const {
  // A hero without a fighter counts as idle and may be moved.
  const WOFFighterState state = findFighter(heroId) ? findFighter(heroId)->getState() : WOFFighterState::kIdle;
  return state == WOFFighterState::kCuring   ? "WOF_CURING_TIP"
         : state == WOFFighterState::kInjury ? "WOF_Tip_TeamInjury"
                                             : nullptr;
}

void WOFTeamMediator::put(const std::string& heroId, int position) {
  const auto found = std::ranges::find(_members, heroId, &WOFTeam::Members::value_type::second);
  const int from = found == _members.end() ? 0 : found->first;
  if (from == position) return;
  const std::string other = _members.contains(position) ? _members[position] : "";
  // In a swap both heroes move, so either one can block it.
  const char* problem = findMoveProblem(heroId) ? findMoveProblem(heroId) : findMoveProblem(other);
  // Only a newcomer on an empty place makes the team larger; replacing or swapping keeps its size.
  if (from == 0 && other.empty() && _members.size() >= WOFRules::kTeamSize) problem = "WOF_Team_Full";
  if (problem) {
    dispatch(ShowTipEvent(Strings::get(problem)));
    return;
  }
  // For a newcomer `from` is 0, which is no position, so nothing is erased. When A on 1 is dropped
  // on B on 3, 1 is erased, 3 becomes A and 1 becomes B. A newcomer dropped on B simply replaces
  // him.
  _members.erase(from);
  if (position != 0) _members[position] = heroId;
  if (from != 0 && !other.empty()) _members[from] = other;
  showMembers();
  showFreeHeroes();
}
