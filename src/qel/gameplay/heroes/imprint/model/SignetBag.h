#pragma once

#include <map>
#include <set>
#include <vector>

#include "qel/rules/teamGrowth/ImprintRules.h"

// A signet piece of the player's, wherever it is. One that is inlaid is in use.
class SignetPiece {
 public:
  SignetPiece(SignetRecord record, bool isInUse) : _record(std::move(record)), _isInUse(isInUse) {}

  const std::string& getId() const { return _record.uid; }
  const std::string& getType() const { return _record.signetPieceType; }
  int getLevel() const { return _record.level; }
  bool getIsInUse() const { return _isInUse; }

 private:
  SignetRecord _record;
  bool _isInUse;
};

// All his signet pieces, those of the bag and those in slots, by uid.
class SignetBag {
 public:
  using Filter = Callback<bool(const SignetPiece&)>;

  void sync(const SignetRecord& record, bool isInUse);
  // Its keys are the uids.
  void syncDel(const Value& data);

  // Null for one that he lacks.
  const SignetPiece* getPieceById(std::string_view pieceId) const;
  // Without a filter: none.
  std::vector<const SignetPiece*> getPieces(const Filter& filter = {}) const;
  std::vector<std::string> getPieceIds(const Filter& filter = {}) const;

  // These ask for the idle ones only.
  bool hasPieceByType(std::string_view pieceType, const std::set<std::string>& ignorePieces = {}) const;
  bool hasUnUsePieces() const { return !getAllIdlePieces().empty(); }
  std::vector<const SignetPiece*> getAllIdlePieces() const;
  // At level 0.
  std::vector<const SignetPiece*> getNotHasUpPieces() const;

 private:
  std::map<std::string, SignetPiece, std::less<>> _pieceMap;
};
