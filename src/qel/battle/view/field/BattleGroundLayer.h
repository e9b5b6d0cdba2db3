#pragma once

#include <functional>
#include <map>
#include <string>

#include "qel/battle/view/behavior/BehaviorNodeFactory.h"
#include "qel/battle/view/field/BattleRole.h"
#include "qel/battle/view/field/CoordMapper.h"
#include "qel/battle/view/field/FieldTalk.h"

class GroundCell;

// The field with its fighters, and everything that happens there. The origin of its view is the middle of the field's
// near edge. Relative positions are the field's coordinates (see `CoordMapper`).
class BattleGroundLayer : public DisposableObject {
 public:
  BattleGroundLayer(Node* view, BattleViewContext* context);
  ~BattleGroundLayer() override;

  Node* getView() const { return _view.get(); }
  Node* getGroundLayer() const { return _fighters.get(); }
  BattleViewContext* getContext() const { return _context; }

  // ---- fighters; the functions that look for one return null if there is none

  BattleRole* addRole(const NewUnitRecord& unit);
  void removeRole(const std::string& roleId);
  BattleRole* getRoleObject(std::string_view roleId) const;
  BattleRole* getRoleByCellId(int cellId) const;
  // Returns the player's own fighter on a place of the team, also if the fighter has fallen and will be revived.
  BattleRole* findOwnRole(int posInTeam) const;
  // Returns the fighter whose figure is at the point; if there are several, the one who is drawn in front.
  BattleRole* findRoleAt(Vec2 worldPoint) const;
  FieldTalk& getTalk() { return _talk; }
  const std::map<std::string, Ref<BattleRole>, std::less<>>& getRoles() const { return _roles; }

  // ---- places

  Vec2 relPosWithZoneAndOffset(double zone, double x, double y) const;
  Vec2 relPositionFor(int posInTeam, bool isMine = true) const;
  // Returns the point of the screen at which a cell is. Cells of side A have negative numbers.
  Vec2 getCellWorldPosition(int cellId) const;
  CoordMapper::ViewPoint toView(Vec2 relPosition) const { return _mapper.norm2view(relPosition.x, relPosition.y); }
  void setRelPosition(Node* node, Vec2 relPosition) const;
  Vec2 convertRelPos2WorldSpace(Vec2 relPosition) const;
  Vec2 convertWorldSpace2RelPos(Vec2 worldPoint) const;

  // Show and hide the free places of the player's own side, for a substitute.
  void showCells(const std::function<bool(int posInTeam)>& isFree);
  void hideCells();
  // Returns the place at the point among those that `showCells` shows, or 0 if there is none.
  int findCellAt(Vec2 worldPoint) const;

  // ---- effects

  // Adds an effect under all fighters. Those of `addEffect`, and numbers, words and clips, are drawn over the fighters.
  void addGroundEffect(const Ref<Node>& effect, Vec2 relPosition);
  void addEffect(const Ref<Node>& effect, Vec2 position);
  void showNumber(const BattleRole& role, std::string_view font, const std::string& text, float size,
                  bool isSmall = false);
  void showWord(const BattleRole& role, const std::string& text, Color color);
  // Shows a status as a word, or as its picture if there are too many words to read already.
  void showStatus(const BattleRole& role, const std::string& text, Color color, std::string_view picture);
  void playClip(std::string_view clip, Vec2 position, float scale = 1);
  // Puts an effect behind the whole field.
  void addBackdrop(const Ref<Node>& effect, Vec2 worldPoint);
  void onComboBegan(std::string_view playerId);
  void onComboEnded();
  void jolt(float strength);
  void setDimmed(bool isDimmed);

  void setTouchEnabled(bool enabled) { _isTouchEnabled = enabled; }
  bool isTouchEnabled() const { return _isTouchEnabled; }

  // The battle's logic time in ms.
  int64_t getLogicTime() const { return _logicTime; }
  void setLogicTime(int64_t ms) { _logicTime = ms; }

  const BehaviorNodeFactory& getBehaviorFactory() const { return _behaviors; }
  void advance(float seconds);

 protected:
  void onDispose() override;

 private:
  void climb(const BattleRole& role, const Ref<Node>& number, float height, float seconds, float room);
  // True if fewer than two words are on show, and none of a neighbour is in the way.
  bool hasRoomForWord(const BattleRole& role) const;
  static Vec2 getFlyingFrom(const BattleRole& role);

  BattleViewContext* _context;
  Ref<Node> _view, _shade, _cells, _fighters, _effects;
  TrapezoidCoordMapper _mapper;
  BehaviorNodeFactory _behaviors;
  std::map<std::string, Ref<BattleRole>, std::less<>> _roles;
  // A number or word over a fighter, with the way that it climbs and the height that it takes, in points.
  struct Flyer {
    Ref<Node> carrier;
    float height, room;
  };
  std::map<std::string, std::vector<Flyer>, std::less<>> _flying;
  int64_t _logicTime = 0;
  FieldTalk _talk;
  float _jolt = 0, _joltTime = 0;
  Vec2 _origin;
  bool _isTouchEnabled = true;
};
