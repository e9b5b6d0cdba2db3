/*
 * Draws the star view or the point ring of the current hero, and sends the upgrade requests that
 * belong to them. refreshView picks the half to draw from the view state kept in _heroSystem, so
 * the choice is not held in the tab itself. Each step is first worked out as a Raise, which drives
 * what is drawn: costs, grey buttons, red points. The click handlers work the Raise out anew and
 * pass it to checkRaise before anything is sent. In the ring, _pointId and getChosenPoint decide
 * which point is marked, described, priced and lit.
 */
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenStarMediator.h"

#include <cmath>
#include <numbers>

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/view/widgets/AttributeTipFly.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"
#include "qel/rules/growth/SoulRules.h"
#include "qel/rules/strength/Strength.h"

namespace {

// A condition of type "Hero" asks for one named hero at a star. Any other type is read as a number
// of heroes of a school at a star, so a new type would need its own branch here.
std::string describeStarCondition(const Value& condition) {
  if (condition["type"] == "Hero")
    return Strings::get("Strengthen_NeedsHero",
                        {{"name", HeroArt::getHeroName(condition["hero"].text()).name}, {"star", condition["star"]}});
  return Strings::get("Strengthen_NeedsSchool", {{"amount", condition["amount"]},
                                                 {"school", HeroArt::getSchoolShortName(condition["school"].text())},
                                                 {"star", condition["star"]}});
}

}  // namespace

void StrengthenStarMediator::onSetup() {
  bindWidget<TwoLevelMainButton>("star.step.button", {.text = Strings::get("Strengthen_StarUp"),
                                                      .onClick = bind(&StrengthenStarMediator::onClickStarUp)});
  bindWidget<ThreeLevelViceButton>(
      "star.step.btn_exchange",
      {.text = Strings::get("Strengthen_Exchange"), .onClick = bind(&StrengthenStarMediator::onClickExchange)});
  bindWidget<TwoLevelMainButton>("break.button", {.text = Strings::get("Strengthen_Light"),
                                                  .onClick = bind(&StrengthenStarMediator::onClickBreak)});
  // Shares its handler with the button that lights a point. planBreakStep tells the two steps
  // apart by whether the page is full, not by which button was pressed.
  bindWidget<TwoLevelMainButton>("break.btn_page", {.text = Strings::get("Strengthen_NextPage"),
                                                    .onClick = bind(&StrengthenStarMediator::onClickBreak)});
  static constexpr ButtonHandler<StrengthenStarMediator> kBtnHandlers[] = {
      {"star.step.progbackimg.addbtn", &StrengthenStarMediator::onClickSources},
  };
  mapButtonHandlers(kBtnHandlers);
  mapEventListener(EVT_HEROSTARUP_SUCC, &StrengthenStarMediator::onStarUp);
  mapEventListener(EVT_DEBRISCHANGE_SUCC, &StrengthenStarMediator::onExchanged);
  _tipFly = autoManageObject(make<AttributeTipFly>());
  // The tips are children of "break", so their place is given in its coordinates: 56 left of the
  // ring's position and 24 above it.
  _tipFly->start(child("break"), child("break.ring")->getPosition() + Vec2{-56, 24});

  // The order must match HeroStarViewType, whose values are used as view numbers counted from 1.
  // State 1 selects buttons[0] below, state 2 selects buttons[1].
  const std::vector<Node*> buttons{child("tab_star"), child("tab_break")};
  auto* views =
      autoManageObject(make<TabController>(buttons, onTab([this](int view) {
                                             _heroSystem->setStarViewState(static_cast<HeroStarViewType>(view));
                                             refreshView();
                                           })));
  views->refreshSelectBtn(buttons[static_cast<size_t>(_heroSystem->getStarViewState()) - 1]);
}

void StrengthenStarMediator::refreshView() {
  // The drawing methods below use getHero() without a check, so they rely on this one.
  if (!getHero()) return;
  const bool showsStar = _heroSystem->getStarViewState() == HeroStarViewType::kStar;
  child("star")->setVisible(showsStar);
  child("break")->setVisible(!showsStar);
  showsStar ? showStarView() : showBreakView();
  if (showsStar) showSouls();
}

void StrengthenStarMediator::showSouls() {
  const std::vector<SoulRules::Soul> souls = SoulRules::listSouls(getHero()->getPrototype());
  // The layout sets how many places there are: the loop ends at the first star.soul_N that doesn't
  // exist. With four places and three souls, the fourth is hidden, which is why the loop goes on
  // past the last soul.
  for (size_t i = 0; Node* place = getView()->child(StringFormat("star.soul_{}", i + 1)); ++i) {
    place->setVisible(i < souls.size());
    if (i >= souls.size()) continue;
    const Value& level = getHero()->getData()["souls"][souls[i].id]["level"];
    ui::putInto(place->child("icon"),
                IconFactory::createHeroSoulIcon(Value::map({{"id", souls[i].id}, {"level", level}, {"lock", !level}})),
                0.65f);
    place->child("red_point")
        ->setVisible(SoulRules::planUnlock(_heroLookups->getStrength(), _heroId, souls[i].id).isAllowed());
    // The whole place takes the tap, and the popup gets the hero's id but not the soul's, so each
    // place opens it in the same way.
    ui::onTap(*this, place, [this] { dispatch(PopupEvent("heroSoulView", Value::map({{"heroId", _heroId}}))); });
  }
}

void StrengthenStarMediator::showStarView() {
  const Hero& hero = *getHero();
  const Raise raise = HeroGrowth::planStarUp(_heroLookups->getStrength(), _heroId);
  const bool isAtTop = raise.problem == RaiseProblem::kAtTop;
  HeroParts::showStars(child("star.stars"), hero.getStar(), hero.getInnerAttrPage(), hero.getInnerAttrFull());
  child("star.next")->setVisible(!isAtTop);
  child("star.step")->setVisible(!isAtTop);
  child("star.top")->setVisible(isAtTop);
  // There is no next star to preview here, so the gains get no second measure, and the steps
  // below, which count on star + 1, are skipped.
  if (isAtTop) return HeroParts::showGains(child("star.gains"), hero.preview(hero.getStanding()), nullptr);

  // The marker lies in "star" while the star image lies in "star.stars", so the position goes
  // through world space from one parent to the other. For a hero at star 3 it lands on starimg_4.
  // If the layout has no such image, the marker stays where it was.
  if (const Node* next = child("star.stars")->child(StringFormat("starimg_{}", hero.getStar() + 1)))
    child("star.next")
        ->setPosition(child("star")->convertToNodeSpace(next->getParent()->convertToWorldSpace(next->getPosition())));
  // Level and quality are kept and the star alone goes up by one, so the difference between the
  // two measures is the gain of this step.
  const HeroMeasure after = hero.preview({hero.getLevel(), hero.getStar() + 1, hero.getQuality()});
  HeroParts::showGains(child("star.gains"), hero.preview(hero.getStanding()), &after);
  const std::string_view fragmentId = hero.getPrototype().getFragmentId();
  ui::putInto(child("star.step.fragment"), IconFactory::createItemIcon(Value::map({{"id", fragmentId}})), 0.56f);
  // Sets the fragments in the bag against the amount that this Raise costs.
  HeroParts::showProgress(child("star.step.progbackimg"), _bagSystem->getItemCount(fragmentId),
                          raise.getCost(fragmentId));
  ui::writeInto(child("star.step.conditions"), describeStep(), 18);
  showPrice(child("star.step"), raise);
  child("star.step.red_point")->setVisible(canRaise(raise));
}

// Returns in words what the next star opens, and what it asks of other heroes.
std::string StrengthenStarMediator::describeStep() const {
  const HeroPrototype& prototype = getHero()->getPrototype();
  const auto colored = [](const std::string& text, const char* color) {
    // The text is put between markup tags, so it is escaped first. Otherwise a markup character in
    // a name would be read as part of the tags.
    return StringFormat("<font size='18' color='{}'>{}</font><br/>", color, GameStyle::escapeMarkup(text));
  };
  std::string lines;
  // The skill is looked up by the star to be reached, but the conditions below by the star that
  // the hero has now. At star 3 these are 4 and 3.
  if (const HeroDevelopSkill* skill = getHero()->getSkill(prototype.getSkillIdsByStarUnLock(getHero()->getStar() + 1)))
    lines += colored(Strings::get("Strengthen_OpensSkill", {{"name", skill->getName()}}), "#ffd45c");
  for (const Value& condition : prototype.getStarConditionByStar(getHero()->getStar()).items()) {
    // Each condition is tested alone, in a list of one, so that each line gets its own colour.
    // Testing the whole list would give one answer for all of them.
    const bool isMet = HeroGrowth::meetsStarConditions(_heroLookups->getStrength().getData(), Value::list({condition}));
    lines += colored(describeStarCondition(condition), isMet ? "#8cf06a" : "#ff7a6e");
  }
  return lines;
}

void StrengthenStarMediator::onClickStarUp() {
  if (!checkRaise(HeroGrowth::planStarUp(_heroLookups->getStrength(), _heroId))) return;
  // Must come before the request, while the hero still has its old star. onStarUp celebrates once
  // the success event arrives.
  rememberHero();
  _upgrades->requestHeroStarUp(_heroId);
}

void StrengthenStarMediator::onClickSources() {
  const std::string_view fragmentId = getHero()->getPrototype().getFragmentId();
  HeroParts::showSources(*this, fragmentId,
                         HeroGrowth::planStarUp(_heroLookups->getStrength(), _heroId).getCost(fragmentId));
}

void StrengthenStarMediator::onClickExchange() {
  const std::string currency = _heroLookups->getDebrisItemByHeroId(_heroId);
  // Without a single piece of the currency there is nothing to exchange, so the popup isn't
  // opened. This also keeps mostAtOnce at 1 or more.
  if (!_bagSystem->checkCostEnough(currency, 1, Shortage::kSource)) return;
  const auto nameOf = [](std::string_view id) {
    return Strings::get(ConfigReader::getDataByNameIdAndKey("Item", id, "Name").text());
  };
  // One piece of currency buys one fragment: priceOf returns the count itself, so 5 fragments cost
  // 5, and the amount owned is also the most that can be bought at once. The order's `done` is
  // handed on to the request.
  showPopup(*this,
            BuyTimes{.title = Strings::get("Strengthen_Exchange"),
                     .text = Strings::get("Strengthen_ExchangeText",
                                          {{"item", nameOf(currency)}, {"name", HeroArt::getHeroName(_heroId).name}}),
                     .picture = IconFactory::createItemPicPath(getHero()->getPrototype().getFragmentId()),
                     .currency = currency,
                     .priceOf = [](int64_t count) { return count; },
                     .mostAtOnce = _bagSystem->getItemCount(currency),
                     .onBuy = whileAlive([this](BuyTimes::Order order, Callback<void()> done) {
                       _upgrades->requestDebrisChange(_heroId, order.times, done);
                     })});
}

void StrengthenStarMediator::onExchanged() { HeroArt::runNumberChangeAnim(child("star.step.progbackimg.explabel")); }

void StrengthenStarMediator::showBreakView() {
  const HeroInnerAttr inner = getHero()->getInnerAttr();
  const Value& points = inner.getPoints();
  // The points are copies made anew on each refresh. Without this the ring would gather a second
  // set on top of the first.
  child("break.ring.points")->removeAllChildren();
  for (size_t i = 0; i < points.size(); ++i) showPoint(points[i], i, points.size());
  setText("break.ring.txt_page",
          StringFormat("{}/{}", inner.getPage(), getHero()->getPrototype().getInnerAttrMaxPage()));

  const Raise raise = planBreakStep();
  const Value& point = getChosenPoint();
  // A tap can also choose a lit point. Its effect is then shown, but without cost or button, as
  // there is nothing left to pay for.
  const bool isOpenPoint = point && !inner.isLit(point["Id"].text());
  const Value& nextPage = getHero()->getPrototype().getInnerAttrConfig(inner.getPage() + 1);
  // There is no point when the page is fully lit and none was tapped. The line then names the star
  // that the next page needs, or says that all pages are done if the prototype has no further
  // page.
  setText("break.txt_effect",
          point      ? develop::SkillPrototype::getAttrEffectDesc(point["AttrEffect"].text(), inner.getPage())
          : nextPage ? Strings::get("Strengthen_PageNeedsStar", {{"star", nextPage["Star"]}})
                     : Strings::get("Strengthen_AllPagesDone"));
  child("break.cost")->setVisible(isOpenPoint);
  fillCostLine(*this, child("break.cost"), raise.costs, {.fontSize = 20});
  child("break.button")->setVisible(isOpenPoint);
  // Shown for a full page even if the hero's star is too low for the next one. The loop below then
  // greys it, as long as canRaise refuses the step.
  child("break.btn_page")->setVisible(inner.isFull() && nextPage);
  for (const char* button : {"break.button", "break.btn_page"}) child(button)->setGray(!canRaise(raise));
}

// Places the points clockwise from the top, since sine gives x and cosine gives y. With 8 points,
// index 0 sits at (0, 118) and index 2, a quarter turn on, at (118, 0).
void StrengthenStarMediator::showPoint(const Value& point, size_t index, size_t count) {
  constexpr float kRadius = 118;
  const std::string id = point["Id"].asText();
  const bool isLit = getHero()->getInnerAttr().isLit(id);
  const float angle = 2 * std::numbers::pi_v<float> * float(index) / float(count);
  const Value& kinds = ConfigReader::getDataByNameIdAndKey("SkillAttrEffect", point["AttrEffect"], "AttrType");
  Ref<Node> node = ui::copyOf(child("clone_point"), std::to_string(index + 1));
  node->setPosition(kRadius * std::sin(angle), kRadius * std::cos(angle));
  node->child("lit")->setVisible(isLit);
  // Asks getChosenPoint instead of comparing with _pointId, so that the first unlit point is
  // marked before the player has tapped any.
  node->child("chosen")->setVisible(getChosenPoint()["Id"] == id);
  node->setText("txt", HeroAttrTypeConfig::getAttName(kinds[0].text()));
  ui::onTap(*this, node.get(), [this, id] {
    _pointId = id;
    refreshView();
  });
  child("break.ring.points")->addChild(node);
}

// Returns the point that the player has chosen, or the first that isn't lit. `Value()` if there is neither.
const Value& StrengthenStarMediator::getChosenPoint() const {
  // The method returns a reference, so the empty value has to outlive the call.
  static const Value kNone;
  const HeroInnerAttr inner = getHero()->getInnerAttr();
  // A chosen id that isn't on the current page matches nothing and gives the empty value. It
  // doesn't fall back to the first unlit point, so _pointId has to be cleared when the hero or
  // page changes.
  for (const Value& point : inner.getPoints().items())
    if (_pointId.empty() ? !inner.isLit(point["Id"].text()) : point["Id"] == _pointId) return point;
  return kNone;
}

// A full page leads to the next page, any other page to the chosen point. onClickBreak splits its
// requests by the same test, so the two must stay in step.
Raise StrengthenStarMediator::planBreakStep() const {
  return getHero()->getInnerAttrFull()
             ? HeroGrowth::planInnerPage(_heroLookups->getStrength(), _heroId)
             : HeroGrowth::planInnerPoint(_heroLookups->getStrength(), _heroId, getChosenPoint()["Id"].text());
}

void StrengthenStarMediator::onClickBreak() {
  if (!checkRaise(planBreakStep())) return;
  // Copied before _pointId is cleared, because getChosenPoint would then answer with the first
  // unlit point instead of the one that was checked. Clearing it lets the choice move on to the
  // next unlit point after the request.
  const Value point = getChosenPoint();
  _pointId.clear();
  if (getHero()->getInnerAttrFull()) return _upgrades->requestUpInnerAttribute(_heroId);
  // The text is made before the request, with the page on which the point is being lit. The tip
  // itself waits for the request's callback.
  const std::string gain =
      develop::SkillPrototype::getAttrEffectDesc(point["AttrEffect"].text(), getHero()->getInnerAttrPage());
  _upgrades->requestUpInnerAttributePoint(_heroId, point["Id"].text(),
                                          whileAlive([this, gain] { _tipFly->addTip(gain); }));
}
