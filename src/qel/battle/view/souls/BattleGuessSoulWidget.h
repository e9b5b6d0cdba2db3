#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/battle/view/souls/BattleGuessSoulCell.h"

class Clip;

// Before a battle: the souls that both teams carry into it, the own ones on the left. A tap closes it.
class BattleGuessSoulWidget : public BaseWidget {
 public:
  // How many heroes a side shows: "6v6", "3v3", "1v1"; with "0" at its end the rival is a boss.
  explicit BattleGuessSoulWidget(Node* node, std::string cellMode = "6v6");

  // {`soulInfo` [{`pos`, `substitute`, `hero` model id, `souls` {soul id: level}}], `owner` the main player's side,
  // `sceneType`, `figure` of a boss}
  void setSoulForPlayer(const std::string& playerId, const Value& data) { _sides[playerId] = data; }
  // Whether there is anything worth looking at.
  bool canShowSouls() const;
  void showSoulsOfCurrentWaves();
  // By a tap, or by whoever disposes it.
  Callback<void()> onClosed;

 protected:
  void onDispose() override;

 private:
  void clean();
  void showSide(const Value& side);
  void showBoss(const std::string& figure);
  bool isRivalBoss() const { return _cellMode.back() == '0'; }
  Clip* getCellClip(bool isOwner, int cell) const;

  std::map<std::string, Value> _sides;
  std::string _cellMode;
  Ref<Clip> _clip;
};
