#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/battle/view/souls/BattleGuessSoulCell.h"

class Clip;

// Shows the souls that both teams carry into a battle, with the player's own team on the left. A tap closes it.
class BattleGuessSoulWidget : public BaseWidget {
 public:
  // `cellMode` is "6v6" to show six heroes of each side, or "3v3" or "1v1" to show only one. If it ends with "0", the
  // rival is a boss.
  explicit BattleGuessSoulWidget(Node* node, std::string cellMode = "6v6");

  // Sets the souls of a side: {`soulInfo` [{`pos`, `substitute`, `hero`: model id, `souls` {soul id: level}}], `owner`:
  // whether it is the player's own side, `sceneType`, `figure`: the boss}.
  void setSoulForPlayer(const std::string& playerId, const Value& data) { _sides[playerId] = data; }
  // True if one of the first six heroes of a side has souls, or one of its substitutes, who aren't shown themselves.
  bool canShowSouls() const;
  void showSoulsOfCurrentWaves();
  // Called when the player closes the widget by a tap, or when it is disposed.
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
