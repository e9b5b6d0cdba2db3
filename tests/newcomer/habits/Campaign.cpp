// What the newcomer does in the main, elite and hard stage and in the adventure.
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/view/map/StageMediator.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

int64_t getEnergy(Newcomer& me) { return me.system<BagSystem>().getPower(); }

void turnTo(Newcomer& me, const BaseStageMap& map) {
  me.goBackTo("stageView");
  const auto screen = [&]() -> StageMediator& { return dynamic_cast<StageMediator&>(*me.getScreen()); };
  if (screen().getCurStageType() != map.getType()) me.tap(StringFormat("tab_{}", static_cast<int>(map.getType())));
  for (int turns = 0; screen().getMapIndex() != map.getIndex(); ++turns) {
    if (turns > 50) throw Newcomer::Stuck("the newcomer turns the pages and doesn't get to the map " + map.getId());
    me.tap(screen().getMapIndex() < map.getIndex() ? "right_arrow_btn" : "left_arrow_btn");
    me.wait(0.5);
  }
}

void openPoint(Newcomer& me, const BaseStagePoint& point) {
  turnTo(me, *point.getOwner());
  me.tap(point.getId() + ".point_click_panel");
  me.uncover("challenge_btn");
}

void takeWhatWaits(Newcomer& me, StageType type) {
  for (const Ref<BaseStageMap>& map : me.stages().getStage(type)->getMaps()) {
    if (!map->isUnlock() || !me.system<StageBoxes>().isShowOneKeyButton(type, map->getIndex())) continue;
    turnTo(me, *map);
    me.tap("btn_onekey");
  }
  if (type != StageType::kMain || !me.system<HeroPresents>().hasPresentRed(type)) return;
  if (!me.isOn("StageHeroPresentView")) me.tap("btn_present");
  me.act("btn_go");
}

const BaseStagePoint* findNextPoint(Newcomer& me, StageType type) {
  const BaseStagePoint* next = me.stages().getStage(type)->getNextPoint();
  const bool isOpen = next && next->getOwner()->isUnlock() && next->isUnlock();
  return isOpen && next->getCostEnergy() <= getEnergy(me) && me.dares(next->getId()) ? next : nullptr;
}

// Fights at one point after the other, until a defeat, or until a new level gives the heroes something to do.
void push(Newcomer& me, StageType type) {
  const int level = me.getLevel();
  me.wait(2);
  while (const BaseStagePoint* next = findNextPoint(me, type)) {
    openPoint(me, *next);
    me.act("challenge_btn");
    me.noteFight(next->getId(), next->isPass());
    if (me.takeAdvice()) return;
    // After a win, the map shows something, and then perhaps an offer opens.
    me.wait(next->isBoss() ? 6 : 2);
    if (!next->isPass() || me.getLevel() > level) break;
  }
  takeWhatWaits(me, type);
}

// Like `push`, but follows the advice after a defeat.
void pushAndLearn(Newcomer& me, StageType type) {
  me.wantToRead("NewStageLoseView");
  push(me, type);
}

void pushHardStage(Newcomer& me) {
  if (const BaseStagePoint* next = findNextPoint(me, StageType::kHard)) {
    turnTo(me, *next->getOwner());
    me.tap(next->getId() + ".point_click_panel");
    me.tap("btn_begin");
    me.tap("button_embattle");
    me.tap("button_next");
    habits::lineUpAndFight(me);
    if (me.isOn("HardStageEmbattleView")) me.act("button_battle");
    me.noteFight(next->getId(), next->isPass());
  }
  takeWhatWaits(me, StageType::kHard);
}

void goOnAdventure(Newcomer& me) {
  me.wait(1);
  me.closePopups();
  for (int bosses = 0; bosses < 3 && me.tapIf("adventureBox.btn_challenge") && me.isOn("adventureStartView");
       ++bosses) {
    me.tap("btn_embattle");
    habits::lineUp(me);
    const int64_t gold = me.count("IR_Gold");
    me.act("btn_start");
    me.closePopups();
    // Only a win pays gold, so this was a defeat.
    if (me.count("IR_Gold") == gold) break;
  }
}

void emptyAdventureBox(Newcomer& me) {
  me.tap("adventureBox.btn_box");
  me.act("btn_open");
}

// Sweeps the elite points. If that isn't possible, fights once at a point that was won without all its stars, since
// only points with all stars can be swept.
void raidElitePoints(Newcomer& me) {
  if (getEnergy(me) < 12 || !me.tapIf("btn_wipe") || me.act("btn_sweep")) return;
  for (const Ref<BaseStageMap>& map : me.stages().getStage(StageType::kElite)->getMaps())
    for (const Ref<BaseStagePoint>& point : map->getPoints()) {
      if (!point->isPass() || point->canWipeOnce() || point->getChallengeTimes() == 0) continue;
      openPoint(me, *point);
      me.act("challenge_btn");
      return;
    }
}

// Takes turns at the last eight points that can be swept, since each drops something else.
void sweepMainPoints(Newcomer& me) {
  std::vector<const BaseStagePoint*> points;
  for (const Ref<BaseStageMap>& map : me.stages().getStage(StageType::kMain)->getMaps())
    for (const Ref<BaseStagePoint>& point : map->getPoints())
      if (point->isNumbered() && point->canWipeOnce()) points.insert(points.begin(), point.get());
  for (size_t turn = 0; turn < 30 && !points.empty(); ++turn) {
    const auto& point = *points[(turn + static_cast<size_t>(me.getDay())) % std::min<size_t>(8, points.size())];
    const int level = me.getLevel();
    if (getEnergy(me) < point.getCostEnergy()) return;
    openPoint(me, point);
    me.act("wipe1_btn");
    if (me.getLevel() > level && findNextPoint(me, StageType::kMain)) push(me, StageType::kMain);
  }
}

}  // namespace

void habits::lineUpAndFight(Newcomer& me) {
  me.tapIf("button_embattle");
  me.act("button_battle");
}

void habits::lineUp(Newcomer& me) {
  const std::string screen = me.findTopView();
  me.tap("button_embattle");
  me.act("button_save");
  if (me.isOn(screen)) me.leave();
}

Habits habits::ofCampaign() {
  return {
      {"stage", [](Newcomer& me) { pushAndLearn(me, StageType::kMain); }},
      {"elite", [](Newcomer& me) { pushAndLearn(me, StageType::kElite); }},
      {"stage", pushHardStage, "hardStage", "Hard_Stage"},
  };
}

Habits habits::ofSpendingEnergy() {
  return {
      {"adventureBox", emptyAdventureBox},
      {"elite", raidElitePoints, "raid"},
      {"stage", sweepMainPoints, "sweeps"},
  };
}

Habits habits::ofAdventure() { return {{"adventure", goOnAdventure}}; }
