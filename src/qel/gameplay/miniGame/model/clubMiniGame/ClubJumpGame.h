class ClubJumpGame : public BasicClubGame {
 public:
  using BasicClubGame::BasicClubGame;

  const Value& getItemLimit() const { return getMaxReward(); }
  const JumpPoint& getJumpPoint() const { return *static_cast<const JumpPoint*>(getPoint()); }
};
