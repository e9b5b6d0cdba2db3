#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"

// All teams in rows of four. A hero who is dropped on another hero changes places with them. On an empty slot, the
// player chooses a free position of that team. The moves are sent when the player leaves, so a refusal leaves no trace
// of them.
class WOFChangeTeamMembersMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  // An empty slot has no hero, and position -1.
  struct Slot {
    Ref<Node> node;
    int teamIndex = 0;
    std::string heroId;
    int battlePos = -1;
  };
  struct Move {
    size_t from, to;
  };

  WOFPVEGame& getGame() const { return _wOFSystem->getCurrentWOFGame(); }
  const WOFTeam& getTeam(const Slot& slot) const { return *getGame().getTeamBook().getTeamByIndex(slot.teamIndex); }
  const WOFFighter* getFighter(const Slot& slot) const {
    return getGame().getWOFPlayer().getFighterBook().getFighterById(slot.heroId);
  }
  void addRow(const WOFTeam& team);
  void refreshSlots();

  void onTouchSlot(size_t index, TouchEventType type);
  // Returns the key of the toast that says why the slot can't change, or null if it can.
  const char* findProblem(const Slot& slot) const;
  void drop(Move move);
  void openChooser(Move move);
  // Closes the choice of a position for the hero who was dropped on an empty slot. Without a position, the hero goes
  // back.
  void closeChooser(std::optional<int> position);
  void leave();

  Inject<WOFSystem> _wOFSystem{this};
  std::vector<Slot> _slots;
  bool _isDragging = false;
  // The move for which the player is choosing a position.
  std::optional<Move> _openMove;
};
