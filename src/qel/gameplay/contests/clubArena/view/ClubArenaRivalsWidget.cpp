/*
 * Shows a theme's rivals as a row of cards and leads a tap on one to a quick battle or to the
 * line-up screen. `showTheme` must come first, since the refreshes and tap handlers read the theme
 * it stores. The counts and prices come from the system's `ClubArena` each time, so they are drawn
 * anew after a purchase or a change of rivals. A challenge without any attempts left goes through
 * the purchase and then starts again from its first check.
 */
#include "qel/gameplay/contests/clubArena/view/ClubArenaRivalsWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/stage/Aim.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

// The cards stand edge to edge: with a width of 200, indexes 0, 1 and 2 give x = 0, 200 and 400.
Vec2 getCardPlace(const Node& card, size_t index) { return {card.getWidth() * static_cast<float>(index), 0}; }

void showInRedIf(Text* label, bool isShort) { label->setTextColor(Color::hex(isShort ? 0xff4550 : 0xffffff)); }

}  // namespace

void ClubArenaRivalsWidget::userInject() {
  // The callback is empty here because a purchase from this button leads to no battle.
  // `onChallengeClicked` passes one that resumes its challenge.
  ui::onTap(*this, child("count.btn_add"), [this] { onAddTimesClicked({}); });
  ui::onTap(*this, child("count.btn_change"), [this] { onChangePlayerClicked(); });
  child("count.cost.icon")->addChild(IconFactory::createSimplePic(CurrencyIdKind::kDiamond, 28));
}

void ClubArenaRivalsWidget::showTheme(const Ref<ClubArenaThemeEntry>& theme) {
  _theme = theme;
  refreshMyChallengeInfo();
  refreshMyChallengeTimes();
}

// A card is copied from the template only when the list reaches an index that has none yet. Later
// refreshes fill the same cards again, so `_cards[i]` stays the card of the rival at index i. The
// `rivals` node holds the cards, and `_cards` keeps bare pointers to them.
void ClubArenaRivalsWidget::refreshMyChallengeInfo() {
  const auto& rivals = _theme->getPlayerListOj().getList();
  for (size_t i = 0; i < rivals.size(); ++i) {
    if (i == _cards.size()) {
      const Ref<Node> card = ui::copyOf(child("clone_card"), std::to_string(i + 1));
      child("rivals")->addChild(card);
      _cards.push_back(card.get());
      card->setPosition(getCardPlace(*card, i));
    }
    refreshPlayerCellByIndex(i, rivals[i]);
  }
}

void ClubArenaRivalsWidget::refreshPlayerCellByIndex(size_t index, const ClubArenaChallengePlayer& rival) {
  Node* card = _cards[index];
  card->setText("rank.txt_rank", ClubArenaParts::describeRank(rival.getRank()));
  // The rank text has to be set before this, since the arrangement depends on how wide it is.
  GameStyle::autoArrangeWidgetsHorizontally(card->child("rank"), 6);
  GameStyle::autoCenteredHorizontally(card->child("rank"));
  showFigure(card, rival);
  card->setText("txt_combat", Strings::get("Arena_Combat", {{"combat", rival.getCombat()}}));
  const std::string name = rival.getNickName();
  GameStyle::textRunHorizontalScrollAction(card->child<Text>("name.txt"),
                                           name.empty() ? Strings::get("Game_Update_Error") : name, true);
  // Club ids are compared only if the player has joined a club.
  card->child("mate")->setVisible(_clubSystem->getHasJoinClub() && rival.getClubId() == _clubSystem->getClubId());
  card->setText("txt_server", ClubArenaParts::describeServer(*this, rival.getSecId()));

  // The tap handler gets its own copy of the rank, id and kind of battle, so it challenges the
  // rival that the card showed, even if the list has been replaced since. It is also independent
  // of the `rival` reference, which need not outlive this call.
  const Challenge challenge{rival.getRank(), rival.getRid(), checkQuickPk(rival)};
  auto* button = card->child<Button>("btn_challenge");
  button->setTitleText(Strings::get(challenge.isQuickPk ? "STAGE_SWEEP_Challenge" : "ClubArena_Challenge"));
  // Gray is only the look. The tap handler is set in either case, and `onChallengeClicked` checks
  // again, since the answer may have changed after the card was drawn.
  button->setGray(!_system->checkCanChallenge(false));
  ui::onTap(*this, button, [this, challenge] { onChallengeClicked(challenge); });
}

void ClubArenaRivalsWidget::showFigure(Node* card, const ClubArenaChallengePlayer& rival) {
  const std::string heroId = rival.getFirstHeroId().empty() ? "H002" : rival.getFirstHeroId();
  Node* place = card->child("figure");
  // The place remembers which hero it shows, so a refresh with the same hero keeps the running
  // figure instead of building it again. If no figure can be created, the place stays empty.
  if (place->getUserValue("heroId") != heroId) {
    place->setUserValue("heroId", heroId);
    place->removeAllChildren();
    const Value& model = ConfigReader::getRecordById("HeroBase", heroId)["BattleModel"];
    if (const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(model.text())) {
      figure->setScale(0.5f);
      place->addChild(figure);
    }
  }
  // This is set on each refresh, even if the figure is kept, because another rival may have the
  // same first hero. The theme's id is read at the touch, the rival's id now.
  card->child("touch")->addTouchEventListener(whileAlive([this, rid = rival.getRid()](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) ClubArenaParts::onClickRankCellPanel(*this, rid, _theme->getId());
  }));
}

bool ClubArenaRivalsWidget::checkQuickPk(const ClubArenaChallengePlayer& rival) const {
  return ClubArenaRules::isQuickPk({_theme->getRank(), _theme->getCombat()}, {rival.getRank(), rival.getCombat()});
}

// The price list is indexed by the purchases already made: the first purchase costs entry 0, and
// after two purchases the next costs entry 2. The change of rivals works the same way with its own
// list and count.
Value ClubArenaRivalsWidget::getNextPurchaseCost() const {
  return ConfigReader::getConfigValue("ClubArena_BuyChallengeTimes")[_system->getClubArena().getBuyTimes()];
}

Value ClubArenaRivalsWidget::getNextChangeCost() const {
  return ConfigReader::getConfigValue("ClubArena_ChangeEnemy_Cost")[_system->getClubArena().getChangePlayerTimes()];
}

// More attempts are offered only when none are left: at 0/5 the count is red and the add button
// appears, at 1/5 it is white and the button is hidden.
void ClubArenaRivalsWidget::refreshMyChallengeTimes() {
  const ClubArena& arena = _system->getClubArena();
  const bool isUsedUp = arena.getChallengeTimes() <= 0;
  setText("count.txt_times", StringFormat("{}/{}", arena.getChallengeTimes(), arena.getMaxChallengeTimes()));
  showInRedIf(child<Text>("count.txt_times"), isUsedUp);
  child("count.btn_add")->setVisible(isUsedUp);
  child("count.btn_add")->setGray(!getNextPurchaseCost() || !_system->checkCanChallenge(false));
  showChangeCost();
}

// A missing price hides the cost and grays the button, while a price that is present but not on
// reads as free. With a price of 20, a player who has 20 diamonds sees red and one who has 21 sees
// white.
void ClubArenaRivalsWidget::showChangeCost() {
  const Value cost = getNextChangeCost();
  child("count.cost")->setVisible(!cost.isNothing());
  setText("count.cost.txt", cost.isOn() ? cost.asText() : Strings::get("MYTH_BOX_COST_FREE"));
  // Red is meant also for a price that would take the player's last diamond.
  showInRedIf(child<Text>("count.cost.txt"), cost.isOn() && cost.asInt() >= _bagSystem->getDiamond());
  child("count.btn_change")->setGray(!cost || !_system->checkCanChallenge(false));
}

// The outer cards close in on the middle one: card 0 starts 60 to the left of its place, card 1 in
// place and card 2 60 to the right. They stay hidden for `delay` and then move and fade in
// together.
void ClubArenaRivalsWidget::runPlayerListAnim(float delay) {
  constexpr float kSlide = 60, kSeconds = 0.12f;
  for (size_t i = 0; i < _cards.size(); ++i) {
    Node* card = _cards[i];
    const Vec2 place = getCardPlace(*card, i);
    // A run that is still going would fight with the new one over position and opacity.
    card->stopAllActions();
    card->setVisible(false);
    card->setOpacity(0);
    card->setPosition(place + Vec2{kSlide * (static_cast<float>(i) - 1), 0});
    card->runAction(act::sequence(
        {act::delay(delay), act::show(), act::spawn({act::moveTo(kSeconds, place), act::fadeIn(kSeconds)})}));
  }
}

void ClubArenaRivalsWidget::onChallengeClicked(const Challenge& challenge) {
  if (!_system->checkCanChallenge(true)) return;
  // After the purchase the whole method runs again for the same rival, so both checks are repeated
  // with the new count.
  if (_system->getClubArena().getChallengeTimes() <= 0)
    return onAddTimesClicked([this, challenge] { onChallengeClicked(challenge); });
  qelAudio::play("Se_Click_Open_2");
  // A quick battle needs no line-up, so it skips the rival's team and the line-up screen.
  if (challenge.isQuickPk) return _system->requestQuickEnterBattle(_theme->getId(), challenge.rank, challenge.rid);
  const Value data = Value::map(
      {{"themeId", _theme->getId()}, {"rank", challenge.rank}, {"rid", challenge.rid}, {"myRank", _theme->getRank()}});
  _system->requestRivalTeamInfo(
      _theme->getId(), challenge.rank, challenge.rid, whileAlive([this, data](const Value& rival) {
        // The captured `data` is const inside the lambda, so the response is added to a copy.
        dispatch(ViewEvent(EVT_PUSH_VIEW, "ClubArenaEmbattleView", {}, Value(data).set("response", rival)));
      }));
}

void ClubArenaRivalsWidget::onAddTimesClicked(Callback<void()> then) {
  // A ticket goes before diamonds: with one in the bag the purchase takes it whatever the price,
  // and goes through even if there is no price left. The choice is made before the popup opens and
  // is kept for the answer, so the player pays with what the popup offered.
  const bool usesTicket = _bagSystem->getItemCount(ClubArenaSystem::getTicketId()) > 0;
  const Value price = getNextPurchaseCost();
  if (!price && !usesTicket) return ui::toast(*this, "ClubArenaTheme_TIP13");
  if (!_system->checkCanChallenge(true)) return;
  qelAudio::play("Se_Click_Open_2");
  // The count is redrawn before `then` runs, since `then` may go straight on to a challenge.
  const auto goOn = whileAlive([this, then](const Value&) {
    refreshMyChallengeTimes();
    then();
  });
  // The popup only returns an answer. The ticket or the diamonds are spent here, after a
  // confirmation.
  dispatch(PopupEvent("ClubArenaBuyTimeTipView", Value::map({{"diamond", price}, {"useTicket", usesTicket}}),
                      whileAlive([this, usesTicket, goOn](const Value& answer) {
                        if (!isConfirmed(answer)) return;
                        if (usesTicket)
                          _bagSystem->requestUseItem(ClubArenaSystem::getTicketId(), 1, goOn);
                        else
                          _system->requestBuyChallengeTimes(_theme->getId(), goOn);
                      })));
}

void ClubArenaRivalsWidget::onChangePlayerClicked() {
  if (!_system->checkCanChallenge(true)) return;
  const Value cost = getNextChangeCost();
  if (!cost) return ui::toast(*this, "ClubArenaTheme_TIP12");
  qelAudio::play("Se_Click_Common_2");
  if (!_bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, cost.asInt(), Shortage::kSource)) return;
  _system->requestRefreshRivals(_theme->getId(), whileAlive([this](const Value&) {
                                  // A quick second tap would change the rivals again, for a higher price.
                                  Aim::endRow();
                                  // This redraws the cards as well as the count and the next
                                  // price. The animation comes after it, so that it moves the new
                                  // rivals in.
                                  showTheme(_theme);
                                  runPlayerListAnim();
                                }));
}
