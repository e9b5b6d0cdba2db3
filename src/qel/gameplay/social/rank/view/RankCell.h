#pragma once

#include <array>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

class Text;

// Draws one row of a leaderboard into a copy of "asset/ui/rank/row". A kind of cell only says what its columns hold.
class NewBaseRankCell : public BaseWidget {
 public:
  // By the titles `topText1` to `topText4`. Without a third, the sign for details shows there.
  using Columns = std::array<std::string, 4>;

  // The layout brings what the row lacks for this kind; there may be none.
  NewBaseRankCell(std::string_view resFile, Node* node) : BaseWidget(node), _resFile(resFile) {}

  void createView();
  // Without a record the row is empty. `isOwnRow`: the fixed one above the list. Without a place the record's counts.
  void refreshView(const BaseRankRecord* record, const Value& unused, bool isSelf, bool isOwnRow, int64_t place = 0);
  using BaseWidget::refreshView;
  void setPressed(bool isPressed);

  // Long numbers get smaller letters.
  static void autoRankLabelSize(Text* label, int64_t rank);

 protected:
  // The club and the value.
  virtual Columns getColumns(const BaseRankRecord& record) const;
  // Head, name and level.
  virtual void showOwner(const BaseRankRecord& record);

 private:
  void showPlace(int64_t place, bool isSelf);

  std::string _resFile;
  std::string_view _ground, _pressedGround;
};

// With the number of heroes.
class CombatRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class SchoolStrongestRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

// The hero in place of the club.
class HeroCombatCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
  void showOwner(const BaseRankRecord& record) override;
};

// A ladder has no value of its own: the combat power.
class ArenaRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class ClubRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
  void showOwner(const BaseRankRecord& record) override;
};

// The value and a second number of the row, in place of club and value.
class HeritageRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class ZyvFightRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class MythTotalScoreRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class MythScoreRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class MythHonourRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

// These show nothing that their base doesn't.
using AdventureStarRankCell = NewBaseRankCell;
using BlockStarRankCell = NewBaseRankCell;
using ClubHallRankCell = ClubRankCell;
using HonourRankCell = NewBaseRankCell;
using MythDpRankCell = NewBaseRankCell;
using SchoolAdventureStarRankCell = NewBaseRankCell;
