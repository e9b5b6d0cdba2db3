#include "qel/battle/view/guide/StageGuides.h"

#include <algorithm>

#include "qel/base/text/Strings.h"
#include "qel/battle/core/skills/ComboSkillScheduler.h"

namespace {

template <class Record>
void show(GuideBattleBuilder& battle, const Record& record) {
  battle.addObjectEvent(kBRGuideLine, Record::kEvent, toValue(record));
}

void setTouchEnabled(GuideBattleBuilder& battle, bool isEnabled) {
  battle.addObjectEvent(kBRGuideLine, "TouchEnabled", isEnabled);
}

constexpr const char *kAkira = "H001", *kMei = "H003";

// Places the words above the fighters, who stand around the middle of the window.
GuideSpeech say(const char* textKey, double x, std::initializer_list<Value::Entry> words = {}) {
  return {.text = Strings::get(textKey, words), .textRefpt = GuidePoint{0.5, 0.5}, .textOffset = GuidePoint{x, 180}};
}

GuideSpeech sayBreak(BattlePlayer& player) {
  int cost = 0;
  for (BattleFighter& fighter : player.getFightersInCellsOrder())
    cost = std::max(cost, fighter.getBreakEnergyCost() / 1000);
  return say("BattleGuide_Text_M01P01_7", -100, {{"cost", cost}});
}

// The way from a fighter's feet to the chest.
constexpr GuidePoint kChest{0, 55};

// Returns the cell of a hero, since the player may have moved them. If the hero isn't in the team, it is the cell of
// another fighter.
int findCell(GuideBattleBuilder& battle, std::string_view hero) {
  int cell = 0;
  for (const BattleFighter& fighter : battle.getBattleLogic().getPlayerA().getFightersInCellsOrder())
    if (!cell || fighter.getData().proto.text() == hero) cell = -fighter.getCell();
  return cell;
}

}  // namespace

GuideTask StageGuideM01P01::main(GuideBattleBuilder& battle) {
  battle.newTimeline(kBRGuideLine, kGuideTimeline);
  co_await battle.waitBattleEvent(BattleEvent::kWaveEntered);
  co_await battle.sleepForTime(1);
  battle.addObjectEvent(kBRGuideLine, "PopSoundView");

  // Until the player's second turn, touches reach only what the guide points at.
  const auto teach = [this, &battle](const auto& lesson) {
    isAuto() ? setTouchEnabled(battle, true) : show(battle, lesson);
  };
  co_await battle.waitBattleEvent(BattleEvent::kGoFighting);
  setTouchEnabled(battle, false);
  co_await battle.sleepForTime(1000);
  setTouchEnabled(battle, false);
  teach(StartGuideRecord{.style = "hero",
                         .hero = "H001",
                         .cell = findCell(battle, kAkira),
                         .pause = true,
                         .sound = "Voice_Guide_01",
                         .statisticPoint = "guide_click_point1_1",
                         .offset = kChest,
                         .speech = say("BattleGuide_Text_M01P01_1", 0)});
  co_await battle.sleepForTime(1050);
  teach(GuideComboRecord{.cell = findCell(battle, kAkira),
                         .hero = "H001",
                         .pause = true,
                         .sound = "Voice_Guide_02",
                         .offset = kChest,
                         .speech = say("BattleGuide_Text_M01P01_2", -100),
                         .duration = 3000});
  co_await waitForRing(battle);
  teach(StartGuideRecord{.style = "hero",
                         .cell = findCell(battle, kAkira),
                         .pause = true,
                         .sound = "Voice_Guide_03",
                         .offset = kChest,
                         .speech = say("BattleGuide_Text_M01P01_3", -100)});

  co_await waitForRivalsCombo(battle);
  co_await battle.sleepForTime(1000);
  teach(StartGuideRecord{.style = "hero",
                         .hero = "H001",
                         .cell = findCell(battle, kMei),
                         .pause = true,
                         .sound = "Voice_Guide_04",
                         .offset = kChest,
                         .speech = say("BattleGuide_Text_M01P01_4", 0)});
  co_await battle.sleepForTime(1);
  setTouchEnabled(battle, true);

  co_await waitForRing(battle);
  co_await pointAtCard(battle, say("BattleGuide_Text_M01P01_5", -100));
  co_return co_await teachUniqueAndBreak(battle);
}

// The ring doesn't appear if nobody can go on with the combo. Then the guide goes on after five seconds.
GuideTask StageGuideM01P01::waitForRing(GuideBattleBuilder& battle) {
  co_await battle.wait(GuideSignal::when([this] { return isRingClosing(); }), GuideSignal::afterTime(5000));
  co_return true;
}

GuideTask StageGuideM01P01::waitForRivalsCombo(GuideBattleBuilder& battle) {
  const BattleContext& context = battle.getBattleContext();
  const int64_t latest = context.currentTime + 30000;
  GuideWakeup wakeup;
  do {
    wakeup = co_await battle.wait(GuideSignal::onEvent(BattleEvent::kEndCombo),
                                  GuideSignal::afterTime(latest - context.currentTime));
  } while (wakeup.player == &battle.getBattleLogic().getPlayerA());
  co_return true;
}

// Explains unique skills and the breaking of combos, in the order in which the fight brings them: when a fighter's rage
// is full, and when the rival has a combo.
GuideTask StageGuideM01P01::teachUniqueAndBreak(GuideBattleBuilder& battle) {
  BattlePlayer& player = battle.getBattleLogic().getPlayerA();
  const auto findFighter = [this, &battle, &player]() -> const BattleFighter* {
    if (isAuto()) return nullptr;
    for (const BattleFighter& fighter : player.getFightersInCellsOrder())
      if (battle.getBattleLogic().isPlayerOperationEnabled(player.getName(), "ExertUnique",
                                                           {.actor = fighter.getName()}))
        return &fighter;
    return nullptr;
  };
  const auto isRivalInCombo = [this, &battle, &player] {
    const ComboSkillScheduler* combo = battle.getBattleLogic().getCombo();
    return !isAuto() && combo && &combo->getActivePlayer() != &player && combo->getStats().nActions > 0;
  };
  co_await battle.sleepForTime(500);
  for (bool knowsUnique = false, knowsBreak = false; !knowsUnique || !knowsBreak;) {
    const auto isUniqueDue = [&] { return !knowsUnique && findFighter(); };
    const auto isBreakDue = [&] { return !knowsBreak && isRivalInCombo(); };
    co_await battle.wait(GuideSignal::when(isUniqueDue), GuideSignal::when(isBreakDue));
    if (isBreakDue()) {
      knowsBreak = true;
      // By then, the cards offer to break the combo.
      co_await battle.sleepForTime(150);
      show(battle, ShowModeRecord{.speech = sayBreak(player)});
    } else {
      knowsUnique = true;
      show(battle, StartGuideRecord{.style = "unique",
                                    .hero = std::string(findFighter()->getData().proto.text()),
                                    .pause = true,
                                    .speech = say("BattleGuide_Text_M01P01_6", -100)});
    }
  }
  co_return true;
}

GuideTask StageGuideM01P03::main(GuideBattleBuilder& battle) {
  battle.newTimeline(kBRGuideLine, kGuideTimeline);
  co_await battle.waitBattleEvent(BattleEvent::kGoFighting);
  co_await pointAtCard(battle, say("BattleGuide_Text_M01P03_1", -100));
  const BattlePlayer& player = battle.getBattleLogic().getPlayerA();
  co_await battle.wait(GuideSignal::when([&player] { return player.isInComboCD(); }));
  // By then, the screen shows that the player's cards are cooling down.
  co_await battle.sleepForTime(400);
  if (!isAuto()) show(battle, ShowModeRecord{.speech = say("BattleGuide_Text_M01P03_2", -100)});
  co_return true;
}

GuideTask StageGuideM02P01::main(GuideBattleBuilder& battle) {
  battle.newTimeline(kBRGuideLine, kGuideTimeline);
  co_await battle.waitBattleEvent(BattleEvent::kGoFighting);
  co_await battle.sleepForTime(1);
  // If the battle plays automatically already, a tap on the button would end that.
  if (isAuto()) co_return true;
  StartGuideRecord record{.style = "autoBtn", .pause = true, .statisticPoint = "guide_click_point5_1"};
  record.speech.textRefpt = GuidePoint{0.5, 0.72};
  record.popText = Strings::get("NewbieGuide_Text_241");
  record.duration = 10;
  record.arrowPos = 5;
  show(battle, record);
  co_return true;
}
