#pragma once

#include <vector>

#include "vosk/Actor.h"

class HomePopupQueue;
class PailiantuContext;
class PailiantuService;

// The posters that greet the player on the home screen. They are requested after the login and shown once, those with
// the highest priority first.
class PailiantuSystem : public Actor {
 public:
  PailiantuSystem();
  ~PailiantuSystem() override;

  void startAfterLogin() override;

  // Return the first, the present and the next poster, or null if there is none. `getFirstContext` and `getNextContext`
  // make it the present one.
  PailiantuContext* getFirstContext();
  PailiantuContext* getCurrentContext() const;
  PailiantuContext* getNextContext();
  // Removes the posters up to and including the present one. The others are shown when the player is back on the home
  // screen.
  void postponeRest();

 private:
  void sync(const Value& posters);
  void showAtHome();
  void download(const Ref<PailiantuContext>& poster);

  Inject<HomePopupQueue> _homePopups{this};
  Inject<PailiantuService> _pailiantuService{this};
  std::vector<Ref<PailiantuContext>> _posters;
  size_t _current = 0;
  bool _isShown = false;
};
