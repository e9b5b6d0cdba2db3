#pragma once

#include <optional>

#include "qel/rules/effects/AttrSum.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

// One slot of a school's book. Its state is what the server last said.
class ImprintPoint {
 public:
  ImprintPoint(std::string_view slotId, int pos);
  // A record without a piece empties it.
  void sync(const Value& data);

  const std::string& getSlotId() const { return _slotId; }
  // 1 to 6.
  int getPos() const { return _pos; }
  const std::string& getType() const { return _type; }
  int getNeedLevel() const { return _needLevel; }
  ImprintPointState getLockState() const { return _lockState; }

  // Of its piece; empty or 0 without one.
  const std::optional<SignetRecord>& getSchoolSignetPiece() const { return _schoolSignetPiece; }
  bool hasPiece() const { return _schoolSignetPiece.has_value(); }
  std::string getPieceId() const { return hasPiece() ? _schoolSignetPiece->id : ""; }
  std::string getUid() const { return hasPiece() ? _schoolSignetPiece->uid : ""; }
  int getLevel() const { return hasPiece() ? _schoolSignetPiece->level : 0; }
  int64_t getCurrExp() const { return hasPiece() ? _schoolSignetPiece->currExp : 0; }

 private:
  std::string _slotId, _type;
  int _pos, _needLevel;
  ImprintPointState _lockState = ImprintPointState::kLock;
  std::optional<SignetRecord> _schoolSignetPiece;
};

// What a piece gives at a level, without a chord.
AttrSum getPieceAttributes(std::string_view pieceId, int level);
