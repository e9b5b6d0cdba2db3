#include <SDL.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/stage/Stage.h"

namespace {

// An X server without a window manager.
class BareDisplay {
 public:
  explicit BareDisplay(const char* size) {
    int numbers[2];
    if (pipe(numbers) != 0) throw std::runtime_error("no pipe");
    _server = fork();
    if (_server == 0) {
      dup2(numbers[1], 3);
      execlp("Xvfb", "Xvfb", "-displayfd", "3", "-screen", "0", size, nullptr);
      _exit(1);
    }
    ::close(numbers[1]);
    int number = 0;
    FILE* answer = fdopen(numbers[0], "r");
    if (std::fscanf(answer, "%d", &number) == 1) setenv("DISPLAY", (":" + std::to_string(number)).c_str(), 1);
    std::fclose(answer);
  }
  ~BareDisplay() {
    unsetenv("DISPLAY");
    kill(_server, SIGKILL);
    waitpid(_server, nullptr, 0);
  }

 private:
  pid_t _server;
};

void pressF11() {
  for (const uint32_t type : {SDL_KEYDOWN, SDL_KEYUP}) {
    SDL_Event event{.type = type};
    event.key.keysym.sym = SDLK_F11;
    SDL_PushEvent(&event);
  }
  // The window's new size arrives some time after the key.
  for (int frame = 0; frame < 20; ++frame) {
    Stage::step(0.01);
    usleep(10000);
  }
}

}  // namespace

// Runs in a process of its own, since SDL can't leave a display and open another one.
TEST(Window, FillsABareScreenAndComesBack) {
  const auto play = [] {
    const BareDisplay display("1600x1000x24");
    unsetenv("SDL_VIDEODRIVER");  // other tests set a driver without a display
    Stage::open({});
    for (int i = 0; i < 3; ++i) {
      pressF11();
      std::fprintf(stderr, "%g ", Stage::getWindowSize().height);
    }
    return Stage::hasWindow();
  };
  EXPECT_EXIT(std::_Exit(play() ? 0 : 1), testing::ExitedWithCode(0), "710 640 710");
}
