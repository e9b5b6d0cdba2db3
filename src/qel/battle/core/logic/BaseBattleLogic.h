#pragma once

#include <vector>

#include "qel/battle/core/logic/BattleContext.h"
#include "qel/battle/core/players/BattleOperation.h"

class BattlePlayer;

// The players of a battle and their operations. Each operation has a check, which changes nothing and
// gives the reason against it (or ""), and a handler, which then carries it out.
class BaseBattleLogic {
 public:
  using Check = Name (BaseBattleLogic::*)(BattlePlayer& player, const OperationArgs& args) const;
  using Handler = void (BaseBattleLogic::*)(BattlePlayer& player, const OperationArgs& args);

  BaseBattleLogic(const BattleSetup& setup, const SkillLibrary& library) : _context(setup, library) {}
  virtual ~BaseBattleLogic() = default;

  BattleContext& getContext() { return _context; }
  BattlePlayer* getPlayerById(Name id) const;

  // Whether anybody handles an operation of that name.
  bool knowsOperation(std::string_view operation) const;

  // Also true for an operation that nobody handles.
  bool isPlayerOperationEnabled(Name player, Name operation, const OperationArgs& args = {}) const;
  // The callback hears (true) or (false, reason).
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
