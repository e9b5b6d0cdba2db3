#pragma once

#include <vector>

#include "qel/battle/core/logic/BattleContext.h"
#include "qel/battle/core/players/BattleOperation.h"

class BattlePlayer;

// The players of a battle and their operations. Each operation has a handler, which carries it out, and perhaps a
// check. The check changes nothing and returns the reason against the operation, or "" if there is none.
class BaseBattleLogic {
 public:
  using Check = Name (BaseBattleLogic::*)(BattlePlayer& player, const OperationArgs& args) const;
  using Handler = void (BaseBattleLogic::*)(BattlePlayer& player, const OperationArgs& args);

  BaseBattleLogic(const BattleSetup& setup, const SkillLibrary& library) : _context(setup, library) {}
  virtual ~BaseBattleLogic() = default;

  BattleContext& getContext() { return _context; }
  BattlePlayer* getPlayerById(Name id) const;

  // True if an operation of that name has a handler.
  bool knowsOperation(std::string_view operation) const;

  // True if the player may do the operation now. Also true if the operation has no check or isn't known.
  bool isPlayerOperationEnabled(Name player, Name operation, const OperationArgs& args = {}) const;
  // Carries out an operation if its check allows that. The input's callback gets (true), or (false, reason).
  void handleInputMessage(const BattleInput& input);

 protected:
  void registerPlayer(BattlePlayer& player) { _registeredPlayers.push_back(&player); }
  template <class Logic>
  void setupInputHandler(Name operation, void (Logic::*handler)(BattlePlayer&, const OperationArgs&),
                         Name (Logic::*check)(BattlePlayer&, const OperationArgs&) const = nullptr) {
    _processors.push_back({operation, static_cast<Handler>(handler), static_cast<Check>(check)});
  }

  BattleContext _context;

 private:
  struct Processor {
    Name operation;
    Handler handler;
    Check check;
  };
  const Processor* findProcessor(Name operation) const;

  std::vector<BattlePlayer*> _registeredPlayers;
  std::vector<Processor> _processors;
};
