#pragma once

#include <optional>

#include "qel/rules/effects/AttrSum.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

// A slot of a school's book, as the server has last described it.
class ImprintPoint {
 public:
  ImprintPoint(std::string_view slotId, int pos);
  // Takes over the slot's data. If they hold no piece, the slot is empty.
  void sync(const Value& data);

  const std::string& getSlotId() const { return _slotId; }
  // The position in the book, from 1 to 6.
  int getPos() const { return _pos; }
  const std::string& getType() const { return _type; }
  int getNeedLevel() const { return _needLevel; }
  ImprintPointState getLockState() const { return _lockState; }

  // The piece in the slot, and its values. In an empty slot they are `std::nullopt`, "" or 0.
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

// Returns what a piece gives at that level, without the chord, the bonus for six good pieces in a book.
AttrSum getPieceAttributes(std::string_view pieceId, int level);
