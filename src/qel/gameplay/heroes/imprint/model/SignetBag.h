#pragma once

#include <map>
#include <set>
#include <vector>

#include "qel/rules/teamGrowth/ImprintRules.h"

// A signet piece of the player's, in the bag or in a slot. Those in slots are in use.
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

// The player's signet pieces by uid, in the bag and in slots. Pieces that only give experience aren't among them.
class SignetBag {
 public:
  using Filter = Callback<bool(const SignetPiece&)>;

  void sync(const SignetRecord& record, bool isInUse);
  // Removes pieces. The keys of `data` are their uids.
  void syncDel(const Value& data);

  // Takes a uid. Returns null if the player has no such piece.
  const SignetPiece* getPieceById(std::string_view pieceId) const;
  // Return the pieces that pass the filter. Without a filter none does.
  std::vector<const SignetPiece*> getPieces(const Filter& filter = {}) const;
  std::vector<std::string> getPieceIds(const Filter& filter = {}) const;

  // These count idle pieces only, which are in no slot.
  bool hasPieceByType(std::string_view pieceType, const std::set<std::string>& ignorePieces = {}) const;
  bool hasUnUsePieces() const { return !getAllIdlePieces().empty(); }
  std::vector<const SignetPiece*> getAllIdlePieces() const;
  // Returns the idle pieces at level 0.
  std::vector<const SignetPiece*> getNotHasUpPieces() const;

 private:
  std::map<std::string, SignetPiece, std::less<>> _pieceMap;
};
