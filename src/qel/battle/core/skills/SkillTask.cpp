/*
 * Describes one use of a skill and takes it through check, payment and the events around its run.
 * A nonzero `cardIndex` makes it a card task; otherwise `kind` decides what is checked and paid.
 * `consumeResource` records the price in the task, and `giveBack` relies on that record, so both
 * must work on the same task or a copy made after paying.
 */
#include "qel/battle/core/skills/SkillTask.h"

#include "qel/battle/core/logic/CommonBattleLogic.h"

namespace {

// Relies on the order regular, unique, debut, card in both groups of `SkillTrigger`. From
// `kAfterRegularSkill`, which is 12, a unique skill gives 12 + 1 = 13, `kAfterUniqueSkill`. Any
// other kind counts as a card, even `kNoSkillKind`, so callers must test for that before they use
// the result.
SkillTrigger triggerOf(SkillKind kind, SkillTrigger regular) {
  const int offset = kind == kRegularSkill ? 0 : kind == kUniqueSkill ? 1 : kind == kDebutSkill ? 2 : 3;
  return static_cast<SkillTrigger>(static_cast<int>(regular) + offset);
}

// Sets the new status of a card that was played. Does nothing if a script has put a fresh card in its slot meanwhile.
void leaveCard(BattleFighter& actor, int cardIndex, CardStatus status) {
  const SkillCard* card = actor.getCardWindow().getCard(cardIndex);
  if (card && card->status == CardStatus::kInUse) actor.getOwner().setCardStatus(actor, cardIndex, status);
}

}  // namespace

SkillTask SkillTask::of(BattleFighter& actor, SkillKind kind, ComboGrade grade) {
  return {.actor = &actor, .kind = kind, .skill = actor.getActiveSkill(kind), .grade = grade};
}

SkillTask SkillTask::ofCard(BattleFighter& actor, int cardIndex, ComboGrade grade) {
  const SkillCard* card = actor.getCardWindow().getCard(cardIndex);
  // An empty slot gives a task without a skill, for which `getSkillAction` returns null.
  if (!card) return {.actor = &actor, .cardIndex = cardIndex, .grade = grade};
  return {.actor = &actor,
          .kind = card->skill->getKind(),
          .skill = card->skill,
          .cardIndex = cardIndex,
          .card = *card,
          .grade = grade};
}

const BattleSkillAction* SkillTask::getSkillAction() const {
  return skill ? skill->getEntryAction(actor->getFigureState()) : nullptr;
}

Name SkillTask::check() const {
  if (!actor->getCell() || actor->isDying()) return "ActorInBadState";
  if (cardIndex) return actor->getOwner().checkCard(*actor, cardIndex);
  if (kind == kUniqueSkill) return actor->checkUniqueSkill();
  if (kind == kRegularSkill) return actor->checkRegularAction();
  // Debuts have no check of their own beyond having an action for the fighter's present figure.
  return getSkillAction() ? Name() : Name("NoSkill");
}

void SkillTask::consumeResource(BattleContext& context) {
  BattlePlayer& player = actor->getOwner();
  if (cardIndex) {
    // The cost is worked out once and kept, so that `giveBack` returns this very amount.
    paid = player.getActualCost(*actor, card);
    player.changeEnergy(-paid);
    player.setCardStatus(*actor, cardIndex, CardStatus::kInUse);
    if (context.statist) context.statist->onConsumeEnergy(player, paid);
  } else if (kind == kUniqueSkill) {
    // The price is all the rage of this moment, so it must be read before it is taken.
    paid = actor->getRage().getRp();
    context.rageSystem->performDamage(*actor, paid, 0);
    if (context.statist) context.statist->onExertUnique(player);
  }
}

void SkillTask::giveBack(BattleContext& context) {
  if (cardIndex) {
    actor->getOwner().changeEnergy(paid);
    leaveCard(*actor, cardIndex, CardStatus::kCSNormal);
  } else if (kind == kUniqueSkill) {
    context.rageSystem->performRecovery(*actor, paid, 0);
  }
}

void SkillTask::beforeExecuting(BattleContext& context, BattleFighter& target) const {
  BattlePlayer& player = actor->getOwner();
  if (cardIndex) {
    context.eventCenter->dispatchEvent(BattleEvent::kWillUseSkillCard,
                                       {.player = &player, .actor = actor, .target = &target, .card = &card});
  } else if (kind == kUniqueSkill) {
    actor->incUniqueSkillExecTimes();
    context.eventCenter->dispatchEvent(BattleEvent::kWillExecUniqueSkill,
                                       {.player = &player, .actor = actor, .target = &target});
  }
  const SkillTrigger trigger = triggerOf(kind, SkillTrigger::kBeforeRegularSkill);
  // Without responders, no event is created at all.
  if (kind == kNoSkillKind || !context.skillSystem->hasResponders(trigger)) return;
  SkillEvent& event = context.skillSystem->newEvent();
  event.actor = actor;
  event.target = &target;
  event.skillType = kind;
  context.skillSystem->activateTrigger(trigger, &event);
  // Comes last, since the trigger still works with the event.
  context.skillSystem->getSkillExecutor().letGo(&event);
}

void SkillTask::afterExecuting(BattleContext& context, ActionEnv& env) const {
  // The card leaves its in-use state first, so passive skills triggered below find it already
  // used.
  if (cardIndex) leaveCard(*actor, cardIndex, CardStatus::kUsed);
  const SkillTrigger trigger = triggerOf(kind, SkillTrigger::kAfterRegularSkill);
  if (kind == kNoSkillKind || !context.skillSystem->hasResponders(trigger)) return;
  BattleSkillExecutor& executor = context.skillSystem->getSkillExecutor();
  SkillEvent& event = executor.newEvent();
  event.actor = actor;
  event.target = &env.target();
  event.skillType = kind;
  event.run = &env;
  // The event points to the finished run, so the run is held before any responder receives the
  // event.
  executor.hold(env);
  context.skillSystem->activateTrigger(trigger, &event);
  executor.letGo(&event);
}
