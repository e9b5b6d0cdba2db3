#pragma once

#include "foundation/Event.h"

class BattleMainMediator;

// The events by which the pieces of one battle scene talk to each other, on the dispatcher of their
// `BattleViewContext`.
DEFINE_EVENT(EVT_BATTLE_WILL_FINISH);           // {`result`}
DEFINE_EVENT(EVT_BATTLE_ENERGY_CHANGED);        // the energy of the player's own side, in points
DEFINE_EVENT(EVT_BATTLE_HP_CHANGED);            // {`hp`, `diff`, `roleId`}
DEFINE_EVENT(EVT_BATTLE_RP_CHANGED);            // {`rp`, `diff`, `roleId`}
DEFINE_EVENT(EVT_BATTLE_SKILLWINSIZE_CHANGED);  // {`roleId`, `size`}
DEFINE_EVENT(EVT_BATTLE_UNIT_DEADLY);           // {`roleId`}; not for fighters who will be revived
DEFINE_EVENT(EVT_BATTLE_APPLYBUFF);             // {`roleId`, `id`}
DEFINE_EVENT(EVT_BATTLE_REMOVEBUFF);            // {`roleId`, `id`}
DEFINE_EVENT(EVT_BATTLE_CLEARBUFFS);            // {`roleId`}
DEFINE_EVENT(EVT_BATTLE_OTHERCOMBOBEGIN);
DEFINE_EVENT(EVT_BATTLE_OTHERCOMBOEND);
DEFINE_EVENT(EVT_BATTLE_CARD_DISABLED);  // {`isDisabled`}
DEFINE_EVENT(EVT_BATTLE_ONSKIP);
DEFINE_EVENT(EVT_BATTLE_POINT_READY);        // a BattleViewEvent: a wave of the player's own side has entered
DEFINE_EVENT(EVT_BATTLE_AFTER_READY_STORY);  // the stories of `onReadyEvent` are over
DEFINE_EVENT(EVT_BATTLE_VERIFY_FAILED);      // {`code`}

// An event that also tells from which battle screen it comes. `BattleViewContext::dispatch` sets the screen.
class BattleViewEvent : public Event {
 public:
  using Event::Event;
  BattleMainMediator* getBattleMediator() const { return _battleMediator; }
  void setBattleMediator(BattleMainMediator* mediator) const { _battleMediator = mediator; }

 private:
  mutable BattleMainMediator* _battleMediator = nullptr;
};
