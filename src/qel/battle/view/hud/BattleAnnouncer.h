#pragma once

#include <string>

#include "qel/assets/widgets/BaseWidget.h"

class BattleRole;
class BattleViewContext;
class Clip;

// The large words and pictures that cross the screen: ready, turns, waves, cut-ins, the end.
class BattleAnnouncer : public BaseWidget {
 public:
  BattleAnnouncer(Node* node, BattleViewContext* context) : BaseWidget(node), _context(context) {}

  void showReadyGo(int fromFrame);
  void showTurn(bool isMine);
  void showWave(int index, int count);
  // Level 1 warns of strong enemies, level 2 of a boss. Other levels show nothing.
  void showDanger(int level);
  // Shows the fighter and the skill's name on a band. Kinds 1 to 3 have a low band, kind 4 has a high one.
  void showCutIn(const BattleRole& actor, int kind, const std::string& skillName, double seconds);
  void hideCutIn();
  void showKO();
  void showTimeUp();
  void showTotal(Vec2 worldPoint, int64_t amount);
  // Shows red edges around the screen while the rival's combo runs.
  void setRivalFrame(bool isOn);
  void showSpeedLines(bool isMine, double seconds);
  // `showAborting` tells that the player is breaking the rival's combo, `showComboBroken` that it has worked.
  void showAborting();
  void hideAborting();
  void showComboBroken();
  void clear();

 private:
  void sweep(const std::string& text, Color color, float fontSize, bool isBehindFighters = false);
  Ref<Clip> playOnce(std::string_view clip, Vec2 position, float scale = 1);
  void play(const Ref<Node>& node, float inSeconds, float staySeconds, float outSeconds);

  BattleViewContext* _context;
  Ref<Node> _rivalFrame;
  // The band of the last turn or wave, while it crosses the screen.
  WeakRef<Node> _sweep;
};
