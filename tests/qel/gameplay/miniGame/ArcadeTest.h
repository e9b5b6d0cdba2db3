// The veteran at the arcade, and small automatic players. The server's clock goes with the game's.
//
// With ARCADE_FILM=1 they leave a picture of every other second in build/shots/.
class ArcadeTest : public PlayingTest {
 protected:
  ArcadeTest() : PlayingTest(kVeteran) {}

  template <class Screen>
  Screen& topScreen() {
    return dynamic_cast<Screen&>(*scene().getViewMediator(scene().getTopView()));
  }
  MiniGameSystem& arcade() { return system<MiniGameSystem>(); }
  void enterGame(const std::string& card);

  // Frame by frame, until the run's result or any other popup opens.
  void playToTheEnd(const Callback<void()>& eachFrame = {});
  void playFor(double seconds, const Callback<void()>& eachFrame = {});
  void press(Vec2 place);

  // Each is one frame of a player.
  void fly();
  void swim();
  void popBubbles();
  void run();
  // So many pillars, then into the clouds.
  void jumpOver(size_t pillars);

 private:
  void playFrame(const Callback<void()>& eachFrame);

  int _frames = 0;
  // Where all that flies was a frame ago.
  std::map<const void*, Vec2> _flyersBefore;
};
