#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"
#include "qel/gameplay/heroes/team/view/LineUp.h"

struct BoardLook {
  // Above the board.
  std::string title;
  // 0: figures on the battlefield's rows. Else heads in numbered slots, this many side by side.
  int slotColumns = 0;
  // A rival's: the front row at the left.
  bool isMirrored = false;
};

// One board of a line-up: its positions ("pos_1"...) and substitute seats ("seat_1"...). It only shows; the touches of
// its places go to `onTouch`. Its node takes the size that it needs.
class TeamMatrixWidget : public BaseWidget {
 public:
  // `isFix`: the finger is on the figure, not on the ground under it.
  using PlaceTouch = Callback<void(TeamPlace place, Node* sender, TouchEventType type, bool isFix)>;
  struct Options {
    int board = 0;
    BoardRules rules;
    BoardLook look;
    HeroFinder findHero;
    PlaceTouch onTouch;
  };
  TeamMatrixWidget(Node* node, Options options);

  int getTeamIndex() const { return _options.board; }
  // Heroes who change places glide there. Who stands on `lifted` is in the player's hand.
  void show(const LineUp& lineUp, std::optional<TeamPlace> lifted = {});
  void markPlace(std::optional<TeamPlace> hovered);
  std::optional<TeamPlace> checkCollision(Vec2 worldPoint) const;

  // On his ring, with the feet at the origin.
  static Ref<Node> createFighter(const EmbattleHero& hero, bool isMirrored = false);

 protected:
  void userInject() override;

 private:
  struct Spot {
    TeamPlace place;
    Node* tile;
    std::string heroId;
    Ref<Node> piece;
  };
  bool isField() const { return _options.look.slotColumns == 0; }
  void layOutField();
  void layOutSlots();
  void addSpot(TeamPlace place, Vec2 position);
  void addTitle();
  Ref<Node> createPiece(const EmbattleHero& hero) const;
  void standOn(Spot& spot, Ref<Node> piece);

  Options _options;
  Ref<Node> _parts;
  std::vector<Spot> _spots;
};
