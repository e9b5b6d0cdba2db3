/*
 * Runs the foods panel as a chain of callbacks. A tap on an open food is kept in `_tap` and opens
 * the popup; an animated refresh then hands that place to the strip. The strip reports back
 * whether the row got completed, which leads either to the title and then the scroll, or to the
 * scroll alone. Each of these paths ends in `playAttrAnim`, which lifts the "block" node that
 * holds the touches meanwhile. Plain refreshes skip the chain, and the tables of food are built
 * separately from them.
 */
#include "qel/gameplay/heroes/collection/view/hero/FavorFoodWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorAttrScroll.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorFoodStrip.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

Ref<Node> FavorFoodWidget::createWidgetNode() { return Layouts::load("asset/ui/collect/favor_foods.csb"); }

FavorFoodWidget::FavorFoodWidget(Node* node, const Options&) : BaseWidget(node) {
  FavorParts::fitPanel(node);
  Node* strip = child("strip");
  _stripPlace = strip->getPosition();
  // The panel stays centred, so it moves by half of what the window gains. Moving the strip back
  // by the same half keeps it at the window's edge: 100 more in width shifts it by -50.
  // `_stripPlace` has to follow, as `playBottomAnim` puts the strip back there, and the strip
  // itself is moved relative to where it is because it may be in the middle of its slide.
  growWithWindow(*strip, whileAlive([this, strip](Size more) {
    const Vec2 way{more.width / -2, more.height / -2};
    _stripPlace = _stripPlace + way;
    strip->setPosition(strip->getPosition() + way);
    GameStyle::resizeWidgetByDelta(strip->child("list"), more.width, 0);
  }));
}

void FavorFoodWidget::userInject() {
  _scroll = bindWidget<FavorAttrScroll>("attrs");
  _strip = bindWidget<FavorFoodStrip>("strip", {.onTap = bind(&FavorFoodWidget::onClickFood),
                                                .onRowCompleted = bind(&FavorFoodWidget::onRowCompleted),
                                                .onRowUnchanged = bind(&FavorFoodWidget::playAttrAnim)});
}

const CollectHero& FavorFoodWidget::getRecord() const { return *_collectionSystem->getHeroRecord(_heroId); }

void FavorFoodWidget::refreshFavorPanel(std::string_view heroId, bool isAnimated) {
  constexpr float kLongestBlockSeconds = 5;
  if (!heroId.empty()) _heroId = heroId;
  Node* block = child("block");
  // Cancels the timer of an earlier animated refresh, which would otherwise cut this one short.
  block->stopAllActions();
  block->setVisible(isAnimated);
  _addsRow = false;
  setText("txt_level", Strings::get("Collect_UI4", {{"FavorLevel", _collectionSystem->getFavorLevel(_heroId)}}));
  _strip->setHero(_heroId);
  _scroll->refresh(_heroId, isAnimated);
  if (!isAnimated) return showTitle(false);
  // The timer must be set before `playMaking`. If that returns false, `showAtOnce` stops the
  // block's actions and so cancels the timer; set afterwards, it would still fire five seconds
  // later.
  block->runAction(act::sequence({act::delay(kLongestBlockSeconds), act::call(bind(&FavorFoodWidget::showAtOnce))}));
  // Takes the row out of `_tap`, so that one tap is animated once. Rows count from 1, so a further
  // animated refresh without a new tap asks for row 0 and goes straight to the end result.
  if (!_strip->playMaking(std::exchange(_tap.row, 0), _tap.slot)) showAtOnce();
}

void FavorFoodWidget::playBottomAnim() {
  constexpr float kStripHeight = 186;
  _strip->rebuild();
  Node* strip = _strip->getView();
  // A slide that was cut off would leave the strip below its place, so it is stopped and the place
  // restored before the next one begins.
  strip->stopAllActions();
  strip->setPosition(_stripPlace);
  strip->runAction(act::sequence({SlideInAction(strip, 0.2f, {0, -kStripHeight}), act::call(whileAlive([this] {
                                    _strip->playOpenings();
                                    setupClickEnvs();
                                  }))}));
}

void FavorFoodWidget::refreshFoodCells() {
  _strip->rebuild();
  _strip->playOpenings();
}

void FavorFoodWidget::onClickFood(const Value& food) {
  if (toCollectLockType(food["status"]) == CollectLockType::kLock) {
    dispatch(ShowTipEvent(
        Strings::get("Collection_Text12", {{"heroName", HeroArt::getHeroName(food["heroId"].text()).name},
                                           {"quality", _heroLookups->getQualityName(food["condition"])}})));
    return;
  }
  qelAudio::play("Se_Click_Common_4");
  // Keeps the phase from before the making. `hasReachedTitle` compares it with the record after
  // the making, when the phase may have moved on.
  _tap = {getRecord().getCurPhase(), food["index"].asInt32(), food["foodIndex"].asInt32()};
  dispatch(PopupEvent("FoodMakePopView", food));
}

// A title is reached if the phase has changed since the tap, or if it is done and stays the
// present one because the next row is still covered. With 4 rows, a finished phase 3 passes, as 3
// == 4 - 1. The highest phase has no row after it and is therefore checked by itself.
bool FavorFoodWidget::hasReachedTitle() const {
  const int phase = getRecord().getCurPhase();
  const bool isLastRow = phase == _strip->countRows() - 1 || phase == CollectHero::getMaxPhase();
  return phase != _tap.phase || (getRecord().getCurPhaseDone() && isLastRow);
}

// Shows the title of the last phase that is done. If none is, the first frame of the first title says so.
void FavorFoodWidget::showTitle(bool plays) {
  constexpr int kTitleIsShown = 26;
  const int donePhases = getRecord().countDonePhases();
  const auto [clipName, sound] = CollectionSystem::getPhaseAnimName(donePhases);
  const Ref<Clip> title = Clip::create(clipName);
  title->setName("clip");
  child("title")->removeAllChildren();
  child("title")->addChild(title);
  FavorParts::stopAtEnd(title.get());
  // The title drives what follows a completed row: the scroll and the new row wait until its play
  // gets to this frame.
  title->addFrameCallback(kTitleIsShown, bind(&FavorFoodWidget::onTitleShown));
  if (plays)
    qelAudio::play(sound);
  else if (donePhases == 0)
    title->stopAt(1);
  else
    FavorParts::showLastFrame(title.get());
}

void FavorFoodWidget::onRowCompleted() {
  if (!hasReachedTitle()) return showAtOnce();
  // Must be set before the title plays, as `onTitleShown` reads and clears it to add the next row
  // just once.
  _addsRow = true;
  showTitle(true);
}

void FavorFoodWidget::onTitleShown() {
  playAttrAnim();
  if (std::exchange(_addsRow, false)) refreshFoodCells();
}

void FavorFoodWidget::playAttrAnim() {
  _scroll->playChanges();
  // Stops the fallback timer as well, so that `showAtOnce` can't run after the animations have
  // ended normally.
  child("block")->stopAllActions();
  child("block")->setVisible(false);
}

// Shows the end result at once. Called if the animations have nothing to begin with, or have got stuck.
void FavorFoodWidget::showAtOnce() {
  showTitle(false);
  playAttrAnim();
  refreshFoodCells();
}

void FavorFoodWidget::setupClickEnvs() {
  const Ref<story::StoryDirector> director = getInjector()->getInstance<story::StoryDirector>();
  if (director->getGuideAgent().isSaved("collectGuide")) return;
  const auto tapFirstFood = [this](Node*, TouchEventType type) {
    constexpr std::string_view kGuidedHero = "H001";
    const CollectHero* guided = _collectionSystem->getHeroRecord(kGuidedHero);
    if (!guided || type != TouchEventType::kEnded) return;
    const std::string favorId = getRecord().getPhaseShowIdList().front();
    // Builds the same fields as the strip's `onTap`, so a guided tap takes the same way as a real
    // one. A favour without a status counts as locked and leads to the tip.
    onClickFood(Value::map({{"heroId", kGuidedHero},
                            {"phaseId", favorId},
                            {"status", guided->getPhaseStatusById(favorId).value_or(CollectLockType::kLock)},
                            {"condition", guided->getConditionList()[1]},
                            {"index", 1},
                            {"foodIndex", 1}}));
  };
  // The tap area is registered before the director is told that the view waits. It is told even if
  // the first row isn't in sight.
  if (Node* food = _strip->findFood(1, 1))
    director->setClickEnv("favorFood.make_food_btn", food, whileAlive(tapFirstFood));
  director->notifyWaiting("enter_favor_food_view");
}
