// The club's jump game.
class JumpSystem : public Actor {
 public:
  explicit JumpSystem(MiniGameSystem* manager) : _miniGameSystem(manager) {}

  ClubJumpGame* getClubGameJumpData() const {
    return static_cast<ClubJumpGame*>(_miniGameSystem->getGameByType(MiniGameType::kJump));
  }
  void tryEnterByClub() { dispatch(ViewEvent(EVT_PUSH_VIEW, "JumpClubView")); }

 private:
  MiniGameSystem* _miniGameSystem;
};
